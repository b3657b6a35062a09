// EffectTemplates: what the factories of effects share. Content lists templates for all editions and for
// single ones, whose own come first, and a few effects that were given back wait for their next use.
#pragma once
#include "app/Corvid.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/config/GameConfig.h"
#include "app/core/log/AppLog.h"
#include "app/ui/pools/PooledFactory.h"
#include "engine/base/text/Format.h"

namespace Corvid {
// Map finds the effects of a Group: it has Extract(const Group&) and Clear().
template <class Effect, class Group, class Map>
class EffectTemplates {
 public:
  struct AppTemplateGroup {
    GameConfig::AppName App{};
    std::shared_ptr<Group> TemplateGroup;
  };

  // Prepares the templates of the edition that runs now.
  void InitializeTemplates() {
    commonVfxMap.Clear();
    if (commonVFXTemplateGroup) commonVfxMap.Extract(*commonVFXTemplateGroup);
    appVfxMap.Clear();
    for (const AppTemplateGroup& entry : appVFXTemplateGroups)
      if (entry.App == GameConfig::GetApp() && entry.TemplateGroup) appVfxMap.Extract(*entry.TemplateGroup);
  }
  // Groups that are added or cleared count from the next InitializeTemplates on.
  void ClearAppTemplates() { appVFXTemplateGroups.clear(); }
  void ConfigAddAppTemplate(GameConfig::AppName app, std::shared_ptr<Group> group) {
    if (!std::ranges::count(appVFXTemplateGroups, app, &AppTemplateGroup::App))
      return appVFXTemplateGroups.push_back({app, std::move(group)});
    AppLog::LogError(Format(
        "Attempting to add app template for app={0} but it has already been added! Only add 1 per app", app));
  }

  // Destroys the effects that wait for their next use.
  void ClearCache() {
    if (objectPool) objectPool->Clear();
  }

 protected:
  // The pool is as large as the setting is at its first use.
  Ref<Effect> Acquire(const Ref<Effect>& original, const Ref<SceneObject>& parent,
                      const char* poolSizeSetting, const Ref<SceneObject>& waitingBelow) {
    const int poolSize = ConfigManager::Get(ConfigSection::Config, poolSizeSetting, 6);
    if (poolSize < 1) return Clone(original, parent);
    if (!objectPool) objectPool.emplace(waitingBelow, poolSize);
    return objectPool->Acquire(original, parent);
  }
  void Release(const Ref<Effect>& effect) { objectPool ? objectPool->Release(effect) : effect.Destroy(); }

  std::shared_ptr<Group> commonVFXTemplateGroup;
  std::vector<AppTemplateGroup> appVFXTemplateGroups;
  Map commonVfxMap, appVfxMap;

 private:
  std::optional<PooledFactory<Effect>> objectPool;
};
}  // namespace Corvid
