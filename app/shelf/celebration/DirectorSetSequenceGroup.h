// What a director-set sequence is built from: group templates, and the map in which it looks them up.
//
//   { "DirectorSetSequenceGroup": { "directorSetMap": ".", "layerMap": ".", "viewMap": "." },
//     "DirectorSetMap": { "directorSets": [{ "key": "Play", "directorSet": "Play" }] },
//     "DirectorSetLayerMap": { "layers": ["Front"] },    // its children go to the stage's layer "Front"
//     "DirectorSetViewMap": { "viewObjects": ["View"] },  // go below the sequence, which fills them
//     "children": {
//       "Play": { "DirectorSet": { "director": "." },
//                 "TimelinePlayer": { "timeline": "…", "bindings": { "Coin": "../Front/Coin" } } },
//       "Front": { "children": { "Coin": { … } } }, "View": { … } } }
#pragma once
#include "app/Corvid.h"
#include "engine/base/OrderedMap.h"
#include "engine/scene/Component.h"

namespace Corvid {
class DirectorSetMap;

// Finds layers by the names of their objects.
class DirectorSetLayerMap final : public Component {
 public:
  // When a name is repeated, its first layer counts.
  const OrderedMap<std::string, Ref<SceneObject>>& GetLookup();

 private:
  std::vector<Ref<SceneObject>> layers;
  std::optional<OrderedMap<std::string, Ref<SceneObject>>> lookup;
};

class DirectorSetViewMap final : public Component {
 public:
  const std::vector<Ref<SceneObject>>& GetViewObjects() const { return viewObjects; }

 private:
  std::vector<Ref<SceneObject>> viewObjects;
};

// The root of a group template. A template may do without layers and views.
class DirectorSetSequenceGroup final : public Component {
 public:
  Ref<DirectorSetMap> GetDirectorSetMap() const { return directorSetMap; }
  Ref<DirectorSetLayerMap> GetLayerMap() const { return layerMap; }
  Ref<DirectorSetViewMap> GetViewMap() const { return viewMap; }

 private:
  Ref<DirectorSetMap> directorSetMap;
  Ref<DirectorSetLayerMap> layerMap;
  Ref<DirectorSetViewMap> viewMap;
};

struct DirectorSetSequenceGroupPair {
  std::string Key;
  std::vector<Ref<DirectorSetSequenceGroup>> Groups;
};

//   "DirectorSetSequenceGroupMap": { "directorSetGroups": [{ "key": "Coins", "groups": ["template:…"] }] }
class DirectorSetSequenceGroupMap final : public Component {
 public:
  using Lookup = OrderedMap<std::string, std::vector<Ref<DirectorSetSequenceGroup>>>;

  // When a key is repeated, its last groups count.
  const Lookup& GetLookup();
  // The first template under the map key that offers this set. None when no template does.
  Ref<DirectorSetSequenceGroup> FindTemplate(const std::string& groupMapKey, const std::string& setKey);

 private:
  std::vector<DirectorSetSequenceGroupPair> directorSetGroups;
  std::optional<Lookup> lookup;
};
}  // namespace Corvid
