// PropertyValue: one value of any type, on its way from a model to a binder.
//
//   PropertyValue year = 2024, games = model.GetGames(), card = sharedModel;
//   year.Get<int>();                  // exactly this type, else null
//   card.As<IPropertyFieldWrapper>(); // a shared model, by its class or an interface
#pragma once
#include <any>
#include <concepts>
#include <string_view>

#include "app/Corvid.h"
#include "engine/base/text/Format.h"

namespace Corvid {

// The root of shared models that travel as values, so that they can be asked for by any of their types.
class BoxedModel {
 public:
  virtual ~BoxedModel() = default;
};

class PropertyValue {
 public:
  PropertyValue() = default;
  PropertyValue(std::nullptr_t) {}
  PropertyValue(std::nullopt_t) {}
  PropertyValue(const char* text) : PropertyValue(std::string(text)) {}
  PropertyValue(std::string_view text) : PropertyValue(std::string(text)) {}
  template <class T>
  PropertyValue(std::optional<T> value) : PropertyValue(value ? PropertyValue(std::move(*value)) : nullptr) {}
  template <class T>
  PropertyValue(std::shared_ptr<T> model) {
    if (!model) return;
    if constexpr (std::derived_from<T, BoxedModel>)
      boxed = std::shared_ptr<BoxedModel>(std::move(model));
    else
      boxed = std::move(model);
  }
  template <class T>
  PropertyValue(T value) : boxed(std::move(value)) {
    if constexpr (std::constructible_from<FormatArgument, T>)
      describe = [](const std::any& held) { return FormatArgument(std::any_cast<const T&>(held)); };
  }

  bool IsNone() const { return !boxed.has_value(); }
  // Null for a value of any other type. Nothing is converted: binders tell int, float and double apart.
  template <class T>
  const T* Get() const {
    return std::any_cast<T>(&boxed);
  }
  template <class T>
  std::shared_ptr<T> As() const {
    if (const auto* model = Get<std::shared_ptr<BoxedModel>>()) return std::dynamic_pointer_cast<T>(*model);
    const auto* shared = Get<std::shared_ptr<T>>();
    return shared ? *shared : nullptr;
  }

  // Writes a text as it is, and a number, flag or enumerator as usual.
  // For all else it is the name of the type. Empty without a value.
  std::string ToText() const;
  // Names the type of the value, for messages.
  std::string GetTypeName() const;

 private:
  std::any boxed;
  FormatArgument (*describe)(const std::any& held) = nullptr;
};
}  // namespace Corvid
