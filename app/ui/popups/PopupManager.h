// PopupManager: every message, question, error and chooser reaches the user through it. Each call shows a
// copy of its kind's template at once, above all others. To await the answer, see Ask.h.
//
// A new kind is a class derived from Popup, a template in content/popups/, a field below that the scene Popup
// fills in, and a method that says `return Open<ItsClass>(thatField, what its Initialize takes…)`. A
// feature defines that method beside its popup, with PopupOpening.h: see app/store/StorePopups.cpp.
#pragma once
#include "app/ui/popups/choosers/ChoiceData.h"
#include "app/ui/popups/errors/ServerErrorPopups.h"
#include "engine/base/text/DateTime.h"
#include "engine/scene/Component.h"

namespace Corvid {
class AttachWindowPopup;
class AvatarDetailPopup;
class ButtonListPopup;
class ButtonListWithImagePopup;
class CollectionScorePopup;
class CommentEntryPopup;
class CommentHistoryPopupController;
class CommunityGuidelinesPopup;
class ConsentPopupController;
class CraftingRequirementsPopup;
class DropdownPopup;
class EarnCurrencyPopup;
class GeneratingImagePopup;
class IPrivacyProvider;
class InputFieldPopup;
class MailItemPopup;
class MenuPopup;
class MysteryBoxPopup;
class NotificationDetailsPopup;
class MysteryBoxRewardSpotlightData;
class PopupPanel;
class PopupWindow;
class PrivacyPopup;
class RateTradePopup;
class RecycleScrollView;
class ReportController;
class SignupGiveawaysBonusPopup;
class SortFilterData;
class SortFilterPopup;
class StoreItemInfoPopup;
class TheaterModePopup;
class ToggleGroupListPopup;
class ToggleListPopup;
struct AvatarDetailInitializationData;
struct CommunityGuidelinesPopupData;
struct CraftingRequirementsPopupData;
struct MailItemPopupData;
struct StoreItem;
struct TradeCommentModel;
enum class CurrencyType;

class PopupManager : public SceneSingleton<PopupManager>, public ServerErrorPopups {
 public:
  using ServerErrorType = Corvid::ServerErrorType;
  enum class CurrencyExpenseType { PURCHASE, ACTION };
  static constexpr double PASSIVE_POPUP_DEFAULT_DURATION = 1.5;

  // While the maintenance or the forced-update screen shows, or a PopupRefusal is held, no popup comes, nor
  // does one out of a further try for what is Owed. What these calls return is absent then, and nobody is
  // called back.

  // Messages and questions. Addresses in a message become links.
  Ref<PopupPanel> Instantiate(PopupData data) override;
  Ref<PopupPanel> Instantiate(std::string message, std::string title = {},
                              std::optional<std::string> confirmText = {}, std::string cancelText = {},
                              PopupCallback confirmCallback = {}, PopupCallback cancelCallback = {});
  Ref<PopupPanel> ShowPassive(std::string text, double durationInSeconds = PASSIVE_POPUP_DEFAULT_DURATION,
                              std::string title = {}, PopupCallback dismissCallback = {},
                              PopupCallback timoutCallback = {});
  // Absent while trading is on.
  static Ref<PopupPanel> TradesLockedPopup();
  void DisplayFollowSuccessPopup(const std::string& fanName);
  void DisplayUnfollowSuccessPopup(const std::string& fanName);
  void DisplayBlockSuccessPopup(bool blocked, const std::string& fanName);
  // The description is for developers, who see it in debug mode.
  void ShowError(std::string title, const std::string& description, std::string message,
                 const PopupCallback& onClose = {});
  void InstantiateSomethingWentWrongPopup(const std::string& error = {});
  void InstantiateGetMoreCurrencyPopup(int currencyNeeded, CurrencyType currencyType,
                                       CurrencyExpenseType expenseType,
                                       const PopupCallback& confirmCallback = {},
                                       const PopupCallback& cancelCallback = {});

