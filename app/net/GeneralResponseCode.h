// GeneralResponseCode: how a server call ended, as far as all calls have that in common.
#pragma once
#include "app/Corvid.h"
#include "engine/base/records/Enum.h"

namespace Corvid {
enum class GeneralResponseCode {
  SUCCESS,
  CANCELLED,
  UNKNOWN_ERROR,
  NO_INTERNET,
  UNDER_MAINTENANCE,
  CLOCK_ERROR
};
BOOST_DESCRIBE_ENUM(GeneralResponseCode, SUCCESS, CANCELLED, UNKNOWN_ERROR, NO_INTERNET, UNDER_MAINTENANCE,
                    CLOCK_ERROR)
}  // namespace Corvid
