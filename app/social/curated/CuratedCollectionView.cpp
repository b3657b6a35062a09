/*
 * Draws one collection as a row, either to look at or to choose, and raises Selected when its
 * button is tapped. UpdateView swaps the objects that belong to the mode and dims the graphics of
 * a row without a featured card.
 */
#include "app/social/curated/CuratedCollectionView.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Group.h"

namespace Corvid {
COMPONENT(CuratedCollectionView, BASE(FeaturedSetViewBase<ICollectionInfo>), FIELD(selectButton),
          FIELD(hideOnCollectionSelection), FIELD(showOnCollectionSelection),
          FIELD(semitransparentGraphicsOnInvalid), FIELD(graphicsAlphaOnInvalid))

void CuratedCollectionView::OnSetUp() {
  FeaturedSetViewBase::OnSetUp();
  Listen(selectButton->Clicked, &CuratedCollectionView::OnSelected);
}

void CuratedCollectionView::Show(Mode shownMode, const Data& collection, std::string tag) {
  // Mode and tag must be stored before the base class shows the collection, because UpdateView and
  // the overrides read them.
  mode = shownMode;
  cacheTag = std::move(tag);
  Show(collection);
}

void CuratedCollectionView::UpdateView(const Data& shown) {
  ShowAll(hideOnCollectionSelection, mode != Mode::SELECT);
  ShowAll(showOnCollectionSelection, mode == Mode::SELECT);
  const bool isComplete = shown && !shown->GetFeaturedCollectibleId().empty();
  for (const Ref<Group>& graphic : semitransparentGraphicsOnInvalid)
    graphic->SetOpacity(isComplete ? 1 : graphicsAlphaOnInvalid);
  FeaturedSetViewBase::UpdateView(shown);
}
}  // namespace Corvid
