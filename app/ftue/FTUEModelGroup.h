// FTUEModelGroup and KeyFTUEModelMap: the groups of cards that stand in space above the first-run pages.
//
//   "KeyFTUEModelMap": { "keyPairs": [
//     { "key": "trade", "data": { "group": "template:ftue/Trade", "color": "#3FBF8F" } } ] }
#pragma once
#include "app/Corvid.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/math/Color.h"
#include "engine/scene/Component.h"

namespace Corvid {
class DirectorSetMap;

class FTUEModelGroup final : public Component {
 public:
  static constexpr const char* ACTIVATE = "Activate";  // the set that it plays

  void Activate();
  void Deactivate();

 private:
  Ref<DirectorSetMap> directorSetMap;
};

struct KeyFTUEModelPairData {
  Ref<FTUEModelGroup> Group;  // a template; may be unset
  Corvid::Color Color = WHITE;
};

struct KeyFTUEModelPair {
  std::string Key;
  KeyFTUEModelPairData Data;
};

class KeyFTUEModelMap final : public Component {
 public:
  // Of a repeated key the first counts.
  const OrderedMap<std::string, KeyFTUEModelPairData>& Lookup();
  // None for an unknown key.
  const KeyFTUEModelPairData* Find(const std::string& key);

 private:
  std::vector<KeyFTUEModelPair> keyPairs;
  std::optional<OrderedMap<std::string, KeyFTUEModelPairData>> lookup;
};
}  // namespace Corvid
