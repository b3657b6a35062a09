/*
 * Fills a cell with a trophy from TrophyFactory and shows its buttons according to a mode. The
 * model must be given through Initialize before Init, which hands back the former trophy, gets a
 * new one and connects its press to the click action.
 */
#include "app/rewards/trophies/TrophyCellController.h"

#include "app/rewards/trophies/TrophyFactory.h"
#include "app/rewards/trophies/TrophyModel.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(TrophyCellController, FIELD(attach), FIELD(nameText), FIELD(addButton), FIELD(removeButton),
          FIELD(disabledObjects))

void TrophyCellController::OnCreated() {
  if (addButton) Listen(addButton->Clicked, &TrophyCellController::OnAdd);
  if (removeButton) Listen(removeButton->Clicked, &TrophyCellController::OnRemove);
}

void TrophyCellController::Init(TrophyInitializationData options, SelectableItemViewMode mode,
                                Handler<void()> onClick) {
  DestroyTrophy();
  // The former trophy is gone by now, so a cell without a model stays empty.
  if (!model) return;
  trophyController = TrophyFactory::Instance()->CreateTrophy(model, attach, options);
  if (trophyController) trophyController->ButtonPressed.Add(this, &TrophyCellController::OnClicked);
  clickAction = std::move(onClick);
  if (nameText) nameText->SetText(model->GetName());
  SetMode(mode);
}

void TrophyCellController::SetMode(SelectableItemViewMode mode) {
  using enum SelectableItemViewMode;
  for (const Ref<SceneObject>& object : disabledObjects) object.Show(mode == Disabled);
  // SelectableDisabled keeps the add button in sight but dead; Unselectable shows neither button.
  addButton.Show(mode == Selectable || mode == SelectableDisabled);
  if (addButton) addButton->SetInteractable(mode == Selectable);
  removeButton.Show(mode == Selected);
}

void TrophyCellController::DestroyTrophy() {
  // The field is emptied first, so a second call, as when an emptied cell is destroyed, doesn't
  // hand the same trophy back twice.
  TrophyFactory::Instance().Try(&TrophyFactory::DestroyTrophy, std::exchange(trophyController, nullptr));
  clickAction = {};
}
}  // namespace Corvid
