// CommunityGuidelinesPopup: asks for the agreement to the community's rules, which it can also open.
#pragma once
#include "app/social/feed/posting/CommunityGuidelinesPopupData.h"
#include "app/ui/popups/Popup.h"

namespace Corvid {
class CommunityGuidelinesPopup final : public Popup {
 public:
  static constexpr const char* GUIDELINES_URL = "GuidelinesURL";

  void Initialize(const CommunityGuidelinesPopupData& data);
  // An empty text takes away the label that would show it.
  void SetTitle(const std::string& title) { FillOrRemove(titleText, title); }
  void SetMessage(const std::string& message) { FillOrRemove(descriptionText, message); }
  void SetConfirmText(const std::string& text);
  void SetCancelText(const std::string& text);
  void SetCommunityGuidelinesText(const std::string& text);
  // Callbacks add up: a new one doesn't replace the others.
  void SetConfirmCallback(PopupCallback callback);
  void SetCancelCallback(PopupCallback callback);

  void OnCreated() override;

 private:
  void OnAccept();
  void OnCancel();
  void OnViewPolicy();

  Ref<Button> confirmButton, cancelButton, communityGuidelinesButton;
  Ref<Text> confirmButtonText, cancelButtonText, communityGuidelinesButtonText, titleText, descriptionText;
  Engine::Event<> confirmEvent, cancelEvent;
};
}  // namespace Corvid
