/*
 * Runs the bar and shelf around a web page and turns the page's events into what the user sees.
 * OnCreated wires the buttons and the page's Started, Loaded and Failed events; Init later opens
 * the browser by showing artRoot, whose active state is what IsOpen reads. While it is open,
 * OnFrame keeps hold of the back key and updates the arrows. Copying, sharing, refreshing and
 * opening outside all use the address last launched through WebBrowserView, not the page the user
 * has moved on to.
 */
#include "app/services/browser/WebViewGUI.h"

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/services/browser/WebBrowserView.h"
#include "app/ui/navigation/BackButtonManager.h"
#include "app/ui/popups/PopupRefusal.h"
#include "engine/base/OnExit.h"
#include "engine/device/Browser.h"
#include "engine/device/Clipboard.h"
#include "engine/device/Http.h"
#include "engine/device/Share.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/input/Selection.h"
#include "engine/ui/web/WebPage.h"

namespace Corvid {
COMPONENT(WebViewGUI, FIELD(closeButton), FIELD(forwardArrow), FIELD(backArrow), FIELD(extrasButton),
          FIELD(copyLinkButton), FIELD(shareButton), FIELD(openInBrowserButton), FIELD(refreshButton),
          FIELD(artRoot), FIELD(extrasShelf), FIELD(loadingMark), FIELD(trouble), FIELD(titleText),
          FIELD(hostText), FIELD(troubleText), FIELD(copyText), FIELD(webViewObjectComponent), FIELD(canvas))

void WebViewGUI::OnCreated() {
  Listen(closeButton->Clicked, &WebViewGUI::HandleCloseButtonClicked);
  backArrow->Clicked.Add(webViewObjectComponent, &WebPage::GoBack);
  forwardArrow->Clicked.Add(webViewObjectComponent, &WebPage::GoForward);
  Listen(extrasButton->Clicked, &WebViewGUI::HandleExtrasButtonClicked);
  Listen(copyLinkButton->Clicked, &WebViewGUI::HandleCopyLinkButtonClicked);
  Listen(shareButton->Clicked, &WebViewGUI::HandleShareButtonClicked);
  openInBrowserButton->Clicked.Add(this, [] { Browser::Open(WebBrowserView::GetURL()); });
  // Launches the first address anew instead of reloading the page in view, so a user who has
  // followed links lands where they began.
  refreshButton->Clicked.Add(this, [] { WebBrowserView::LaunchURL(WebBrowserView::GetURL()); });

  Listen(webViewObjectComponent->Started, &WebViewGUI::OnPageStarted);
  Listen(webViewObjectComponent->Loaded, &WebViewGUI::OnPageLoaded);
  webViewObjectComponent->Failed.Add(this,
                                     [this](const std::string&) { ShowTrouble("Services/PAGE_FAILED"); });
  Listen(GlobalEventDispatcher::Of<PopupsClearedEvent>(), &WebViewGUI::OnPopupsCleared);
}

// ---- Opening and closing

void WebViewGUI::Init() {
  Selection::Clear();  // a field beneath would go on taking keys
  TakeBackKey();
  artRoot.Show();
  titleText->SetText("");
  hostText->SetText("");
}

bool WebViewGUI::IsOpen() const {
  return artRoot->IsActive();
}

void WebViewGUI::HandleCloseButtonClicked() {
  webViewObjectComponent->Clear();
  artRoot.Show(false);
  // Names the same object and method as TakeBackKey does, so that what is removed matches what was
  // added.
  BackButtonManager::Instance().Try(&BackButtonManager::RemoveHandler,
                                    BackButtonManager::BackHandler(this, &WebViewGUI::OnBack));
}

// A link or a notice clears all popups and opens a screen, which the page would cover.
void WebViewGUI::OnPopupsCleared() {
  if (IsOpen()) HandleCloseButtonClicked();
}

// Init calls this once and OnFrame again on each open frame, so the same handler is handed over
// many times, while closing removes it once.
void WebViewGUI::TakeBackKey() {
  BackButtonManager::Instance().Try(&BackButtonManager::AddPopupHandler,
                                    BackButtonManager::BackHandler(this, &WebViewGUI::OnBack));
}

// True means that the key press was used. It is left to others when the browser is closed or while
// ShareLink has disabled the canvas. Otherwise a press goes one page back, and closes the browser
// when there is none: after two followed links, the third press closes it.
bool WebViewGUI::OnBack() {
  if (!IsOpen() || !canvas->IsEnabled()) return false;
  if (webViewObjectComponent->CanGoBack())
    webViewObjectComponent->GoBack();
  else
    HandleCloseButtonClicked();
  return true;
}

void WebViewGUI::OnFrame() {
  if (!IsOpen()) return;
  TakeBackKey();  // from a popup that has come meanwhile, unseen
  backArrow->SetInteractable(webViewObjectComponent->CanGoBack());
  forwardArrow->SetInteractable(webViewObjectComponent->CanGoForward());
}

// ---- The shelf

void WebViewGUI::HandleExtrasButtonClicked() {
  extrasShelf.Show(!extrasShelf->IsActive());
}

void WebViewGUI::CopyToClipboard(const std::string& text) {
  Clipboard::SetText(text);
}

void WebViewGUI::HandleCopyLinkButtonClicked() {
  CopyToClipboard(WebBrowserView::GetURL());
  copyConfirmation.Start(&WebViewGUI::ConfirmCopy);
}

Task<> WebViewGUI::ConfirmCopy() {
  copyText->SetTerm("Services/LINK_COPIED");
  co_await Delay(2, Clock::Real);
  copyText->SetTerm("Services/COPY_LINK");
}

void WebViewGUI::HandleShareButtonClicked() {
  Forget(ShareLink());
}

// A sheet may be one of the app's popups, so the browser steps aside for it. Where there is none, the link is
// copied.
Task<> WebViewGUI::ShareLink() {
  const Task<Share::Result> sheet = Share::Open({.Text = WebBrowserView::GetURL()});
  // Peek has a result here only if the sheet is already finished. Finished without sharing is
  // taken to mean that no sheet came up. This is checked before the canvas is disabled, so the
  // copy label's confirmation can be seen.
  if (const Share::Result* result = sheet.Peek(); result && !result->IsShared)
    co_return HandleCopyLinkButtonClicked();
  canvas->SetEnabled(false);
  // Runs when the coroutine ends or is destroyed, so the canvas is enabled again however the wait
  // ends.
  const OnExit comeBack([this] { canvas.Try(&Canvas::SetEnabled, true); });
  co_await sheet;
}

// ---- The page

// A packaged page has no host.
static std::string HostOfPage(const std::string& address) {
  // CanLoad stands guard for the dereference: the parsed address is read only when the page can
  // load it.
  return WebPage::CanLoad(address) ? Http::ReadAddress(address)->Host : "";
}

void WebViewGUI::OnPageStarted(const std::string& address) {
  hostText->SetText(HostOfPage(address));
  titleText->SetText("");
  trouble.Show(false);
  loadingMark.Show();
}

void WebViewGUI::OnPageLoaded(const std::string& address) {
  hostText->SetText(HostOfPage(address));
  titleText->SetText(webViewObjectComponent->GetTitle());
  loadingMark.Show(false);
}

// The notice stays until OnPageStarted hides it for the next page. The loading mark goes off here
// because OnPageLoaded, which otherwise does it, isn't expected for a page that failed or was
// refused.
void WebViewGUI::ShowTrouble(const char* term) {
  troubleText->SetTerm(term);
  trouble.Show();
  loadingMark.Show(false);
}
}  // namespace Corvid
