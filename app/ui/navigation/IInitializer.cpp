/*
 * Builds the log message for a screen that was opened with the wrong type of record, naming the
 * wanted type first.
 */
#include "app/ui/navigation/IInitializer.h"

#include "app/core/log/AppLog.h"
#include "engine/base/TypeName.h"
#include "engine/base/text/Format.h"

namespace Corvid {
void LogWrongOpeningRecord(const std::type_info& given, const std::type_info& wanted) {
  AppLog::LogError(Format("A screen that takes a {0} was opened with a {1}, which it ignores",
                          FullTypeName(wanted), FullTypeName(given)));
}
}  // namespace Corvid
