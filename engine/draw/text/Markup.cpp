// Markup: one pass over the text finds the tags; each kind of tag has a stack of its own, so that tags may
// overlap. No text can make it slow: a tag is looked at once, and what isn't one costs nothing more.
#include "engine/draw/text/Markup.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>

namespace Engine {
namespace {
using Length = MarkedText::Length;

// The order matters: ReadTag takes everything up to Strike as a tag without a value, and Unknown
// must stay last because KINDS is counted from it.
enum class Kind {
  Bold,
  Italic,
  Underline,
  Strike,
  Ink,
  Opacity,
  Marker,
  Link,
  Icon,
  Size,
  Line,
  Raise,
  Width,
  Unknown
};
// Unknown is counted too, since a closing tag of unknown name also looks up a stack or counter by
// its kind.
constexpr int KINDS = int(Kind::Unknown) + 1;

// Each kind of tag fills only the fields it needs. Id is a view into the text being read, so Take
// copies it into the links.
struct Value {
  std::optional<Color> Shade;
  float Opacity = 1;
  Length Extent;
  char32_t Sign = 0;
  std::string_view Id;
  int Link = -1;
};

// ReadTag leaves Source empty and Scan fills it in. It is valid only as long as the scanned text.
struct Tag {
  Kind What = Kind::Unknown;
  bool Closing = false;
  Value Is;
  std::string_view Source;
};

struct Known {
  std::string_view Name;
  Kind What;
  bool Simple;  // works in Markup::Style, too
};
// Names must be in lower case here, because Same lowers only the text's side. EscapeMarkup also
// writes its closing tags from this table.
constexpr Known KNOWN[] = {
    {"b", Kind::Bold, true},       {"i", Kind::Italic, true},       {"u", Kind::Underline, true},
    {"s", Kind::Strike, true},     {"color", Kind::Ink, true},      {"alpha", Kind::Opacity, true},
    {"mark", Kind::Marker, true},  {"link", Kind::Link, false},     {"sprite", Kind::Icon, false},
    {"size", Kind::Size, false},   {"voffset", Kind::Raise, false}, {"line-height", Kind::Line, false},
    {"width", Kind::Width, false},
};

// A "<" that must not begin a tag: a joiner without width stands behind it.
constexpr std::string_view GUARDED = "<\u2060";
// This also bounds how far ReadTag looks for the end of a name, so a long run of letters costs
// little.
constexpr std::size_t LONGEST_NAME = 64;

MarkupNames names;
int namesVersion = 0;

char Lower(char letter) {
  return letter >= 'A' && letter <= 'Z' ? char(letter + 'a' - 'A') : letter;
}
bool IsNameLetter(char letter) {
  const char lower = Lower(letter);
  return (lower >= 'a' && lower <= 'z') || (letter >= '0' && letter <= '9') || letter == '-';
}
bool Same(std::string_view name, std::string_view lower) {
  return std::ranges::equal(name, lower, {}, Lower);
}

// A lone quote stays as it is, while a pair with nothing between gives an empty value.
std::string_view Unquoted(std::string_view value) {
  const bool quoted = value.size() > 1 && value.front() == '"' && value.back() == '"';
  return quoted ? value.substr(1, value.size() - 2) : value;
}

std::optional<Color> ReadColor(std::string_view value) {
  if (value.empty() || value.size() > LONGEST_NAME) return {};
  // Names go to the theme first, so its colour wins over one that Color::Parse knows by the same
  // name.
  if (names.FindColor && value.front() != '#') {
    if (auto named = names.FindColor(value)) return named;
  }
  return Color::Parse(value);
}

std::optional<float> ReadOpacity(std::string_view value) {
  unsigned number = 0;
  if (value.size() != 3 || value.front() != '#') return {};
  // Both digits must be read: "#80" gives 128 / 255, about .5, while "#8x" stops early and is
  // refused.
  const auto [end, error] = std::from_chars(value.data() + 1, value.data() + 3, number, 16);
  if (error != std::errc() || end != value.data() + 3) return {};
  return number / 255.f;
}

// Reads "20" and "20px" as units, "80%" and "0.8em" as shares.
std::optional<Length> ReadLength(std::string_view value) {
  double number = 0;
  const char* last = value.data() + value.size();
  const auto [end, error] = std::from_chars(value.data(), last, number);
  // from_chars also accepts "inf" and "nan", which clamping would not turn into usable lengths.
  if (error != std::errc() || !std::isfinite(number)) return {};
  const std::string_view unit(end, last - end);
  // Numbers out of range are clamped and not refused: "2000" becomes 1000 units, and "150%" a
  // share of 1.5.
  if (unit.empty() || Same(unit, "px")) return Length{std::clamp(number, -1000., 1000.), 0};
  if (unit == "%") return Length{0, std::clamp(number / 100, -10., 10.)};
  if (Same(unit, "em")) return Length{0, std::clamp(number, -10., 10.)};
  return {};
}

// Reads an icon's name, which its colour may follow: sprite=coin color=#FFD24D
std::optional<Value> ReadIcon(std::string_view value) {
  Value icon;
  if (const auto space = value.find(' '); space != value.npos) {
    const std::string_view more = value.substr(space + 1);
    if (more.size() < 6 || !Same(more.substr(0, 6), "color=")) return {};
    icon.Shade = ReadColor(Unquoted(more.substr(6)));
    // A colour that can't be read makes the whole tag invalid, so it stays visible as text.
    if (!icon.Shade) return {};
    value = value.substr(0, space);
  }
  value = Unquoted(value);
  if (value.empty() || value.size() > LONGEST_NAME || !names.FindIcon) return {};
  icon.Sign = names.FindIcon(value);
  if (!icon.Sign) return {};
  return icon;
}

std::optional<Value> ReadValue(Kind kind, std::string_view value) {
  Value is;
  switch (kind) {
    case Kind::Ink:
    case Kind::Marker:
      is.Shade = ReadColor(Unquoted(value));
      if (!is.Shade) return {};
      return is;
    case Kind::Opacity:
      if (const auto opacity = ReadOpacity(Unquoted(value))) return Value{.Opacity = *opacity};
      return {};
    case Kind::Link:
      is.Id = Unquoted(value);
      if (is.Id.empty()) return {};
      return is;
    case Kind::Icon:
      return ReadIcon(value);
    case Kind::Size:
    case Kind::Line:
    case Kind::Raise:
    case Kind::Width:
      if (const auto length = ReadLength(Unquoted(value))) return Value{.Extent = *length};
      return {};
    default:
      return {};
  }
}

// Reads what stands between two angle brackets. Empty when that is no tag of this mode.
std::optional<Tag> ReadTag(std::string_view inside, Markup mode) {
  if (inside.starts_with('#')) {
    const auto shade = inside.size() <= 9 ? Color::Parse(inside) : std::nullopt;
    if (!shade) return {};
    // A bare colour is of the same kind as color=, so </color> ends it as well.
    return Tag{.What = Kind::Ink, .Is = {.Shade = shade}};
  }
  const bool closing = inside.starts_with('/');
  if (closing) inside.remove_prefix(1);
  const auto nameEnd = std::ranges::find_if_not(inside.substr(0, LONGEST_NAME), IsNameLetter);
  const std::string_view name(inside.begin(), nameEnd), rest(nameEnd, inside.end());
  if (name.empty()) return {};
  const auto known = std::ranges::find_if(KNOWN, [&](const Known& one) { return Same(name, one.Name); });
  // Closing tags are accepted in both modes and under unknown names. So "</foo>" disappears from
  // the text while "<foo>" stays in it.
  if (closing) {
    if (!rest.empty()) return {};
    return Tag{.What = known == std::end(KNOWN) ? Kind::Unknown : known->What, .Closing = true};
  }
  if (known == std::end(KNOWN) || (mode == Markup::Style && !known->Simple)) return {};
  if (known->What <= Kind::Strike)
    return rest.empty() ? std::optional(Tag{.What = known->What}) : std::nullopt;
  if (!rest.starts_with('=')) return {};
  const auto value = ReadValue(known->What, rest.substr(1));
  if (!value) return {};
  return Tag{.What = known->What, .Is = *value};
}

template <class OnText, class OnTag>
void Scan(std::string_view text, Markup mode, OnText onText, OnTag onTag) {
  // Everything before `done` has been handed on. For "a<b>c" the calls are text "a", tag "b", text
  // "c".
  std::size_t done = 0, close = 0;
  for (std::size_t at = mode == Markup::None ? text.npos : text.find('<'); at != text.npos;) {
    // The ">" found last is used again for as long as it lies ahead. Thus many "<" before one ">"
    // take a single search and the time stays in proportion to the text.
    if (close <= at) close = text.find('>', at);
    if (close == text.npos) break;
    auto tag = ReadTag(text.substr(at + 1, close - at - 1), mode);
    if (tag) {
      if (at > done) onText(text.substr(done, at - done));
      tag->Source = text.substr(at, close + 1 - at);
      onTag(*tag);
      done = close + 1;
    }
    // After a failed tag the search goes on right behind its "<", so that "<x<b>" still yields the
    // bold tag.
    at = text.find('<', tag ? done : at + 1);
  }
  if (done < text.size()) onText(text.substr(done));
}

void AppendCodePoint(std::string& text, char32_t sign) {
  if (sign < 0x80) {
    text += char(sign);
    return;
  }
  // The number of bytes that follow the first in UTF-8. U+00E9 has one: the lead is C0 | 3 = C3,
  // then comes 80 | 29 = A9.
  const int more = sign < 0x800 ? 1 : sign < 0x10000 ? 2 : 3;
  constexpr int LEAD[] = {0, 0xC0, 0xE0, 0xF0};
  text += char(LEAD[more] | sign >> 6 * more);
  for (int left = more - 1; left >= 0; --left) text += char(0x80 | (sign >> 6 * left & 0x3F));
}

// Good for one text, because Read moves the result out and tags left open stay on their stacks.
class Reader {
 public:
  MarkedText Read(std::string_view text, Markup mode) {
    result.Text.reserve(text.size());
    Scan(text, mode, [&](std::string_view plain) { Append(plain); }, [&](const Tag& tag) { Take(tag); });
    return std::move(result);
  }

