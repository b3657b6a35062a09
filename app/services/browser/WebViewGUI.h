// WebViewGUI: all of the browser but its page: the bar, the shelf below it, and what stands in place of a
// page that is on its way or doesn't come. The shelf is about the address that the browser was opened with.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Engine {
class Canvas;
class WebPage;
}  // namespace Engine

namespace Corvid {
class WebViewGUI final : public Component {
 public:
  // Opens the browser.
  void Init();
  bool IsOpen() const;
  void ShowRefusal() { ShowTrouble("Services/PAGE_REFUSED"); }

  static void CopyToClipboard(const std::string& text);

  void OnCreated() override;
  void OnFrame() override;

 private:
  void TakeBackKey();
  bool OnBack();
  void HandleCloseButtonClicked();
  void OnPopupsCleared();
  void HandleExtrasButtonClicked();
  void HandleCopyLinkButtonClicked();
  void HandleShareButtonClicked();
  Task<> ShareLink();
  Task<> ConfirmCopy();

  void OnPageStarted(const std::string& address);
  void OnPageLoaded(const std::string& address);
  void ShowTrouble(const char* term);

  Ref<Button> closeButton, forwardArrow, backArrow, extrasButton;
  Ref<Button> copyLinkButton, shareButton, openInBrowserButton, refreshButton;
  Ref<SceneObject> artRoot, extrasShelf, loadingMark, trouble;
  Ref<Text> titleText, hostText, troubleText, copyText;
  Ref<WebPage> webViewObjectComponent;
  Ref<Canvas> canvas;
  Routine copyConfirmation{this};
};
}  // namespace Corvid
