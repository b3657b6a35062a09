#include "app/ui/input/LinkOpener.h"

#include "app/core/text/EmailUtility.h"
#include "app/services/browser/WebBrowserView.h"
#include "engine/device/Browser.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"

namespace Corvid {

COMPONENT(LinkOpener, FIELD(preferWebView))

void LinkOpener::OnCreated() {
  label = GetObject()->Get<Text>();
  if (label) label->TakesTouches = true;
}

void LinkOpener::AddSendEmailHandler(SendEmailHandler handler) {
  if (handler) sendEmailHandlers.push_back(std::move(handler));
}

void LinkOpener::RemoveSendEmailHandler(const SendEmailHandler& handler) {
  std::erase(sendEmailHandlers, handler);
}

void LinkOpener::OnClick(PointerEvent& event) {
  const std::string id = label && !event.Dragging ? label->LinkAt(event.Position) : "";
  if (id.empty()) return;
  // A link with a scheme is no mail address, even if it holds one: a page's query may.
  if (id.find(':') == id.npos && EmailUtility::IsEmailAddress(id))
    SendEmail(id);
  else
    OpenPage(id);
}

void LinkOpener::SendEmail(const std::string& address) {
  for (const SendEmailHandler& handler : std::vector(sendEmailHandlers))
    if (handler(address)) return;
  EmailUtility::SendEmail(address, "", "");
}

// The web view and the browser both refuse what is no web page or mail.
void LinkOpener::OpenPage(const std::string& address) const {
  if (preferWebView && WebBrowserView::IsWebPage(address)) return WebBrowserView::LaunchURL(address);
  Browser::Open(address);
}
}  // namespace Corvid
