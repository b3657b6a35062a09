// ShareToSocialBlock: the panel that asks where something is to go. A screen or a popup holds a hidden copy
// of the template sharing/Panel, which covers the whole screen wherever it stands.
//
//   shareToSocialBlock->InitShareData({.CollectibleModel = card, .OwnerID = card->GetOwnerProfileID()});
//   shareToSocialBlock.Show();
#pragma once
#include "app/Corvid.h"
#include "app/social/sharing/SocialShareEvents.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ShareToSocialBlock final : public Component {
 public:
  // The platform in `data` doesn't count: each button has its own.
  void InitShareData(SocialShareData data) { shareData = std::move(data); }
  void Close() { Show(false); }

  void OnCreated() override;

 private:
  void ShareTo(SocialSharePlatform platform);
  void CopyLink();

  Ref<Button> facebookButton, twitterButton, instagramButton, otherButton, copyLinkButton;
  Ref<Button> closeButtonX, closeButtonScrim;

  SocialShareData shareData;
};
}  // namespace Corvid
