// WebBox: an element of a page as today's browsers lay it out, as near as litehtml can come to that. What it
// doesn't know shows as the nearest that it does, and what awaits a script doesn't show. For WebEffort alone.
#pragma once
#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <litehtml/litehtml.h>
// Only after that one: litehtml's elements don't include all that they need.
#include <litehtml/el_image.h>
#include <utility>

#include "engine/base/math/Number.h"
#include "engine/base/math/Vector.h"
#include "engine/base/text/Text.h"
#include "engine/ui/web/WebLength.h"
#include "engine/ui/web/WebStyles.h"

namespace Engine {
// A page may name lengths whose sums no whole number holds.
inline int Whole(double length) {
  return int(std::clamp(length, -1e9, 1e9));
}

// The layout finds the length. litehtml would still take none for a share of none.
inline void LeaveOpen(litehtml::css_length& length) {
  length = {};
  length.predef(0);
}

inline double RoomLeftOf(const litehtml::element& element) {
  return double(element.get_margins().left) + element.get_paddings().left + element.get_borders().left;
}
inline double RoomRightOf(const litehtml::element& element) {
  return double(element.get_margins().right) + element.get_paddings().right + element.get_borders().right;
}

// How far its transform moves an element of this size, in pixels.
inline Vector2 ReadMove(const litehtml::element& element, Vector2 size) {
  static constexpr std::string_view MOVE = "translate";
  const auto written = [&](const char* property) { return element.get_style_property(property, false, ""); };
  const std::string moves = fmt::format("{} translate({})", written("transform"), written("translate"));
  const std::size_t begin = moves.find(MOVE), open = moves.find('(', begin);
  std::vector<std::string> ways;
  litehtml::split_string(moves.substr(open + 1, litehtml::find_close_bracket(moves, open) - open - 1), ways,
                         " ,", "", "(");
  if (SameText(moves.substr(begin, open - begin), "translateY")) ways.insert(ways.begin(), "0");
  ways.resize(2);
  // A share of the size may stand in a sum.
  const auto read = [](const std::string& way, double whole) {
    const std::string sum = ReplaceAll(way, "%", fmt::format("*{}", whole / 100));
    const std::string length = ReadWebLength(fmt::format("calc({})", sum), {});
    return ParseNumber(length.substr(0, length.find('p'))).value_or(0);  // of "px"
  };
  return {read(ways[0], size.X), read(ways[1], size.Y)};
}

// How far its transform moves an element that is laid out here.
inline Vector2 GetMove(const litehtml::element& element, const litehtml::position& place) {
  const litehtml::margins padding = element.get_paddings(), borders = element.get_borders();
  const double width = double(place.width) + padding.left + padding.right + borders.left + borders.right;
  const double height = double(place.height) + padding.top + padding.bottom + borders.top + borders.bottom;
  return ReadMove(element, {width, height});
}

inline void MoveByTransform(litehtml::element& element) {
  litehtml::position& place = element.get_position();
  const Vector2 move = GetMove(element, place);
  place.x = Whole(place.x + move.X);
  place.y = Whole(place.y + move.Y);
}

// An image that keeps its shape where it gets less room than it asks for, or would be cut to fit.
class WebImage : public litehtml::el_image {
 public:
  using el_image::el_image;

  // A box that has its height from its width is as high as the image in it, though that may lie over it.
  void parse_styles(bool isAgain) override {
    el_image::parse_styles(isAgain);
    const bool isIcon = m_css_height.val() > 0 && m_css_height.units() != litehtml::css_units_percentage;
    if (isIcon || !get_style_property("aspect-ratio", true, nullptr)) return;
    m_el_position = litehtml::element_position_static;
    m_css_height.predef(0);
  }

  int render(int x, int y, int width, bool isSecondPass) override {
    int height = 0;
    const bool isShare = m_css_height.units() == litehtml::css_units_percentage;
    if (isShare && m_el_position < litehtml::element_position_absolute && !get_predefined_height(height))
      m_css_height.predef(0);
    const int taken = el_image::render(x, y, width, isSecondPass);
    if (FindStandIn()) return taken + GrowForStandIn(double(width) - taken);

    litehtml::size own;
    if (*get_style_property("object-fit", false, "")) get_content_size(own, 0);
    double shape = double(own.width) / own.height;
    if (!isShare && m_css_width.units() != litehtml::css_units_percentage && m_pos.width < m_css_width.val())
      shape = double(m_css_width.val()) / m_css_height.val();
    if (!std::isnormal(shape) || std::min(m_pos.width, m_pos.height) <= 0) return taken;
    const double across = m_pos.height * shape, down = m_pos.width / shape;
    m_pos.width = int(std::min<double>(m_pos.width, across));
    m_pos.height = int(std::min<double>(m_pos.height, down));
    return taken;
  }

