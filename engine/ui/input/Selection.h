// Selection: the one object that was chosen last, by a press or by code. A text field is edited while it is
// selected.
#pragma once
#include "engine/scene/SceneObject.h"

namespace Engine::Selection {
Ref<SceneObject> Get();
// Asked for by those who hear of a change, the next one follows when the present one is through.
void Set(const Ref<SceneObject>& object);
void Clear();
bool IsChanging();
}  // namespace Engine::Selection
