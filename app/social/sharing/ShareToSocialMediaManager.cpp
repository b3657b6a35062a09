/*
 * Takes over once a SocialShareEvent says that the picture lies in its file. SharePost either puts
 * the file's path on the clipboard or opens the share sheet with a request made for the platform,
 * then deletes the file and reports a confirmed share to analytics. The request's text depends on
 * whether the user owns the thing.
 */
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

Task<bool> ShareToSocialMediaManager::StartupAsync() {
  Listen(GlobalEventDispatcher::Of<SocialShareEvent>(), &ShareToSocialMediaManager::SharePost);
  co_return true;
}

std::string ShareToSocialMediaManager::GetTwitterShareText(bool doesUserOwnIt) {
  return TermLookup::Get(doesUserOwnIt ? "Sharing/TWITTER_OWNED_TEXT" : "Sharing/TWITTER_NEEDED_TEXT");
}

std::string ShareToSocialMediaManager::GetInstagramShareText(bool doesUserOwnIt) {
  return TermLookup::Get(doesUserOwnIt ? "Sharing/INSTAGRAM_OWNED_TEXT" : "Sharing/INSTAGRAM_NEEDED_TEXT");
}

std::string ShareToSocialMediaManager::GetGenericShareText(bool doesUserOwnIt) {
  return TermLookup::Get(doesUserOwnIt ? "Sharing/GENERIC_OWNED_TEXT" : "Sharing/GENERIC_NEEDED_TEXT");
}

static Share::Request RequestFor(SocialSharePlatform platform, bool isOwned) {
  using enum SocialSharePlatform;
  const std::vector<Share::File> files{{Files::GetDataFolder() / IMAGE_FILE_NAME, "Image.png"}};
  switch (platform) {
    case FACEBOOK:
      // Facebook gets the picture without a text; the other cases add one.
      return {files, {}, ShareToSocialMediaManager::FACEBOOK_ANDROID_PACKAGE};
    case TWITTER:
      return {files, ShareToSocialMediaManager::GetTwitterShareText(isOwned),
              ShareToSocialMediaManager::TWITTER_ANDROID_PACKAGE};
    case INSTAGRAM:
      return {files, ShareToSocialMediaManager::GetInstagramShareText(isOwned),
              ShareToSocialMediaManager::INSTAGRAM_ANDROID_PACKAGE};
    case OTHER:
      break;
  }
  return {files, ShareToSocialMediaManager::GetGenericShareText(isOwned), {}};
}

// An app may go by several ids.
std::string ShareToSocialMediaManager::FindAppName(const std::string& target) {
  // Looks for the name anywhere in the id, whatever the case: "com.facebook.katana" contains
  // "facebook" and gives "Facebook".
  for (const char* known : {"Facebook", "Twitter", "Instagram"})
    if (ToLower(target).find(ToLower(known)) != std::string::npos) return known;
  return {};
}

static std::string PlatformOf(const std::string& target) {
  const std::string name = ShareToSocialMediaManager::FindAppName(target);
  // Known apps are reported under one short name, "com.instagram.android" as "instagram"; another
  // target is reported as it came.
  return name.empty() ? target : ToLower(name);
}

Task<> ShareToSocialMediaManager::SharePost(SocialShareEvent event) {
  // Numbers this share before the wait. If share 2 begins while the sheet of share 1 is open,
  // `post` is 1 and `posts` is 2 when that sheet answers, and the file is left to share 2. Copying
  // counts as well, so an older sheet doesn't delete a file whose path was just copied.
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
  // The list alternates names and values, so both have to be added together.
  facts.insert(facts.end(), {AnalyticsConstants::SHARE_PLATFORM, PlatformOf(result.Target)});
  AnalyticsManager::TrackEvent(AnalyticsConstants::COLLECTIBLE_SHARE_CONFIRMED, facts);
}
}  // namespace Corvid
