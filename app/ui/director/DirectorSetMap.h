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
  // From its start. One that isn't there is a warning.
  void Play(const std::string& key);
  void Play(int index);
  void StopAll();

  // In the order of the list. Of a repeated key the first counts.
  const OrderedMap<std::string, DirectorSetPair>& GetLookup();

 private:
  void PlayByKey(std::string key) { Play(key); }
  void PlayByIndex(int index) { Play(index); }

  std::vector<DirectorSetPair> directorSets;
  std::optional<OrderedMap<std::string, DirectorSetPair>> lookup;
};
}  // namespace Corvid
