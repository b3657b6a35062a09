// OrderedMap: a map that keeps the order of its entries, as servers send them. Keys are texts, numbers or
// enumerations.
#pragma once
#include <tsl/ordered_map.h>

namespace Engine {
template <class Key, class Value>
using OrderedMap = tsl::ordered_map<Key, Value>;
}
