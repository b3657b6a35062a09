// The kinds of track that the engine brings: content names them, code needn't.
#include "engine/base/math/Quaternion.h"
#include "engine/motion/Animator.h"
#include "engine/motion/TrackKind.h"
#include "engine/scene/ComponentTable.h"

namespace Engine {

// ---- PlacementTrack: moves, turns and scales its object. What a pose leaves out, and what the clips'
// weights leave over, is as the object was found.

struct Pose {
  std::optional<Vector3> Position, Rotation, Scale;  // within its parent; degrees
};

struct PlacementClip : TimelineClip {
  Pose From, To;
  Ease::Type Curve = Ease::Type::Linear;
};

class PlacementMixer final : public Mixer {
 public:
  explicit PlacementMixer(const Ref<SceneObject>& bound) : object(bound) {
    const Placement& placement = bound->GetPlacement();
    found = {placement.GetLocalPosition(), placement.GetLocalRotation().Euler(), placement.GetLocalScale()};
  }

  void Mix(const Ref<Object>&, const TimelineFrame& frame) override {
    shown = {Blend(frame, &Pose::Position), Blend(frame, &Pose::Rotation), Blend(frame, &Pose::Scale)};
    Show(shown);
  }
  void Ended() override { Show(found); }

 private:
  // Blends one part of the clips' poses. Unset when no clip names that part.
  std::optional<Vector3> Blend(const TimelineFrame& frame, std::optional<Vector3> Pose::* part) const {
    const Vector3 own = *(found.*part);
    std::optional<Vector3> sum;
    for (const TimelineFrame::Input& input : frame.Inputs) {
      const auto& clip = input.As<PlacementClip>();
      const auto &from = clip.From.*part, &to = clip.To.*part;
      if (!from && !to) continue;
      const double share = Ease::Get(clip.ShareAt(frame.Time), clip.Curve);
      sum =
          sum.value_or(own) + (Engine::Mix(from.value_or(own), to.value_or(own), share) - own) * input.Weight;
    }
    return sum;
  }

  void Show(const Pose& pose) const {
    if (!object) return;
    Placement& placement = object->GetPlacement();
    if (shown.Position) placement.SetLocalPosition(*pose.Position);
    if (shown.Rotation) placement.SetLocalRotation(Quaternion::FromEuler(*pose.Rotation));
    if (shown.Scale) placement.SetLocalScale(*pose.Scale);
  }

  Ref<SceneObject> object;
  Pose found, shown;
};

class PlacementTrack final : public TrackOf<PlacementClip> {
  std::unique_ptr<Mixer> MakeMixer(TimelinePlayer&, const Ref<Object>& bound) const override {
    const Ref<SceneObject> object = ObjectOfBinding(bound);
    return object ? std::make_unique<PlacementMixer>(object) : nullptr;
  }
};

RECORD(Pose, FIELD(Position, "position"), FIELD(Rotation, "rotation"), FIELD(Scale, "scale"))
RECORD(PlacementClip, FIELD(From, "from"), FIELD(To, "to"), FIELD(Curve, "ease"), BASE(TimelineClip))
TRACK_KIND(PlacementTrack)

// ---- AnimationStateTrack: each clip stretches a state of its animator over its own length. Between clips
// the last one stays at its end. The states name both ends of what they change.

struct AnimationStateClip : TimelineClip {
  std::string State;
};

class AnimationStateMixer final : public Mixer {
 public:
  // The animator's own time stands still while the timeline moves it.
  explicit AnimationStateMixer(const Ref<Animator>& bound)
      : animator(bound), state(bound->GetState()), progress(bound->GetProgress()), speed(bound->GetSpeed()) {
    animator->SetSpeed(0);
  }

  void Mix(const Ref<Object>&, const TimelineFrame& frame) override {
    if (!animator || frame.Inputs.empty()) return;
    const auto* clip = &frame.Inputs.front().As<AnimationStateClip>();
    for (const TimelineFrame::Input& input : frame.Inputs)
      if (input.Clip->Start <= frame.Time) clip = &input.As<AnimationStateClip>();
    const std::pair now{clip, clip->ShareAt(frame.Time)};
    if (std::exchange(shown, now) != now) Forget(animator->Play(clip->State, now.second));
  }

  void Ended() override {
    if (!animator) return;
    animator->SetSpeed(speed);
    if (!state.empty()) Forget(animator->Play(state, progress));
  }

 private:
  Ref<Animator> animator;
  std::string state;
  double progress, speed;
  std::pair<const AnimationStateClip*, double> shown;
};

class AnimationStateTrack final : public TrackOf<AnimationStateClip> {
  std::unique_ptr<Mixer> MakeMixer(TimelinePlayer&, const Ref<Object>& bound) const override {
    const Ref<Animator> animator = ComponentOfBinding<Animator>(bound);
    return animator ? std::make_unique<AnimationStateMixer>(animator) : nullptr;
  }
};

RECORD(AnimationStateClip, FIELD(State, "state"), BASE(TimelineClip))
TRACK_KIND(AnimationStateTrack)
}  // namespace Engine
