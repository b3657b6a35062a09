// SetLevelView: what the views of a set, a wave and a variant have in common: a title, the marks of what
// isn't released yet and of an award to claim, and the way in. All of these may be left out.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/sets/SetModel.h"
#include "engine/scene/Component.h"

namespace Corvid {
class Meter;

class SetLevelView : public Component {
 public:
  void InitCallback(Handler<void()> callback) { onSelect = std::move(callback); }

  void OnCreated() override;

 protected:
  void ShowLevel(const SetLevelModel& level, std::string name);

 private:
  void ShowAward();
  void Select() { std::invoke(Handler(onSelect)); }  // a copy: choosing a row may fill it anew

  Ref<Text> title;
  std::vector<Ref<SceneObject>> releasedObjects, unreleasedObjects;
  Ref<SceneObject> claimableAwardIcon;
  Ref<Button> button;
  Handler<void()> onSelect;
  std::optional<SetLevelModel> shown;
};

// The view of a wave or a variant, which may also tell how much of it the user has.
class SetCompletionView : public SetLevelView {
 public:
  virtual void SetComplete(int current, int total);

 private:
  Ref<Text> completeCount, completePercent;
  Ref<Meter> completeMeter;
};
}  // namespace Corvid
