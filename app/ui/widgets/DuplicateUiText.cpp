/*
 * Copies the text of one label into another on creation, on enabling, and when the text change
 * event names the original.
 */
#include "app/ui/widgets/DuplicateUiText.h"

#include "app/ui/formatting/RichTextExtensions.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"

namespace Corvid {

COMPONENT(DuplicateUiText, FIELD(Original, "original"), FIELD(Duplicate, "duplicate"))

void DuplicateUiText::OnCreated() {
  SetDuplicateText();
  Listen(RichTextExtensions::OnTextChange(), &DuplicateUiText::UpdateText);
}

void DuplicateUiText::SetDuplicateText(const std::optional<std::string>& updatedText) {
  // An unset duplicate is looked up on this component's own object and then kept.
  if (!Duplicate) Duplicate = GetObject()->Get<Text>();
  Duplicate->SetText(updatedText ? *updatedText : Original->GetText());
}

void DuplicateUiText::UpdateText(const Ref<Text>& label, const std::string& updatedText) {
  // The event says which label it is about, so changes of other labels are dropped here.
  if (label == Original) SetDuplicateText(updatedText);
}
}  // namespace Corvid
