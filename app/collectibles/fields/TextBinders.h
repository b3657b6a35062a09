// Binders for labels: they write a value as its text, or choose their material.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/fields/KeyLookup.h"
#include "app/collectibles/fields/PropertyField.h"

namespace Corvid {

// Takes any value. Without one the label is empty.
class TextPropertyField final : public PropertyField {
  TaskResult Apply(const PropertyValue& value) override;

  Ref<Text> textField;
};

// A long text is parted near its middle and shown by two labels.
class SplitLineTextPropertyField final : public PropertyField {
  TaskResult Apply(const PropertyValue& value) override;

  Ref<Text> singleLineTextField, line1TextField, line2TextField;
  int singleLineMaxCharacters = 0;
};

// Takes a key, and draws labels through the material that belongs to the key.
class TextMaterialMapPropertyField final : public PropertyField {
  TaskResult Apply(const PropertyValue& value) override;

  std::vector<Ref<Text>> textFields;
  std::vector<KeyMaterialPair> keyPairs;
  KeyLookup lookup;
};
}  // namespace Corvid
