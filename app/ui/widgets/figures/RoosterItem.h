// RoosterItem: the badge that tells how many things wait: 1, 2, 3, then 3+. With none it is hidden.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class RoosterItem : public Component {
 public:
  static constexpr int MAX_COUNT = 3;

  int GetRoosterCount() const { return count; }
  void SetRoosterCount(int value);
  Ref<SceneObject> GetObjectToHide() const { return hideOverride ? hideOverride : GetObject(); }

  void OnCreated() override { SetRoosterCount(count); }

 private:
  Ref<Text> numberText;
  Ref<SceneObject> hideOverride;
  int count = 0;
};
}  // namespace Corvid
