/*
 * Maps the privacy popup's records to their data fields and reads from a group's Status whether
 * its consent is fixed or on by default.
 */
#include "app/services/consent/PreferenceCenterData.h"

#include "engine/base/records/FieldList.h"
#include "engine/base/text/Text.h"

namespace Corvid {
// Cookie has no fields to read, as only the length of the list counts.
RECORD(ConsentGroupData::Cookie)
RECORD(ConsentGroupData, FIELD(CustomGroupId), FIELD(GroupName), FIELD(Status), FIELD(Parent),
       FIELD(GroupDescription), FIELD(Type), FIELD(ShowDescription, "showDescription"),
       FIELD(IsParent, "isParent"), FIELD(ShowSubgroup),
       FIELD(ParentShowSubgroupToggle, "parentShowSubgroupToggle"), FIELD(FirstPartyCookies))
RECORD(PreferenceCenterData, FIELD(TitleText, "titleText"), FIELD(DescriptionText, "descriptionText"),
       FIELD(PurposeListTitleText, "purposeListTitleText"), FIELD(AcceptAllButtonShow, "acceptAllButtonShow"),
       FIELD(RejectAllButtonShow, "rejectAllButtonShow"), FIELD(AcceptAllButtonText, "acceptAllButtonText"),
       FIELD(RejectAllButtonText, "rejectAllButtonText"),
       FIELD(SavePreferencesButtonText, "savePreferencesButtonText"), FIELD(Groups, "groups"))

bool ConsentGroupData::IsAlwaysActive() const {
  return ToLower(Status) == "always active";
}

// Ignores case but compares the whole text, so "always active" gives false here and a caller has
// to ask IsAlwaysActive as well. The initial "UNKNOWN" also counts as not given.
bool ConsentGroupData::IsActiveByDefault() const {
  const std::string status = ToLower(Status);
  return status == "active" || status == "inactive landingpage";
}
}  // namespace Corvid
