/*
 * Swaps a part of a screen between a loading cover, laid over this object's own rectangle, and its
 * content, so that one gives way to the other.
 */
#include "app/contests/screens/LoadableView.h"

#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(LoadableView, FIELD(content))

void LoadableView::ShowLoading() {
  Show(true);
  content.Show(false);
  loadingScreen.Show(Rectangle::Of(*GetObject()));
}

void LoadableView::ShowContent() {
  Show(true);
  loadingScreen.Hide();
  content.Show();
}

void LoadableView::Hide() {
  loadingScreen.Hide();
  Show(false);
}
}  // namespace Corvid
