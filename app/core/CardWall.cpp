/*
 * Shows a long grid of cards with few cells, which are moved and given other cards as the wall
 * scrolls. Fill runs on creation, scrolling and resizing: it sets the content's height, adds
 * missing cells and has Place put each one where its index belongs.
 */
#include "app/core/CardWall.h"

#include <fmt/format.h>

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Corvid {

COMPONENT(CardWall, FIELD(area), FIELD(cell), FIELD(popup), FIELD(popups), FIELD(count), FIELD(cellSize),
          FIELD(gap), FIELD(top), FIELD(margin))

void CardWall::OnCreated() {
  cell.Show(false);
  area->Scrolled.Add(this, &CardWall::Fill);
  Fill();
}

// A wider screen has more of them, not wider ones.
int CardWall::CountColumns() const {
  // One gap is added because n columns have n - 1 gaps. A viewport of 1000 with margin 20, cells
  // of 180 and gaps of 10 gives 970 / 190, so 5 columns.
  const double width = area->Viewport->GetWidth() - 2 * margin + gap.X;
  return std::max(1, int(width / (cellSize.X + gap.X)));
}

// Each place on the wall has its cell, so that scrolling by a row changes one row of cells.
void CardWall::Fill() {
  const int columns = CountColumns(), rows = (count + columns - 1) / columns;
  area->Content->SetHeight(top + rows * RowHeight() + margin);
  const double height = area->Viewport->GetHeight(), hidden = area->Content->GetOffsetMax().Y - top;
  // One row more than fits, because a scrolled wall can cut a row at both ends: height 500 with
  // rows of 200 needs 3 + 1.
  const int shown = (int(std::ceil(height / RowHeight())) + 1) * columns;
  while (int(cells.size()) < shown) AddCell();
  // Negative while the space at the top is in sight, hence the floor of 0.
  const int first = std::max(0, int(std::floor(hidden / RowHeight()))) * columns;
  for (int i = first; i < first + int(cells.size()); ++i) Place(cells[size_t(i) % cells.size()], i);
}

void CardWall::AddCell() {
  const Ref<CardPicture> added = Clone(cell, area->Content->GetObject());
  // The card is read at the time of the click, since the cell may hold another one by then.
  added->GetObject()->Get<Button>()->Clicked.Add(this, [this, added] { Open(added->GetCard()); });
  cells.push_back(added);
}

void CardWall::Open(const std::string& card) {
  const Ref<SceneObject> shown = Clone(popup, popups);
  shown->GetBelow<CardPicture>()->SetCard(card);
  // Turns "card-12" into "12". Without a dash, npos + 1 wraps to 0 and the whole id is kept.
  shown->Named("Title")->Get<Text>()->SetTerm("Boot/CARD_TITLE", card.substr(card.find('-') + 1));
}

void CardWall::Place(const Ref<CardPicture>& at, int index) {
  at.Show(index < count);
  if (index >= count) return;
  const int columns = CountColumns(), row = index / columns, column = index % columns;
  const Vector2 step = cellSize + gap;
  const double left = (area->Viewport->GetWidth() - columns * step.X + gap.X) / 2;
  at->GetObject()->Get<Rectangle>()->SetPosition({left + column * step.X, -top - row * step.Y});
  at->SetCard(fmt::format("card-{}", index + 1));
}
}  // namespace Corvid
