/*
 * Shows one inbox entry as a row and opens the mail behind it in a popup. Initialize sets the row
 * up for a mail or for the waiting packs, and a press either opens the packs or shows the mail,
 * marking it as read if it wasn't. The popup's callbacks hold the mail or its Id and not the row,
 * so they still work when the row has been given another entry. Claiming, deleting and marking go
 * through MailManager.
 */
#include "app/mail/MailItem.h"

#include "app/core/text/TermLookup.h"
#include "app/mail/MailItemPopup.h"
#include "app/mail/MailManager.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/formatting/UIUtility.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/base/text/DateText.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(MailItem, FIELD(button), FIELD(claimButton), FIELD(nextMark), FIELD(titleText), FIELD(messageText),
          FIELD(dateText), FIELD(image), FIELD(readIcon), FIELD(unreadIcon))

static std::string SentTimeOf(const MailInstance& mail) {
  // A date that can't be parsed gives an empty text; otherwise the fraction of a second is cut
  // off.
  const std::optional<DateTime> sent = ParseDate(mail.createTime);
  return sent ? UIUtility::GetTimestamp(std::trunc(sent->UnixSeconds())) : "";
}

// ---- A mail, whatever its row shows by then

static void ShowMail(const std::shared_ptr<MailInstance>& mail);

static void ConfirmDeletion(const std::shared_ptr<MailInstance>& mail) {
  // Deleting needs only the Id, while cancelling needs the mail itself, as it opens the mail's
  // popup again.
  PopupManager::Instance()->Instantiate(
      TermLookup::Get("Common/CONFIRM_MAIL_DELETION_BODY"), TermLookup::Get("Common/DELETE"),
      TermLookup::Get("Common/DELETE"), TermLookup::Get("Common/Cancel"),
      [id = mail->Id] { Forget(MailManager::Instance()->DeleteItem(id)); }, [mail] { ShowMail(mail); });
}

static void ShowMail(const std::shared_ptr<MailInstance>& mail) {
  MailItemPopupData data;
  data.title = mail->mailDefinition.title;
  data.message = mail->mailDefinition.message;
  data.dateText = SentTimeOf(*mail);
  data.cancelText = TermLookup::Get("Common/CLOSE");
  // A mail with a reward offers claiming and no deletion, so a reward can't be thrown away from
  // here.
  if (mail->HasReward()) {
    data.confirmText = TermLookup::Get("Common/Claim");
    data.confirmCallback = [id = mail->Id] { Forget(MailManager::Instance()->ClaimMailAsync(id)); };
  } else {
    data.confirmType = MailItemPopupData::ConfirmType::Delete;
    data.confirmText = TermLookup::Get("Common/DELETE");
    data.confirmCallback = [mail] { ConfirmDeletion(mail); };
  }
  data.PopulateDeeplinkModels(mail->mailDefinition.deeplinkObjects, [](const std::string& link) {
    AnalyticsManager::TrackEvent(AnalyticsConstants::MAIL_LINK_CLICKED, {AnalyticsConstants::LINK, link});
  });
  PopupManager::Instance()->InstantiateMailPopup(std::move(data));
}

// ---- The row

void MailItem::OnCreated() {
  Listen(button->Clicked, &MailItem::OnButtonPress);
  Listen(claimButton->Clicked, &MailItem::OnButtonPress);
}

void MailItem::Initialize(const InboxEntry& shown) {
  entry = shown;
  GetObject()->StandFor(entry.Mail ? entry.Mail->Id : "packs");
  // An entry with neither a mail nor packs hides the whole row. The parts below are switched both
  // ways each time, since the row may have shown the other kind before.
  const bool isOfPacks = entry.PackCount > 0;
  GetObject()->SetActive(entry.Mail || isOfPacks);
  claimButton.Show(isOfPacks);
  nextMark.Show(!isOfPacks);
  titleText.Show(!isOfPacks);
  dateText.Show(!isOfPacks);
  if (isOfPacks)
    SetMailDataForLimboPack();
  else if (entry.Mail)
    SetMailData();
}

void MailItem::SetMailData() {
  titleText->SetText(entry.Mail->mailDefinition.title);
  messageText->SetText(entry.Mail->mailDefinition.message);
  dateText->SetText(SentTimeOf(*entry.Mail));
  image->SetSprite(entry.Mail->IsOpened() ? readIcon : unreadIcon);
}

void MailItem::SetMailDataForLimboPack() {
  messageText->SetText(TermLookup::GetPlural("Claim/UNCLAIMED_PACKS", entry.PackCount));
  image->SetSprite(unreadIcon);
}

void MailItem::OnButtonPress() {
  if (!entry.Mail) return Forget(MailManager::Instance()->OpenLimboPacks());
  // The row doesn't wait for the server: MarkAsRead runs on by itself, and the icon changes at
  // once.
  if (!entry.Mail->IsOpened()) Forget(MailManager::Instance()->MarkAsRead(entry.Mail->Id));
  image->SetSprite(readIcon);
  ShowMail(entry.Mail);
}
}  // namespace Corvid
