/*
 * Takes one video from the question of allowance to its payment. Present opens the screen, asks
 * the sandbox through Tell how many videos are left, and hands over to Play if there are some.
 * Play awaits the film, has it paid through Tell once it was seen to the end, and waits until the
 * screen is closed. Both uses of Tell keep cappedOn up to date, from which IsCapped answers
 * without a request. The field payment outlives its video, so that the next one can wait for it.
 */
#include "app/services/ads/local/LocalAdNetwork.h"

#include "app/core/config/GameConfig.h"
#include "app/core/text/TermLookup.h"
#include "app/net/Call.h"
#include "app/profile/ProfileManager.h"
#include "app/services/LocalServices.h"
#include "app/services/ServiceJournal.h"
#include "app/services/ads/local/RewardedFilm.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
struct AdRequest {
  std::string AdType;
};
RECORD(AdRequest, FIELD(AdType, "ad_type"))

struct AdAllowance {
  int Amount = 0, Left = 0;
};
RECORD(AdAllowance, FIELD(Amount, "amount"), FIELD(Left, "left"))

static AdShowResult FailUnpaid(const char* term) {
  PopupManager::Instance()->Instantiate(TermLookup::Get(term), TermLookup::Get("Services/NO_REWARD"));
  return AdShowResult::Failed;
}

bool LocalAdNetwork::IsCapped(const std::string& placement) const {
  const auto capped = cappedOn.find({ProfileManager::GetCurrentId(), placement});
  // A cap holds only for the UTC date it was noted on: one noted at 23:59 is over at 00:00,
  // without being erased.
  return capped != cappedOn.end() && capped->second == UtcNow().Date();
}

Task<AdShowResult> LocalAdNetwork::Present(Video video) {
  if (film) co_return AdShowResult::Skipped;
  const Ref<RewardedFilm> screen = film = LocalServices::Show<RewardedFilm>("services/Film");
  // The former video's reward must not be taken for this one's.
  if (!payment.IsDone()) co_await payment;
  const std::optional<int> left = co_await Tell(Asks("outside://ad_allowance"), video, false);
  // The user may have left the screen while the sandbox was asked.
  if (!screen) co_return AdShowResult::Skipped;
  // An empty optional compares as less than 0, so a missing answer fails this test just as 0 does.
  // The two are told apart once the screen is closed.
  if (left > 0) {
    const AdShowResult result = co_await Play(screen, video);
    ServiceJournal("ads").Write("video", {{"placement", video.Placement}, {"result", EnumName(result)}});
    co_return result;
  }
  screen->Close();
  if (!left) co_return FailUnpaid("Services/FILM_FAILED");
  ShowNoAdsAvailablePopup();
  co_return AdShowResult::Failed;
}

Task<AdShowResult> LocalAdNetwork::Play(Ref<RewardedFilm> screen, Video video) {
  const std::string viewer = ProfileManager::GetCurrentId();
  // Asked for before the film starts, since the screen may be gone by the time this is awaited.
  const Task<bool> closed = screen->WhenClosed();
  video.Opened();
  const AdShowResult seen =
      co_await screen->Play(GameConfig::URLForS3WithEndPoint("videos/ads") + "spot.mp4");
  Task<std::optional<int>> paying;
  // The payment begins at the film's end, while the screen may still be open. The copy in the
  // field is what the next Present waits for.
  if (seen == AdShowResult::Finished) payment = paying = Tell(Adds("outside://ad_watched"), video, true);
  if (seen == AdShowResult::Failed) screen->Close();
  co_await closed;
  video.Closed();

  if (seen == AdShowResult::Failed) co_return FailUnpaid("Services/FILM_FAILED");
  // A skipped film ends the test before paying, which was never begun. An answer of 0 videos left
  // still counts as paid, because the optional holds a value.
  if (seen == AdShowResult::Skipped || co_await paying) co_return seen;
  if (viewer != ProfileManager::GetCurrentId()) co_return AdShowResult::Failed;
  // The reward may have been paid, and only the answer was lost.
  Forget(ProfileManager::Instance()->RefreshCurrentProfile(true, false, false));
  co_return FailUnpaid("Services/REWARD_FAILED");
}

Task<std::optional<int>> LocalAdNetwork::Tell(Endpoint endpoint, Video video, bool isPayment) {
  const auto reply = co_await Call<AdAllowance>(std::move(endpoint), AdRequest{video.AdType});
  if (!reply) co_return std::nullopt;
  // Noted after either request, so the payment that uses up the last video caps the placement at
  // once.
  if (reply.Data->Left <= 0) cappedOn[{ProfileManager::GetCurrentId(), video.Placement}] = UtcNow().Date();
  if (isPayment) video.Paid(reply.Data->Amount);
  co_return reply.Data->Left;
}
}  // namespace Corvid