  void draw(litehtml::uint_ptr pen, int x, int y, const litehtml::position* part) override {
    el_image::draw(pen, x, y, part);
    const litehtml::position place(Whole(double(x) + m_pos.x), Whole(double(y) + m_pos.y), m_pos.width,
                                   m_pos.height);
    if (standIn.empty() || !place.does_intersect(part)) return;
    litehtml::document_container* const surface = get_document()->container();
    surface->set_clip(place, {}, true, true);
    surface->draw_text(pen, standIn.c_str(), get_font(), get_color("color", true), place);
    surface->del_clip();
  }
  int get_base_line() override {
    litehtml::font_metrics metrics;
    get_font(&metrics);
    return standIn.empty() ? el_image::get_base_line() : metrics.base_line();
  }

 private:
  // Finds the words that are shown while the picture isn't there, as an SVG never is.
  bool FindStandIn() {
    litehtml::size own;
    standIn = ReplaceAll(get_attr("alt", ""), "\n", " ");
    if (!standIn.empty()) get_content_size(own, 0);
    if (own.width > 0) standIn.clear();
    return !standIn.empty();
  }

  // Answers how much wider the box is afterwards.
  int GrowForStandIn(double most) {
    litehtml::font_metrics metrics;
    const int wanted = get_document()->container()->text_width(standIn.c_str(), get_font(&metrics));
    const int grown = Whole(std::max(0., std::min(most, double(wanted) - m_pos.width)));
    m_pos.width += grown;
    m_pos.height = std::max(m_pos.height, metrics.height);
    return grown;
  }

  std::string standIn;
};

// Whether the word that is placed now stands at the ends of this element. litehtml asks each element around a
// word only about the next within it: each word of a link would have the room around the link's box.
struct WebEnds {
  mutable bool IsFirst = true, IsLast = true;
};

template <class Tag>
class WebBox : public Tag, public WebEnds {
 public:
  // What is sized by the window follows the one for which the page is read.
  WebBox(const litehtml::document::ptr& document, Vector2 window) : Tag(document), window(window) {}

