#include "engine/ui/web/WebStyles.h"

#include <algorithm>
#include <fmt/ranges.h>
#include <litehtml/litehtml.h>

#include "engine/base/text/Text.h"

namespace Engine {
namespace {
constexpr std::size_t MOST_STYLE_BYTES = 16 << 20, SELECTOR_BYTES = 500, LONGEST_SELECTOR = 250;
constexpr int DEEPEST_MEDIA = 5;

std::string WithoutComments(std::string_view sheet) {
  std::string rest;
  while (true) {
    const std::size_t begin = sheet.find("/*");
    rest += sheet.substr(0, begin);
    const std::size_t end = begin == sheet.npos ? sheet.npos : sheet.find("*/", begin + 2);
    if (end == sheet.npos) return rest;
    if (rest.ends_with('/')) rest += ' ';  // what follows could make it a new comment
    sheet.remove_prefix(end + 2);
  }
}

// Takes a block off the text, behind its opening brace. Answers its declarations, up to a block within it.
std::string_view TakeBlock(std::string_view& text) {
  const std::string_view declarations = text.substr(0, text.find_first_of("{}"));
  std::size_t end = 0;
  for (int open = 1; open > 0 && end < text.size(); ++end) {
    if (text[end] == '{') ++open;
    if (text[end] == '}') --open;
  }
  text.remove_prefix(end);
  return declarations;
}

// Tells whether a selector is too long, or was cut in two at a comma within quotes.
bool IsEndless(const std::string& selector) {
  return selector.size() > LONGEST_SELECTOR || std::ranges::count(selector, '"') % 2 != 0;
}

// Tells whether a declaration is for this property, or for a part of it.
bool Sets(std::string_view declaration, std::string_view property) {
  declaration.remove_prefix(std::min(declaration.find_first_not_of(" \t\r\n"), declaration.size()));
  return declaration.starts_with(property);
}

bool IsGround(std::string_view declaration) {
  return Sets(declaration, "background");
}

bool IsLetterColor(std::string_view declaration) {
  return Sets(declaration, "color");
}

// A variable that names itself has no value, and litehtml would look for it without end.
bool IsCircle(const std::string& declaration) {
  const std::string use = "var(" + Trim(declaration.substr(0, declaration.find(':')));
  const auto isUsed = [&](char end) { return declaration.find(use + end) != declaration.npos; };
  return use.starts_with("var(--") && (isUsed(')') || isUsed(','));
}

// Tells whether it names a colour by a function that the parser doesn't know, or a computed picture.
bool IsUnread(std::string_view declaration) {
  static constexpr std::string_view KNOWN[] = {"rgb", "rgba", "var"};
  if (!IsGround(declaration) && !IsLetterColor(declaration)) return false;
  bool isUnread = false;
  for (std::size_t at = 0; (at = declaration.find('(', at)) != declaration.npos; ++at) {
    const std::string_view before = declaration.substr(0, at);
    if (before.ends_with("url")) return false;  // a picture is better than none
    isUnread |= std::ranges::none_of(KNOWN, [&](std::string_view known) { return before.ends_with(known); });
  }
  return isUnread;
}
}  // namespace

std::string WebStyles::Tame(std::string_view sheet) {
  const std::string plain = WithoutComments(sheet) + ';';
  std::string tame;
  int depth = 0;
  for (std::string_view rest = plain; !rest.empty();) {
    const std::size_t end = rest.find_first_of("{};");
    const char mark = rest[end];
    const std::string head = Trim(rest.substr(0, end));
    rest.remove_prefix(end + 1);
    if (mark == ';' && head.starts_with("@import")) {
      tame += head + ';';
    } else if (mark == '{' && head.starts_with("@media") && depth < DEEPEST_MEDIA &&
               Affords(SELECTOR_BYTES)) {
      tame += "@media" + TameMedia(std::string_view(head).substr(6)) + '{';
      ++depth;
    } else if (mark == '{') {
      AddRule(head, TakeBlock(rest), tame);
    } else if (mark == '}' && depth > 0) {
      tame += '}';
      --depth;
    }
  }
  return tame + std::string(std::size_t(depth), '}');
}

void WebStyles::AddRule(std::string_view selectors, std::string_view declarations, std::string& sheet) {
  const std::vector<std::string> each = Split(selectors, ',');
  if (selectors.starts_with('@') || std::ranges::any_of(each, IsEndless)) return;
  if (!Affords(each.size() * (SELECTOR_BYTES + declarations.size()))) return;
  sheet.append(selectors).append("{").append(TameDeclarations(declarations)).append("}");
}

std::string WebStyles::TameDeclarations(std::string_view declarations) {
  std::vector<std::string> each = Split(declarations, ';');
  const bool hadGround = std::ranges::any_of(each, IsGround);
  std::erase_if(each, IsUnread);
  std::erase_if(each, IsCircle);
  // Letters made for a ground that is left out may be as light as the page.
  if (hadGround && std::ranges::none_of(each, IsGround)) std::erase_if(each, IsLetterColor);
  return fmt::format("{}", fmt::join(each, ";"));
}

std::string WebStyles::TameMedia(std::string_view queries) {
  std::vector<std::string> each = Split(queries, ',');
  for (std::string& query : each)
    for (std::size_t at = 0; (at = query.find('(', at)) != query.npos; ++at) {
      const std::size_t end = query.find_first_of(":)", at);
      const std::string feature = ToLower(Trim(query.substr(at + 1, end - at - 1)));
      if (!litehtml::value_in_list(feature, media_feature_strings)) query = " print";
    }
  return fmt::format("{}", fmt::join(each, ","));
}

bool WebStyles::Affords(std::size_t bytes) {
  if (taken + bytes > MOST_STYLE_BYTES) return false;
  taken += bytes;
  return true;
}
}  // namespace Engine
