// NoticeToast: a notice of the app on a device that shows none itself. A tap opens it.
#pragma once
#include "app/Corvid.h"
#include "engine/device/Notices.h"
#include "engine/scene/Component.h"

namespace Corvid {
class NoticeToast final : public Component {
 public:
  // Shows the next notice that is due, once the last one has left and a celebration is over.
  static void ShowDue();

 private:
  void OnCreated() override;
  void OnTapped();

  Ref<Text> title, text;
  Ref<Button> button;
  Notice notice;
  static inline Ref<NoticeToast> shown;
};
}  // namespace Corvid
