#include "app/ui/popups/PopupManager.h"

#include "app/account/privacy/ConsentPopup.h"
#include "app/account/privacy/PrivacyPopup.h"
#include "app/core/config/FeatureStateSettings.h"
#include "app/core/log/AppLog.h"
#include "app/core/log/DebugManager.h"
#include "app/core/text/TermLookup.h"
#include "app/net/ForceUpdateManager.h"
#include "app/net/MaintenanceModeManager.h"
#include "app/services/AnalyticsManager.h"
#include "app/store/CurrencyStoreHelper.h"
#include "app/store/CurrencyType.h"
#include "app/store/EarnCurrencyPopup.h"
#include "app/ui/popups/AttachWindowPopup.h"
#include "app/ui/popups/ButtonListPopup.h"
#include "app/ui/popups/CommentEntryPopup.h"
#include "app/ui/popups/DisplayPopup.h"
#include "app/ui/popups/DropdownPopup.h"
#include "app/ui/popups/GeneratingImagePopup.h"
#include "app/ui/popups/Hyperlinks.h"
#include "app/ui/popups/InputFieldPopup.h"
#include "app/ui/popups/MenuPopup.h"
#include "app/ui/popups/PopupPanel.h"
#include "app/ui/popups/PopupWindow.h"
#include "app/ui/popups/ToggleGroupListPopup.h"
#include "app/ui/popups/ToggleListPopup.h"
#include "app/ui/sorting/SortFilterPopup.h"
#include "engine/draw/Markup.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/Content.h"
#include "engine/ui/Rectangle.h"

