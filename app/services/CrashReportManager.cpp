/*
 * Log fills a short queue of lines, and LogException joins them, oldest first, with the
 * exception's text into one report.
 */
#include "app/services/CrashReportManager.h"

#include "engine/device/Files.h"

namespace Corvid {
namespace {
constexpr size_t LONGEST_TRAIL = 32;
// No service takes reports here: the latest stays on the device.
constexpr const char* REPORT_FILE = "lastReport.log";
}  // namespace

Task<bool> CrashReportManager::StartupAsync() {
  co_return true;
}

void CrashReportManager::Log(std::string message) {
  const Ref<CrashReportManager> self = Instance();
  if (!self) return;
  self->trail.push_back(std::move(message));
  // Each call adds one line and removes at most one, so the trail never stays above 32: the 33rd
  // line pushes out the oldest.
  if (self->trail.size() > LONGEST_TRAIL) self->trail.pop_front();
}

void CrashReportManager::LogException(const std::exception& error) {
  const Ref<CrashReportManager> self = Instance();
  if (!self) return;
  std::string report;
  for (const std::string& line : self->trail) report += line + '\n';
  Files::WriteAtOnce(REPORT_FILE, report + error.what() + '\n');
}
}  // namespace Corvid
