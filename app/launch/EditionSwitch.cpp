// GameConfig's switch to another edition, which reaches into the session and the cards.
#include "app/account/AuthorizationManager.h"
#include "app/account/AuthorizationService.h"
#include "app/account/UserChanged.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/cards/TemplateFactory.h"
#include "app/collectibles/celebration/CelebrationFxFactory.h"
#include "app/collectibles/effects/CollectibleVfxFactory.h"
#include "app/core/config/GameConfig.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/launch/Edition.h"
#include "engine/base/TypeName.h"

namespace Corvid {
// The stored tokens stay those of the bundle's own edition.
static Task<std::optional<JwtData>> GetTokensFor(GameConfig::AppName app) {
  // The bundle's own edition goes back to the stored tokens without asking the service; any other
  // edition needs tokens from it.
  if (!GameConfig::IsAppBundle(app)) co_return co_await AuthorizationService::Instance()->ArkletJwt();
  co_return AuthorizationManager::GetStoredJwt();
}

static bool IsComplete(const std::optional<JwtData>& tokens) {
  return tokens && !tokens->Jwt.empty() && !tokens->JwtRefreshToken.empty() && !tokens->ProfileId.empty();
}

// A missing factory is logged and passed over, so the others still get their templates.
template <class Factory>
static void Reinitialize() {
  if (const Ref<Factory> factory = Factory::Instance()) return factory->InitializeTemplates();
  AppLog::LogError("GameConfig.ReinitializeFactories() " + TypeName(typeid(Factory)) +
                   ".Instance is null! This will cause the factory templates to not be set properly.");
}

void GameConfig::ReinitializeFactories() {
  Reinitialize<TemplateFactory>();
  Reinitialize<CollectibleVfxFactory>();
  Reinitialize<CelebrationFxFactory>();
}

// The order matters: SetApp changes what the later steps read, and the new tokens must be in place
// before listeners hear of UserChanged. SetApp isn't undone when a later step fails, so false can
// also mean that the edition has changed but its session or binder settings are not ready.
Task<bool> GameConfig::SwitchApp(AppName app) {
  if (!SetApp(app)) co_return false;
  ApplyEditionsAccent();
  ReinitializeFactories();

  const std::optional<JwtData> tokens = co_await GetTokensFor(app);
  if (!IsAppBundle(app) && !IsComplete(tokens)) {
    AppLog::LogError(fmt::format("Failed to GenerateJwt when switching app! app={0}", EnumName(app)));
    co_return false;
  }
  // false keeps these tokens out of storage, so the session of the bundle's own edition is still
  // there to switch back to.
  AuthorizationManager::UpdateJwt(tokens, false);
  GlobalEventDispatcher::Dispatch(UserChanged{tokens->ProfileId});

  const Ref<CollectibleManager> collectibles = CollectibleManager::Instance();
  // Without a CollectibleManager there is nothing to prepare, and the switch still succeeds.
  if (collectibles && !co_await collectibles->InitializeBinderSettings()) {
    AppLog::LogError(
        fmt::format("Failed to initialize binder settings when switching app! app={0}", EnumName(app)));
    co_return false;
  }
  AppLog::Log(fmt::format("Successfully switched to app={0}", EnumName(app)));
  co_return true;
}

Task<> GameConfig::SwitchToDefaultApp() {
  co_await SwitchApp(GetDefaultApp());
}
}  // namespace Corvid
