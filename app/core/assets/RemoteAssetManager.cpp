#include "app/core/assets/RemoteAssetManager.h"

#include "app/core/config/IniSettings.h"
#include "app/core/log/AppLog.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
RECORD(RemoteAssetsConfig, FIELD(DownloadLabel, "downloadLabel"),
       FIELD(RemoteAssetSetting, "remoteAssetSetting"))
COMPONENT(RemoteAssetManager, FIELD(config))

// The setting is read from the app's own file: how the app was built is nothing that remote values could
// change.
bool RemoteAssetsConfig::IsEnabled() const {
  if (RemoteAssetSetting != Setting::UseINI) return RemoteAssetSetting == Setting::Enable;
  return IniSettings::Get(ConfigSection::RemoteAssets, "BuildRemoteAssets", false);
}

Task<> RemoteAssetManager::EndLoad(std::string path, bool isLoaded) {
  if (!isLoaded) AppLog::LogError("Failed to load the asset " + path);
  co_return;
}
}  // namespace Corvid
