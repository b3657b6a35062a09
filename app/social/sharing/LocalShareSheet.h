// LocalShareSheet: stands in for a phone's share sheet. It shows what would go out and to which app; sharing
// saves a copy in the data folder, and tells where.
#pragma once
#include "app/Corvid.h"
#include "app/ui/popups/Popup.h"
#include "engine/device/Share.h"

namespace Corvid {
class ShareSheetPopup;

class LocalShareSheet final : public Component {
 public:
  static constexpr char FOLDER[] = "Shared";

  void OnCreated() override;

 private:
  class Device;

  Ref<ShareSheetPopup> popupTemplate;
};

class ShareSheetPopup final : public Popup {
 public:
  // Answers when the popup has gone.
  Task<Share::Result> Initialize(Share::Request value);

 private:
  Task<> ShowPicture();
  void OnShare();

  Ref<Picture> picture;
  Ref<Text> titleText, messageText;
  Ref<Button> shareButton, cancelButton;

  Share::Request request;
  Completion<Share::Result> answer{this, Share::Result()};
};
}  // namespace Corvid
