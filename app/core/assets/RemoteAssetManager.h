// RemoteAssetManager: knows whether some content is delivered over the network, and loads what was.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Component.h"

namespace Corvid {
struct RemoteAssetsConfig {
  enum class Setting { UseINI, Enable, Disable };
  BOOST_DESCRIBE_NESTED_ENUM(Setting, UseINI, Enable, Disable)

  std::string DownloadLabel;  // names the content that must be on the device before the app goes on
  Setting RemoteAssetSetting = Setting::UseINI;

  bool IsEnabled() const;
};

class RemoteAssetManager : public SceneSingleton<RemoteAssetManager> {
 public:
  const std::shared_ptr<RemoteAssetsConfig>& GetConfig() const { return config; }

  // A failure is logged, and leaves the reference without its asset.
  template <class T>
  static Task<> LoadAsset(AssetRef<T>& reference) {
    return EndLoad(reference.GetPath(), reference.GetPath().empty() || reference.Load());
  }

 private:
  static Task<> EndLoad(std::string path, bool isLoaded);

  std::shared_ptr<RemoteAssetsConfig> config;
};
}  // namespace Corvid
