/*
 * Fills the panel through its base class, then sets the title lines and puts the scroll area back
 * to its starting place, so that a reused panel doesn't keep the last tooltip's position.
 */
#include "app/ui/tooltips/FullScreenTooltipPanel.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/ScrollArea.h"

namespace Corvid {

COMPONENT(FullScreenTooltipPanel, FIELD(scrollView), FIELD(title), FIELD(subtitle), BASE(TooltipPanel))

void FullScreenTooltipPanel::Show(const TooltipData& data, TooltipDisplaySettings* settings,
                                  const std::string& titleText, const std::string& subtitleText,
                                  bool hasTemplate) {
  TooltipPanel::Show(data, settings);
  const bool hasTitle = !hasTemplate && !titleText.empty();
  title->SetText(titleText);
  title.Show(hasTitle);
  subtitle.Try(&Text::SetText, subtitleText);
  // The subtitle never shows without a title.
  subtitle.Show(hasTitle && !subtitleText.empty());
  scrollView->Halt();
  scrollView->SetAt({0, 1});
}
}  // namespace Corvid
