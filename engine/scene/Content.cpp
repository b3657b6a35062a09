/*
 * Turns JSON files of scenes and templates into trees in two passes. Builder first makes nodes and
 * components as it walks the JSON, and queues a reader for component fields, registered keys and
 * placements. ReadFields then runs the queue in order, so of two values for one field the later
 * one stays. Template and BuildScene both work this way and call SceneObject::Joined, if it is
 * set, between the passes. Template trees stay in a map by path, while a scene's tree goes to the
 * caller.
 */
#include "engine/scene/Content.h"

#include <fmt/format.h>

#include "engine/base/records/FieldList.h"
#include "engine/scene/ContentReading.h"
#include "engine/scene/Loop.h"
#include "engine/scene/TreeBuilder.h"

namespace Engine {
using FileRef = std::shared_ptr<const ContentFile>;
using boost::json::object;

struct KeyReader {
  Content::NodeKey read;
  std::string component;
};
// The map is made at its first use, so keys can be registered during static initialisation,
// whatever order the files come in.
static std::map<std::string, KeyReader, std::less<>>& NodeKeys() {
  static std::map<std::string, KeyReader, std::less<>> keys;
  return keys;
}

bool Content::AddNodeKey(std::string key, NodeKey read, std::string component) {
  NodeKeys().insert_or_assign(std::move(key), KeyReader{read, std::move(component)});
  return true;
}

namespace {
// The place in a file that a mistake is reported for.
struct Place {
  FileRef file;
  std::vector<std::string> keys;

  // Answers a longer copy and leaves this place as it was, so siblings don't collect each other's
  // keys. A mistake in a child's button has keys such as "children", "Add", "Button".
  Place Within(std::string_view key) const {
    Place inner = *this;
    inner.keys.emplace_back(key);
    return inner;
  }
  void Report(const std::string& mistake) const { file->Report(keys, mistake); }
};

// Builds all nodes before it reads their components' fields: a reference may point anywhere in the tree.
class Builder {
 public:
  void Apply(SceneObject& node, const Json& json, const Place& place) {
    if (!json.is_object()) return place.Report("expected a node in braces");
    const object& keys = json.get_object();
    // The template comes first, wherever it is written, since the keys beside it change what it brings.
    if (const Json* path = keys.if_contains("template")) ApplyTemplate(node, *path, place.Within("template"));
    for (const auto& [name, value] : keys)
      if (name != "template" && name != "settings") ApplyKey(node, name, value, place.Within(name));
    // Settings come last because they lead to nodes and components that the template and the other
    // keys have made. Their readers are also queued last, and so override what those set.
    if (const Json* settings = keys.if_contains("with"))
      ApplySettings(node, keys, *settings, place.Within("with"));
  }

  void AddChildren(SceneObject& parent, const Json& json, const Place& place) {
    if (!json.is_object()) return place.Report("expected children by name, in braces");
    for (const auto& [name, value] : json.get_object()) {
      // An entry makes a new node even if the template brought a child of the same name. To change
      // that child, content uses `set`.
      SceneObject& child = TreeBuilder::MakeNode(name, &parent);
      Apply(child, value, place.Within(name));
    }
  }

  // Call this once the whole tree stands. The queue has a template's values before those of the
  // node that uses it, which is how the user's values win.
  void ReadFields() {
    for (const Later& later : fields) {
      ContentReading reading(*later.place.file, later.place.keys, later.node);
      later.read(reading);
    }
  }

 private:
  struct Later {
    // Its file reference also keeps the JSON alive that the reader below refers to.
    Place place;
    SceneObject* node;
    std::function<void(Reading&)> read;
  };

  void ApplyTemplate(SceneObject& node, const Json& json, const Place& place) {
    const FileRef file = json.is_string() ? ContentFile::Load(std::string(json.get_string())) : nullptr;
    if (!file) return place.Report("names no template, for example \"kit/Button\"");
    // If A uses B and B uses A again, A is still open and is refused, where it would otherwise
    // nest without end. Two siblings may share a template, since it is taken off the list when it
    // is done.
    if (std::ranges::count(open, file.get()) > 0) return place.Report("a template can't hold itself");
    open.push_back(file.get());
    // The place starts anew with the template's own file and no keys, so mistakes inside are
    // reported there and not where it is used.
    Apply(node, file->GetJson(), {file, {}});
    open.pop_back();
  }

