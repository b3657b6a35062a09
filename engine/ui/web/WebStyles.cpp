#include "engine/ui/web/WebStyles.h"

#include <algorithm>
#include <charconv>
#include <fmt/ranges.h>
#include <litehtml/litehtml.h>

#include "engine/base/math/Number.h"
#include "engine/base/text/Text.h"
#include "engine/ui/web/WebColor.h"
#include "engine/ui/web/WebLength.h"
#include "engine/ui/web/WebVariables.h"

namespace Engine {
namespace {
constexpr std::size_t MOST_STYLE_BYTES = 16 << 20, SELECTOR_BYTES = 500, LONGEST_SELECTOR = 250;
constexpr int DEEPEST_MEDIA = 5, MOST_LAYERS = 100;
constexpr std::string_view WHERE = ":where(", LAYER = "@layer";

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

// The selectors with the marks in their names as letters. They stand behind backslashes, some as their
// numbers.
std::string WithTameClasses(std::string_view selectors) {
  static constexpr std::size_t MOST_DIGITS = 6;
  std::string tame;
  while (true) {
    const std::size_t escape = std::min(selectors.find('\\'), selectors.size());
    tame += selectors.substr(0, escape);
    selectors.remove_prefix(std::min(escape + 1, selectors.size()));
    if (selectors.empty()) return tame;
    const std::string_view digits = selectors.substr(0, MOST_DIGITS);
    auto mark = unsigned(selectors.front());
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), mark, 16);
    tame += WebStyles::TameClass(std::string(1, char(std::min(mark, 127U))));
    selectors.remove_prefix(error == std::errc() ? std::size_t(end - digits.data()) : 1);
    if (error == std::errc() && selectors.starts_with(' ')) selectors.remove_prefix(1);
  }
}

// The text with double quotes alone: litehtml takes single ones for a part of what they hold.
std::string WithDoubleQuotes(std::string_view text) {
  std::string tame;
  for (char open = 0; !text.empty(); text.remove_prefix(1)) {
    const bool isEscape = open != 0 && text.starts_with('\\') && text.size() > 1;
    if (isEscape) text.remove_prefix(1);
    const char letter = text.front();
    if (letter != '"' && letter != '\'') {
      tame += std::string(isEscape, '\\') + letter;
    } else if (!isEscape && (open == 0 || open == letter)) {
      open = open == 0 ? letter : 0;
      tame += '"';
    } else {
      tame += letter == '"' ? "\\22 " : "'";
    }
  }
  return tame;
}

// Splits a list at the commas that stand neither in brackets nor in quotes.
std::vector<std::string> SplitList(const std::string& list) {
  std::vector<std::string> parts;
  litehtml::split_string(list, parts, ",", "", "([\"'");
  return parts;
}

// Where that begins which a selector says of its last element.
std::size_t FindLast(const std::string& selector) {
  std::vector<std::string> elements = {""};
  litehtml::split_string(selector, elements, " \t\r\n>+~", "", "([\"'");
  return selector.size() - elements.back().size();
}

// Adds a selector without the lists in its brackets, at whose commas litehtml would cut it: "a :is(b, c)"
// means "a b" and "a c", and ":not(a, b)" means ":not(a):not(b)". What stands before `from` has none.
void AddSelector(const std::string& selector, std::vector<std::string>& each, std::size_t from = 0) {
  const std::size_t open = selector.find('(', from), end = litehtml::find_close_bracket(selector, open);
  if (open == selector.npos || end == selector.npos) return each.push_back(selector);
  std::string head = selector.substr(0, open);
  const std::string rest = selector.substr(end + 1);
  std::vector<std::string> parts;
  for (const std::string& part : SplitList(selector.substr(open + 1, end - open - 1)))
    if (const std::string trimmed = Trim(part); !trimmed.empty()) AddSelector(trimmed, parts);
  const std::size_t begin = FindLast(head);
  if (head.ends_with(":is") || head.ends_with(":where")) {
    head.resize(head.rfind(':'));
    for (const std::string& part : parts) {
      const std::size_t last = head.size() == begin ? 0 : FindLast(part);
      const std::string around = part.substr(0, last), own = part.substr(last);
      // A tag's name can't follow what else is said of the element.
      if (head.size() == begin || std::string_view(".:[#").find(own[0]) != std::string_view::npos)
        AddSelector(around + head + own + rest, each, last + begin);
      else if (own == "*")  // ".a:is(.b *)" means ".b .a"
        AddSelector(around + head + rest, each, last + begin);
    }
  } else {
    head += fmt::format("({})", fmt::join(parts, head.ends_with(":not") ? "):not(" : ","));
    AddSelector(head + rest, each, head.size());
  }
}

