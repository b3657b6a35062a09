// Start: a new process, until its first frame or the end of its start-up.
#pragma once
#include <filesystem>

// Shows the app's first frame, or without a data folder an empty window, and then stops the process.
bool ShowFirstFrame(const std::filesystem::path& data);
// The same for the frame in which the start-up has finished.
bool ShowFirstScreen(const std::filesystem::path& data);
