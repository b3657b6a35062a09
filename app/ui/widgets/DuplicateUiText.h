// DuplicateUiText: a label that says what another one says, as its shadow or glow does. It hears of changes
// that are made by RichTextExtensions::SetTextWithEvent.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class DuplicateUiText : public Component {
 public:
  Ref<Text> Original;
  Ref<Text> Duplicate;  // the one beside it, if unset

  // Without a text the duplicate shows that of the original.
  void SetDuplicateText(const std::optional<std::string>& updatedText = {});
  void UpdateText(const Ref<Text>& label, const std::string& updatedText);

  void OnCreated() override;
  void OnEnabled() override { SetDuplicateText(); }
};
}  // namespace Corvid
