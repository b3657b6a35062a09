/*
 * Answers the phone's low memory warnings by clearing a share of the caches, and sorts devices
 * into classes by their memory. A warning enters at OnLowMemory, which may let WeighWarning move
 * the criticality level, then uses that level as index into SHARES for CleanUp. The flag
 * isCleaningUp spans a cleanup across its wait for the next frame, so a warning that comes
 * meanwhile is counted and logged but neither weighed nor answered with a second cleanup.
 */
#include "app/core/device/MemoryManager.h"

#include <malloc.h>

#include "app/core/config/ConfigManager.h"
#include "app/core/log/AppLog.h"
#include "app/core/time/ExtendedTime.h"
#include "app/net/pictures/MemoryCacheManager.h"
#include "engine/base/text/Format.h"
#include "engine/device/Phone.h"
#include "engine/scene/Assets.h"

namespace Corvid {
// Each level of criticality clears this share of the caches.
static constexpr std::array SHARES = {0.5, 0.75, 0.9, 1.0};

Task<bool> MemoryManager::StartupAsync() {
  Listen(Phone::LowMemory, &MemoryManager::OnLowMemory);
  co_return true;
}

DeviceMemoryLevel MemoryManager::GetDeviceMemoryLevel() {
  const auto isAtMost = [memory = Phone::GetMemory()](const char* setting, int megabytes) {
    return memory <= ConfigManager::Get(ConfigSection::Cache, setting, megabytes);
  };
  if (isAtMost("LowDeviceMemory", 1000)) return DeviceMemoryLevel::Low;
  if (isAtMost("MedLowDeviceMemory", 1500)) return DeviceMemoryLevel::MedLow;
  return isAtMost("MedDeviceMemory", 200) ? DeviceMemoryLevel::Med : DeviceMemoryLevel::High;
}

bool MemoryManager::IsCleaningUp() {
  return Instance() && Instance()->isCleaningUp;
}

double MemoryManager::BytesToMegabytes(std::int64_t bytes) {
  static constexpr double NUM_BYTES_IN_MEGABYTE = 1 << 20;
  return double(bytes) / NUM_BYTES_IN_MEGABYTE;
}

double MemoryManager::GetHeapMegabytes() {
  // The arena figure holds free blocks as well as used ones, but not the large blocks that malloc
  // maps separately.
  return BytesToMegabytes(std::int64_t(mallinfo2().arena));
}

void MemoryManager::OnLowMemory() {
  const double gap = RealTime() - std::exchange(lowMemoryEventTime, RealTime());
  // The first warning has no earlier one to measure from, so its gap means nothing and isn't
  // weighed.
  if (++lowMemoryEventCount > 1 && !isCleaningUp) WeighWarning(gap);
  Log(LogLevel::Error, Format("Running low on memory #{0}!", lowMemoryEventCount));
  if (!isCleaningUp) Forget(CleanUp(SHARES[size_t(lowMemoryCriticalityLevel)]));
}

// Memory warnings in quick succession raise the level of criticality, a long calm lowers it.
void MemoryManager::WeighWarning(double gap) {
  static constexpr double CALM = 300;
  const bool isLowest = lowMemoryCriticalityLevel == 0;
  const double window = isLowest ? 30 : 60;
  const int needed = isLowest ? 2 : 3;
  // Warnings at 100, 110 and 120 seconds, each after the last cleanup ended: the first isn't
  // weighed, the second counts 1, the third counts 2 and lifts level 0 to 1, so its cleanup
  // already takes 0.75. A gap between the window and CALM leaves the count as it is.
  const bool rises = gap < window && ++lowMemoryCriticalEventCount >= needed;
  if (!rises && gap <= CALM) return;
  // The level is an index into SHARES, so it must stay within 0 to 3.
  lowMemoryCriticalityLevel = Clamp(lowMemoryCriticalityLevel + (rises ? 1 : -1), 0, int(SHARES.size()) - 1);
  lowMemoryCriticalEventCount = 0;
}

Task<> MemoryManager::CleanUp(double share) {
  isCleaningUp = true;
  const double startTime = ExtendedTime::GetRealtimeSinceStartupTMP();
  AppLog::LogWarning(Format("Cleaning up memory ({0:0.##}%)...", share * 100));
  MemoryCacheManager::Instance().Try(&MemoryCacheManager::Clear, float(share));
  co_await NextFrame();  // by then destroyed objects have let go of their assets
  ReleaseUnused();
  std::string report = Format("Cleaned up memory ({0:0.000} secs), GC Alloc: {1:0.##}MB",
                              ExtendedTime::GetRealtimeSinceStartupTMP() - startTime, GetHeapMegabytes());
  if (lowMemoryCriticalityLevel > 0) {
    // Hands free heap pages back to the system, so the report then shows the heap before and
    // after.
    malloc_trim(0);
    report += Format(" -> {0:0.##}MB", GetHeapMegabytes());
  }
  AppLog::LogWarning(report);
  isCleaningUp = false;
}
}  // namespace Corvid
