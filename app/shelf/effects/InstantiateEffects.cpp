/*
 * Clones a template, shows the copy and destroys it when its lifetime is over or the effect is
 * stopped. Play stops the effect before PlayEffect makes the next copy, so one reference and one
 * timer are enough. InstantiateEffect also plays the effect on the copy.
 */
#include "app/shelf/effects/InstantiateEffects.h"

#include "engine/scene/ComponentTable.h"
#include "engine/scene/Content.h"

namespace Corvid {

COMPONENT(InstantiateEffectBase, FIELD(objectToInstantiate), FIELD(objectResourcesPath), FIELD(parent),
          FIELD(lifeTime), BASE(Effect))
COMPONENT(InstantiateObjectEffect, BASE(InstantiateEffectBase))
COMPONENT(InstantiateEffect, FIELD(preferEffectDurationAsLifeTime), BASE(InstantiateEffectBase))

void InstantiateEffectBase::Prepare() {
  // Exactly one of the two must be given: both or neither brings the warning.
  CheckThat(objectToInstantiate.WasSet() == objectResourcesPath.empty(),
            "objectToInstantiate/objectResourcesPath");
  Check(parent, "parent");
  // A second copy would overwrite the only reference to the first.
  Forbid(PrevPlayChange::Repeat, "InstantiateEffect");
}

Ref<SceneObject> InstantiateEffectBase::GetTemplate() const {
  if (objectToInstantiate || objectResourcesPath.empty()) return objectToInstantiate;
  return Content::Template(objectResourcesPath);
}

IEffect::Seconds InstantiateEffectBase::PlayEffect() {
  const Ref<SceneObject> original = GetTemplate();
  if (!original) return std::nullopt;
  instantiatedObject = Clone(original, parent ? parent : GetObject());
  if (!parent) instantiatedObject->SetParent({}, Keep::Local);
  instantiatedObject.Show();
  if (const double seconds = GetLifeTime(); seconds > 0)
    destroyRun.Start(&InstantiateEffectBase::DestroyAfter, seconds);
  return GetDuration();
}

Task<> InstantiateEffectBase::DestroyAfter(double seconds) {
  co_await Delay(seconds);
  DestroyObject();
}

// An effect within the object stops with it, as every one that is hidden.
void InstantiateEffectBase::DestroyObject() {
  std::exchange(instantiatedObject, nullptr).Destroy();
}

void InstantiateEffectBase::Stop() {
  // The timer goes first, so it can't destroy a later copy.
  destroyRun.Stop();
  DestroyObject();
  Effect::Stop();
}

// ---- InstantiateEffect

IEffect::Seconds InstantiateEffect::GetDuration() {
  // A template whose effect lasts 1.5 gives 1.5, and with a lifeTime of 0 the copy then lives 1.5
  // seconds too.
  const Ref<SceneObject> original = preferEffectDurationAsLifeTime ? GetTemplate() : nullptr;
  return original ? DurationOf(original->Get<Effect>()) : Seconds(lifeTime);
}

IEffect::Seconds InstantiateEffect::PlayEffect() {
  const Seconds duration = InstantiateEffectBase::PlayEffect();
  // The base has shown the copy by now; Play would ignore a hidden effect.
  if (instantiatedObject) instantiatedObject->Get<Effect>().Try(&Effect::Play);
  return duration;
}
}  // namespace Corvid
