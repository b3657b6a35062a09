// WebStyles: cuts a page's style sheets down to what litehtml reads in no time. Its parser copies a rule's
// declarations for each selector, a selector for each of its parts, and all that follows a comment or a stray
// brace: a few kilobytes could hold up the app, or take it down. It also takes colours that it can't read for
// black, and media features that it doesn't know for given. For WebSurface, WebEffort and WebBox.
#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math/Vector.h"

namespace Engine {
class WebVariables;

class WebStyles {
 public:
  // The property that holds what the page calls an element's display.
  static constexpr const char* OWN_DISPLAY = "own-display";
  // Begins the declarations of a rule with ":where(…)". A selector that weighs as much follows.
  static constexpr std::string_view WEIGHT = "own-weight:";
  // Begins them, behind such a weight, if the rule is in a layer. That of the layer follows: it is below
  // zero, and counts before any selector's.
  static constexpr std::string_view OWN_LAYER = "own-layer:";

  // The sheet's imports and rules alone, without those for which the page has no more memory. The layer is
  // that of the whole sheet, by its weight.
  std::string Tame(std::string_view sheet, int layer = 0);
  // The declarations with their colours, lengths and boxes as litehtml knows them. What can't be read is left
  // out, so that what was written before it counts. Declarations that use variables stay as they are until
  // these are given.
  std::string TameDeclarations(const std::string& declarations,
                               const WebVariables* variables = nullptr) const;
  // The name of a class with its marks as letters, as it stands in a tame sheet too: litehtml would end it at
  // the first one, but those of utility frameworks have many, as in "md:w-1/2".
  static std::string TameClass(std::string_view name);
  // Queries that name an unknown feature never apply.
  static std::string TameMedia(std::string_view queries);

  Vector2 Window;                      // for lengths that follow it
  std::map<std::string, int> Imports;  // the layers of imported sheets, by their addresses as written

 private:
  // litehtml takes an address only in brackets. Empty when there is none.
  std::string ReadImport(const std::string& head, int outer);
  void AddRule(std::string_view selectors, std::string_view declarations, std::string& sheet);
  // A layer within another weighs as much as that: pages seldom need more.
  int WeighLayer(std::string_view name, int outer);
  bool Affords(std::size_t bytes);

  std::vector<std::string> layerNames;  // the lightest first
  std::size_t taken = 0;                // bytes, by all sheets of the page
};
}  // namespace Engine