  Ref<PopupPanel> InstantiateBlueButtons(PopupData data);  // never refused
  Ref<PopupPanel> InstantiateFTUEPopup(PopupData data);    // with the title and the message of its template
  Ref<PopupWindow> ShowConfigurablePopup(PopupWindowData data);

  // Choosing.
  Ref<ButtonListPopup> InstantiateButtonListPopup(const std::vector<std::string>& options,
                                                  PopupIndexCallback acceptCallback,
                                                  PopupCallback cancelCallback, int index = -1);
  Ref<ButtonListWithImagePopup> InstantiateButtonListWithImagePopup(ButtonListWithImageData data);
  Ref<DropdownPopup> InstantiateDropdownPopup(
      DropdownPopupData data, std::function<void(const DropdownPopupData&)> acceptedCallback = {},
      PopupCallback cancelCallback = {});
  Ref<ToggleListPopup> InstantiateToggleListPopup(
      const std::string& title, const std::vector<ToggleListOption>& options,
      const std::vector<std::string>& buttons, std::function<void(const std::vector<bool>&)> acceptCallback,
      PopupIndexCallback buttonClickCallback, PopupCallback cancelCallback);
  Ref<ToggleGroupListPopup> InstantiateToggleGroupListPopup(
      ToggleGroupListPopupData data,
      std::function<void(const ToggleGroupListPopupData&, bool unchanged)> acceptCallback,
      PopupCallback cancelCallback);
  Ref<SortFilterPopup> InstantiateSortFilterPopup(
      const SortFilterData& data, std::function<void(const SortFilterData&, bool unchanged)> acceptCallback,
      PopupCallback cancelCallback);
  Ref<EarnCurrencyPopup> InstantiateFreeCurrencyPopup(PopupCallback watchVideoCallback,
                                                      PopupCallback playAppsCallback,
                                                      PopupCallback cancelCallback = {});
  Ref<StoreItemInfoPopup> InstantiateStoreItemInfoPopup(std::shared_ptr<StoreItem> item,
                                                        const std::string& productImage,
                                                        PopupCallback acceptedCallback);
  // A menu stays open after a choice.
  // With nothing to show it is absent, and the cancel callback runs at once.
  Ref<MenuPopup> InstantiateMenuPopup(const std::vector<MenuButtonData>& buttons,
                                      PopupIndexCallback acceptCallback, PopupCallback cancelCallback);

  // Writing.
  Ref<InputFieldPopup> InstantiateInputFieldPopup(InputFieldPopupData data);
  Ref<CommentEntryPopup> InstantiateCommentEntry(const std::string& title,
                                                 std::function<void(const std::string&)> onSubmit,
                                                 PopupCallback onCancel = {},
                                                 const std::string& startingText = {},
                                                 std::optional<DateTime> submitAvailabilityDate = {},
                                                 bool setInputFieldActive = true);
  Ref<ReportController> ReportPopup(std::string profileID);
  // The second is the standard form: agreeing to it is remembered, as HasWarnedCommentRules.
  Ref<CommunityGuidelinesPopup> InstantiateCommunityGuidelinesPopup(const CommunityGuidelinesPopupData& data);
  Ref<CommunityGuidelinesPopup> InstantiateCommunityGuidelinesPopup(PopupCallback confirmCallback = {},
                                                                    PopupCallback cancelCallback = {});

  Ref<Corvid::NotificationDetailsPopup> NotificationDetailsPopup(const std::string& title,
                                                                 const std::string& details,
                                                                 const std::string& publishDate,
                                                                 const std::string& id);

  // Trades. `onDone` is called when the partner was rated,
  // or the user would rather not; `onClose` when the history closes.
  Ref<RateTradePopup> InstantiateRateTradePopUp(const std::string& tradeId, PopupCallback onDone);
  Ref<CommentHistoryPopupController> InstantiateCommentHistory(
      TradeCommentModel comments, std::function<void(const TradeCommentModel&)> onClose);
  // The scroll view of the comment history that is open.
  Ref<RecycleScrollView> GetCommentHistoryPopupScrollView() const;

