// CardPicture: a card as it lies there, fetched from the asset host for the size at which it is shown. Until
// its face is there it is a blank shape.
#pragma once
#include "app/Corvid.h"
#include "engine/base/Latest.h"
#include "engine/ui/Visual.h"

namespace Corvid {
class CardPicture : public Visual {
 public:
  const std::string& GetCard() const { return card; }
  // Lets go of what it still fetches for another one.
  void SetCard(std::string id);
  // Absent until it has arrived.
  const std::shared_ptr<Texture>& GetFace() const { return face; }

  // Not owned, or not to be chosen.
  bool IsFaint() const { return faint; }
  void SetFaint(bool value);

  // Around the one that is chosen, or shown just now.
  const std::optional<Color>& GetRing() const { return ring; }
  void SetRing(const std::optional<Color>& color);

  void OnEnabled() override;
  void OnLateFrame() override;
  void OnDisabled() override { fetching.Forget(); }

 private:
  void Draw(Painter& painter) override;
  Task<> Fetch(Latest::Run run);
  void Ask();

  std::string card;
  std::optional<Color> ring;
  std::shared_ptr<Texture> face;
  Latest fetching;
  double asked = 0, arrived = 0;  // when
  bool isAwaited = false, isFading = false, faint = false;
};
}  // namespace Corvid
