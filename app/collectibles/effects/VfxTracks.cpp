// The timeline tracks that drive the effects of a CollectibleVfxGeneratorTrack. Between clips they send 0, or
// transparent black.
//
//   { "kind": "VfxMaterialFloatTrack", "name": "Effects", "TrackData": { "Property": "_Intensity" },
//     "clips": [{ "start": 0.2, "length": 1, "fadeIn": 0.2, "fadeOut": 0.6, "value": 1.5 }] }
#include "app/collectibles/effects/VfxTrackBinding.h"
#include "app/ui/timeline/ValueTracks.h"
#include "engine/motion/TrackKind.h"

namespace Corvid {
namespace {
float MixedValue(const FloatClipBehavior& sum) {
  return float(sum.Value);
}
Color MixedValue(const ColorClipBehavior& sum) {
  return sum.Color;
}

// Each instance is set by three choices that must fit together: the data record, the base that
// sums the clips, and the VfxTrackBinding method that takes both. The overloads of MixedValue turn
// the sum of either base into the type which that method expects.
template <class Data, class ValueMixer, auto PROCESS>
class VfxMixerBehavior final : public ValueMixer {
 public:
  Data TrackData;

 private:
  // The flag tells the receiver why a value is 0: a clip of value 0 at weight 1 sends 0 with
  // IsActive true, while a gap between clips sends 0 with IsActive false.
  void ProcessWeight(double totalWeight) override { TrackData.IsActive = totalWeight > 0; }
  void Apply(const Ref<Object>& bound) override {
    ComponentOfBinding<VfxTrackBinding>(bound).Try(PROCESS, TrackData, MixedValue(this->clipData));
  }
};

template <class Data, class ValueMixer, auto PROCESS>
class VfxTrack : public ValueTrackAsset<VfxMixerBehavior<Data, ValueMixer, PROCESS>> {
 public:
  Data TrackData;

 private:
  // Each mixer works on its own copy, so the IsActive that it sets in play never reaches the track
  // asset, and a later change to the asset's TrackData doesn't reach this mixer.
  void MixerCreated(VfxMixerBehavior<Data, ValueMixer, PROCESS>& mixer) const final {
    mixer.TrackData = TrackData;
  }
};
}  // namespace

struct VfxMaterialFloatTrack
    : VfxTrack<VfxMaterialTrackData, FloatMixerBehavior, &VfxTrackBinding::ProcessMaterialFloat> {};
struct VfxMaterialColorTrack
    : VfxTrack<VfxMaterialTrackData, ColorMixerBehavior, &VfxTrackBinding::ProcessMaterialColor> {};
struct VfxGraphicFloatTrack
    : VfxTrack<VfxGraphicTrackData, FloatMixerBehavior, &VfxTrackBinding::ProcessGraphicFloat> {};
struct VfxGraphicColorTrack
    : VfxTrack<VfxGraphicTrackData, ColorMixerBehavior, &VfxTrackBinding::ProcessGraphicColor> {};
struct VfxParticleFloatTrack
    : VfxTrack<VfxParticleTrackData, FloatMixerBehavior, &VfxTrackBinding::ProcessParticleFloat> {};
struct VfxParticleColorTrack
    : VfxTrack<VfxParticleTrackData, ColorMixerBehavior, &VfxTrackBinding::ProcessParticleColor> {};

// IsActive isn't listed among the fields, because it is a state of play that ProcessWeight works
// out.
RECORD(VfxMaterialTrackData, FIELD(MaterialType), FIELD(Property))
RECORD(VfxGraphicTrackData, FIELD(graphicType))
RECORD(VfxParticleTrackData, FIELD(particleType))
TRACK_KIND(VfxMaterialFloatTrack, FIELD(TrackData))
TRACK_KIND(VfxMaterialColorTrack, FIELD(TrackData))
TRACK_KIND(VfxGraphicFloatTrack, FIELD(TrackData))
TRACK_KIND(VfxGraphicColorTrack, FIELD(TrackData))
TRACK_KIND(VfxParticleFloatTrack, FIELD(TrackData))
TRACK_KIND(VfxParticleColorTrack, FIELD(TrackData))
}  // namespace Corvid
