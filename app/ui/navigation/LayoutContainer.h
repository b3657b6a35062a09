// LayoutContainer: all of a container screen that is no feature's: the way back, title or tabs, and the way
// in and out. It shows one tab's canvas at a time.
#pragma once
#include "app/Corvid.h"
#include "app/ui/navigation/LayoutPanel.h"
#include "app/ui/navigation/LayoutTemplateData.h"

namespace Corvid {
class ActivityRooster;
class LoadingScreen;
class TabBar;
class TooltipHintTrigger;

class LayoutContainer final : public LayoutTemplatePanel {
 public:
  // Raised once each time a tab comes on screen: when it is chosen,
  // its content arrives, or its screen is returned to.
  static inline Engine::Event<const UrlBuilder&> TabSelectedEvent;
  static inline Engine::Event<const UrlBuilder&> TabClickedEvent;

  void Init(LayoutContainerData value);
  void SetTitle(const std::string& title);
  void AddContent(const Ref<Canvas>& canvas, std::shared_ptr<UrlBuilder> url, int index);

  // Ends exactly once, also when the animation is unknown, replaced or destroyed.
  // Until then no screen takes a touch.
  Task<> PlayTransition(std::string animName);
  void OnTransitionOut();
  void UpdateBackButton(bool canNavBack);
  // For a page that scrolls beneath the settings button.
  void FadeSettingsButton(double opacity);

  // Hide and show the container again while its screen stays on the back stack.
  void ShowContainer();
  void HideContainer();

 private:
  struct Slot {
    Ref<Canvas> canvas;  // absent until it has arrived
    Ref<LayoutPanel> panel;
    std::shared_ptr<UrlBuilder> url;
  };

  void OnCreated() override;
  void OnLateFrame() override;

  Task<> PlayUntouched(std::string state, double from = 0);
  void InitBackButton();
  void InitHeader();
  void BindTooltip(const std::string& title);
  void ShowActiveTab();
  void FitTab(const Slot& slot) const;
  static void SetCanvasVisible(const Ref<Canvas>& canvas, bool visible);

  void OnTabSelected(int index);
  void OnTabClicked(int index);
  void OnDisplayModeChanged(DisplayMode mode);
  Task<> OnBack();
  void OnSettingsClicked();

  Ref<Canvas> containerCanvas;
  Ref<Group> body;  // what the transitions move and fade
  Ref<LayoutWindow> contentWindow;
  std::vector<Ref<SceneObject>> frames;
  Ref<SceneObject> firstRow, purseRoom, headerRoot, titleBar, backButtonBar;
  Ref<Text> titleText, backText;
  Ref<ActivityRooster> activityRooster;
  Ref<TabBar> tabBar;
  Ref<Button> backButton, settingsButton;
  Ref<TooltipHintTrigger> tooltipHintTrigger;
  Ref<Animator> transitionAnimator;
  Ref<LoadingScreen> loadingScreen;

  LayoutContainerData data;
  std::vector<Slot> slots;
  int activeCanvasIndex = 0;
  bool showBackButton = false, isGoingBack = false;
  bool showHomeBack = false;  // there is nothing to go back to
};
}  // namespace Corvid
