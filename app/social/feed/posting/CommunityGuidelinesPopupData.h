// CommunityGuidelinesPopupData: what the popup says about the community's rules, and whom its answers call.
#pragma once
#include "app/ui/popups/PopupData.h"

namespace Corvid {
struct CommunityGuidelinesPopupData {
  std::string title, description, confirmText, cancelText, communityGuidelinesText;
  PopupCallback confirmCallback, cancelCallback;
};
}  // namespace Corvid
