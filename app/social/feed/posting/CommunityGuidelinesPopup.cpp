/*
 * Asks the user to agree to the community's rules and reports the answer through two events.
 * PopupManager's methods open it, either with ready data or with the standard texts, and
 * Initialize spreads that data over labels and events. The buttons are wired once on creation, and
 * they raise whatever callbacks have been added by the time they are pressed.
 */
#include "app/social/feed/posting/CommunityGuidelinesPopup.h"

#include "app/account/AuthorizationManager.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/text/TermLookup.h"
#include "app/services/browser/WebBrowserView.h"
#include "app/ui/popups/PopupOpening.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(CommunityGuidelinesPopup, FIELD(confirmButton), FIELD(cancelButton),
          FIELD(communityGuidelinesButton), FIELD(confirmButtonText), FIELD(cancelButtonText),
          FIELD(communityGuidelinesButtonText), FIELD(titleText), FIELD(descriptionText))

Ref<CommunityGuidelinesPopup> PopupManager::InstantiateCommunityGuidelinesPopup(
    const CommunityGuidelinesPopupData& data) {
  return Open<CommunityGuidelinesPopup>(communityGuidelinesPopup, data);
}

// This overload brings the standard texts and also remembers the agreement. A popup opened with
// data of one's own records nothing unless its confirm callback does.
Ref<CommunityGuidelinesPopup> PopupManager::InstantiateCommunityGuidelinesPopup(
    PopupCallback confirmCallback, PopupCallback cancelCallback) {
  return InstantiateCommunityGuidelinesPopup(
      CommunityGuidelinesPopupData{.title = TermLookup::Get("Feed/GUIDELINES_WARNING_TITLE"),
                                   .description = TermLookup::Get("Feed/GUIDELINES_WARNING_BODY"),
                                   .confirmText = TermLookup::Get("Common/Agree"),
                                   .cancelText = TermLookup::Get("Common/Decline"),
                                   .communityGuidelinesText = TermLookup::Get("Social/View Community Policy"),
                                   .confirmCallback =
                                       [callback = std::move(confirmCallback)] {
                                         // The agreement is stored before the caller's callback
                                         // runs, so that code can already rely on it. It is stored
                                         // without a callback, too.
                                         AuthorizationManager::Instance()->SetHasWarnedCommentRules(true);
                                         if (callback) callback();
                                       },
                                   .cancelCallback = std::move(cancelCallback)});
}

void CommunityGuidelinesPopup::OnCreated() {
  Wire(confirmButton, &CommunityGuidelinesPopup::OnAccept);
  Wire(cancelButton, &CommunityGuidelinesPopup::OnCancel);
  Wire(communityGuidelinesButton, &CommunityGuidelinesPopup::OnViewPolicy);
}

// Texts are replaced but callbacks are added, so a second call on the same popup would leave the
// first call's callbacks in place as well.
void CommunityGuidelinesPopup::Initialize(const CommunityGuidelinesPopupData& data) {
  SetTitle(data.title);
  SetMessage(data.description);
  SetCancelText(data.cancelText);
  SetConfirmText(data.confirmText);
  SetCommunityGuidelinesText(data.communityGuidelinesText);
  SetCancelCallback(data.cancelCallback);
  SetConfirmCallback(data.confirmCallback);
}

// Unlike the title and the message, a button's label isn't taken away by an empty text.
void CommunityGuidelinesPopup::SetConfirmText(const std::string& text) {
  confirmButtonText->SetText(text);
}
void CommunityGuidelinesPopup::SetCancelText(const std::string& text) {
  cancelButtonText->SetText(text);
}
void CommunityGuidelinesPopup::SetCommunityGuidelinesText(const std::string& text) {
  communityGuidelinesButtonText->SetText(text);
}

void CommunityGuidelinesPopup::SetConfirmCallback(PopupCallback callback) {
  // Both callbacks are optional. An empty one isn't added, and the event then simply has nobody to
  // call.
  if (callback) confirmEvent.Add(this, std::move(callback));
}
void CommunityGuidelinesPopup::SetCancelCallback(PopupCallback callback) {
  if (callback) cancelEvent.Add(this, std::move(callback));
}

void CommunityGuidelinesPopup::OnAccept() {
  // The event isn't raised here but handed to Answer, which has the say over when it is raised.
  Answer(PopupCallback([this] { confirmEvent.Raise(); }));
}
void CommunityGuidelinesPopup::OnCancel() {
  Answer(PopupCallback([this] { cancelEvent.Raise(); }));
}

// Reading the rules is no answer: neither event is raised. If the settings name no page, the
// button does nothing.
void CommunityGuidelinesPopup::OnViewPolicy() {
  const std::string page = ConfigManager::Get(ConfigSection::URLs, GUIDELINES_URL, std::string());
  if (!page.empty()) WebBrowserView::LaunchURL(page);
}
}  // namespace Corvid
