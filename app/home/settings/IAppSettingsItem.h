// IAppSettingsItem: what a row of the settings is about. It stands beside its host, which has the looks and
// takes the taps: see AppSettingHosts.h.
#pragma once

namespace Corvid {
template <class T>
class IAppSettingsItem {
 public:
  virtual ~IAppSettingsItem() = default;

  // From where it is kept, each time the row is shown.
  virtual T GetValue() { return {}; }
  // By the user.
  virtual void HandleValueChange(T /*passedValue*/) {}
};

// The value of rows that only do something.
struct AppSettingsButton {};
}  // namespace Corvid
