// Photo: shows screens without a window, does what a user would, and keeps the pictures.
#pragma once
#include "app/Corvid.h"
#include "app/launch/Options.h"

namespace Corvid {
class Launch;

// False, and the reason told, when there is no such screen, a step misses or an error is logged.
bool TakePhoto(const Launch& launch, const Options& options);
// Every screen of the catalogue, or those that are named, at the sizes that all are made for: a picture each,
// in a folder. False when one can't be shown or logs an error; the others are drawn all the same.
bool DrawSheets(const Launch& launch, const Options& options);
// Starts the app and lets its first screen stand. False when that takes too long.
bool ShowFirstScreen();
}  // namespace Corvid
