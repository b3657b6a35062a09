// WebBrowserView: shows the web pages that the app links to. They open in the device's browser, which knows
// nothing of the session.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class WebBrowserView final : public SceneSingleton<WebBrowserView> {
 public:
  // Only https. False when the address is of another kind, or nothing here can show it.
  static bool LaunchURL(const std::string& url);
};
}  // namespace Corvid
