// Start: a new process, until its first frame, the end of its start-up, or home with its sections filled.
#pragma once
#include <filesystem>

// Shows the app's first frame, or without a data folder an empty window, and then stops the process.
bool ShowFirstFrame(const std::filesystem::path& data);
// The same for the frame in which the start-up has finished.
bool ShowFirstScreen(const std::filesystem::path& data);
// And for the one in which home has filled its sections.
bool ShowFilledHome(const std::filesystem::path& data);
