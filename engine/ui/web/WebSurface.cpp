/*
 * Answers litehtml's questions about a page's addresses, letters and pictures, and paints what it
 * lays out. Each address that litehtml names goes through Resolve, so that one place has one
 * spelling as a key of Sheets, of pictures and in the lists of what is wanted. A font's handle is
 * a Pango layout, and SetIn puts the same text into it for measuring and for drawing, so that both
 * agree. What is drawn starts with Begin, which saves the pen and applies the open clips, and ends
 * with cairo_restore.
 */
#include "engine/ui/web/WebSurface.h"

#include <cmath>
#include <litehtml/url.h>
#include <numbers>
#include <pango/pangocairo.h>
#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include "engine/base/Allowance.h"
#include "engine/base/text/Terms.h"
#include "engine/base/text/Text.h"
#include "engine/device/Url.h"
#include "engine/draw/text/Font.h"

namespace Engine {
namespace {
constexpr int LARGEST_WEB_FONT = 72;  // the letters that were drawn stay in memory
// Addresses beyond the first 40 different ones are not listed in WantedPictures.
constexpr std::size_t MOST_PICTURES = 40;
// Cairo counts angles in radians, clockwise as seen on the screen since y grows downwards: 0
// points right, one quarter down, two left, three up.
constexpr double QUARTER_TURN = std::numbers::pi / 2;
constexpr std::size_t LONGEST_WORD = 1000;

// The bytes of a word that are set. More reach beyond any screen, and Pango's work grows with their square.
std::string_view Shown(std::string_view word) {
  if (word.size() <= LONGEST_WORD) return word;
  // If a letter of three bytes begins at byte 999, byte 1000 lies within it: the end goes back to
  // 999 and the letter is left out whole.
  std::size_t end = LONGEST_WORD;
  while (end > 0 && (word[end] & 0xc0) == 0x80) --end;  // in the midst of a letter
  return word.substr(0, end);
}

// The text without icons. They come from a font of the page, which gets none: empty boxes would stand there.
std::string WithoutIcons(std::string_view text) {
  std::string words;
  // U8_NEXT moves the end behind the letter that starts at begin, so each round copies or skips
  // one whole letter. Broken bytes give a negative letter, which is no icon, and are copied as
  // they are.
  for (std::size_t begin = 0, end = 0; begin < text.size(); begin = end) {
    UChar32 letter = 0;
    U8_NEXT(text, end, text.size(), letter);
    if (u_charType(letter) != U_PRIVATE_USE_CHAR) words += text.substr(begin, end - begin);
  }
  return words;
}

// A page's font is a Pango layout that is set in it, and can take any text.
PangoLayout* SetIn(litehtml::uint_ptr font, const char* text) {
  // All texts of a font share this one layout, and each call replaces the text before. Measure or
  // draw the result before the next call. Pango copies the text, so the local string may go.
  auto* layout = reinterpret_cast<PangoLayout*>(font);
  const std::string shown = WithoutIcons(Shown(text));
  pango_layout_set_text(layout, shown.data(), int(shown.size()));
  return layout;
}

// The lines belong to the layout and not to its text: set once, they cover whatever SetIn puts
// there later. The layout takes its own reference to the list, so ours is given back.
void Decorate(PangoLayout* layout, unsigned decoration) {
  PangoAttrList* lines = pango_attr_list_new();
  if (decoration & litehtml::font_decoration_underline)
    pango_attr_list_insert(lines, pango_attr_underline_new(PANGO_UNDERLINE_SINGLE));
  if (decoration & litehtml::font_decoration_linethrough)
    pango_attr_list_insert(lines, pango_attr_strikethrough_new(true));
  pango_layout_set_attributes(layout, lines);
  pango_attr_list_unref(lines);
}

// A page may name lengths that no sum of whole numbers holds.
cairo_rectangle_t Exact(const litehtml::position& box) {
  return {double(box.x), double(box.y), double(box.width), double(box.height)};
}

// Adds a closed path to the pen, clockwise from the bottom right; Cairo joins the arcs with
// straight lines. Only the horizontal radii count, so corners are parts of circles.
void LayBox(cairo_t* pen, const cairo_rectangle_t& box, const litehtml::border_radiuses& radii = {}) {
  const auto corner = [&](int wanted, double x, double y, int towardsX, int towardsY, int quarter) {
    // At most half of the shorter side, or the arcs would cross: in a box of 100 by 20, a wanted
    // radius of 50 becomes 10. With a radius of 0 the arc is just the corner's point.
    const double radius = std::max(0., std::min({double(wanted), box.width / 2, box.height / 2}));
    // The signs move the centre from the corner into the box: a bottom right corner at (100, 20)
    // with a radius of 10 has its centre at (90, 10).
    cairo_arc(pen, x + towardsX * radius, y + towardsY * radius, radius, quarter * QUARTER_TURN,
              (quarter + 1) * QUARTER_TURN);
  };
  const double right = box.x + box.width, bottom = box.y + box.height;
  // Without this, a line would lead from the pen's last point to the first arc.
  cairo_new_sub_path(pen);
  corner(radii.bottom_right_x, right, bottom, -1, -1, 0);
  corner(radii.bottom_left_x, box.x, bottom, 1, -1, 1);
  corner(radii.top_left_x, box.x, box.y, 1, 1, 2);
  corner(radii.top_right_x, right, box.y, -1, 1, 3);
  cairo_close_path(pen);
}

// Clips the pen to where a ground's picture is repeated, and answers where the first one in view begins:
// Cairo can't reckon with those that lie far away. Nothing when the picture is seen once.
std::optional<Vector2> ClipToTiles(cairo_t* pen, const litehtml::background_paint& ground) {
  using namespace litehtml;
  const double x = ground.position_x, y = ground.position_y;
  const double width = ground.image_size.width, height = ground.image_size.height;
  double left = 0, top = 0, right = 0, bottom = 0;  // of what is painted
  cairo_clip_extents(pen, &left, &top, &right, &bottom);
  // The picture counts as repeated only if the clip reaches more than one pixel beyond it. Sizes
  // must be above zero, as they divide below; draw_background sees to that.
  const bool isAcross =
      ground.repeat != background_repeat_repeat_y && (left < x - 1 || right > x + width + 1);
  const bool isDown = ground.repeat != background_repeat_repeat_x && (top < y - 1 || bottom > y + height + 1);
  // A direction without repeats shrinks to the picture's own extent. The clip then hides the
  // copies that Cairo's repeating pattern would paint there too.
  if (!isAcross) left = x, right = x + width;
  if (!isDown) top = y, bottom = y + height;
  if (ground.repeat == background_repeat_no_repeat || (!isAcross && !isDown)) return std::nullopt;
  LayBox(pen, {left, top, right - left, bottom - top});
  cairo_clip(pen);
  // Goes on by whole pictures: with x at -2050, a width of 100 and the view's left at 0, it skips
  // 20 of them and begins at -50. Where left is x itself, it stays at x.
  return Vector2{x + std::floor((left - x) / width) * width, y + std::floor((top - y) / height) * height};
}

// Keeps the order in which addresses were first named. Once the list is full, new ones are dropped
// silently.
void AddOnce(std::vector<std::string>& addresses, const std::string& address, std::size_t most) {
  if (addresses.size() < most && std::ranges::count(addresses, address) == 0) addresses.push_back(address);
}
}  // namespace

// Works on four bytes a pixel. A second call undoes the first, so each bitmap must go through it
// exactly once on its way to Cairo.
void WebSurface::SwapRedAndBlue(Bitmap& bitmap) {
  std::uint8_t* const end = bitmap.Pixels.data() + bitmap.Pixels.size();
  for (std::uint8_t* pixel = bitmap.Pixels.data(); pixel < end; pixel += 4) std::swap(pixel[0], pixel[2]);
}

cairo_surface_t* WebSurface::Wrap(Bitmap& bitmap) {
  return cairo_image_surface_create_for_data(bitmap.Pixels.data(), CAIRO_FORMAT_ARGB32, bitmap.Width,
                                             bitmap.Height, 4 * bitmap.Width);
}

Bitmap WebSurface::Shrink(Bitmap& bitmap, int width) {
  // Multiplied in 64 bits, as height times width may not fit an int. Flat pictures keep one row:
  // 1000 by 3 at a width of 100 would come to 0. The bitmap's width must not be 0.
  Bitmap small{width, std::max(1, int(std::int64_t(bitmap.Height) * width / bitmap.Width)), {}};
  small.Pixels.resize(std::size_t(small.Width) * small.Height * 4);
  cairo_surface_t *source = Wrap(bitmap), *target = Wrap(small);
  cairo_t* pen = cairo_create(target);
  // Each direction has its own scale, so that the picture fills the target even where the height
  // was rounded.
  cairo_scale(pen, double(small.Width) / bitmap.Width, double(small.Height) / bitmap.Height);
  cairo_set_source_surface(pen, source, 0, 0);
  cairo_paint(pen);
  cairo_destroy(pen);
  cairo_surface_destroy(target);
  cairo_surface_destroy(source);
  return small;
}

// ---- What a page names

std::string WebSurface::Resolve(const std::string& address, const char* base) const {
  // Without a base of its own, an address follows that of the page.
  const litehtml::url from(base && *base ? std::string(base) : Base);
  const std::string whole = litehtml::resolve(from, litehtml::url(Trim(address))).string();
  const Http::Url plain(whole);  // without "..", and its scheme in lower case
  return plain.IsValid() ? plain.Text() : whole;
}

void WebSurface::set_caption(const char* title) {
  if (Title.empty()) Title = Shown(title);  // icons have titles too
}

void WebSurface::set_base_url(const char* base) {
  // A relative base follows the one that was known before, so Base must hold the page's address by
  // then.
  if (base) Base = Resolve(base);
}

void WebSurface::import_css(std::string& text, const std::string& address, std::string& base) {
  // The base becomes the imported sheet's own address, as the addresses in that sheet follow it
  // and not the sheet that imports it.
  base = Resolve(address, base.c_str());
  // A sheet is given once, so that none can import itself for ever.
  if (const auto sheet = Sheets.extract(base))
    text = Effort.Styles.Tame(sheet.mapped(), Effort.Styles.Imports[address]);
  // Listed whether the sheet was at hand or not. If it was not, the text stays as it came.
  AddOnce(WantedSheets, base, WebDocument::MOST_SHEETS);
}

void WebSurface::load_image(const char* address, const char* base, bool) {
  if (address && *address) AddOnce(WantedPictures, Resolve(address, base), MOST_PICTURES);
}

void WebSurface::SetPicture(const std::string& address, WebDocument::Picture picture) {
  // The address must be as Resolve writes it, since lookups use that form. A picture that was
  // there under the same address is replaced.
  SwapRedAndBlue((pictures[address] = std::move(picture)).Pixels);
}

void WebSurface::get_image_size(const char* address, const char* base, litehtml::size& size) {
  const auto picture = pictures.find(Resolve(address ? address : "", base));
  // This is the size that the picture claims on the page. Its bitmap may have another, and
  // draw_background scales between the two.
  size.width = picture == pictures.end() ? 0 : picture->second.Width;
  size.height = picture == pictures.end() ? 0 : picture->second.Height;
}

void WebSurface::get_media_features(litehtml::media_features& media) const {
  media.type = litehtml::media_type_screen;
  media.width = media.device_width = Window.width;
  media.height = media.device_height = Window.height;
  media.color = 8;
  media.resolution = 96;
}

void WebSurface::get_language(std::string& language, std::string& culture) const {
  language = Terms::GetLanguageCode();
  culture.clear();
}

// ---- Letters

WebSurface::Handle WebSurface::create_font(const char* families, int size, int weight,
                                           litehtml::font_style style, unsigned decoration,
                                           litehtml::font_metrics* metrics) {
  // Comes before all else, so that the metrics below follow the size that is really drawn: 200
  // becomes 72, and 0 becomes 1.
  size = std::clamp(size, 1, LARGEST_WEB_FONT);
  PangoFontDescription* font = pango_font_description_new();
  pango_font_description_set_family(font,
                                    Contains(families, "monospace") ? "monospace" : get_default_font_name());
  // An absolute size is in pixels; a plain one would be in points and depend on the resolution.
  pango_font_description_set_absolute_size(font, size * PANGO_SCALE);
  pango_font_description_set_weight(font, PangoWeight(std::clamp(weight, 100, 900)));
  pango_font_description_set_style(
      font, style == litehtml::fontStyleItalic ? PANGO_STYLE_ITALIC : PANGO_STYLE_NORMAL);
  PangoLayout* layout = pango_layout_new(Font::Context());
  pango_layout_set_font_description(layout, font);
  pango_font_description_free(font);
  Decorate(layout, decoration);

  if (!metrics) return Handle(layout);
  // Any letter would do, as the line's height comes from the font. The baseline in the next step
  // is that of this text, so the order matters.
  pango_layout_get_pixel_size(SetIn(Handle(layout), "x"), nullptr, &metrics->height);
  metrics->ascent = PANGO_PIXELS(pango_layout_get_baseline(layout));
  metrics->descent = metrics->height - metrics->ascent;
  metrics->x_height = size / 2;
  // Spaces are drawn only for decorated text, so that its line runs on between the words.
  metrics->draw_spaces = decoration != 0;
  heights[Handle(layout)] = metrics->height;
  return Handle(layout);
}

void WebSurface::delete_font(Handle font) {
  // Both entries must go with the font: a later layout may get the same address, and would find
  // the measures of this one.
  widths.erase(font);
  heights.erase(font);
  g_object_unref(reinterpret_cast<PangoLayout*>(font));
}

int WebSurface::text_width(const char* text, Handle font) {
  // Each word is measured once for each font. The key is cut like the text that is set, so long
  // words that begin alike share an entry.
  const auto [word, isNew] = widths[font].try_emplace(std::string(Shown(text)));
  if (isNew) pango_layout_get_size(SetIn(font, text), &word->second, nullptr);
  // Rounded to the nearest pixel only here: 10752 units are 10.5 pixels and give 11.
  return PANGO_PIXELS(word->second);
}

void WebSurface::transform_text(std::string& text, litehtml::text_transform how) {
  if (how == litehtml::text_transform_uppercase) text = ToUpper(text);
  if (how == litehtml::text_transform_lowercase) text = ToLower(text);
}

// ---- Drawing

void WebSurface::set_clip(const litehtml::position& place, const litehtml::border_radiuses&, bool, bool) {
  // Corners stay square, as the radii are not kept.
  clips.push_back(place);
}

void WebSurface::del_clip() {
  if (!clips.empty()) clips.pop_back();
}

cairo_t* WebSurface::Begin(Handle handle, litehtml::web_color color) const {
  Allowance::Check();  // a large picture takes long to draw, and a page may draw it thousands of times
  auto* pen = reinterpret_cast<cairo_t*>(handle);
  cairo_save(pen);
  cairo_new_path(pen);
  // Each clip narrows the one before: from 0 to 100 and from 50 to 200 leave 50 to 100. The save
  // above comes first, so that the restore lifts them all.
  for (const litehtml::position& clip : clips) {
    LayBox(pen, Exact(clip));
    cairo_clip(pen);
  }
  cairo_set_source_rgba(pen, color.red / 255., color.green / 255., color.blue / 255., color.alpha / 255.);
  return pen;
}

// Text stands in the middle of its place: a font 20 high in a place of 30 starts 5 lower.
void WebSurface::draw_text(Handle handle, const char* text, Handle font, litehtml::web_color color,
                           const litehtml::position& place) {
  cairo_t* pen = Begin(handle, color);
  // The number of a list's item is given its whole line, and stands in the middle of it.
  cairo_move_to(pen, place.x, place.y + (double(place.height) - heights[font]) / 2);
  pango_cairo_show_layout(pen, SetIn(font, text));
  cairo_restore(pen);
}

// Draws a filled disc as wide as the marker's place, whatever kind of marker was asked for.
void WebSurface::draw_list_marker(Handle handle, const litehtml::list_marker& marker) {
  cairo_t* pen = Begin(handle, marker.color);
  const double radius = marker.pos.width / 2.;
  cairo_arc(pen, marker.pos.x + radius, marker.pos.y + marker.pos.height / 2., radius, 0, 4 * QUARTER_TURN);
  cairo_fill(pen);
  cairo_restore(pen);
}

void WebSurface::draw_background(Handle handle, const litehtml::background_paint& ground) {
  cairo_t* pen = Begin(handle, ground.color);
  // The root's ground is not held to its box, but fills all that the clips leave.
  if (!ground.is_root) {
    LayBox(pen, Exact(ground.border_box), ground.border_radius);
    cairo_clip(pen);
  }
  cairo_paint(pen);

  const auto picture =
      ground.image.empty() ? pictures.end() : pictures.find(Resolve(ground.image, ground.baseurl.c_str()));
  // A picture that was not given leaves just the colour. A size of 0 would give a scale that Cairo
  // can't invert.
  if (picture != pictures.end() && ground.image_size.width > 0 && ground.image_size.height > 0) {
    Bitmap& bitmap = picture->second.Pixels;
    const std::optional<Vector2> tile = ClipToTiles(pen, ground);
    const auto [x, y] = tile.value_or(Vector2{double(ground.position_x), double(ground.position_y)});
    // The pen moves before it is scaled, or the scale would apply to the place too. ClipToTiles
    // comes earlier still, as it reckons in the page's own units.
    cairo_translate(pen, x, y);
    cairo_scale(pen, double(ground.image_size.width) / bitmap.Width,
                double(ground.image_size.height) / bitmap.Height);
    cairo_surface_t* source = Wrap(bitmap);
    cairo_set_source_surface(pen, source, 0, 0);
    if (tile) {
      cairo_pattern_set_extend(cairo_get_source(pen), CAIRO_EXTEND_REPEAT);
      cairo_pattern_set_filter(cairo_get_source(pen), CAIRO_FILTER_BILINEAR);  // others may take a second
    }
    cairo_paint(pen);
    cairo_surface_destroy(source);
  }
  cairo_restore(pen);
}

void WebSurface::draw_borders(Handle handle, const litehtml::borders& borders,
                              const litehtml::position& place, bool) {
  const auto side = [&](const litehtml::border& border, const cairo_rectangle_t& box) {
    // Relies on litehtml's order of styles, in which none and hidden come first.
    if (border.width <= 0 || border.style <= litehtml::border_style_hidden) return;
    cairo_t* pen = Begin(handle, border.color);
    LayBox(pen, box);
    cairo_fill(pen);
    cairo_restore(pen);
  };
  const auto [x, y, width, height] = Exact(place);
  const double top = borders.top.width, bottom = borders.bottom.width;
  const double left = borders.left.width, right = borders.right.width;
  // Sides overlap at the corners, where the one drawn later shows: left and right cover top and
  // bottom. A bottom border of 2 in a box 50 high starts at 48.
  side(borders.top, {x, y, width, top});
  side(borders.bottom, {x, y + height - bottom, width, bottom});
  side(borders.left, {x, y, left, height});
  side(borders.right, {x + width - right, y, right, height});
}
}  // namespace Engine
