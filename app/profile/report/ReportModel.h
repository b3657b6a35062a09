// ReportModel: the wire records by which a user reports another one.
#pragma once
#include "app/Corvid.h"
#include "engine/base/records/Enum.h"

namespace Corvid {
struct ReportModel {
  enum class Reason { image, bully, spam, scam, speech, other };
  BOOST_DESCRIBE_NESTED_ENUM(Reason, image, bully, spam, scam, speech, other)

  struct RequestData {
    std::string ProfileID;
    std::vector<std::string> Reasons;  // their names
    std::string Notes;
  };
  struct ResponseData {
    int StatusCode = 0;
    std::string StatusMsg;
  };
};
}  // namespace Corvid
