// CollectibleVfxModel: the effect channels of one card, by their numbers.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/effects/VfxRecords.h"

namespace Corvid {
class CollectibleVfxModel {
 public:
  explicit CollectibleVfxModel(std::shared_ptr<const std::vector<VfxChannelDTO>> channels)
      : vfxChannels(std::move(channels)) {}

  // A channel without entries counts too.
  bool HasVfx() const { return !vfxChannels->empty(); }
  const VfxChannelDTO* TryGetChannel(int channel) const {
    const auto found = std::ranges::find(*vfxChannels, channel, &VfxChannelDTO::Channel);
    return found == vfxChannels->end() ? nullptr : &*found;
  }

 private:
  std::shared_ptr<const std::vector<VfxChannelDTO>> vfxChannels;
};
}  // namespace Corvid
