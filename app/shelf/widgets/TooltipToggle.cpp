/*
 * Turns a component's being enabled into one call of the tooltip manager, chosen by tooltipType;
 * each kind gets the blueprint's data and the display settings, plus its own extras.
 */
#include "app/shelf/widgets/TooltipToggle.h"

#include "app/core/log/AppLog.h"
#include "app/ui/tooltips/TooltipBlueprint.h"
#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(TooltipToggle, FIELD(tooltipType), FIELD(blueprint), FIELD(displaySettings), FIELD(titleText),
          FIELD(subtitleText), FIELD(trackerData))

void TooltipToggle::OnEnabled() {
  using Mode = TooltipManager::Mode;
  const Ref<TooltipManager> manager = TooltipManager::Instance();
  if (!manager) return;
  const TooltipData data = TooltipBlueprint::DataOf(blueprint);
  switch (tooltipType) {
    case Mode::FullScreen:
      return manager->ShowFullScreenTooltip(data, &displaySettings, titleText);
    case Mode::Tracked:
      return manager->ShowTrackerTooltip(data, &displaySettings, trackerData);
    case Mode::Guide:
      return manager->ShowGuideTooltip(data, &displaySettings, titleText, subtitleText, false);
    default:
      // Mode::None, the initial type, ends here as well, so a toggle left unset shows nothing and
      // leaves a warning.
      return AppLog::LogWarning(Format("Invalid type [{0}]", tooltipType));
  }
}
}  // namespace Corvid
