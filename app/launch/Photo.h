// Photo: shows screens without a window, does what a user would, and keeps the pictures.
#pragma once
#include "app/Corvid.h"
#include "app/launch/Options.h"

namespace Corvid {
class Launch;

// Takes one picture. False when there is no such screen, a step misses or an error is logged, and then the
// reason is told.
bool TakePhoto(const Launch& launch, const Options& options);
// Draws every screen of the catalogue, or those that are named, at the sizes that all are made for: a picture
// each, in a folder. False when a screen can't be shown or logs an error. The others are drawn all the same.
bool DrawSheets(const Launch& launch, const Options& options);
// Starts the app and waits until its first screen stands. False when that takes too long.
bool ShowFirstScreen();
}  // namespace Corvid