  // Tries the built-in keys first, then the registered ones, and takes a name for a component only
  // if it begins with a capital from A to Z. Active flags and nodes take effect at once, while
  // registered keys, placements and components queue their values.
  void ApplyKey(SceneObject& node, std::string_view name, const Json& value, const Place& place) {
    if (name == "active") return ApplyActive(node, value, place);
    if (name == "children") return AddChildren(node, value, place);
    if (name == "set") return ApplyInside(node, value, place);
    if (name == "placement") return ApplyPlacement(node, value, place);
    if (name == "with") return;  // comes last
    const auto key = NodeKeys().find(name);
    if (key != NodeKeys().end()) {
      // The component is added now and not when the key is read, so that references read earlier
      // in the queue can find it.
      if (const std::string& component = key->second.component; !component.empty())
        FindOrAdd(node, *ComponentType::Find(component));
      const auto read = key->second.read;
      fields.push_back(
          {place, &node, [&node, &value, read](Reading& reading) { read(node, value, reading); }});
      return;
    }
    if (name.empty() || name[0] < 'A' || name[0] > 'Z') return place.Report("nodes have no such key");
    ApplyComponent(node, name, value, place);
  }

  static void ApplyActive(SceneObject& node, const Json& value, const Place& place) {
    if (!value.is_bool()) return place.Report("expected true or false");
    TreeBuilder::SetActive(node, value.get_bool());
  }

  void ApplyInside(SceneObject& node, const Json& json, const Place& place) {
    if (!json.is_object()) return place.Report("expected inner nodes by path, in braces");
    for (const auto& [path, value] : json.get_object()) {
      const Ref<SceneObject> inner = node.Child(path);
      if (inner)
        Apply(*inner, value, place.Within(path));
      else
        place.Within(path).Report("there is no such node in " + node.GetName());
    }
  }

  // A node whose setting is used is shown, with all nodes around it: a button's icon, for example.
  void ApplySettings(SceneObject& node, const object& keys, const Json& json, const Place& place) {
    if (!json.is_object()) return place.Report("expected the template's settings in braces");
    for (const auto& [name, value] : json.get_object()) {
      const std::vector<std::string> fields = FindSetting(keys, name);
      if (fields.empty()) place.Within(name).Report("the template has no such setting");
      for (const std::string& field : fields)
        if (!ApplySetting(node, field, value, place.Within(name)))
          place.Within(name).Report("the template's setting '" + field + "' leads nowhere");
    }
  }

  // A setting leads to a component's field, "Label:Text.text", or to a key of a node, "Label.active".
  bool ApplySetting(SceneObject& node, const std::string& field, const Json& value, const Place& place) {
    // "Label:Text.text" has its colon at 5 and its last dot at 10, which gives the node "Label",
    // the component "Text" and the field "text". "Label.active" has no colon, so both are 5, and
    // the rest is a key of the node. Taking the last dot lets the component's name contain
    // namespaces.
    const size_t dot = field.rfind('.'), colon = std::min(field.find(':'), dot);
    const Ref<SceneObject> inner = dot == field.npos ? nullptr : node.Child(field.substr(0, colon));
    if (!inner) return false;
    // Climbs from the inner node and stops below the node that uses the template, whose own flag
    // stays as it is. If the setting leads to that node itself, nothing is switched.
    for (SceneObject* at = &*inner; at != &node; at = &*at->GetParent()) TreeBuilder::SetActive(*at, true);
    const std::string key = field.substr(dot + 1);
    // This counts as found even if ApplyKey rejects the value, since it reports that mistake
    // itself.
    if (colon == dot) return ApplyKey(*inner, key, value, place), true;

    const ComponentType* type = ComponentType::Find(field.substr(colon + 1, dot - colon - 1));
    if (!type || !type->make) return false;
    Component* const component = &FindOrAdd(*inner, *type);
    // A field table reads whole objects, so the single value is wrapped as one, such as { "text":
    // "Buy" }. The reader shares ownership, because it runs long after this call has returned.
    const auto written = std::make_shared<const object>(object{{key, value}});
    // References in the value start from the node that uses the template, whatever node has the field.
    fields.push_back({place, &node, [type, component, written](Reading& reading) {
                        type->fields().Read(dynamic_cast<void*>(component), *written, reading);
                      }});
    return true;
  }

  // Answers the fields that a template, or the one that it is made from, sets by this name.
  static std::vector<std::string> FindSetting(const object& keys, std::string_view name) {
    const Json* path = keys.if_contains("template");
    const FileRef file =
        path && path->is_string() ? ContentFile::Load(std::string(path->get_string())) : nullptr;
    if (!file) return {};
    const object& inner = file->GetJson().get_object();
    const Json* settings = inner.if_contains("settings");
    const Json* found =
        settings && settings->is_object() ? settings->get_object().if_contains(name) : nullptr;
    if (!found) return FindSetting(inner, name);
    std::vector<std::string> fields;
    Reading reading;
    Codec<std::vector<std::string>>::Read(fields, *found, reading);
    return fields;
  }

