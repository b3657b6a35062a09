/*
 * Opens a web address or a packaged page in the app's own view. LaunchURL is the way in: if there
 * is a view, OpenUrl readies it, clears the former page, and tries the text first as a web
 * address, then as the name of a packaged page, and else shows a refusal. Without a view, a web
 * address goes to the device's browser and other text is ignored.
 */
#include "app/services/browser/WebBrowserView.h"

#include "app/services/browser/WebViewGUI.h"
#include "engine/base/text/Text.h"
#include "engine/device/Browser.h"
#include "engine/device/Files.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/web/WebPage.h"

namespace Corvid {
COMPONENT(WebBrowserView, FIELD(webViewObject), FIELD(webViewGUI))

// Only the name of a packaged page becomes a path, so that no other file can be read.
static std::optional<std::string> ReadPackagedPage(const std::string& name) {
  const Files::Path folder = Files::GetContentFolder() / "pages";
  if (std::ranges::count(Files::List(folder), name, &Files::Entry::Name) == 0) return std::nullopt;
  return Files::Read(folder / name);
}

bool WebBrowserView::IsWebPage(const std::string& url) {
  return WebPage::CanLoad(Trim(url));
}

bool WebBrowserView::IsOpen() {
  // The view may not exist, so it is tested before its GUI is asked.
  return Instance() && Instance()->webViewGUI->IsOpen();
}

void WebBrowserView::LaunchURL(const std::string& url) {
  if (const Ref<WebBrowserView> self = Instance()) return self->OpenUrl(Trim(url));
  if (IsWebPage(url)) Browser::Open(url);
}

void WebBrowserView::OnCreated() {
  const auto logAs = [this](Engine::Event<std::string>& event, const char* what) {
    event.Add(this, [what](const std::string& text) {
      Engine::Log(LogLevel::Info, fmt::format("{}[{}]", what, text));
    });
  };
  logAs(webViewObject->Started, "CallOnStarted");
  logAs(webViewObject->Loaded, "CallOnLoaded");
  logAs(webViewObject->Failed, "CallOnError");
  logAs(webViewObject->Hooked, "CallOnHooked");
  // Hooked has two handlers: the one above logs the link, and this one opens it in the device's
  // browser.
  webViewObject->Hooked.Add(this, [](const std::string& link) { Browser::Open(link); });
}

void WebBrowserView::OpenUrl(const std::string& url) {
  launched = url;
  webViewGUI->Init();
  webViewObject->Clear();
  // Only the text to load is escaped, "a b" becoming "a%20b", while launched keeps the address as
  // it was given.
  if (IsWebPage(url)) return webViewObject->Load(ReplaceAll(url, " ", "%20"));
  if (const std::optional<std::string> html = ReadPackagedPage(url)) return webViewObject->Load(url, *html);
  Engine::Log(LogLevel::Warning, "Unsupported URL=" + url + " - Link will not work");
  webViewGUI->ShowRefusal();
}
}  // namespace Corvid
