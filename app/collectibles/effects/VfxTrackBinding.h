// VfxTrackBinding: what the timeline tracks of card effects (VfxTracks.cpp) are bound to. In each frame a
// track hands it the sum of its clips, and its data, which say what that is for.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/effects/VfxOptions.h"
#include "engine/base/math/Color.h"
#include "engine/scene/Component.h"

namespace Corvid {
struct VfxTrackData {
  bool IsActive = false;  // whether a clip counts in this frame
};
struct VfxMaterialTrackData : VfxTrackData {
  VfxMaterialOptions MaterialType{};
  std::string Property;
};
struct VfxGraphicTrackData : VfxTrackData {
  VfxGraphicGroupOptions graphicType{};
};
struct VfxParticleTrackData : VfxTrackData {
  VfxParticleGroupOptions particleType{};
};

class VfxTrackBinding : public Component {
 public:
  virtual void ProcessMaterialFloat(const VfxMaterialTrackData& track, float value) = 0;
  virtual void ProcessMaterialColor(const VfxMaterialTrackData& track, Color color) = 0;
  virtual void ProcessGraphicFloat(const VfxGraphicTrackData& track, float value) = 0;
  virtual void ProcessGraphicColor(const VfxGraphicTrackData& track, Color color) = 0;
  virtual void ProcessParticleFloat(const VfxParticleTrackData& track, float value) = 0;
  virtual void ProcessParticleColor(const VfxParticleTrackData& track, Color color) = 0;
};
}  // namespace Corvid
