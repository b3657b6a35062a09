#include "app/core/CardWall.h"

#include <fmt/format.h>

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Corvid {
using namespace Engine;

COMPONENT(CardWall, FIELD(area), FIELD(cell), FIELD(popup), FIELD(popups), FIELD(count), FIELD(columns),
          FIELD(cellSize), FIELD(gap), FIELD(top), FIELD(margin))

void CardWall::OnCreated() {
  cell.Show(false);
  const int rows = (count + columns - 1) / columns;
  area->Content->SetHeight(top + rows * RowHeight() + margin);
  area->Scrolled.Add(this, &CardWall::Fill);
  Fill();
}

// Each place on the wall has its cell, so that scrolling by a row changes one row of cells.
void CardWall::Fill() {
  const double height = area->Viewport->GetHeight(), hidden = area->Content->GetPosition().Y - top;
  const int shownRows = int(std::ceil(height / RowHeight())) + 1;
  while (int(cells.size()) < shownRows * columns) AddCell();
  const int first = std::max(0, int(std::floor(hidden / RowHeight()))) * columns;
  for (int i = first; i < first + int(cells.size()); ++i) Place(cells[size_t(i) % cells.size()], i);
}

void CardWall::AddCell() {
  const Ref<CardPicture> added = Clone(cell, area->Content->GetObject());
  added->GetObject()->Get<Button>()->Clicked.Add(this, [this, added] { Open(added->GetCard()); });
  cells.push_back(added);
}

void CardWall::Open(const std::string& card) {
  const Ref<SceneObject> shown = Clone(popup, popups);
  shown->GetBelow<CardPicture>()->SetCard(card);
  shown->Named("Title")->Get<Text>()->SetTerm("Boot/CARD_TITLE", card.substr(card.find('-') + 1));
}

void CardWall::Place(const Ref<CardPicture>& at, int index) {
  at.Show(index < count);
  if (index >= count) return;
  const Vector2 step = cellSize + gap;
  at->GetObject()->Get<Rectangle>()->SetPosition(
      {margin + (index % columns) * step.X, -top - (index / columns) * step.Y});
  at->SetCard(fmt::format("card-{}", index + 1));
}
}  // namespace Corvid
