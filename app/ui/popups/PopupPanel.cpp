/*
 * Fills the generic popup from its data and turns presses, taps, a timeout and link clicks into
 * callbacks. Initialize takes one of two paths: without a duration the popup gets its buttons,
 * with one it turns passive and waits for a timer or a tap anywhere. OnCreated wires the buttons
 * to callbacks that are still unset, so the setters fill them in later. The passive flag has to be
 * right before the texts are set, since their setters read it.
 */
#include "app/ui/popups/PopupPanel.h"

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/rewards/RedemptionEvents.h"
#include "app/routes/DeepLinkButtonPanel.h"
#include "app/routes/DeepLinkManager.h"
#include "app/ui/input/BackButtonTrigger.h"
#include "app/ui/input/LinkOpener.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/input/Selection.h"

namespace Corvid {

COMPONENT(PopupPanel, FIELD(title), FIELD(message), FIELD(confirmText), FIELD(cancelText), FIELD(dateText),
          FIELD(confirmButton), FIELD(confirmBackButtonTrigger), FIELD(cancelButton),
          FIELD(cancelBackButtonTrigger), FIELD(aboveButtons), FIELD(deepLinkButtonPanel),
          FIELD(fullscreenDismissButton))

void PopupPanel::OnCreated() {
  Wire(confirmButton, &PopupPanel::OnConfirm);
  Wire(cancelButton, &PopupPanel::OnCancel);
  Wire(fullscreenDismissButton, &PopupPanel::OnDismiss);
  fullscreenDismissButton.Show(passive);
  if (const Ref<LinkOpener> linkOpener = message ? message->GetObject()->Get<LinkOpener>() : nullptr)
    linkOpener->AddSendEmailHandler({this, &PopupPanel::TryProcessSendEmail});
  // Everything below serves popups with links only, so a template without the panel neither
  // follows links nor steps aside for a celebration.
  if (!deepLinkButtonPanel) return;
  Listen(deepLinkButtonPanel->DeeplinkClicked, &PopupPanel::OnDeeplinkClicked);
  Listen(GlobalEventDispatcher::Of<RedemptionCelebrationStartedEvent>(), &PopupPanel::StepAside);
  Listen(GlobalEventDispatcher::Of<RedemptionCelebrationCompletedEvent>(), &PopupPanel::ComeBack);
}

// Selecting a button also ends the editing of a field beneath the popup.
void PopupPanel::OnStarted() {
  if (passive && Selection::Get()) return;  // whoever is typing goes on
  // The full-screen button stands in once the confirm button is gone, as it is after
  // SetPassive(true).
  const Ref<Button> first = confirmButton ? confirmButton : fullscreenDismissButton;
  Selection::Set(first ? first->GetObject() : nullptr);
}

void PopupPanel::Initialize(PopupData data) {
  SetTitle(data.title);
  SetMessage(data.message);
  SetDateText(data.dateText);
  AddSendEmailHandlers(data.sendEmailCallbacks);
  PopulateDeepLinks(data.deeplinkModels);
  SetOnDeepLinkCallback(data.DeeplinkCallback);
  GetObject()->Get<Picture>().Try(&Picture::SetEnabled, data.BarsScreen());  // the scrim
  // Zero or less means that the popup waits for a button. The data can be moved away whole because
  // the function returns here; the passive path goes on reading it.
  if (data.duration <= 0) return InitializeButtons(std::move(data));
  SetPassive(true);
  if (data.BarsScreen() && fullscreenDismissButton)
    fullscreenDismissButton->GetObject()->Add<BackButtonTrigger>();
  // Set even when empty: the optional then holds a value, and a tap closes the popup.
  SetFullscreenDismissHandler(std::move(data.fullscreenDismissCallback));
  Forget(WaitToDismissPopup(data.duration, std::move(data.timoutCallback)));
}

void PopupPanel::InitializeButtons(PopupData data) {
  // Has to come before SetCancelText, which destroys the button when the text is empty;
  // SetCancelCallback would then refuse the callback.
  if (data.cancelText.empty() && data.cancelCallback) data.cancelText = TermLookup::Get("Common/Cancel");
  // Only a missing text falls back to the common one. An empty string goes through, and
  // SetConfirmText logs it and leaves the label alone.
  SetConfirmText(data.confirmText.value_or(TermLookup::Get("Common/Ok")));
  SetCancelText(data.cancelText, data.cancelButtonReactsOnEscape);
  SetConfirmCallback(std::move(data.confirmCallback));
  SetCancelCallback(std::move(data.cancelCallback));
}

void PopupPanel::SetTitle(const std::string& text) {
  FillOrRemove(title, text);
}
void PopupPanel::SetMessage(const std::string& text) {
  FillOrRemove(message, text);
}
void PopupPanel::SetDateText(const std::string& text) {
  if (!text.empty()) FillOrRemove(dateText, text);
}

void PopupPanel::SetConfirmText(const std::string& text) {
  // Comes before the check for an empty text, because SetPassive passes one just to have the
  // button removed.
  if (passive) return DestroyConfirmButtonOBJ();
  if (text.empty()) return AppLog::LogError("You must set confirm text if popup is not passive!");
  confirmText.Try(&Text::SetText, text);
}

static void LetTakeBackKey(const Ref<BackButtonTrigger>& trigger, bool takes) {
  if (!trigger) return;
  trigger->Active = takes;
  trigger->SetEnabled(takes);
}

void PopupPanel::SetCancelText(const std::string& text, bool reactOnEscape) {
  const bool hasCancel = !text.empty() && !passive;
  // One button gets the back key. With a text and reactOnEscape, confirm's trigger goes off and
  // cancel's on; with reactOnEscape false it is the other way round. With an empty text confirm
  // has the key and the cancel button goes.
  LetTakeBackKey(confirmBackButtonTrigger, !hasCancel || !reactOnEscape);
  if (!hasCancel) return cancelButton.Destroy();
  cancelText.Try(&Text::SetText, text);
  LetTakeBackKey(cancelBackButtonTrigger, reactOnEscape);
  if (!reactOnEscape && !cancelBackButtonTrigger)
    AppLog::LogError(
        Format("{0} failed to configure the cancel button to not respond to the escape button because '{1}' "
               "is null!",
               GetObject()->GetName(), "cancelBackButtonTrigger"));
}

void PopupPanel::DestroyConfirmButtonOBJ() {
  confirmButton.Destroy();
}

void PopupPanel::SetPassive(bool value) {
  // The flag changes before the two text setters run, as it makes them destroy their buttons.
  // Setting it back to false only hides the full-screen button; it doesn't bring the others back.
  passive = value;
  fullscreenDismissButton.Show(passive);
  if (!passive) return;
  SetConfirmText("");
  SetCancelText("");
  aboveButtons.Show(false);
}

void PopupPanel::SetConfirmCallback(PopupCallback callback) {
  confirmCallback = std::move(callback);
}

void PopupPanel::SetCancelCallback(PopupCallback callback, bool forceAddCancel) {
  // An empty callback passes without a cancel button, so InitializeButtons can call this for
  // popups that have none.
  if (callback && !cancelButton && !forceAddCancel)
    return AppLog::LogError("You cannot apply a callback to the cancel button unless you assign some text!");
  cancelCallback = std::move(callback);
}

void PopupPanel::SetFullscreenDismissHandler(PopupCallback callback) {
  dismissCallback = std::move(callback);
}

void PopupPanel::AnswerIfSet(const std::optional<PopupCallback>& callback) {
  if (callback) Answer(*callback);
}

// The callback is taken by value so that it lives in the coroutine through the wait.
Task<> PopupPanel::WaitToDismissPopup(double seconds, PopupCallback timedOut) {
  co_await Delay(seconds);
  // The popup may have been closed during the wait, which doesn't stop the coroutine.
  if (!WasDestroyed()) Answer(timedOut);
}

void PopupPanel::AddSendEmailHandlers(const std::vector<SendEmailCallback>& handlers) {
  for (const SendEmailCallback& handler : handlers) AddSendEmailHandler(handler);
}

void PopupPanel::AddSendEmailHandler(SendEmailCallback handler) {
  // Empty handlers are dropped here because TryProcessSendEmail calls each entry unchecked.
  if (handler) sendEmailHandlerQueue.push_back(std::move(handler));
}

bool PopupPanel::TryProcessSendEmail(const std::string& address) const {
  // Goes through a copy, so a handler may change the queue while it runs. The first to return true
  // ends the search: if the second of three does, the third isn't asked.
  return std::ranges::any_of(std::vector(sendEmailHandlerQueue),
                             [&address](const SendEmailCallback& handler) { return handler(address); });
}

void PopupPanel::PopulateDeepLinks(const std::vector<DeeplinkModel>& models) {
  if (deepLinkButtonPanel) deepLinkButtonPanel->Show(models);
}

void PopupPanel::SetOnDeepLinkCallback(PopupLinkCallback callback) {
  popupDataOnDeeplinkCallback = std::move(callback);
}

// A link that leads to a screen closes all popups, this one too.
void PopupPanel::OnDeeplinkClicked(const std::string& link, const DeeplinkModel& model) {
  Forget(DeepLinkManager::Instance()->Navigate(link, DeepLinkSource::NOTIFICATION, model.GetArgs()));
  if (popupDataOnDeeplinkCallback) popupDataOnDeeplinkCallback(link);
}

// One of the popup's links may lead to a reward, whose celebration lies beneath the popups.
void PopupPanel::StepAside() {
  // A popup that is hidden already doesn't set the flag, so ComeBack won't show it by mistake.
  if (!GetObject()->IsActive()) return;
  hasSteppedAside = true;
  Show(false);
}

void PopupPanel::ComeBack() {
  if (std::exchange(hasSteppedAside, false)) Show(true);
}
}  // namespace Corvid
