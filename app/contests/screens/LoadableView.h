// LoadableView: a part of a screen whose content gives way to the loading widget until its data is there.
#pragma once
#include "app/Corvid.h"
#include "app/ui/lists/views/LoadingCover.h"
#include "engine/scene/Component.h"

namespace Corvid {
class LoadableView : public Component {
 public:
  using Component::Show;
  void ShowLoading();
  virtual void Hide();

 protected:
  void ShowContent();

 private:
  Ref<SceneObject> content;
  LoadingCover loadingScreen;
};
}  // namespace Corvid
