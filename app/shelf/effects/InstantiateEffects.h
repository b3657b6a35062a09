// Effects that show a copy of a template for a while: any object, or another effect, which is then played.
// Ready for feedback that shows something for a moment.
#pragma once
#include "app/shelf/effects/Effect.h"

namespace Corvid {
class InstantiateEffectBase : public Effect {
 public:
  void Stop() override;

 protected:
  void Prepare() override;
  Seconds PlayEffect() override;
  // In seconds. At 0 the copy stays until the effect is stopped.
  virtual double GetLifeTime() = 0;
  Ref<SceneObject> GetTemplate() const;

  double lifeTime = 0;
  Ref<SceneObject> instantiatedObject;

 private:
  Task<> DestroyAfter(double seconds);
  void DestroyObject();

  Ref<SceneObject> objectToInstantiate;
  // a template of content, used in place of the object and read when it is wanted
  std::string objectResourcesPath;
  Ref<SceneObject> parent;

  Routine destroyRun{this};
};

class InstantiateObjectEffect final : public InstantiateEffectBase {
 public:
  Seconds GetDuration() override { return IfPositive(lifeTime); }

 private:
  double GetLifeTime() override { return lifeTime; }
};

class InstantiateEffect final : public InstantiateEffectBase {
 public:
  Seconds GetDuration() override;

 private:
  Seconds PlayEffect() override;
  double GetLifeTime() override { return lifeTime > 0 ? lifeTime : GetDuration().value_or(lifeTime); }

  bool preferEffectDurationAsLifeTime = true;
};
}  // namespace Corvid
