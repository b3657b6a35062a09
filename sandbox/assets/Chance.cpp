// Chance: FNV-1a over "id/key", then mixed so that near keys fall far apart.
#include "sandbox/assets/Chance.h"

namespace Sandbox {

static uint32_t Fnv(uint32_t hash, std::string_view text) {
  for (unsigned char letter : text) hash = (hash ^ letter) * 16777619u;
  return hash;
}

Chance::Chance(std::string_view id) : seed(Fnv(Fnv(2166136261u, id), "/")) {}

uint32_t Chance::Hash(std::string_view key) const {
  uint32_t hash = Fnv(seed, key);
  hash = (hash ^ hash >> 16) * 0x85ebca6b;
  hash = (hash ^ hash >> 13) * 0xc2b2ae35;
  return hash ^ hash >> 16;
}

double Chance::Part(std::string_view key) const {
  return Hash(key) / 4294967296.0;
}

int Chance::Pick(std::string_view key, int count) const {
  return static_cast<int>(count * Part(key));
}

}  // namespace Sandbox
