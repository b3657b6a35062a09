#include "app/ui/popups/Hyperlinks.h"

#include "app/Corvid.h"
#include "engine/base/text/Format.h"

namespace Corvid {
namespace {
using std::string_view;
constexpr string_view LINK_BEGIN = "<link=\"", LINK_END = "</link>";

bool IsLower(char c) {
  return c >= 'a' && c <= 'z';
}
// A letter or digit takes one byte or two, anything else counts 0. Letters from "À" on count too: "jürgen" is
// one word.
size_t MeasureLetter(string_view text, size_t at) {
  static constexpr unsigned char FIRST_LEAD = 0xC3, LAST_LEAD = 0xDF;
  const char c = text[at];
  if (IsLower(c) || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_') return 1;
  const auto lead = static_cast<unsigned char>(c);
  return lead >= FIRST_LEAD && lead <= LAST_LEAD && at + 1 < text.size() ? 2 : 0;
}
bool IsOneOf(char c, string_view signs) {
  return signs.find(c) != signs.npos;
}

// A run consists of letters, digits and the given signs; the answer is the place behind it.
size_t EndOfRun(string_view text, size_t from, string_view signs) {
  while (from < text.size()) {
    const size_t length = IsOneOf(text[from], signs) ? 1 : MeasureLetter(text, from);
    if (length == 0) break;
    from += length;
  }
  return from;
}

// Each of these functions answers the length of its kind of link at the start of the text, or 0.

size_t MeasureLink(string_view text) {
  const size_t end = text.starts_with(LINK_BEGIN) ? text.find(LINK_END) : text.npos;
  return end == text.npos ? 0 : end + LINK_END.size();
}

size_t MeasureWebAddress(string_view text) {
  if (!text.starts_with("http://") && !text.starts_with("https://") && !text.starts_with("ftp://")) return 0;
  const size_t host = text.find("//") + 2, dot = EndOfRun(text, host, "-");
  if (dot == host || !text.substr(dot).starts_with('.') || EndOfRun(text, dot + 1, "-") == dot + 1) return 0;
  size_t end = EndOfRun(text, dot, "-.,@?^=%&;:/~+#");
  while (IsOneOf(text[end - 1], ".,:")) --end;  // closing signs belong to the sentence
  return end;
}

constexpr string_view MAILBOX_SIGNS = "!#$%&'*+./=?`{|}~^-";

size_t MeasureMailAddress(string_view text) {
  static constexpr size_t SHORTEST_ENDING = 2, LONGEST_ENDING = 6;
  const size_t at = EndOfRun(text, 0, MAILBOX_SIGNS);
  if (!text.substr(at).starts_with('@')) return 0;
  for (size_t dot = EndOfRun(text, at + 1, ".-") - 1; dot > at + 1; --dot) {
    if (text[dot] != '.') continue;
    const string_view ending = text.substr(dot + 1, EndOfRun(text, dot + 1, "") - dot - 1);
    if (ending.size() >= SHORTEST_ENDING && ending.size() <= LONGEST_ENDING &&
        std::ranges::all_of(ending, IsLower))
      return dot + 1 + ending.size();
  }
  return 0;
}
}  // namespace

std::string ProcessHyperlinks(std::string_view text, std::string_view linkTemplate) {
  std::string result;
  size_t mailFrom = 0;  // a word that was no mailbox from its first letter on is none from a later one
  for (size_t at = 0; at < text.size();) {
    const string_view rest = text.substr(at);
    const size_t link = MeasureLink(rest);
    size_t length = link > 0 ? link : MeasureWebAddress(rest);
    if (length == 0 && at >= mailFrom && MeasureLetter(text, at) > 0) {
      length = MeasureMailAddress(rest);
      mailFrom = EndOfRun(text, at, MAILBOX_SIGNS);
    }
    if (length == 0) {
      result += text[at++];
      continue;
    }
    const std::string found(rest.substr(0, length));
    result += Format(linkTemplate, link > 0 ? found : Format("<link=\"{0}\">{0}</link>", found));
    at += length;
  }
  return result;
}
}  // namespace Corvid
