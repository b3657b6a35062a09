/*
 * Shows one achievement: title, count and, once achieved, the date. Initialize can run again for
 * another mission; it replaces the handler and the index that a tap gives back.
 */
#include "app/missions/achievements/AchievementItemView.h"

#include "app/core/text/TermLookup.h"
#include "engine/base/text/DateText.h"
#include "engine/base/text/TimeZone.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(AchievementItemView, FIELD(title), FIELD(progressText), FIELD(completionDateText),
          FIELD(viewButton))

void AchievementItemView::OnCreated() {
  // Hooked up here and not in Initialize, which would add a listener with each mission.
  if (viewButton) Listen(viewButton->Clicked, &AchievementItemView::OnView);
}

void AchievementItemView::Initialize(const Mission& mission, ViewHandler viewHandler, int itemIndex) {
  EnsureCreated();
  viewCb = std::move(viewHandler);
  index = itemIndex;
  title->SetText(mission.GetTitle());
  SetProgress(mission);
}

void AchievementItemView::SetProgress(const Mission& mission) {
  progressText->SetText(Format("{0} / {1}", mission.GetCurrentCount(), mission.GetTotalCount()));
  const std::optional<DateTime> completed = mission.GetCompletedAt();
  completionDateText.Show(mission.GetStatus() == MissionStatus::Achieved);
  // Converted to the device's zone first, so that the day is the user's: 23:30 UTC on 1 May is 2
  // May at UTC+2.
  completionDateText->SetText(TermLookup::Get(
      "Missions/UNLOCKED",
      completed ? FormatDate(completed->In(TimeZone::Device()), DateStyle::Short) : std::string()));
}
}  // namespace Corvid
