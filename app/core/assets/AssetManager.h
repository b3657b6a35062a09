// AssetManager: the edition's pictures that stand in for those that haven't come.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
struct FallbackAssets {
  struct FallbackKeyValuePair {
    std::string assetName;
    std::shared_ptr<Texture> assetTexture;
  };
  std::vector<FallbackKeyValuePair> FallbackKeyValuePairs;

  // The first picture of exactly this name. Null when there is none.
  std::shared_ptr<Texture> GetAsset(std::string_view assetName) const;
};

enum class DataAssetCategory { Fallback };

class AssetManager : public SceneSingleton<AssetManager> {
 public:
  void OnCreated() override;

  // Null when the edition has no picture of this name. While there is no manager, an empty texture.
  static std::shared_ptr<Texture> GetAsset(DataAssetCategory category, std::string_view objectCategory);

 private:
  std::shared_ptr<FallbackAssets> fallbackAssets;
};
}  // namespace Corvid
