// CraftingMasterController: the crafting screen. It shows the hub, filtered and searched, and leads through
// each craft: exact cards after one question, others by the choice of cards and their confirmation.
#pragma once
#include "app/crafting/CraftingInitializerData.h"
#include "app/crafting/CraftingManager.h"
#include "app/crafting/hub/CraftingAction.h"
#include "app/crafting/hub/CraftingSortFilterMenu.h"
#include "app/ui/navigation/IInitializer.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CardCounts;
class CraftingCollectionController;
class CraftingConfirmationPanel;
class CraftingHubController;
class LoadingScreenController;
class Searchbar;

class CraftingMasterController final : public Component, public ITypedInitializer<CraftingInitializerData> {
 public:
  enum class CurrentCraftingState { Hub, Selection, Confirmation };

  void Initialize(const CraftingInitializerData& data) override;
  void Retry() { Forget(FetchCrafts()); }

  void OnCreated() override;
  void OnEnabled() override { Retry(); }
  void OnDestroyed() override;

 private:
  Task<bool> FetchCrafts();
  void ChangeCraftingState(CurrentCraftingState state);
  void InitializeHubDisplay();
  void OnSortFilter(CraftingFilter filter);
  void OnSearchChanged(const std::string& text);
  // Also without new sets: crafts that can't be started any more go.
  void HandleOnRefreshExpired() { InitializeHubDisplay(); }

  void OnCraftAction(CraftingAction action, CraftPointer craft);
  Task<> ConfirmCraft(CraftPointer craft);
  Task<> ChooseCards(CraftPointer craft);
  Task<> StartCraft(CraftPointer craft, CountsById inputs);
  Task<> SkipCraft(CraftPointer craft);
  Task<> ClaimCraft(CraftPointer craft);

  Ref<SceneObject> hub;
  Ref<CraftingHubController> craftingHubController;
  Ref<CraftingCollectionController> craftingCollectionController;
  Ref<CraftingConfirmationPanel> confirmationViewController;
  Ref<Searchbar> searchBar;
  Ref<CraftingSortFilterMenu> sortFilterMenu;
  Ref<LoadingScreenController> loadingScreen;
  Ref<SceneObject> noCraftsRoot, noCraftsFoundRoot, failure;

  CraftingFilter currentSortFilter = CraftingFilter::All;
  std::string searchTerm;
  std::string craftIdToInitScroll;  // kept until the craft's set has been shown
  Latest choosing;
};
}  // namespace Corvid
