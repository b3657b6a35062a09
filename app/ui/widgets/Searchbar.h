// Searchbar: the search field above a list. The empty text means that nothing is searched for.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class Searchbar : public Component {
 public:
  Engine::Event<std::string> OnValueChanged;  // after every edit
  Engine::Event<std::string> OnValueSet;      // what is to be searched for now
  Engine::Event<> OnSelect;                   // the field has gained the focus

  const std::string& GetValue() const { return cachedValue; }
  void SetValue(std::string text);
  // Goes back to the text that was last set.
  void ResetValue();
  void Clear(bool silent = false);
  void Activate();

  void OnCreated() override;

 private:
  void OnEdit();
  void OnSubmit();
  void OnEndEdit();
  void OnFocus();
  void OnClearClicked() { Clear(); }
  void Commit();
  void RefreshIcons();

  Ref<TextInput> inputField;
  Ref<SceneObject> searchIcon;
  Ref<Button> clearButton;
  bool resetValueOnEscape = false, setValueOnEscape = true;  // when the field is left

  std::string cachedValue;
};
}  // namespace Corvid
