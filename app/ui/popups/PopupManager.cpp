/*
 * Turns each request for a popup into a copy of a template. Choosers mostly go through Open in a
 * single call, while a popup that needs steps in between is taken from Make and set up by hand.
 * Messages, questions, passive notes and errors meet in Instantiate, which adds the links and
 * picks the template. Callbacks travel into the popup with its data, so an absent result means
 * that they were dropped with it.
 */
#include "app/ui/popups/PopupManager.h"

#include "app/core/config/FeatureStateSettings.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/core/log/DebugManager.h"
#include "app/core/text/TermLookup.h"
#include "app/net/ForceUpdateManager.h"
#include "app/net/MaintenanceModeManager.h"
#include "app/ui/popups/AttachWindowPopup.h"
#include "app/ui/popups/DisplayPopup.h"
#include "app/ui/popups/GeneratingImagePopup.h"
#include "app/ui/popups/Hyperlinks.h"
#include "app/ui/popups/PopupOpening.h"
#include "app/ui/popups/PopupPanel.h"
#include "app/ui/popups/PopupWindow.h"
#include "app/ui/popups/choosers/ButtonListPopup.h"
#include "app/ui/popups/choosers/DropdownPopup.h"
#include "app/ui/popups/choosers/InputFieldPopup.h"
#include "app/ui/popups/choosers/MenuPopup.h"
#include "app/ui/popups/choosers/ToggleGroupListPopup.h"
#include "app/ui/popups/choosers/ToggleListPopup.h"
#include "app/ui/popups/comments/CommentEntryPopup.h"
#include "app/ui/popups/errors/ServerErrors.h"
#include "app/ui/sorting/SortFilterPopup.h"
#include "engine/draw/text/Markup.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {

// The scene fills in the fields that are listed here, so a new template field needs an entry in
// this table as well as its declaration.
COMPONENT(PopupManager, FIELD(canvas), FIELD(engagementScrim), FIELD(hyperlinkTemplate), FIELD(genericPopup),
          FIELD(linksPopup), FIELD(earnCurrencyPopup), FIELD(blueButtonsPopup), FIELD(FTUEPopup),
          FIELD(notEnoughGemsPopup), FIELD(configurablePopup), FIELD(buttonListPopup),
          FIELD(buttonListWithImagePopup), FIELD(dropdownPopup), FIELD(toggleListPopup),
          FIELD(toggleGroupListPopup), FIELD(sortFilterPopup), FIELD(menuPopup), FIELD(inputFieldPopup),
          FIELD(commentEntryPopup), FIELD(attachWindowPopup), FIELD(theaterModePopup),
          FIELD(generatingImagePopup), FIELD(consentPopup), FIELD(dataPrivacyPopup),
          FIELD(notEnoughCurrencyPopup), FIELD(storeItemInfoPopup), FIELD(avatarDetailPopup),
          FIELD(reportPopup), FIELD(collectionScorePopup), FIELD(communityGuidelinesPopup),
          FIELD(craftingRequirementsPopup), FIELD(mysteryBoxPopup), FIELD(signupGiveawaysBonusPopup),
          FIELD(rateTradePopup), FIELD(commentHistoryPopup), FIELD(mailPopup),
          FIELD(notificationDetailsPopup))

void PopupManager::ClearAllPopups() {
  // Hidden children stay, such as a popup that was only put out of sight. Destroying the objects
  // goes past Popup::Close, so there is no fade and no pause for taps.
  if (canvas)
    for (const Ref<SceneObject>& popup : canvas->GetChildren())
      if (popup && popup->IsActive()) popup.Destroy();
  ReleaseTryAgainCallbacks();
  // Sent last, so that a popup opened by a listener is not swept away by the loop above.
  GlobalEventDispatcher::Dispatch(PopupsClearedEvent{});
}

// ---- Messages and questions

bool PopupManager::IsAppCovered() {
  const Ref<MaintenanceModeManager> maintenance = MaintenanceModeManager::Instance();
  const Ref<ForceUpdateManager> update = ForceUpdateManager::Instance();
  // A manager that is absent counts as one whose screen is not showing.
  return (maintenance && maintenance->IsShowingMaintenanceMode()) ||
         (update && update->IsShowingForceUpdate());
}

