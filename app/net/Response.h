// Response: the envelope of every answer of the backend, and the error record in it.
#pragma once
#include <boost/json/value.hpp>

#include "app/Corvid.h"
#include "engine/base/records/Json.h"

namespace Corvid {
struct ErrorCode {
  std::string CodeType;
  int Code = 0;
  std::string Title, Message;
};

struct Error {
  std::string CustomMessage, Reason;
  Json Fields, CustomFields;
  std::optional<ErrorCode> Code;
  int VenzoCode = 0;  // one of ErrorCodes, or of the service's own
};

// The answer's "data" are read apart, into the record that the caller names: see Reply.
struct Response {
  int HttpStatusCode = 0;
  std::optional<Corvid::Error> Error;  // unset: the backend did what was asked
};

struct CountResponse : Response {
  int Count = 0;
};
}  // namespace Corvid
