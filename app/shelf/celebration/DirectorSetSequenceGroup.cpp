/*
 * Answers two questions for a sequence: which layer has a given name, and which template offers a
 * given set. Both maps are authored as lists and turned into lookups on first use. FindTemplate
 * goes through the templates of a map key in their authored order.
 */
#include "app/shelf/celebration/DirectorSetSequenceGroup.h"

#include <fmt/format.h>

#include "app/ui/director/DirectorSetMap.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

// The fields are authored in lower case, so their names are given explicitly.
RECORD(DirectorSetSequenceGroupPair, FIELD(Key, "key"), FIELD(Groups, "groups"))
COMPONENT(DirectorSetLayerMap, FIELD(layers))
COMPONENT(DirectorSetViewMap, FIELD(viewObjects))
COMPONENT(DirectorSetSequenceGroup, FIELD(directorSetMap), FIELD(layerMap), FIELD(viewMap))
COMPONENT(DirectorSetSequenceGroupMap, FIELD(directorSetGroups))

const OrderedMap<std::string, Ref<SceneObject>>& DirectorSetLayerMap::GetLookup() {
  // Built once and then kept: a layer renamed or added after the first call isn't noticed.
  if (lookup) return *lookup;
  lookup.emplace();
  for (const Ref<SceneObject>& layer : layers)
    if (layer && !lookup->emplace(layer->GetName(), layer).second)
      Log(LogLevel::Warning, fmt::format("Two layers have the name '{}': rename one", layer->GetName()),
          this);
  return *lookup;
}

const DirectorSetSequenceGroupMap::Lookup& DirectorSetSequenceGroupMap::GetLookup() {
  if (lookup) return *lookup;
  lookup.emplace();
  // A repeated key replaces the earlier list as a whole; the two aren't merged.
  for (const DirectorSetSequenceGroupPair& pair : directorSetGroups) (*lookup)[pair.Key] = pair.Groups;
  return *lookup;
}

Ref<DirectorSetSequenceGroup> DirectorSetSequenceGroupMap::FindTemplate(const std::string& groupMapKey,
                                                                        const std::string& setKey) {
  // This call also builds the lookup, which the loop below then reads directly.
  if (!GetLookup().contains(groupMapKey)) return nullptr;
  for (const Ref<DirectorSetSequenceGroup>& group : lookup->at(groupMapKey))
    if (group && group->GetDirectorSetMap() && group->GetDirectorSetMap()->GetLookup().contains(setKey))
      return group;
  return nullptr;
}
}  // namespace Corvid
