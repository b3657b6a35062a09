// CollectibleVfxGeneratorTrack: where a template says which effect it wants, and binders add the card's
// colours.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "engine/base/math/Color.h"
#include "engine/scene/Component.h"

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(VfxColorDataKey, Primary)

struct VfxDataColorPair {
  VfxColorDataKey Key = VfxColorDataKey::Primary;
  Engine::Color Color;
};

struct VfxDataModelInitializer {
  std::vector<VfxDataColorPair> Colors;

  // Takes the place of a pair with the same key.
  void AddColorPair(const VfxDataColorPair& pair);
};

class CollectibleVfxGeneratorTrack : public Component {
 public:
  VfxDataModelInitializer vfxData;
};
}  // namespace Corvid
