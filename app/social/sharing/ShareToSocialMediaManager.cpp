#include "app/social/sharing/ShareToSocialMediaManager.h"

#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/text/TermLookup.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/base/text/Text.h"
#include "engine/device/Clipboard.h"
#include "engine/device/Share.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ShareToSocialMediaManager)

using ShareManager = ShareToSocialMediaManager;

Task<bool> ShareManager::StartupAsync() {
  Listen(GlobalEventDispatcher::Of<SocialShareEvent>(), &ShareManager::SharePost);
  co_return true;
}

std::string ShareManager::GetTwitterShareText(bool doesUserOwnIt) {
  return TermLookup::Get(doesUserOwnIt ? "Sharing/TWITTER_OWNED_TEXT" : "Sharing/TWITTER_NEEDED_TEXT");
}

std::string ShareManager::GetInstagramShareText(bool doesUserOwnIt) {
  return TermLookup::Get(doesUserOwnIt ? "Sharing/INSTAGRAM_OWNED_TEXT" : "Sharing/INSTAGRAM_NEEDED_TEXT");
}

std::string ShareManager::GetGenericShareText(bool doesUserOwnIt) {
  return TermLookup::Get(doesUserOwnIt ? "Sharing/GENERIC_OWNED_TEXT" : "Sharing/GENERIC_NEEDED_TEXT");
}

static Share::Request RequestFor(SocialSharePlatform platform, bool isOwned) {
  using enum SocialSharePlatform;
  const std::vector<Share::File> files{{Files::GetDataFolder() / IMAGE_FILE_NAME, "Image.png"}};
  switch (platform) {
    case FACEBOOK:
      return {files, {}, ShareManager::FACEBOOK_ANDROID_PACKAGE};
    case TWITTER:
      return {files, ShareManager::GetTwitterShareText(isOwned), ShareManager::TWITTER_ANDROID_PACKAGE};
    case INSTAGRAM:
      return {files, ShareManager::GetInstagramShareText(isOwned), ShareManager::INSTAGRAM_ANDROID_PACKAGE};
    case OTHER:
      break;
  }
  return {files, ShareManager::GetGenericShareText(isOwned), {}};
}

// An app may go by several ids.
std::string ShareManager::FindAppName(const std::string& target) {
  for (const char* known : {"Facebook", "Twitter", "Instagram"})
    if (ToLower(target).find(ToLower(known)) != std::string::npos) return known;
  return {};
}

static std::string PlatformOf(const std::string& target) {
  const std::string name = ShareManager::FindAppName(target);
  return name.empty() ? target : ToLower(name);
}

Task<> ShareManager::SharePost(SocialShareEvent event) {
  const int post = ++posts;
  if (event.IsForClipboard) {
    Clipboard::SetText((Files::GetDataFolder() / IMAGE_FILE_NAME).string());
    PopupManager::Instance()->ShowPassive(TermLookup::Get("Sharing/COPIED"));
    co_return;
  }
  const Share::Result result = co_await Share::Open(RequestFor(event.Platform, event.DoesUserOwnIt));
  if (post == posts) Files::Delete(IMAGE_FILE_NAME);
  if (!result.IsShared) co_return;

  AnalyticsManager::Pairs facts;
  if (event.CollectibleModel)
    facts = {AnalyticsConstants::COLLECTIBLE_DEFINITION_ID, event.CollectibleModel->GetId()};
  facts.insert(facts.end(), {AnalyticsConstants::SHARE_PLATFORM, PlatformOf(result.Target)});
  AnalyticsManager::TrackEvent(AnalyticsConstants::COLLECTIBLE_SHARE_CONFIRMED, facts);
}
}  // namespace Corvid
