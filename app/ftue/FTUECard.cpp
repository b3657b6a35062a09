/*
 * Takes the card at this component's number from the setting, fetches its picture and puts it on
 * the mesh. If the fetch fails, a warning is logged and the card stays blank.
 */
#include "app/ftue/FTUECard.h"

#include "app/core/config/ConfigManager.h"
#include "app/core/config/URLs.h"
#include "app/core/log/AppLog.h"
#include "app/net/pictures/TextureFetchAsync.h"
#include "app/net/pictures/TextureManager.h"
#include "engine/base/text/Format.h"
#include "engine/draw/space/Mesh.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(FTUECard, FIELD(mesh), FIELD(number))

void FTUECard::OnCreated() {
  const auto cards = ConfigManager::GetArray<std::string>(ConfigSection::FTUE, "LoginCards");
  // With three cards in the setting, number 3 is past the end and nothing is fetched. OnCreated
  // doesn't wait for the fetch.
  if (number < std::ssize(cards)) Forget(Fetch(cards[size_t(number)]));
}

// A card stays blank until its picture has come.
Task<> FTUECard::Fetch(std::string card) {
  static constexpr double WIDTH = 240;  // units on the screen, at most
  const std::string address =
      TextureFetchAsync::AtWidth(URLs::GetEntityImageUrl(card + URLs::HEAD_IMAGE), WIDTH);
  const Ref<TextureManager> textures = TextureManager::Create();
  FetchedTexture fetched = co_await textures->FetchTextureAsync(address);
  // The first fetch can end without a picture that may still come; only then is a second one
  // awaited, on behalf of this object.
  if (fetched.MayCome) fetched = co_await textures->FetchLaterAsync(GetObject(), address);
  if (!fetched.Texture) co_return AppLog::LogWarning(Format("No picture of {0}: {1}", card, fetched.Error));
  // The mesh gets a material of its own, so that one card's picture doesn't appear on others.
  mesh->OwnMaterial()->SetMainTexture(fetched.Texture);
}
}  // namespace Corvid
