// DirectorSetMap: director sets under keys, for content that plays one of them by name.
//
//   "DirectorSetMap": { "directorSets": [{ "key": "Play", "directorSet": "Sets/Play" }] }
#pragma once
#include "app/Corvid.h"
#include "engine/base/OrderedMap.h"
#include "engine/scene/Component.h"

namespace Corvid {
class DirectorSet;

struct DirectorSetPair {
  std::string Key;
  Ref<Corvid::DirectorSet> DirectorSet;
};

class DirectorSetMap final : public Component {
 public:
  // Plays the set from its start. A key or index that the map doesn't have is a warning.
  void Play(const std::string& key);
  void Play(int index);
  void StopAll();

  // The sets in the order of the list. When a key is repeated, its first set counts.
  const OrderedMap<std::string, DirectorSetPair>& GetLookup();

 private:
  void PlayByKey(std::string key) { Play(key); }
  void PlayByIndex(int index) { Play(index); }

  std::vector<DirectorSetPair> directorSets;
  std::optional<OrderedMap<std::string, DirectorSetPair>> lookup;
};
}  // namespace Corvid