// What of a selector has a weight.
std::string WithoutWhere(std::string selector) {
  for (std::size_t at = 0; (at = selector.find(WHERE)) != selector.npos;)
    selector.replace(at, std::min(litehtml::find_close_bracket(selector, at), selector.size()) + 1 - at, "*");
  return ReplaceAll(selector, ":not(*)", "");
}

// Tells whether a selector is too long, or has quotes that aren't closed.
bool IsEndless(const std::string& selector) {
  return selector.size() > LONGEST_SELECTOR || std::ranges::count(selector, '"') % 2 != 0;
}

bool SetsContent(std::string_view declarations) {
  return std::ranges::any_of(Split(declarations, ';'), [](const std::string& declaration) {
    return ToLower(Trim(declaration)).starts_with("content");
  });
}

// Tells whether a selector means what stands before or after any element.
bool IsBesideAll(const std::string& selector) {
  return litehtml::value_in_list(ReplaceAll(Trim(selector), "*", ""), "::before;::after;:before;:after");
}

bool IsGround(const std::string& property) {
  return property == "background" || property == "background-color" || property == "background-image";
}

// Reads a colour in the value of a property, or a word that stands for one.
std::optional<std::string> ReadColorFor(const std::string& property, std::string word) {
  static constexpr std::string_view STAND_INS[] = {"currentcolor", "initial", "unset", "revert"};
  litehtml::lcase(word);
  if (word == "inherit") return word;
  if (std::ranges::count(STAND_INS, word) == 0) return ReadWebColor(word);
  if (property == "color") return "inherit";
  return property.starts_with("background") ? "transparent" : "black";
}

// The colours of a gradient. That of the letters stays a word.
std::vector<std::string> SplitGradient(const std::string& word) {
  std::vector<std::string> words, colors;
  if (!Contains(word, "gradient(")) return colors;
  litehtml::split_string(word.substr(word.find('(') + 1), words, " \t\r\n,)", "", "(");
  for (const std::string& part : words)
    if (std::optional<std::string> color =
            SameText(part, "currentcolor") ? "currentcolor" : ReadWebColor(part))
      colors.push_back(std::move(*color));
  return colors;
}

// A gradient's first colour. Empty when it is no ground for letters, but a line or a veil on another.
std::string ReadGradient(const std::string& word) {
  const std::vector<std::string> colors = SplitGradient(word);
  const bool isLine = colors.size() > 1 && colors[0] == colors[1];
  const auto isVeil = [](const std::string& color) {
    return color == "currentcolor" || litehtml::web_color::from_string(color.c_str(), nullptr).alpha < 128;
  };
  return colors.empty() || isLine || std::ranges::any_of(colors, isVeil) ? "" : ' ' + colors[0];
}

// Tells whether a gradient of one colour draws a line, as below links.
bool IsLine(const std::string& word) {
  const std::vector<std::string> colors = SplitGradient(word);
  return colors.size() > 1 && std::ranges::count(colors, colors[0]) == std::ptrdiff_t(colors.size());
}

// The ground of letters on a gradient that fades away, as on a photo: its strongest colour at half strength.
// Empty when there is none.
std::string ReadVeil(const std::string& declaration) {
  litehtml::web_color strongest(0, 0, 0, 0);
  for (const std::string& color : SplitGradient(declaration))
    if (const auto read = litehtml::web_color::from_string(color.c_str(), nullptr);
        color != "currentcolor" && read.alpha > strongest.alpha)
      strongest = read;
  return strongest.alpha == 0 ? ""
                              : fmt::format("background-color:rgba({},{},{},{:.2f});", strongest.red,
                                            strongest.green, strongest.blue, strongest.alpha / 510.);
}