Ref<PopupPanel> PopupManager::Instantiate(PopupData data) {
  // A bare address becomes a link tag inside hyperlinkTemplate; a link tag that the message
  // already has is only wrapped in it. This must happen before the data is moved into the popup.
  data.message = ProcessHyperlinks(data.message, hyperlinkTemplate);
  const std::string& file = data.deeplinkModels.empty() ? genericPopup : linksPopup;
  // BarsScreen is asked before the next line moves the data away. A duration of 1.5 without a
  // timoutCallback gives false, so taps reach the screen below; with that callback, or with a
  // duration of 0, it gives true.
  const Ref<PopupPanel> popup = Make<PopupPanel>(file, data.BarsScreen());
  // While popups are refused there is no popup here: Try then skips the call, and the absent
  // reference goes back to the caller.
  popup.Try(&PopupPanel::Initialize, std::move(data));
  return popup;
}

Ref<PopupPanel> PopupManager::Instantiate(std::string message, std::string title,
                                          std::optional<std::string> confirmText, std::string cancelText,
                                          PopupCallback confirmCallback, PopupCallback cancelCallback) {
  // The duration stays 0, which makes this a popup with buttons that bars the screen.
  return Instantiate({.title = std::move(title),
                      .message = std::move(message),
                      .confirmText = std::move(confirmText),
                      .cancelText = std::move(cancelText),
                      .confirmCallback = std::move(confirmCallback),
                      .cancelCallback = std::move(cancelCallback)});
}

Ref<PopupPanel> PopupManager::ShowPassive(std::string text, double durationInSeconds, std::string title,
                                          PopupCallback dismissCallback, PopupCallback timoutCallback) {
  // The duration alone makes the popup passive. A caller who passes 0 or less gets an ordinary
  // popup that bars the screen and waits for its buttons.
  return Instantiate({.title = std::move(title),
                      .message = std::move(text),
                      .duration = durationInSeconds,
                      .fullscreenDismissCallback = std::move(dismissCallback),
                      .timoutCallback = std::move(timoutCallback)});
}

Ref<PopupPanel> PopupManager::InstantiateBlueButtons(PopupData data) {
  // Clones the template itself, since Make is where popups are refused. The copy is therefore used
  // without a test for absence. The message does not pass through ProcessHyperlinks on this way,
  // so bare addresses in it are not turned into links here.
  const Ref<PopupPanel> popup = Clone(Content::Template(blueButtonsPopup), canvas)->Get<PopupPanel>();
  popup->Initialize(std::move(data));
  return popup;
}

Ref<PopupPanel> PopupManager::InstantiateFTUEPopup(PopupData data) {
  // The screen is barred by Make's default, whatever duration the data holds.
  const Ref<PopupPanel> popup = Make<PopupPanel>(FTUEPopup);
  popup.Try(&PopupPanel::InitializeButtons, std::move(data));
  return popup;
}

Ref<PopupWindow> PopupManager::ShowConfigurablePopup(PopupWindowData data) {
  // An unset template is caught before Make is asked for it. The caller gets the same absent
  // reference as for a refused popup, and only the log tells the two apart.
  if (configurablePopup.empty()) {
    AppLog::LogError("Configurable popup template not found!");
    return {};
  }
  const Ref<PopupWindow> window = Make<PopupWindow>(configurablePopup);
  window.Try(&PopupWindow::Init, std::move(data));
  return window;
}

Ref<PopupPanel> PopupManager::TradesLockedPopup() {
  if (FeatureStateSettings::IsOn(FeatureStateSettings::FEATURE_KEY_TRADE)) return {};
  // The method is static and goes through Instance, so a PopupManager has to exist when trading is
  // off.
  return Instance()->Instantiate(TermLookup::Get("Common/Coming Soon"));
}

void PopupManager::ShowAboutUser(const char* term, const std::string& fanName) {
  static constexpr double SECONDS = 2;
  // The name is a user's text and messages take markup, so it is escaped before it enters the
  // term; a tag in a name would otherwise format the message.
  ShowPassive(TermLookup::Get(term, EscapeMarkup(fanName)), SECONDS);
}

