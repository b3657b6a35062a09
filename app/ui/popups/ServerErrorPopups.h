// ServerErrorPopups: the side of the popup service that tells of failed calls. One such popup shows at most;
// only a more severe error or the first offer to try again replaces it, and closing it answers all who asked.
#pragma once
#include "app/ui/popups/PopupData.h"
#include "app/ui/popups/ServerErrorType.h"

namespace Corvid {
class PopupPanel;

class ServerErrorPopups {
 public:
  // No connection when the device is offline, else a general error.
  void DisplayServerErrorPopup(PopupCallback confirmCallback = {});
  // Logs the text behind the description. ServerErrors.h makes such a message of what a call answered.
  void DisplayServerErrorPopup(const ServerErrorMessage& error, const std::string& description = {},
                               PopupCallback confirmCallback = {});
  template <class Outcome>
    requires requires(const Outcome& outcome) { GetErrorMessage(outcome); }
  void DisplayServerErrorPopup(const Outcome& outcome, const std::string& description = {},
                               PopupCallback confirmCallback = {}) {
    DisplayServerErrorPopup(GetErrorMessage(outcome), description, std::move(confirmCallback));
  }
  // Of the most severe kind since popups were switched off. The start waits for this callback, so it also
  // runs when the popup is refused or cleared.
  void DisplayTryAgainServerErrorPopup(PopupCallback confirmCallback = {});

  // While they are off, only the most severe kind is remembered.
  bool IsServerErrorPopupEnabled() const { return isServerErrorPopupEnabled; }
  void SetServerErrorPopupEnabled(bool value);

  virtual Ref<PopupPanel> Instantiate(PopupData data) = 0;

 protected:
  ~ServerErrorPopups() = default;
  // For when the popup is gone without an answer. The other callbacks wait for the next one.
  void ReleaseTryAgainCallbacks();

 private:
  struct Waiting {
    PopupCallback Callback;
    bool IsTryAgain = false;
  };

  void Display(ServerErrorType type, Waiting waiting);
  void InstantiateServerErrorPopup(ServerErrorType type, bool showTryAgain);
  bool IsServerErrorShown() const;
  void OnServerErrorClosed();

  Ref<PopupPanel> serverErrorPopup;
  std::vector<Waiting> serverErrorPopupCallbacks;
  ServerErrorType currentServerErrorType = ServerErrorType::GENERAL_ERROR;
  bool currentServerErrorIsTryAgain = false;
  bool isServerErrorPopupEnabled = true;
};
}  // namespace Corvid
