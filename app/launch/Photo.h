// Photo: shows a screen without a window, does what a user would, and keeps the picture.
#pragma once
#include "app/Corvid.h"
#include "app/launch/Options.h"
#include "engine/ui/Text.h"

namespace Corvid {
class Launch;

// False, and the reason told, when there is no such screen or the file can't be written.
bool TakePhoto(const Launch& launch, const Options& options);
// Starts the app and lets its first screen stand. False when that takes too long.
bool ShowFirstScreen();

// What shows these words, or nothing. Of several the one that lies on top.
Ref<Text> FindText(const std::string& words);
}  // namespace Corvid
