// CelebrationFx: the light with which a card is revealed, flat or in space. Its binders give it its colour,
// and its animator, by the states "Show" and "Hide", its strength.
#pragma once
#include "app/Corvid.h"
#include "app/core/tasks/TaskUtility.h"
#include "engine/base/math/Color.h"
#include "engine/scene/Component.h"

namespace Engine {
class Mesh;
}

namespace Corvid {
class CollectibleModel;
class CollectibleModelEvaluatorGroup;
class CollectibleVfxGeneratorTrack;

class CelebrationFx final : public Component {
 public:
  Task<TaskResult> Initialize(std::shared_ptr<CollectibleModel> model);
  // True at its end; false when it was stopped, played anew or destroyed before that.
  Task<bool> Play(bool show);
  // Shows the end of what is playing.
  void Stop();

  // From 0, dark, to 1.
  double GetStrength() const { return strength; }
  void SetStrength(double value);

 private:
  Ref<Animator> animator;
  Ref<CollectibleModelEvaluatorGroup> collectiblePropertyGroup;
  Ref<CollectibleVfxGeneratorTrack> generator;
  Ref<Picture> flatLight;
  Ref<Mesh> solidLight;

  Color color;
  double strength = 0;
  std::string state;
  Task<bool> playing;
};
}  // namespace Corvid