// What stands in a value with colours, as litehtml knows it.
struct ColorValue {
  ColorValue(const std::string& property, const std::string& value) {
    std::vector<std::string> words;
    litehtml::split_string(value, words, " \t\r\n,", "", "(");
    IsUnread = words.empty() || property.ends_with("color");
    for (const std::string& word : words) Read(property, word);
    if (Colors.empty()) Colors = Gradient;
  }

  void Read(const std::string& property, const std::string& word) {
    const bool isPicture =
        word.starts_with("url(") && word.find("data:") == word.npos;  // a page loads no others
    if (const std::optional<std::string> color = ReadColorFor(property, word)) {
      Colors += ' ' + *color;
    } else if (isPicture) {
      Others += ' ' + word;
      HasPicture = true;
    } else if (word.find_first_of("(#") == word.npos) {
      const std::size_t slash = IsGround(property) ? word.find('/') : word.npos;  // before a picture's size
      const bool isSize = !Size.empty() && (word.find_first_of("0123456789.") == 0 ||
                                            litehtml::value_in_list(word, background_size_strings));
      (isSize ? Size : Others) += ' ' + word.substr(0, slash);
      if (slash != word.npos) Size = ' ' + word.substr(slash + 1);
    } else if (IsGround(property)) {  // a border keeps its line
      IsUnread = true;
      HasLine |= IsLine(word);
      if (Gradient.empty() && property != "background-color") Gradient = ReadGradient(word);
    }
  }

  std::string Colors, Gradient, Others, Size;
  bool IsUnread = false, HasPicture = false, HasLine = false;
};

// The declaration with its colours as litehtml knows them. Empty when neither they nor a picture can be read.
std::string ReadColors(const std::string& property, const std::string& declaration) {
  // Letters that are cut out of their ground are transparent themselves.
  if (property.ends_with("background-clip") && Contains(declaration, "text"))
    return "background:transparent!important;color:inherit!important";
  if (!IsGround(property) && property != "color" && !property.starts_with("border")) return declaration;
  const std::size_t begin = declaration.find(':') + 1;
  const std::size_t end = std::min(declaration.find('!', begin), declaration.size());  // of "!important"
  const ColorValue value(property, declaration.substr(begin, end - begin));
  if (value.Colors.empty() && value.IsUnread && !value.HasPicture)
    return value.HasLine ? "background-image:none" : "";  // the letters' colour stays
  // litehtml takes the last word that it doesn't know for the colour.
  const bool wantsColor = value.Colors.empty() && property == "background";
  const bool isColor = !value.Gradient.empty() && !value.HasPicture;  // which "background-image" doesn't take
  const std::string rest = declaration.substr(end);
  return (isColor ? "background" : property) + ':' + value.Others +
         (wantsColor ? " transparent" : value.Colors) + rest +
         (value.Size.empty() ? "" : ";background-size:" + value.Size + rest);
}

// litehtml knows one word for both ways, and repeats what it can't read. Of several grounds the first counts.
std::string ReadRepeat(const std::string& declaration) {
  static constexpr const char* WAYS[] = {"no-repeat", "repeat-x", "repeat-y", "repeat"};
  const std::size_t begin = declaration.find(':') + 1;
  const std::size_t end = std::min(declaration.find('!', begin), declaration.size());  // of "!important"
  const std::string value = ToLower(declaration.substr(begin, end - begin));
  std::vector<std::string> words;
  litehtml::split_string(value.substr(0, value.find(',')), words, " \t\r\n");
  if (words.empty()) return {};
  const bool isAcross = words.front() != WAYS[0] && words.front() != WAYS[2];
  const bool isDown = words.back() != WAYS[0] && words.back() != WAYS[1];
  return fmt::format("background-repeat:{}{}", WAYS[isAcross + 2 * isDown], declaration.substr(end));
}

