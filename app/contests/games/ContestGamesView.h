// ContestGamesView: the games of a contest, one at a time, with the time at which it begins.
#pragma once
#include "app/contests/ContestInfo.h"
#include "app/ui/lists/scroll/SnapScrollView.h"

namespace Corvid {
class ContestGamesView final : public Component {
 public:
  using Component::Show;
  // The view stays at the game that was shown last, until it is hidden.
  void Show(std::vector<IContestGameInfo> games);
  void Hide();

  void OnCreated() override;

 private:
  void OnCellAdded(const Ref<ScrollCell>& cell, int index);
  void OnCellRemoved(const Ref<ScrollCell>& cell, int index);
  void OnScrolled(double position, int index, SnapScrollView::TransitionType transition);
  void ShowGameStartTime();

  Ref<SnapScrollView> scrollView;
  Ref<SceneObject> noItemsMark, hideOnNoItems;
  Ref<Text> timeText;
  std::string dateTimeTemplate = "{0} - {1}";  // the day, and the time
  std::string timeFormat = "Common/TIME_FORMAT", timeZoneTemplate = "{0} ({1})";

  std::vector<IContestGameInfo> data;
  std::optional<int> scrollPosition;
};
}  // namespace Corvid
