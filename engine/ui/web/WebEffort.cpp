/*
 * Makes litehtml's elements in a form that can be stopped while they work, and tames styles on
 * their way to them. MakeElement picks the class for a tag and wraps it in Watched, whose
 * overrides count their steps before they hand on to litehtml. Try runs a piece of work under an
 * Allowance of memory and time; a std::bad_alloc from within unwinds through litehtml and becomes
 * false. The depth, the steps and the time left are shared by all elements of the page without a
 * lock, so one thread at a time may work on it.
 */
#include "engine/ui/web/WebEffort.h"

#include <algorithm>
#include <litehtml/el_anchor.h>
#include <litehtml/el_base.h>
#include <litehtml/el_body.h>
#include <litehtml/el_break.h>
#include <litehtml/el_div.h>
#include <litehtml/el_font.h>
#include <litehtml/el_link.h>
#include <litehtml/el_para.h>
#include <litehtml/el_style.h>
#include <litehtml/el_table.h>
#include <litehtml/el_td.h>
#include <litehtml/el_title.h>
#include <litehtml/el_tr.h>
#include <utility>

#include "engine/base/Allowance.h"
#include "engine/base/OnExit.h"
#include "engine/base/math/Number.h"
#include "engine/base/text/Text.h"
#include "engine/ui/web/WebBox.h"
#include "engine/ui/web/WebColor.h"
#include "engine/ui/web/WebVariables.h"

namespace Engine {
namespace {
// The depth is shared by layout, styling and matching, so it limits how far they nest in one
// another, and with that the stack.
constexpr int DEEPEST_WEB_STEP = 300, STEPS_A_LOOK = 64;
// Honest pages take less, even those of little but tags, rules or words.
constexpr std::uint64_t LEAST_WEB_MEMORY = 48 << 20, WEB_MEMORY_A_BYTE = 350, MOST_WEB_MEMORY = 480 << 20;
constexpr long MOST_SPANNED_COLUMNS = 50, USUAL_FONT = 3, LARGEST_FONT = 7;
}  // namespace

// Gathers the text of a style tag and gives it to the document as a sheet, tamed first.
class WebEffort::Style final : public litehtml::el_style {
 public:
  Style(const litehtml::document::ptr& document, WebEffort& effort) : el_style(document), effort(effort) {}

  // The child itself isn't kept, only its text.
  bool appendChild(const litehtml::element::ptr& child) override {
    child->get_text(text);
    return true;
  }
  void parse_attributes() override {
    get_document()->add_stylesheet(effort.Styles.Tame(text).c_str(), nullptr, media.c_str());
  }
  void set_attr(const char* name, const char* value) override {
    if (std::string_view(name) == "media") media = WebStyles::TameMedia(value);
  }

 private:
  WebEffort& effort;
  std::string text, media;
};

// Lives as long as one call into litehtml, so that the depth falls again on each way out, also
// while an exception unwinds.
class WebEffort::Step {
 public:
  explicit Step(WebEffort& effort) : effort(effort) {
    // The depth is raised last. If one of the lines before throws, no destructor runs for this
    // object, and a raised depth would stay.
    effort.LookAtClock();
    if (effort.depth >= DEEPEST_WEB_STEP) throw std::bad_alloc();
    ++effort.depth;
  }
  ~Step() { --effort.depth; }

 private:
  WebEffort& effort;
};

template <class Tag>
class WebEffort::Watched final : public WebBox<Tag> {
  using Box = WebBox<Tag>;

 public:
  Watched(const litehtml::document::ptr& document, WebEffort& effort)
      : Box(document, effort.Styles.Window), effort(effort) {}

