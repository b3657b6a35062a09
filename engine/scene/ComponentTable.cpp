/*
 * Keeps the registered component types by their C++ type, and finds them for an object or for a
 * name in content. Find remembers what Search answers, null included, so a type must be registered
 * before its name is first looked up.
 */
#include "engine/scene/ComponentTable.h"

namespace Engine {
static std::map<std::type_index, ComponentType>& Types() {
  static std::map<std::type_index, ComponentType> types;
  return types;
}

void ComponentType::Register(const std::type_info& type, std::string_view listedAs, Component* (*make)(),
                             const FieldTable& (*fields)()) {
  const std::string name = FullTypeName(type);
  const bool isGeneric = name.find('<') != name.npos;
  Types().insert_or_assign(type, ComponentType{isGeneric ? std::string(listedAs) : name, make, fields});
}

const ComponentType* ComponentType::Of(const Component& component) {
  const auto found = Types().find(typeid(component));
  return found == Types().end() ? nullptr : &found->second;
}

// Of several types that end in the name, the one with the fewest namespaces is meant.
static const ComponentType* Search(std::string_view name) {
  const ComponentType* best = nullptr;
  for (const auto& [type, candidate] : Types()) {
    const std::string_view full = candidate.name;
    if (!full.ends_with(name)) continue;
    // The match has to begin where a namespace ends: "TradeView" finds "Corvid.Trade.TradeView",
    // since a dot stands before it, but "View" doesn't.
    if (full.size() > name.size() && full[full.size() - name.size() - 1] != '.') continue;
    if (!best || full.size() < best->name.size()) best = &candidate;
  }
  return best;
}

const ComponentType* ComponentType::Find(std::string_view name) {
  static std::map<std::string, const ComponentType*, std::less<>> known;
  const auto found = known.find(name);
  if (found != known.end()) return found->second;
  return known.emplace(name, Search(name)).first->second;
}
}  // namespace Engine
