// LoadingScreenController: lays a pooled loading view over one area of a screen, and swaps other things
// meanwhile.
#pragma once
#include "app/Corvid.h"
#include "app/ui/loading/LoadingScreenType.h"
#include "engine/scene/Component.h"

namespace Corvid {
class LoadingScreenController final : public Component {
 public:
  bool IsLoading() const { return isLoading; }

  // Does nothing while a loading view shows already. (A Ref's own Show, `ref.Show(on)`, switches the object.)
  void Show(LoadingScreenType type, bool hideObjects);
  // Shows a loading view of the type that was last used.
  void ShowLoading(bool hideObjects = true) { Show(loadingScreenType, hideObjects); }
  void ShowDefault(bool hideObjects = true) { Show(LoadingScreenType::Default, hideObjects); }
  void Hide();

 private:
  using Component::Show;

  void OnCreated() override;
  static void ToggleObjects(const std::vector<Ref<SceneObject>>& objects, bool enable);

  std::vector<Ref<SceneObject>> objectsToHide, objectsToShow;  // only while loading
  LoadingScreenType loadingScreenType = LoadingScreenType::Default;
  Ref<SceneObject> loadingScreen;
  Ref<Rectangle> loadScreenArea;  // unset: its own
  bool isLoading = false;
};
}  // namespace Corvid
