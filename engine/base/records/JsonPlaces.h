// JsonPlaces: where in an authored file something stands. Only asked when there is a mistake to tell.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Engine {
// The line of the value that these keys lead to, or of the last one found on the way.
int FindJsonLine(std::string_view text, const std::vector<std::string>& keys);

// Readers keep the last of two equal keys in silence. This tells the line and name of the second, or 0.
struct RepeatedKey {
  int Line = 0;
  std::string Name;
};
RepeatedKey FindRepeatedKey(std::string_view text);
}  // namespace Engine
