/*
 * Lights a card in the colour that its evaluators leave in the generator, while the animator
 * drives the strength. SetStrength paints with the colour that Initialize found, and Stop relies
 * on the state and task that Play stored.
 */
#include "app/collectibles/effects/CelebrationFx.h"

#include "app/collectibles/binding/CollectibleModelEvaluatorGroup.h"
#include "app/collectibles/effects/CollectibleVfxGeneratorTrack.h"
#include "engine/draw/space/Mesh.h"
#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"

namespace Corvid {

COMPONENT(CelebrationFx, FIELD(animator), FIELD(collectiblePropertyGroup), FIELD(generator), FIELD(flatLight),
          FIELD(solidLight), PROPERTY(Strength))

Task<TaskResult> CelebrationFx::Initialize(std::shared_ptr<CollectibleModel> model) {
  co_await collectiblePropertyGroup->Evaluate(model);  // a card without a colour is lit in white
  // If several pairs have the key Primary, the last one wins; with none, color stays as it was.
  for (const VfxDataColorPair& pair : generator->vfxData.Colors)
    if (pair.Key == VfxColorDataKey::Primary) color = pair.Color;
  co_return TaskResult();
}

Task<bool> CelebrationFx::Play(bool show) {
  state = show ? "Show" : "Hide";
  return playing = animator->Play(state);
}

void CelebrationFx::Stop() {
  // Plays the same state from its end, and does nothing once it is done.
  if (!playing.IsDone()) Forget(animator->Play(state, 1));
}

void CelebrationFx::SetStrength(double value) {
  strength = value;
  const Color light = color.WithOpacity(float(strength));
  flatLight.Try(&Picture::SetColor, light);
  solidLight.Try(&Mesh::SetColor, light);
}
}  // namespace Corvid
