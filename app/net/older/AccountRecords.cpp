/*
 * Names the JSON fields of the account records, so that one list per record serves both reading
 * and writing.
 */
#include "app/net/older/AccountRecords.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
// A field with one argument travels under its member's name, so renaming such a member changes the
// JSON; a second argument sets the JSON name apart.
RECORD(LegacyStatus, FIELD(status_code), FIELD(status_msg))
RECORD(UpdateSettingsData::RequestData, FIELD(EmailOn, "email_on"), FIELD(SoundOn, "sound_on"),
       FIELD(Language, "lang"))
RECORD(CheckEmailData::RequestData, FIELD(email))
RECORD(CheckEmailData::ResponseData, FIELD(msg), BASE(LegacyStatus))
RECORD(SendVerificationData::RequestData)
RECORD(SendVerificationData::ResponseData)
RECORD(GetPersonalInfoData::ResponseData, FIELD(Email, "email"), FIELD(Consent, "consent"),
       FIELD(AgeVerification, "age_verification"))
RECORD(PostPersonalInfoData::RequestData, FIELD(Consent, "consent"),
       FIELD(AgeVerification, "age_verification"))
RECORD(PostUpdateEmailData::RequestData, FIELD(Email, "email"))
}  // namespace Corvid
