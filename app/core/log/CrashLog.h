// CrashLog: leaves a trace when an exception that nobody handles ends the app.
#pragma once
#include <filesystem>

#include "app/Corvid.h"

namespace Corvid {
// Until the app ends, such an exception's text and the calls that led to it are appended to the file.
void BeginCrashLog(std::filesystem::path file);
}  // namespace Corvid
