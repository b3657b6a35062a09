/*
 * Fills a list cell with one comment and decides which of its buttons can be seen and pressed.
 * Initialize sets what stays fixed, such as author, time and text, and InitButtons sets the rest,
 * again each time the comment reports a change. Presses are only passed on, together with the
 * comment, through the Pressed event. Cleanup lets go of the comment, after which Initialize has
 * to come before anything else that reads it.
 */
#include "app/social/feed/list/PostView.h"

#include "app/core/config/FeatureStateSettings.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/header/ProfileHeaderView.h"
#include "app/profile/header/RowProfile.h"
#include "app/profile/header/UpdateProfileButton.h"
#include "app/social/feed/list/FeedSourceLink.h"
#include "app/ui/formatting/RichTextExtensions.h"
#include "app/ui/formatting/UIUtility.h"
#include "engine/draw/text/Markup.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(PostView, FIELD(profileHeaderView), FIELD(updateProfileButton), FIELD(timeText), FIELD(message),
          FIELD(messageHighlight), FIELD(likeCountText), FIELD(replyCountRoot), FIELD(replyCountText),
          FIELD(feedSourceLink), FIELD(likeButton), FIELD(deleteButton), FIELD(flagButton),
          FIELD(replyButton), FIELD(tradeButton), FIELD(commentButton), FIELD(likeGraphic), FIELD(indent),
          FIELD(rooster), FIELD(likedColor), FIELD(likeButtonColor), FIELD(textHighlightColor))

void PostView::OnCreated() {
  // Delete and flag raise the same action. Whoever handles it tells them apart by whose comment it
  // is.
  const std::pair<Ref<Button>, PostAction> buttons[] = {
      {likeButton, PostAction::Like},   {deleteButton, PostAction::Flag},
      {flagButton, PostAction::Flag},   {replyButton, PostAction::Reply},
      {tradeButton, PostAction::Trade}, {commentButton, PostAction::ShowThread}};
  for (const auto& [button, action] : buttons)
    button->Clicked.Add(this, [this, action = action] { OnPressed(action); });
}

void PostView::Initialize(FeedPost value, const PostOptions& look) {
  post = std::move(value);
  options = look;
  // A view can be filled again for another comment, so it first stops following the former one.
  ofPost.Clear();
  ofPost.Listen(post->Changed, this, &PostView::InitButtons);

  profileHeaderView->SetProfile(RowProfile(post->GetAuthor()), false);
  updateProfileButton->Init(post->GetProfileId());
  timeText->SetText(UIUtility::GetTimestamp(post->GetCreatedAt().UnixSeconds()));
  message->SetText(post->GetCommentText());
  // A thread's root has no parent, so only the replies below it are indented.
  indent.Show(options.IsInThread && post->GetParentId());
  options.IsThreadPreview ? feedSourceLink->Show(post) : feedSourceLink->Hide();
  InitButtons();
}

void PostView::Cleanup() {
  ofPost.Clear();
  post = nullptr;
  profileHeaderView->Cleanup();
}

void PostView::SetTextToHighlight(const std::string& text) {
  messageHighlight.Show(!text.empty());
  // The highlighted version is built from the comment with its style markup escaped and goes into
  // a text of its own. The message itself stays as it was.
  if (!text.empty())
    RichTextExtensions::SetTextWithHighlights(
        messageHighlight, EscapeMarkup(post->GetCommentText(), Markup::Style), text, textHighlightColor);
  profileHeaderView->SetTextToHighlight(text, textHighlightColor);
}

void PostView::InitButtons() {
  const bool isOthers = !post->IsUserPost() && !options.IsThreadPreview;
  rooster.Show(options.IsThreadPreview && !post->HasBeenViewed());
  deleteButton.Show(post->IsUserPost());
  flagButton.Show(isOthers);
  SetTrade(isOthers);
  SetLike();
  SetReplyCount();
}

// Users see how many like their own comments, but can't like those themselves.
void PostView::SetLike() {
  const int likes = post->GetLikesCount();
  // The user's own comment with 0 likes has no like button, and with 3 it has one that can't be
  // pressed. Another's comment with 0 likes has the button but no number.
  likeButton.Show(options.ShowLike && (likes > 0 || !post->IsUserPost()));
  likeButton->SetInteractable(!post->IsUserPost());
  likeGraphic->SetColor(post->IsLikedBy(ProfileManager::GetCurrentId()) ? likedColor : likeButtonColor);
  likeCountText.Show(likes > 0);
  likeCountText->SetText(std::to_string(likes));
}

void PostView::SetReplyCount() {
  // A list that doesn't show reply counts takes them as 0. A comment with 5 replies then shows no
  // count, and outside of previews it can't be pressed to open its thread either.
  const int replies = options.ShowReplyCount ? post->GetReplyCount() : 0;
  replyCountRoot.Show(replies > 0);
  replyCountText->SetText(std::to_string(replies));
  const bool isOffered = options.ShowReplyButton && (!post->IsUserPost() || options.ForceShowReply);
  replyButton.Show(isOffered || options.IsThreadPreview);
  commentButton->SetInteractable(!options.IsInThread && (options.IsThreadPreview || replies > 0));
}

void PostView::SetTrade(bool isOffered) {
  // Off hides the button and On makes it work. In another state it is shown but can't be pressed.
  const FeatureState state =
      FeatureStateSettings::GetFeatureState(FeatureStateSettings::FEATURE_KEY_TRADE, FeatureState::On);
  tradeButton.Show(isOffered && state != FeatureState::Off);
  tradeButton->SetInteractable(state == FeatureState::On);
}
}  // namespace Corvid
