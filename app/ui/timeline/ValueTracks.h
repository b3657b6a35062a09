// Bases for timeline tracks whose clips carry one value. The mixer adds up the clips' values by their
// weights; who derives from it applies the sum.
//
//   class GlowMixer : public FloatMixerBehavior {
//     void Apply(const Ref<Object>& bound) override { … clipData.Value … }
//   };
//   class GlowTrack : public ValueTrackAsset<GlowMixer> {};
//   TRACK_KIND(GlowTrack)
//
//   { "kind": "GlowTrack", "name": "Card", "clips": [{ "length": 1, "fadeOut": 0.5, "value": 2 }] }
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Color.h"
#include "engine/motion/Timeline.h"

namespace Corvid {
struct ValueClipBehavior : TimelineClip {};

struct FloatClipBehavior : ValueClipBehavior {
  double Value = 1;
};

struct ColorClipBehavior : ValueClipBehavior {
  Engine::Color Color;
};

template <class ClipBehavior>
class ValueMixerBehavior : public Mixer {
 public:
  using Clip = ClipBehavior;

  // Does nothing while the track is bound to nothing.
  void Mix(const Ref<Object>& bound, const TimelineFrame& frame) override {
    if (!bound) return;
    ResetClipData();
    double totalWeight = 0;
    for (const TimelineFrame::Input& input : frame.Inputs) {
      AddClipData(input.As<Clip>(), input.Weight);
      totalWeight += input.Weight;
    }
    ProcessWeight(totalWeight);
    Apply(bound);
  }

 protected:
  virtual void ResetClipData() {}
  virtual void AddClipData(const Clip& /*data*/, double /*weight*/) {}
  virtual void ProcessWeight(double /*totalWeight*/) {}
  virtual void Apply(const Ref<Object>& /*bound*/) {}

  Clip clipData;  // the sum of this frame
};

// Between clips the sum is 0.
class FloatMixerBehavior : public ValueMixerBehavior<FloatClipBehavior> {
 protected:
  void ResetClipData() override { clipData.Value = 0; }
  void AddClipData(const Clip& data, double weight) override { clipData.Value += data.Value * weight; }
};

// Between clips the sum is transparent black.
class ColorMixerBehavior : public ValueMixerBehavior<ColorClipBehavior> {
 protected:
  void ResetClipData() override { clipData.Color = {0, 0, 0, 0}; }
  void AddClipData(const Clip& data, double weight) override;
};

template <class MixerBehavior>
class ValueTrackAsset : public TrackOf<typename MixerBehavior::Clip> {
 public:
  std::unique_ptr<Mixer> MakeMixer(TimelinePlayer&, const Ref<Object>&) const override {
    auto mixer = std::make_unique<MixerBehavior>();
    MixerCreated(*mixer);
    return mixer;
  }

 protected:
  // For a track that hands its own settings on to the mixer.
  virtual void MixerCreated(MixerBehavior& /*mixer*/) const {}
};

// Adds channel by channel, the opacity too.
Color AddWeighted(const Color& sum, const Color& color, double weight);
}  // namespace Corvid
