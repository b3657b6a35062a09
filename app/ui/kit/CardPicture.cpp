/*
 * Fetches the picture for a card's name and shows a blank until it is there or has failed. SetCard
 * and OnEnabled both lead to Fetch, and the Latest object lets only the newest run touch the card.
 */
#include "app/ui/kit/CardPicture.h"

#include <fmt/format.h>

#include "app/core/config/URLs.h"
#include "app/net/pictures/TextureFetchAsync.h"
#include "app/net/pictures/TextureManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {

COMPONENT(CardPicture, PROPERTY(Card), FIELD(blank), METHOD(SetCard), BASE(CardFace))

void CardPicture::SetCard(std::string id) {
  if (card == id) return;
  card = std::move(id);
  // The old texture has to go first, since OnEnabled fetches only where there is none. An inactive
  // card just keeps the name and fetches once it is enabled.
  SetTexture(nullptr);
  fetching.Forget();
  if (IsActive()) OnEnabled();
}

void CardPicture::OnEnabled() {
  CardFace::OnEnabled();
  const bool isMissing = !GetTexture() && !card.empty();
  blank.Show(isMissing);
  if (isMissing) Forget(Fetch(fetching.Begin()));
}

static std::string AddressOf(const std::string& card, double width) {
  return TextureFetchAsync::AtWidth(URLs::GetEntityImageUrl(card + URLs::HEAD_IMAGE), width);
}

Task<> CardPicture::Fetch(Latest::Run run) {
  const Ref<TextureManager> textures = TextureManager::Create();
  const std::string address = AddressOf(card, GetObject()->Get<Rectangle>()->GetWidth());
  FetchedTexture fetched = co_await textures->FetchTextureAsync(address, run.Token());
  if (fetched.MayCome) fetched = co_await textures->FetchLaterAsync(GetObject(), address, run.Token());
  // The card may have changed or been disabled during the waits. A late result must then neither
  // hide the new blank nor replace the new picture.
  if (!run.IsCurrent()) co_return;
  blank.Show(false);
  SetTexture(fetched.Texture);
  if (!fetched.Texture)
    Log(LogLevel::Warning, fmt::format("No picture of {}: {}", card, fetched.Error), this);
}
}  // namespace Corvid
