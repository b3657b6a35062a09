/*
 * Finds director sets by key or by position and plays or stops them. Keys go through a lookup
 * built at the first request and kept from then on, while positions and StopAll use the list
 * itself.
 */
#include "app/ui/director/DirectorSetMap.h"

#include <fmt/format.h>

#include "app/ui/director/DirectorSet.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

RECORD(DirectorSetPair, FIELD(Key, "key"), FIELD(DirectorSet, "directorSet"))
COMPONENT(DirectorSetMap, FIELD(directorSets), MethodItem<Self, &Self::PlayByKey, "Play">,
          MethodItem<Self, &Self::PlayByIndex, "PlayAt">, METHOD(StopAll))

const OrderedMap<std::string, DirectorSetPair>& DirectorSetMap::GetLookup() {
  if (lookup) return *lookup;
  lookup.emplace();
  for (const DirectorSetPair& pair : directorSets)
    if (!lookup->emplace(pair.Key, pair).second)
      Log(LogLevel::Warning, fmt::format("Two director sets have the key '{}': rename one", pair.Key), this);
  return *lookup;
}

void DirectorSetMap::Play(const std::string& key) {
  const auto found = GetLookup().find(key);
  // GetLookup has filled `lookup` by now. A key whose set is unset ends in the same warning as an
  // unknown key.
  if (found != lookup->end() && found->second.DirectorSet) return found->second.DirectorSet->Play();
  Log(LogLevel::Warning, fmt::format("Could not find director set with key: {0}", key), this);
}

void DirectorSetMap::Play(int index) {
  // Counts in the list, repeats included: with keys A, A, B, index 1 plays the second A, which no
  // key reaches.
  if (index >= 0 && index < std::ssize(directorSets) && directorSets[index].DirectorSet)
    return directorSets[index].DirectorSet->Play();
  Log(LogLevel::Warning, fmt::format("Could not find director set at index: {0}", index), this);
}

void DirectorSetMap::StopAll() {
  // Walks the list, so that sets hidden behind a repeated key stop too.
  for (const DirectorSetPair& pair : directorSets) pair.DirectorSet.Try(&DirectorSet::Stop);
}
}  // namespace Corvid
