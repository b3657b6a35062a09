/*
 * Fills a scrolling grid with a variant's cards, which a CollectionHelper fetches. A cell that
 * comes into view is recorded in slotsInView, shown as loading and asked for by its index. The
 * card arrives in OnCollectibleCreated, which fills the slot, while CollectibleCountUpdated turns
 * places beyond the server's count into empty ones. The indices in waiting are those in view still
 * without a card, and they decide whether the offer to retry is shown.
 */
#include "app/collectibles/sets/SetCollectiblesList.h"

#include "app/collectibles/binder/CollectibleService.h"
#include "app/collectibles/binder/CollectionMode.h"
#include "app/collectibles/cards/CollectibleController.h"
#include "app/collectibles/collection/CollectionHelper.h"
#include "app/collectibles/detail/CollectibleDetailInitializationData.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/sets/SetCollectibleView.h"
#include "app/core/config/ConfigManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/store/StoreManager.h"
#include "app/ui/lists/scroll/AutoScrollView.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/base/Owned.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
constexpr char BLACKLIST_IDS[] = "blacklistIds";

COMPONENT(SetCollectiblesList, FIELD(title), FIELD(scrollView), FIELD(dynamicStoreButton), FIELD(moreFailure),
          METHOD(Retry))

void SetCollectiblesList::OnCreated() {
  collectionHelper = MakeOwned<CollectionHelper>();
  Listen(collectionHelper->TotalCollectibleCountUpdated, &SetCollectiblesList::CollectibleCountUpdated);
  Listen(collectionHelper->CollectibleCreated, &SetCollectiblesList::OnCollectibleCreated);
  Listen(collectionHelper->PageFailed, &SetCollectiblesList::OnPageFailed);
  Listen(scrollView->CellAdded, &SetCollectiblesList::OnCellAdded);
  Listen(scrollView->CellRemoved, &SetCollectiblesList::OnCellRemoved);
  Listen(dynamicStoreButton->Clicked, &SetCollectiblesList::OpenDynamicStore);
}

void SetCollectiblesList::OnDestroyed() {
  collectionHelper = nullptr;
}

void SetCollectiblesList::SetTitle(std::string text) {
  title.Show(!text.empty());
  title->SetText(std::move(text));
}

void SetCollectiblesList::Clear() {
  EnsureCreated();
  // The running fetch is dropped before the cells go, so that its cards don't arrive in an emptied
  // list.
  fetching.Forget();
  // Neither slotsInView nor waiting is reset here; OnCellRemoved takes their entries out as the
  // cells go.
  scrollView->Clear();
  actualTotalCount.reset();
  SetTitle("");
  SetDynamicStoreButtonVisibility(false);
}

void SetCollectiblesList::Init(const std::vector<std::string>& cardIds, int totalCount) {
  Clear();
  fullListOfCollectibleModelIds = cardIds;
  blacklist = ConfigManager::GetArray<std::string>(ConfigSection::ProgressBlacklist, BLACKLIST_IDS);
  // Without ids the helper gets no query. A count of 0 makes OnCellAdded treat each index as past
  // the end, so with a totalCount of 12 the places show as coming soon and nothing is loaded.
  if (cardIds.empty()) {
    actualTotalCount = 0;  // a server may take a filter without ids for no filter
  } else {
    collectionHelper->Init(
        {.Filter = {{CollectibleService::BRANTLE_ID_FILTER_KEY, Operand(cardIds).Value}},
         .Sort = {JsonMap{{CollectibleService::ORDERED_IDS_SORT_KEY, true}}},
         .mode = CollectionMode::ALL_CARDS},
        fetching.Begin().Token(),
        {.ShowNotOwned = ConfigManager::Get(ConfigSection::Config, "MarkSetUnownedCollectibles", true),
         .LayerTypes = {CollectibleLayerType::Type, CollectibleLayerType::Count}},
        std::make_shared<CollectibleDataController>());
  }
  // Comes last, because added cells start loading through OnCellAdded, which needs the helper's
  // query and the count to be in place.
  scrollView->Init(totalCount);
}

