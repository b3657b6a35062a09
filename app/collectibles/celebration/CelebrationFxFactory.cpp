/*
 * Finds the template of an effect, hands out an instance of it from a pool and takes instances
 * back. Lookups ask the app's map before the common one. Create checks the template's type before
 * it acquires, and Destroy cleans the effect before it decides between the pool and destruction.
 */
#include "app/collectibles/celebration/CelebrationFxFactory.h"

#include "app/ui/utilities/Check.h"
#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

RECORD(CelebrationFxFactory::AppTemplateGroup, FIELD(App), FIELD(TemplateGroup))
COMPONENT(CelebrationFxFactory, FIELD(commonVFXTemplateGroup), FIELD(appVFXTemplateGroups),
          FIELD(objectPoolRoot))

void CelebrationFxFactory::OnCreated() {
  BehaviourExtension::Check(*this, bool(commonVFXTemplateGroup), "commonVFXTemplateGroup");
  InitializeTemplates();
}

bool CelebrationFxFactory::HasTemplate(Type type, const std::string& templateId) const {
  return !templateId.empty() &&
         (appVfxMap.HasTemplate(type, templateId) || commonVfxMap.HasTemplate(type, templateId));
}

// The app's map wins with whatever it finds, even its plain effect. If the app lists "default"
// without a "flat" variant and the common group has one, a request for "default" and "flat" still
// gets the app's plain effect.
Ref<CelebrationFx> CelebrationFxFactory::GetTemplate(Type type, const std::string& templateId,
                                                     const std::string& overrideKey) const {
  const Ref<CelebrationFx> own = appVfxMap.TryGetVfx(type, templateId, overrideKey);
  return own ? own : commonVfxMap.TryGetVfx(type, templateId, overrideKey);
}

// ---- Handing out and taking back

Ref<CelebrationFx> CelebrationFxFactory::Create(Type type, const std::string& templateId,
                                                const std::string& overrideKey,
                                                const Ref<SceneObject>& parent, const std::type_info& wanted,
                                                bool (*fits)(const Ref<CelebrationFx>&)) {
  const std::string parentName = parent ? parent->GetName() : "";
  if (templateId.empty() || !parent) {
    Log(LogLevel::Error,
        Format("{0}.Create() : invalid data! templateId={1} parent={2}", TypeName(*this), templateId,
               parentName),
        this);
    return nullptr;
  }
  const Ref<CelebrationFx> original = GetTemplate(type, templateId, overrideKey);
  // A missing template is no error here, and the caller gets null without a log entry.
  if (!original) return nullptr;
  // The type is tested on the template, so that an instance of the wrong type never leaves the
  // pool.
  if (fits(original))
    return Acquire(original, parent, "CelebrationFxPoolSize", objectPoolRoot ? objectPoolRoot : GetObject());
  Log(LogLevel::Error,
      Format("{0} failed to create VFX object because template is not of {1} type! templateId={2} "
             "overrideKey={3} parent={4}",
             TypeName(*this), TypeName(wanted), templateId, overrideKey, parentName),
      this);
  return nullptr;
}

void CelebrationFxFactory::Destroy(const Ref<CelebrationFx>& effect) {
  if (!effect) return;
  effect->Cleanup();
  // An effect that lost a layer with its scene would come back incomplete at its next use, so it
  // isn't pooled. The clean-up must come before this, as it takes the remaining layers off the
  // scene.
  effect->IsWhole() ? Release(effect) : effect.Destroy();
}
}  // namespace Corvid
