// MailItem: a row of the inbox: a mail, or the packs that wait to be opened. Its content is the template
// "mail/Row".
#pragma once
#include "app/mail/MailData.h"
#include "app/ui/lists/paged/IPagedCellController.h"
#include "engine/draw/pictures/Sprite.h"
#include "engine/scene/Component.h"

namespace Corvid {
struct InboxEntry {
  std::shared_ptr<MailInstance> Mail;
  int PackCount = 0;  // in place of a mail
};

class MailItem final : public Component, public IPagedCellController<InboxEntry> {
 public:
  void Initialize(const InboxEntry& shown) override;

  void OnCreated() override;

 private:
  void SetMailData();
  void SetMailDataForLimboPack();

  void OnButtonPress();

  Ref<Button> button, claimButton;
  Ref<SceneObject> nextMark;
  Ref<Text> titleText, messageText, dateText;
  Ref<Picture> image;
  Sprite readIcon, unreadIcon;

  InboxEntry entry;
};
}  // namespace Corvid
