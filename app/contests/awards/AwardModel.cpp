/*
 * Maps the server's field names to an award and derives one status from its two status texts.
 */
#include "app/contests/awards/AwardModel.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
RECORD(AwardData, FIELD(Id, "id"), FIELD(InstanceId, "set_award_instance_id"), FIELD(Title, "title"),
       FIELD(DetailedText, "detailed_text"), FIELD(DefinitionStatus, "definition_status"),
       FIELD(InstanceStatus, "instance_status"))

AwardStatus AwardModel::GetStatus() const {
  // The instance counts before the definition: "granted" is claimable even if the definition is no
  // longer "available".
  if (data.InstanceStatus == "granted") return AwardStatus::Claimable;
  if (data.InstanceStatus == "claimed") return AwardStatus::Claimed;
  // Being on offer needs an empty instance status. Any text other than the two above gives
  // Expired, even while the definition is "available".
  const bool isOnOffer = data.InstanceStatus.empty() && data.DefinitionStatus == "available";
  return isOnOffer ? AwardStatus::Available : AwardStatus::Expired;
}
}  // namespace Corvid