 private:
  void Append(std::string_view plain) {
    // The span must begin before the text is added, as it takes the present length for its
    // beginning.
    BeginSpan(Look());
    for (auto hit = plain.find(GUARDED); hit != plain.npos; hit = plain.find(GUARDED)) {
      result.Text += plain.substr(0, hit + 1);
      plain.remove_prefix(hit + GUARDED.size());
    }
    result.Text += plain;
  }

  void Take(const Tag& tag) {
    // An icon stands alone and has no content to style, so it goes on no stack.
    if (tag.What == Kind::Icon && !tag.Closing) return AppendIcon(tag.Is);
    auto& stack = open[int(tag.What)];
    if (tag.Closing) {
      // Only the newest tag of the same kind ends. In "<b><i></b>x" the x is still italic. A
      // closing tag without a partner does nothing.
      if (!stack.empty()) stack.pop_back();
      return;
    }
    stack.push_back(tag.Is);
    if (tag.What != Kind::Link) return;
    // The index is taken before the entry is added, so it is that of the new link. Two links with
    // the same id get separate entries.
    stack.back().Link = int(result.Links.size());
    result.Links.emplace_back(tag.Is.Id);
  }

  void AppendIcon(const Value& icon) {
    auto look = Look();
    look.Icon = true;
    if (icon.Shade) look.Ink = icon.Shade;
    BeginSpan(look);
    AppendCodePoint(result.Text, icon.Sign);
  }

