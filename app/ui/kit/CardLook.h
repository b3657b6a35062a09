// What every flat card is made of, whatever its size: its ground and shadow, its face, and what lies on or
// around it with the same corners.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "engine/ui/Picture.h"

namespace Corvid {

// Ground has the shadow, and Blank stands in while the card loads. Fill is the card's colour, and Ring goes
// around a chosen card. Veil draws the picture beside it once more, through a material of its own.
BOOST_DEFINE_ENUM_CLASS(CardPart, Ground, Blank, Fill, Ring, Veil)

class CardShape final : public Visual {
 public:
  void OnEnabled() override;
  void OnLateFrame() override;

 private:
  void Draw(Painter& painter) override;
  std::shared_ptr<Texture> FindFace() const;

  CardPart part = CardPart::Fill;
  double since = 0;
  std::weak_ptr<Texture> veiled;
};

// Draws nothing without a texture.
// A texture that was waited for fades in; one that was at hand is there at once.
class CardFace : public Picture {
 public:
  void OnEnabled() override;
  void OnLateFrame() override;

 protected:
  void Draw(Painter& painter) override;

 private:
  bool IsStale() const override { return false; }

  std::optional<double> missedAt;  // when it last had none
  float shown = 1;
};
}  // namespace Corvid
