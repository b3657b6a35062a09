// Photo: shows a screen without a window, does what a user would, and keeps the picture.
#pragma once
#include "app/Corvid.h"
#include "app/core/Options.h"
#include "engine/ui/Text.h"

namespace Corvid {
// False, and the reason told, when there is no such screen or the file can't be written.
bool TakePhoto(const Options& options);
// Opens the first screen and lets it stand. False when that takes too long.
bool ShowFirstScreen();

// What shows these words, or nothing. Of several the last, which lies on top.
Ref<Text> FindText(const std::string& words);
}  // namespace Corvid
