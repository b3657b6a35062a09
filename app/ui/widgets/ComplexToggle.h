// ComplexToggle: a toggle with a title and a body text, and things that show only while it is on, or off.
#pragma once
#include "app/Corvid.h"
#include "engine/ui/controls/Toggle.h"

namespace Corvid {
class ComplexToggle : public Toggle {
 public:
  void SetTitle(const std::string& text);
  void SetBody(const std::string& text);  // without a text the label is hidden
  void SetCheckboxVisibility(bool visible) { checkbox.Show(visible); }

  void OnCreated() override;

 private:
  void RefreshState();

  Ref<Text> titleText, bodyText;
  std::vector<Ref<SceneObject>> onObjects, offObjects;
  Ref<SceneObject> checkbox;
};
}  // namespace Corvid
