// Selection: the one object that was chosen last, by a press or by code. A text field is edited while it is
// selected.
#pragma once
#include "engine/scene/SceneObject.h"

namespace Engine::Selection {
Ref<SceneObject> Get();
// When a listener of a change asks for another one, that follows once the present change is through.
void Set(const Ref<SceneObject>& object);
void Clear();
bool IsChanging();
}  // namespace Engine::Selection
