/*
 * Shows one avatar as a cell and hands clicks on it to the owner. Init supplies the avatar and the
 * action for a click on the cell, while SetMode separately decides how the cell looks and which
 * buttons work. Init has to come before the first click, because the stored action is called
 * without a check.
 */
#include "app/profile/customization/AvatarSelectionItem.h"

#include "app/profile/customization/CustomizationDefinition.h"
#include "app/profile/customization/ProfileAvatar.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Group.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
RECORD(AvatarSelectionItem::AlphaGroup, FIELD(defaultAlpha), FIELD(lockedAlpha), FIELD(tintableGraphics))
COMPONENT(AvatarSelectionItem, FIELD(avatar), FIELD(selectionHighlight), FIELD(button),
          FIELD(alphaObjectGroups), FIELD(disabledObjects), FIELD(unknownObjects), FIELD(addButton),
          FIELD(removeButton))

void AvatarSelectionItem::AlphaGroup::ApplyAlpha(bool locked) const {
  // Sets the opacity outright instead of multiplying it, so repeated calls don't add up: with the
  // defaults a locked group gets 0.5 and an unlocked one returns to 1.
  for (const Ref<Group>& group : tintableGraphics) group->SetOpacity(locked ? lockedAlpha : defaultAlpha);
}

void AvatarSelectionItem::OnCreated() {
  Listen(button->Clicked, &AvatarSelectionItem::OnClick);
  if (addButton) Listen(addButton->Clicked, &AvatarSelectionItem::OnAdd);
  if (removeButton) Listen(removeButton->Clicked, &AvatarSelectionItem::OnRemove);
}

void AvatarSelectionItem::Init(Avatar definition, bool highlighted, Handler<void()> onClick) {
  avatarDefinition = std::move(definition);
  // Reads the member because the parameter has been moved from. The avatar must not be null.
  GetObject()->StandFor(avatarDefinition->GetId());
  clickAction = std::move(onClick);
  avatar->Initialize(avatarDefinition);
  SetHighlighted(highlighted);
}

void AvatarSelectionItem::SetMode(SelectableItemViewMode mode) {
  using enum SelectableItemViewMode;
  button->SetInteractable(mode != Unknown);
  // Both modes dim the cell, but a Disabled one still takes clicks.
  SetLockedAlpha(mode == Unknown || mode == Disabled);
  SetObjectsVisibility(disabledObjects, mode == Disabled);
  SetObjectsVisibility(unknownObjects, mode == Unknown);
  avatar->ShowAvatarImage(mode != Unknown);
  // SelectableDisabled keeps the add button on view without letting it be pressed; Selected shows
  // the remove button in its place.
  addButton.Show(mode == Selectable || mode == SelectableDisabled);
  if (addButton) addButton->SetInteractable(mode == Selectable);
  removeButton.Show(mode == Selected);
}

void AvatarSelectionItem::SetLockedAlpha(bool locked) {
  for (const AlphaGroup& group : alphaObjectGroups) group.ApplyAlpha(locked);
}

void AvatarSelectionItem::SetObjectsVisibility(const std::vector<Ref<SceneObject>>& objects, bool visible) {
  for (const Ref<SceneObject>& object : objects) object.Show(visible);
}
}  // namespace Corvid
