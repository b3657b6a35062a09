// FTUEViewStateController: the first-run screen. Pages tell somebody who isn't signed in what the app is; the
// last one offers the ways into it.
#pragma once
#include "app/Corvid.h"
#include "app/ftue/FTUEManager.h"
#include "engine/scene/Component.h"

namespace Corvid {
class FTUESceneController;
class ScrollCell;
class SnapScrollCell;
class SnapScrollView;

class FTUEViewStateController final : public Component {
 public:
  void OnCreated() override;
  void OnStarted() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void Initialize(std::vector<FirstRunPage> pages);
  static void SendFTUEStartedEvent();
  static void SendNextEvent(int page);
  static void SendSkipEvent(int page);

  void OnCellAdded(const Ref<ScrollCell>& cell, int index);
  void OnCellSelected(const Ref<SnapScrollCell>& cell, int index, int displayIndex);
  void HandleSkipPressed();
  void HandleSigninPressed();
  void HandleSignUpPressed();
  Task<> HandleGuestPressed();
  bool OnQuit();

  Ref<SnapScrollView> scrollView;
  Ref<Button> skipButton;
  Ref<FTUESceneController> sceneController;  // may be unset
  std::vector<FirstRunPage> pageList;
  int currentPage = 0;
};
}  // namespace Corvid
