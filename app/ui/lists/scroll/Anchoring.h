// What the scroll views do alike with their content and their cells.
#pragma once
#include "app/Corvid.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
// Ties a rectangle, by the same edge of its own, to where a list begins: the top, or the left.
void AnchorToStart(Rectangle& rectangle, Axis axis);

// How far a scroll area's content has moved from its start, wherever the content's pivot lies.
double GetScrollOffset(const Rectangle& content, Axis axis);
void SetScrollOffset(Rectangle& content, Axis axis, double offset);

// The hidden cell from which a view clones all others. It is the one in the scene, or made of a template.
template <class Cell>
Ref<Cell> PrepareCellTemplate(Ref<Cell> inScene, const Ref<SceneObject>& original,
                              const Ref<Rectangle>& parent) {
  inScene.Show(false);
  if (!original) return inScene;
  const Ref<SceneObject> clone = Clone(original, parent->GetObject());
  clone.Show(false);
  return clone->GetOrAdd<Cell>();
}
}  // namespace Corvid
