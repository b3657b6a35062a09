/*
 * Fills announcement pages and passes their clicks on to callbacks. Listeners are attached once,
 * in OnCreated, and call through stored actions; Init replaces those actions along with the texts,
 * so a page can be filled again without listening twice. The base page handles title, body and the
 * button that leads out, while the choice and poll pages add their answers on top.
 */
#include "app/home/sections/announcements/AnnouncementSpotlightPage.h"

#include "app/ui/formatting/UIUtility.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(AnnouncementSpotlightPage, FIELD(title), FIELD(body), FIELD(typeButtons))
COMPONENT(ChoiceSpotlightPage, FIELD(acceptButton), FIELD(cancelButton), FIELD(acceptText), FIELD(cancelText),
          BASE(AnnouncementSpotlightPage))
COMPONENT(PollSpotlightOptionButton, FIELD(button), FIELD(text))
COMPONENT(PollSpotlightPage, FIELD(buttonTemplate), FIELD(rateAndReviewButton),
          FIELD(rateAndReviewButtonText), BASE(AnnouncementSpotlightPage))

void AnnouncementSpotlightPage::OnCreated() {
  // An entry may be empty, for a page that has no button of that type. All the buttons share one
  // listener, as only the one for the page's type is shown.
  for (const Ref<Button>& button : typeButtons)
    if (button) Listen(button->Clicked, &AnnouncementSpotlightPage::OnType);
}

void AnnouncementSpotlightPage::Init(const std::string& titleText, const std::string& bodyText, Type type,
                                     Action typeCb) {
  UIUtility::SetOptionalText(title, titleText, title->GetObject());
  UIUtility::SetOptionalText(body, bodyText, body->GetObject());
  // The buttons are indexed by Type, so their order must be Exit, Back, Rate. For Back, which is
  // 1, entry 1 is shown and entries 0 and 2 are hidden.
  for (size_t i = 0; i < typeButtons.size(); ++i) typeButtons[i].Show(i == size_t(type));
  onType = std::move(typeCb);
}

// ---- Two answers

void ChoiceSpotlightPage::OnCreated() {
  // This override replaces the base's OnCreated, so without the call the button that leads out
  // would have no listener.
  AnnouncementSpotlightPage::OnCreated();
  Listen(acceptButton->Clicked, &ChoiceSpotlightPage::OnAccept);
  Listen(cancelButton->Clicked, &ChoiceSpotlightPage::OnCancel);
}

// The type callback may be left out and is then an empty action.
void ChoiceSpotlightPage::Init(const AnnouncementPageData& page, Action accept, Action cancel, Type type,
                               Action typeCb) {
  AnnouncementSpotlightPage::Init(page.PageTitle, page.PageBody, type, std::move(typeCb));
  acceptText->SetText(page.PositiveText);
  cancelText->SetText(page.NegativeText);
  onAccept = std::move(accept);
  onCancel = std::move(cancel);
}

// ---- Many

void PollSpotlightOptionButton::OnCreated() {
  Listen(button->Clicked, &PollSpotlightOptionButton::OnOption);
}

void PollSpotlightOptionButton::Init(const std::string& announcementId, const PollOptionData& option,
                                     const OptionHandler& chosen) {
  text->SetText(option.Text);
  // The id, the key and the handler are captured by value, because the click comes long after the
  // references passed to Init may have ended.
  onOption = {this, [announcementId, key = option.EventKey, chosen] { chosen(announcementId, key); }};
}

void PollSpotlightPage::OnCreated() {
  AnnouncementSpotlightPage::OnCreated();
  // The template is only there to be copied, so it is hidden itself.
  buttonTemplate.Show(false);
  Listen(rateAndReviewButton->Clicked, &PollSpotlightPage::OnRate);
}

void PollSpotlightPage::Init(const std::string& announcementId, const PollPageData& poll, Action rate,
                             const PollSpotlightOptionButton::OptionHandler& chosen, Type type,
                             Action typeCb) {
  AnnouncementSpotlightPage::Init(poll.Title, poll.Body, type, std::move(typeCb));
  onRate = std::move(rate);
  rateAndReviewButtonText->SetText(poll.ReviewText);
  // Removes the buttons of an earlier Init before a new list takes over, so that old options don't
  // stay beside the new ones.
  buttons.Clear();
  buttons = TemplateList(buttonTemplate);
  // One button per option, with the index picking its data: eight options give indexes 0 to 7. The
  // lambda captures by reference, so it must not be kept beyond this call.
  buttons.Resize(int(poll.PollOptionData.size()), [&](const Ref<PollSpotlightOptionButton>& option, int i) {
    option->Init(announcementId, poll.PollOptionData[size_t(i)], chosen);
  });
}
}  // namespace Corvid
