// CardWall: all cards of an edition, one below the other. As many cells as are seen show thousands.
#pragma once
#include "app/Corvid.h"
#include "app/ui/kit/CardPicture.h"
#include "engine/ui/ScrollArea.h"

namespace Corvid {
class CardWall : public Component {
 public:
  void OnCreated() override;
  void OnResized() override { Fill(); }
  // Shows a card in a popup over the wall.
  void Open(const std::string& card);

 private:
  void Fill();
  void AddCell();
  void Place(const Ref<CardPicture>& cell, int index);
  int CountColumns() const;
  double RowHeight() const { return cellSize.Y + gap.Y; }

  Ref<ScrollArea> area;
  Ref<CardPicture> cell;
  Ref<SceneObject> popup, popups;  // the template, and where it is shown
  int count = 0;
  Vector2 cellSize, gap;
  double top = 0, margin = 0;
  std::vector<Ref<CardPicture>> cells;
};
}  // namespace Corvid
