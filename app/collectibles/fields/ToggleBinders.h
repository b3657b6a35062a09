// Binders that show or hide objects: by a flag, by a number and a threshold, or by a text and a list of
// texts.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/fields/PropertyField.h"

namespace Corvid {

struct PropertyFieldNumericObject {
  enum class ComparisonType { IsEqual, NotEqual, GreaterThan, GreaterThanOrEqual, LessThan, LessThanOrEqual };
  BOOST_DESCRIBE_NESTED_ENUM(ComparisonType, IsEqual, NotEqual, GreaterThan, GreaterThanOrEqual, LessThan,
                             LessThanOrEqual)

  ComparisonType Comparison = ComparisonType::IsEqual;
  float Value = 0;

  // Numbers count as equal when they lie less than 0.02 apart.
  bool Evaluate(float x) const;
};
using CollectiblePropertyNumericObject = PropertyFieldNumericObject;

struct PropertyFieldStringObject {
  bool IsEqual = true;  // true: the text must be one of the values; false: it must be none of them
  std::optional<std::vector<std::string>> Values;

  bool Evaluate(const std::optional<std::string>& text) const;
};

// Takes a flag. Without a value it counts as false.
class ObjectTogglePropertyField : public PropertyField {
 protected:
  // Answers nothing for a kind of value that this binder can't judge.
  virtual std::optional<bool> IsEqual(const PropertyValue& value) const;

 private:
  TaskResult Apply(const PropertyValue& value) final;

  std::vector<Ref<SceneObject>> showIfTrue, showIfFalse;
};

// Takes a float.
class NumericComparisonObjectTogglePropertyField : public PropertyField {
 protected:
  TaskResult Apply(const PropertyValue& value) override;

 private:
  CollectiblePropertyNumericObject evaluation;
  std::vector<Ref<SceneObject>> toggleObjects;
};

// Takes a float or an int.
class NumericObjectTogglePropertyField final : public NumericComparisonObjectTogglePropertyField {
  TaskResult Apply(const PropertyValue& value) override;
};

// Takes a text, or none.
class StringObjectTogglePropertyField final : public PropertyField {
  TaskResult Apply(const PropertyValue& value) override;

  PropertyFieldStringObject evaluation;
  std::vector<Ref<SceneObject>> toggleObjects;
};
}  // namespace Corvid
