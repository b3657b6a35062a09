#include "app/ui/kit/CardPicture.h"

#include <fmt/format.h>

#include "app/core/config/GameConfig.h"
#include "app/ui/kit/Blank.h"
#include "engine/base/Text.h"
#include "engine/device/Http.h"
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
  return fmt::format("https://assets.{}/images/players/{}_head.jpg?width={}", GameConfig::GetRootDomain(),
                     EscapeUrl(card), int(std::ceil(width * Screen::GetPixelsPerUnit())));
}

Task<> CardPicture::Fetch(Latest::Run run) {
  const std::string wanted = card;
  Http::Answer answer = co_await Http::Send(
      {.Address = AddressOf(wanted, GetObject()->Get<Rectangle>()->GetWidth())}, run.Token());
  if (!run.IsCurrent()) co_return;
  std::shared_ptr<Texture> texture;
  if (answer.Kind == Http::Result::Success) texture = co_await Texture::Read(std::move(answer.Bytes));
  if (!run.IsCurrent()) co_return;
  isAwaited = false;
  Redraw();
  if (!texture) {
    const std::string reason = answer.Error.empty() ? "what the server sent is none" : answer.Error;
    Log(LogLevel::Warning, fmt::format("No picture of {}: {}", wanted, reason), this);
    co_return;
  }
  face = texture;
  arrived = RealTime();
  isFading = true;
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
  const double share = (RealTime() - arrived) / Theme::GetMotion("fade").Seconds;
  painter.Draw(area, face, GetColor().WithOpacity((faint ? FAINT : 1) * float(std::min(1., share))), radius);
}
}  // namespace Corvid