  void ApplyPlacement(SceneObject& node, const Json& value, const Place& place) {
    // Queued like component fields, so that a placement written by the user of a template comes
    // after the template's own and replaces just the parts it names.
    fields.push_back({place, &node, [&node, &value](Reading& reading) {
                        PlacementData data;
                        Codec<PlacementData>::Read(data, value, reading);
                        // A part that isn't named stays as the template or `rect` has it.
                        if (data.position) node.GetPlacement().SetLocalPosition(*data.position);
                        if (data.rotation)
                          node.GetPlacement().SetLocalRotation(Quaternion::FromEuler(*data.rotation));
                        if (data.scale) node.GetPlacement().SetLocalScale(*data.scale);
                      }});
  }

  // A component that the template brought is used again, so fields written beside the template
  // change it and don't add a second one. Pointers can be compared because each type has one entry
  // in the registry.
  static Component& FindOrAdd(SceneObject& node, const ComponentType& type) {
    for (Component* present : TreeBuilder::ComponentsOf(node))
      if (ComponentType::Of(*present) == &type) return *present;
    return TreeBuilder::AddComponent(node, type);
  }

  void ApplyComponent(SceneObject& node, std::string_view name, const Json& value, const Place& place) {
    const ComponentType* type = ComponentType::Find(name);
    // A type without a maker is only derived from, so content can't add it.
    if (!type || !type->make) return place.Report("there is no such component");
    if (!value.is_object()) return place.Report("expected the component's fields in braces");
    Component* const component = &FindOrAdd(node, *type);
    fields.push_back({place, &node, [type, component, &value](Reading& reading) {
                        type->fields().Read(dynamic_cast<void*>(component), value.get_object(), reading);
                      }});
  }

  struct PlacementData {
    std::optional<Vector3> position, rotation, scale;
    TEMPLATE_FIELDS(PlacementData, FIELD(position), FIELD(rotation), FIELD(scale))
  };

  std::vector<Later> fields;
  std::vector<const ContentFile*> open;  // the templates being applied, one in the other
};

// Templates live until the app ends, outside every scene.
std::map<std::string, Ref<SceneObject>> templates;
const bool contentJoined = Loop::AtEnd([] {
  // The map is emptied before the loop, so that code run by a discard can't change what is being
  // walked over.
  for (const auto& [path, node] : std::exchange(templates, {}))
    if (node) TreeBuilder::Discard(*node);
});
}  // namespace

Ref<SceneObject> Content::Template(const std::string& path) {
  const auto known = templates.find(path);
  if (known != templates.end()) return known->second;
  const FileRef file = ContentFile::Load(path);
  if (!file) return {};
  // "kit/Button" names the node "Button". Without a slash, npos + 1 wraps to 0 and the whole path
  // is the name.
  SceneObject& node = TreeBuilder::MakeNode(path.substr(path.rfind('/') + 1), nullptr);
  templates[path] = &node;  // it may name itself: a row that holds rows
  Builder builder;
  builder.Apply(node, file->GetJson(), {file, {}});
  if (SceneObject::Joined) SceneObject::Joined(node);  // what it adds may be referred to
  builder.ReadFields();
  return &node;
}

std::vector<Ref<SceneObject>> Content::GetTemplates() {
  std::vector<Ref<SceneObject>> all;
  for (const auto& [path, node] : templates)
    if (node) all.push_back(node);
  return all;
}

// "Tide-Store" gives "scenes/Tide-Store" if that file exists, and otherwise "scenes/Store". Only
// the part up to the first dash is dropped, and a name without a dash is used as it is.
static std::string FileOfScene(const std::string& name) {
  const size_t dash = name.find('-');
  const bool isCommon = dash != name.npos && !ContentFile::Exists("scenes/" + name);
  return "scenes/" + (isCommon ? name.substr(dash + 1) : name);
}

bool Content::HasScene(const std::string& name) {
  return ContentFile::Exists(FileOfScene(name));
}

SceneObject* Content::BuildScene(const std::string& name) {
  const FileRef file = ContentFile::Load(FileOfScene(name));
  if (!file) return nullptr;

  // The node bears the name that was asked for, even when the common file serves.
  SceneObject& scene = TreeBuilder::MakeNode(name, nullptr);
  Builder builder;
  for (const auto& [key, value] : file->GetJson().get_object()) {
    const Place place{file, {std::string(key)}};
    if (key == "children")
      builder.AddChildren(scene, value, place);
    else
      place.Report("a scene file has only 'children'");
  }
  // Joined has to run before the fields are read, since they may refer to what it adds.
  if (SceneObject::Joined) SceneObject::Joined(scene);
  builder.ReadFields();
  return &scene;
}
}  // namespace Engine
