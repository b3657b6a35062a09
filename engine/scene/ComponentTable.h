// COMPONENT: lists what content may set and call of a component, and makes it known by its name.
//
//   COMPONENT(StoreView,
//     FIELD(addCurrenciesButton),
//     PROPERTY(Opacity),
//     METHOD(Close))
//
// Include it only where such a list stands.
#pragma once
#include "engine/base/records/FieldList.h"
#include "engine/scene/Component.h"

namespace Engine {
struct ComponentType {
  std::string name;      // with its namespaces: "Corvid.Trade.TradeView"
  Component* (*make)();  // null for a component that is only derived from
  const FieldTable& (*fields)();

  // Finds a component by the name that content gives: the component's own, behind as many namespaces as tell
  // it from others.
  static const ComponentType* Find(std::string_view name);
  static const ComponentType* Of(const Component& component);
  static void Register(const std::type_info& type, std::string_view listedAs, Component* (*make)(),
                       const FieldTable& (*fields)());
};

template <class T>
constexpr auto MakerOf() -> Component* (*)() {
  if constexpr (std::is_abstract_v<T> || !std::is_default_constructible_v<T>)
    return nullptr;
  else
    return []() -> Component* { return new T; };
}
}  // namespace Engine

// A generic component is listed under the alias of each used instance.
#define COMPONENT(Type, ...)                                                                                \
  ENGINE_TABLE(Type,                                                                                        \
               (::Engine::FieldTable::Register(typeid(Self), &Table),                                       \
                ::Engine::ComponentType::Register(typeid(Self), #Type, ::Engine::MakerOf<Self>(), &Table)), \
               __VA_ARGS__ __VA_OPT__(, ) BASE(::Engine::Component))
