// CollectibleVfxModel: the effect channels of one card, by their numbers.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/effects/VfxRecords.h"

namespace Corvid {
class VfxDataModel;

struct VfxChannelModel {
  int Channel = 0;
  std::vector<std::shared_ptr<const VfxDataModel>> VfxData;
};

class CollectibleVfxModel {
 public:
  // The entries keep the definitions that are known at this moment.
  // Of two channels with the same number the first counts.
  explicit CollectibleVfxModel(const std::vector<VfxChannelDTO>& channels);

  // A channel without entries counts too.
  bool HasVfx() const { return !vfxChannels.empty(); }
  const VfxChannelModel* TryGetChannel(int channel) const;

 private:
  std::vector<VfxChannelModel> vfxChannels;
};
}  // namespace Corvid
