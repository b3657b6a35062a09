#include "app/shelf/storage/SerializableEnum.h"

#include "app/core/log/AppLog.h"
#include "app/services/platform/CrashReportManager.h"
#include "engine/base/Queue.h"
#include "engine/base/TypeName.h"

namespace Corvid {
void ReportUnknownMember(std::string_view name, const std::type_info& enumeration) {
  const std::string mistake =
      fmt::format("Failure to deserialize value '{}' for enum {}", name, FullTypeName(enumeration));
  AppLog::LogError(mistake);
  // Records are read on the worker pool, but crash reports belong to the main thread.
  Post([mistake] { CrashReportManager::LogException(std::invalid_argument(mistake)); });
}
}  // namespace Corvid
