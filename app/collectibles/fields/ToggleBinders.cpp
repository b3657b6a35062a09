/*
 * Decides from a value whether lists of objects are shown. Each binder checks the type of its
 * value, gets a yes or no from its rule and hands that to ShowAll; a value of the wrong type
 * returns early and leaves the objects as they were.
 */
#include "app/collectibles/fields/ToggleBinders.h"

#include "app/core/log/AppLog.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

RECORD(PropertyFieldNumericObject, FIELD(Comparison), FIELD(Value))
RECORD(PropertyFieldStringObject, FIELD(IsEqual), FIELD(Values))
COMPONENT(ObjectTogglePropertyField, FIELD(showIfTrue), FIELD(showIfFalse))
COMPONENT(NumericComparisonObjectTogglePropertyField, FIELD(evaluation), FIELD(toggleObjects))
COMPONENT(NumericObjectTogglePropertyField, BASE(NumericComparisonObjectTogglePropertyField))
COMPONENT(StringObjectTogglePropertyField, FIELD(evaluation), FIELD(toggleObjects))

bool PropertyFieldNumericObject::Evaluate(float x) const {
  // Used for equality alone. With a Value of 5, 5.01 is equal and 5.03 is not, yet 5.01 also
  // passes GreaterThan, which compares exactly.
  static constexpr float TOLERANCE = 0.02f;
  switch (Comparison) {
    case ComparisonType::IsEqual:
      return std::abs(x - Value) < TOLERANCE;
    case ComparisonType::NotEqual:
      return std::abs(x - Value) >= TOLERANCE;
    case ComparisonType::GreaterThan:
      return x > Value;
    case ComparisonType::GreaterThanOrEqual:
      return x >= Value;
    case ComparisonType::LessThan:
      return x < Value;
    case ComparisonType::LessThanOrEqual:
      return x <= Value;
  }
  AppLog::LogError("Comparison is not supoorted!");
  return false;
}

bool PropertyFieldStringObject::Evaluate(const std::optional<std::string>& text) const {
  // A missing text counts as not found: it fails when IsEqual is true and passes when it is false.
  // An empty list acts the same way for any text, unlike a list that was never set.
  if (Values) return (text && std::ranges::find(*Values, *text) != Values->end()) == IsEqual;
  AppLog::LogError("No strings to compare!");
  return false;
}

// Subclasses can override this to judge other kinds of value. Nothing, as opposed to false, makes
// Apply refuse the value.
std::optional<bool> ObjectTogglePropertyField::IsEqual(const PropertyValue& value) const {
  if (value.IsNone()) return false;
  const bool* flag = value.Get<bool>();
  return flag ? std::optional(*flag) : std::nullopt;
}

TaskResult ObjectTogglePropertyField::Apply(const PropertyValue& value) {
  const std::optional<bool> state = IsEqual(value);
  if (!state) return Refuse(value, "a flag");
  ShowAll(showIfTrue, *state);
  ShowAll(showIfFalse, !*state);
  return {true};
}

TaskResult NumericComparisonObjectTogglePropertyField::Apply(const PropertyValue& value) {
  const float* number = value.Get<float>();
  if (!number) return Refuse(value, "a float");
  ShowAll(toggleObjects, evaluation.Evaluate(*number));
  return {true};
}

TaskResult NumericObjectTogglePropertyField::Apply(const PropertyValue& value) {
  // The float becomes a new PropertyValue and comes back into this same method, where the next
  // line takes it. The base class would refuse the int itself.
  if (const int* whole = value.Get<int>()) return Apply(float(*whole));
  // The class name is needed here, since a plain Apply would call this override again without end.
  if (value.Get<float>()) return NumericComparisonObjectTogglePropertyField::Apply(value);
  AppLog::LogError("Value is not a number!");
  return {false, "Invalid data type"};
}

TaskResult StringObjectTogglePropertyField::Apply(const PropertyValue& value) {
  const auto* text = value.Get<std::string>();
  // None is let through, for the rule has an answer for a missing text; a number or flag is
  // refused.
  if (!text && !value.IsNone()) return Refuse(value, "a text");
  ShowAll(toggleObjects, evaluation.Evaluate(text ? std::optional(*text) : std::nullopt));
  return {true};
}
}  // namespace Corvid
