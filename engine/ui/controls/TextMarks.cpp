/*
 * Draws the selection and the caret from the layout of the text on the same node. TextInput hands
 * both over through Mark, and Draw looks up their places anew whenever it runs.
 */
#include "engine/ui/controls/TextMarks.h"

#include "engine/draw/Painter.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"

namespace Engine {
COMPONENT(TextMarks, BASE(Visual))

void TextMarks::Mark(const TextRange& newSelection, std::optional<std::size_t> newCaret) {
  // TextInput calls this in each step while it is edited, mostly with nothing new.
  if (selection == newSelection && caret == newCaret) return;
  selection = newSelection;
  caret = newCaret;
  Redraw();
}

void TextMarks::Draw(Painter& painter) {
  static constexpr double WIDTH = 2, HEIGHT = 24;
  static constexpr float SELECTED = 0.3f;
  const Ref<Text> text = GetObject()->Get<Text>();
  if (!text) return;
  const TextLayout& layout = text->GetLayout();
  const Color accent = Theme::GetColor("accent");
  for (const Box& box : layout.BoxesOf(selection.Begin, selection.End))
    painter.Fill(box, accent.WithOpacity(SELECTED));
  if (!caret) return;
  const Vector2 middle = layout.CaretAt(*caret).Center();
  // Centred on the caret's box: a middle at (50, -10) gives 49 to 51 across and -22 to 2 in
  // height.
  painter.Fill({middle.X - WIDTH / 2, middle.Y - HEIGHT / 2, WIDTH, HEIGHT}, accent);
}
}  // namespace Engine
