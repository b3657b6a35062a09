// One of the transitions. Its animator goes by the triggers "Start" and "EndLoop", and is in the state
// "TransitionLoop" while the screen is covered.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Engine {
class SoundClip;
}

namespace Corvid {
class TransitionAnimation final : public Component {
 public:
  static constexpr char StartTrigger[] = "Start", EndTrigger[] = "EndLoop";
  static constexpr char TransitionLoopStateName[] = "TransitionLoop";

  void Begin();
  bool IsInLoop() const;
  bool IsCovering() const;
  void EndLoop(double delay);
  void StopEndLoopRoutine() { endLoopRoutine.Stop(); }

 private:
  void OnCreated() override;
  Task<> EndLoopAfter(double delay);
  void PlayTransitionInSound();
  void PlayTransitionOutSound();

  std::shared_ptr<SoundClip> transitionInSoundEffect, transitionOutSoundEffect;
  Ref<SceneObject> cover;  // active from the beginning until the screen is free again
  Ref<Animator> animationController;
  Routine endLoopRoutine{this};
};

// Writes the user's name and today's date on a transition.
class DatedNameTransition final : public Component {
 public:
  void CheckUserLogin(bool success);

 private:
  void OnEnabled() override;
  void SetDate();
  void SetUsername();

  Ref<Text> userNameText, dateText;
};
}  // namespace Corvid
