/*
 * Works out lengths that litehtml can't read, such as sums, "min(…)" or shares of the window, and
 * writes them as plain "px" or "rem". ReadWebLength hands back at once what litehtml knows and
 * gives the rest to SumReader, which eats the text from the front. What can't be told becomes NAN,
 * which spreads through sums and products, while the functions that choose among sizes pass over
 * it.
 */
#include "engine/ui/web/WebLength.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <fmt/format.h>
#include <litehtml/litehtml.h>

#include "engine/base/text/Text.h"

namespace Engine {
namespace {
constexpr double LETTER = 16;             // pixels, since an element's own size isn't known yet
constexpr std::size_t LONGEST_SUM = 250;  // or brackets in one another would go too deep

// Works out what is written in small letters without blanks. What only the layout can tell is no number.
class SumReader {
 public:
  SumReader(std::string_view text, Vector2 window) : rest(text), window(window) {}

  double Read() {
    // `product` is held back until a plus or minus comes, so that times and divide bind first:
    // "10px+2*3px" puts 10 into the sum, makes the product 6 and gives 16. After a minus the part
    // is negated before it is multiplied.
    double sum = 0, product = ReadPart();
    while (true)
      if (Takes('*'))
        product *= ReadPart();
      else if (Takes('/'))
        product /= ReadPart();
      else if (Takes('+'))
        sum += std::exchange(product, ReadPart());
      else if (Takes('-'))
        sum += std::exchange(product, -ReadPart());
      else
        return sum + product;
  }

 private:
  double ReadPart() {
    double number = NAN;
    // Where no number stands, this leaves NAN in place and takes nothing. The "e" of "1em" isn't
    // read as an exponent, since no digit follows it.
    const char* const end = std::from_chars(rest.data(), rest.data() + rest.size(), number).ptr;
    rest.remove_prefix(std::size_t(end - rest.data()));
    const std::string word(rest.substr(0, rest.find_first_not_of("abcdefghijklmnopqrstuvwxyz%")));
    rest.remove_prefix(word.size());
    return Takes('(') ? ReadFunction(word) : number * PixelsOf(word);
  }

  // Of several sizes, those that can't be told are passed over.
  double ReadFunction(const std::string& name) {
    std::vector<double> sizes = {Read()};
    while (Takes(',')) sizes.push_back(Read());
    // A bracket left open at the end is let pass.
    Takes(')');
    // "clamp(16px,4vw,24px)" in a window 500 wide gives 20. If the middle can't be told, the
    // lowest size is taken.
    if (name == "clamp" && sizes.size() == 3) return std::fmax(sizes[0], std::min(sizes[1], sizes[2]));
    // fmin and fmax pass over NAN, so it serves as an empty start: "min(100%,600px)" gives 600. A
    // lone size, as in "calc(…)", comes out unchanged.
    double size = name == "env" ? 0 : NAN;  // the window has no notches
    for (const double next : sizes) size = name == "min" ? std::fmin(size, next) : std::fmax(size, next);
    return size;
  }

  double PixelsOf(const std::string& unit) const {
    const std::pair<const char*, double> units[] = {{"px", 1},
                                                    {"em;rem", LETTER},
                                                    {"ch;ex", LETTER / 2},
                                                    {"vw;dvw;svw;lvw;vi;cqw;cqi", window.X / 100},
                                                    {"vh;dvh;svh;lvh;vb;cqh;cqb", window.Y / 100},
                                                    {"vmin", std::min(window.X, window.Y) / 100},
                                                    {"vmax", std::max(window.X, window.Y) / 100}};
    for (const auto& [names, pixels] : units)
      if (litehtml::value_in_list(unit, names)) return pixels;
    // A number without a unit is a factor, as the 2 in "2*3px". A percentage ends here as NAN,
    // since its whole isn't known.
    return unit.empty() ? 1 : NAN;
  }

  bool Takes(char mark) {
    // Takes one letter or none, as the bool counts as 1 or 0. At the end of the text it is false.
    const bool isNext = rest.starts_with(mark);
    rest.remove_prefix(isNext);
    return isNext;
  }

  std::string_view rest;
  Vector2 window;
};
}  // namespace

std::string ReadWebLength(const std::string& word, Vector2 window) {
  std::string plain = ToLower(word);
  std::erase_if(plain, [](unsigned char letter) { return letter <= ' '; });
  // What follows the leading number: "em" for "1.5em", nothing for "12", and the whole text for
  // "auto" or "calc(…)".
  const std::string unit = plain.substr(std::min(plain.find_first_not_of("+-.0123456789"), plain.size()));
  if (unit.empty() || litehtml::value_in_list(unit, "px;%;em;rem;pt;in;cm;mm")) return word;
  const double size = plain.size() <= LONGEST_SUM ? SumReader(plain, window).Read() : NAN;
  // A text that begins with no number, such as "auto", goes on as it was. One that has a number
  // but a unit that can't be told, such as "2lh", becomes empty.
  if (!std::isfinite(size)) return unit == plain ? word : "";
  // A page may set what "rem" stands for.
  return Contains(plain, "rem") ? fmt::format("{:.3f}rem", size / LETTER) : fmt::format("{:.3f}px", size);
}
}  // namespace Engine
