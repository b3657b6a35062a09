#include "engine/ui/web/WebEffort.h"

#include <algorithm>
#include <cstring>
#include <litehtml/el_anchor.h>
#include <litehtml/el_base.h>
#include <litehtml/el_body.h>
#include <litehtml/el_break.h>
#include <litehtml/el_div.h>
#include <litehtml/el_font.h>
#include <litehtml/el_image.h>
#include <litehtml/el_link.h>
#include <litehtml/el_para.h>
#include <litehtml/el_style.h>
#include <litehtml/el_table.h>
#include <litehtml/el_td.h>
#include <litehtml/el_title.h>
#include <litehtml/el_tr.h>

#include "engine/base/OnExit.h"

namespace Engine {
namespace {
constexpr std::chrono::seconds LONGEST_WEB_WORK{2};
constexpr int DEEPEST_WEB_STEP = 300;
constexpr long MOST_SPANNED_COLUMNS = 50;
constexpr std::size_t MOST_STYLED_BYTES = 32 << 20, BYTES_A_WORD = 600;

struct WebWorkBrokenOff {};

// What a text takes as the content of an element, since each of its words becomes another.
std::size_t BytesOfWords(std::string_view text) {
  return text.size() + BYTES_A_WORD * std::size_t(std::ranges::count_if(text, [](char letter) {
                         return letter == ' ' || letter == '\t' || letter == '\\';
                       }));
}
}  // namespace

class WebEffort::Style final : public litehtml::el_style {
 public:
  Style(const litehtml::document::ptr& document, WebEffort& effort) : el_style(document), effort(effort) {}

  bool appendChild(const litehtml::element::ptr& child) override {
    child->get_text(text);
    return true;
  }
  void parse_attributes() override {
    get_document()->add_stylesheet(effort.Styles.Tame(text).c_str(), nullptr, get_attr("media"));
  }

 private:
  WebEffort& effort;
  std::string text;
};

class WebEffort::Step {
 public:
  explicit Step(WebEffort& effort) : effort(effort) {
    if (effort.deadline &&
        (effort.depth >= DEEPEST_WEB_STEP || std::chrono::steady_clock::now() > *effort.deadline))
      throw WebWorkBrokenOff();
    ++effort.depth;
  }
  ~Step() { --effort.depth; }

 private:
  WebEffort& effort;
};

template <class Tag>
class WebEffort::Watched final : public Tag {
 public:
  Watched(const litehtml::document::ptr& document, WebEffort& effort) : Tag(document), effort(effort) {}

  int render(int x, int y, int width, bool isSecondPass) override {
    const Step step(effort);
    return Tag::render(x, y, width, isSecondPass);
  }
  void apply_stylesheet(const litehtml::css& sheet) override {
    const Step step(effort);
    Tag::apply_stylesheet(sheet);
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
    if (!isGenerated) return match;
    // The elements that ::before and ::after make aren't watched, so they get no variables.
    if (selector.m_style.find("var(") != std::string::npos) return litehtml::select_no_match;
    effort.Spend(BytesGeneratedBy(selector.m_style));
    return match;
  }
  const char* get_style_property(const char* name, bool isInherited, const char* otherwise) const override {
    const Step step(effort);
    // Each variable may name another ten times, and that one the next.
    const bool isVariable = std::string_view(name).starts_with("--");
    if (const char* value = isVariable ? this->m_style.get_property(name) : nullptr)
      effort.Spend(std::strlen(value));
    return Tag::get_style_property(name, isInherited, otherwise);
  }
  // A page that is a part of a table has no table around it, which litehtml would look for.
  void parse_styles(bool isAgain) override {
    Tag::parse_styles(isAgain);
    if (!this->have_parent() && this->m_display > litehtml::display_table)
      this->m_display = litehtml::display_block;
  }

  // The columns that a cell spans are limited, since each takes memory.
  void set_attr(const char* name, const char* value) override {
    if (!name || !value || std::string_view(name) != "colspan") return Tag::set_attr(name, value);
    const long columns = std::clamp(std::strtol(value, nullptr, 10), 1L, MOST_SPANNED_COLUMNS);
    Tag::set_attr(name, std::to_string(columns).c_str());
  }

 private:
  // What the words that ::before or ::after puts here take.
  std::size_t BytesGeneratedBy(const std::string& declarations) const {
    litehtml::style style;
    style.add(declarations.c_str(), nullptr, nullptr);
    const std::string_view content = style.get_property("content") ? style.get_property("content") : "";
    std::size_t bytes = BytesOfWords(content);
    if (content.find('(') != content.npos)  // it may repeat an attribute
      for (const auto& [name, value] : this->m_attrs) bytes += BytesOfWords(value);
    return bytes;
  }

  WebEffort& effort;
};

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
  if (tag == "img") return std::make_shared<Watched<el_image>>(document, *this);
  if (tag == "link") return std::make_shared<Watched<el_link>>(document, *this);
  if (tag == "p") return std::make_shared<Watched<el_para>>(document, *this);
  if (tag == "table") return std::make_shared<Watched<el_table>>(document, *this);
  if (tag == "td" || tag == "th") return std::make_shared<Watched<el_td>>(document, *this);
  if (tag == "title") return std::make_shared<Watched<el_title>>(document, *this);
  if (tag == "tr") return std::make_shared<Watched<el_tr>>(document, *this);
  return std::make_shared<Watched<html_tag>>(document, *this);
}

void WebEffort::Spend(std::size_t bytes) {
  spent += bytes;
  if (deadline && spent > MOST_STYLED_BYTES) throw WebWorkBrokenOff();
}

bool WebEffort::Try(const std::function<void()>& work) {
  spent = 0;
  deadline = std::chrono::steady_clock::now() + LONGEST_WEB_WORK;
  const OnExit relax([this] { deadline.reset(); });
  try {
    work();
    return true;
  } catch (const WebWorkBrokenOff&) {
    return false;
  }
}
}  // namespace Engine
