// ValueFile: kept values as a file that only its owner can read, with the last good copy beside it.
#pragma once
#include "engine/base/Task.h"
#include "engine/device/Files.h"
#include "engine/device/Preferences.h"

namespace Engine {
class ValueFile final : public ValueKeeper, public std::enable_shared_from_this<ValueFile> {
 public:
  explicit ValueFile(const std::string& name);
  ~ValueFile() override;

  // Reads the copy when the file is damaged. When both are, the values are empty, which is logged.
  KeptValues Load() override;
  // The values survive the end of the app at once. Then the copy is made, off the main thread, so that they
  // survive a power cut too. A write that fails is repeated, less and less often, and once more at the end.
  void Store(const KeptValues& values) override;

 private:
  bool WriteNewest();
  Task<> KeepTrying();
  Task<> MakeCopies();

  const Files::Path file, copy;
  std::string newest, written, copied;
  bool isTrying = false, isCopying = false;
};
}  // namespace Engine