void PopupManager::DisplayFollowSuccessPopup(const std::string& fanName) {
  ShowAboutUser("Social/NOW_FOLLOWING", fanName);
}
void PopupManager::DisplayUnfollowSuccessPopup(const std::string& fanName) {
  ShowAboutUser("Social/NO_LONGER_FOLLOWING", fanName);
}
void PopupManager::DisplayBlockSuccessPopup(bool blocked, const std::string& fanName) {
  ShowAboutUser(blocked ? "Social/BLOCKED_USER" : "Social/UNBLOCKED_USER", fanName);
}

// ---- Errors

void PopupManager::ShowError(std::string title, const std::string& description, std::string message,
                             const PopupCallback& onClose) {
  // A caller's own message starts from the general words, so that an unrelated earlier error does
  // not lend it a title. With an empty title and the message "Upload failed", the general title
  // stays and only the message is replaced. Without a message, the type of the latest error
  // chooses both.
  PopupData data = WordsFor(message.empty() ? GetLatestErrorType() : ServerErrorType::GENERAL_ERROR);
  if (!title.empty()) data.title = std::move(title);
  if (!message.empty()) data.message = std::move(message);
  // Set after WordsFor, so onClose replaces a callback that came with the words, even when onClose
  // is empty.
  data.confirmCallback = onClose;
  if (!description.empty() && DebugManager::IsDebugBuild() && DebugManager::IsDebugMode()) {
    // The title is copied while data still holds it, and the description is escaped to appear
    // literally. Both popups carry onClose on their confirm button: asking for the details leaves
    // the first through cancel, so onClose waits for the second.
    const PopupData details{
        .title = data.title, .message = EscapeMarkup(description), .confirmCallback = onClose};
    data.cancelText = "More Details...";
    // The details are captured by copy, because the button is pressed after this method has
    // returned.
    data.cancelCallback = [this, details] { Instantiate(details); };
  }
  Instantiate(std::move(data));
}

void PopupManager::InstantiateSomethingWentWrongPopup(const std::string& error) {
  // Without a text the server error popup takes over, so the user does not face an empty message.
  if (error.empty()) return DisplayServerErrorPopup();
  // The text goes in as markup, so a caller must escape whatever a user wrote in it.
  Instantiate(error, TermLookup::Get("Common/Error"));
}

// ---- Choosing

Ref<ButtonListPopup> PopupManager::InstantiateButtonListPopup(const std::vector<std::string>& options,
                                                              PopupIndexCallback acceptCallback,
                                                              PopupCallback cancelCallback, int index) {
  // Open passes everything after the file name to the popup's Initialize, so these arguments have
  // to keep its order.
  return Open<ButtonListPopup>(buttonListPopup, options, std::move(acceptCallback), std::move(cancelCallback),
                               index);
}

Ref<ButtonListWithImagePopup> PopupManager::InstantiateButtonListWithImagePopup(
    ButtonListWithImageData data) {
  return Open<ButtonListWithImagePopup>(buttonListWithImagePopup, std::move(data));
}

Ref<DropdownPopup> PopupManager::InstantiateDropdownPopup(
    DropdownPopupData data, std::function<void(const DropdownPopupData&)> acceptedCallback,
    PopupCallback cancelCallback) {
  return Open<DropdownPopup>(dropdownPopup, std::move(data), std::move(acceptedCallback),
                             std::move(cancelCallback));
}

Ref<ToggleListPopup> PopupManager::InstantiateToggleListPopup(
    const std::string& title, const std::vector<ToggleListOption>& options,
    const std::vector<std::string>& buttons, std::function<void(const std::vector<bool>&)> acceptCallback,
    PopupIndexCallback buttonClickCallback, PopupCallback cancelCallback) {
  // There are two separate ways to answer here besides cancelling: acceptCallback gets one flag
  // list for the options, buttonClickCallback the index of an extra button.
  return Open<ToggleListPopup>(toggleListPopup, title, options, buttons, std::move(acceptCallback),
                               std::move(buttonClickCallback), std::move(cancelCallback));
}

