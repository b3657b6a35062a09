/*
 * Lists which members of the answer's envelope are read, and under which JSON keys.
 */
#include "app/net/Response.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
// Error's Code comes from "status_code", and is itself an ErrorCode record with a "code".
RECORD(ErrorCode, FIELD(CodeType, "code_type"), FIELD(Code, "code"), FIELD(Title, "title"),
       FIELD(Message, "message"))
RECORD(Error, FIELD(CustomMessage, "custom_message"), FIELD(Reason, "reason"), FIELD(Fields, "fields"),
       FIELD(CustomFields, "custom_fields"), FIELD(Code, "status_code"), FIELD(VenzoCode, "venzo_code"))
RECORD(Response, FIELD(HttpStatusCode), FIELD(Error))
RECORD(CountResponse, FIELD(Count, "count"), BASE(Response))
}  // namespace Corvid
