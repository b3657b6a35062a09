// IAppSettingsItem: what a row of the settings is about. It stands beside its host, which has the looks and
// takes the taps: see AppSettingHosts.h.
#pragma once

namespace Corvid {
template <class T>
class IAppSettingsItem {
 public:
  virtual ~IAppSettingsItem() = default;

  // Reads the value from where it is kept. Called each time the row is shown.
  virtual T GetValue() { return {}; }
  // Called when the user has changed the value.
  virtual void HandleValueChange(T /*passedValue*/) {}
};

// The value of rows that only do something.
struct AppSettingsButton {};
}  // namespace Corvid
