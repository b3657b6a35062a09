/*
 * Writes values to labels or picks their material by key. Each binder turns its value into text
 * with ToText, so numbers serve as well as texts; they differ in what a missing value means.
 */
#include "app/collectibles/fields/TextBinders.h"

#include "app/ui/formatting/UIUtility.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {

COMPONENT(TextPropertyField, FIELD(textField))
COMPONENT(SplitLineTextPropertyField, FIELD(singleLineTextField), FIELD(line1TextField),
          FIELD(line2TextField), FIELD(singleLineMaxCharacters))
COMPONENT(TextMaterialMapPropertyField, FIELD(textFields), FIELD(keyPairs))

TaskResult TextPropertyField::Apply(const PropertyValue& value) {
  // None gives an empty text, which clears what the label showed before.
  textField->SetText(value.ToText());
  return {true};
}

TaskResult SplitLineTextPropertyField::Apply(const PropertyValue& value) {
  if (value.IsNone()) return Refuse(value, "a text");
  UIUtility::SetSplitLineText(value.ToText(), singleLineMaxCharacters, singleLineTextField, line1TextField,
                              line2TextField);
  return {true};
}

TaskResult TextMaterialMapPropertyField::Apply(const PropertyValue& value) {
  if (value.IsNone()) return Refuse(value, "a key");
  const std::string key = value.ToText();
  const auto* material = lookup.Find(keyPairs, key);
  // An empty key leaves the materials as they are and counts as success, while an unknown one is
  // reported.
  if (!material) return key.empty() ? TaskResult{true} : WarnOfMissingKey(key);
  for (const Ref<Text>& label : textFields) label.Try(&Text::SetMaterial, *material);
  return {true};
}
}  // namespace Corvid
