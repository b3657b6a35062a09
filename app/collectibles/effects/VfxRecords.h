// Effects as the server sends them: the definitions of the binder context, and the channels of a card.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct VfxColor {
  std::string Primary;  // "#ff8000", or "#ff8000:1.5" for one that glows
};

struct VfxImage {
  std::string Primary;  // a file name without its ending
};

struct CollectibleVfxDefinitionDTO {
  std::string Id;
  std::string Template;
  VfxColor Color;
  VfxImage ImageSampler;
  float Intensity = 0;
};

struct VfxChannelDTO {
  struct VfxDataDTO {
    std::string Id;  // the id of a definition
    VfxImage Mask;
  };

  int Channel = 0;
  std::vector<VfxDataDTO> VfxData;
};
}  // namespace Corvid
