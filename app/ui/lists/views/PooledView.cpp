/*
 * Keeps a pool of clones that grows on demand and is never shortened here; a smaller count only
 * hides the clones at its end. Show, Hide and ClearItems all go through Resize, which sets how
 * many are in use and tells the derived class of new and unused ones. The loadable kind swaps its
 * content for a loading widget until the next Show or Hide.
 */
#include "app/ui/lists/views/PooledView.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(BasePooledView, FIELD(viewContainer), FIELD(viewTemplate), FIELD(noItemsMark))
COMPONENT(BaseLoadablePooledView, FIELD(content), BASE(BasePooledView))

void BasePooledView::OnCreated() {
  Check(viewContainer, "viewContainer");
  Check(viewTemplate, "viewTemplate");
  Check(noItemsMark, "noItemsMark");
}

void BasePooledView::Show(int viewCount) {
  Component::Show(true);
  Resize(viewCount);
  noItemsMark.Show(viewCount < 1);
}

void BasePooledView::Hide() {
  ClearItems();
  Component::Show(false);
}

Ref<SceneObject> BasePooledView::GetViewObject(int index) const {
  return index >= 0 && index < usedCount ? viewPool[size_t(index)] : nullptr;
}

void BasePooledView::Resize(int viewCount) {
  while (viewTemplate && int(viewPool.size()) < viewCount) {
    viewPool.push_back(Clone(viewTemplate, viewContainer ? viewContainer : GetObject()));
    OnObjectCreate(viewPool.back());
  }
  // Without a template the pool can't grow, so the count is held to what exists: 3 asked of an
  // empty pool gives 0.
  const int count = std::clamp(viewCount, 0, int(viewPool.size()));
  // True only when the list shrinks: from 5 to 3 it is, from 3 to 5 it isn't.
  if (count < std::exchange(usedCount, count)) GetObject()->Repurpose();
  for (int index = 0; const Ref<SceneObject>& view : viewPool) {
    const bool isUsed = index++ < usedCount;
    // Runs for every unused view at each Resize, also for those hidden before, so OnObjectHide has
    // to bear repeated calls.
    if (!isUsed) OnObjectHide(view);
    view.Show(isUsed);
  }
}

void BaseLoadablePooledView::OnCreated() {
  BasePooledView::OnCreated();
  Check(content, "content");
}

void BaseLoadablePooledView::Show(int viewCount) {
  HideLoading();
  BasePooledView::Show(viewCount);
}

void BaseLoadablePooledView::Hide() {
  BasePooledView::Hide();
  HideLoading();
}

void BaseLoadablePooledView::ShowLoading() {
  // Names the base because the override would call HideLoading first.
  BasePooledView::Show(0);
  noItemsMark.Show(false);  // whether there are items isn't known yet
  content.Show(false);
  loadingScreen.Show(Rectangle::Of(*GetObject()));
}

void BaseLoadablePooledView::HideLoading() {
  content.Show();
  loadingScreen.Hide();
}
}  // namespace Corvid
