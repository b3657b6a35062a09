/*
 * Carries one switch of the AdjustableVisualManager over to the activation groups. The controller
 * applies the present value when it is created and later changes of its own type as they are
 * raised. Both go through UpdateVisuals, where a group picks its list for on or off and applies
 * the actions to the targets that are set.
 */
#include "app/ui/presentation/AdjustableVisualController.h"

#include "engine/draw/space/Particles.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

RECORD(AdjustableComponentToggleAction, FIELD(Action), FIELD(Targets))
RECORD(AdjustableObjectToggleAction, FIELD(Action), FIELD(Targets))
RECORD(AdjustableParticleSystemAction, FIELD(Action), FIELD(Targets), FIELD(time))
COMPONENT(AdjustableComponentToggle, FIELD(OnActivate), FIELD(OnDeactivate))
COMPONENT(AdjustableObjectToggle, FIELD(OnActivate), FIELD(OnDeactivate))
COMPONENT(AdjustableParticleSystem, FIELD(OnActivate), FIELD(OnDeactivate))
COMPONENT(AdjustableVisualController, FIELD(type), FIELD(activationGroups))

// Before the start-up has made the manager, all stays as it was authored.
void AdjustableVisualController::OnCreated() {
  const Ref<AdjustableVisualManager> manager = AdjustableVisualManager::Instance();
  if (!manager || type == AdjustableVisualManager::KeyType::None) return;
  // The event tells of changes only, so the present value has to be fetched once.
  UpdateVisuals(manager->GetValue(type));
  Listen(manager->OnValueChanged, &AdjustableVisualController::OnValueChanged);
}

void AdjustableVisualController::OnValueChanged(AdjustableVisualManager::KeyType changed, bool value) {
  if (changed == type) UpdateVisuals(value);
}

void AdjustableVisualController::UpdateVisuals(bool active) {
  for (const auto& group : activationGroups)
    group.Try(&AdjustableVisualActivationGroup::SetActiveState, active);
}

void AdjustableObjectToggleAction::Apply(SceneObject& target) const {
  target.SetActive(Action == ActionType::Show);
}

void AdjustableParticleSystemAction::Apply(Particles& target) const {
  if (Action == ActionType::Stop) return target.Stop();
  // Pause has no call of its own: Simulate takes the particles to `time`, and only Play sets them
  // going from there.
  target.Simulate(time);
  if (Action == ActionType::Play) target.Play();
}
}  // namespace Corvid
