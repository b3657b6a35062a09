/*
 * Prepares a theme's views before the intro plays. The base view has nothing to load and reports
 * success at once. The campaign view writes its tier numbers, then fetches the picture and puts it
 * on the mesh, holding the texture until Reset.
 */
#include "app/shelf/celebration/ThemeCelebrationView.h"

#include "app/core/log/AppLog.h"
#include "app/net/pictures/TextureFetchAsync.h"
#include "app/net/pictures/TextureManager.h"
#include "engine/draw/space/Mesh.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {

COMPONENT(ThemeCelebrationView)
COMPONENT(CampaignCelebrationView, FIELD(previousTierText), FIELD(currentTierText), FIELD(textureFetch),
          FIELD(meshRenderer), BASE(ThemeCelebrationView))

Task<bool> ThemeCelebrationView::Init(std::shared_ptr<const ThemeData>, std::stop_token) {
  co_return true;
}

Task<bool> CampaignCelebrationView::Init(std::shared_ptr<const ThemeData> data, std::stop_token token) {
  // The view may be used again, so the texture of an earlier theme goes before its handle is
  // overwritten.
  Reset();
  const auto campaign = std::dynamic_pointer_cast<const CampaignThemeData>(data);
  if (!campaign) {
    AppLog::LogError("Campaign theme data is null");
    co_return false;
  }
  // The tier in the data is the one just reached: 3 shows 2 as previous and 3 as current.
  previousTierText.Try(&Text::SetText, std::to_string(campaign->Tier - 1));
  currentTierText.Try(&Text::SetText, std::to_string(campaign->Tier));
  if (campaign->ImageURL.empty()) co_return true;
  if (textureFetch) {
    textureFetch->Init(campaign->ImageURL);
    co_await textureFetch->Fetch();
  }
  if (!meshRenderer) co_return true;
  const FetchedTexture fetched =
      co_await TextureManager::Instance()->FetchTextureAsync(campaign->ImageURL, token);
  if (token.stop_requested()) co_return true;
  texture = fetched.Texture;
  meshRenderer->OwnMaterial()->SetMainTexture(texture);
  co_return true;
}

void CampaignCelebrationView::Reset() {
  if (!texture) return;
  // The material lets go of the texture before it is freed, so the mesh doesn't draw a freed one.
  if (meshRenderer) meshRenderer->OwnMaterial()->SetMainTexture(nullptr);
  TextureManager::FreeTexture(texture, false);
}
}  // namespace Corvid
