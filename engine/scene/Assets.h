// Assets: records that are authored as files of their own. One file is one object, whoever names it.
//
//   { "SplashSettings": { "tips": [ … ] } }
#pragma once
#include <memory>
#include <string>
#include <typeinfo>

#include "engine/base/Task.h"
#include "engine/base/records/Record.h"

namespace Engine {
struct AssetKind;
class Reading;

// The asset is there at once. It is null after a mistake, which is told.
// Its OnLoaded() runs once, if it has one.
std::shared_ptr<void> LoadAsset(const std::string& path, const AssetKind& kind);
bool HasAsset(const std::string& path);
// Forgets the assets that nobody holds, and files of content that were read and are no longer needed.
void ReleaseUnused();

template <class T>
std::shared_ptr<T> Asset(const std::string& path) {
  return std::static_pointer_cast<T>(LoadAsset(path, ASSET_KIND_OF<T>));
}

class AssetName {
 public:
  AssetName() = default;
  explicit AssetName(std::string path) : path(std::move(path)) {}

  const std::string& GetPath() const { return path; }
  bool IsValid() const { return HasAsset(path); }
  bool IsLoaded() const { return bool(asset); }
  void Release() { asset.reset(); }

 protected:
  std::string path;
  std::shared_ptr<void> asset;
};
void ReadValue(AssetName& value, const Json& json, Reading& reading);
void WriteValue(const AssetName& value, Json& json);

// An asset that content names, and that is loaded when it is wanted.
template <class T>
class AssetRef : public AssetName {
 public:
  using AssetName::AssetName;

  std::shared_ptr<T> Load() {
    if (!asset) asset = Asset<T>(path);
    return std::static_pointer_cast<T>(asset);
  }
};
}  // namespace Engine
