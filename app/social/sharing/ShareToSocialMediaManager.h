// ShareToSocialMediaManager: hands a picture that was drawn to the device's share sheet, with the text for
// the chosen app, and clears its file away afterwards.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/social/sharing/SocialShareEvents.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ShareToSocialMediaManager final : public SceneSingleton<ShareToSocialMediaManager>,
                                        public IStartupSystemAsync {
 public:
  using SocialShareType = Corvid::SocialShareType;
  using SocialSharePlatform = Corvid::SocialSharePlatform;

  static constexpr char FACEBOOK_ANDROID_PACKAGE[] = "com.facebook.katana";
  static constexpr char TWITTER_ANDROID_PACKAGE[] = "com.twitter.android";
  static constexpr char INSTAGRAM_ANDROID_PACKAGE[] = "com.instagram.android";

  Task<bool> StartupAsync() override;

  // An edition with words of its own replaces the terms of these.
  static std::string GetTwitterShareText(bool doesUserOwnIt);
  static std::string GetInstagramShareText(bool doesUserOwnIt);
  static std::string GetGenericShareText(bool doesUserOwnIt);
  // The name by which users know the app with this id, such as "Twitter". Empty for any app but the three.
  static std::string FindAppName(const std::string& target);

 private:
  Task<> SharePost(SocialShareEvent event);

  int posts = 0;  // counts what was shared; the file belongs to the last one
};
}  // namespace Corvid
