// Start: the first frame of a new process.
#pragma once
#include <filesystem>

// Shows the app's first frame, or without a data folder an empty window, and then stops the process.
bool ShowFirstFrame(const std::filesystem::path& data);
