/*
 * Turns an address or a given HTML text into a laid-out page and paints the part in view. A visit
 * goes through GoTo to Open, which fetches the text and its style sheets and hands the finished
 * document to SetDocument for layout. Pictures come later and only mark the page as outdated:
 * OnLateFrame then lays it out again and paints the missing strips, which Draw shows. A load may
 * be replaced during any wait, so its tasks ask their Run before they touch the document again.
 * The document counts in web pixels, the scene in units, the strips in screen pixels.
 */
#include "engine/ui/web/WebPage.h"

#include <cmath>
#include <unicode/unistr.h>
#include <unicode/ustring.h>

#include "engine/base/Queue.h"
#include "engine/base/text/Text.h"
#include "engine/device/Http.h"
#include "engine/draw/Painter.h"
#include "engine/draw/pictures/PictureSize.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Screen.h"
#include "engine/ui/controls/ScrollArea.h"
#include "engine/ui/web/WebDocument.h"

namespace Engine {
COMPONENT(WebPage, BASE(Visual))

namespace {
constexpr double UNITS_A_WEB_PIXEL = 1.25;  // a page's usual letters are as large as ours
constexpr int STRIP_PIXELS = 256;
constexpr std::size_t LARGEST_PAGE = 2 << 20, LARGEST_PICTURE = 16 << 20;
// Each loader holds its file until it is unpacked, so a page's waiting files take 4 * 16 MiB = 64
// MiB at most.
constexpr int PICTURES_AT_ONCE = 4;
constexpr std::size_t MOST_STRAY_ZEROS = 9;  // a file that is no text has more

std::string WithoutAnchor(const std::string& address) {
  return address.substr(0, address.find('#'));
}

// Only https addresses are fetched for a page: Http would read files too.
Task<Http::Answer> FetchForPage(std::string address, std::size_t largest, std::stop_token token) {
  if (!WebPage::CanLoad(address))
    co_return Http::Answer::Failed(Http::Result::NoConnection, "This is no https address");
  co_return co_await Http::Send({.Address = WithoutAnchor(address), .Largest = largest}, std::move(token));
}

// What a header or the beginning of a page names. Empty when it names none.
std::string FindCharset(std::string_view text) {
  // A header of `text/html; charset="UTF-8"` gives "utf-8".
  const std::optional<TextRange> name = Find(text, "charset=");
  if (!name) return {};
  text.remove_prefix(name->End);
  // Without the min, a text that ends after the quotes would remove npos letters, which is
  // undefined.
  text.remove_prefix(std::min(text.find_first_not_of("\"' "), text.size()));
  return ToLower(text.substr(0, text.find_first_of("\"' ;/>")));
}

bool IsUtf8(const std::string& bytes) {
  UErrorCode error = U_ZERO_ERROR;
  // With no room for a result ICU only measures, and reports an overflow even for good text. So
  // only the error for invalid letters counts.
  u_strFromUTF8(nullptr, 0, nullptr, bytes.data(), std::int32_t(bytes.size()), &error);
  return error != U_INVALID_CHAR_FOUND;
}

std::string ToUtf8(std::string bytes, std::string_view type) {
  constexpr std::size_t HEAD = 1024;
  // The header goes before what the page says of itself, which is looked for in the first 1024
  // bytes alone.
  std::string charset = FindCharset(type);
  if (charset.empty()) charset = FindCharset(std::string_view(bytes).substr(0, HEAD));
  // A page that names UTF-16 in plain letters isn't written in it.
  const bool isPlain = charset.starts_with("utf-16") && bytes.find('\0') == bytes.npos;
  if (charset == "utf-8" || isPlain || (charset.empty() && IsUtf8(bytes))) return bytes;
  // As all browsers do, for its quotation marks.
  if (charset.empty() || charset == "iso-8859-1") charset = "windows-1252";
  const icu::UnicodeString text(bytes.data(), std::int32_t(bytes.size()), charset.c_str());
  // ICU makes the text bogus when it doesn't know the charset's name. The bytes then go on as they
  // came.
  if (text.isBogus()) return bytes;
  // toUTF8String appends, so the old bytes must go first.
  bytes.clear();
  return text.toUTF8String(bytes);
}

// Fetches a page or a style sheet.
Task<Http::Answer> FetchText(std::string address, std::stop_token token) {
  Http::Answer answer = co_await FetchForPage(std::move(address), LARGEST_PAGE, std::move(token));
  if (answer.Kind != Http::Result::Success) co_return answer;
  // This comes before the zeros are counted: in UTF-16 every plain letter has one, and a good page
  // would be refused.
  answer.Bytes = ToUtf8(std::move(answer.Bytes), answer.Type);
  // The parser measures its text with strlen, so a zero left in would end the page there. Up to
  // nine are dropped; with ten the page fails.
  if (std::erase(answer.Bytes, '\0') > MOST_STRAY_ZEROS)
    co_return Http::Answer::Failed(Http::Result::Unreadable, "This is no page");
  co_return answer;
}

// The addresses of what a sheet imports. It stands before all rules.
std::vector<std::string> FindImports(const std::string& sheet, const std::string& address) {
  constexpr std::size_t HEAD = 10'000;
  // Without a brace `find` gives npos, and the min leaves the first 10,000 bytes.
  const std::string head = sheet.substr(0, std::min(sheet.find('{'), HEAD));
  if (!Contains(head, "@import")) return {};
  // A page of nothing but this head lets WebDocument find the imports and their addresses, as it
  // does for real pages.
  return WebDocument("<style>" + head, address, {}).GetWantedSheets();
}

// Fetches a page's style sheets with what they import, and leaves out those that don't come.
Task<WebDocument::Sheets> FetchSheets(std::vector<std::string> addresses, std::stop_token token) {
  std::vector<Task<Http::Answer>> fetches;
  WebDocument::Sheets sheets;
  // The list grows while it is walked, hence the index. All addresses known so far are fetched
  // side by side, but awaited in order; the imports of a sheet join the end and start in the next
  // round. As an address that is listed already isn't added, sheets that import each other don't
  // go round in circles.
  for (std::size_t i = 0; i < addresses.size(); ++i) {
    while (fetches.size() < addresses.size()) fetches.push_back(FetchText(addresses[fetches.size()], token));
    const Http::Answer sheet = co_await fetches[i];
    if (sheet.Kind != Http::Result::Success) continue;
    sheets[addresses[i]] = sheet.Bytes;
    for (const std::string& import : FindImports(sheet.Bytes, addresses[i]))
      if (addresses.size() < WebDocument::MOST_SHEETS && std::ranges::count(addresses, import) == 0)
        addresses.push_back(import);
  }
  co_return sheets;
}

std::string AnchorOf(const std::string& address) {
  const std::size_t mark = address.find('#');
  return mark == std::string::npos ? "" : UnescapeUrl(address.substr(mark + 1));
}
}  // namespace

// ---- The history

bool WebPage::CanLoad(const std::string& address) {
  static constexpr std::string_view SCHEME = "https://";
  return ToLower(address).starts_with(SCHEME) && Http::ReadAddress(address);
}

void WebPage::Load(std::string address) {
  Add({std::move(address)});
}

// As the visit has its Html, Open fetches no page, and the name only serves as its address.
void WebPage::Load(std::string name, std::string html) {
  Add({std::move(name), std::move(html)});
}

void WebPage::Add(Visit visit) {
  // Drops the visits ahead: with four visits and place 1, two stay, the new one becomes the third,
  // and GoTo(2) opens it. `place` is left to GoTo, which first notes there how far the old page
  // was scrolled.
  history.resize(size_t(place + 1));
  history.push_back(std::move(visit));
  GoTo(place + 1);
}

void WebPage::GoBack() {
  if (CanGoBack()) GoTo(place - 1);
}

void WebPage::GoForward() {
  if (CanGoForward()) GoTo(place + 1);
}

void WebPage::GoTo(int index) {
  // Must come before `place` changes. While a page still loads there is no document, and the depth
  // noted earlier is kept. After Clear there is none either, so place -1 is never used as an index
  // here.
  if (document) history[size_t(place)].Scrolled = GetScrolled();
  const bool isSamePage =
      document && WithoutAnchor(history[size_t(index)].Address) == WithoutAnchor(GetAddress());
  place = index;
  // Only the anchor differs: the document stays, and so does its run, which may still be fetching
  // pictures. Neither Started nor Loaded is raised.
  if (isSamePage) return ScrollTo(history[size_t(place)].Scrolled.value_or(0));
  SetDocument(nullptr);
  // Open gets a copy of the visit, since the history may change while it waits.
  Forget(Open(history[size_t(place)], loading.Begin()));
}

void WebPage::Clear() {
  loading.Forget();
  history.clear();
  place = -1;
  SetDocument(nullptr);
}

std::string WebPage::GetTitle() const {
  return document ? document->GetTitle() : "";
}

// ---- Loading

Task<> WebPage::Open(Visit visit, Latest::Run run, int redirects, std::chrono::nanoseconds taken) {
  Started.Raise(visit.Address);
  if (!visit.Html) {
    Http::Answer answer = co_await FetchText(visit.Address, run.Token());
    // After a wait another load may have begun, or this object may be gone. While the run is
    // current, `place` still means this visit.
    if (!run.IsCurrent() || IsGone()) co_return;
    if (answer.Kind != Http::Result::Success) co_return Failed.Raise(answer.Error);
    // Kept in this copy alone: the history holds no text of fetched pages, so going back to one
    // from another page fetches it again.
    visit.Html = std::move(answer.Bytes);
    // The request went out without the anchor, so it is put back unless the server's address
    // brings its own.
    if (!Contains(answer.Address, "#"))
      answer.Address += visit.Address.substr(WithoutAnchor(visit.Address).size());
    if (CanLoad(answer.Address)) history[size_t(place)].Address = visit.Address = answer.Address;
  }
  const auto begun = std::chrono::steady_clock::now();
  // Read without sheets at first, only to learn where the page leads and which sheets it wants.
  auto read = std::make_shared<WebDocument>(*visit.Html, visit.Address, GetWindow() / UNITS_A_WEB_PIXEL,
                                            WebDocument::Sheets(), taken);
  // A page that leads to itself is shown; following it would load it forever.
  if (const std::string next = read->GetNext();
      CanLoad(next) && WithoutAnchor(next) != WithoutAnchor(visit.Address)) {
    if (redirects == Http::MOST_REDIRECTS) co_return Failed.Raise("The page leads on without end");
    // Replaces the visit instead of adding one, or going back would land on the page that leads on
    // again.
    visit = history[size_t(place)] = {next};
    read.reset();  // or all pages of the way would be in memory
    taken += std::chrono::steady_clock::now() - begun;
    co_return co_await Open(std::move(visit), run, redirects + 1, taken);
  }
  if (!read->GetWantedSheets().empty()) {
    WebDocument::Sheets sheets = co_await FetchSheets(read->GetWantedSheets(), run.Token());
    if (!run.IsCurrent() || IsGone()) co_return;
    // Sheets are given only when a document is made, so the page is read a second time. The window
    // is asked again, as it may have changed during the wait.
    read = std::make_shared<WebDocument>(*visit.Html, visit.Address, GetWindow() / UNITS_A_WEB_PIXEL,
                                         std::move(sheets), taken);
  }
  // Here GiveUp has raised Failed already, so Loaded must not follow.
  if (!SetDocument(read)) co_return;
  // Set when the reader comes back to a visit; a new one starts at its anchor, or at the top.
  if (visit.Scrolled) {
    ScrollBack();
  } else {
    ScrollTo(DepthOf(visit.Address));
  }
  for (int i = 0; i < PICTURES_AT_ONCE; ++i) Forget(FetchPictures(run));
  Loaded.Raise(visit.Address);
}

// Several of these share the page's pictures, so that only so many files are in memory at once.
Task<> WebPage::FetchPictures(Latest::Run run) {
  // The index moves on before the wait, so no two loaders take the same picture. The run is asked
  // first, because `document` is null once the page has been given up.
  while (run.IsCurrent() && asked < document->GetWantedPictures().size())
    co_await FetchPicture(document->GetWantedPictures()[asked++], run);
}

Task<> WebPage::FetchPicture(std::string address, Latest::Run run) {
  Http::Answer answer = co_await FetchForPage(address, LARGEST_PICTURE, run.Token());
  if (answer.Kind != Http::Result::Success) co_return;
  // Takes the latest task as its former and becomes the latest itself, which makes a chain in the
  // order in which the files arrive.
  const Task<> own = Unpack(unpacking, std::move(address), std::move(answer.Bytes), run);
  unpacking = own;
  co_await own;
}

// One picture after the other, so that each finds the room that those before have left.
Task<> WebPage::Unpack(AnyTask former, std::string address, std::string bytes, Latest::Run run) {
  if (!former.IsDone()) co_await Outcome{former};
  const int widest = std::max(1, int(std::ceil(laidFor.X * pixelsPerUnit)));
  // Asked only after the former picture is in place, and before unpacking, so that a picture too
  // large never takes its memory.
  if (!run.IsCurrent() || !document->HasRoomFor(UnpackedBytes(bytes, widest))) co_return;
  // Must be found before `bytes` is moved into the background work.
  const std::string lane = LaneForPicture(bytes);
  std::optional<WebDocument::Picture> picture = co_await Background(
      [bytes = std::move(bytes), widest] { return WebDocument::ReadPicture(bytes, widest); }, lane);
  if (!picture || !run.IsCurrent()) co_return;
  document->SetPicture(address, std::move(*picture));
  // No layout here: OnLateFrame makes one for all pictures that came until it is due.
  hasNewPictures = true;
}

bool WebPage::SetDocument(std::shared_ptr<WebDocument> value) {
  document = std::move(value);
  // Both belong to the former document: the count of pictures asked for, and the place that Lay
  // would scroll back to.
  asked = 0;
  returnedTo.reset();
  return Lay();
}

// ---- Links

std::string WebPage::LinkAt(Vector2 pixel) const {
  if (!document) return {};
  const Box area = GetArea();
  const Vector2 point = GetObject()->Get<Rectangle>()->FromScreen(pixel);
  // The scene counts upwards, the document down from its top. With the left edge at -400 and the
  // top at 300, the point (-300, 175) becomes (100, 125) units, or (80, 100) web pixels.
  return document->LinkAt(Vector2{point.X - area.Left(), area.Top() - point.Y} / UNITS_A_WEB_PIXEL);
}

void WebPage::OnClick(PointerEvent& event) {
  if (const std::string link = event.Dragging ? "" : LinkAt(event.Position); !link.empty()) Follow(link);
}

void WebPage::Follow(const std::string& link) {
  // The same address makes no new visit.
  if (link == GetAddress()) return ScrollTo(DepthOf(link));
  // Comes before CanLoad, since a page shown from a text may have a name that isn't https, and its
  // anchors would end up in Hooked. The Html goes along so that such a page can be opened again
  // later.
  if (WithoutAnchor(link) == WithoutAnchor(GetAddress()))
    return Add({link, history[size_t(place)].Html, DepthOf(link)});
  if (CanLoad(link)) return Load(link);
  Hooked.Raise(link);
}

// ---- Layout and drawing

Ref<ScrollArea> WebPage::GetScrollArea() const {
  return GetObject()->GetAbove<ScrollArea>(Inactive::Too);
}

Vector2 WebPage::GetWindow() const {
  return GetScrollArea()->GetObject()->Get<Rectangle>()->GetSize();
}

double WebPage::DepthOf(const std::string& address) const {
  return document->FindAnchor(AnchorOf(address)).value_or(0) * UNITS_A_WEB_PIXEL;
}

double WebPage::GetScrolled() const {
  // The scroll area is at 1 on top and at 0 at the end. A page of 3000 units in a window of 1000,
  // at 0.75, is scrolled by 0.25 * 2000 = 500.
  return std::max(0., (1 - GetScrollArea()->GetAt().Y) * (GetArea().Height - GetWindow().Y));
}

void WebPage::ScrollTo(double top) {
  const double way = GetObject()->Get<Rectangle>()->GetHeight() - GetWindow().Y;
  // ScrollBack sets this again afterwards; any other jump ends the return.
  returnedTo.reset();
  GetScrollArea()->Halt();
  // The reverse of GetScrolled: 500 of 2000 gives 0.75. Depths beyond the end stop there, and a
  // page no longer than the window stays at its top, without a division by zero.
  GetScrollArea()->SetAt({0, way > 0 ? 1 - std::min(top / way, 1.) : 1});
}

// Without its pictures the page may be shorter than it was when the reader left it.
void WebPage::ScrollBack() {
  ScrollTo(history[size_t(place)].Scrolled.value_or(0));
  // Notes the depth reached, not the one wanted. If the reader left at 3000 and the page only
  // allows 2000 yet, 2000 is kept; while he stays there, each Lay tries for 3000 again.
  returnedTo = GetScrolled();
}

bool WebPage::Lay() {
  const auto begun = std::chrono::steady_clock::now();
  // Must be read before the new size is set, since it follows from the height.
  const double top = GetScrolled();
  laidFor = GetWindow();
  pixelsPerUnit = Screen::GetPixelsPerUnit();
  hasNewPictures = false;
  const auto layout =
      document ? document->Lay(laidFor / UNITS_A_WEB_PIXEL, top / UNITS_A_WEB_PIXEL) : WebDocument::Layout();
  const auto [width, height, moved] = layout.value_or(WebDocument::Layout());
  const Ref<Rectangle> rectangle = GetObject()->Get<Rectangle>();
  rectangle->SetSize(
      {std::max(width * UNITS_A_WEB_PIXEL, laidFor.X), std::max(height * UNITS_A_WEB_PIXEL, laidFor.Y)});
  if (returnedTo && std::abs(top - *returnedTo) < 1) {
    ScrollBack();
  } else {  // the reader stays at the same words, even while the page glides
    // Moves the rectangle rather than calling ScrollTo, which would halt the glide.
    rectangle->SetPosition(rectangle->GetPosition() + Vector2{0, moved * UNITS_A_WEB_PIXEL});
  }
  strips.clear();
  Redraw();
  const std::chrono::duration<double> took = std::chrono::steady_clock::now() - begun;
  // The next layout for pictures waits ten times as long as this one took: 0.5 seconds after one
  // of 0.05. So a heavy page still leaves time for frames.
  picturesDue = RealTime() + 10 * took.count();
  return layout || GiveUp();
}

bool WebPage::GiveUp() {
  // Ends the run before the document goes, as the picture tasks rely on it. SetDocument(nullptr)
  // can't lead back here: without a document Lay has an empty layout, which counts as a success.
  loading.Forget();
  SetDocument(nullptr);
  Failed.Raise("The page asks too much to be shown");
  return false;
}

// Pictures come one after another: those of a while share a layout.
bool WebPage::IsLaid() const {
  return laidFor == GetWindow() && pixelsPerUnit == Screen::GetPixelsPerUnit() &&
         !(hasNewPictures && RealTime() >= picturesDue);
}

// A page may be of any length: only the strips in view are painted.
void WebPage::OnLateFrame() {
  if (!document || (!IsLaid() && !Lay()) || laidFor.X <= 0) return;
  const double strip = STRIP_PIXELS / pixelsPerUnit, top = GetScrolled();
  // One strip more on each side is ready for scrolling. With 2 pixels per unit a strip is 128
  // units high; at depth 1000 in a window of 600, strips 6 to 13 are kept.
  const int first = std::max(0, int(top / strip) - 1), last = int((top + laidFor.Y) / strip) + 1;
  std::erase_if(strips, [&](const auto& entry) { return entry.first < first || entry.first > last; });
  // Cuts what is painted already off both ends: with 6 to 12 there, only 13 is left to paint.
  int from = first, to = last;
  while (from <= to && strips.contains(from)) ++from;
  while (from <= to && strips.contains(to)) --to;
  // When painting fails the document is gone, so Rest is not reached.
  if (from > to || PaintStrips(from, to)) document->Rest();
}

// All at once, since each painting goes through the whole page.
bool WebPage::PaintStrips(int from, int to) {
  const int width = int(std::ceil(GetArea().Width * pixelsPerUnit));
  const double scale = pixelsPerUnit * UNITS_A_WEB_PIXEL;
  // The top is given in web pixels: with 2 pixels per unit the scale is 2.5, and strip 6 begins at
  // 6 * 256 / 2.5 = 614.4.
  const std::optional<Bitmap> painted =
      document->Paint(from * STRIP_PIXELS / scale, scale, width, (to - from + 1) * STRIP_PIXELS);
  if (!painted) return GiveUp();
  // Four bytes a pixel. The rows lie one after another, so each strip is one unbroken piece of the
  // painting.
  const std::size_t bytes = std::size_t(width) * STRIP_PIXELS * 4;
  for (auto pixels = painted->Pixels.begin(); from <= to; ++from, pixels += std::ptrdiff_t(bytes))
    strips[from] = Texture::Make(Bitmap{width, STRIP_PIXELS, {pixels, pixels + std::ptrdiff_t(bytes)}});
  Redraw();
  return true;
}

void WebPage::Draw(Painter& painter) {
  const Box area = GetArea();
  const double height = STRIP_PIXELS / pixelsPerUnit;
  for (const auto& [number, texture] : strips) {
    // The width comes from the texture, which was rounded up to whole pixels; the area's own width
    // would squeeze it and blur the letters.
    const double left = area.Left(), right = left + texture->GetWidth() / pixelsPerUnit;
    const double top = area.Top() - number * height, bottom = top - height;
    painter.DrawQuad({{{left, bottom}, {right, bottom}, {right, top}, {left, top}}}, texture, WHITE);
  }
}
}  // namespace Engine
