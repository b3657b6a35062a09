// LoadingCover: the loading widget over a list, one at a time.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class LoadingCover {
 public:
  void Show(const Ref<Rectangle>& target);
  void Hide();

 private:
  Ref<SceneObject> loadingScreen;
};
}  // namespace Corvid
