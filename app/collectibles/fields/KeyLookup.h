// Authored tables from a key to a value. Keys match exactly; of two pairs with the same key the first counts.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "engine/base/math/Color.h"
#include "engine/draw/pictures/Sprite.h"

namespace Engine {
class Material;
}

namespace Corvid {

template <class T>
struct KeyPair {
  std::string Key;
  T Value;
};
using KeyColorPair = KeyPair<Color>;
using KeySpritePair = KeyPair<Sprite>;
using KeyMaterialPair = KeyPair<std::shared_ptr<Material>>;
using KeyObjectsPair = KeyPair<std::vector<Ref<SceneObject>>>;

// Finds values in one table by an index, which is made when the first value is looked up.
class KeyLookup {
 public:
  // Null for a key that the table lacks.
  template <class T>
  const T* Find(const std::vector<KeyPair<T>>& pairs, std::string_view key) {
    while (indexed < pairs.size()) Add(pairs[indexed].Key);
    const auto place = places.find(key);
    return place == places.end() ? nullptr : &pairs[place->second].Value;
  }

 private:
  void Add(const std::string& key);

  std::map<std::string, size_t, std::less<>> places;
  size_t indexed = 0;
};
}  // namespace Corvid
