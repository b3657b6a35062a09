// ToggleBlock: a titled list of options. With a toggle group only one of them is on.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Engine {
class ToggleGroup;
}

namespace Corvid {
class ComplexToggle;

class ToggleBlock : public Component {
 public:
  using OptionHandler = Handler<void(int index, bool isOn)>;

  // Without this, the default option comes on when the last of several goes off,
  // or else the next option does.
  bool AllowSwitchOff = true;

  void SetBlockTitle(const std::string& text);
  // The callback hears of later changes only, not of this first state.
  void AddOption(const std::string& name, bool active, const OptionHandler& callback, bool isDefault = false);
  void Clear();

  int GetToggleCount() const { return int(toggles.size()); }
  Ref<ComplexToggle> GetToggle(int index) const { return toggles.at(size_t(index)); }
  int GetActiveToggleIndex() const;  // of the first that is on; -1 when none is

 private:
  void KeepOneOn(int changed);

  Ref<ToggleGroup> toggleGroup;
  Ref<ComplexToggle> toggleTemplate;  // hidden
  Ref<Text> toggleBlockTitle;
  std::vector<Ref<ComplexToggle>> toggles;
  int defaultOnIndex = -1;
};
}  // namespace Corvid
