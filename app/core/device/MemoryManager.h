// MemoryManager: how much memory the device has, and what is given back when it runs short.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/Singleton.h"

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(DeviceMemoryLevel, Low, MedLow, Med, High)

class MemoryManager : public StartupSingleton<MemoryManager>, public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override;

  static DeviceMemoryLevel GetDeviceMemoryLevel();
  static bool IsCleaningUp();
  static double BytesToMegabytes(std::int64_t bytes);
  static double GetHeapMegabytes();

  int GetLowMemoryEventCount() const { return lowMemoryEventCount; }

 private:
  void OnLowMemory();
  void WeighWarning(double gap);
  Task<> CleanUp(double share);

  bool isCleaningUp = false;
  int lowMemoryEventCount = 0;
  double lowMemoryEventTime = 0;
  int lowMemoryCriticalityLevel = 0, lowMemoryCriticalEventCount = 0;
};
}  // namespace Corvid
