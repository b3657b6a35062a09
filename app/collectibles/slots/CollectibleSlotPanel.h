// CollectibleSlotPanel: chosen cards in slots, one for each copy, in one of several layouts. Cards that stay
// chosen are moved to their new slots, not made again. Nothing is shown before Configure.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "app/collectibles/binder/CollectibleLists.h"
#include "app/collectibles/cards/CollectibleCreationData.h"
#include "app/collectibles/collection/CollectibleDataController.h"
#include "engine/draw/pictures/Sprite.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CardCounts;
class CollectibleController;
class CollectibleSlot;
class CollectibleSlotPanelView;

struct CollectibleSlotPanelViewPair {
  std::string Key;
  Ref<CollectibleSlotPanelView> View;
  Sprite ImageSprite;                            // on the button that leads to this layout
  std::vector<CollectibleLayerType> LayerTypes;  // the overlays that its cards show
};

class CollectibleSlotPanel final : public Component {
 public:
  enum class SortMode { Default, Parallel };

  Engine::Event<int> OnSlot, OnCollectible;      // a tap on an empty slot, and on a card
  Engine::Event<std::string> OnSlotViewChanged;  // the user has changed the layout

  // The button goes through the layouts with these keys. Without any there is only the default one.
  void Configure(const std::string& defaultViewMode, SortMode mode,
                 std::vector<std::string> toggleModes = {});
  void SetSlotMode(const std::string& key);
  Ref<CollectibleSlotPanelView> GetVisibleView() const;

  // The cards in the slots take part in this controller's selection.
  void SetCollectibleDataController(std::shared_ptr<CollectibleDataController> dataController);
  void SetCollectibleCreationData(std::vector<CollectibleLayerType> layerTypes, bool alwaysShowMyCount);
  // While the panel is locked, no card can be added. While it is editable, cards can be taken out.
  void SetIsLocked(bool value);
  void SetIsEditable(bool isEditable);

  const CollectibleModels& GetCollectibles() const { return collectibles; }
  void SetCollectibles(CollectibleModels slottedCollectibles);
  void SetCollectibles(const CardCounts& slottedCollectibles);
  void SortCollectibles();
  void SortAndRefreshCollectibles();
  void RefreshCollectibles();

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  using Cards = std::multimap<std::string, Ref<CollectibleController>>;  // by id

  void ToggleSlotView();
  void RefreshViewMode();
  int GetNextViewIndex() const { return (viewIndex + 1) % int(modeViews.size()); }
  bool IsSlotHidden(int index) const;
  void FillSlot(const Ref<CollectibleSlot>& slot, int index, Cards& reusable);
  Ref<CollectibleController> TakeCard(const std::shared_ptr<CollectibleModel>& model,
                                      const Ref<SceneObject>& place, Cards& reusable) const;
  bool CanReuse(const CollectibleController& card, const CollectibleModel& model) const;
  static void DestroyCards(const Cards& cards);

  Ref<Button> toggleSlotViewButton;
  Ref<Picture> toggleSlotViewImage;
  std::vector<CollectibleSlotPanelViewPair> viewMap;
  std::vector<Ref<SceneObject>> objectsToShwOnEditable;  // shown while the panel isn't locked
  bool isHidden = false;                                 // hides all slots but the one to fill next

  std::shared_ptr<CollectibleDataController> collectibleDataController;
  CollectibleCreationData collectibleCreationData{
      .LayerTypes = {CollectibleLayerType::Count, CollectibleLayerType::Status, CollectibleLayerType::Type,
                     CollectibleLayerType::Need, CollectibleLayerType::Selection},
      .SelectionMode = CollectibleSelectionMode::Single};
  CollectibleModels collectibles;
  Cards collectibleControllerMap;
  std::vector<CollectibleSlotPanelViewPair> modeViews;
  int viewIndex = -1;  // -1: no layout
  SortMode sortMode = SortMode::Default;
  bool isLocked = false, canMakeEdits = false;
};
}  // namespace Corvid
