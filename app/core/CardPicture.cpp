/*
 * Loads the picture of a card over HTTP and fades it in. Setting another card or enabling the
 * component begins a new run of fetching, and disabling it forgets the run. Fetch touches the face
 * only while its run is the current one.
 */
#include "app/core/CardPicture.h"

#include <fmt/format.h>

#include "app/core/ServerSettings.h"
#include "engine/base/Text.h"
#include "engine/device/Http.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Assets.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Theme.h"

namespace Corvid {
using namespace Engine;

COMPONENT(CardPicture, FIELD(face), PROPERTY(Card))

void CardPicture::SetCard(std::string id) {
  // The wall sets the card of each cell again whenever it scrolls; without this test the face
  // would go blank and be fetched anew each time.
  if (card == id) return;
  card = std::move(id);
  face->SetTexture(nullptr);
  face->SetColor(CLEAR);
  if (IsActive()) Forget(Fetch(fetching.Begin()));
}

void CardPicture::OnEnabled() {
  if (!card.empty() && shown != card) Forget(Fetch(fetching.Begin()));
}

static std::string AddressOf(const std::string& card, double width) {
  const auto servers = Asset<ServerSettings>("settings/Servers");
  // The width goes from layout units to pixels and is rounded up, so the picture isn't too small:
  // 120.4 units at 1.5 pixels give 180.6, asked for as 181.
  return fmt::format("https://assets.{}/images/players/{}_head.jpg?width={}", servers->RootDomain,
                     EscapeUrl(card), int(std::ceil(width * Screen::GetPixelsPerUnit())));
}

Task<> CardPicture::Fetch(Latest::Run run) {
  const std::string wanted = card;
  const double width = face->GetObject()->Get<Rectangle>()->GetWidth();
  Http::Answer answer = co_await Http::Send({.Address = AddressOf(wanted, width)}, run.Token());
  if (!run.IsCurrent()) co_return;
  if (answer.Kind != Http::Result::Success) {
    Log(LogLevel::Warning, fmt::format("No picture of {}: {}", wanted, answer.Error), this);
    co_return;
  }
  const auto texture = co_await Texture::Read(std::move(answer.Bytes));
  // Asked after each await, since the card may have changed or the component been disabled in the
  // meantime, and a late picture would land on another card's face.
  if (!run.IsCurrent()) co_return;
  if (!texture) {
    Log(LogLevel::Warning, fmt::format("No picture of {}: what the server sent is none", wanted), this);
    co_return;
  }
  shown = wanted;
  face->SetTexture(texture);
  face->FadeTo(WHITE, Theme::GetMotion("fade").Seconds);
}
}  // namespace Corvid
