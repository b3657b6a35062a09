/*
 * Registers the trophy evaluators and answers a trophy's properties as values for binders to show.
 */
#include "app/rewards/trophies/TrophyModel.h"

#include "app/ui/formatting/UIUtility.h"
#include "engine/base/text/TimeZone.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
RECORD(TrophyModelEvaluator, FIELD(Key), FIELD(PropertyField))
COMPONENT(TrophyModelEvaluatorGroup, FIELD(evaluators), BASE(EvaluatorGroup))

PropertyValue TrophyModel::GetProperyFieldValue(Property key) const {
  switch (key) {
    case Property::Name:
      return GetName();
    case Property::ImageUrl:
      return GetImage();
    case Property::Date_Earned:
      // The moment of earning is turned into the device's time zone before it is formatted.
      return UIUtility::FormatToDateAndTime(GetEarnedAtDate().In(TimeZone::Device()));
  }
  // Reached by a key outside the enum's named values, which gets an empty value.
  return {};
}
}  // namespace Corvid
