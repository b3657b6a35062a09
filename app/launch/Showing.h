// Showing: brings the app to what a picture is to show. All answer false, and log why, when that fails.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class Launch;
struct Options;

// Shows the screen that the options name, with the user signed in if the screen needs one.
bool Show(const Launch& launch, const Options& options);
// Starts the app as for a new user, until it asks to download content, waits at the login or is done.
bool ShowStart();

// Signs in as a sample collector, and goes on until home.
bool SignIn(const Launch& launch, const std::string& user);
// Leads from anywhere to a screen of the catalogue.
bool GoTo(const Launch& launch, const std::string& screen);

bool Fail(const std::string& reason);
}  // namespace Corvid
