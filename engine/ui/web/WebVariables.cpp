/*
 * Replaces uses of variables in an element's declarations by what they stand for. AddFrom gathers
 * the variables that the element sets itself, and Fill then works on one declaration at a time,
 * seeing only what was added before. FillText and Find call each other until no use is left, and
 * IsEndless keeps them from going in circles.
 */
#include "engine/ui/web/WebVariables.h"

#include <algorithm>

#include "engine/base/Allowance.h"
#include "engine/base/text/Text.h"

namespace Engine {
static constexpr std::size_t MOST_NEEDED_VARIABLES = 100;
static constexpr const char* UNSET = "initial";

static bool IsUnset(const std::string& value) {
  return SameText(Trim(value), UNSET);
}

void WebVariables::AddFrom(const std::string& declarations) {
  bool setsAny = false;
  // A mark right after a bracket is a use, as in var(--a). If all marks are of that kind, nothing
  // is parsed.
  for (std::size_t at = 0; (at = declarations.find(MARK, at)) != declarations.npos; at += MARK.size())
    setsAny |= at == 0 || declarations[at - 1] != '(';
  if (setsAny) written.add(declarations.c_str(), nullptr, nullptr);
}

std::optional<std::string> WebVariables::Fill(const std::string& property,
                                              const std::string& declaration) const {
  const bool isVariable = property.starts_with(MARK);
  if (isVariable && IsEndless(property)) return std::nullopt;
  const std::optional<std::string> filled = FillText(declaration);
  // FillText gives a bare "initial" instead of the whole text when an unset variable has no
  // reserve.
  if (!filled || !IsUnset(*filled)) return filled;
  // A ground is clear then. Others are left out, or letters would lose what they inherit.
  if (!isVariable && !property.starts_with("background")) return std::nullopt;
  // The tail from the exclamation mark on is kept, so "!important" survives; without one the tail
  // is empty.
  return property + ':' + UNSET + declaration.substr(std::min(declaration.find('!'), declaration.size()));
}

std::string WebVariables::NameAt(std::string_view text, std::size_t use) {
  text.remove_prefix(use + USE.size());
  return ToLower(Trim(text.substr(0, text.find_first_of(",)"))));
}

std::optional<std::string> WebVariables::FillText(std::string text) const {
  // The search stays where it is after a replacement, so uses in the inserted text are filled too:
  // with neither set, var(--a, var(--b, red)) becomes var(--b, red), then red.
  for (std::size_t at = 0; (at = text.find(USE, at)) != text.npos;) {
    Allowance::Check();
    const std::size_t end = std::min(litehtml::find_close_bracket(text, at), text.size());
    const std::size_t comma = std::min(text.find(',', at), end);
    std::optional<std::string> value = Find(NameAt(text, at));
    if (!value || IsUnset(*value)) {
      if (comma == end) return value;  // what needs an unset variable is unset itself
      value = text.substr(comma + 1, end - comma - 1);
    }
    text.replace(at, end + 1 - at, ' ' + *value + ' ');  // the blanks keep it from becoming a new use
  }
  return text;
}

std::optional<std::string> WebVariables::Find(const std::string& name) const {
  const char* const own = written.get_property(name.c_str());
  // A variable that goes in circles or can't be filled falls back on the inherited value.
  if (own && !IsEndless(name))
    if (std::optional<std::string> value = FillText(own)) return value;
  const char* const inherited = element.get_style_property(name.c_str(), true, nullptr);
  return inherited ? std::optional<std::string>(inherited) : std::nullopt;
}

// Tells whether a variable needs itself, if only in reserve, or too many others.
bool WebVariables::IsEndless(const std::string& name) const {
  std::vector<std::string> needed = {name};
  for (std::size_t i = 0; i < needed.size(); ++i) {
    const char* const value = written.get_property(needed[i].c_str());
    const std::string_view text = value ? value : "";
    for (std::size_t at = 0; (at = text.find(USE, at)) != text.npos; ++at) {
      std::string other = NameAt(text, at);
      // A circle without this name in it isn't reported here: Find stops at it once it comes to
      // one of its members.
      if (other == name || needed.size() > MOST_NEEDED_VARIABLES) return true;
      if (std::ranges::find(needed, other) == needed.end()) needed.push_back(std::move(other));
    }
  }
  return false;
}
}  // namespace Engine
