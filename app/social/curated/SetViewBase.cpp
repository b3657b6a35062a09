/*
 * Fills the two labels of a collection's view with its name and the time of its last change, or
 * puts a dash in both when there is no collection.
 */
#include "app/social/curated/SetViewBase.h"

#include "app/core/text/StringAndParams.h"
#include "app/ui/formatting/UIUtility.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(CollectionLabels, FIELD(nameText), FIELD(timeText), FIELD(timeTerm))

void CollectionLabels::OnCreated() {
  Check(nameText, "nameText");
  Check(timeText, "timeText");
  // Since OnCreated is final, derived views do their own set-up here, after both labels were
  // checked.
  OnSetUp();
}

void CollectionLabels::ShowLabels(const std::string& name, DateTime updateTime) {
  nameText.Try(&Text::SetText, name);
  timeText.Try(
      &Text::SetText,
      StringAndParams(timeTerm, {UIUtility::FormatToDateAndTimeEST(updateTime)}).ToLocalizedString());
}

void CollectionLabels::ShowNoLabels() {
  for (const Ref<Text>& label : {nameText, timeText}) label.Try(&Text::SetText, "-");
}
}  // namespace Corvid
