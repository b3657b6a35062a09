/*
 * Binds the fields of the report's request and response to their JSON names on the wire.
 */
#include "app/profile/report/ReportModel.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
RECORD(ReportModel::RequestData, FIELD(ProfileID, "profile_id"), FIELD(Reasons, "reasons"),
       FIELD(Notes, "notes"))
RECORD(ReportModel::ResponseData, FIELD(StatusCode, "status_code"), FIELD(StatusMsg, "status_msg"))
}  // namespace Corvid
