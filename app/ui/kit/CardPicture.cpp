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
  const auto [texture, error] = co_await TextureManager::Create()->FetchTextureAsync(
      AddressOf(card, GetObject()->Get<Rectangle>()->GetWidth()), run.Token());
  if (!run.IsCurrent()) co_return;
  blank.Show(false);
  SetTexture(texture);
  if (!texture) Log(LogLevel::Warning, fmt::format("No picture of {}: {}", card, error), this);
}
}  // namespace Corvid
