// Components that bring chance into an animation: each time their animator enters their `state`, they set a
// parameter by which it finds its way on. Ready for animations that shouldn't repeat alike.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class StateBehaviour : public Component {
 public:
  void OnCreated() override;

 private:
  void OnStateEntered(std::string entered);
  virtual void Act(Animator& on) = 0;

  Ref<Animator> animator;  // unset: the nearest, from its own object upward
  std::string state;       // empty: any
};

// Draws a number from 0 to below its range.
class RandomInteger final : public StateBehaviour {
  void Act(Animator& on) override;

  std::string ParameterName;
  int Range = 5;
};

class TriggerRandomizer final : public StateBehaviour {
 public:
  // PlayAll: each trigger comes once, before any comes again.
  enum class Mode { Default, DoNotRepeatLast, PlayAll };
  BOOST_DESCRIBE_NESTED_ENUM(Mode, Default, DoNotRepeatLast, PlayAll)

  struct TriggerData {
    std::string Key;
    int LoopCount = 1;  // so many times in a row
  };

 private:
  void Act(Animator& on) override;
  size_t DrawIndex();

  Mode randomizationMode = Mode::Default;
  std::vector<TriggerData> triggers;

  std::optional<size_t> index;
  std::vector<size_t> randomizationGroup;  // still to be drawn
  int loopsRemaining = 0;
};
}  // namespace Corvid
