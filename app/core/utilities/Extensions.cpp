/*
 * Cuts up and strips UTF-8 texts, and reads 0 or 1 as a flag.
 */
#include "app/core/utilities/Extensions.h"

namespace Corvid {
std::vector<std::string> StringExtensions::Split(std::string_view text, std::string_view delimiter) {
  std::vector<std::string> parts;
  // An empty delimiter would be found at 0 without end, so it is ruled out and the text stays one
  // part.
  for (size_t end = 0; !delimiter.empty() && (end = text.find(delimiter)) != text.npos;) {
    parts.emplace_back(text.substr(0, end));
    text.remove_prefix(end + delimiter.size());
  }
  parts.emplace_back(text);
  return parts;
}

std::string StringExtensions::RemoveWhiteSpace(std::string_view text) {
  const auto continuesLetter = [](char byte) { return (byte & 0xC0) == 0x80; };
  std::string kept;
  for (auto letter = text.begin(); letter != text.end();) {
    const auto next = std::find_if_not(letter + 1, text.end(), continuesLetter);
    // std::exchange moves letter on and yields its old place, so Trim sees one whole UTF-8
    // character, such as the two bytes of a no-break space.
    kept += Trim({std::exchange(letter, next), next});
  }
  return kept;
}

bool IntExtensions::ToBool(int value) {
  if (value != 0 && value != 1) Log(LogLevel::Error, "Only an int of 0 or 1 can be converted to a bool!");
  return value == 1;
}
}  // namespace Corvid