// The word for what litehtml lays out alike, since it takes those that it doesn't know for "inline".
std::string ReadDisplay(const std::string& word) {
  static constexpr std::string_view BOXES[] = {"flex", "grid", "box", "flow-root"};
  if (word == "table-header-group" || word == "table-footer-group") return "table-row-group";
  if (litehtml::value_in_list(word, style_display_strings ";inherit;initial;unset")) return word;
  if (std::ranges::none_of(BOXES, [&](std::string_view box) { return Contains(word, box); })) return {};
  return Contains(word, "inline") ? "inline-block" : "block";
}

// The place in a pile counts as one, since it may be a sum. The height of lines doesn't: it may be a plain
// number.
bool HasLengths(const std::string& property) {
  static constexpr std::string_view PARTS[] = {"width", "height", "margin", "padding", "inset",  "font-size",
                                               "top",   "right",  "bottom", "left",    "indent", "z-index"};
  return !property.starts_with("--") && !property.starts_with("border") && property != "line-height" &&
         std::ranges::any_of(PARTS,
                             [&](std::string_view part) { return property.find(part) != property.npos; });
}

// The declarations of the sides that a property sets, where litehtml doesn't know it. Else empty.
std::string SetSides(const std::string& property, const std::vector<std::string>& sizes,
                     const std::string& rest) {
  static const std::map<std::string, std::vector<std::string>> SIDES = {
      {"inset", {"top", "right", "bottom", "left"}},
      {"inset-inline-start", {"left"}},
      {"inset-inline-end", {"right"}},
      {"margin-inline", {"margin-left", "margin-right"}},
      {"margin-inline-start", {"margin-left"}},
      {"margin-inline-end", {"margin-right"}},
      {"margin-block", {"margin-top", "margin-bottom"}},
      {"padding-inline", {"padding-left", "padding-right"}},
      {"padding-inline-start", {"padding-left"}},
      {"padding-inline-end", {"padding-right"}},
      {"padding-block", {"padding-top", "padding-bottom"}}};
  const auto sides = SIDES.find(property);
  std::string declarations;
  if (sides == SIDES.end() || sizes.empty()) return declarations;
  for (std::size_t i = 0; i < sides->second.size(); ++i) {
    const std::string& size = sizes[i < sizes.size() ? i : (i - 2) % sizes.size()];  // as its opposite
    declarations += fmt::format("{}:{}{};", sides->second[i], size, rest);
  }
  return declarations;
}

std::string ReadWord(const std::string& property, const std::string& word, Vector2 window) {
  if (property == "display") return ReadDisplay(ToLower(word));
  if (property == "white-space")
    return SameText(word, "pre") ? "pre-wrap" : word;  // code is as long as it likes
  if (property == "font-weight") return ParseNumber(word).value_or(0) >= 600 ? "bold" : word;
  return ReadWebLength(word, window);
}

// Tells whether litehtml misreads some of a property's words.
bool HasWord(const std::string& property) {
  return property == "display" || property == "white-space" || property == "font-weight";
}

// The declaration as litehtml knows it. Empty when it doesn't.
std::string ReadDeclaration(const std::string& property, const std::string& declaration, Vector2 window) {
  if (property == "background-repeat") return ReadRepeat(declaration);
  if (!HasWord(property) && !HasLengths(property)) return ReadColors(property, declaration);
  const std::size_t begin = declaration.find(':') + 1;
  const std::size_t end = std::min(declaration.find('!', begin), declaration.size());  // of "!important"
  std::vector<std::string> words, known;
  litehtml::split_string(declaration.substr(begin, end - begin), words, " \t\r\n", "", "(");
  for (const std::string& word : words) {
    known.push_back(ReadWord(property, word, window));
    if (known.back().empty()) return {};
    if (words.size() > 1 && word.ends_with(')') && known.back() == word)
      known.back() = "0";  // or it is cut in pieces
  }
  if (const std::string sides = SetSides(property, known, declaration.substr(end)); !sides.empty())
    return sides;
  if (property == "display" && !words.empty())  // the own comes last, since a rule may be read twice
    return fmt::format("{0}:{1}{4};{2}:{3}{4}", property, known[0], WebStyles::OWN_DISPLAY, words[0],
                       declaration.substr(end));
  if (known == words) return declaration;
  return fmt::format("{}:{}{}", property, fmt::join(known, " "), declaration.substr(end));
}

