#include "app/launch/Options.h"

#include <fmt/format.h>
#include <utility>

#include "engine/base/math/Number.h"

namespace Corvid {
std::string_view Options::Usage() {
  return R"(corvid run [--data DIR] [--with NAME] [--link LINK]
  --data DIR       keeps the app's data there
  --with NAME      puts the settings' lines for NAME in force: summit, launcher, remote, quiet
  --link LINK      opens the app as a notification with this link would: store, sets:set-1

corvid picture SCREEN FILE.png [steps]
  SCREEN           start: what a new user sees; home: the app, signed in as the sample user;
                   samples/FlatCards, samples/SolidCards, samples/CardEffects: that user's cards;
                   a screen by the name of its scene, for example SetCollection;
                   or a file under content/ by itself, for example samples/Sheet
  --tap X,Y        taps there, counted from the upper left corner of a screen 540 wide
  --tap TEXT       taps what shows this text
  --type TEXT      types into the field in use
  --link LINK      follows a link, as from a notification
  --wait SECONDS   lets time pass
  --size 540x1170  how large the screen is, in the same units
  --scale 2        pixels a unit
)";
}

static double ReadNumber(const std::string& option, std::string_view text, double least, double most) {
  const auto number = Engine::ParseNumber(text);
  if (number && *number >= least && *number <= most) return *number;
  throw std::invalid_argument(
      fmt::format("{} takes a number from {} to {}, not '{}'", option, least, most, text));
}

static void ReadSize(Options& options, const std::string& text) {
  const size_t times = text.find('x');
  if (times == text.npos) throw std::invalid_argument("--size takes width and height, for example 540x1170");
  options.Width = int(ReadNumber("--size", std::string_view(text).substr(0, times), 100, 4000));
  options.Height = int(ReadNumber("--size", std::string_view(text).substr(times + 1), 100, 4000));
}

// The one step that a window takes too. Of several the last counts.
static std::string ReadOpeningLink(const std::vector<Step>& steps) {
  for (const Step& step : steps)
    if (!std::holds_alternative<LinkStep>(step))
      throw std::invalid_argument("--tap, --type and --wait belong to: picture SCREEN FILE.png");
  return steps.empty() ? "" : std::get<LinkStep>(steps.back()).Link;
}

Options Options::Parse(std::vector<std::string> words) {
  Options options;
  std::vector<std::string> names;
  for (size_t i = 0; i < words.size(); ++i) {
    const std::string& word = words[i];
    const auto value = [&]() -> const std::string& {
      if (i + 1 == words.size()) throw std::invalid_argument(word + " needs a value behind it");
      return words[++i];
    };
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
    else if (word == "--tap")
      options.Steps.push_back(TapStep{value()});
    else if (word == "--type")
      options.Steps.push_back(TypeStep{value()});
    else if (word == "--link")
      options.Steps.push_back(LinkStep{value()});
    else if (word == "--wait")
      options.Steps.push_back(WaitStep{ReadNumber("--wait", value(), 0, 600)});
    else if (word == "--size")
      ReadSize(options, value());
    else if (word == "--scale")
      options.Scale = ReadNumber("--scale", value(), 0.25, 4);
    else
      throw std::invalid_argument(fmt::format("there is no option {}. --help lists them all", word));
  }
  if (options.Do == Mode::Help) return options;
  if (names.empty()) {
    options.Link = ReadOpeningLink(std::exchange(options.Steps, {}));
    return options;
  }
  if (names[0] != "picture" || names.size() != 3)
    throw std::invalid_argument("name a screen and a file: picture home home.png");
  options.Do = Mode::Picture;
  options.Screen = names[1];
  options.Picture = names[2];
  if (options.Picture.extension() != ".png")
    throw std::invalid_argument(fmt::format("pictures are PNG files: name it {}.png", names[2]));
  return options;
}
}  // namespace Corvid
