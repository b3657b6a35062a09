#include "app/core/assets/AssetManager.h"

#include "app/core/config/GameConfig.h"
#include "app/core/log/AppLog.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/scene/Assets.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
RECORD(FallbackAssets::FallbackKeyValuePair, FIELD(assetName), FIELD(assetTexture))
RECORD(FallbackAssets, FIELD(FallbackKeyValuePairs, "fallbacks"))
COMPONENT(AssetManager)

std::shared_ptr<Texture> FallbackAssets::GetAsset(std::string_view assetName) const {
  const auto found = std::ranges::find(FallbackKeyValuePairs, assetName, &FallbackKeyValuePair::assetName);
  return found == FallbackKeyValuePairs.end() ? nullptr : found->assetTexture;
}

void AssetManager::OnCreated() {
  const std::string path = "AssetManagement/" + GameConfig::GetBundleString() + "/FallbackAssets";
  if (HasAsset(path)) fallbackAssets = Asset<FallbackAssets>(path);
}

std::shared_ptr<Texture> AssetManager::GetAsset(DataAssetCategory category, std::string_view objectCategory) {
  if (!Instance()) return Texture::Make(0, 0);
  if (category != DataAssetCategory::Fallback) {
    AppLog::LogError("The asset being loaded from the Asset Manager is null");
    return nullptr;
  }
  // Null when the edition has no such table. The copied pointer keeps the table alive during the
  // lookup.
  const std::shared_ptr<FallbackAssets> table = Instance()->fallbackAssets;
  return table ? table->GetAsset(objectCategory) : nullptr;
}
}  // namespace Corvid
