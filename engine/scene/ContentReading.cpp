/*
 * Turns the names written in authored components into the things they mean: scene objects,
 * components, listeners, assets and theme entries. FindObject and FindListener cut their text into
 * a path and a component name, let FindNode walk the path, and then search the components of the
 * node it found. When a path, component, method or asset isn't found, the mistake is reported at
 * the current keys and the caller gets null or an empty listener.
 */
#include "engine/scene/ContentReading.h"

#include <fmt/format.h>

#include "engine/base/TypeName.h"
#include "engine/base/text/Text.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Content.h"
#include "engine/scene/TreeBuilder.h"

namespace Engine {
static constexpr std::string_view TEMPLATE = "template:";

static std::string NamesOf(const SceneObject& node) {
  std::string names;
  node.EachChild([&](const SceneObject& child) { names += (names.empty() ? "" : ", ") + child.GetName(); });
  return names.empty() ? "no children" : names;
}

// A path that leads nowhere is reported with the step that fails, and what stands there instead.
SceneObject* ContentReading::FindNode(std::string_view path) {
  if (path.starts_with(TEMPLATE)) {
    const Ref<SceneObject> found = Content::Template(std::string(path.substr(TEMPLATE.size())));
    if (!found) Report(fmt::format("there is no '{}'", path));
    return found ? &*found : nullptr;
  }
  if (!node) {
    Report(fmt::format("a data asset can name templates only, not '{}'", path));
    return nullptr;
  }
  SceneObject* at = node;
  for (const std::string_view step : Split(path, '/')) {
    const Ref<SceneObject> next = at->Child(step);
    if (!next) {
      Report(fmt::format("'{}' leads nowhere: {} has {}", path, at->GetName(), NamesOf(*at)));
      return nullptr;
    }
    at = &*next;
  }
  return at;
}

static bool HasName(const Component& component, std::string_view name) {
  // The test for null keeps a component without a type from matching a name for which Find has
  // nothing either.
  const ComponentType* type = ComponentType::Of(component);
  return type && type == ComponentType::Find(name);
}

Object* ContentReading::FindObject(std::string_view path, bool (*fits)(Object&), std::string_view type) {
  // The search for the colon starts behind the prefix, which has a colon of its own. In
  // "template:Door:Lamp" it starts at 9 and finds 13, so FindNode gets "template:Door" and the
  // wanted component is "Lamp".
  const size_t start = path.starts_with(TEMPLATE) ? TEMPLATE.size() : 0, colon = path.find(':', start);
  const std::string_view wanted = colon == path.npos ? "" : path.substr(colon + 1);
  SceneObject* const found = FindNode(path.substr(0, colon));
  if (!found) return nullptr;
  // The object itself is the answer only when no component is named. Otherwise its components are
  // searched, and exactly one has to fit.
  if (wanted.empty() && fits(*found)) return found;

  std::vector<Component*> fitting;
  for (Component* component : TreeBuilder::ComponentsOf(*found))
    if (fits(*component) && (wanted.empty() || HasName(*component, wanted))) fitting.push_back(component);
  if (fitting.size() == 1) return fitting.front();
  if (fitting.empty())
    Report(fmt::format("'{}' has no {}", path, wanted.empty() ? type : wanted));
  else
    Report(fmt::format("several components of '{0}' fit. Name one: '{0}:{1}' or '{0}:{2}'", path,
                       TypeName(*fitting[0]), TypeName(*fitting[1])));
  return nullptr;
}

// Reads "Path:Component.Method" or "Path:Component.Method(argument)".
AuthoredListener ContentReading::FindListener(std::string_view text) {
  // In "Menu/Play:Button.Press(2)" the colon is at 9, the dot at 16 and the parenthesis at 22,
  // which gives the type "Button", the method "Press" and the argument "2". The dot is sought
  // before the parenthesis only, so an argument such as "0.5" may hold one.
  const size_t colon = text.find(':'), open = text.find('(');
  const std::string_view call = text.substr(0, open);
  const size_t dot = call.rfind('.');
  const bool isSound =
      colon != text.npos && dot != text.npos && colon < dot && (open == text.npos || text.ends_with(')'));
  if (!isSound) {
    Report(fmt::format("'{}' is no listener: write Path:Component.Method", text));
    return {};
  }
  const std::string_view type = call.substr(colon + 1, dot - colon - 1), name = call.substr(dot + 1);
  SceneObject* const found = FindNode(text.substr(0, colon));
  if (!found) return {};

  for (Component* component : TreeBuilder::ComponentsOf(*found)) {
    if (!HasName(*component, type)) continue;
    // HasName has already shown that this component has a type. The first component of that type
    // decides: if it lacks the method, no later one is tried.
    const NamedMethod* method = ComponentType::Of(*component)->fields().FindMethod(name);
    if (!method) {
      Report(fmt::format("{} lets content call no '{}'", type, name));
      return {};
    }
    AuthoredListener listener{component, method->call, {}};
    // The 2 taken off are the parentheses. "()" gives an empty text, while a call without
    // parentheses leaves `fixed` as it was made.
    if (open != text.npos) listener.fixed = std::string(text.substr(open + 1, text.size() - open - 2));
    return listener;
  }
  Report(fmt::format("'{}' has no {}", text.substr(0, colon), type));
  return {};
}

std::shared_ptr<void> ContentReading::FindAsset(std::string_view path, const AssetKind& kind) {
  auto asset = LoadAsset(std::string(path), kind);
  if (!asset) Report(fmt::format("'{}' is no asset of this kind", path));
  return asset;
}

const Json* ContentReading::FindInTheme(std::string_view kind, std::string_view name) {
  // The theme lookup is a hook that may be unset. Then the result is null, and nothing is reported
  // here.
  return Content::FindInTheme ? Content::FindInTheme(kind, name) : nullptr;
}
}  // namespace Engine
