// The groups into which an effect sorts its parts. "Transfered" ones are lent by the card's view, "Local"
// ones belong to the effect's own template.
#pragma once
#include <boost/describe/enum.hpp>

namespace Corvid {
enum class VfxRendererGroupOptions {
  TransferedRenderers = 0,
  LocalRenderers = 100,
  LocalSecondaryRenderers = 200,
  LocalTertiaryRenderers = 300
};
BOOST_DESCRIBE_ENUM(VfxRendererGroupOptions, TransferedRenderers, LocalRenderers, LocalSecondaryRenderers,
                    LocalTertiaryRenderers)

enum class VfxGraphicGroupOptions {
  TransferedGraphics = 0,
  LocalGraphics = 100,
  LocalSecondaryGraphics = 200,
  LocalTertiaryMaterial = 300
};
BOOST_DESCRIBE_ENUM(VfxGraphicGroupOptions, TransferedGraphics, LocalGraphics, LocalSecondaryGraphics,
                    LocalTertiaryMaterial)

enum class VfxParticleGroupOptions {
  TransferedParticle = 0,
  LocalParticle = 100,
  LocalSecondaryParticle = 200,
  LocalTertiarParticle = 300
};
BOOST_DESCRIBE_ENUM(VfxParticleGroupOptions, TransferedParticle, LocalParticle, LocalSecondaryParticle,
                    LocalTertiarParticle)

enum class VfxMaterialOptions {
  LocalMaterial = 0,
  SurfaceMaterial = 100,
  PrimaryMaterial = 200,
  SecondaryMaterial = 300,
  TertiaryMaterial = 400
};
BOOST_DESCRIBE_ENUM(VfxMaterialOptions, LocalMaterial, SurfaceMaterial, PrimaryMaterial, SecondaryMaterial,
                    TertiaryMaterial)

// "Use…": the objects of the lent renderers, graphics and particles.
enum class VfxObjectGroupOptions {
  TransferedObjects = 0,
  UseRenderers = 100,
  UseGraphics = 101,
  UseParticles = 102,
  LocalObjectGroup = 200,
  LocalSecondaryObjectGroup = 300,
  LocalTertiaryObjectGroup = 400
};
BOOST_DESCRIBE_ENUM(VfxObjectGroupOptions, TransferedObjects, UseRenderers, UseGraphics, UseParticles,
                    LocalObjectGroup, LocalSecondaryObjectGroup, LocalTertiaryObjectGroup)
}  // namespace Corvid
