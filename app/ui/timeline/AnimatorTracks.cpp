// The kinds of track that steer an animator. Content names them, code needn't.
#include <set>

#include "app/ui/timeline/ControlTrack.h"
#include "engine/base/Random.h"
#include "engine/motion/Animator.h"
#include "engine/motion/TrackKind.h"

namespace Corvid {

// ---- StateMachineControlTrack: each clip does one thing, once each time it is entered.

struct StateMachineControlBehavior : TimelineClip {
  enum class AnimatorOptions { Play, PlayRandomClip, SetTrigger, SetFloat, SetBool, SetInt, SetRandomInt };
  BOOST_DESCRIBE_NESTED_ENUM(AnimatorOptions, Play, PlayRandomClip, SetTrigger, SetFloat, SetBool, SetInt,
                             SetRandomInt)

  AnimatorOptions animatorOption = AnimatorOptions::Play;
  std::string paramName;  // of the state or the parameter
  double floatValue = 0;
  int intValue = 0;
  bool boolValue = false;
  std::vector<std::string> randomClipName;
  int randomintMin = 0, randomintMax = 0;  // the greater number is never drawn

  // Every call acts once and keeps nothing, so it is the mixer that holds a lasting clip back from
  // repeating it. An empty list of random clips leaves the animator as it is.
  void Perform(Animator& animator) const {
    using enum AnimatorOptions;
    switch (animatorOption) {
      case Play:
        return Forget(animator.Play(paramName));
      case PlayRandomClip:
        if (randomClipName.empty()) return;
        return Forget(animator.Play(randomClipName[Random::Index(randomClipName.size())]));
      case SetTrigger:
        return animator.Trigger(paramName);
      case SetFloat:
        return animator.Set(paramName, floatValue);
      case SetBool:
        return animator.Set(paramName, boolValue);
      case SetInt:
        return animator.Set(paramName, intValue);
      case SetRandomInt:
        // The upper bound is lowered by one to leave the greater number out: 2 and 5 draw from 2
        // to 4. The max covers equal or reversed bounds, so 3 and 3 ask for 3 to 3 instead of 3 to
        // 2.
        return animator.Set(paramName, Random::Whole(randomintMin, std::max(randomintMin, randomintMax - 1)));
    }
  }
};

class StateMachineControlMixer final : public Mixer {
 public:
  explicit StateMachineControlMixer(const Ref<Animator>& bound) : animator(bound) {}

  // A clip still remembered from an earlier run would otherwise stay silent in the next one.
  void Started() override { entered.clear(); }
  void Mix(const Ref<Object>&, const TimelineFrame& frame) override {
    // A clip performs on the first frame that gives it weight, and is forgotten once its weight is
    // 0, so entering it again performs again. Overlapping clips each perform, in the order of the
    // inputs. Without an animator nothing is remembered as entered.
    for (const TimelineFrame::Input& input : frame.Inputs)
      if (input.Weight <= 0)
        entered.erase(input.Clip);
      else if (animator && entered.insert(input.Clip).second)
        input.As<StateMachineControlBehavior>().Perform(*animator);
  }

 private:
  Ref<Animator> animator;
  // Keyed by the clip's address, so two clips with equal settings still count separately.
  std::set<const TimelineClip*> entered;
};

class StateMachineControlTrack final
    : public ControlTrack<StateMachineControlBehavior, Animator, StateMachineControlMixer> {};

RECORD(StateMachineControlBehavior, FIELD(animatorOption), FIELD(paramName), FIELD(floatValue),
       FIELD(intValue), FIELD(boolValue), FIELD(randomClipName), FIELD(randomintMin), FIELD(randomintMax),
       BASE(TimelineClip))
TRACK_KIND(StateMachineControlTrack)

// ---- AnimatorTrack: each clip sets its trigger, then leads the parameter "Progress" from 0 to 1. The first
// counts from the timeline's start on, and each until the next begins.

struct AnimatorClipBehaviour : TimelineClip {
  std::string Trigger;
};

class AnimatorMixerBehaviour final : public Mixer {
 public:
  static constexpr const char* PROGRESS_PARAMETER = "Progress";

  explicit AnimatorMixerBehaviour(const Ref<Animator>& bound) : animator(bound) {}

  void Started() override { playIndex = -1; }
  void Mix(const Ref<Object>&, const TimelineFrame& frame) override {
    const int picked = Pick(frame);
    // The index is stored before the early return below, so a frame that picks nothing makes the
    // next pick count as new and set its trigger again.
    const bool isNew = std::exchange(playIndex, picked) != picked;
    if (picked < 0 || !animator) return;
    const auto& clip = frame.Inputs[picked].As<AnimatorClipBehaviour>();
    if (isNew && !clip.Trigger.empty()) animator->Trigger(clip.Trigger);
    // At the timeline's end the parameter is written once and then left alone. The first frame
    // there finds wasAtEnd false and writes; the next finds both flags true and skips, unless
    // another clip was picked.
    const bool wasAtEnd = std::exchange(lastFrameProcessed, frame.Time == frame.Length);
    if (isNew || !wasAtEnd || !lastFrameProcessed)
      animator->Set(PROGRESS_PARAMETER, clip.ShareAt(frame.Time));
  }

 private:
  // The last clip in the list that qualifies wins. With clips from 0 to 2 and 3 to 5, time 2.5
  // still picks the first, and time 6 the second, since its end has passed. While the timeline
  // isn't playing the result is -1.
  static int Pick(const TimelineFrame& frame) {
    int picked = -1;
    for (int i = 0; frame.Playing && i < std::ssize(frame.Inputs); ++i)
      if (i == 0 || frame.Inputs[i].Weight > 0 || frame.Time >= frame.Inputs[i].Clip->GetEnd()) picked = i;
    return picked;
  }

  Ref<Animator> animator;
  int playIndex = -1;
  bool lastFrameProcessed = false;
};

class AnimatorTrack final : public ControlTrack<AnimatorClipBehaviour, Animator, AnimatorMixerBehaviour> {};

RECORD(AnimatorClipBehaviour, FIELD(Trigger, "trigger"), BASE(TimelineClip))
TRACK_KIND(AnimatorTrack)
}  // namespace Corvid
