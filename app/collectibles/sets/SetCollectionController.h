// SetCollectionController: the screen of all sets. Mode and search go to the menu, which makes the list's
// query of them; a chosen set opens its own screen.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/sets/SetCollectionService.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ClaimableAwardsPanel;
class SetsList;
class SortFilterMenuController;
class UrlBuilder;

class SetCollectionController final : public Component {
 public:
  void OnCreated() override;
  void OnEnabled() override;
  void OnStarted() override;

 private:
  void OnSetModeChanged(const std::string& mode);
  void OnSearch(const std::string& text);
  void ApplySortAndFilter();
  void OnSortFilter(const SetCollectionRequest& request);
  void OnSortFilterCameLate(const SetCollectionRequest& request);
  void RefreshList();
  void OnSet(const SetModel& set);
  void HandleTabSelected(const UrlBuilder& tab);

  Ref<SortFilterMenuController> sortFilterMenuController;
  Ref<SetsList> setCollectionList;
  Ref<Text> noSetsFoundHint;
  Ref<ClaimableAwardsPanel> awardsPanel;
  Ref<SceneObject> setCanvas;

  std::string currentMode = SetMode::MY_SETS, currentSearch;
  bool initialSetModeApplied = false;
  std::optional<SetCollectionRequest> setRequest;
};
}  // namespace Corvid
