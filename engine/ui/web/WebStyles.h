// WebStyles: cuts a page's style sheets down to what litehtml reads in no time. Its parser copies a rule's
// declarations for each selector, a selector for each of its parts, and all that follows a comment or a stray
// brace: a few kilobytes could hold up the app, or take it down. For WebSurface and WebEffort.
#pragma once
#include <string>
#include <string_view>

namespace Engine {
class WebStyles {
 public:
  // The sheet's imports and rules alone, without those for which the page has no more memory.
  std::string Tame(std::string_view sheet);

 private:
  void AddRule(std::string_view selectors, std::string_view declarations, std::string& sheet);
  bool Affords(std::size_t bytes);

  std::size_t taken = 0;  // bytes, by all sheets of the page
};
}  // namespace Engine
