// CollectibleVfxFactory: knows the templates of card effects, those of all editions and those of the running
// one, and keeps a few effects that were given back for their next use.
#pragma once
#include <boost/describe/enum.hpp>
#include <map>

#include "app/Corvid.h"
#include "app/collectibles/cards/CorvidAssetReference.h"
#include "app/collectibles/effects/CollectibleVfx.h"
#include "app/core/config/GameConfig.h"
#include "app/ui/pools/PooledFactory.h"

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(VfxTemplateType, Object)

struct CollectibleVfxPairing {
  std::string pairingKey;  // of the views that it fits
  CorvidAssetReference<CollectibleVfx> vfx;
};

struct CollectibleVfxTemplate {
  std::string vfxTemplateId;  // as definitions name it
  std::vector<CollectibleVfxPairing> vfxPairings;
};

// A data asset.
struct CollectibleVfxTemplateGroup {
  std::vector<CollectibleVfxTemplate> ObjectVfxTemplates;
};

class CollectibleVfxFactoryMap {
 public:
  void Clear() { vfxMap.clear(); }
  // Of two with the same id and key the first counts.
  void ExtractTemplates(VfxTemplateType type, const std::vector<CollectibleVfxTemplate>& templates);
  Ref<CollectibleVfx> TryGetVfx(VfxTemplateType type, const std::string& vfxId,
                                const std::string& pairingKey);

 private:
  std::map<std::tuple<VfxTemplateType, std::string, std::string>, CorvidAssetReference<CollectibleVfx>>
      vfxMap;
};

class CollectibleVfxFactory final : public SceneSingleton<CollectibleVfxFactory> {
 public:
  struct AppTemplateGroup {
    GameConfig::AppName App = GameConfig::AppName::Unknown;
    std::shared_ptr<CollectibleVfxTemplateGroup> TemplateGroup;
  };

  // Absent when this app has no such template: the card goes without.
  Ref<CollectibleVfx> Create(VfxTemplateType type, const std::string& vfxId, const std::string& pairingKey,
                             const Ref<SceneObject>& parent);
  // An effect's own clean-up ends with this.
  void Destroy(const Ref<CollectibleVfx>& vfx);
  using Component::Destroy;
  // Destroys those that wait for their next use.
  void ClearCache();

  // The running edition's template, else the common one.
  Ref<CollectibleVfx> GetVfx(VfxTemplateType type, const std::string& vfxId, const std::string& pairingKey);
  void InitializeTemplates();
  // Both count from the next InitializeTemplates on.
  void ClearAppTemplates() { appVFXTemplateGroups.clear(); }
  void ConfigAddAppTemplate(GameConfig::AppName app, std::shared_ptr<CollectibleVfxTemplateGroup> group);

  void OnCreated() override;

 private:
  std::shared_ptr<CollectibleVfxTemplateGroup> commonVFXTemplateGroup;
  std::vector<AppTemplateGroup> appVFXTemplateGroups;
  Ref<SceneObject> objectPoolRoot;

  CollectibleVfxFactoryMap commonVfxMap, appVfxMap;
  std::optional<PooledFactory<CollectibleVfx>> objectPool;  // as large as the setting was at its first use
};
}  // namespace Corvid
