// ScreenControllerBase: a screen whose data is fetched when its canvas comes into view, and no longer once
// that is hidden. It shows its errors one at a time, and opens cards in detail.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/binder/CollectibleLists.h"
#include "engine/base/Latest.h"
#include "engine/base/records/Enum.h"
#include "engine/base/records/Json.h"
#include "engine/scene/Component.h"

namespace Corvid {
class PopupManager;
class PopupPanel;
class ProfileManager;
struct CollectibleDetailModeData;
struct PopupData;

class ScreenControllerBase : public Component {
 public:
  enum class GeneralResponseErrorCode { UNKNOWN, NO_INTERNET, UNDER_MAINTENANCE, CLOCK_ERROR };
  BOOST_DESCRIBE_NESTED_ENUM(GeneralResponseErrorCode, UNKNOWN, NO_INTERNET, UNDER_MAINTENANCE, CLOCK_ERROR)

  // Replaces the app's own managers, which a screen has from its creation.
  void Init(Ref<PopupManager> popups, Ref<ProfileManager> profiles);

  void StartUpdateData() { Forget(StartUpdateDataAsync()); }
  void StopUpdateData();
  // Leads back from this screen, or home when there is nothing to go back to. While another screen is shown
  // it waits: this one is left when the user comes back to it.
  void NavigateBack(std::string transitionAnimationInName = {}, std::string transitionAnimationOutName = {});

  // Finds the member of `Target` that has the same name as an operation's result code. A plain number counts
  // by its value.
  template <class Target, class Code>
  static Target TryCastResponseCode(Target fallback, Code code) {
    if constexpr (std::is_enum_v<Code>)
      return ParseEnum<Target>(EnumName(code), Case::Exact).value_or(fallback);
    else
      return Target(code);
  }

 protected:
  using Action = std::function<void()>;

  virtual void OnScreenCreated() {}
  virtual void OnScreenDestroyed() {}
  virtual void OnCanvasVisible() {}
  virtual void OnCanvasInvisible() {}
  // Called when a popup was closed by a button that had nothing to do of its own.
  virtual void OnPopupClosed() {}
  bool IsCanvasVisible() const { return canvasVisible; }

  // Cancels the update that is still under way.
  virtual Task<bool> StartUpdateDataAsync();
  // Overrides look at the token after every wait, before they touch the screen.
  virtual Task<bool> UpdateDataAsync(std::stop_token cancellationToken);
  virtual void ShowDataLoading() = 0;
  // Called when the screen is hidden or destroyed.
  virtual void EndUpdates() { StopUpdateData(); }
  std::stop_token GetCancellationToken() const { return updateToken; }

  // Messages don't come up while the screen is hidden. The description is for the log, titles and messages
  // are shown as they are, the texts of buttons are terms.
  // The general error codes bring their own title and message.
  template <class Code>
  void ShowError(Code errorCode, std::string description, std::string error = {}, Action onClose = {}) {
    ShowMessage(errorCode, {}, std::move(description), std::move(error), std::move(onClose));
  }
  template <class Code>
  void ShowMessage(Code code, std::string title, std::string description, std::string message,
                   Action onClose = {}) {
    ShowPopup(
        TryCastResponseCode(GeneralResponseErrorCode::UNKNOWN, code),
        {std::move(title), std::move(description), std::move(message), std::move(onClose), {}, "Common/Ok"});
  }
  struct Question {
    std::string title, description, message;
    Action onConfirmed, onCanceled;
    std::string confirmText, cancelText;
  };
  void ShowConfirmation(Question question) {
    ShowPopup(GeneralResponseErrorCode::UNKNOWN, std::move(question));
  }
  void ShowPopup(GeneralResponseErrorCode code, Question question);
  void InstantiateErrorPopup(PopupData popupData);

  // The detail screen fetches the cards itself, page by page.
  void ShowCollectibleDetails(const std::vector<std::string>& collectibleIdList, int startIndex,
                              const CollectibleDetailModeData& collectibleDetailModeData,
                              std::string search = {}, const OrderedMap<std::string, bool>& sort = {},
                              const OrderedMap<std::string, Json>& filter = {});
  // Fetches the cards first, behind the loading overlay, and shows them from the one at `startIndex` on.
  Task<> ShowCollectibleDetailsAsync(std::vector<std::string> collectibleIdList, int startIndex,
                                     CollectibleDetailModeData collectibleDetailModeData,
                                     std::string cacheTag, std::string search = {});
  virtual Task<std::optional<CollectiblesById>> GetCollectibleDetailsAsync(
      std::vector<std::string> collectiblesIDs, std::stop_token cancellationToken, std::string cacheTag,
      std::string search);

  bool updateOnCanvasBecomeVisible = true;
  Ref<Canvas> canvas;      // off until its container shows it
  AnyTask updateDataTask;  // a screen may keep its running request here: stopping the update forgets it
  Ref<PopupManager> popupManager;
  Ref<ProfileManager> profileManager;

 private:
  void OnCreated() final;
  void OnLateFrame() final;
  void OnDestroyed() final;
  void BecomeVisible();
  void BecomeInvisible();
  Action Answering(Action chosen);
  void ShowDetails(const std::string& title, const Question& question);

  bool canvasVisible = false;
  Ref<PopupPanel> errorPopupPanel;
  Latest update, collectibleDetails;
  std::stop_token updateToken;
};
}  // namespace Corvid
