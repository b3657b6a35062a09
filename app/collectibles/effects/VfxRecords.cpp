/*
 * Lists the fields of the effect records together with their names in the data, which differ from
 * the members' own: Color, for instance, goes by "vfx_color".
 */
#include "app/collectibles/effects/VfxRecords.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
RECORD(VfxColor, FIELD(Primary, "primary"))
RECORD(VfxImage, FIELD(Primary, "primary"))
RECORD(CollectibleVfxDefinitionDTO, FIELD(Id, "id"), FIELD(Template, "template"), FIELD(Color, "vfx_color"),
       FIELD(ImageSampler, "image_sampler"), FIELD(Intensity, "intensity"))
RECORD(VfxChannelDTO::VfxDataDTO, FIELD(Id, "id"), FIELD(Mask, "mask"))
RECORD(VfxChannelDTO, FIELD(Channel, "channel"), FIELD(VfxData, "vfx_data"))
}  // namespace Corvid
