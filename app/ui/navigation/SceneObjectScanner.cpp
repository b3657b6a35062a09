/*
 * Splits a route once, then looks its parts up in the loaded scene at each call, so the answers
 * follow what the scene holds at that moment.
 */
#include "app/ui/navigation/SceneObjectScanner.h"

#include <fmt/ranges.h>

#include "app/core/log/AppLog.h"
#include "app/ui/navigation/UrlBuilder.h"
#include "engine/base/text/Text.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"

namespace Corvid {
SceneObjectScanner::SceneObjectScanner(const UrlBuilder& url) {
  std::string_view route = url.GetUrl();
  // SceneUrl writes its url with a slash in front; the first part has to be the scene's name.
  if (route.starts_with('/')) route.remove_prefix(1);
  uriComponents = Split(route, '/');
}

Ref<SceneObject> SceneObjectScanner::FindRoot() const {
  // A route of one part has size 1, and Canvas is index 1, so reading it would run past the end.
  if (uriComponents.size() <= Canvas) return {};
  const Ref<Engine::Scene> scene = Scenes::Get(uriComponents[Scene]);
  if (!scene) return {};
  for (const Ref<SceneObject>& root : scene->GetRoots())
    if (root->GetName() == uriComponents[Canvas]) return root;
  return {};
}

Ref<SceneObject> SceneObjectScanner::GetCanvas() const {
  const Ref<SceneObject> root = FindRoot();
  return root && root->Get<Engine::Canvas>() ? root : nullptr;
}

std::vector<Ref<SceneObject>> SceneObjectScanner::GetViews() const {
  std::vector<Ref<SceneObject>> views;
  const Ref<SceneObject> canvas = GetCanvas();
  // Starts at index 2, so a route of two parts gives an empty list.
  for (size_t i = View; canvas && i < uriComponents.size(); ++i)
    if (const Ref<SceneObject> view = canvas->Named(uriComponents[i])) views.push_back(view);
  return views;
}

Ref<SceneObject> SceneObjectScanner::FindDesiredSceneObject() const {
  Ref<SceneObject> view = FindRoot();
  // Goes down one level for each part; the first one missing ends the walk with null.
  for (size_t i = View; view && i < uriComponents.size(); ++i) view = view->Child(uriComponents[i]);
  if (!view)
    AppLog::LogError(
        fmt::format("Unable to find destination game object for path: {}", fmt::join(uriComponents, "/")));
  return view;
}
}  // namespace Corvid
