// LinkOpener: opens the link under a tap on the text beside it: a web page, or a mail to an address.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"
#include "engine/ui/input/PointerEvent.h"

namespace Corvid {
class LinkOpener : public Component, public Engine::ClickHandler {
 public:
  // Gets the address, and answers whether it has seen to the mail.
  // The handlers after the first that has aren't asked.
  using SendEmailHandler = Handler<bool(std::string)>;
  void AddSendEmailHandler(SendEmailHandler handler);
  void RemoveSendEmailHandler(const SendEmailHandler& handler);

  void OnCreated() override;
  void OnClick(PointerEvent& event) override;

 private:
  void SendEmail(const std::string& address);
  void OpenPage(const std::string& address) const;

  bool preferWebView = false;
  Ref<Text> label;
  std::vector<SendEmailHandler> sendEmailHandlers;
};
}  // namespace Corvid
