/*
 * Answers look-ups by name from theme.json, which is read on the first demand and kept in one
 * cached object. Load() works out colours to plain values, so that later readers needn't know
 * about mixes. Typed getters go through a Codec, which comes back to Find() by way of CodeReading.
 * The accent and the calm switch go into the loaded object, so changing either drops the cache and
 * the next look-up loads it again. Pointers from Find() point into that cache and last no longer
 * than it does.
 */
#include "engine/ui/Theme.h"

#include <charconv>
#include <fmt/format.h>

#include "engine/base/records/AuthoredJson.h"
#include "engine/base/records/Codec.h"
#include "engine/base/text/Text.h"
#include "engine/device/Files.h"
#include "engine/draw/text/Markup.h"
#include "engine/scene/Content.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Recolor.h"

namespace Engine::Theme {
using boost::json::object;

namespace {
std::optional<object> theme;  // with plain colours
std::optional<Color> accent;
bool isCalm = false;

// Gives an object even on failure, so Load() can go on and names are simply not found.
Json ReadFile() {
  try {
    Json json = ReadAuthored(Files::GetContentFolder() / "theme.json");
    if (json.is_object()) return json;
    Log(LogLevel::Error, "theme.json holds no names: everything is drawn plain");
  } catch (const std::exception& error) {
    Log(LogLevel::Error, fmt::format("The theme can't be read, everything is drawn plain: {}", error.what()));
  }
  return object();
}

// Reads "#FFA75E", "accent", "accent/14" or "accent + 12 ink". Only colours above it in the file are known.
std::optional<Color> ReadColor(std::string_view text, const object& known) {
  // Reads percent and stops at the first character that is no digit of the number, so "12 ink"
  // gives 0.12. Without a number it is 0.
  const auto number = [](std::string_view digits) {
    float value = 0;
    std::from_chars(digits.data(), digits.data() + digits.size(), value);
    return value / 100;
  };
  // The mix is split before any slash, so "/" belongs to one colour alone. "accent + 12 ink"
  // becomes Mix(accent, ink, 0.12). With several pluses, the right side is mixed first.
  if (const size_t plus = text.find(" + "); plus != text.npos) {
    const std::string_view rest = text.substr(plus + 3);
    // Without a blank, the name after it comes out empty instead of the substring starting past
    // the end.
    const size_t blank = std::min(rest.find(' '), rest.size() - 1);
    const auto from = ReadColor(text.substr(0, plus), known), to = ReadColor(rest.substr(blank + 1), known);
    return from && to ? std::optional(Mix(*from, *to, number(rest))) : std::nullopt;
  }
  const size_t slash = text.find('/');
  const std::string_view name = text.substr(0, slash);
  const Json* named = known.if_contains(name);
  auto color = Color::Parse(named ? std::string_view(named->get_string()) : name);
  // Replaces the opacity that the named colour had: "accent/14" has 0.14, whatever accent's own
  // was.
  if (color && slash != text.npos) color->A = number(text.substr(slash + 1));
  return color;
}

std::string Written(const Color& color) {
  // Opacity goes last as two hex digits: 0.14 * 255 is 35.7, rounded to 36 and written as 24.
  return fmt::format("#{}{:02X}", color.Hex(), int(std::lround(color.A * 255)));
}

object ReadColors(const Json* colors) {
  object plain;
  if (!colors || !colors->is_object()) return plain;
  for (const auto& [name, value] : colors->get_object()) {
    // Looks only in what is finished, so order in the file counts. Since a set accent is stored
    // under its name here, the colours below it are mixed from that one.
    const auto color = value.is_string() ? ReadColor(value.get_string(), plain) : std::nullopt;
    if (color)
      plain[name] = Written(name == "accent" ? accent.value_or(*color) : *color);
    else
      Log(LogLevel::Error, fmt::format("theme.json: the colour '{}' is none", std::string_view(name)));
  }
  return plain;
}

void Calm(Json* motions) {
  if (!motions || !motions->is_object()) return;
  for (auto& [name, motion] : motions->get_object())
    if (motion.is_object() && name != "fade" && name != "wait") motion.get_object()["seconds"] = 0;
}

object Load() {
  object read = std::move(ReadFile().get_object());
  // Set even when the file has no colours, since SetAccent() counts on it being there.
  read["color"] = ReadColors(read.if_contains("color"));
  if (isCalm) Calm(read.if_contains("motion"));
  // Merges both kinds under "number". If both have a "panel", the space wins, being copied last,
  // and "radius.panel" still finds the other.
  object numbers;
  for (const char* kind : {"radius", "space"})
    if (const Json* values = read.if_contains(kind); values && values->is_object())
      for (const auto& [name, value] : values->get_object()) numbers[name] = value;
  read["number"] = std::move(numbers);
  return read;
}

const object& Names() {
  if (!theme) theme = Load();
  return *theme;
}

// Reads names that code asks for, so a mistake has no place in a file to be reported with.
class CodeReading : public Reading {
 public:
  const Json* FindInTheme(std::string_view kind, std::string_view name) override { return Find(kind, name); }
  void Report(std::string mistake) override { Log(LogLevel::Error, "The theme: " + mistake); }
  bool IsHeard() const override { return true; }
};

template <class T>
T ReadAs(std::string_view name) {
  T value{};
  CodeReading reading;
  Codec<T>::Read(value, Json(name), reading);
  return value;
}

// Lends the theme's colours and icons to the tags in texts.
void LendNames() {
  SetMarkupNames({.FindColor = [](std::string_view name) -> std::optional<Color> {
                    // An empty name would make Find() return the whole table, which is no string.
                    const Json* found = Find("color", name);
                    return found && !name.empty() ? Color::Parse(found->get_string()) : std::nullopt;
                  },
                  .FindIcon = [](std::string_view name) -> char32_t {
                    const Json* found = name.empty() ? nullptr : Find("icon", name);
                    return found ? ReadAs<Icon>(name).CodePoint : 0;
                  }});
}

const bool themeJoined = [] {
  Content::FindInTheme = Find;
  LendNames();
  return Loop::AtEnd([] {
    theme.reset();
    accent.reset();
    isCalm = false;
  });
}();
}  // namespace

const Json* Find(std::string_view kind, std::string_view name) {
  const Json* all = Names().if_contains(kind);
  if (!all || !all->is_object() || name.empty()) return all;
  // The full name goes first, so an entry with a dot in its own name is found before the dot is
  // taken as a divider.
  const Json* found = all->get_object().if_contains(name);
  // "radius.panel" is clearer than "panel" where other lengths stand around it.
  const size_t dot = name.find('.');
  return found || dot == name.npos || kind != "number" ? found
                                                       : Find(name.substr(0, dot), name.substr(dot + 1));
}

Color GetColor(std::string_view name) {
  return ReadAs<Color>(name);
}
double GetNumber(std::string_view name) {
  return ReadAs<double>(name);
}
TextStyle GetType(std::string_view name) {
  return ReadAs<TextStyle>(name);
}
Shadow GetShadow(std::string_view name) {
  return ReadAs<Shadow>(name);
}
Motion GetMotion(std::string_view name) {
  return ReadAs<Motion>(name);
}
Icon GetIcon(std::string_view name) {
  return ReadAs<Icon>(name);
}

void SetAccent(const std::optional<Color>& color) {
  if (std::exchange(accent, color) == color) return;
  // Taken out rather than cleared: the old colours are needed for comparison, while GetColor()
  // below fills the cache with the new ones.
  const std::optional<object> former = std::exchange(theme, std::nullopt);
  LendNames();  // so that texts read their tags again
  // If nothing was loaded, there are no old colours to replace.
  if (!former) return;
  std::vector<ColorChange> changes;
  for (const auto& [name, value] : former->at("color").get_object())
    if (const ColorChange change{*Color::Parse(value.get_string()), GetColor(name)}; change.From != change.To)
      changes.push_back(change);
  Recolor(changes);
}

void SetCalm(bool value) {
  isCalm = value;
  theme.reset();
}
}  // namespace Engine::Theme