void SetCollectiblesList::OnCellAdded(const Ref<ScrollCell>& cell, int index) {
  const auto slot = cell->Find<SetCollectibleView>();
  if (!slot) return;
  // Recorded before Load, which looks the slot up by index.
  slotsInView[index] = slot;
  // With 10 places and 8 cards on the server, indices 8 and 9 are empty at once. Until the count
  // is known each place starts as loading, and CollectibleCountUpdated corrects it later.
  if (actualTotalCount && index >= *actualTotalCount) return slot->InitAsEmpty();
  slot->InitAsLoading();
  Load(index);
}

void SetCollectiblesList::Load(int index) {
  waiting.insert(index);
  Forget(collectionHelper->CollectibleReadyToDisplay(slotsInView.at(index)->GetCollectibleAttach(), index));
}

void SetCollectiblesList::StopWaitingFor(int index) {
  waiting.erase(index);
  if (waiting.empty()) moreFailure.Show(false);
}

void SetCollectiblesList::OnPageFailed() {
  // No count yet means that not even the first page came, so the owner is told instead of offering
  // a retry here.
  if (!actualTotalCount) return LoadFailed.Raise();
  // A failed page matters to the user only while a place in view still waits for its card.
  moreFailure.Show(!waiting.empty());
}

void SetCollectiblesList::Retry() {
  moreFailure.Show(false);
  // Goes through a copy, since a card that arrives during Load takes its index out of waiting.
  for (const int index : std::set(waiting)) Load(index);
}

void SetCollectiblesList::OnCellRemoved(const Ref<ScrollCell>& cell, int index) {
  const auto slot = cell->Find<SetCollectibleView>();
  if (!slot) return;
  // The index may already belong to another cell's slot; that newer entry has to stay, and so does
  // its place in waiting. The card on the removed slot is given back in either case.
  if (const auto shown = slotsInView.find(index); shown != slotsInView.end() && shown->second == slot) {
    slotsInView.erase(shown);
    StopWaitingFor(index);
  }
  collectionHelper->DestroyCollectibleWithParent(slot->GetCollectibleAttach());
}

void SetCollectiblesList::CollectibleCountUpdated(int count) {
  actualTotalCount = count;
  // StopWaitingFor changes waiting but not slotsInView, so the loop can call it.
  for (const auto& [index, slot] : slotsInView) {
    if (index < count) continue;
    slot->InitAsEmpty();
    StopWaitingFor(index);
  }
}

void SetCollectiblesList::OnCollectibleCreated(const Ref<CollectibleController>& card, int index) {
  StopWaitingFor(index);
  card->OnTap.Add(this, [this, index](const Ref<CollectibleController>&) { OpenCardDetail(index); });
  const CollectibleModel& model = *card->GetModel();
  slotsInView.at(index)->Init(model, {this, [this, index] { OpenCardDetail(index); }});
  // One such card is enough to show the button, and later cards don't hide it again; only Clear
  // does. Cards that haven't been created yet don't count.
  if (model.GetAvailability() == AvailabilityState::ForSale &&
      std::ranges::count(blacklist, model.GetParallelId()) == 0)
    SetDynamicStoreButtonVisibility(true);
}

void SetCollectiblesList::OpenCardDetail(int index) {
  Navigator::Open(LayoutDefinitions::GetLocalUserCollectibleDetailScreen(CollectibleDetailInitializationData{
      .Filter = collectionHelper->GetRequestDataContainingIndex(index), .startIndex = index}));
}

void SetCollectiblesList::SetDynamicStoreButtonVisibility(bool visible) {
  dynamicStoreButton.Show(visible);
}

void SetCollectiblesList::OpenDynamicStore() {
  // The store gets the ids of the whole variant, not just those of cards for sale.
  Forget(StoreManager::Instance()->OpenDynamicStore("card", fullListOfCollectibleModelIds));
}
}  // namespace Corvid
