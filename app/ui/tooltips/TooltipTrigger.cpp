/*
 * Opens a tooltip when a button is clicked, with the data, settings and place that the trigger
 * holds at that moment. The blueprint is read at the click, so one set or toggled beforehand
 * counts. Both kinds of trigger then tie the tooltip to the current screen.
 */
#include "app/ui/tooltips/TooltipTrigger.h"

#include "app/ui/tooltips/TooltipBlueprint.h"
#include "app/ui/tooltips/TooltipManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(TooltipTrigger, FIELD(fullScreen), FIELD(title), FIELD(defaultBlueprint), FIELD(button))
COMPONENT(TrackerTooltipTrigger, FIELD(defaultSettings), FIELD(defaultData), BASE(TooltipTrigger))

void TooltipTrigger::OnCreated() {
  // OnClick is virtual, so this one subscription also reaches the versions in derived classes.
  Listen(button->Clicked, &TooltipTrigger::OnClick);
}

void TooltipTrigger::OnClick() {
  if (!fullScreen) return;
  TooltipManager::Instance().Try(&TooltipManager::ShowFullScreenTooltip,
                                 TooltipBlueprint::DataOf(GetActiveBlueprint()), nullptr, title);
  // Must follow the call above: showing a tooltip hides the last one, which drops this
  // subscription.
  TooltipManager::Instance().Try(&TooltipManager::CloseWithScreen);
}

void TrackerTooltipTrigger::SetTrackerTooltipData(const Ref<TooltipBlueprint>& blueprint,
                                                  TooltipDisplaySettings settings, TrackerTooltipData data) {
  SetBlueprint(blueprint);
  SetSettings(std::move(settings));
  SetData(std::move(data));
}

void TrackerTooltipTrigger::OnClick() {
  // An override replaces the default as a whole; fields aren't merged. The fullScreen flag plays
  // no part here.
  TooltipManager::Instance().Try(
      &TooltipManager::ShowTrackerTooltip, TooltipBlueprint::DataOf(GetActiveBlueprint()),
      overrideSettings ? &*overrideSettings : &defaultSettings, overrideData.value_or(defaultData));
  TooltipManager::Instance().Try(&TooltipManager::CloseWithScreen);
}
}  // namespace Corvid
