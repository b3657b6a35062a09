// CrashLog: leaves a trace when an exception that nobody handles ends the app.
#pragma once
#include <filesystem>

#include "app/Corvid.h"

namespace Corvid {
// From now on the text of an exception that nobody handles,
// and the calls that led to it, are appended to the file.
void BeginCrashLog(std::filesystem::path file);
}  // namespace Corvid
