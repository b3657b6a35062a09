/*
 * Connects the share panel's buttons: a platform button or the copy button dispatches a
 * SocialShareStartedEvent made from the stored data, and both close buttons hide the panel.
 * InitShareData has to come before a click, or the event goes out with empty data.
 */
#include "app/social/sharing/ShareToSocialBlock.h"

#include "app/core/events/GlobalEventDispatcher.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(ShareToSocialBlock, FIELD(facebookButton), FIELD(twitterButton), FIELD(instagramButton),
          FIELD(otherButton), FIELD(copyLinkButton), FIELD(closeButtonX), FIELD(closeButtonScrim))

void ShareToSocialBlock::OnCreated() {
  const auto wire = [this](const Ref<Button>& button, SocialSharePlatform platform) {
    button->Clicked.Add(this, [this, platform] { ShareTo(platform); });
  };
  wire(facebookButton, SocialSharePlatform::FACEBOOK);
  wire(twitterButton, SocialSharePlatform::TWITTER);
  wire(instagramButton, SocialSharePlatform::INSTAGRAM);
  wire(otherButton, SocialSharePlatform::OTHER);
  Listen(copyLinkButton->Clicked, &ShareToSocialBlock::CopyLink);
  Listen(closeButtonX->Clicked, &ShareToSocialBlock::Close);
  Listen(closeButtonScrim->Clicked, &ShareToSocialBlock::Close);
}

void ShareToSocialBlock::ShareTo(SocialSharePlatform platform) {
  // A copy, so that the platform chosen now doesn't stay in shareData for the next click.
  SocialShareStartedEvent started{shareData};
  started.Platform = platform;
  GlobalEventDispatcher::Dispatch(started);
}

void ShareToSocialBlock::CopyLink() {
  SocialShareStartedEvent started{shareData};
  // Platform may keep any value here, since SharePost looks at this flag first.
  started.IsForClipboard = true;
  GlobalEventDispatcher::Dispatch(started);
}
}  // namespace Corvid