  int render(int x, int y, int width, bool isSecondPass) override {
    if (!isSecondPass) room = width;
    const int taken = Tag::render(x, y, isSecondPass ? Whole(width + RoomAtEnd()) : width, isSecondPass);
    const double most = width - RoomRightOf(*this) - RoomLeftOf(*this);
    if (!isSecondPass && this->m_pos.width < most)
      this->m_pos.width = Whole(std::min(most, this->m_pos.width + RoomAtEnd()));
    // What should stand side by side stands below one another, and may need more than the written height.
    const bool mayGrow =
        !this->m_css_height.is_predefined() && this->m_overflow == litehtml::overflow_visible;
    if (!mayGrow || this->m_boxes.empty()) return taken;
    const litehtml::box& last = *this->m_boxes.back();
    this->m_pos.height = std::max(this->m_pos.height, Whole(double(last.top()) + last.height()));
    return taken;
  }
  // litehtml knows no transforms, but by one a headline stands in the middle of its picture.
  void render_positioned(litehtml::render_type which) override {
    Tag::render_positioned(which);
    for (const litehtml::element::ptr& element : this->m_positioned)
      if (element->get_element_position() == litehtml::element_position_absolute) MoveByTransform(*element);
  }
  // The offsets by which litehtml shifts what is relative, with the transform that may take half of its size
  // back. What was fixed has none, and stays.
  litehtml::element_position get_element_position(litehtml::css_offsets* offsets) const override {
    const litehtml::element_position position = Tag::get_element_position(offsets);
    if (!offsets || position != litehtml::element_position_relative) return position;
    int height = 0;
    if (this->have_parent()) this->parent()->get_predefined_height(height);
    const Vector2 move = GetMove(*this, this->m_pos);
    const auto add = [](litehtml::css_length& side, int whole, double way) {
      const bool isShare = side.units() == litehtml::css_units_percentage;
      const double shift = isShare ? side.val() * double(whole) / 100 : side.val();
      if (shift != 0) side.set_value(float(Whole(shift + way)), litehtml::css_units_px);
    };
    add(offsets->left, room, move.X);
    add(offsets->right, room, -move.X);
    add(offsets->top, height, move.Y);
    add(offsets->bottom, height, -move.Y);
    return position;
  }
  // Menus that wait at the right of the window don't make the page wider, and neither does room beside a box.
  void calc_document_size(litehtml::size& size, int x, int y) override {
    const bool isOutside = double(x) + this->m_pos.x >= window.X;
    const int margin = this->m_margins.right;
    if (this->have_parent()) this->m_margins.right = std::min(margin, 0);  // the root's width depends on it
    if (!isOutside || this->m_el_position != litehtml::element_position_absolute || IsColumn())
      Tag::calc_document_size(size, x, y);
    this->m_margins.right = margin;
  }
  void draw_children(litehtml::uint_ptr pen, int x, int y, const litehtml::position* part,
                     litehtml::draw_flag what, int zIndex) override {
    const litehtml::overflow overflow = std::exchange(this->m_overflow, litehtml::overflow_visible);
    if (overflow != litehtml::overflow_visible) ClipWithPadding(x, y);
    Tag::draw_children(pen, x, y, part, what, zIndex);
    if (overflow != litehtml::overflow_visible) this->get_document()->container()->del_clip();
    this->m_overflow = overflow;
  }
  // Old pages name the colours of all their text, ground and links in their body's tag, and pictures for
  // grounds in any.
  void parse_attributes() override {
    const auto set = [&](const char* property, const char* value) {
      if (value) this->m_style.add_property(property, value, nullptr, false, this);
    };
    if (const char* const picture = this->get_attr("background"))
      set("background-image", fmt::format("url('{}')", picture).c_str());
    if (this->is_body()) {
      set("background-color", this->get_attr("bgcolor"));
      set("color", this->get_attr("text"));
    } else if (this->get_attr("href")) {
      litehtml::element::ptr body = this->parent();
      while (body && !body->is_body()) body = body->parent();
      if (body) set("color", body->get_attr("link"));
    }
    Tag::parse_attributes();
  }
  // A page that is a part of a table has no table around it, which litehtml would look for.
  void parse_styles(bool isAgain) override {
    Tag::parse_styles(isAgain);
    if (this->m_el_position >= litehtml::element_position_absolute) SettlePosition();
    if (!this->have_parent() && this->m_display > litehtml::display_table)
      this->m_display = litehtml::display_block;
    ShowWhole();
    if (!this->is_replaced()) {
      KeepWithinWindow();
      LayBetweenSides();
    }
    const bool isInLine =
        this->m_display == litehtml::display_inline || this->m_display == litehtml::display_inline_block;
    if (this->have_parent() && isInLine) SetApart(*this->parent());
  }
  bool is_first_child_inline(const litehtml::element::ptr& child) const override {
    const auto* inner = dynamic_cast<const WebEnds*>(child.get());
    return this->IsFirst = (!inner || inner->IsFirst) && Tag::is_first_child_inline(child);
  }
  bool is_last_child_inline(const litehtml::element::ptr& child) override {
    const auto* inner = dynamic_cast<const WebEnds*>(child.get());
    return this->IsLast = (!inner || inner->IsLast) && Tag::is_last_child_inline(child);
  }
  bool is_floats_holder() const override { return isClosed || Tag::is_floats_holder(); }

 private:
  // litehtml lays a box out anew that is as wide as its words, but forgets the room to their right: without
  // it the last word would stand below the others.
  double RoomAtEnd() const {
    using namespace litehtml;
    const bool isAsWideAsWords = this->m_css_width.is_predefined() &&
                                 (this->m_display == display_inline_block || this->m_float != float_none ||
                                  this->m_el_position >= element_position_absolute);
    double room = 0;
    const element* last = this;
    while (isAsWideAsWords && last->get_children_count() > 0) {
      last = last->get_child(int(last->get_children_count()) - 1).get();
      if (last->get_display() != display_inline) break;
      room += RoomRightOf(*last);
    }
    return room;
  }

