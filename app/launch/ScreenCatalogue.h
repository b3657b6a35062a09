// ScreenCatalogue: every container screen once, with what it shows of the sample data. For pictures, tests
// and benchmarks.
#pragma once
#include "app/Corvid.h"
#include "app/ui/navigation/LayoutTemplateData.h"

namespace Corvid {
class ScreenCatalogue {
 public:
  // The names are those of the views' scenes, sorted: "HomeMenu", "SetCollection"…
  static std::vector<std::string> GetNames();
  // The screen that holds this view, starting on it. The name may be in any case. A screen about a record
  // that only another screen has is shown without one.
  static std::optional<LayoutTemplateData> Find(std::string_view name);

  // How a user comes to a screen: by taps, as Sight takes them, that begin on another screen.
  struct Way {
    LayoutTemplateData Start;
    std::vector<std::string> Taps;
  };
  // The screens to which this edition leads, and a few in a state of their own: "TradeReply".
  static std::vector<std::string> GetWays();
  static std::optional<Way> FindWay(std::string_view name);
};
}  // namespace Corvid
