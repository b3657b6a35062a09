// The class an object really has, by name, for messages and look-ups.
#pragma once
#include <string>
#include <type_traits>
#include <typeinfo>

namespace Engine {
std::string TypeName(const std::type_info& type);      // "TradeView"
std::string FullTypeName(const std::type_info& type);  // "Corvid.Trade.TradeView"

template <class T>
std::string TypeName(const T& object) {
  static_assert(!std::is_pointer_v<T>, "Give the object itself, not a pointer to it");
  return TypeName(typeid(object));
}
template <class T>
std::string FullTypeName(const T& object) {
  static_assert(!std::is_pointer_v<T>, "Give the object itself, not a pointer to it");
  return FullTypeName(typeid(object));
}
}  // namespace Engine
