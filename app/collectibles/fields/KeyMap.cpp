/*
 * Picks a card's key by the map's setting and restyles the map's targets with the value found for
 * it. Apply in the header calls GetKey, looks the key up and passes the value, or null, to Setup.
 * Each Setup must cope with null by going back to the authored look, since the same view shows one
 * card after another.
 */
#include "app/collectibles/fields/KeyMap.h"

#include "app/collectibles/models/AffiliationModel.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/log/AppLog.h"
#include "engine/base/math/Number.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Picture.h"

namespace Corvid {

COMPONENT(KeyMap, FIELD(keyMapped))
COMPONENT(KeyColorMap, FIELD(targetGraphics), FIELD(keyPairs), BASE(KeyMap))
COMPONENT(KeySpriteMap, FIELD(targetImages), FIELD(keyPairs), BASE(KeyMap))
COMPONENT(KeySceneObjectMap, FIELD(defaultObjects), FIELD(keyPairs), BASE(KeyMap))
COMPONENT(legacy::KeyColorMap, FIELD(keyPairs))
COMPONENT(legacy::KeySpriteMap, FIELD(keyPairs))

std::string KeyMap::GetKey(const CollectibleModel& model) const {
  switch (keyMapped) {
    case KeyMapping::Parallel:
      return model.GetParallelId();
    case KeyMapping::BorderColor:
      return model.GetBorderKey();
    case KeyMapping::Boost:
      return FindNearestKey(model.GetCalculatedBoost());
    case KeyMapping::Affiliation:
      return model.GetCollectibleAffiliation();
    case KeyMapping::League:
      if (const auto league = model.GetLeague()) return league->Name;
  }
  // A card without a league ends here, and its empty key is looked up like any other.
  return {};
}

// Returns the key as it is written in the table, since the lookup compares text. With keys "5",
// "10" and "20", a boost of 8 gives "10"; 7.5 is equally far from two keys and gives "5", the
// earlier one.
std::string KeyMap::FindNearestKey(float boost) const {
  std::string nearest;
  float least = std::numeric_limits<float>::infinity();
  for (const std::string& key : GetKeys()) {
    const std::optional<double> number = ParseNumber(key);
    if (!number) {
      AppLog::LogError(Format("KeyMap on {0} (of type{1})has keys that cant be converted to float : {2}",
                              GetObject()->GetName(), TypeName(*this), key));
    } else if (const float distance = std::abs(float(*number) - boost); distance < least) {
      least = distance;
      nearest = key;
    }
  }
  return nearest;
}

// Views are reused, so each target needs a way back from what an earlier card made of it.
template <class Target, class T, class Get, class Set>
static void Restyle(const std::vector<Ref<Target>>& targets, std::vector<T>& authored, const T* value,
                    Get get, Set set) {
  for (size_t i = 0; i < targets.size(); ++i) {
    // The authored value must be read before the first set below overwrites it. An unset target
    // adds a placeholder, so that both lists keep the same positions.
    if (i == authored.size()) authored.push_back(targets[i] ? std::invoke(get, *targets[i]) : T());
    targets[i].Try(set, value ? *value : authored[i]);
  }
}

void KeyColorMap::Setup(const Color* value) {
  Restyle(targetGraphics, authored, value, &Visual::GetColor, &Visual::SetColor);
}

void KeySpriteMap::Setup(const Sprite* value) {
  Restyle(targetImages, authored, value, &Picture::GetSprite, &Picture::SetSprite);
}

void KeySceneObjectMap::Setup(const std::vector<Ref<SceneObject>>* value) {
  if (defaultObjects.empty()) return;
  // Everything is hidden before anything is shown, because one object may belong to several keys
  // or to the defaults as well.
  for (const KeyObjectsPair& pair : keyPairs)
    for (const Ref<SceneObject>& object : pair.Value) object.Show(false);
  for (const Ref<SceneObject>& object : defaultObjects) object.Show(false);
  for (const Ref<SceneObject>& object : value ? *value : defaultObjects) object.Show(true);
}
}  // namespace Corvid
