/*
 * Runs the download step of the startup: it reads the configuration, asks Delivery how much is
 * pending, and lets the user agree before fetching it. StartupAsync answers false only when
 * pending content wasn't fetched, because the user declined or no splash screen was there to ask.
 * After that the templates are loaded.
 */
#include "app/core/assets/RemoteAssetDownloadManager.h"

#include "app/collectibles/cards/TemplateFactory.h"
#include "app/core/assets/RemoteAssetManager.h"
#include "app/core/log/AppLog.h"
#include "app/ui/loading/SplashScreenController.h"
#include "engine/scene/Delivery.h"

namespace Corvid {
using UIState = SplashScreenController::UIState;

Task<bool> RemoteAssetDownloadManager::StartupAsync() {
  const auto config = RemoteAssetManager::Instance() ? RemoteAssetManager::Instance()->GetConfig() : nullptr;
  if (!config || !config->IsEnabled()) {
    AppLog::Log("Remote assets are disabled: nothing is downloaded");
    co_return true;
  }
  AppLog::Log("Remote assets are enabled: looking for updates");
  splash = SplashScreenController::Instance();
  splash.Try(&SplashScreenController::SetStatus, UIState::DownloadPrepare);
  const bool isPending = co_await Delivery::Current().PendingSize(config->DownloadLabel) > 0;
  if (isPending && !co_await AskAndDownload(config->DownloadLabel)) co_return false;
  splash.Try(&SplashScreenController::SetStatus, UIState::Default);
  // Waits for the download, but runs also when nothing was pending. With remote assets disabled it
  // isn't reached.
  if (const Ref<TemplateFactory> factory = TemplateFactory::Instance()) co_await factory->LoadTemplates();
  co_return true;
}

// Without a splash screen nobody can be asked, and nothing is downloaded.
Task<bool> RemoteAssetDownloadManager::AskAndDownload(std::string label) {
  UIState question = UIState::DownloadPrompt;
  while (splash && co_await splash->ShowConfirmation(question)) {
    if (co_await BeginDownload(label)) co_return true;
    // From the second round on the question tells of the failure, and agreeing to it tries again.
    question = UIState::DownloadError;
  }
  co_return false;
}

Task<bool> RemoteAssetDownloadManager::BeginDownload(std::string label) {
  AppLog::Log("The download of remote assets begins");
  splash->SetStatus(UIState::Downloading);
  // The callback holds its own reference to the splash screen, so it doesn't depend on this
  // object.
  const Delivery::Result result = co_await Delivery::Current().Download(
      label,
      [shown = splash](double share) { shown.Try(&SplashScreenController::IncrementDownloadingBar, share); });
  if (!result.IsComplete) AppLog::LogError(result.Error);
  co_return result.IsComplete;
}
}  // namespace Corvid
