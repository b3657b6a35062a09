// WebBrowserView: shows the web pages that the app links to, above all screens and popups. Its bar is
// WebViewGUI.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Engine {
class WebPage;
}

namespace Corvid {
class WebViewGUI;

class WebBrowserView final : public SceneSingleton<WebBrowserView> {
 public:
  // Opens an https address, or a page in content/pages/ by its name: "offline.html". For anything else the
  // browser says that it can't be shown.
  // Before the browser's scene is loaded, web pages go to the device's browser.
  static void LaunchURL(const std::string& url);
  static bool IsWebPage(const std::string& url);
  static bool IsOpen();
  // The address that was launched last, wherever the user has gone from there.
  static std::string GetURL() { return Instance() ? Instance()->launched : ""; }

  void OnCreated() override;

 private:
  void OpenUrl(const std::string& url);

  Ref<WebPage> webViewObject;
  Ref<WebViewGUI> webViewGUI;
  std::string launched;
};
}  // namespace Corvid
