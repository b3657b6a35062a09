// Options: what the app was asked to do on the command line.
#pragma once
#include <filesystem>
#include <string>
#include <vector>

namespace Corvid {
// One thing that happens before a picture is taken: "--tap" with "Sets". PhotoSteps knows them all.
struct Step {
  std::string Option, Value;
};

struct Options {
  enum class Mode { Run, Picture, Sheets, UntilShown, Help };

  Mode Do = Mode::Run;
  std::filesystem::path Data;           // empty: the user's own folder
  std::vector<std::string> Qualifiers;  // of the settings
  std::string Link;                     // that the app is opened by
  // For a picture: what it shows (a route or a file under content/), where it goes, and what happens before.
  std::string Screen;
  std::filesystem::path Picture;    // for sheets a folder
  std::vector<std::string> Sheets;  // of these screens; none: of all
  std::vector<Step> Steps;
  std::string User = "Marlow";
  std::vector<std::string> AllowedErrors;  // an error with one of these words is no failure
  int Width = 540, Height = 1170;
  double Scale = 1;  // pixels a unit

  // Throws std::invalid_argument, which says what is wrong and what would be right.
  static Options Parse(std::vector<std::string> words);
  static std::string_view Usage();
};
}  // namespace Corvid
