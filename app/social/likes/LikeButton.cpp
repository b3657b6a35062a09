/*
 * Shows a heart with a count and passes taps on as events. A tap doesn't change the liked state:
 * that stays as the last Show set it until the owner calls Show again.
 */
#include "app/social/likes/LikeButton.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/Visual.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(LikeButton, FIELD(likeButton), FIELD(counterButton), FIELD(likeImage), FIELD(likedColor),
          FIELD(unlikedColor), FIELD(likeCountText))

void LikeButton::OnCreated() {
  if (Check(likeButton, "likeButton")) Listen(likeButton->Clicked, &LikeButton::OnLikeClicked);
  if (Check(counterButton, "counterButton")) Listen(counterButton->Clicked, &LikeButton::OnCounterClicked);
  Check(likeCountText, "likeCountText");
  // OnCreated is final, so derived classes do their own setup in this hook, after the buttons are
  // wired.
  OnSetUp();
}

void LikeButton::Show(bool liked, std::optional<int> likeCount, bool interactable) {
  Component::Show(true);
  EnsureCreated();
  isLiked = liked;
  isInteractable = interactable;
  for (const Ref<Button>& button : {likeButton, counterButton})
    button.Try(&Button::SetInteractable, interactable);
  likeImage.Try(&Visual::SetColor, liked ? likedColor : unlikedColor);
  // A count of 0 is shown as "0"; only a missing count hides the text.
  likeCountText.Show(likeCount.has_value());
  likeCountText.Try(&Text::SetText, likeCount ? std::to_string(*likeCount) : "");
}

void LikeButton::Hide() {
  Component::Show(false);
}

void LikeButton::OnLikeClicked() {
  // Sends the state before the tap, so the owner has to turn it round.
  if (isInteractable) Clicked.Raise(this, isLiked);
}

void LikeButton::OnCounterClicked() {
  if (isInteractable) CounterClicked.Raise(this);
}
}  // namespace Corvid
