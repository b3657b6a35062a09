// RemoteAssetDownloadManager: during the splash, and once the user agrees, fetches the content that the app
// can't do without.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class SplashScreenController;

class RemoteAssetDownloadManager : public StartupSingleton<RemoteAssetDownloadManager>,
                                   public IStartupSystemAsync {
 public:
  // Takes as long as the user does: a download that fails is offered again.
  Task<bool> StartupAsync() override;

 private:
  Task<bool> AskAndDownload(std::string label);
  Task<bool> BeginDownload(std::string label);

  Ref<SplashScreenController> splash;
};
}  // namespace Corvid
