// The templates of celebration effects as content lists them, and the map in which the factory looks them up.
//
//   { "CelebrationFxTemplateGroup": { "RevealFxTemplates": [
//       { "templateId": "default", "celebrationFx": "template:celebration/fx/Reveal",
//         "overrides": [{ "pairingKey": "flat", "celebrationFx": "template:…" }] } ] } }
#pragma once
#include <map>

#include "app/Corvid.h"
#include "engine/base/OrderedMap.h"

namespace Corvid {
class CelebrationFx;

// A reveal is found by the id that a card names, and the effect of a parallel by the parallel's name.
enum class CelebrationFxTemplateType { Reveal, Parallel };

struct CelebrationFxPairing {
  std::string pairingKey;
  Ref<CelebrationFx> celebrationFx;
};

struct CelebrationFxTemplate {
  std::string templateId;
  Ref<CelebrationFx> celebrationFx;  // for a view that asks for no variant, or for one that there isn't
  std::vector<CelebrationFxPairing> overrides;  // the variants, by the kind of view
};

struct CelebrationFxTemplateGroup {
  std::vector<CelebrationFxTemplate> RevealFxTemplates, ParallelFxTemplates;
};

class CelebrationFxFactoryMap {
 public:
  using Type = CelebrationFxTemplateType;

  void Clear() { templateTypeMaps.clear(); }
  void Extract(const CelebrationFxTemplateGroup& group) {
    ExtractTemplates(Type::Reveal, group.RevealFxTemplates);
    ExtractTemplates(Type::Parallel, group.ParallelFxTemplates);
  }
  // Of a repeated id the last plain effect counts, but the first variant for each pairing key.
  void ExtractTemplates(Type type, const std::vector<CelebrationFxTemplate>& templates);

  bool HasTemplate(Type type, const std::string& templateId) const { return Find(type, templateId); }
  Ref<CelebrationFx> TryGetVfx(Type type, const std::string& templateId,
                               const std::string& overrideKey) const;
  std::vector<std::string> GetKeysOfType(Type type) const;
  std::vector<std::string> GetOverrideKeysOfType(Type type, const std::string& templateId) const;

 private:
  struct CelebrationFxTemplateMap {
    Ref<CelebrationFx> celebrationFx;
    OrderedMap<std::string, Ref<CelebrationFx>> overrideCelebrationFxMap;
  };
  const CelebrationFxTemplateMap* Find(Type type, const std::string& templateId) const;

  std::map<Type, OrderedMap<std::string, CelebrationFxTemplateMap>> templateTypeMaps;
};
}  // namespace Corvid
