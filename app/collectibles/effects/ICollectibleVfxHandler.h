// ICollectibleVfxHandler: where the effects on a card hear what they are to do. Each listens to what it has
// the parts for, and minds its own channel, the first argument.
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Color.h"

namespace Corvid {
class VfxView;

enum class VfxMaterialOptions {
  LocalMaterial = 0,
  SurfaceMaterial = 100,
  PrimaryMaterial = 200,
  SecondaryMaterial = 300,
  TertiaryMaterial = 400
};
enum class VfxGraphicGroupOptions {
  TransferedGraphics = 0,
  LocalGraphics = 100,
  LocalSecondaryGraphics = 200,
  LocalTertiaryMaterial = 300
};
enum class VfxParticleGroupOptions {
  TransferedParticle = 0,
  LocalParticle = 100,
  LocalSecondaryParticle = 200,
  LocalTertiarParticle = 300
};

class ICollectibleVfxHandler {
 public:
  // With the name of the material's value.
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
};
}  // namespace Corvid
