// NewsClip: the picture of an article in motion, as an MP4 file that ends where it began.
#pragma once
#include "sandbox/Assets.h"

namespace Sandbox {

// The name draws the lots, as it does for the article's picture.
std::string DrawNewsClip(const std::string& name, const CoverData& cover);

}  // namespace Sandbox
