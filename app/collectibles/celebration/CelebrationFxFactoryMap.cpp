/*
 * Turns the listed templates into a map from type and id to one plain effect and its variants, and
 * answers lookups from it. Extracting adds to what is already there, until Clear. Lookups go
 * through Find, so an unknown type or id gives null or an empty list.
 */
#include "app/collectibles/celebration/CelebrationFxFactoryMap.h"

#include "app/collectibles/celebration/CelebrationFx.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

RECORD(CelebrationFxPairing, FIELD(pairingKey), FIELD(celebrationFx))
RECORD(CelebrationFxTemplate, FIELD(templateId), FIELD(celebrationFx), FIELD(overrides))
RECORD(CelebrationFxTemplateGroup, FIELD(RevealFxTemplates), FIELD(ParallelFxTemplates))

template <class Value>
static std::vector<std::string> ListKeys(const OrderedMap<std::string, Value>& map) {
  // The keys come in the order in which the map yields them.
  std::vector<std::string> keys;
  for (const auto& [key, value] : map) keys.push_back(key);
  return keys;
}

void CelebrationFxFactoryMap::ExtractTemplates(Type type,
                                               const std::vector<CelebrationFxTemplate>& templates) {
  for (const CelebrationFxTemplate& listed : templates) {
    // A repeated id gets the same entry again. If "default" is listed with effect A and variant
    // "flat" = X, and then with B and "flat" = Y, the entry ends with B and X: the assignment
    // replaces, while emplace keeps what it finds.
    CelebrationFxTemplateMap& entry = templateTypeMaps[type][listed.templateId];
    entry.celebrationFx = listed.celebrationFx;
    for (const CelebrationFxPairing& pairing : listed.overrides)
      if (!entry.overrideCelebrationFxMap.emplace(pairing.pairingKey, pairing.celebrationFx).second)
        Log(LogLevel::Info, "CelebrationFxPairingMap : Duplicate keys for pairingKey=" + pairing.pairingKey +
                                " - This can valid, but you might want to check if it was intended.");
  }
}

const CelebrationFxFactoryMap::CelebrationFxTemplateMap* CelebrationFxFactoryMap::Find(
    Type type, const std::string& templateId) const {
  // Looks without operator[], which would add an empty entry for an unknown type. The pointer
  // leads into the map, so use it before the map changes.
  const auto ofType = templateTypeMaps.find(type);
  if (ofType == templateTypeMaps.end() || !ofType->second.contains(templateId)) return nullptr;
  return &ofType->second.at(templateId);
}

Ref<CelebrationFx> CelebrationFxFactoryMap::TryGetVfx(Type type, const std::string& templateId,
                                                      const std::string& overrideKey) const {
  const CelebrationFxTemplateMap* entry = Find(type, templateId);
  if (!entry) return nullptr;
  // An empty key asks for no variant, and an unknown key falls back to the plain effect.
  const bool isPaired = !overrideKey.empty() && entry->overrideCelebrationFxMap.contains(overrideKey);
  return isPaired ? entry->overrideCelebrationFxMap.at(overrideKey) : entry->celebrationFx;
}

std::vector<std::string> CelebrationFxFactoryMap::GetKeysOfType(Type type) const {
  return templateTypeMaps.contains(type) ? ListKeys(templateTypeMaps.at(type)) : std::vector<std::string>();
}

std::vector<std::string> CelebrationFxFactoryMap::GetOverrideKeysOfType(Type type,
                                                                        const std::string& templateId) const {
  const CelebrationFxTemplateMap* entry = Find(type, templateId);
  return entry ? ListKeys(entry->overrideCelebrationFxMap) : std::vector<std::string>();
}
}  // namespace Corvid
