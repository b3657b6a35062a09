// ControlTrack: a kind of track whose mixer is made from one component of what is bound. Without that
// component the track does nothing.
#pragma once
#include "app/Corvid.h"
#include "engine/motion/Timeline.h"

namespace Corvid {
template <class Clip, class Target, class TargetMixer>
class ControlTrack : public TrackOf<Clip> {
  std::unique_ptr<Mixer> MakeMixer(TimelinePlayer&, const Ref<Object>& bound) const override {
    const Ref<Target> target = ComponentOfBinding<Target>(bound);
    return target ? std::make_unique<TargetMixer>(target) : nullptr;
  }
};
}  // namespace Corvid
