// ScreenCatalogue: every container screen once, with what it shows of the sample data. For pictures, tests
// and benchmarks.
#pragma once
#include "app/Corvid.h"
#include "app/ui/navigation/LayoutTemplateData.h"

namespace Corvid {
class ScreenCatalogue {
 public:
  // Those of the views' scenes, sorted: "HomeMenu", "SetCollection"…
  static std::vector<std::string> GetNames();
  // The screen that holds this view, starting on it. The name may be in any case. Screens about a record that
  // only another screen has are about none.
  static std::optional<LayoutTemplateData> Find(std::string_view name);

  // How a user comes to a screen: by taps, as Sight takes them, that begin on another one.
  struct Way {
    LayoutTemplateData Start;
    std::vector<std::string> Taps;
  };
  // Those that this edition leads to, and a few in a state of their own: "TradeReply".
  static std::vector<std::string> GetWays();
  static std::optional<Way> FindWay(std::string_view name);
};
}  // namespace Corvid