  int render(int x, int y, int width, bool isSecondPass) override {
    const Step step(effort);
    return Box::render(x, y, width, isSecondPass);
  }
  // Once for each z-index on the page.
  void draw_children(litehtml::uint_ptr pen, int x, int y, const litehtml::position* part,
                     litehtml::draw_flag what, int zIndex) override {
    effort.LookAtClock();
    Box::draw_children(pen, x, y, part, what, zIndex);
  }
  litehtml::element::ptr get_child_by_point(int x, int y, int left, int top, litehtml::draw_flag what,
                                            int zIndex) override {
    effort.LookAtClock();
    return Tag::get_child_by_point(x, y, left, top, what, zIndex);
  }
  // litehtml gives what stands in ":where(…)" a weight, and knows no layers: no heading in an article could
  // have its own colour, nor a button beside blue links.
  void apply_stylesheet(const litehtml::css& sheet) override {
    const Step step(effort);
    // Only the topmost element weighs the rules; it hands the weighed sheet down, so its children
    // take it as it is.
    if (this->have_parent()) return Tag::apply_stylesheet(sheet);
    // The copy shares its selectors with the original. Their marks are thus cut off once, and if
    // the sheet is applied again the weights still stand.
    litehtml::css weighed = sheet;
    for (const litehtml::css_selector::ptr& selector : weighed.selectors()) {
      std::string& style = selector->m_style;  // without its marks, which each element would keep
      if (style.starts_with(WebStyles::WEIGHT)) {
        // The mark holds a selector up to the first semicolon, and a spare selector works out its
        // weight. When the mark holds "h1 .a", the rule weighs as much as one tag and one class,
        // whatever its real selector says.
        litehtml::css_selector counted(nullptr, "");
        counted.parse(style.substr(0, style.find(';')).substr(WebStyles::WEIGHT.size()));
        counted.calc_specificity();
        selector->m_specificity = counted.m_specificity;
        style.erase(0, style.find(';') + 1);
      }
      // Comes second for two reasons: this mark shows at the front only after the weight's is cut
      // off, and the weight would overwrite the layer. `a` is compared before all else, so a layer
      // outdoes even an id.
      if (style.starts_with(WebStyles::OWN_LAYER)) {
        selector->m_specificity.a = int(std::strtol(&style[WebStyles::OWN_LAYER.size()], nullptr, 10));
        style.erase(0, style.find(';') + 1);
      }
    }
    // litehtml applies the rules in the order of the list and lets later ones win, so new weights
    // need a new order.
    weighed.sort_selectors();
    Tag::apply_stylesheet(weighed);
  }
  using Tag::select;
  // Each ":not(…)" within another calls this once more.
  int select(const litehtml::css_element_selector& selector, bool withPseudo) override {
    const Step step(effort);
    return Tag::select(selector, withPseudo);
  }
  int select(const litehtml::css_selector& selector, bool withPseudo) override {
    const Step step(effort);
    const int match = Tag::select(selector, withPseudo);
    const bool isGenerated = match & (litehtml::select_match_with_before | litehtml::select_match_with_after);
    // The elements that ::before and ::after make aren't watched, so they get no variables.
    return isGenerated && WebVariables::AreUsedIn(selector.m_style) ? litehtml::select_no_match : match;
  }
  // Any rule may set a variable, so the first that uses one waits for the last, with all between them.
  void add_style(const std::string& declarations, const std::string& base) override {
    // Of "color: red", a colour from a variable and "color: blue", the first is added at once and
    // the others wait. They are added in turn later, so blue still wins.
    if (waiting.empty() && !WebVariables::AreUsedIn(declarations)) return Tag::add_style(declarations, base);
    // Only addresses are kept, so both strings must live until AddWaiting has run.
    waiting.emplace_back(&declarations, &base);
  }
  void parse_styles(bool isAgain) override {
    const Step step(effort);
    auto own = this->m_attrs.extract("style");  // or litehtml would add it as well
    const std::string noBase;
    // The element's own style comes after those of the sheets, so that it wins. It may only be
    // queued here, which is why `own` and `noBase` must outlive AddWaiting.
    if (own) add_style(own.mapped(), noBase);
    // Must come before the line below, which reads the values that the added styles have set.
    AddWaiting();
    Box::parse_styles(isAgain);
    // Put back for the next time the styles are parsed. Without a style attribute this does
    // nothing.
    this->m_attrs.insert(std::move(own));
  }
  void set_attr(const char* name, const char* value) override {
    // A missing name or value matches none of the cases and goes to litehtml unchanged.
    const std::string_view which = name && value ? name : "";
    if (which == "colspan") {  // each column takes memory
      // "1000" becomes 50, and "0" or a word becomes 1.
      const long columns = std::clamp(std::strtol(value, nullptr, 10), 1L, MOST_SPANNED_COLUMNS);
      Tag::set_attr(name, std::to_string(columns).c_str());
    } else if (which == "size" && (*value == '+' || *value == '-')) {  // a font's, from the usual
      // "+1" gives 4, "-5" is held at -2 and gives 1, and "+9" gives 7.
      const long step =
          std::clamp(std::strtol(value, nullptr, 10), 1 - USUAL_FONT, LARGEST_FONT - USUAL_FONT);
      Tag::set_attr(name, std::to_string(USUAL_FONT + step).c_str());
    } else if (which == "class") {
      Tag::set_attr(name, WebStyles::TameClass(value).c_str());
    } else if (which == "style") {
      Tag::set_attr(name, effort.Styles.TameDeclarations(value).c_str());
    } else if (litehtml::value_in_list(std::string(which), "color;bgcolor;text;link")) {
      // "ff0000" fails at first and is then read as "#ff0000". If both fail, the attribute is left
      // out, as litehtml would take it for black.
      std::optional<std::string> color = ReadWebColor(value);
      if (!color) color = ReadWebColor('#' + std::string(value));  // old pages leave it out
      if (color) Tag::set_attr(name, color->c_str());
    } else if (which == "media") {
      Tag::set_attr(name, WebStyles::TameMedia(value).c_str());
    } else {
      Tag::set_attr(name, value);
    }
  }

