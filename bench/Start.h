// Start: a new process, until its first frame, the end of its start-up, or home with its sections filled.
#pragma once
#include <filesystem>
#include <string>
#include <sys/types.h>

// This program once more, given other words. It stops itself where something is to be measured.
class OwnProcess {
 public:
  OwnProcess(const char* task, const std::string& data);
  ~OwnProcess();  // kills it
  OwnProcess(const OwnProcess&) = delete;

  // False when it ends before.
  bool AwaitStop();
  void GoOn() const;
  double GetMegabytes() const;

 private:
  pid_t process = 0;
};

// Shows the app's first frame, or without a data folder an empty window, and then stops the process.
bool ShowFirstFrame(const std::filesystem::path& data);
// The same for the frame in which the start-up has finished.
bool ShowFirstScreen(const std::filesystem::path& data);
// And for the one in which home has filled its sections.
bool ShowFilledHome(const std::filesystem::path& data);
// Stops at home, and there again after a hundred cards were looked at.
bool LookAtHundredCards(const std::filesystem::path& data);
