// AdjustableVisualManager: the user's switches for visuals that the app can do without. All are on at first,
// and are kept over a restart.
#pragma once
#include <boost/describe/enum.hpp>
#include <map>

#include "app/Corvid.h"
#include "app/core/settings/AppSettingsPlayerPref.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class AdjustableVisualManager : public StartupSingleton<AdjustableVisualManager>, public IStartupSystemAsync {
 public:
  enum class KeyType { None = -1, Ambient = 100, CollectibleRedemptionFX = 200 };
  BOOST_DESCRIBE_NESTED_ENUM(KeyType, None, Ambient, CollectibleRedemptionFX)

  Engine::Event<KeyType, bool> OnValueChanged;

  Task<bool> StartupAsync() override;

  static std::string GetPlayerPrefKey(KeyType type);
  // `None` is off, and stays so.
  bool GetValue(KeyType type) const;
  void SetValue(KeyType type, bool value);

 private:
  std::map<KeyType, AppSettingsPlayerPref> visualSettings;
};
}  // namespace Corvid
