/*
 * Draws the layers of a card, all with corners from RadiusOf, so that they lie exactly on each
 * other. CardShape draws the one part it is set to, and CardFace the picture with its fade. Both
 * look each late frame whether what they drew still holds, and redraw only if it doesn't, except
 * for a blank, which moves all the time.
 */
#include "app/ui/kit/CardLook.h"

#include "app/ui/kit/Blank.h"
#include "engine/draw/Painter.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Theme.h"

namespace Corvid {

COMPONENT(CardShape, FIELD(part), BASE(Visual))
COMPONENT(CardFace, BASE(Picture))

static double RadiusOf(const Box& card) {
  // The corners grow with the card: a width of 368 gives a radius of 24.
  return card.Width * 48 / 736;
}

void CardShape::OnEnabled() {
  since = RealTime();
}

void CardShape::OnLateFrame() {
  if (part == CardPart::Blank || (part == CardPart::Veil && FindFace() != veiled.lock())) Redraw();
}

std::shared_ptr<Texture> CardShape::FindFace() const {
  std::shared_ptr<Texture> face;
  GetObject()->GetParent()->EachBelow(Inactive::Skip, [&](const SceneObject& object) {
    // The first texture found wins. A picture that has none yet is passed over.
    if (const Ref<Picture> picture = face ? nullptr : object.Get<Picture>()) face = picture->GetTexture();
  });
  return face;
}

void CardShape::Draw(Painter& painter) {
  // The ring's box reaches 5 beyond the card: 3 for the line, 2 left free. Its radius grows by the
  // same 5, so the gap keeps its width around the corners.
  static constexpr double RING_GAP = 2, RING_WIDTH = 3, RING_OUT = RING_GAP + RING_WIDTH;
  const Box area = GetArea();
  const double radius = RadiusOf(area);
  switch (part) {
    case CardPart::Ground:
      return painter.Draw(area,
                          Shape{.Fill = GetColor(), .Radius = radius, .Under = Theme::GetShadow("card")});
    case CardPart::Blank:
      return DrawBlank(painter, *this, area, radius, GetColor(), since);
    case CardPart::Fill:
      return painter.Fill(area, GetColor(), radius);
    case CardPart::Ring:
      return painter.Draw(
          area.Grown(RING_OUT),
          Shape{.Fill = CLEAR, .Radius = radius + RING_OUT, .Border = RING_WIDTH, .Line = GetColor()});
    case CardPart::Veil:
      const std::shared_ptr<Texture> face = FindFace();
      veiled = face;
      if (face) painter.Draw(area, face, GetColor(), radius);
  }
}

void CardFace::OnEnabled() {
  missedAt.reset();
  shown = 1;
  Redraw();
}

void CardFace::OnLateFrame() {
  // This moves on with each frame without a texture, so the fade counts from the last such frame.
  // With a fade of 0.2 seconds, 0.05 seconds later the share is 0.25.
  if (!GetTexture()) missedAt = RealTime();
  if (!missedAt) return;
  const auto share = float(std::min(1., (RealTime() - *missedAt) / Theme::GetMotion("fade").Seconds));
  if (share == 1) missedAt.reset();
  if (std::exchange(shown, share) != share) Redraw();
}

void CardFace::Draw(Painter& painter) {
  const Box area = GetArea();
  if (GetTexture())
    painter.Draw(area, GetTexture(), GetColor().WithOpacity(GetColor().A * shown), RadiusOf(area));
}
}  // namespace Corvid
