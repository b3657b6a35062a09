// CollectibleDetailController: a card's own screen. It pages through the list or the query that the card was
// opened from, one card in the middle at a time, and has it shown in space, beside its facts, or in theater
// view. What the buttons do with it is the business of CollectibleDetailFlags and CollectibleDetailActions.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/detail/CollectibleDetailInitializationData.h"
#include "app/ui/navigation/IInitializer.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleController;
class CollectibleDetailActions;
class CollectibleDetailFlags;
class CollectibleDetailView;
class CollectionHelper;
class InfoCollectibleDetailView;
class LoadingScreenController;
class MeshCollectibleDetailView;
class ScrollCell;
class SnapScrollCell;
class SnapScrollModelRig;
class SnapScrollView;
class TheaterModePopup;
struct CollectibleDataController;
struct CollectibleDetailModel;

class CollectibleDetailController final : public Component,
                                          public ITypedInitializer<CollectibleDetailInitializationData> {
 public:
  void Initialize(const CollectibleDetailInitializationData& data) override;
  void TransitionOut() override { SetShown(false); }
  void Retry();

  // Null while no card stands in the middle.
  std::shared_ptr<CollectibleModel> GetActiveCard() const;

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override { SetShown(false); }
  void OnDestroyed() override;

 private:
  void LoadCards();
  void OnCollectionHelperInitialized(int count);
  void OnPageFailed();
  Task<> Reveal();
  void SetShown(bool shown);
  void ShowPresentation();

  int DisplayIndexOf(int index) const { return index % totalCount.value(); }
  void OnItemAdded(const Ref<ScrollCell>& cell, int index);
  void OnItemRemoved(const Ref<ScrollCell>& cell, int index);
  void OnItemSelected(const Ref<SnapScrollCell>& cell, int index, int displayIndex);
  Task<> SelectItemAsync();
  void UpdateItemView(std::shared_ptr<CollectibleModel> card);
  void OnRigPointAttached(const Ref<SceneObject>& point, int index);
  void OnRigPointRemoved(const Ref<SceneObject>& point, int index);
  void OnRigPointSelected(const Ref<SceneObject>& point, int index);
  void OnRigPointDeselected(const Ref<SceneObject>& point, int index);
  void OnRigScrolled(double position, int index);

  void OnCollectibleCreated(const Ref<CollectibleController>& card, int index);
  void HandleOnCollectibleTapped(Ref<CollectibleController> card);
  void OnChangeMode();
  Task<> OnTheaterView();

  Ref<Canvas> canvas;
  Ref<SnapScrollView> scrollView;
  Ref<SnapScrollModelRig> modelRig;
  Ref<CollectibleDetailView> view;
  Ref<MeshCollectibleDetailView> MeshDetailView;
  Ref<InfoCollectibleDetailView> InfoDetailView;
  Ref<CollectibleDetailFlags> flags;
  Ref<CollectibleDetailActions> actions;
  Ref<LoadingScreenController> overallLoadScreen;
  Ref<SceneObject> content, nothing, failure;

  CollectibleDetailInitializationData opening;
  std::shared_ptr<CollectibleDetailModel> collectibleDetailModel;
  std::shared_ptr<CollectionHelper> collectionHelper;
  std::shared_ptr<CollectibleDataController> collectibleDataController;
  std::optional<int> totalCount;  // known once the carousel is set up
  int currentDisplayedIndex = 0;
  Latest selecting;
  Ref<TheaterModePopup> theaterPopup;
  bool isShown = false, isRevealed = false, hasGaps = false;
};
}  // namespace Corvid
