/*
 * Finds effect templates by type, template id and pairing key, and hands out effects made from
 * them. On creation the template groups are flattened into two maps, one for the running edition
 * and one that all editions share; a lookup asks the edition's map first. Create gets its effect
 * through the pool in EffectTemplates, and Destroy resets it and gives it back there. The maps are
 * filled in OnCreated, so a Create before that finds nothing.
 */
#include "app/collectibles/effects/CollectibleVfxFactory.h"

#include "app/core/log/AppLog.h"
#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

RECORD(CollectibleVfxPairing, FIELD(pairingKey), FIELD(vfx))
RECORD(CollectibleVfxTemplate, FIELD(vfxTemplateId), FIELD(vfxPairings))
RECORD(CollectibleVfxTemplateGroup, FIELD(ObjectVfxTemplates))
RECORD(CollectibleVfxFactory::AppTemplateGroup, FIELD(App), FIELD(TemplateGroup))
COMPONENT(CollectibleVfxFactory, FIELD(commonVFXTemplateGroup), FIELD(appVFXTemplateGroups),
          FIELD(objectPoolRoot))

void CollectibleVfxFactoryMap::ExtractTemplates(VfxTemplateType type,
                                                const std::vector<CollectibleVfxTemplate>& templates) {
  // Adds to what the map already holds, so when several groups are extracted in turn, an entry
  // from an earlier group also wins over a later one with the same key.
  for (const CollectibleVfxTemplate& entry : templates)
    for (const auto& [pairingKey, vfx] : entry.vfxPairings)
      if (!vfxMap.try_emplace({type, entry.vfxTemplateId, pairingKey}, vfx).second)
        AppLog::Log("CollectibleVfxMap : Duplicate override keys for pairingKey=" + pairingKey +
                    " - This can valid, but you might want to check if it was intended.");
}

Ref<CollectibleVfx> CollectibleVfxFactoryMap::TryGetVfx(VfxTemplateType type, const std::string& vfxId,
                                                        const std::string& pairingKey) {
  const auto found = vfxMap.find({type, vfxId, pairingKey});
  return found == vfxMap.end() ? nullptr : found->second.GetAssetReference();
}

void CollectibleVfxFactory::OnCreated() {
  if (!commonVFXTemplateGroup)
    AppLog::LogWarning(Format("{0} has invalid '{1}' value", TypeName(*this), "commonVFXTemplateGroup"));
  InitializeTemplates();
}

Ref<CollectibleVfx> CollectibleVfxFactory::GetVfx(VfxTemplateType type, const std::string& vfxId,
                                                  const std::string& pairingKey) {
  const Ref<CollectibleVfx> own = appVfxMap.TryGetVfx(type, vfxId, pairingKey);
  // A null from the edition's map leads on to the common one, so an edition need only list the
  // templates that differ.
  return own ? own : commonVfxMap.TryGetVfx(type, vfxId, pairingKey);
}

Ref<CollectibleVfx> CollectibleVfxFactory::Create(VfxTemplateType type, const std::string& vfxId,
                                                  const std::string& pairingKey,
                                                  const Ref<SceneObject>& parent) {
  if (vfxId.empty() || pairingKey.empty()) {
    AppLog::LogError(Format("{0}.Create() : invalid data! type={1} vfxId={2} pairingKey={3} parent={4}",
                            TypeName(*this), type, vfxId, pairingKey, parent->GetName()));
    return {};
  }
  const Ref<CollectibleVfx> original = GetVfx(type, vfxId, pairingKey);
  if (!original) return {};

  // Waiting effects are kept below objectPoolRoot, or below the factory's own object if none is
  // set. The pool takes this place at its first use, so a later change has no effect on it.
  const Ref<CollectibleVfx> vfx =
      Acquire(original, parent, "VfxPoolSize", objectPoolRoot ? objectPoolRoot : GetObject());
  // The name is built from the template's name and not from the effect's present one, so a reused
  // effect doesn't gather suffixes: template "Glow" with id 7 gives "Glow_7" each time.
  vfx->GetObject()->SetName(original->GetObject()->GetName() + Format("_{0}", vfx->GetId()));
  return vfx;
}

void CollectibleVfxFactory::Destroy(const Ref<CollectibleVfx>& vfx) {
  if (!vfx) return;
  // Reset has to come first, because after Release the effect may be destroyed or already waiting
  // for its next use.
  vfx->Reset();
  Release(vfx);
}
}  // namespace Corvid
