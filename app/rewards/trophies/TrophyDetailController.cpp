/*
 * Pages through full-size trophies and keeps the name, date and share button in step with the one
 * in the middle. Initialize starts Load, which builds a new paged scroll over the given trophies,
 * with or without further pages from the server. Both a snap of the scroll view and the arrival of
 * a cell lead to ShowTrophy, which sets `model`; sharing then reads that same model.
 */
#include "app/rewards/trophies/TrophyDetailController.h"

#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/trophies/TrophyCellController.h"
#include "app/rewards/trophies/TrophyManager.h"
#include "app/social/sharing/ShareToSocialBlock.h"
#include "app/ui/formatting/UIUtility.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(TrophyDetailController, FIELD(scrollView), FIELD(overallLoadScreen), FIELD(trophyName),
          FIELD(earnedAtDate), FIELD(ownedObjects), FIELD(shareButton), FIELD(shareToSocialBlock))

void TrophyDetailController::OnCreated() {
  Listen(scrollView->CellSelected, &TrophyDetailController::ShowTrophy);
  Listen(shareButton->Clicked, &TrophyDetailController::HandleShareButtonClicked);
}

void TrophyDetailController::Initialize(const TrophyDetailInitializationData& opened) {
  Forget(Load(opened));
}

Task<> TrophyDetailController::Load(TrophyDetailInitializationData opened) {
  EnsureCreated();
  data = std::move(opened);
  // ShowTrophy skips a trophy that equals `model`. Without this reset, reopening the screen on the
  // same trophy would leave the share button hidden.
  model = nullptr;
  shareButton.Show(false);  // until there is a trophy to share
  pagedTrophyScroll = MakeOwned<Scroll>();
  // Both listeners are attached before Initialize, so that no cell can be added unnoticed.
  Listen(pagedTrophyScroll->CellAdded, &TrophyDetailController::CellControllerAdded);
  Listen(pagedTrophyScroll->CellRemoved, &TrophyDetailController::CellRemoved);
  if (data.FetchData) {
    const TrophyInstanceRequest request(
        data.ProfileId.empty() ? ProfileManager::GetCurrentId() : data.ProfileId, false, "");
    const auto fetch = [](const TrophyInstanceRequest& page) {
      return TrophyManager::Instance()->GetEarnedTrophyInstancesAsync(page);
    };
    pagedTrophyScroll->Initialize(fetch, request, scrollView, data.Trophies);
    Listen(pagedTrophyScroll->GetPagedData()->TotalCountSet, &TrophyDetailController::OnTotalCountSet);
  } else {
    pagedTrophyScroll->Initialize(data.Trophies, scrollView);
  }
  overallLoadScreen->ShowDefault();
  // The page that holds StartIndex has to be there before the view is set to that index below.
  co_await pagedTrophyScroll->GetData(data.StartIndex);
  overallLoadScreen->Hide();
  scrollView->Init(pagedTrophyScroll->GetCurrentDataCount(), data.StartIndex, true);
}

void TrophyDetailController::OnTotalCountSet(int count) {
  scrollView->Init(count, 0, true, true);
}

void TrophyDetailController::CellControllerAdded(const Ref<TrophyCellController>& cell, const Trophy&, int) {
  if (cell) cell->Init({TrophySizes::FullSize, false}, SelectableItemViewMode::Unselectable);
  ShowTrophy();
}

void TrophyDetailController::CellRemoved(const Ref<TrophyCellController>& cell, int) {
  cell.Try(&TrophyCellController::DestroyTrophy);
}

// A trophy may reach the middle before its page has come, so this is called for both.
void TrophyDetailController::ShowTrophy() {
  const auto trophy = pagedTrophyScroll->GetPagedData()->TryGetCachedData(scrollView->GetItemIndex());
  // An entry that is not cached, an empty one and the trophy already on show all end here, so
  // ShowTrophy may be called as often as cells and snaps require.
  if (!trophy || !*trophy || *trophy == model) return;
  model = *trophy;
  trophyName->SetText(model->GetName());
  earnedAtDate->SetText(
      TermLookup::Get("Awards/EARNED", UIUtility::GetTimestamp(model->GetEarnedAtDate().UnixSeconds())));
  // A trophy without an instance answers its definition's creation date, which is not a date of
  // earning, so the text is hidden.
  earnedAtDate.Show(model->HasInstanceData());
  for (const Ref<SceneObject>& object : ownedObjects) object.Show(model->HasInstanceData());
  shareButton.Show(data.EnableSharing);
}

void TrophyDetailController::HandleShareButtonClicked() {
  // `model` is set by now, since the button is first shown at the end of ShowTrophy.
  shareToSocialBlock->InitShareData(
      {.Type = SocialShareType::TROPHY, .TrophyModel = model, .OwnerID = model->GetOwnerID()});
  shareToSocialBlock.Show();
}
}  // namespace Corvid
