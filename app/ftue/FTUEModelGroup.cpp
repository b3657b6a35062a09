/*
 * Starts and stops the set that a group of cards plays, and finds the group and colour for a key.
 * The table for this is built from keyPairs at the first lookup and then kept.
 */
#include "app/ftue/FTUEModelGroup.h"

#include "app/core/log/AppLog.h"
#include "app/ui/director/DirectorSetMap.h"
#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(FTUEModelGroup, FIELD(directorSetMap))
RECORD(KeyFTUEModelPairData, FIELD(Group, "group"), FIELD(Color, "color"))
RECORD(KeyFTUEModelPair, FIELD(Key, "key"), FIELD(Data, "data"))
COMPONENT(KeyFTUEModelMap, FIELD(keyPairs))

void FTUEModelGroup::Activate() {
  directorSetMap->Play(ACTIVATE);
}

void FTUEModelGroup::Deactivate() {
  directorSetMap->StopAll();
}

const OrderedMap<std::string, KeyFTUEModelPairData>& KeyFTUEModelMap::Lookup() {
  if (lookup) return *lookup;
  lookup.emplace();
  // emplace leaves an existing entry alone: if "trade" comes twice, the second pair is logged and
  // dropped.
  for (const KeyFTUEModelPair& pair : keyPairs)
    if (!lookup->emplace(pair.Key, pair.Data).second)
      AppLog::LogWarning(Format("Multiple keys found: {0}", pair.Key));
  return *lookup;
}

// The pointer leads into the table, which isn't changed once built, so it holds as long as this
// component does.
const KeyFTUEModelPairData* KeyFTUEModelMap::Find(const std::string& key) {
  const auto found = Lookup().find(key);
  return found == Lookup().end() ? nullptr : &found->second;
}
}  // namespace Corvid
