// TrophyCollectionController: a collector's trophies, the latest first (trophies/Case). It is a screen, or a
// list that trophies are picked from.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "app/profile/ProfileViewModel.h"
#include "app/rewards/trophies/TrophyModel.h"
#include "app/ui/lists/PagedListScreen.h"
#include "app/ui/lists/SinglePicks.h"
#include "app/ui/navigation/IInitializer.h"

namespace Corvid {
class Searchbar;
class TrophyCellController;

class ITrophiesSelectionController {
 public:
  // Without a user, or with the signed-in one, the user's own trophies are shown.
  virtual void Init(std::optional<ProfileViewModel> user, bool enableSelection) = 0;

 protected:
  ~ITrophiesSelectionController() = default;
};

class TrophyCollectionController final : public PagedListScreen<std::shared_ptr<TrophyModel>>,
                                         public IInitializer,
                                         public ITrophiesSelectionController,
                                         public SinglePicks<TrophyModel> {
 public:
  void Initialize(const std::any& initializerData) override;
  void Init(std::optional<ProfileViewModel> user, bool enableSelection) override;

 private:
  void OnCreated() override;
  void OnDestroyed() override;
  PageTask FetchPage(PagedRequest page) override;
  void Fill(const Ref<ScrollCell>& cell, const Item& trophy, int index) override;
  void EmptyCell(const Ref<ScrollCell>& cell, int index) override;
  void OnSearched();

  SelectableItemViewMode GetViewModeFor(const Item& trophy) const;
  std::string GetPickId(const Item& trophy) const override { return trophy->GetDefinitionId(); }
  void RefreshCells() override;
  void OnAdd(const Item& trophy) { Pick(trophy); }
  void OnRemove(const Item& trophy) { Unpick(trophy); }
  void NavigateToTrophyDetail(int index);

  Ref<Searchbar> searchbar;

  std::string profileId;  // another collector's; empty for the user's own trophies
  std::map<int, Ref<TrophyCellController>> visibleItems;
  bool enableSelection = false;
};
}  // namespace Corvid