namespace Corvid {

COMPONENT(PopupManager, FIELD(canvas), FIELD(engagementScrim), FIELD(hyperlinkTemplate), FIELD(genericPopup),
          FIELD(linksPopup), FIELD(earnCurrencyPopup), FIELD(blueButtonsPopup), FIELD(FTUEPopup),
          FIELD(notEnoughGemsPopup), FIELD(configurablePopup), FIELD(buttonListPopup),
          FIELD(buttonListWithImagePopup), FIELD(dropdownPopup), FIELD(toggleListPopup),
          FIELD(toggleGroupListPopup), FIELD(sortFilterPopup), FIELD(menuPopup), FIELD(inputFieldPopup),
          FIELD(commentEntryPopup), FIELD(attachWindowPopup), FIELD(theaterModePopup),
          FIELD(generatingImagePopup), FIELD(consentPopup), FIELD(dataPrivacyPopup))

template <class T>
Ref<T> PopupManager::Make(const std::string& file) const {
  return Clone(Content::Template(file), canvas)->template Get<T>();
}

template <class T, class... A>
Ref<T> PopupManager::Open(const std::string& file, A&&... arguments) const {
  const Ref<T> popup = Make<T>(file);
  popup->Initialize(std::forward<A>(arguments)...);
  return popup;
}

void PopupManager::ClearAllPopups() {
  canvas.Try(&SceneObject::DestroyChildren);
  ReleaseTryAgainCallbacks();
}

// ---- Messages and questions

bool PopupManager::IsAppCovered() {
  const Ref<MaintenanceModeManager> maintenance = MaintenanceModeManager::Instance();
  const Ref<ForceUpdateManager> update = ForceUpdateManager::Instance();
  return (maintenance && maintenance->IsShowingMaintenanceMode()) ||
         (update && update->IsShowingForceUpdate());
}

static bool IsOn(const char* feature) {
  return FeatureStateSettings::GetFeatureState(feature, FeatureState::On) == FeatureState::On;
}

Ref<PopupPanel> PopupManager::Instantiate(PopupData data) {
  if (IsAppCovered()) return {};
  data.message = ProcessHyperlinks(data.message, hyperlinkTemplate);
  const std::string& file = data.deeplinkModels.empty() ? genericPopup : linksPopup;
  return Open<PopupPanel>(file, std::move(data));
}

Ref<PopupPanel> PopupManager::Instantiate(std::string message, std::string title,
                                          std::optional<std::string> confirmText, std::string cancelText,
                                          PopupCallback confirmCallback, PopupCallback cancelCallback) {
  return Instantiate({.title = std::move(title),
                      .message = std::move(message),
                      .confirmText = std::move(confirmText),
                      .cancelText = std::move(cancelText),
                      .confirmCallback = std::move(confirmCallback),
                      .cancelCallback = std::move(cancelCallback)});
}

Ref<PopupPanel> PopupManager::ShowPassive(std::string text, double durationInSeconds, std::string title,
                                          PopupCallback dismissCallback, PopupCallback timoutCallback) {
  return Instantiate({.title = std::move(title),
                      .message = std::move(text),
                      .duration = durationInSeconds,
                      .fullscreenDismissCallback = std::move(dismissCallback),
                      .timoutCallback = std::move(timoutCallback)});
}

Ref<PopupPanel> PopupManager::InstantiateBlueButtons(PopupData data) {
  return Open<PopupPanel>(blueButtonsPopup, std::move(data));
}

Ref<PopupPanel> PopupManager::InstantiateFTUEPopup(PopupData data) {
  const Ref<PopupPanel> popup = Make<PopupPanel>(FTUEPopup);
  popup->InitializeButtons(std::move(data));
  return popup;
}

Ref<PopupWindow> PopupManager::ShowConfigurablePopup(PopupWindowData data) {
  if (configurablePopup.empty()) {
    AppLog::LogError("Configurable popup template not found!");
    return {};
  }
  const Ref<PopupWindow> window = Make<PopupWindow>(configurablePopup);
  window->Init(std::move(data));
  return window;
}

Ref<PopupPanel> PopupManager::TradesLockedPopup() {
  if (IsOn(FeatureStateSettings::FEATURE_KEY_TRADE)) return {};
  return Instance()->Instantiate(TermLookup::Get("Common/Coming Soon"));
}

void PopupManager::ShowAboutUser(const char* term, const std::string& fanName) {
  static constexpr double SECONDS = 2;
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

// ---- Errors and shortfalls

void PopupManager::ShowError(std::string title, const std::string& description, std::string message,
                             const PopupCallback& onClose) {
  if (title.empty()) title = TermLookup::Get("Common/Error");
  if (message.empty()) message = TermLookup::Get("Common/MSG_APP_ENCOUNTERED_ERROR");
  PopupData data{.title = title, .message = std::move(message), .confirmCallback = onClose};
  if (!description.empty() && DebugManager::IsDebugBuild() && DebugManager::IsDebugMode()) {
    const PopupData details{.title = title, .message = EscapeMarkup(description), .confirmCallback = onClose};
    data.cancelText = "More Details...";
    data.cancelCallback = [this, details] { Instantiate(details); };
  }
  Instantiate(std::move(data));
}

void PopupManager::InstantiateSomethingWentWrongPopup(const std::string& error) {
  if (error.empty()) return DisplayServerErrorPopup();
  Instantiate(error, TermLookup::Get("Common/Error"));
}

void PopupManager::InstantiateGetMoreCurrencyPopup(int currencyNeeded, CurrencyType currencyType,
                                                   CurrencyExpenseType expenseType,
                                                   const PopupCallback& confirmCallback,
                                                   const PopupCallback& cancelCallback) {
  AnalyticsManager::TrackEvent("store.view_get_more_currency");
  if (currencyType == CurrencyType::Gems)
    return ShowNotEnoughGems(currencyNeeded, expenseType, confirmCallback, cancelCallback);

  PopupData data{.title = TermLookup::Get("Store/COINS_NEEDED_TITLE")};
  if (currencyType == CurrencyType::Coins)
    data.message = TermLookup::Get(expenseType == CurrencyExpenseType::ACTION
                                       ? "Store/NOT_ENOUGH_COINS_TO_PERFORM_ACTION_BODY"
                                       : "Store/NOT_ENOUGH_COINS_TO_PERFORM_PURCHASE_BODY",
                                   currencyNeeded);
  // Its one button gives up what was begun.
  if (currencyType == CurrencyType::Coins || !IsOn(FeatureStateSettings::FEATURE_KEY_CURRENCY_STORE))
    data.confirmCallback = cancelCallback;
  Instantiate(std::move(data));
}

static const char* GemsMessageTerm(bool isForAction, bool isStoreOn, bool hasOwnPopup) {
  if (isForAction)
    return isStoreOn ? "Store/GEMS_NEEDED_TO_PERFORM_ACTION_BODY"
                     : "Store/NOT_ENOUGH_GEMS_TO_PERFORM_ACTION_BODY";
  if (hasOwnPopup) return "Store/NOT_ENOUGH_GEMS_BODY";
  return isStoreOn ? "Store/GEMS_NEEDED_TO_PERFORM_PURCHASE_BODY"
                   : "Store/NOT_ENOUGH_GEMS_TO_PERFORM_PURCHASE_BODY";
}

Ref<EarnCurrencyPopup> PopupManager::InstantiateFreeCurrencyPopup(PopupCallback watchVideoCallback,
                                                                  PopupCallback playAppsCallback,
                                                                  PopupCallback cancelCallback) {
  return Open<EarnCurrencyPopup>(earnCurrencyPopup, std::move(watchVideoCallback),
                                 std::move(playAppsCallback), std::move(cancelCallback));
}

void PopupManager::ShowNotEnoughGems(int needed, CurrencyExpenseType expenseType,
                                     const PopupCallback& confirmCallback,
                                     const PopupCallback& cancelCallback) {
  const bool isStoreOn = IsOn(FeatureStateSettings::FEATURE_KEY_CURRENCY_STORE);
  const bool hasOwnPopup = !notEnoughGemsPopup.empty();
  const char* term = GemsMessageTerm(expenseType == CurrencyExpenseType::ACTION, isStoreOn, hasOwnPopup);
  PopupData data{
      .title = TermLookup::Get(hasOwnPopup ? "Store/NOT_ENOUGH_GEMS_TITLE" : "Store/GEMS_NEEDED_TITLE"),
      .message = TermLookup::Get(term, needed),
      .confirmCallback = cancelCallback};
  if (isStoreOn) {
    data.confirmText = TermLookup::Get(hasOwnPopup ? "Store/DIAMONDS_STORE" : "Store/GET_MORE_CURRENCY");
    data.confirmCallback = [confirmCallback] {
      if (confirmCallback) confirmCallback();
      Forget(CurrencyStoreHelper::Navigate(CurrencyStoreHelper::GEMS_SUBTYPE, false));
    };
  }
  if (isStoreOn || hasOwnPopup) {
    data.cancelText = TermLookup::Get("Common/Cancel");
    data.cancelCallback = cancelCallback;
  }
  const Ref<PopupPanel> popup =
      hasOwnPopup ? Open<PopupPanel>(notEnoughGemsPopup, std::move(data)) : Instantiate(std::move(data));
  if (hasOwnPopup && !isStoreOn) popup->DestroyConfirmButtonOBJ();
}

// ---- Choosing

Ref<ButtonListPopup> PopupManager::InstantiateButtonListPopup(const std::vector<std::string>& options,
                                                              PopupIndexCallback acceptCallback,
                                                              PopupCallback cancelCallback, int index) {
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
  if (!menuPopup.empty())
    return Open<MenuPopup>(menuPopup, buttons, std::move(acceptCallback), std::move(cancelCallback));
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
  const Ref<CommentEntryPopup> popup = Make<CommentEntryPopup>(commentEntryPopup);
  popup->Init(title, std::move(onSubmit), std::move(onCancel), startingText, submitAvailabilityDate,
              setInputFieldActive);
  return popup;
}

// ---- Looking and waiting

Ref<AttachWindowPopup> PopupManager::InstantiateAttachWindowPopup(
    const Ref<Rectangle>& object, double timeToResize, std::function<void(const Ref<Rectangle>&)> exitCb) {
  return Open<AttachWindowPopup>(attachWindowPopup, object, timeToResize, std::move(exitCb));
}

// The copy belongs to the popup, and goes with it.
Ref<AttachWindowPopup> PopupManager::InstantiateAttachTemplateWindowPopup(const Ref<Rectangle>& original,
                                                                          double timeToResize) {
  const Ref<AttachWindowPopup> popup = Make<AttachWindowPopup>(attachWindowPopup);
  const Ref<Rectangle> copy = original ? Clone(original, popup->GetObject()) : nullptr;
  copy.Show();
  popup->Initialize(copy, timeToResize);
  return popup;
}

Ref<TheaterModePopup> PopupManager::InstantiateTheaterModePopup(PopupCallback exitCb) {
  return Open<TheaterModePopup>(theaterModePopup, std::move(exitCb));
}

Ref<GeneratingImagePopup> PopupManager::InstantiateGeneratingImagePopup() {
  return Make<GeneratingImagePopup>(generatingImagePopup);
}

// ---- Consent

Ref<ConsentPopupController> PopupManager::InstantiateConsentPopup() {
  return Make<ConsentPopupController>(consentPopup);
}

Ref<PrivacyPopup> PopupManager::InstantiateDataPrivacyPopup(const Ref<IPrivacyProvider>& provider,
                                                            bool backButtonEnabled) {
  return Open<PrivacyPopup>(dataPrivacyPopup, provider, backButtonEnabled);
}
}  // namespace Corvid
