// ICollectibleVfxHandler: where the effects on a card hear what they are to do. Each minds its own channel,
// the first argument.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/effects/VfxOptions.h"
#include "engine/base/math/Color.h"

namespace Corvid {
class VfxView;

class ICollectibleVfxHandler {
 public:
  // The text names the material's value that changes.
  Engine::Event<int, VfxMaterialOptions, const std::string&, float> VfxSetMaterialFloat;
  Engine::Event<int, VfxMaterialOptions, const std::string&, Color> VfxSetMaterialColor;
  Engine::Event<int, VfxGraphicGroupOptions, float> VfxSetGraphicFloat;
  Engine::Event<int, VfxGraphicGroupOptions, Color> VfxSetGraphicColor;
  Engine::Event<int, VfxParticleGroupOptions, float> VfxSetParticleFloat;
  Engine::Event<int, VfxParticleGroupOptions, Color> VfxSetParticleColor;
  Engine::Event<int, bool> VfxSetActive;
  Engine::Event<> VfxReset, VfxCleanup;

 protected:
  virtual ~ICollectibleVfxHandler() = default;
};

// On which channel, and where, the effects of each face play: the front's first.
struct VfxViewData {
  struct VfxViewDetails {
    int channel = 0;
    std::vector<Ref<VfxView>> views;
  };
  std::vector<VfxViewDetails> Details;

  // The first view of this channel with this key. Null for an empty key.
  Ref<VfxView> GetView(int channel, const std::string& pairingKey) const;
  bool HasView(int channel, const std::string& pairingKey) const {
    return bool(GetView(channel, pairingKey));
  }
};
}  // namespace Corvid
