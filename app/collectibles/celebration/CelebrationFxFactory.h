// CelebrationFxFactory: hands out celebration effects, and keeps some for their next use. The edition's own
// templates come before the common ones.
#pragma once
#include "app/collectibles/celebration/CelebrationFx.h"
#include "app/collectibles/celebration/CelebrationFxFactoryMap.h"
#include "app/collectibles/effects/EffectTemplates.h"

namespace Corvid {
// One instance serves the scene, and callers look it up through Instance. What Create gives out
// should come back through Destroy, which cleans it for the next card.
class CelebrationFxFactory final
    : public SceneSingleton<CelebrationFxFactory>,
      public EffectTemplates<CelebrationFx, CelebrationFxTemplateGroup, CelebrationFxFactoryMap> {
 public:
  using Type = CelebrationFxTemplateType;

  static constexpr const char* DEFAULT_CELEBRATION_KEY = "default";

  bool HasTemplate(Type type, const std::string& templateId) const;
  Ref<CelebrationFx> GetTemplate(Type type, const std::string& templateId,
                                 const std::string& overrideKey) const;

  // Null when there is no such template.
  template <class T = CelebrationFx>
  Ref<T> Create(Type type, const std::string& templateId, const std::string& overrideKey,
                const Ref<SceneObject>& parent) {
    // The test has no captures, so it converts to the plain function pointer that the private
    // Create takes. That keeps the pooling code out of the template: only this test and the final
    // cast depend on T.
    const auto fits = [](const Ref<CelebrationFx>& original) { return bool(original.As<T>()); };
    return Create(type, templateId, overrideKey, parent, typeid(T), fits).template As<T>();
  }
  // This overload would hide the inherited Destroy, which is why the using line below brings that
  // one back.
  void Destroy(const Ref<CelebrationFx>& effect);
  using Component::Destroy;

 private:
  void OnCreated() override;
  Ref<CelebrationFx> Create(Type type, const std::string& templateId, const std::string& overrideKey,
                            const Ref<SceneObject>& parent, const std::type_info& wanted,
                            bool (*fits)(const Ref<CelebrationFx>&));

  Ref<SceneObject> objectPoolRoot;
};
}  // namespace Corvid
