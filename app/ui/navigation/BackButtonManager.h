// BackButtonManager: offers each press of the device's back key to its handlers, the latest first, until one
// takes it.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/scene/Component.h"

namespace Corvid {
class BackButtonManager final : public SceneSingleton<BackButtonManager>, public IStartupSystemAsync {
 public:
  // Answers true when it has taken the press: `{this, &Menu::Close}`. A handler whose object is gone drops
  // out by itself.
  using BackHandler = Handler<bool()>;

  Task<bool> StartupAsync() override;

  // Put a handler above all others, or below them. A handler that is there already moves.
  void AddHandler(const BackHandler& handler);
  void AppendHandler(const BackHandler& handler);
  // Popup handlers stay above all others, also above later ones, as a screen may come up beneath a popup.
  void AddPopupHandler(const BackHandler& handler);
  void RemoveHandler(const BackHandler& handler);
  // For a button on screen that means the same as the back key. Answers whether a handler above the button's
  // own took the press.
  bool OfferAbove(const BackHandler& handler);

  // Presses count while this component is enabled (SetEnabled),
  // no BackKeyOff is held and no loading overlay shows.
  bool IsListening() const;

 private:
  friend class BackKeyOff;

  void OnFrame() override;
  static bool CallHandler(const std::vector<BackHandler>& stack, size_t lowest = 0);
  bool ProcessHandler(const BackHandler& handler);

  std::vector<BackHandler> callbackStack, popupStack;  // the last is on top
  int switchedOff = 0;
};

// While a BackKeyOff is held, the back key does nothing. The holder may hand it on.
class [[nodiscard]] BackKeyOff {
 public:
  BackKeyOff();

 private:
  Subscription held;
};
}  // namespace Corvid
