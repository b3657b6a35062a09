/*
 * Passes each state change of a tab to the property fields on its own object, as the name of the
 * state. The fields are gathered once, at creation, so one added later is not told.
 */
#include "app/shelf/cards/BaseTabVisualButton.h"

#include "app/collectibles/fields/PropertyField.h"
#include "engine/base/records/Enum.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(BaseTabVisualButton, FIELD(myBaseTabItem))

void BaseTabVisualButton::OnCreated() {
  if (!myBaseTabItem) myBaseTabItem = GetObject()->Get<BaseTabItem>();
  GetObject()->EachComponent([this](Component& component) {
    if (auto* field = dynamic_cast<PropertyField*>(&component)) visualPropertyFields.emplace_back(field);
  });
  // Without a tab there is nothing to listen to, and the fields are left as they are.
  if (Check(myBaseTabItem, "myBaseTabItem"))
    Listen(myBaseTabItem->OnStateChange, &BaseTabVisualButton::OnStateChange);
}

void BaseTabVisualButton::OnStateChange(BaseTabItem::TabState state) {
  // The fields are set without waiting for one another.
  for (const Ref<PropertyField>& field : visualPropertyFields) Forget(field->SetValue(EnumName(state)));
}
}  // namespace Corvid
