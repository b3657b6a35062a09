/*
 * Turns the words of the command line into Options. Parse sorts them in one pass into names,
 * options and steps and judges the names only afterwards, so names and options may be mixed.
 * Without names it is a run of the app itself, which takes a link but no other step; picture draws
 * one screen, or with all a folder of them. Words that don't fit throw invalid_argument with a
 * sentence for the user.
 */
#include "app/launch/Options.h"

#include <fmt/format.h>
#include <utility>

#include "app/launch/PhotoSteps.h"

namespace Corvid {
// Written by hand, not built from the step kinds: a new option or step needs its line here as
// well. As a raw string it keeps its line breaks and indents as they stand.
std::string_view Options::Usage() {
  return R"(corvid run [--data DIR] [--with NAME] [--link LINK]
  --data DIR       keeps the app's data there
  --with NAME      puts the settings' lines for NAME in force: summit, launcher, remote, verbose
  --link LINK      opens the app as a notification with this link would: store, sets:set-1

corvid picture all FOLDER [SCREEN...]
  draws every screen, or these, at the sizes that all are made for, side by side: a file for each in FOLDER.
  --user, --with, --data and --allow count here too

corvid picture SCREEN FILE.png [options] [steps]
  SCREEN           start: what a new user sees; home: the app, signed in;
                   a screen by the name of its scene, for example SetCollection;
                   a scene of content/scenes/samples, for example samples/FlatCards;
                   or a file under content/ by itself, for example samples/Sheet
  --user NAME      who is signed in: a sample collector (Marlow, unless said; juno.west), guest or new
  --size 540x1170  how large the screen is, in units
  --scale 2        pixels a unit
  --allow WORDS    logged errors that hold these words are expected
  --data, --with   as above; without --data the sample data is as new, and nothing is kept

  Steps come in any order and number. After each the app comes to rest, unless --wait follows.
  --tap TEXT       taps what shows this text, and scrolls to it if need be
  --tap @NAME      the same for an object by its name, or with those above it: @Close, @Header/Close
  --tap X,Y        taps there, counted from the upper left corner of a screen 540 wide
  --drag X,Y:X,Y   drags from the one place to the other in 0.3 seconds; X,Y:X,Y:2 takes two
  --type TEXT      types into the field in use; a line break is the enter key
  --back           presses the back key
  --link LINK      follows a link, as from a notification
  --wait SECONDS   lets time pass
  --clock 3h       sets the clocks of app and sandbox ahead: 90s, 20m, 3h, 2d
  --fault ENDPOINT=KIND[=TIMES]
                   spoils the next answer, or so many, or "always": 'store://*=status 500=2'. The kinds:
                   code N, status N, late SECONDS, never, cut off, no json, mangled SEED,
                   answer lost
  --offline        takes the device's network away, as in a tunnel, until --online brings it back
  --shot FILE.png  takes a picture in between
  --texts          prints the texts in view and the controls that have none, with their places

  A step that misses, a fault that no request meets or a logged error fails the run. The picture and the
  texts are written all the same.

LANG=de_DE or es_ES in front of either command chooses the device's language. A file faults.json in the
data folder spoils answers while the app runs, and is read again when it changes:
  { "maintenance": false, "least_version": "20.1.0",
    "faults": [{ "endpoint": "store://*", "kind": "late 5", "times": 3 }] }
)";
}

static void ReadSize(Options& options, const std::string& text) {
  // In 540x1170 the x is at 3, which leaves 540 in front and 1170 behind it. Each is read with the
  // bounds 100 and 4000.
  const size_t times = text.find('x');
  if (times == text.npos) throw std::invalid_argument("--size takes width and height, for example 540x1170");
  options.Width = int(ReadNumber("--size", std::string_view(text).substr(0, times), 100, 4000));
  options.Height = int(ReadNumber("--size", std::string_view(text).substr(times + 1), 100, 4000));
}

// A link is the one step that a window takes too. Of several links the last counts.
static std::string ReadOpeningLink(const std::vector<Step>& steps) {
  // A --tap without picture ends here, with an error that names it.
  for (const Step& step : steps)
    if (step.Option != "--link")
      throw std::invalid_argument(step.Option + " belongs to: picture SCREEN FILE.png");
  return steps.empty() ? "" : steps.back().Value;
}

// Expects the words without the program's name and without a leading run: either would count as a
// name and be refused below.
Options Options::Parse(std::vector<std::string> words) {
  Options options;
  std::vector<std::string> names;
  for (size_t i = 0; i < words.size(); ++i) {
    const std::string& word = words[i];
    // Moves i on to the value, so the loop doesn't see it again. word still refers to the option,
    // so errors and steps carry the right name. The next word is taken whatever it is: --data
    // --help names a folder --help.
    const auto value = [&]() -> const std::string& {
      if (i + 1 == words.size()) throw std::invalid_argument(word + " needs a value behind it");
      return words[++i];
    };
    // Given twice, --data, --user, --size and --scale keep the last value, while --with, --allow
    // and the steps add up in the order given.
    if (!word.starts_with("--"))
      names.push_back(word);
    else if (word == "--help")
      options.Do = Mode::Help;
    else if (word == "--until-shown")
      options.Do = Mode::UntilShown;
    else if (word == "--data")
      options.Data = value();
    else if (word == "--with")
      options.Qualifiers.push_back(value());
    else if (const StepKind* kind = FindStepKind(word))
      options.Steps.push_back({word, kind->HasValue ? value() : ""});
    else if (word == "--user")
      options.User = value();
    else if (word == "--allow")
      options.AllowedErrors.push_back(value());
    else if (word == "--size")
      ReadSize(options, value());
    else if (word == "--scale")
      options.Scale = ReadNumber("--scale", value(), 0.25, 4);
    else
      throw std::invalid_argument(fmt::format("there is no option {}. --help lists them all", word));
  }
  // Returns before the names are checked, so picture --help works without a screen. An unknown
  // option has already thrown in the loop.
  if (options.Do == Mode::Help) return options;
  if (names.empty()) {
    // The steps are moved out, so that a link for the app's own run lies in Link alone.
    options.Link = ReadOpeningLink(std::exchange(options.Steps, {}));
    return options;
  }
  if (names[0] != "picture")
    throw std::invalid_argument(
        fmt::format("run takes --data DIR, --with NAME and --link LINK, but no '{}'", names[0]));
  // picture needs two names behind it, and only all takes more: picture all shots home
  // SetCollection gives the folder shots and the sheets home and SetCollection.
  if (names.size() < 3 || (names.size() > 3 && names[1] != "all"))
    throw std::invalid_argument("name a screen and a file: picture home home.png");
  options.Screen = names[1];
  options.Picture = names[2];
  // Returns before the check for .png, because Picture is a folder here.
  if (options.Screen == "all") {
    options.Do = Mode::Sheets;
    options.Sheets.assign(names.begin() + 3, names.end());
    return options;
  }
  options.Do = Mode::Picture;
  // The case counts: home.PNG is refused, as home is.
  if (options.Picture.extension() != ".png")
    throw std::invalid_argument(fmt::format("pictures are PNG files: name it {}.png", names[2]));
  return options;
}
}  // namespace Corvid