  void BeginSpan(const MarkedText::Style& look) {
    // Text before the first span is plain, and a text without looks has no spans. Both callers add
    // at least one byte afterwards, so the beginnings strictly rise, which a binary search over
    // them needs.
    if (result.Spans.empty() ? look == MarkedText::Style() : look == result.Spans.back().Look) return;
    result.Spans.push_back({result.Text.size(), look});
  }

  const Value* Top(Kind kind) const {
    const auto& stack = open[int(kind)];
    return stack.empty() ? nullptr : &stack.back();
  }

  // The innermost tag of each kind decides alone. Nested sizes aren't multiplied: 50% within 50%
  // is still half of the text's size.
  MarkedText::Style Look() const {
    MarkedText::Style look;
    look.Bold = Top(Kind::Bold);
    look.Italic = Top(Kind::Italic);
    look.Underlined = Top(Kind::Underline);
    look.Struck = Top(Kind::Strike);
    if (auto ink = Top(Kind::Ink)) look.Ink = ink->Shade;
    if (auto marker = Top(Kind::Marker)) look.Marker = marker->Shade;
    if (auto opacity = Top(Kind::Opacity)) look.Opacity = opacity->Opacity;
    if (auto link = Top(Kind::Link)) look.Link = link->Link;
    if (auto size = Top(Kind::Size)) look.Size = size->Extent;
    if (auto line = Top(Kind::Line)) look.Line = line->Extent;
    if (auto raise = Top(Kind::Raise)) look.Raise = raise->Extent;
    return look;
  }

  MarkedText result;
  std::array<std::vector<Value>, KINDS> open;
};

void AppendGuarded(std::string& safe, std::string_view plain) {
  for (std::size_t at = 0; at < plain.size(); ++at) {
    safe += plain[at];
    if (plain[at] != '<') continue;
    // A "<" at the very end is guarded as well, since whatever is put behind this text could
    // complete a tag. "1 < 2" stays unchanged.
    const char next = at + 1 < plain.size() ? plain[at + 1] : '/';
    if (next == '/' || next == '#' || IsNameLetter(next)) safe += GUARDED.substr(1);
  }
}
}  // namespace

void SetMarkupNames(MarkupNames value) {
  names = value;
  ++namesVersion;
}

int MarkupNamesVersion() {
  return namesVersion;
}

std::string EscapeMarkup(std::string_view text, Markup keep) {
  std::string safe;
  std::array<int, KINDS> open{};
  const auto keepTag = [&](const Tag& tag) {
    int& count = open[int(tag.What)];
    // A closing tag that this text didn't open is dropped, or it would end a tag of the text
    // around it.
    if (tag.Closing && count == 0) return;
    safe += tag.Source;
    if (tag.What != Kind::Icon) count += tag.Closing ? -1 : 1;
  };
  Scan(text, keep, [&](std::string_view plain) { AppendGuarded(safe, plain); }, keepTag);
  // Closes what is still open. The order among kinds is free because each has its own stack when
  // read: "<b><i>x" becomes "<b><i>x</b></i>".
  for (const auto& known : KNOWN)
    for (int left = open[int(known.What)]; left > 0; --left) safe.append("</").append(known.Name).append(">");
  return safe;
}

MarkedText ReadMarkup(std::string_view text, Markup mode) {
  if (mode == Markup::None) return {.Text = std::string(text)};
  return Reader().Read(text, mode);
}
}  // namespace Engine
