// Photo: shows a screen without a window, does what a user would, and keeps the picture.
#pragma once
#include "app/Corvid.h"
#include "app/launch/Options.h"

namespace Corvid {
class Launch;

// False, and the reason told, when there is no such screen, a step misses or an error is logged.
bool TakePhoto(const Launch& launch, const Options& options);
// Starts the app and lets its first screen stand. False when that takes too long.
bool ShowFirstScreen();
}  // namespace Corvid