  // litehtml would cut off what lies over the padding.
  void ClipWithPadding(int x, int y) const {
    const auto& [left, right, top, bottom] = this->m_padding;
    const litehtml::position& inside = this->m_pos;
    const litehtml::position place(Whole(double(x) + inside.x - left), Whole(double(y) + inside.y - top),
                                   Whole(double(inside.width) + left + right),
                                   Whole(double(inside.height) + top + bottom));
    this->get_document()->container()->set_clip(place, {}, true, true);
  }

  // The page scrolls without litehtml's knowledge. So what is fixed, for which it takes "sticky" as well,
  // stands where it is written, or it would lie over the text for ever.
  void SettlePosition() {
    using namespace litehtml;
    const char* const display = this->get_style_property("display", false, "");
    const bool isFixed = this->m_el_position == element_position_fixed;
    if (Contains(this->get_style_property("position", false, ""), "sticky")) {
      // It takes these for blocks, even the cells of a table.
      this->m_display = style_display(value_index(display, style_display_strings, display_inline));
    } else if (!this->is_replaced() && AwaitsScript(isFixed)) {
      this->m_display = display_none;
    }
    if (!isFixed) return;
    this->m_el_position = element_position_relative;
    this->m_css_offsets = {};
    if (this->m_css_margins.left.val() < 0) this->m_css_margins.left = {};  // it was taken from an offset
    if (FillsWindow()) this->m_css_height.predef(0);
  }

  // Tells whether it is made as high as the window, or nearly so.
  bool FillsWindow() const {
    const litehtml::css_length& height = this->m_css_height;
    return height.units() == litehtml::css_units_percentage || height.val() > window.Y / 2;
  }

  // Tells whether this is a closed menu or dialogue, as far as litehtml would show it.
  bool AwaitsScript(bool isFixed) const {
    const auto written = [&](const char* property) { return this->get_style_property(property, false, ""); };
    const bool isAnimated = *written("animation") || *written("animation-name");
    if (ParseNumber(written("opacity")) == 0. && !isAnimated) return true;
    const std::string transform = ToLower(written("transform"));
    const bool isFolded = Contains(transform, "scale(0)") || Contains(transform, "scaley(0)");
    if (isFolded && !isAnimated) return true;
    if (*written("max-height") == '0' && this->m_css_max_height.val() == 0) return true;
    return isFixed && (this->m_visibility != litehtml::visibility_visible || Contains(transform, "100%") ||
                       IsBeyondWindow());
  }

  bool IsBeyondWindow() const {
    static constexpr double OUTSIDE = 50;  // pixels or percent. What is centred moves by no more.
    const Vector2 move = ReadMove(*this, {100, 100});
    const auto isOut = [](const litehtml::css_length& side, double window) {
      const bool isShare = side.units() == litehtml::css_units_percentage;
      return side.val() <= -OUTSIDE || side.val() >= (isShare ? 100 : window);
    };
    const auto& [left, top, right, bottom] = this->m_css_offsets;
    const auto [across, down] = window;
    return std::max(std::abs(move.X), std::abs(move.Y)) > OUTSIDE || isOut(left, across) ||
           isOut(right, across) || isOut(top, down) || isOut(bottom, down);
  }

  // Old pages set their columns side by side so many pixels from the left. A menu waits at the window's end,
  // or far away.
  bool IsColumn() const {
    const litehtml::css_length& left = this->m_css_offsets.left;
    return left.units() != litehtml::css_units_percentage && left.val() > 0 && left.val() < 2 * window.X &&
           std::abs(left.val() - window.X) >= 1;
  }

  // Only the page scrolls. So what would do so by itself is as high as its content, and so is what hides all
  // that a window doesn't hold.
  void ShowWhole() {
    using namespace litehtml;
    if (this->m_display == display_inline)
      this->m_overflow = overflow_visible;  // a word in a line has no size
    const bool isPage = !this->have_parent() || this->is_body();
    const bool scrolls = this->m_overflow > overflow_hidden ||
                         value_in_list(this->get_style_property("overflow-y", false, ""), "auto;scroll");
    isClosed = scrolls || this->m_overflow == overflow_hidden;
    if (scrolls || isPage) this->m_overflow = overflow_visible;
    if (!isClosed || !FillsWindow() || this->m_el_position >= element_position_absolute) return;
    this->m_css_min_height = std::exchange(this->m_css_height, {});
    this->m_css_height.predef(0);
  }

