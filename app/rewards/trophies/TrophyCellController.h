// TrophyCellController: a cell that holds one trophy, which it gives back when it shows another.
#pragma once
#include "app/Corvid.h"
#include "app/rewards/trophies/TrophyController.h"
#include "app/ui/lists/IItemsSelectionController.h"
#include "app/ui/lists/paged/IPagedCellController.h"
#include "engine/scene/Component.h"

namespace Corvid {
class TrophyModel;

class TrophyCellController final : public Component,
                                   public IPagedCellController<std::shared_ptr<TrophyModel>> {
 public:
  // Both carry the model, so one listener can serve many cells without knowing which was pressed.
  Engine::Event<const std::shared_ptr<TrophyModel>&> AddClicked, RemoveClicked;

  // Only stores the trophy; the cell shows it when Init is called.
  void Initialize(const std::shared_ptr<TrophyModel>& trophy) override { model = trophy; }
  void Init(TrophyInitializationData options, SelectableItemViewMode mode, Handler<void()> onClick = {});
  // Enough by itself when only the picks have changed: the trophy and its picture stay.
  void SetMode(SelectableItemViewMode mode);
  void DestroyTrophy();
  const std::shared_ptr<TrophyModel>& GetModel() const { return model; }

 private:
  void OnCreated() override;
  void OnDestroyed() override { DestroyTrophy(); }
  void OnAdd() { AddClicked.Raise(model); }
  void OnRemove() { RemoveClicked.Raise(model); }
  // Invokes a copy, since the action may lead to DestroyTrophy, which empties clickAction while it
  // runs.
  void OnClicked() { std::invoke(Handler(clickAction)); }

  Ref<SceneObject> attach;
  Ref<Text> nameText;  // these may be unset
  Ref<Button> addButton, removeButton;
  std::vector<Ref<SceneObject>> disabledObjects;

  // Outlives DestroyTrophy, so Init can show the same trophy again.
  std::shared_ptr<TrophyModel> model;
  Ref<TrophyController> trophyController;
  Handler<void()> clickAction;
};
}  // namespace Corvid
