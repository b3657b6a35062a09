// ScreenCatalogue: every container screen once, about nothing in particular. For pictures, tests and
// benchmarks.
#pragma once
#include "app/Corvid.h"
#include "app/ui/navigation/LayoutTemplateData.h"

namespace Corvid {
class ScreenCatalogue {
 public:
  // Those of the views' scenes, sorted: "HomeMenu", "SetCollection"…
  static std::vector<std::string> GetNames();
  // The screen that holds this view, starting on it. The name may be in any case.
  static std::optional<LayoutTemplateData> Find(std::string_view name);
};
}  // namespace Corvid
