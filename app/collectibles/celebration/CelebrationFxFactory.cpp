#include "app/collectibles/celebration/CelebrationFxFactory.h"

#include "app/core/config/ConfigManager.h"
#include "app/ui/utilities/Check.h"
#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

RECORD(CelebrationFxFactory::AppTemplateGroup, FIELD(App), FIELD(TemplateGroup))
COMPONENT(CelebrationFxFactory, FIELD(commonVFXTemplateGroup), FIELD(appVFXTemplateGroups),
          FIELD(objectPoolRoot))

static void ExtractGroup(CelebrationFxFactoryMap& map,
                         const std::shared_ptr<CelebrationFxTemplateGroup>& group) {
  if (!group) return;
  map.ExtractTemplates(CelebrationFxTemplateType::Reveal, group->RevealFxTemplates);
  map.ExtractTemplates(CelebrationFxTemplateType::Parallel, group->ParallelFxTemplates);
}

void CelebrationFxFactory::OnCreated() {
  BehaviourExtension::Check(*this, bool(commonVFXTemplateGroup), "commonVFXTemplateGroup");
  InitializeTemplates();
}

void CelebrationFxFactory::InitializeTemplates() {
  commonVfxMap.Clear();
  ExtractGroup(commonVfxMap, commonVFXTemplateGroup);
  appVfxMap.Clear();
  for (const AppTemplateGroup& entry : appVFXTemplateGroups)
    if (entry.App == GameConfig::GetApp()) ExtractGroup(appVfxMap, entry.TemplateGroup);
}

void CelebrationFxFactory::ConfigAddAppTemplate(GameConfig::AppName appName,
                                                std::shared_ptr<CelebrationFxTemplateGroup> group) {
  if (!std::ranges::count(appVFXTemplateGroups, appName, &AppTemplateGroup::App))
    return appVFXTemplateGroups.push_back({appName, std::move(group)});
  Log(LogLevel::Error,
      Format("Attempting to add app template for app={0} but it has already been added! Only add 1 per app",
             appName),
      this);
}

bool CelebrationFxFactory::HasTemplate(Type type, const std::string& templateId) const {
  return !templateId.empty() &&
         (appVfxMap.HasTemplate(type, templateId) || commonVfxMap.HasTemplate(type, templateId));
}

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
  if (!original) return nullptr;
  if (fits(original)) return Acquire(original, parent);
  Log(LogLevel::Error,
      Format("{0} failed to create VFX object because template is not of {1} type! templateId={2} "
             "overrideKey={3} parent={4}",
             TypeName(*this), TypeName(wanted), templateId, overrideKey, parentName),
      this);
  return nullptr;
}

Ref<CelebrationFx> CelebrationFxFactory::Acquire(const Ref<CelebrationFx>& original,
                                                 const Ref<SceneObject>& parent) {
  const int poolSize = ConfigManager::Get(ConfigSection::Config, "CelebrationFxPoolSize", 6);
  if (poolSize < 1) return Clone(original, parent);
  if (!celebrationFxPool) celebrationFxPool.emplace(objectPoolRoot ? objectPoolRoot : GetObject(), poolSize);
  return celebrationFxPool->Acquire(original, parent);
}

void CelebrationFxFactory::Destroy(const Ref<CelebrationFx>& effect) {
  if (!effect) return;
  effect->Cleanup();
  celebrationFxPool && effect->IsWhole() ? celebrationFxPool->Release(effect) : effect.Destroy();
}

void CelebrationFxFactory::ClearCache() {
  if (celebrationFxPool) celebrationFxPool->Clear();
}
}  // namespace Corvid
