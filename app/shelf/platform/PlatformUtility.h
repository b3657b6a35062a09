// PlatformUtility: which of the phone makers' services the device has, and so who delivers pushes and
// purchases. Ready for phones of several makers.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
enum class PushProvider { Amazon, Google, None };
enum class AndroidStore { GooglePlay, AmazonAppStore, NotSpecified = 4 };

class PlatformUtility {
 public:
  // A desktop has neither of these services.
  static bool IsGooglePlayServicesAvailable() { return false; }
  static bool IsAmazonDeviceMessagingAvailable() { return false; }

  static bool SupportsPN(PushProvider provider) {
    if (provider == PushProvider::Google) return IsGooglePlayServicesAvailable();
    return provider == PushProvider::Amazon && IsAmazonDeviceMessagingAvailable();
  }
  static PushProvider GetSupportedPNPlatform() {
    if (IsGooglePlayServicesAvailable()) return PushProvider::Google;
    return IsAmazonDeviceMessagingAvailable() ? PushProvider::Amazon : PushProvider::None;
  }
  static AndroidStore GetSupportedIAPPlatform() {
    if (IsGooglePlayServicesAvailable()) return AndroidStore::GooglePlay;
    return IsAmazonDeviceMessagingAvailable() ? AndroidStore::AmazonAppStore : AndroidStore::NotSpecified;
  }
};
}  // namespace Corvid
