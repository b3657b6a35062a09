// OrderedMap: a map that keeps the order of its entries, as servers send them. Keys are texts, numbers or
// enumerations.
#pragma once
#include <tsl/ordered_map.h>

namespace Engine {
template <class Key, class Value>
class OrderedMap : public tsl::ordered_map<Key, Value> {
 public:
  using tsl::ordered_map<Key, Value>::ordered_map;
  OrderedMap() = default;
  OrderedMap(const OrderedMap&) = default;
  OrderedMap(OrderedMap&&) = default;
  // Assigning entry by entry, as the base does, takes much code for each type.
  OrderedMap& operator=(OrderedMap other) noexcept {
    this->swap(other);
    return *this;
  }
};
}  // namespace Engine
