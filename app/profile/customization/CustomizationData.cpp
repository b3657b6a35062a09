/*
 * Ties the members of the two wire records to the keys under which they travel. The member names
 * are the C++ side and the quoted names the JSON side, so either can be renamed here without
 * touching the other.
 */
#include "app/profile/customization/CustomizationData.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
// "data" is read as plain text here. The constructors of the definition kinds parse it afterwards,
// once the type has decided which kind to build.
RECORD(CustomizationDefinitionData, FIELD(Id, "id"), FIELD(App, "app"), FIELD(Name, "name"),
       FIELD(CustomizationType, "customization_type"), FIELD(Status, "status"),
       FIELD(Acquisition, "acquisition"), FIELD(LockedVisibility, "locked_visibility"),
       FIELD(IsDefault, "is_default"), FIELD(Data, "data"), FIELD(InternalTag, "internal_tag"),
       FIELD(LastModifiedDate, "modified_at"), FIELD(CreatedAtDate, "created_at"))
RECORD(CustomizationData, FIELD(Id, "id"), FIELD(ProfileId, "profile_id"), FIELD(AvatarId, "avatar"),
       FIELD(UnlockedAvatars, "avatar_unlocked"), FIELD(LastModifiedDate, "modified_at"),
       FIELD(CreatedAtDate, "created_at"), FIELD(UserTitle1, "user_title1"), FIELD(UserTitle2, "user_title2"),
       FIELD(UnlockedUserTitle1, "user_title1_unlocked"), FIELD(UnlockedUserTitle2, "user_title2_unlocked"),
       FIELD(UserTitle1Definition, "user_title1_definition"),
       FIELD(UserTitle2Definition, "user_title2_definition"))
}  // namespace Corvid