  // Lines that are longer than the window would have to be dragged to and fro. Wide margins only leave room
  // for a menu at the side, which stands above the text here.
  void KeepWithinWindow() {
    const double widest = std::floor(window.X);
    const bool isShare = this->m_css_width.units() == litehtml::css_units_percentage;
    if (this->m_css_width.val() >= (isShare ? 101 : widest) && !CentreInWindow(widest))
      LeaveOpen(this->m_css_width);
    if (this->m_css_width.val() <= 1 && !this->m_css_width.is_predefined() && MayGrow())
      LeaveOpen(this->m_css_width);
    if (this->m_css_min_width.val() >= widest) this->m_css_min_width = {};
    for (litehtml::css_length* margin : {&this->m_css_margins.left, &this->m_css_margins.right})
      if (margin->val() > widest / 3) *margin = {};
  }

  // What begins in the middle, and is moved back by a margin of half its width, is as wide as the window,
  // with a margin to match. False when it is no such box.
  bool CentreInWindow(double widest) {
    litehtml::css_length &width = this->m_css_width, &margin = this->m_css_margins.left;
    const bool isHalf = -margin.val() >= width.val() / 2 && -margin.val() < width.val();
    const litehtml::css_length& left = this->m_css_offsets.left;
    if (!isHalf || left.val() != 50 || left.units() != litehtml::css_units_percentage) return false;
    width.set_value(float(widest), litehtml::css_units_px);
    margin.set_value(float(-widest / 2), litehtml::css_units_px);
    this->m_box_sizing = litehtml::box_sizing_border_box;
    return true;
  }

  // A column that takes the room which others leave is often given none of its own.
  bool MayGrow() const {
    const auto written = [&](const char* property) {
      return std::string_view(this->get_style_property(property, false, ""));
    };
    const std::string_view flex = written("flex");
    return flex.starts_with("auto") || ParseNumber(flex.substr(0, flex.find(' '))).value_or(0) > 0 ||
           ParseNumber(written("flex-grow")).value_or(0) > 0;
  }

  // What is as wide as its box lies between the sides, since litehtml would add the padding to its width.
  void LayBetweenSides() {
    auto& [left, top, right, bottom] = this->m_css_offsets;
    const litehtml::css_length& width = this->m_css_width;
    if (width.units() != litehtml::css_units_percentage || width.val() != 100 || left.val() != 0 ||
        right.val() != 0 || this->m_box_sizing != litehtml::box_sizing_border_box ||
        this->m_el_position != litehtml::element_position_absolute)
      return;
    LeaveOpen(this->m_css_width);
    left.set_value(0, litehtml::css_units_px);
    right.set_value(0, litehtml::css_units_px);
  }

  // Links and buttons in a flex or grid box stay side by side, as words in a line. But those with a frame
  // need its height, those that hold a badge its place, and those that the box sets apart some room.
  void SetApart(const litehtml::element& box) {
    static constexpr int ROOM_APART = 12;                        // pixels
    static constexpr float MOST_APART = 3, PART_APART = 0.125F;  // percent of the row, and of a box
    const auto written = [&](const char* property) {
      return std::string_view(box.get_style_property(property, false, ""));
    };
    const std::string_view display = written(WebStyles::OWN_DISPLAY);
    if (!Contains(display, "flex") && !Contains(display, "grid")) return;
    const bool isBox = this->m_css_padding.top.val() > 0 || this->m_css_borders.top.width.val() > 0 ||
                       this->m_el_position == litehtml::element_position_relative;
    if (isBox) this->m_display = litehtml::display_inline_block;
    const bool areApart = !(written("gap").empty() && written("column-gap").empty()) ||
                          Contains(written("justify-content"), "space");
    litehtml::css_length &width = this->m_css_width, &margin = this->m_css_margins.right;
    if (!areApart || margin.val() != 0) return;
    this->m_margins.right = ROOM_APART;  // for a word in a line, and the next for a box
    margin.set_value(ROOM_APART, litehtml::css_units_px);
    if (width.units() != litehtml::css_units_percentage) return;
    // Boxes that take a share of the row give this of their own, half of it for a blank, or fewer would fit.
    const float share = width.val(), apart = share < 100 ? std::min(share * PART_APART, MOST_APART) : 0;
    width.set_value(share - apart, litehtml::css_units_percentage);
    margin.set_value(apart / 2, litehtml::css_units_percentage);
  }

  Vector2 window;
  int room = 0;           // between the sides of what it stands in
  bool isClosed = false;  // nothing sticks out of it, as far as the page knows
};
}  // namespace Engine
