/*
 * Each change of the toggle's state reaches RefreshState through StateShown, and RefreshState then
 * shows one list of objects and hides the other.
 */
#include "app/ui/widgets/ComplexToggle.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {

COMPONENT(ComplexToggle, FIELD(titleText), FIELD(bodyText), FIELD(onObjects), FIELD(offObjects),
          FIELD(checkbox), BASE(Toggle))

void ComplexToggle::OnCreated() {
  Listen(StateShown, &ComplexToggle::RefreshState);  // comes also when the toggle is set quietly
  // Applies the state that the toggle starts with, without waiting for a first change.
  RefreshState();
}

void ComplexToggle::SetTitle(const std::string& text) {
  titleText.Try(&Text::SetText, text);
}

void ComplexToggle::SetBody(const std::string& text) {
  bodyText.Try(&Text::SetText, text);
  bodyText.Show(!text.empty());
}

void ComplexToggle::RefreshState() {
  for (const Ref<SceneObject>& object : onObjects) object.Show(IsOn());
  for (const Ref<SceneObject>& object : offObjects) object.Show(!IsOn());
}
}  // namespace Corvid
