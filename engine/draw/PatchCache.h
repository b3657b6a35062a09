// PatchCache: patches by what they show, so that things that look the same share one.
#pragma once
#include <map>

#include "engine/draw/pictures/Atlas.h"

namespace Engine {
template <typename Key>
class PatchCache {
 public:
  template <typename Make>
  PatchRef Find(const Key& key, Make make) {
    if (const auto known = patches.find(key); known != patches.end()) return known->second;
    // Patches that nobody shows just now are kept for a while, since a widget drops its picture before it
    // paints the same again.
    if (patches.size() >= MOST)
      std::erase_if(patches, [](const auto& entry) { return entry.second.use_count() == 1; });
    return patches[key] = make();
  }

 private:
  static constexpr std::size_t MOST = 256;
  std::map<Key, PatchRef> patches;
};
}  // namespace Engine
