/*
 * Turns a card's channel records into a list of channels with shared effect entries, and finds a
 * channel by its number with a linear search.
 */
#include "app/collectibles/effects/CollectibleVfxModel.h"

#include "app/collectibles/effects/data/VfxDataModel.h"

namespace Corvid {
CollectibleVfxModel::CollectibleVfxModel(const std::vector<VfxChannelDTO>& channels) {
  for (const VfxChannelDTO& dto : channels) {
    VfxChannelModel& channel = vfxChannels.emplace_back(dto.Channel);
    // Entries without an id are skipped, but their channel stays, even if it ends up empty.
    for (const VfxChannelDTO::VfxDataDTO& entry : dto.VfxData)
      if (!entry.Id.empty()) channel.VfxData.push_back(std::make_shared<VfxDataModel>(dto.Channel, entry));
  }
}

const VfxChannelModel* CollectibleVfxModel::TryGetChannel(int channel) const {
  const auto found = std::ranges::find(vfxChannels, channel, &VfxChannelModel::Channel);
  // Points into vfxChannels, so it is valid only as long as this model.
  return found == vfxChannels.end() ? nullptr : &*found;
}
}  // namespace Corvid
