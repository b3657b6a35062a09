// RemovableSample and FixedSample own lists of removable cards, as a picker's preview or a showcase would:
// the user's first cards, of which some can be taken out and put back.
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/binder/CollectionMode.h"
#include "app/collectibles/lists/FilteredPagedRemovableCollectiblesController.h"
#include "app/collectibles/lists/RemovableCollectiblesView.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/models/ParallelModel.h"
#include "app/profile/ProfileManager.h"
#include "app/ui/sorting/SortFilterData.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
// Drives a paged list of the user's cards. Load fetches the cards and keeps just their ids, from
// which Refresh fills the list; removing, putting back and switching the view then work on the
// list itself and leave ids alone. Sorting and filtering are set up only if the controller on the
// object is the filtered kind.
class RemovableSample final : public Component {
 public:
  void OnStarted() override {
    list = GetObject()->Get<PagedRemovableCollectiblesController>();
    Listen(list->IRemovableCollectiblesController::RemoveCollectibleSelected, &RemovableSample::Remove);
    Listen(list->SwitchViewModeSelected, &RemovableSample::Switch);
    Listen(list->RefreshSelected, &RemovableSample::Refresh);
    if (const auto filtered = list.As<FilteredPagedRemovableCollectiblesController>()) {
      Listen(filtered->SortFilterChangeSelected, &RemovableSample::Filter);
      // Run once by hand before the first load, so that the controller has its choices before the
      // user changes any.
      Filter(GetChoices());
    }
    list->SetViewMode(mode, {ViewMode::LIST, ViewMode::GRID, ViewMode::ICONS});
    list->SetEditing(isEditing, {});
    Forget(Load());
  }

 private:
  Task<> Load() {
    list->ShowLoading();
    const auto cards = co_await CollectibleManager::Instance()->GetCollectiblesAsync(
        {}, {}, CollectionMode::MY_CARDS, search, ProfileManager::GetCurrentId(), 1, count);
    // Without a result ids keeps what it had, and the list isn't filled.
    if (!cards) co_return;
    ids.clear();
    for (const auto& card : *cards) ids.push_back(card->GetId());
    Refresh();
  }
  // Goes back to the ids as they were loaded, so cards that were removed since then are included
  // again.
  void Refresh() { Forget(list->ShowAsync(ids, ProfileManager::GetCurrentId(), TAG, {})); }
  void Switch(ViewMode next) {
    list->SetViewMode(next, {ViewMode::LIST, ViewMode::GRID, ViewMode::ICONS});
    // Asks the list for its ids instead of using the loaded ones, so that changing the view
    // doesn't bring back removed cards.
    Forget(list->ShowAsync(list->GetCollectibleIds(), ProfileManager::GetCurrentId(), TAG, {}, {}, false));
  }
  // There is room for one removed card: a second removal replaces the first, which PutBack can
  // then no longer return.
  void Remove(const std::shared_ptr<CollectibleModel>& card, int index) {
    list->RemoveCollectible(index, card);
    removed = card;
  }
  void PutBack() {
    // The exchange empties removed as it hands the card over, so a second call in a row does
    // nothing.
    if (removed) list->AddCollectibles({{0, std::exchange(removed, nullptr)}});
  }
  void SetEditing(bool editing) { list->SetEditing(editing, {}); }

  // By the rarity of the cards.
  static SortFilterData GetChoices() {
    SortFilterData choices;
    choices.AddSort(0, "Common/ALL", true);
    // A filter's key is the place of its parallel in GetParallels, counted from 0. Filter counts
    // the same way to get back from keys to ids, so both loops must walk in the same order.
    for (int key = 0; const auto& [id, parallel] : CollectibleManager::Instance()->GetParallels())
      choices.AddFilter(key++, 0, parallel->GetName(), false);
    return choices;
  }
  void Filter(const SortFilterData& chosen) {
    std::vector<std::string> parallels;
    // key goes up for each parallel, chosen or not, because the increment is part of the test.
    // Keys 0 and 2, for example, pick the ids of the first and the third parallel.
    for (int key = 0; const auto& [id, parallel] : CollectibleManager::Instance()->GetParallels())
      if (const std::vector<int> keys = chosen.GetFilterKeys(); std::ranges::count(keys, key++) > 0)
        parallels.push_back(id);
    JsonMap filter;
    // With no parallel chosen the entry is left out altogether, rather than sent as an empty list.
    if (!parallels.empty()) filter["parallel_id"] = Operand(parallels).Value;
    // The cast isn't tested here, since Filter is reached only through the branch of OnStarted
    // that has found this type.
    list.As<FilteredPagedRemovableCollectiblesController>()->ApplySortFilterData(
        std::make_shared<SortFilterData>(chosen), {}, filter);
  }

  static constexpr char TAG[] = "RemovableSample";

  // The view to start with; Switch passes a later one to the list without storing it here.
  ViewMode mode = ViewMode::LIST;
  bool isEditing = false;
  int count = 60;
  std::string search;

  Ref<PagedRemovableCollectiblesController> list;
  std::vector<std::string> ids;
  // The card taken out last, or null if there is none to put back.
  std::shared_ptr<CollectibleModel> removed;
};
// All at hand.
class FixedSample final : public Component {
 public:
  void OnStarted() override {
    list = GetObject()->Get<RemovableCollectiblesView>();
    Listen(list->RemoveSelected, &FixedSample::Remove);
    Forget(Load());
  }

 private:
  Task<> Load() {
    list->ShowLoading();
    const auto found = co_await CollectibleManager::Instance()->GetCollectiblesAsync(
        {}, {}, CollectionMode::MY_CARDS, "", ProfileManager::GetCurrentId(), 1, count);
    if (!found) co_return;
    // The sample's own list, from which Remove erases before it shows the rest.
    cards = *found;
    list->Show(cards, {});
    list->SetEditing(true, {});
  }
  // Works by index alone, which must be a place in cards as last shown; showing the list again
  // after the erase keeps the two in step.
  void Remove(const std::shared_ptr<CollectibleModel>&, int index) {
    cards.erase(cards.begin() + index);
    list->Show(cards, {});
  }

  int count = 12;
  CollectibleModels cards;
  Ref<RemovableCollectiblesView> list;
};
COMPONENT(FixedSample, FIELD(count))

COMPONENT(RemovableSample, FIELD(mode), FIELD(isEditing), FIELD(count), FIELD(search), METHOD(PutBack),
          METHOD(SetEditing))
}  // namespace Corvid
