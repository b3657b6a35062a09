#include "engine/ui/web/WebLength.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <litehtml/litehtml.h>
#include <span>

#include "engine/base/math/Number.h"
#include "engine/base/text/Text.h"

namespace Engine {
namespace {
constexpr double LETTER = 16;             // pixels, since an element's own size isn't known yet
constexpr std::size_t LONGEST_SUM = 250;  // each bracket is sought from the end

std::size_t UnitOf(const std::string& word) {
  return std::min(word.find_first_not_of("+-.0123456789"), word.size());
}

// What can't be told is no number.
double ToPixels(const std::string& word, Vector2 window) {
  const double number = ParseNumber(word.substr(0, UnitOf(word))).value_or(NAN);
  const std::string unit = word.substr(UnitOf(word));
  if (unit.empty() || unit == "px") return number;
  if (unit == "em" || unit == "rem") return number * LETTER;
  if (unit == "ch" || unit == "ex") return number * LETTER / 2;
  if (litehtml::value_in_list(unit, "vw;dvw;svw;lvw;cqw;cqi;vi")) return number * window.X / 100;
  if (litehtml::value_in_list(unit, "vh;dvh;svh;lvh;cqh;cqb;vb")) return number * window.Y / 100;
  return NAN;
}

double ReadSum(const std::string& text, Vector2 window) {
  std::vector<std::string> words;
  litehtml::split_string(text, words, " \t\r\n", "*/");
  double sum = 0, product = 0;
  std::string sign = "+";
  for (const std::string& word : words) {
    const double size = ToPixels(word, window);
    if (litehtml::value_in_list(word, "+;-;*;/")) {
      sign = word;
    } else if (sign == "*" || sign == "/") {
      product *= sign == "*" ? size : 1 / size;
    } else {
      sum += std::exchange(product, sign == "-" ? -size : size);
    }
  }
  return sum + product;
}

double ReadFunction(const std::string& name, const std::string& text, Vector2 window) {
  std::vector<double> parts;
  for (const std::string& part : Split(text, ',')) parts.push_back(ReadSum(part, window));
  double least = parts.back(), most = parts.back();
  for (const double part : std::span(parts).subspan(name == "clamp")) {
    if (part < least || std::isnan(part)) least = part;  // which may be less than all others
    most = std::fmax(most, part);
  }
  if (name == "max") return most;
  if (name == "clamp") return std::fmax(parts[0], least);
  return name.empty() || name == "calc" || name == "min" ? least : NAN;
}

// Works out one bracket after the other, from the last, since none lies within that one.
std::string WorkOut(std::string sum, Vector2 window) {
  for (std::size_t open; (open = sum.rfind('(')) != sum.npos && open > 0;) {
    const std::size_t name = sum.find_last_of(" \t\r\n(,*/", open - 1) + 1, close = sum.find(')', open);
    if (close == sum.npos) break;
    const double size =
        ReadFunction(sum.substr(name, open - name), sum.substr(open + 1, close - open - 1), window);
    sum.replace(name, close + 1 - name, fmt::format("{:.3f}px", size));
  }
  return sum;
}
}  // namespace

std::string ReadWebLength(const std::string& word, Vector2 window) {
  const std::string plain = ToLower(word), unit = plain.substr(UnitOf(plain));
  if (unit == plain) {
    const bool isSum = word.ends_with(')') && word.size() <= LONGEST_SUM;
    const double size = isSum ? ToPixels(WorkOut(plain, window), window) : NAN;
    if (!std::isfinite(size)) return word;
    // A page may set what "rem" stands for.
    return plain.find("rem") == plain.npos ? fmt::format("{:.3f}px", size)
                                           : fmt::format("{:.3f}rem", size / LETTER);
  }
  if (unit.empty() || (unit != "ex" && litehtml::value_in_list(unit, css_units_strings))) return word;
  const double size = ToPixels(plain, window);
  return std::isfinite(size) ? fmt::format("{:.3f}px", size) : "";
}
}  // namespace Engine
