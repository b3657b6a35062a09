#include "app/collectibles/sets/SetCollectiblesList.h"

#include "app/collectibles/binder/CollectibleService.h"
#include "app/collectibles/binder/CollectionMode.h"
#include "app/collectibles/browser/CollectibleDetailInitializationData.h"
#include "app/collectibles/browser/CollectionHelper.h"
#include "app/collectibles/cards/CollectibleController.h"
#include "app/collectibles/sets/SetCollectibleView.h"
#include "app/core/config/ConfigManager.h"
#include "app/ui/lists/scroll/AutoScrollView.h"
#include "app/ui/navigation/LayoutDefinitions.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/base/Owned.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(SetCollectiblesList, FIELD(title), FIELD(scrollView))

void SetCollectiblesList::OnCreated() {
  collectionHelper = MakeOwned<CollectionHelper>();
  Listen(collectionHelper->TotalCollectibleCountUpdated, &SetCollectiblesList::CollectibleCountUpdated);
  Listen(collectionHelper->CollectibleCreated, &SetCollectiblesList::OnCollectibleCreated);
  Listen(collectionHelper->PageFailed, &SetCollectiblesList::OnPageFailed);
  Listen(scrollView->CellAdded, &SetCollectiblesList::OnCellAdded);
  Listen(scrollView->CellRemoved, &SetCollectiblesList::OnCellRemoved);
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
  fetching.Forget();
  scrollView->Clear();
  actualTotalCount.reset();
  SetTitle("");
}

void SetCollectiblesList::Init(const std::vector<std::string>& cardIds, int totalCount) {
  Clear();
  if (cardIds.empty()) {
    actualTotalCount = 0;  // a server may take an empty filter for none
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
  scrollView->Init(totalCount);
}

void SetCollectiblesList::OnCellAdded(const Ref<ScrollCell>& cell, int index) {
  const auto slot = cell->Find<SetCollectibleView>();
  if (!slot) return;
  slotsInView[index] = slot;
  if (actualTotalCount && index >= *actualTotalCount) return slot->InitAsEmpty();
  slot->InitAsLoading();
  Forget(collectionHelper->CollectibleReadyToDisplay(slot->GetCollectibleAttach(), index));
}

void SetCollectiblesList::OnCellRemoved(const Ref<ScrollCell>& cell, int index) {
  const auto slot = cell->Find<SetCollectibleView>();
  if (!slot) return;
  if (const auto shown = slotsInView.find(index); shown != slotsInView.end() && shown->second == slot)
    slotsInView.erase(shown);
  collectionHelper->DestroyCollectibleWithParent(slot->GetCollectibleAttach());
}

void SetCollectiblesList::CollectibleCountUpdated(int count) {
  actualTotalCount = count;
  for (const auto& [index, slot] : slotsInView)
    if (index >= count) slot->InitAsEmpty();
}

void SetCollectiblesList::OnCollectibleCreated(const Ref<CollectibleController>& card, int index) {
  card->OnTap.Add(this, [this, index](const Ref<CollectibleController>&) { OpenCardDetail(index); });
  slotsInView.at(index)->Init(*card->GetModel(), {this, [this, index] { OpenCardDetail(index); }});
}

void SetCollectiblesList::OpenCardDetail(int index) {
  Navigator::Open(LayoutDefinitions::GetLocalUserCollectibleDetailScreen(CollectibleDetailInitializationData{
      .Filter = collectionHelper->GetRequestDataContainingIndex(index), .startIndex = index}));
}
}  // namespace Corvid
