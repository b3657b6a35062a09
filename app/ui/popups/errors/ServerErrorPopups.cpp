/*
 * Gathers server errors into one popup at a time. The public overloads work out a type and end in
 * Display, which first sorts out the errors that need no popup now, then decides whether a new one
 * replaces the popup that shows. Callbacks of several errors wait in one queue and run together
 * when the popup is closed. While popups are disabled, the highest type is remembered for a later
 * try-again popup.
 */
#include "app/ui/popups/errors/ServerErrorPopups.h"

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/net/NetworkUtility.h"
#include "app/net/Owed.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupPanel.h"
#include "app/ui/popups/errors/FailureInPlace.h"
#include "app/ui/popups/errors/ServerErrors.h"
#include "engine/base/Queue.h"

namespace Corvid {
using enum ServerErrorType;

namespace {
// A callback may have waited longer than its screen lived. That must not cost the others their turn.
void CallAlone(const PopupCallback& callback) {
  // Only QuietEnd is caught here; other exceptions pass through.
  try {
    callback();
  } catch (const QuietEnd& end) {
    AppLog::LogError(
        Format("The callback of a server error touched an absent {0}", std::string(end.Missing)));
  }
}
}  // namespace

void ServerErrorPopups::DisplayServerErrorPopup(PopupCallback confirmCallback) {
  DisplayServerErrorPopup(GetLatestErrorType(), std::move(confirmCallback));
}

void ServerErrorPopups::DisplayServerErrorPopup(ServerErrorType type, PopupCallback confirmCallback) {
  Display(type, {.Callback = std::move(confirmCallback)});
}

void ServerErrorPopups::DisplayServerErrorPopup(const ResponseInfo& result, const std::string& description,
                                                PopupCallback confirmCallback) {
  LogAndDisplay(GetErrorMessage(result), description, std::move(confirmCallback));
}

void ServerErrorPopups::DisplayServerErrorPopup(const Response& response, const std::string& description,
                                                PopupCallback confirmCallback) {
  LogAndDisplay(GetErrorMessage(response), description, std::move(confirmCallback));
}

void ServerErrorPopups::DisplayTryAgainServerErrorPopup(PopupCallback confirmCallback) {
  // Most calls during start-up fail without a word of their own.
  const bool isKnown = NetworkUtility::IsInternetReachable() && currentServerErrorType != GENERAL_ERROR;
  // GENERAL_ERROR means that nothing more telling was remembered. Then, and without a connection,
  // the latest type is used.
  Display(isKnown ? currentServerErrorType : GetLatestErrorType(),
          {.Callback = std::move(confirmCallback), .IsTryAgain = true});
}

void ServerErrorPopups::LogAndDisplay(const ServerErrorMessage& error, const std::string& description,
                                      PopupCallback callback) {
  AppLog::LogError(description.empty() ? error.Text : Format("{0}: {1}", description, error.Text));
  DisplayServerErrorPopup(error.Type, std::move(callback));
}

void ServerErrorPopups::SetServerErrorPopupEnabled(bool value) {
  isServerErrorPopupEnabled = value;
  // While a popup shows, its type is kept, since Display compares new errors with it.
  if (!value && !IsServerErrorShown()) currentServerErrorType = GENERAL_ERROR;
}

bool ServerErrorPopups::IsServerErrorShown() const {
  return serverErrorPopup && serverErrorPopup->IsActive();
}

void ServerErrorPopups::Display(ServerErrorType type, Waiting waiting) {
  // Plain means that nobody waits for the popup to close. The comparison relies on the order of
  // ServerErrorType: types after NO_INTERNET are never plain.
  const bool isPlain = type <= NO_INTERNET && !waiting.Callback && !waiting.IsTryAgain;
  // On another screen nobody would know what it is about.
  const auto tell = [type](double askedAt) {
    const Ref<NavigationManager> navigation = NavigationManager::Instance();
    if (navigation && navigation->HasMovedSince(askedAt)) return;
    if (const auto popups = PopupManager::Instance()) popups->DisplayServerErrorPopup(type);
  };
  // If Owed takes the message, nothing more happens now. The lambda holds only the type and looks
  // up both managers when it runs, as they may be gone by then.
  if (isServerErrorPopupEnabled && isPlain && Owed::TellUnlessTriedAgain(tell)) return;
  if (Owed::IsSilent()) {  // refused like other popups, while the one that shows stays
    // Whoever wants to try again would otherwise wait for a popup that never comes. Other
    // callbacks are dropped.
    if (waiting.Callback && waiting.IsTryAgain) Post(waiting.Callback);
    return;
  }
  // The words on the screen tell it already, but listeners still get the event.
  if (isServerErrorPopupEnabled && isPlain && FailureInPlace::IsNews(type))
    return GlobalEventDispatcher::Dispatch(ErrorPopupEvent{});

  const Ref<PopupPanel> former = serverErrorPopup;
  // A popup is replaced by a higher type, or by a wish to try again that it doesn't offer yet.
  // Otherwise the new error only adds its callback to the queue.
  const bool isWorse = type > currentServerErrorType;
  if (!isServerErrorPopupEnabled) {
    if (isWorse) currentServerErrorType = type;
  } else if (isWorse || (waiting.IsTryAgain && !currentServerErrorIsTryAgain) || !IsServerErrorShown()) {
    InstantiateServerErrorPopup(type, waiting.IsTryAgain);
  }

  // FailureInPlace may take away a plain popup only. Once an error with a callback joins it, null
  // is registered instead, because the popup must now stay until it is closed.
  if (!isPlain || serverErrorPopup != former)
    FailureInPlace::Replaces(isPlain ? serverErrorPopup : nullptr, type);

  const bool isTold = isServerErrorPopupEnabled && serverErrorPopup;
  // A try-again callback is queued even when no popup came up, since the release at the end then
  // posts it.
  if (waiting.Callback && (isTold || waiting.IsTryAgain))
    serverErrorPopupCallbacks.push_back(std::move(waiting));
  if (isTold) GlobalEventDispatcher::Dispatch(ErrorPopupEvent{});
  if (!serverErrorPopup) ReleaseTryAgainCallbacks();
}

void ServerErrorPopups::InstantiateServerErrorPopup(ServerErrorType type, bool showTryAgain) {
  // The queue isn't touched, so callbacks that waited for the old popup now wait for the new one.
  serverErrorPopup.Destroy();
  PopupData data = WordsFor(type);
  if (showTryAgain) data.confirmText = TermLookup::Get("Error/Try Again");
  data.confirmCallback = [this] { OnServerErrorClosed(); };  // `this` outlives its popups
  serverErrorPopup = Instantiate(std::move(data));
  currentServerErrorType = type;
  currentServerErrorIsTryAgain = showTryAgain;
}

void ServerErrorPopups::OnServerErrorClosed() {
  serverErrorPopup = nullptr;
  currentServerErrorType = GENERAL_ERROR;
  // The state is reset and the queue emptied before the first callback runs, since a callback may
  // report another error, which needs a popup and a queue of its own.
  for (const Waiting& waiting : std::exchange(serverErrorPopupCallbacks, {})) CallAlone(waiting.Callback);
}

// The callbacks run a little later: whoever took the popup away is to finish first.
void ServerErrorPopups::ReleaseTryAgainCallbacks() {
  for (const Waiting& waiting : serverErrorPopupCallbacks)
    if (waiting.IsTryAgain) Post(waiting.Callback);
  // Removed at once, so that another release before the posted callbacks have run doesn't post
  // them twice. Callbacks of the other kind stay queued.
  std::erase_if(serverErrorPopupCallbacks, std::mem_fn(&Waiting::IsTryAgain));
}
}  // namespace Corvid
