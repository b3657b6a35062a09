// Showing: brings the app to what a picture is to show. All answer false, and log why, when that fails.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class Launch;
struct Options;

// The screen that the options name, the user signed in if it needs one.
bool Show(const Launch& launch, const Options& options);
// As far as a new user gets by themselves.
bool ShowStart();

// As a sample collector, up to home.
bool SignIn(const Launch& launch, const std::string& user);
// From anywhere to a screen of the catalogue.
bool GoTo(const Launch& launch, const std::string& screen);

bool Fail(const std::string& reason);
}  // namespace Corvid
