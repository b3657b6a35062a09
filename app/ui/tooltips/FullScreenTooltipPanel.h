// FullScreenTooltipPanel: a tooltip in the middle of the screen, below a title. It is as high as its blocks,
// and scrolls where the screen is too low for them.
#pragma once
#include "app/ui/tooltips/TooltipPanel.h"

namespace Corvid {
class FullScreenTooltipPanel : public TooltipPanel {
 public:
  using TooltipPanel::Show;
  // A tooltip that has a template brings its own title.
  void Show(const TooltipData& data, TooltipDisplaySettings* settings, const std::string& titleText,
            const std::string& subtitleText, bool hasTemplate);

 private:
  Ref<ScrollArea> scrollView;
  Ref<Text> title, subtitle;
};
}  // namespace Corvid
