// UserScoreView: a collector's place in the standings of a contest.
#pragma once
#include "app/contests/ContestInfo.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ProfileHeaderView;

class UserScoreView final : public Component {
 public:
  // Hands out a reference to the row's own data, which the next Show overwrites, so a listener
  // that needs it for longer has to copy it.
  Engine::Event<const IUserStandingInfo&> Selected;

  using Component::Show;
  void Show(const IUserStandingInfo& standing, bool highlight);
  void Hide();

  void OnCreated() override;

 private:
  void OnSelected() { Selected.Raise(data); }

  Ref<ProfileHeaderView> profileView;
  Ref<Text> rankText, scoreText;
  Ref<Button> selectButton;
  Ref<SceneObject> highlightedMark;
  // Stands in for a missing rank as well as for a missing score.
  std::string noScoresText = "-";

  IUserStandingInfo data;
};
}  // namespace Corvid
