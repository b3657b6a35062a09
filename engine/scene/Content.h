// Content: scenes and templates as people write them, made into trees.
//
//   { "StoreView": { "addButton": "Add" },              // a capitalised key is a component with its fields
//     "rect": { "top": 0, "height": 96 },               // the node's own keys are small
//     "children": {
//       "Add": { "template": "kit/Button",              // another file, changed from here:
//                "Button": { "clicked": "..:StoreView.Open" },
//                "set": { "Label": { "Text": { "text": { "term": "Store/ADD" } } } } } } }
//
// A template may name what its users set most, and then they need not know what it is made of:
//
//   { "settings": { "text": "Label:Text.text", "clicked": ".:Button.clicked" }, … }      // kit/Button
//   { "settings": { "color": ["Edge:Picture.color", "Meter:Meter.color"] }, … }          // several at once
//   { "template": "kit/Button", "with": { "text": "Buy", "clicked": "..:StoreView.Buy" } }
//
// A mistake costs its own line: it is logged with file and line, and the rest is built.
#pragma once
#include <functional>

#include "engine/base/records/Json.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
class Reading;

class Content {
 public:
  // The node of a template file ("kit/Button"), outside every scene, since it is only ever cloned. Absent
  // when there is no such file.
  static Ref<SceneObject> Template(const std::string& path);
  // The templates that were asked for so far.
  static std::vector<Ref<SceneObject>> GetTemplates();

  // Builds what a scene file holds, below a node that stands in no scene yet, so that roots can refer to each
  // other. Null when the file can't be read. An edition's own scene ("Tide-Store") may be missing, and then
  // the common one ("Store") serves.
  static SceneObject* BuildScene(const std::string& name);
  static bool HasScene(const std::string& name);

  // Makes known a key of nodes that another part of the engine reads, for example `rect`. A node with this
  // key has the component from the start.
  using NodeKey = void (*)(SceneObject& node, const Json& json, Reading& reading);
  static bool AddNodeKey(std::string key, NodeKey read, std::string component = "");
  // What a name of the theme stands for.
  static inline const Json* (*FindInTheme)(std::string_view kind, std::string_view name) = nullptr;

  // Gets each mistake in place of the log, for the test that reads all files.
  static inline std::function<void(const std::string& mistake)> Report;
};
}  // namespace Engine
