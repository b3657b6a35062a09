/*
 * Renders the held value for labels and messages, handling none and text before it falls back on
 * the type.
 */
#include "app/collectibles/fields/PropertyValue.h"

#include "engine/base/TypeName.h"

namespace Corvid {

std::string PropertyValue::ToText() const {
  if (IsNone()) return {};
  if (const auto* text = Get<std::string>()) return *text;
  return describe ? describe(boxed).ToText() : GetTypeName();
}

std::string PropertyValue::GetTypeName() const {
  if (IsNone()) return "none";
  if (Get<std::string>()) return "text";
  // For a shared model boxed.type() would name just the pointer to BoxedModel.
  const auto model = As<BoxedModel>();
  return model ? TypeName(*model) : TypeName(boxed.type());
}
}  // namespace Corvid
