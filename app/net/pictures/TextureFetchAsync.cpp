/*
 * Runs one fetch at a time for the component's address. Init sets the address, FetchAsync begins a
 * run that overtakes the one before, and after each wait the run is checked before the picture is
 * touched. A failure that may pass hands the same run to FetchLater, so a new fetch or Cleanup
 * ends that wait as well.
 */
#include "app/net/pictures/TextureFetchAsync.h"

#include <fmt/format.h>

#include "app/core/assets/AssetManager.h"
#include "app/net/pictures/TextureManager.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Screen.h"

namespace Corvid {
COMPONENT(TextureFetchAsync, FIELD(loadingScreen), FIELD(rawImage), FIELD(loadingScreenType),
          FIELD(placeholder), FIELD(assetCategory), FIELD(missingMark), FIELD(width))

std::string TextureFetchAsync::AtWidth(const std::string& address, double units) {
  if (units <= 0 || address.empty()) return address;
  // Rounded up to whole pixels: 33 units at 1.5 pixels per unit are 49.5, so the address ends in
  // "?width=50".
  return fmt::format("{}?width={}", address, int(std::ceil(units * Screen::GetPixelsPerUnit())));
}

void TextureFetchAsync::OnCreated() {
  // The component's own category is tried first, then "Default"; a placeholder that is already set
  // skips both.
  for (const std::string& category : {assetCategory, std::string("Default")})
    if (!placeholder) placeholder = AssetManager::GetAsset(DataAssetCategory::Fallback, category);
  if (!rawImage) rawImage = GetObject()->Get<Picture>();
  if (rawImage && !rawImage->GetTexture()) ShowPlaceholder();
}

void TextureFetchAsync::OnDestroyed() {
  if (!url.empty()) Cleanup();
}

std::shared_ptr<Texture> TextureFetchAsync::GetAsset() const {
  return placeholder;
}

void TextureFetchAsync::ShowPlaceholder() {
  missingMark.Show(false);
  const bool hasOwn = rawImage && !rawImage->GetSprite().IsEmpty();
  // With no placeholder, a null texture leaves the picture's own sprite to show. Without a sprite
  // either, an empty texture is set, which IsTextureValid tells from a real picture by its width
  // of 0.
  rawImage.Try(&Picture::SetTexture, placeholder || hasOwn ? placeholder : Texture::Make(0, 0));
}

bool TextureFetchAsync::IsTextureValid() const {
  const std::shared_ptr<Texture> shown = rawImage ? rawImage->GetTexture() : nullptr;
  return shown && shown != placeholder && shown->GetWidth() > 0;
}

void TextureFetchAsync::Init(std::string address, Ref<Picture> image) {
  EnsureCreated();
  if (image) rawImage = std::move(image);
  // The same address again keeps the picture, or the fetch that is under way.
  if (!url.empty() && url == address) return;
  Cleanup();
  url = std::move(address);
}

Task<TextureHandle> TextureFetchAsync::Fetch() {
  co_return (co_await FetchAsync()).Texture;
}

Task<FetchedTexture> TextureFetchAsync::FetchAsync(bool caching) {
  enableCaching = caching;
  if (IsTextureValid()) co_return FetchedTexture{rawImage->GetTexture()};
  if (url.empty()) co_return FetchedTexture();
  co_return co_await FetchInternal(fetching.Begin());
}

Task<FetchedTexture> TextureFetchAsync::FetchInternal(Latest::Run run) {
  // Kept as a copy, because Cleanup may clear `url` during the wait and the messages below still
  // need the address.
  const std::string wanted = AtWidth(url, width);
  ShowPlaceholder();
  const Task<FetchedTexture> fetch =
      TextureManager::Create()->FetchTextureAsync(wanted, run.Token(), enableCaching);
  // A fetch that has already ended shows no loading screen, which would only flash up.
  if (loadingScreen && !fetch.IsDone()) loadingScreen->Show(loadingScreenType, true);
  const auto [texture, error, mayCome] = co_await fetch;
  // An overtaken run must leave the picture and the loading screen alone, as they may now serve a
  // newer fetch.
  if (!run.IsCurrent())
    co_return FetchedTexture{
        .Error = fmt::format("Could not fetch '{}' because the request was cancelled", wanted)};

  loadingScreen.Try(&LoadingScreenController::Hide);
  if (texture) {
    ShowPicture(texture);
    co_return FetchedTexture{texture};
  }
  missingMark.Show();
  // The caller gets the error at once, while the run goes on waiting in the background; a picture
  // that comes later is announced by PictureCame.
  if (mayCome) Forget(FetchLater(wanted, std::move(run)));
  co_return FetchedTexture{.Error = fmt::format("Failed to fetch '{}' because of {}", wanted,
                                                error.empty() ? "an unknown error" : "an error: " + error)};
}

Task<> TextureFetchAsync::FetchLater(std::string wanted, Latest::Run run) {
  const FetchedTexture fetched = co_await TextureManager::Create()->FetchLaterAsync(
      GetObject(), std::move(wanted), run.Token(), enableCaching);
  if (fetched.Texture && run.IsCurrent()) ShowPicture(fetched.Texture);
}

void TextureFetchAsync::ShowPicture(const TextureHandle& texture) {
  missingMark.Show(false);
  rawImage.Try(&Picture::SetTexture, texture);
  PictureCame.Raise(texture);
}

void TextureFetchAsync::Cleanup(bool cacheTexture) {
  // Ends the current run first, so that neither a fetch nor a later try can put its picture over
  // the placeholder.
  fetching.Forget();
  url.clear();
  loadingScreen.Try(&LoadingScreenController::Hide);
  // Taken before ShowPlaceholder replaces the texture, since afterwards there would be no handle
  // left to pass to FreeTexture.
  TextureHandle shown = IsTextureValid() ? rawImage->GetTexture() : nullptr;
  ShowPlaceholder();
  TextureManager::FreeTexture(shown, cacheTexture);
}
}  // namespace Corvid
