/*
 * Plays one film and answers how it ended. OnCreated connects the player's events, Play sets the
 * address and starts the player, and the answer comes through seen: finished, failed, or skipped
 * if the screen goes first. The screen doesn't close itself at the end or on failure; that is left
 * to its buttons or the caller.
 */
#include "app/services/ads/local/RewardedFilm.h"

#include "app/ui/kit/Meter.h"
#include "engine/device/VideoPlayer.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/KeepAspect.h"

namespace Corvid {
COMPONENT(RewardedFilm, FIELD(player), FIELD(screen), FIELD(loadingMark), FIELD(progress), FIELD(noteText),
          FIELD(skipButton), FIELD(doneButton))

void RewardedFilm::OnCreated() {
  // The navigation stays locked from here until OnDisabled lets go of it.
  lock.emplace();
  Wire(skipButton, &Popup::Close);
  Wire(doneButton, &Popup::Close);
  Listen(player->Ready, &RewardedFilm::OnReady);
  Listen(player->Ended, &RewardedFilm::OnEnded);
  player->Failed.Add(this, [this](const std::string&) { seen.Complete(AdShowResult::Failed); });
}

Task<AdShowResult> RewardedFilm::Play(const std::string& address) {
  player->SetAddress(address);
  player->Play();
  return seen.Answer();
}

void RewardedFilm::OnReady(Vector2 size) {
  // A film of 1280 by 720 gives about 1.78, set before the picture is shown so that it doesn't
  // appear distorted.
  screen->GetObject()->Get<KeepAspect>()->SetRatio(size.X / size.Y);
  screen->SetTexture(player->GetTexture());
  screen.Show();
  loadingMark.Show(false);
  noteText->SetTerm("Services/FILM_RUNNING");
}

void RewardedFilm::OnFrame() {
  // The test of the length also keeps the division from a length of 0.
  if (player->IsPlaying() && player->GetLength() > 0)
    progress->SetValue(player->GetTime() / player->GetLength());
}

void RewardedFilm::OnEnded() {
  // The last frame may have left the bar short of its end.
  progress->SetValue(1);
  noteText->SetTerm("Services/FILM_SEEN");
  doneButton.Show();
  seen.Complete(AdShowResult::Finished);
}
}  // namespace Corvid
