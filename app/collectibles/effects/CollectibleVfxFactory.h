// CollectibleVfxFactory: knows the templates of card effects, those of all editions and those of the running
// one, and keeps a few effects that were given back for their next use.
#pragma once
#include <boost/describe/enum.hpp>
#include <map>

#include "app/Corvid.h"
#include "app/collectibles/cards/CorvidAssetReference.h"
#include "app/collectibles/effects/CollectibleVfx.h"
#include "app/collectibles/effects/EffectTemplates.h"

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(VfxTemplateType, Object)

struct CollectibleVfxPairing {
  std::string pairingKey;  // the key of the views that the effect fits
  CorvidAssetReference<CollectibleVfx> vfx;
};

struct CollectibleVfxTemplate {
  std::string vfxTemplateId;  // the id by which definitions name the template
  std::vector<CollectibleVfxPairing> vfxPairings;
};

// The templates of one edition, or those that all share. Content holds them as a data asset.
struct CollectibleVfxTemplateGroup {
  std::vector<CollectibleVfxTemplate> ObjectVfxTemplates;
};

class CollectibleVfxFactoryMap {
 public:
  void Clear() { vfxMap.clear(); }
  void Extract(const CollectibleVfxTemplateGroup& group) {
    ExtractTemplates(VfxTemplateType::Object, group.ObjectVfxTemplates);
  }
  // Of two templates with the same id and key the first counts.
  void ExtractTemplates(VfxTemplateType type, const std::vector<CollectibleVfxTemplate>& templates);
  Ref<CollectibleVfx> TryGetVfx(VfxTemplateType type, const std::string& vfxId,
                                const std::string& pairingKey);

 private:
  std::map<std::tuple<VfxTemplateType, std::string, std::string>, CorvidAssetReference<CollectibleVfx>>
      vfxMap;
};

class CollectibleVfxFactory final
    : public SceneSingleton<CollectibleVfxFactory>,
      public EffectTemplates<CollectibleVfx, CollectibleVfxTemplateGroup, CollectibleVfxFactoryMap> {
 public:
  // Null when the running edition has no such template: the card goes without the effect.
  Ref<CollectibleVfx> Create(VfxTemplateType type, const std::string& vfxId, const std::string& pairingKey,
                             const Ref<SceneObject>& parent);
  // Takes an effect back. The effect's own clean-up ends with this.
  void Destroy(const Ref<CollectibleVfx>& vfx);
  using Component::Destroy;

  // The running edition's template, or else the common one.
  Ref<CollectibleVfx> GetVfx(VfxTemplateType type, const std::string& vfxId, const std::string& pairingKey);

  void OnCreated() override;

 private:
  Ref<SceneObject> objectPoolRoot;
};
}  // namespace Corvid
