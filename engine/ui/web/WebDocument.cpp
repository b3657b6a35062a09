/*
 * Takes one page through litehtml, from its text to painted strips. The constructor parses the
 * HTML with the default style, numbers list items and notes where the page leads on; Lay then
 * gives everything its place, and Paint, LinkAt and FindAnchor work from those places. They share
 * one Insides, whose surface answers litehtml's calls and whose effort limits the costly work.
 * Paint and the searches need a Lay that succeeded, since Lay is the one that looks whether there
 * is a document at all.
 */
#include "engine/ui/web/WebDocument.h"

#include <algorithm>
#include <cmath>

#include "engine/base/OnExit.h"
#include "engine/base/math/Number.h"
#include "engine/base/text/Text.h"
#include "engine/ui/web/WebParser.h"
#include "engine/ui/web/WebSurface.h"

namespace Engine {
// The style of everything that a page doesn't style itself.
static constexpr const char* DEFAULT_STYLE = R"(
  html, body, div, p, h1, h2, h3, h4, h5, h6, ul, ol, dl, dt, dd, pre, hr, blockquote, address, center, form,
  fieldset, legend, article, aside, figure, figcaption, footer, header, main, nav, section, details, summary {
    display: block }
  head, title, meta, link, style, script, template, input, select, textarea, button, datalist, dialog, [popover],
  [hidden] { display: none }
  dialog[open] { display: block }
  h1 button, h2 button, h3 button, h4 button, h5 button, h6 button, dt button { display: inline }
  button { box-sizing: border-box }
  html { color: black; line-height: 1.4 }
  body { margin: 16px }
  p, ul, ol, dl, pre, blockquote, figure { margin: 1em 0 }
  h1 { font-size: 2em; margin: 0.67em 0 }
  h2 { font-size: 1.5em; margin: 0.83em 0 }
  h3 { font-size: 1.17em; margin: 1em 0 }
  h4, h5, h6 { margin: 1.33em 0 }
  h1, h2, h3, h4, h5, h6, b, strong, th, dt { font-weight: bold }
  i, em, cite, address { font-style: italic }
  u, ins { text-decoration: underline }
  s, del { text-decoration: line-through }
  small, sub, sup { font-size: 0.83em }
  sub { vertical-align: sub }
  sup { vertical-align: super }
  pre, code, kbd, samp { font-family: monospace }
  pre { white-space: pre-wrap }
  center, th, caption { text-align: center }
  blockquote, dd { margin-left: 32px }
  a:link { color: #0645AD; text-decoration: underline }
  br { display: block }
  hr { margin: 0.5em 0; border-top: 1px solid gray }
  img { display: inline-block; max-width: 100% }
  ul, ol { padding-left: 32px }
  ul { list-style-type: disc }
  ol { list-style-type: decimal }
  ol[type=a] { list-style-type: lower-alpha }
  ol[type=i] { list-style-type: lower-roman }
  li { display: list-item }
  table { display: table; border-collapse: separate; border-spacing: 2px }
  caption { display: table-caption }
  thead, tbody, tfoot { display: table-row-group }
  tr { display: table-row }
  td, th { display: table-cell; padding: 2px; vertical-align: middle })";

static constexpr int HIGHEST_WEB_PAGE = 1'000'000, MOST_WINDOWS_ACROSS = 3;
static constexpr long HIGHEST_ITEM = 9999;  // or its Roman number would fill the memory

// The element with this id or name, or the first after it that has a place: one within a line has none.
static litehtml::element::ptr FindNamed(const litehtml::element::ptr& element, const std::string& id,
                                        bool& isFound) {
  const bool isLink = std::string_view(element->get_tagName()) == "a";  // others name something else
  // Once set, this stays set for the rest of the walk, so the search goes on past the named
  // element to the next one in the page's order, even outside it. An empty link before a paragraph
  // thus answers with the paragraph.
  isFound |= element->get_attr("id", "") == id || (isLink && element->get_attr("name", "") == id);
  if (isFound && element->is_visible() && element->get_display() != litehtml::display_inline) return element;
  for (std::size_t i = 0; i < element->get_children_count(); ++i)
    if (litehtml::element::ptr found = FindNamed(element->get_child(int(i)), id, isFound)) return found;
  // Nothing with `isFound` set means that the name is there but no element from it on has a place.
  return nullptr;
}

// The first element that begins at this height or below it.
static litehtml::element::ptr FindBelow(const litehtml::element::ptr& element, std::int64_t top) {
  // Places count from the parent, so the height is made relative at each level. For a height of
  // 500, a block at 200 passes 300 on to its children, and a child at 300 or below it answers.
  top -= element->get_position().y;
  if (top <= 0) return element;
  for (std::size_t i = 0; i < element->get_children_count(); ++i)
    if (litehtml::element::ptr found = FindBelow(element->get_child(int(i)), top)) return found;
  return nullptr;
}

// Numbers the items of lists, since the parser writes an item's number but gives it none.
static void NumberItems(const litehtml::element::ptr& list) {
  const auto read = [](const char* number) {
    return std::clamp(std::strtol(number, nullptr, 10), 0L, HIGHEST_ITEM);
  };
  // A start that is no number reads as 0, and one too large as the highest.
  long next = read(list->get_attr("start", "1"));
  for (std::size_t i = 0; i < list->get_children_count(); ++i) {
    const litehtml::element::ptr item = list->get_child(int(i));
    if (std::string_view(item->get_tagName()) == "li") {
      // An item's own number also sets the count for those after it: after value="5" comes 6.
      if (const char* const own = item->get_attr("value")) next = read(own);
      item->set_attr("list_index", std::to_string(next++).c_str());
    }
    // Goes through all elements, since the first call gets the whole page. A list within an item
    // counts for itself, as `next` belongs to one call.
    NumberItems(item);
  }
}

// The address to which a tag leads on at once, as in "0; url='/news'". Empty when it doesn't.
static std::string ReadNext(const litehtml::element& tag) {
  if (!SameText(tag.get_attr("http-equiv", ""), "refresh")) return {};
  const std::string_view text = tag.get_attr("content", "");
  const std::optional<TextRange> mark = Find(text, "url=");
  // The number is what stands before the first semicolon, comma or blank. "0; url='/news'" gives 0
  // seconds and, once the quotes are gone, "/news". A page that waits longer than a second is
  // meant to be read, so it stays.
  const std::optional<double> seconds = ParseNumber(text.substr(0, text.find_first_of(";, ")));
  if (!mark || !seconds || *seconds > 1) return {};
  std::string address(text.substr(mark->End));
  std::erase_if(address, [](char letter) { return letter == '"' || letter == '\''; });
  return address;
}

// Looks only into the page's head and body: what stands deeper may be for browsers without scripts, which it
// leads to a page that asks for them.
static std::string FindNext(const litehtml::element& root) {
  for (std::size_t i = 0; i < root.get_children_count(); ++i) {
    const litehtml::element::ptr part = root.get_child(int(i));
    for (std::size_t j = 0; j < part->get_children_count(); ++j)
      if (std::string next = ReadNext(*part->get_child(int(j))); !next.empty()) return next;
  }
  return {};
}

// The document is the last member, so it goes first: it gives its fonts back to the surface.
struct WebDocument::Insides {
  WebSurface Surface;
  litehtml::context Context;
  // SetPicture counts this down without asking whether it suffices, so the caller asks HasRoomFor
  // first.
  std::int64_t PictureRoom = 96 << 20;  // bytes
  // As the page writes it. GetNext makes it a whole address.
  std::string Next;
  litehtml::document::ptr Document;
};

WebDocument::WebDocument(const std::string& html, std::string address, Vector2 window, Sheets sheets,
                         std::chrono::nanoseconds taken)
    : insides(std::make_unique<Insides>()) {
  // All this must be set before the parse, since litehtml calls the surface while it builds the
  // document, and the elements are made with the window's size. The page's bytes count too: Try
  // reads them for its limit of memory.
  insides->Surface.Base = std::move(address);
  insides->Surface.Window = {0, 0, int(window.X), int(window.Y)};
  insides->Surface.Sheets = std::move(sheets);
  insides->Context.load_master_stylesheet(DEFAULT_STYLE);
  WebEffort& effort = insides->Surface.Effort;
  effort.PageBytes = html.size();
  effort.Take(taken);
  effort.Styles.Window = window;
  // Runs however the constructor ends, also when the parse is broken off half way.
  const OnExit free(FreeParsedPage);
  const bool isRead = effort.Try([&] {
    insides->Document =
        litehtml::document::createFromUTF8(html.c_str(), &insides->Surface, &insides->Context);
    // A page may come out without a root, which the other methods allow for.
    if (!insides->Document->root()) return;
    NumberItems(insides->Document->root());
    insides->Next = FindNext(*insides->Document->root());
  });
  // A parse that was broken off leaves a document of no use. Without it Lay answers nothing.
  if (!isRead) insides->Document = nullptr;
}

WebDocument::~WebDocument() = default;

const std::string& WebDocument::GetTitle() const {
  return insides->Surface.Title;
}

std::string WebDocument::GetNext() const {
  return insides->Next.empty() ? "" : insides->Surface.Resolve(insides->Next);
}

const std::vector<std::string>& WebDocument::GetWantedSheets() const {
  return insides->Surface.WantedSheets;
}

const std::vector<std::string>& WebDocument::GetWantedPictures() const {
  return insides->Surface.WantedPictures;
}

std::optional<WebDocument::Picture> WebDocument::ReadPicture(std::string_view bytes, int widest) {
  std::optional<Bitmap> read = Engine::ReadPicture(bytes);
  if (!read) return std::nullopt;
  // The file's own size is noted before the pixels are shrunk or moved away. A picture 4000 wide
  // on a page of 1200 keeps 4000 as its width for the layout.
  Picture picture{{}, read->Width, read->Height};
  picture.Pixels = read->Width > widest ? WebSurface::Shrink(*read, widest) : std::move(*read);
  return picture;
}

bool WebDocument::HasRoomFor(std::int64_t bytes) const {
  return bytes <= insides->PictureRoom;
}

void WebDocument::SetPicture(const std::string& address, Picture picture) {
  insides->PictureRoom -= std::int64_t(picture.Pixels.Pixels.size());
  insides->Surface.SetPicture(address, std::move(picture));
}

std::optional<WebDocument::Layout> WebDocument::Lay(Vector2 window, double top) {
  insides->Surface.Window = {0, 0, int(window.X), int(window.Y)};
  std::int64_t moved = 0;
  const auto render = [&] {
    // The element in view is sought among the old places, so this comes before the new layout. If
    // it stood at 800 and then stands at 950, Moved is 150, and the reader can be kept at the same
    // words.
    const litehtml::element::ptr root = insides->Document->root();
    const litehtml::element::ptr inView = root ? FindBelow(root, int(top)) : nullptr;
    if (inView) moved -= inView->get_placement().y;
    // The rules for media must be matched against the new window before the layout uses them.
    insides->Document->media_changed();
    insides->Document->render(int(window.X));
    if (inView) moved += inView->get_placement().y;
  };
  if (!insides->Document || !insides->Surface.Effort.Try(render)) return std::nullopt;
  // A page is never narrower than its window, nor wider than three: in a window of 400, one of
  // 2000 counts as 1200.
  return Layout{std::clamp<double>(insides->Document->width(), window.X, window.X * MOST_WINDOWS_ACROSS),
                double(std::clamp(insides->Document->height(), 0, HIGHEST_WEB_PAGE)), double(moved)};
}

std::optional<Bitmap> WebDocument::Paint(double top, double scale, int width, int height) {
  // Starts as opaque white, which shows wherever the page paints no background.
  Bitmap strip{width, height, std::vector<std::uint8_t>(std::size_t(width) * height * 4, 255)};
  cairo_surface_t* target = WebSurface::Wrap(strip);
  cairo_t* pen = cairo_create(target);
  // The scale comes first, so the shift below counts in the page's pixels: with `top` 100 and
  // `scale` 3, what lies at 103 lands in row 9.
  cairo_scale(pen, scale, scale);
  cairo_translate(pen, 0, -top);
  // The part to draw, in the page's pixels, with some to spare since fractions are cut off. For
  // `top` 100.5, a height of 300 and `scale` 3 it reaches from 99 to 202, while the strip ends at
  // 200.5.
  const litehtml::position part(0, int(top) - 1, int(std::ceil(width / scale)), int(height / scale) + 3);
  const bool isPainted =
      insides->Surface.Effort.Try([&] { insides->Document->draw(litehtml::uint_ptr(pen), 0, 0, &part); });
  // Try answers false instead of letting the broken work through, so the pen and its target are
  // freed in both cases.
  cairo_destroy(pen);
  cairo_surface_destroy(target);
  if (!isPainted) return std::nullopt;
  // Cairo's colours lie in memory the other way round, so this waits until the last stroke is
  // drawn.
  WebSurface::SwapRedAndBlue(strip);
  return strip;
}

void WebDocument::Rest() {
  insides->Surface.Effort.Rest();
}

std::string WebDocument::LinkAt(Vector2 point) {
  const int x = int(point.X), y = int(point.Y);
  litehtml::element::ptr element = insides->Document->root();
  // The search replaces the root with the innermost element at the point, or with null when
  // nothing is there, and then the loop below doesn't run.
  if (!element || !insides->Surface.Effort.Try([&] { element = element->get_element_by_point(x, y, x, y); }))
    return {};
  // The point mostly hits a word or a picture within the link, so the address is sought outwards,
  // and the nearest one counts.
  for (; element; element = element->parent())
    if (const char* target = element->get_attr("href")) return insides->Surface.Resolve(target);
  return {};
}

std::optional<double> WebDocument::FindAnchor(const std::string& id) {
  const litehtml::element::ptr root = insides->Document->root();
  bool isFound = false;
  // An empty name must not be sought, as it would match the first element without an id.
  const litehtml::element::ptr anchor = root && !id.empty() ? FindNamed(root, id, isFound) : nullptr;
  if (!isFound) return std::nullopt;
  // When nothing from the name on has a place, the end of the page is the nearest answer.
  return anchor ? anchor->get_placement().y : insides->Document->height();
}
}  // namespace Engine
