// SceneObjectScanner: finds the canvas and the views that a route names, in its loaded scene.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class UrlBuilder;

class SceneObjectScanner {
 public:
  enum UriComponent { Scene, Canvas, View, SubView };

  explicit SceneObjectScanner(const UrlBuilder& url);

  // The scene's root of the route's canvas name, if that root has a canvas.
  Ref<SceneObject> GetCanvas() const;
  // Each view is sought anywhere below the canvas. Views that aren't there are left out.
  std::vector<Ref<SceneObject>> GetViews() const;
  // The view of a tab. For a tab the route is the view's exact path, and may end at the root.
  Ref<SceneObject> FindDesiredSceneObject() const;

 private:
  Ref<SceneObject> FindRoot() const;

  std::vector<std::string> uriComponents;
};
}  // namespace Corvid
