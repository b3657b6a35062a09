/*
 * Loads assets from content files and shares each one among all who ask for its path. LoadAsset
 * looks among the kept assets first, then reads the file and keeps the result under its path and
 * type. ReleaseUnused drops those that nobody else holds.
 */
#include "engine/scene/Assets.h"

#include <fmt/format.h>

#include "engine/base/records/Codec.h"
#include "engine/scene/ContentReading.h"
#include "engine/scene/Loop.h"

namespace Engine {
struct Known {
  // The asset's pointer has lost its type, so this must match before it is handed out.
  std::type_index type;
  std::shared_ptr<void> asset;
};

static std::map<std::string, Known> assets;
static const bool assetsJoined = Loop::AtEnd([] { assets.clear(); });

// An asset's file has a single key, the name of its type.
static std::shared_ptr<void> ReadAsset(const ContentFile& file, const AssetKind& kind) {
  const std::string name = TypeName(*kind.type);
  const auto& keys = file.GetJson().get_object();
  const Json* json = keys.if_contains(name);
  if (!json || !json->is_object() || keys.size() != 1) {
    file.Report({}, fmt::format("expected one {} in braces", name));
    return nullptr;
  }
  std::shared_ptr<void> asset = kind.make();
  ContentReading reading(file, {name}, nullptr);
  kind.table().Read(asset.get(), json->get_object(), reading);
  return asset;
}

std::shared_ptr<void> LoadAsset(const std::string& path, const AssetKind& kind) {
  const auto known = assets.find(path);
  if (known != assets.end() && known->second.type == *kind.type) return known->second.asset;
  const auto file = ContentFile::Load(path);
  std::shared_ptr<void> asset = file ? ReadAsset(*file, kind) : nullptr;
  // A failure is not kept, so the next call tries the file again.
  if (!asset) return nullptr;
  // Kept before loaded is called, so that a request for the same path from there finds it.
  assets.emplace(path, Known{*kind.type, asset});
  kind.loaded(asset.get());
  return asset;
}

bool HasAsset(const std::string& path) {
  return !path.empty() && ContentFile::Exists(path);
}

void ReadValue(AssetName& value, const Json& json, Reading& reading) {
  std::string path;
  if (!ReadText(path, json, reading)) return;
  // The name is taken even if there is no such asset; that is merely reported.
  value = AssetName(std::move(path));
  if (!value.IsValid() && reading.IsHeard())
    reading.Report(fmt::format("there is no asset '{}'", value.GetPath()));
}
void WriteValue(const AssetName& value, Json& json) {
  json = value.GetPath();
}

void ReleaseUnused() {
  // A count of 1 is the map's own hold. If A alone holds B, B's count falls to 1 once A is gone.
  const auto isUnused = [](const auto& entry) { return entry.second.asset.use_count() == 1; };
  // An asset may have been held by another unused one alone, so this goes on until nothing more is found.
  while (std::erase_if(assets, isUnused) > 0) {
  }
  ContentFile::ReleaseUnused();
}
}  // namespace Engine
