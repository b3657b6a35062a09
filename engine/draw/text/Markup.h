// Markup: the tags that a text may carry, and how an outside text is made safe among them.
#pragma once
#include <boost/describe/enum.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math/Color.h"

namespace Engine {
// Which tags work. Style: b, i, u, s, #RRGGBB, color, alpha, mark.
// All: also link, sprite, size, line-height, voffset, width.
BOOST_DEFINE_ENUM_CLASS(Markup, None, Style, All)

// What tags may call by name. The theme sets these. Colours that Color::Parse reads need no entry.
struct MarkupNames {
  std::optional<Color> (*FindColor)(std::string_view name) = nullptr;
  // The code point in the icon font, for a name or a number. 0 when there is no such icon.
  char32_t (*FindIcon)(std::string_view name) = nullptr;
};
void SetMarkupNames(MarkupNames names);
// Grows with each SetMarkupNames: what was read before may then be out of date.
int MarkupNamesVersion();

// Makes an outside text safe inside a marked-up one. Of its tags only those of `keep` work, and none of them
// reaches beyond its end.
std::string EscapeMarkup(std::string_view text, Markup keep = Markup::None);

// A text without its tags, and what they ask for.
struct MarkedText {
  // A length in units, plus a share of what the text has without the tag.
  struct Length {
    double Units = 0, Share = 0;
    bool operator==(const Length&) const = default;
  };
  struct Style {
    bool Bold = false, Italic = false, Underlined = false, Struck = false, Icon = false;
    std::optional<Color> Ink, Marker;
    float Opacity = 1;
    std::optional<Length> Size, Line, Raise;
    int Link = -1;  // which of the links
    bool operator==(const Style&) const = default;
  };
  struct Span {
    std::size_t Begin = 0;  // it reaches to the next one
    Style Look;
  };

  std::string Text;
  std::vector<Span> Spans;
  std::vector<std::string> Links;
};
MarkedText ReadMarkup(std::string_view text, Markup mode);
}  // namespace Engine
