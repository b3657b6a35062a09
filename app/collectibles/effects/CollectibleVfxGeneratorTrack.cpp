#include "app/collectibles/effects/CollectibleVfxGeneratorTrack.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {

RECORD(VfxDataColorPair, FIELD(Key), FIELD(Color))
RECORD(VfxDataModelInitializer, FIELD(Colors))
COMPONENT(CollectibleVfxGeneratorTrack, FIELD(vfxData))

void VfxDataModelInitializer::AddColorPair(const VfxDataColorPair& pair) {
  const auto known = std::ranges::find(Colors, pair.Key, &VfxDataColorPair::Key);
  if (known == Colors.end())
    Colors.push_back(pair);
  else
    known->Color = pair.Color;
}
}  // namespace Corvid
