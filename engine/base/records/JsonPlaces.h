// JsonPlaces: where in an authored file something stands. Only asked when there is a mistake to tell.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Engine {
// The line of the value to which these keys lead, or of the last value found on the way there.
int FindJsonLine(std::string_view text, const std::vector<std::string>& keys);

// Finds a key that stands twice in an object, where readers silently keep the last. Tells the line and name
// of the second, or a line of 0.
struct RepeatedKey {
  int Line = 0;
  std::string Name;
};
RepeatedKey FindRepeatedKey(std::string_view text);
}  // namespace Engine