  // Looking and waiting. An attach window borrows the object, or a copy of it, and shows it large.
  Ref<AttachWindowPopup> InstantiateAttachWindowPopup(const Ref<Rectangle>& object, double timeToResize = 0,
                                                      std::function<void(const Ref<Rectangle>&)> exitCb = {});
  Ref<AttachWindowPopup> InstantiateAttachTemplateWindowPopup(const Ref<Rectangle>& original,
                                                              double timeToResize = 0);
  Ref<TheaterModePopup> InstantiateTheaterModePopup(PopupCallback exitCb = {});
  Ref<GeneratingImagePopup> InstantiateGeneratingImagePopup();
  Ref<AvatarDetailPopup> InstantiateAvatarDetailPopup(AvatarDetailInitializationData data);
  Ref<CollectionScorePopup> InstantiateCollectionScorePopup(double collectionScore, int collectibleCount);

  // Crafting and free rewards. The details of a mystery box have to be loaded before.
  Ref<CraftingRequirementsPopup> InstantiateCraftingRequirementsPopup(CraftingRequirementsPopupData data);
  Ref<MysteryBoxPopup> InstantiateMysteryBoxPopup(const MysteryBoxRewardSpotlightData& data);
  Ref<SignupGiveawaysBonusPopup> InstantiateSignupGiveawaysBonusPopup();
  Ref<MailItemPopup> InstantiateMailPopup(MailItemPopupData data);

  // Consent.
  Ref<ConsentPopupController> InstantiateConsentPopup();
  Ref<PrivacyPopup> InstantiateDataPrivacyPopup(const Ref<IPrivacyProvider>& provider,
                                                bool backButtonEnabled);

  // Whether the maintenance or the forced-update screen covers the app.
  static bool IsAppCovered();
  // Destroys all popups that are shown, without their callbacks.
  void ClearAllPopups();
  // Dims the screen behind an in-app message.
  void ShowEngagementScrim() { engagementScrim.Show(true); }
  void HideEngagementScrim() { engagementScrim.Show(false); }

 private:
  // Makes a copy above all other popups, or answers none while popups are refused.
  // Open also initialises the copy.
  template <class T>
  Ref<T> Make(const std::string& file, bool barsScreen = true) const;
  template <class T, class... A>
  Ref<T> Open(const std::string& file, A&&... arguments) const;
  void ShowAboutUser(const char* term, const std::string& fanName);
  void ShowNotEnoughGems(int needed, CurrencyExpenseType expenseType, const PopupCallback& confirmCallback,
                         const PopupCallback& cancelCallback);

  Ref<SceneObject> canvas, engagementScrim;
  std::string hyperlinkTemplate = "<#01CFFF><u>{0}</u></color>";

  // The files of the templates. Each is read when its kind is first asked for, as most never are.
  std::string genericPopup, linksPopup, blueButtonsPopup, FTUEPopup, notEnoughGemsPopup, configurablePopup;
  std::string buttonListPopup, buttonListWithImagePopup, dropdownPopup, toggleListPopup, toggleGroupListPopup;
  std::string sortFilterPopup, earnCurrencyPopup, menuPopup, inputFieldPopup, commentEntryPopup;
  std::string attachWindowPopup, theaterModePopup, generatingImagePopup, consentPopup, dataPrivacyPopup;
  std::string notEnoughCurrencyPopup, storeItemInfoPopup, avatarDetailPopup, reportPopup,
      collectionScorePopup, communityGuidelinesPopup;
  std::string craftingRequirementsPopup, mysteryBoxPopup, signupGiveawaysBonusPopup;
  std::string rateTradePopup, commentHistoryPopup, mailPopup, notificationDetailsPopup;
};
}  // namespace Corvid
