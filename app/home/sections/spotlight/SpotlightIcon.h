// SpotlightIcon: tells the kinds of a section's entries apart. Each has one for the normal look, and may have
// one for the greyed look of a feature that is off for now.
#pragma once
#include "app/Corvid.h"
#include "engine/draw/pictures/Sprite.h"

namespace Corvid {
struct SpotlightIcon {
  Engine::Sprite Sprite;
  Engine::Color Color = WHITE;
};

// Where the look has no icon for this kind, the normal one shows at half its strength.
// False when that is missing too.
bool ShowSpotlightIcon(const Ref<Picture>& picture, const std::vector<SpotlightIcon>& look,
                       const std::vector<SpotlightIcon>& normalLook, int kind);
}  // namespace Corvid