// Empty when it counts as not written.
std::string TameDeclaration(const std::string& property, const std::string& declaration, Vector2 window,
                            const WebVariables* variables) {
  if (!WebVariables::AreUsedIn(declaration)) return ReadDeclaration(property, declaration, window);
  if (!variables) return declaration;
  const std::optional<std::string> filled = variables->Fill(property, declaration);
  const std::string tame = filled ? ReadDeclaration(property, *filled, window) : "";
  // Else a link would be dark blue on a dark page.
  return tame.empty() && property == "color" ? "color:inherit" : tame;
}
}  // namespace

// The queries for a block of rules, with a blank before them. Empty when it is none that could apply.
static std::string ReadMedia(std::string_view head) {
  static constexpr std::string_view MEDIA = "@media";
  if (head.starts_with(LAYER)) return " all";
  return head.starts_with(MEDIA) ? WebStyles::TameMedia(head.substr(MEDIA.size())) : "";
}

// What a variable is while no rule sets it, as the declarations of the whole page, which weigh less than
// those of any layer. Empty for other blocks.
static std::string ReadInitial(std::string_view head, std::string_view declarations) {
  static constexpr std::string_view VARIABLE = "@property", INITIAL = "initial-value:";
  const std::size_t begin = head.starts_with(VARIABLE) ? declarations.find(INITIAL) : declarations.npos;
  if (begin == declarations.npos) return {};
  return fmt::format("{}{};{}:{}", WebStyles::OWN_LAYER, -MOST_LAYERS - 1, head.substr(VARIABLE.size()),
                     declarations.substr(begin + INITIAL.size()));
}

std::string WebStyles::ReadImport(const std::string& head, int outer) {
  std::vector<std::string> words;
  litehtml::split_string(head, words, " \t\r\n", "", "(\"'");
  words.resize(std::max<std::size_t>(words.size(), 3));
  std::string address;
  litehtml::css::parse_css_url(words[1].starts_with("url(") ? words[1] : "url(" + words[1] + ')', address);
  const bool isLayer = words[2].starts_with("layer");
  Imports.try_emplace(address, isLayer ? WeighLayer(ReplaceAll(words[2], "layer(", ""), outer) : outer);
  words.erase(words.begin(), words.begin() + 2 + isLayer);
  const std::string queries = TameMedia(fmt::format("{}", fmt::join(words, " ")));
  return address.empty() ? "" : fmt::format("@import url({}) {};", address, queries);
}

std::string WebStyles::Tame(std::string_view sheet, int layer) {
  const std::string plain = WithoutComments(sheet) + ';';
  std::string tame;
  std::vector<int> layers = {layer};  // around each open block
  for (std::string_view rest = plain; !rest.empty();) {
    const std::size_t end = rest.find_first_of("{};");
    const char mark = rest[end];
    // Old pages hide their sheets from yet older browsers.
    const std::string head = Trim(ReplaceAll(ReplaceAll(rest.substr(0, end), "<!--", ""), "-->", ""));
    rest.remove_prefix(end + 1);
    if (mark == ';' && head.starts_with("@import")) {
      tame += ReadImport(head, layer);
    } else if (mark == ';' && head.starts_with(LAYER)) {
      for (const std::string& name : Split(head.substr(LAYER.size()), ',')) WeighLayer(name, layers.back());
    } else if (const std::string media = ReadMedia(head);
               mark == '{' && !media.empty() && layers.size() <= DEEPEST_MEDIA && Affords(SELECTOR_BYTES)) {
      tame += "@media" + media + '{';
      const bool isLayer = head.starts_with(LAYER);
      layers.push_back(isLayer ? WeighLayer(head.substr(LAYER.size()), layers.back()) : layers.back());
    } else if (mark == '{') {
      const std::string own = layers.back() == 0 ? "" : fmt::format("{}{};", OWN_LAYER, layers.back());
      const std::string declarations = own + WithDoubleQuotes(TakeBlock(rest));
      if (const std::string initial = ReadInitial(head, declarations); !initial.empty())
        AddRule("html", initial, tame);
      else
        AddRule(head, declarations, tame);
    } else if (mark == '}' && layers.size() > 1) {
      tame += '}';
      layers.pop_back();
    }
  }
  return tame + std::string(layers.size() - 1, '}');
}

