// ContestFeedController, ContestFeedView: the comments on a contest, under a bar that enlarges them over the
// lineup and makes them small again. Their content is the template "contests/Feed".
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class RegularFeedController;
class TransitionEnhanceable;

class ContestFeedView final : public Component {
 public:
  Engine::Event<bool> ShowMaximizedSelected;  // true: to enlarge the comments

  using Component::Show;
  void Show(bool areCommentsEnabled, bool maximized);
  void Hide() { Component::Show(false); }

  void OnCreated() override;

 private:
  void OnMaximize() { ShowMaximizedSelected.Raise(!isMaximized); }

  Ref<Button> commentButton, maximizeButton;
  Ref<Text> maximizeButtonText;
  std::string maximizeButtonName = "Social/Comments", minimizeButtonName = "Contests/LINEUP";

  bool isMaximized = false;
};

class ContestFeedController final : public Component {
 public:
  using Component::Show;
  // Comments are loaded once for each contest, and again after a failure.
  // The id is empty for a contest without comments.
  void Show(const std::string& feedSourceId);
  void Hide();
  // False when the comments aren't enlarged.
  bool Shrink();

  void OnCreated() override;

 private:
  void OnShowMaximizedSelected(bool isMaximized);
  void OnFailedToUpdateFeed() { hasError = true; }
  void OnVenzoCodeErrorOccured(int errorCode);

  Ref<ContestFeedView> contestFeedView;
  Ref<RegularFeedController> feedController;
  Ref<TransitionEnhanceable> feedViewEnhanceable;

  std::string lastFeedContestId;
  bool isFeedViewMaximized = false, hasError = false;
};
}  // namespace Corvid
