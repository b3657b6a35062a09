// TradeDetailView: the buttons of a trade's screen, its countdown and the mark of a new comment. The
// controller says which of them are to be seen.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class LoadingScreenController;
class TimerView;

class TradeDetailView final : public Component {
 public:
  Engine::Event<> OnCreate, OnAccept, OnDelete, OnDecline, OnUpdate, OnSubmitUpdate, OnExitUpdate, OnNew,
      OnTradeAgain, OnViewComments;

  void SetAcceptButtonVisibility(bool visible);
  void SetDeclineButtonVisibility(bool visible);
  // The button that edits an offer makes a counter-offer of one that was received.
  void SetUpdateButtonVisibility(bool visible, bool isCounterOffer);
  void SetExitUpdateButtonVisibility(bool visible);
  void SetDeleteButtonVisibility(bool visible);
  void SetNewButtonVisibility(bool visible);
  void SetTradeAgainButtonVisiblity(bool visible);
  void SetCreateButtonVisibility(bool visible, bool interactable);
  void SetSubmitUpdateButtonVisibility(bool visible, bool interactable);

  void ShowLoadingScreen();
  void HideLoadingScreen();
  // Counts down to this time, and then shows the status.
  void SetExpirationTime(DateTime expirationTime, const std::string& finishedStatus, Handler<void()> onEnd);
  void SetExpirationTime(TimeSpan lifetime);
  void SetNewCommentRooster(bool enable) { newCommentRooster.Show(enable); }

  void OnCreated() override;

 private:
  Ref<LoadingScreenController> loadingScreen;
  Ref<TimerView> expirationTimer;
  Ref<SceneObject> newCommentRooster;
  Ref<Button> createButton, acceptButton, deleteButton, declineButton, updateButton, submitUpdateButton,
      exitUpdateButton, newButton, tradeAgainButton, commentsButton;
  Ref<Text> updateText;
};
}  // namespace Corvid