int WebStyles::WeighLayer(std::string_view name, int outer) {
  if (outer != 0) return outer;
  const std::string own = Trim(name.substr(0, name.find_first_of(".)")));
  const auto place = std::ranges::find(layerNames, own) - layerNames.begin();
  if (place == std::ssize(layerNames) && place < MOST_LAYERS) layerNames.push_back(own);
  return int(place) - MOST_LAYERS;
}

void WebStyles::AddRule(std::string_view selectors, std::string_view declarations, std::string& sheet) {
  const std::vector<std::string> written = SplitList(WithDoubleQuotes(WithTameClasses(selectors)));
  if (selectors.starts_with('@') || std::ranges::any_of(written, IsEndless)) return;
  const bool hasWhere = Contains(selectors, WHERE);
  if (hasWhere && written.size() > 1) {  // each has a weight of its own
    for (const std::string& selector : written) AddRule(selector, declarations, sheet);
    return;
  }
  std::vector<std::string> each;
  for (const std::string& selector : written) AddSelector(selector, each);
  std::erase_if(each, [](const std::string& selector) { return Contains(selector, ","); });
  // litehtml would put two more elements into each, of which nothing is seen.
  if (!SetsContent(declarations)) std::erase_if(each, IsBesideAll);
  if (each.empty()) return;
  if (!Affords(each.size() * (SELECTOR_BYTES + declarations.size()))) return;
  const std::string weight = hasWhere ? fmt::format("{}{};", WEIGHT, WithoutWhere(written.front())) : "";
  sheet +=
      fmt::format("{}{{{}{}}}", fmt::join(each, ","), weight, TameDeclarations(std::string(declarations)));
}

std::string WebStyles::TameDeclarations(const std::string& declarations,
                                        const WebVariables* variables) const {
  std::vector<std::string> each;
  litehtml::split_string(declarations, each, ";", "", "(\"'");
  std::string letters, others, veil;
  bool hadGround = false, hasGround = false;
  for (const std::string& declaration : each) {
    std::string property = Trim(declaration.substr(0, declaration.find(':')));
    litehtml::lcase(property);
    const std::string tame = TameDeclaration(property, declaration, Window, variables);
    hadGround |= IsGround(property);
    if (IsGround(property))
      veil = ReadVeil(variables ? variables->Fill(property, declaration).value_or("") : declaration);
    hasGround |= IsGround(property) && !tame.empty();
    if (!tame.empty()) (property == "color" ? letters : others) += tame + ';';
  }
  if (!hadGround || hasGround) return others + letters;
  // Letters made for a ground that is left out may be as light as the page.
  return veil.empty() || letters.empty() ? others : others + veil + letters;
}

std::string WebStyles::TameClass(std::string_view name) {
  std::string tame;
  for (const unsigned char letter : name)
    if (letter <= ' ')
      tame += ' ';
    else if (std::isalnum(letter) || letter > '~' || letter == '-' || letter == '_')
      tame += char(letter);
    else
      tame += fmt::format("_{}", letter);
  return tame;
}

std::string WebStyles::TameMedia(std::string_view queries) {
  std::vector<std::string> each = Split(queries, ',');
  for (std::string& query : each)
    for (std::size_t at = 0; (at = query.find('(', at)) != query.npos; ++at) {
      const std::size_t end = query.find_first_of(":)", at);
      const std::string feature = ToLower(Trim(query.substr(at + 1, end - at - 1)));
      if (!litehtml::value_in_list(feature, media_feature_strings)) query = " print";
    }
  // Here both are the size of usual letters, but litehtml would take the one for a pixel.
  return ReplaceAll(fmt::format("{}", fmt::join(each, ",")), "rem", "em");
}

bool WebStyles::Affords(std::size_t bytes) {
  if (taken + bytes > MOST_STYLE_BYTES) return false;
  taken += bytes;
  return true;
}
}  // namespace Engine
