// ServerErrorPopups: the side of the popup service that tells of failed calls. One such popup shows at most;
// only a more severe error or the first offer to try again replaces it, and closing it answers all who asked.
#pragma once
#include "app/ui/popups/PopupData.h"
#include "app/ui/popups/errors/ServerErrorType.h"

namespace Corvid {
class PopupPanel;
struct Response;
struct ResponseInfo;

class ServerErrorPopups {
 public:
  // Tells of the call that failed just now: that there was no connection, or of a general error.
  void DisplayServerErrorPopup(PopupCallback confirmCallback = {});
  void DisplayServerErrorPopup(ServerErrorType type, PopupCallback confirmCallback = {});
  // The answer tells the kind of error. These two also log the error, behind the description.
  void DisplayServerErrorPopup(const ResponseInfo& result, const std::string& description = {},
                               PopupCallback confirmCallback = {});
  void DisplayServerErrorPopup(const Response& response, const std::string& description = {},
                               PopupCallback confirmCallback = {});
  // Tells of the most severe error since these popups were switched off. The start-up waits for this
  // callback, so it also runs when the popup is refused or cleared.
  void DisplayTryAgainServerErrorPopup(PopupCallback confirmCallback = {});

  // While server-error popups are off, only the most severe kind is remembered.
  bool IsServerErrorPopupEnabled() const { return isServerErrorPopupEnabled; }
  void SetServerErrorPopupEnabled(bool value);
  bool IsServerErrorShown() const;

  virtual Ref<PopupPanel> Instantiate(PopupData data) = 0;

 protected:
  ~ServerErrorPopups() = default;
  // For when the popup is gone without an answer. The other callbacks wait for the next popup.
  void ReleaseTryAgainCallbacks();

 private:
  struct Waiting {
    PopupCallback Callback;
    bool IsTryAgain = false;
  };

  void LogAndDisplay(const ServerErrorMessage& error, const std::string& description, PopupCallback callback);
  void Display(ServerErrorType type, Waiting waiting);
  void InstantiateServerErrorPopup(ServerErrorType type, bool showTryAgain);
  void OnServerErrorClosed();

  Ref<PopupPanel> serverErrorPopup;
  std::vector<Waiting> serverErrorPopupCallbacks;
  ServerErrorType currentServerErrorType = ServerErrorType::GENERAL_ERROR;
  bool currentServerErrorIsTryAgain = false;
  bool isServerErrorPopupEnabled = true;
};
}  // namespace Corvid
