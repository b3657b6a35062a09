// Animator: moves what its states say (see Animation.h), and tells when that is done.
//
//   Forget(animator->Play("Out", 1));       // as it looks at its end, without the way there
//   if (co_await animator->Play("In")) …    // false when something came between
#pragma once
#include "engine/motion/Animation.h"
#include "engine/scene/Component.h"

namespace Engine {
class Animator final : public Component {
 public:
  const std::shared_ptr<const Animation>& GetAnimation() const { return animation; }
  // An animation begins with its first state.
  void SetAnimation(std::shared_ptr<const Animation> value);

  // The state becomes current at this frame's animator step, or when a hidden animator is shown. The answer
  // comes once: true at the state's end, and false when the state is unknown, replaced, hidden or not shown
  // within this frame.
  Task<bool> Play(std::string state, double from = 0);
  std::string GetState() const;
  double GetProgress() const { return progress; }  // stays at 1 after the end
  double GetSpeed() const { return speed; }
  void SetSpeed(double value) { speed = std::max(0.0, value); }

  void Set(std::string_view parameter, double value);  // a bool as 0 or 1
  void Trigger(std::string name) { Set(name, 1); }     // stays set until a state goes on by it
  void ResetTrigger(std::string name) { Set(name, 0); }
  std::vector<AnimationParameter> GetParameters() const;  // with their present values

  // Tells the name of each state as that becomes current, before it is shown.
  Event<std::string> StateEntered;

 private:
  struct Bound;  // what a state changes and whom it calls, in this animator's tree
  struct Beginning {
    size_t state;
    double from;
  };

  void OnEnabled() override;
  void OnDisabled() override;
  void PlayFromStart(std::string state) { Forget(Play(std::move(state))); }

  static void StepAll();
  static void BeginPlayed();
  void Step();
  bool GoOn(double& seconds);
  void Begin(Beginning beginning);
  double ShareAfter(double& seconds) const;
  bool MoveTo(double share);
  void ShowAt(double share);
  const Animation::Way* FindWay(const std::vector<Animation::Way>& ways) const;
  void Take(const Animation::Way& way);
  void Interrupt();

  static const bool joined;  // in the frame

  std::shared_ptr<const Animation> animation;
  std::vector<std::shared_ptr<Bound>> states;
  std::vector<double> values;       // of its parameters
  std::optional<Beginning> played;  // from the next step on
  int current = -1;
  double progress = 0, speed = 1;
  size_t nextEvent = 0;
  int interruptions = 0;
  std::int64_t steppedIn = -1;
  bool isShown = false, isShowing = false;
  Completion<bool> ending{nullptr};
};
}  // namespace Engine