 private:
  void AddWaiting() {
    if (waiting.empty()) return;
    WebVariables variables(*this);
    // All variables are gathered before any is used, so a rule may use one that a later rule sets.
    for (const auto& [declarations, base] : waiting) variables.AddFrom(*declarations);
    // The list is emptied first, but lives on until the loop ends. This calls the tag's own
    // add_style, since the one above would put the styles back into the queue.
    for (const auto& [declarations, base] : std::exchange(waiting, {}))
      Tag::add_style(effort.Styles.TameDeclarations(*declarations, &variables), *base);
  }

  // Declarations and the address of their sheet, both kept by the page.
  std::vector<std::pair<const std::string*, const std::string*>> waiting;
  WebEffort& effort;
};

// Tags are compared as they stand, so they must come in small letters. Those without a class of
// their own become plain elements, watched as well.
litehtml::element::ptr WebEffort::MakeElement(std::string_view tag, const litehtml::document::ptr& document) {
  using namespace litehtml;
  if (tag == "script") return nullptr;  // only text, which is never laid out
  if (tag == "style") return std::make_shared<Style>(document, *this);
  if (tag == "a") return std::make_shared<Watched<el_anchor>>(document, *this);
  if (tag == "base") return std::make_shared<Watched<el_base>>(document, *this);
  if (tag == "body") return std::make_shared<Watched<el_body>>(document, *this);
  if (tag == "br") return std::make_shared<Watched<el_break>>(document, *this);
  if (tag == "div") return std::make_shared<Watched<el_div>>(document, *this);
  if (tag == "font") return std::make_shared<Watched<el_font>>(document, *this);
  if (tag == "img") return std::make_shared<Watched<WebImage>>(document, *this);
  if (tag == "link") return std::make_shared<Watched<el_link>>(document, *this);
  if (tag == "p") return std::make_shared<Watched<el_para>>(document, *this);
  if (tag == "table") return std::make_shared<Watched<el_table>>(document, *this);
  if (tag == "td" || tag == "th") return std::make_shared<Watched<el_td>>(document, *this);
  if (tag == "title") return std::make_shared<Watched<el_title>>(document, *this);
  if (tag == "tr") return std::make_shared<Watched<el_tr>>(document, *this);
  return std::make_shared<Watched<html_tag>>(document, *this);
}

// Looking each time would take a third of all time.
void WebEffort::LookAtClock() {
  // The count runs on from one piece of work to the next, and its wrapping round doesn't disturb
  // the rhythm, since 64 divides its range.
  if (++steps % STEPS_A_LOOK == 0) Allowance::Check();
}

bool WebEffort::Try(const std::function<void()>& work) {
  const auto begun = std::chrono::steady_clock::now();
  // Takes off the time however the work ends. The time carries over: a parse of 1.5 seconds leaves
  // the layout half a second, and only Rest gives it all back.
  const OnExit count([&] { left -= std::chrono::steady_clock::now() - begun; });
  // The memory, unlike the time, is granted anew for each piece of work. A page of 100,000 bytes
  // gets about 85 million, and the limit is reached at about 1.3 million bytes of page.
  const Allowance allowance(std::min(LEAST_WEB_MEMORY + WEB_MEMORY_A_BYTE * PageBytes, MOST_WEB_MEMORY),
                            begun + left);
  try {
    work();
    return true;
  } catch (const std::bad_alloc&) {
    return false;
  }
}
}  // namespace Engine
