/*
 * Hands a web address to the device's browser, after checking its scheme.
 */
#include "app/services/WebBrowserView.h"

#include "engine/device/Browser.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(WebBrowserView)

bool WebBrowserView::LaunchURL(const std::string& url) {
  if (!url.starts_with("https://")) {
    Engine::Log(LogLevel::Warning, "Unsupported URL=" + url + " - Link will not work");
    return false;
  }
  std::string address;
  // Escapes spaces alone, so an existing "%20" isn't escaped twice.
  for (const char letter : url) address += letter == ' ' ? "%20" : std::string(1, letter);
  return Browser::Open(address);
}
}  // namespace Corvid
