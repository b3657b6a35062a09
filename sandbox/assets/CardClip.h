// CardClip: a card's face in motion, as an MP4 file that ends where it began.
#pragma once
#include "sandbox/Assets.h"

namespace Sandbox {

std::string DrawCardClip(const FaceData& face, int width, int height);

}  // namespace Sandbox
