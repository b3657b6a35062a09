// Key maps restyle a part of a card by one of its keys: parallel, border, boost, team or league. A view
// applies those on its template when it is built. For a key that a map lacks, its targets look as they were
// authored.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/fields/KeyLookup.h"
#include "engine/base/records/Enum.h"
#include "engine/scene/Component.h"

namespace Engine {
class Visual;
}

namespace Corvid {
class CollectibleModel;

class KeyMap : public Component {
 public:
  enum class KeyMapping { Parallel, BorderColor, Boost, Affiliation, League };
  BOOST_DESCRIBE_NESTED_ENUM(KeyMapping, Parallel, BorderColor, Boost, Affiliation, League)

  virtual void Apply(const CollectibleModel& model) = 0;
  // The key that the card has for this map. For a boost, this is the nearest number among the map's own keys.
  std::string GetKey(const CollectibleModel& model) const;

 private:
  virtual std::vector<std::string> GetKeys() const = 0;
  std::string FindNearestKey(float boost) const;

  KeyMapping keyMapped = KeyMapping::Parallel;
};

template <class T>
class KeyMapGeneric : public KeyMap {
 public:
  void Apply(const CollectibleModel& model) final { Setup(lookup.Find(keyPairs, GetKey(model))); }

 protected:
  // The value is null when the map lacks the card's key.
  virtual void Setup(const T* value) = 0;

  std::vector<KeyPair<T>> keyPairs;

 private:
  std::vector<std::string> GetKeys() const final {
    std::vector<std::string> keys;
    for (const KeyPair<T>& pair : keyPairs) keys.push_back(pair.Key);
    return keys;
  }

  KeyLookup lookup;
};

class KeyColorMap final : public KeyMapGeneric<Color> {
  void Setup(const Color* value) override;

  std::vector<Ref<Visual>> targetGraphics;
  std::vector<Color> authored;
};

class KeySpriteMap final : public KeyMapGeneric<Sprite> {
  void Setup(const Sprite* value) override;

  std::vector<Ref<Picture>> targetImages;
  std::vector<Sprite> authored;
};

// Shows the objects of the card's key in place of the default ones.
// A map without default objects does nothing.
class KeySceneObjectMap final : public KeyMapGeneric<std::vector<Ref<SceneObject>>> {
  void Setup(const std::vector<Ref<SceneObject>>* value) override;

  std::vector<Ref<SceneObject>> defaultObjects;
};

// Older templates carry tables without targets: whoever needs a value looks it up there.
namespace legacy {
template <class T>
class KeyTable : public Component {
 public:
  const T* Lookup(std::string_view key) { return lookup.Find(keyPairs, key); }

 protected:
  std::vector<KeyPair<T>> keyPairs;

 private:
  KeyLookup lookup;
};
class KeyColorMap final : public KeyTable<Color> {};
class KeySpriteMap final : public KeyTable<Sprite> {};
}  // namespace legacy
}  // namespace Corvid
