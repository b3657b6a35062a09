/*
 * Switches groups of scene objects so that one group out of four matches the view mode and the
 * profile whose collections are listed. It also puts the filter name in its text and passes clicks
 * on the create button on as an event.
 */
#include "app/social/curated/CuratedCollectionsView.h"

#include "app/profile/ProfileManager.h"
#include "app/social/curated/CuratedCollectionView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(CuratedCollectionsView, FIELD(createCollectionButton), FIELD(filterNameText),
          FIELD(showOnViewOwnCollections), FIELD(showOnSelectOwnCollection),
          FIELD(showOnViewOthersCollections), FIELD(showOnViewAllCollection))

void CuratedCollectionsView::OnCreated() {
  Listen(createCollectionButton->Clicked, &CuratedCollectionsView::OnCreate);
}

void CuratedCollectionsView::RefreshObjects(CuratedCollectionViewMode mode, const std::string& profileId) {
  for (const Objects* objects : {&showOnViewOwnCollections, &showOnSelectOwnCollection,
                                 &showOnViewOthersCollections, &showOnViewAllCollection})
    for (const Ref<SceneObject>& object : *objects) object.Show(false);
  // Showing comes after hiding all four groups, so an object that stands in several of them stays
  // visible if the chosen group has it.
  for (const Ref<SceneObject>& object : FindShown(mode, profileId)) object.Show();
}

const CuratedCollectionsView::Objects& CuratedCollectionsView::FindShown(CuratedCollectionViewMode mode,
                                                                         const std::string& profileId) const {
  // Selecting is tested before the profile, so in SELECT mode the profile id has no effect.
  if (mode == CuratedCollectionViewMode::SELECT) return showOnSelectOwnCollection;
  // Tested before the comparison below, so an empty id can't match an empty current id.
  if (profileId.empty()) return showOnViewAllCollection;
  return profileId == ProfileManager::GetCurrentId() ? showOnViewOwnCollections : showOnViewOthersCollections;
}

void CuratedCollectionsView::SetFilterName(const std::string& filterName) {
  filterNameText->SetText(filterName);
}
}  // namespace Corvid
