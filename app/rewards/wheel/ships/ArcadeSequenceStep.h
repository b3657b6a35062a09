// ArcadeSequenceStep: one step of an arcade's presentation, and its kinds. A step ends when it has done its
// work, or with `disableAutoEnd` when an animation calls End.
#pragma once
#include "app/Corvid.h"
#include "engine/base/Latest.h"
#include "engine/base/records/Enum.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ArcadeView;

struct ArcadeSequenceData {
  int rewardId = -1;  // the place of the prize that was won
};

class ArcadeSequenceStep : public Component {
 public:
  // Ends when the step has ended, or was cut short.
  Task<> Play(ArcadeSequenceData data);
  void End();
  // The step ends for whoever waits, though its work isn't done. An End that comes later is no error then.
  void Cancel();

 protected:
  virtual void PlayStep(const ArcadeSequenceData& /*data*/) {}

 private:
  enum class State { Ended, Waiting, Cancelled };

  void OnDisabled() override { Cancel(); }

  bool disableAutoEnd = false;
  Completion<bool> ended{nullptr};
  State state = State::Ended;
};

class AnimatorArcadeSequenceStep final : public ArcadeSequenceStep {
 public:
  enum class AnimatorOptions { Play, SetTrigger, SetInt };
  BOOST_DESCRIBE_NESTED_ENUM(AnimatorOptions, Play, SetTrigger, SetInt)

 private:
  void PlayStep(const ArcadeSequenceData& data) override;
  Task<> PlayAnimation();

  Latest playing;
  Ref<Animator> animator;
  AnimatorOptions options = AnimatorOptions::Play;
  std::string animationName;  // names the state, the trigger, or the number that is set to the prize's place
};

class RewardIdEventArcadeSequenceStep final : public ArcadeSequenceStep {
 public:
  Engine::Event<int> sequence;  // carries the prize's place

  void ShowSelectedPrizeObject(int index);
  void ShowAllPrizeObject(double delay);

 private:
  void PlayStep(const ArcadeSequenceData& data) override { sequence.Raise(data.rewardId); }
  Task<> ShowAll(double delay);

  std::vector<Ref<SceneObject>> prizeObjects;  // one for each place
};
// Stands beside an animator, whose animations end a step by the step's name.
class ArcadeAnimationTriggers final : public Component {
 private:
  void EndArcadeSequenceStep(const std::string& name);

  Ref<ArcadeView> arcadeView;
};
}  // namespace Corvid
