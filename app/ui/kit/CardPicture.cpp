#include "app/ui/kit/CardPicture.h"

#include <fmt/format.h>

#include "app/core/config/URLs.h"
#include "app/net/pictures/TextureManager.h"
#include "app/ui/kit/Blank.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Texture.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Theme.h"

namespace Corvid {

COMPONENT(CardPicture, PROPERTY(Card), FLAG(Faint), PROPERTY(Ring), METHOD(SetCard), METHOD(SetFaint),
          BASE(Visual))

void CardPicture::SetCard(std::string id) {
  if (card == id) return;
  card = std::move(id);
  face = nullptr;
  isAwaited = false;
  fetching.Forget();
  if (IsActive()) Ask();
  Redraw();
}

void CardPicture::SetFaint(bool value) {
  if (faint == value) return;
  faint = value;
  Redraw();
}

void CardPicture::SetRing(const std::optional<Color>& color) {
  if (ring == color) return;
  ring = color;
  Redraw();
}

void CardPicture::OnEnabled() {
  if (!face) Ask();
}

void CardPicture::Ask() {
  isAwaited = !card.empty();
  asked = RealTime();
  if (isAwaited) Forget(Fetch(fetching.Begin()));
}

static std::string AddressOf(const std::string& card, double width) {
  return fmt::format("{}?width={}", URLs::GetEntityImageUrl(card + URLs::HEAD_IMAGE),
                     int(std::ceil(width * Screen::GetPixelsPerUnit())));
}

Task<> CardPicture::Fetch(Latest::Run run) {
  const Task<FetchedTexture> fetch = TextureManager::Create()->FetchTextureAsync(
      AddressOf(card, GetObject()->Get<Rectangle>()->GetWidth()), run.Token());
  const bool wasAtHand = fetch.IsDone();
  auto [texture, error] = co_await fetch;
  if (!run.IsCurrent()) co_return;
  isAwaited = false;
  Redraw();
  if (!texture) co_return Log(LogLevel::Warning, fmt::format("No picture of {}: {}", card, error), this);
  face = std::move(texture);
  arrived = RealTime();
  isFading = !wasAtHand;
}

void CardPicture::OnLateFrame() {
  if (!isAwaited && !isFading) return;
  if (isFading) isFading = RealTime() - arrived < Theme::GetMotion("fade").Seconds;
  Redraw();
}

static void DrawRing(Painter& painter, const Box& area, double radius, const Color& color) {
  static constexpr double GAP = 2, WIDTH = 3;
  const double out = GAP + WIDTH;
  painter.Draw(area.Grown(out), Shape{.Fill = CLEAR, .Radius = radius + out, .Border = WIDTH, .Line = color});
}

void CardPicture::Draw(Painter& painter) {
  static constexpr double CORNER = 48. / 736;
  static constexpr float FAINT = 0.42f;
  const Box area = GetArea();
  const double radius = area.Width * CORNER;
  painter.Draw(area, Shape{.Fill = Theme::GetColor(face ? "ground" : "surface"),
                           .Radius = radius,
                           .Under = Theme::GetShadow("card")});
  if (ring) DrawRing(painter, area, radius, *ring);
  if (isAwaited) DrawBlank(painter, *this, area, radius, Theme::GetColor("surface"), asked);
  if (!face) return;
  const double share = isFading ? (RealTime() - arrived) / Theme::GetMotion("fade").Seconds : 1;
  painter.Draw(area, face, GetColor().WithOpacity((faint ? FAINT : 1) * float(std::min(1., share))), radius);
}
}  // namespace Corvid
