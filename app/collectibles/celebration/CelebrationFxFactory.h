// CelebrationFxFactory: hands out celebration effects, and keeps some for their next use. The edition's own
// templates come before the common ones.
#pragma once
#include "app/collectibles/celebration/CelebrationFx.h"
#include "app/collectibles/celebration/CelebrationFxFactoryMap.h"
#include "app/core/config/GameConfig.h"
#include "app/ui/pools/PooledFactory.h"

namespace Corvid {
class CelebrationFxFactory final : public SceneSingleton<CelebrationFxFactory> {
 public:
  using Type = CelebrationFxTemplateType;
  struct AppTemplateGroup {
    GameConfig::AppName App{};
    std::shared_ptr<CelebrationFxTemplateGroup> TemplateGroup;
  };

  static constexpr const char* DEFAULT_CELEBRATION_KEY = "default";

  // Prepares the templates of the running edition.
  void InitializeTemplates();
  // Both take effect with the next InitializeTemplates.
  void ConfigAddAppTemplate(GameConfig::AppName appName, std::shared_ptr<CelebrationFxTemplateGroup> group);
  void ClearAppTemplates() { appVFXTemplateGroups.clear(); }

  bool HasTemplate(Type type, const std::string& templateId) const;
  Ref<CelebrationFx> GetTemplate(Type type, const std::string& templateId,
                                 const std::string& overrideKey) const;

  // Null when there is no such template.
  template <class T = CelebrationFx>
  Ref<T> Create(Type type, const std::string& templateId, const std::string& overrideKey,
                const Ref<SceneObject>& parent) {
    const auto fits = [](const Ref<CelebrationFx>& original) { return bool(original.As<T>()); };
    return Create(type, templateId, overrideKey, parent, typeid(T), fits).template As<T>();
  }
  void Destroy(const Ref<CelebrationFx>& effect);
  using Component::Destroy;
  // Destroys the effects that wait for their next use.
  void ClearCache();

 private:
  void OnCreated() override;
  Ref<CelebrationFx> Create(Type type, const std::string& templateId, const std::string& overrideKey,
                            const Ref<SceneObject>& parent, const std::type_info& wanted,
                            bool (*fits)(const Ref<CelebrationFx>&));
  Ref<CelebrationFx> Acquire(const Ref<CelebrationFx>& original, const Ref<SceneObject>& parent);

  std::shared_ptr<CelebrationFxTemplateGroup> commonVFXTemplateGroup;
  std::vector<AppTemplateGroup> appVFXTemplateGroups;
  Ref<SceneObject> objectPoolRoot;

  CelebrationFxFactoryMap commonVfxMap, appVfxMap;
  std::optional<PooledFactory<CelebrationFx>> celebrationFxPool;
};
}  // namespace Corvid