Ref<ToggleGroupListPopup> PopupManager::InstantiateToggleGroupListPopup(
    ToggleGroupListPopupData data, std::function<void(const ToggleGroupListPopupData&, bool)> acceptCallback,
    PopupCallback cancelCallback) {
  return Open<ToggleGroupListPopup>(toggleGroupListPopup, std::move(data), std::move(acceptCallback),
                                    std::move(cancelCallback));
}

Ref<SortFilterPopup> PopupManager::InstantiateSortFilterPopup(
    const SortFilterData& data, std::function<void(const SortFilterData&, bool)> acceptCallback,
    PopupCallback cancelCallback) {
  return Open<SortFilterPopup>(sortFilterPopup, data, std::move(acceptCallback), std::move(cancelCallback));
}

Ref<MenuPopup> PopupManager::InstantiateMenuPopup(const std::vector<MenuButtonData>& buttons,
                                                  PopupIndexCallback acceptCallback,
                                                  PopupCallback cancelCallback) {
  // Only the template's name is tested, not whether there are any buttons. When popups are
  // refused, Open still takes this branch, and then cancelCallback does not run.
  if (!menuPopup.empty())
    return Open<MenuPopup>(menuPopup, buttons, std::move(acceptCallback), std::move(cancelCallback));
  // A missing template counts as the user backing out. The callback runs before this method
  // returns, so the caller must be ready for it before it has the result.
  if (cancelCallback) cancelCallback();
  return {};
}

// ---- Writing

Ref<InputFieldPopup> PopupManager::InstantiateInputFieldPopup(InputFieldPopupData data) {
  return Open<InputFieldPopup>(inputFieldPopup, std::move(data));
}

Ref<CommentEntryPopup> PopupManager::InstantiateCommentEntry(const std::string& title,
                                                             std::function<void(const std::string&)> onSubmit,
                                                             PopupCallback onCancel,
                                                             const std::string& startingText,
                                                             std::optional<DateTime> submitAvailabilityDate,
                                                             bool setInputFieldActive) {
  // Made and set up in two steps, as this popup is filled by Init and Open would call Initialize.
  const Ref<CommentEntryPopup> popup = Make<CommentEntryPopup>(commentEntryPopup);
  if (popup)
    popup->Init(title, std::move(onSubmit), std::move(onCancel), startingText, submitAvailabilityDate,
                setInputFieldActive);
  return popup;
}

// ---- Looking and waiting

Ref<AttachWindowPopup> PopupManager::InstantiateAttachWindowPopup(
    const Ref<Rectangle>& object, double timeToResize, std::function<void(const Ref<Rectangle>&)> exitCb) {
  // The popup gets the caller's own object, not a copy; the method below is for originals that
  // must stay where they are.
  return Open<AttachWindowPopup>(attachWindowPopup, object, timeToResize, std::move(exitCb));
}

// The popup shows a copy of the original, which goes when the popup does.
Ref<AttachWindowPopup> PopupManager::InstantiateAttachTemplateWindowPopup(const Ref<Rectangle>& original,
                                                                          double timeToResize) {
  // The popup has to exist before the copy, which becomes a child of its object. Open would want
  // the copy as an argument and so comes too early.
  const Ref<AttachWindowPopup> popup = Make<AttachWindowPopup>(attachWindowPopup);
  // Leaving before the clone means that a refused popup leaves no stray copy behind.
  if (!popup) return {};
  // Without an original the copy is absent, and the popup is still initialised with that.
  const Ref<Rectangle> copy = original ? Clone(original, popup->GetObject()) : nullptr;
  // The copy of a hidden original would be hidden too, so it is shown explicitly.
  copy.Show();
  popup->Initialize(copy, timeToResize);
  return popup;
}

Ref<TheaterModePopup> PopupManager::InstantiateTheaterModePopup(PopupCallback exitCb) {
  return Open<TheaterModePopup>(theaterModePopup, std::move(exitCb));
}

Ref<GeneratingImagePopup> PopupManager::InstantiateGeneratingImagePopup() {
  // Make is enough, as OnCreated already sets the meter to 0. The caller then feeds it through
  // UpdateLoadingBar or GetProgress, listens to Cancelled, and closes the popup when the work
  // ends.
  return Make<GeneratingImagePopup>(generatingImagePopup);
}

}  // namespace Corvid
