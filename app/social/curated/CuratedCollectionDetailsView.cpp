/*
 * Keeps the controls of a collection's head in step with three things: the collection being shown,
 * whether it is being edited and whether it has unsaved changes. Show, SetEditing and the menu are
 * the ways in, and UpdateControls works out buttons and groups afresh from that state, so no other
 * method has to know what was visible before. Loading is covered by a screen that goes away with
 * the first collection and comes back only after Hide.
 */
#include "app/social/curated/CuratedCollectionDetailsView.h"

#include "app/core/text/TermLookup.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/choosers/MenuPopup.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "app/ui/widgets/figures/ComplexMeter.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
RECORD(CuratedCollectionDetailsView::ButtonInfo, FIELD(Icon, "icon"), FIELD(Text, "text"))
COMPONENT(CuratedCollectionDetailsView, BASE(FeaturedSetViewBase<ICollectionDetailedInfo>),
          FIELD(changeFeaturedCollectibleButton), FIELD(renameButton), FIELD(applyButton),
          FIELD(discardButton), FIELD(showMenuButton), FIELD(duplicateButton), FIELD(addCollectibleButtons),
          FIELD(progressMeter), FIELD(loadingScreen), FIELD(objectsToShowIfEmpty),
          FIELD(objectsToShowIfHasCollectibles), FIELD(objectsToShowOnEditing), FIELD(objectsToHideOnEditing),
          FIELD(editButtonInfo), FIELD(duplicateButtonInfo), FIELD(deleteButtonInfo))

void CuratedCollectionDetailsView::OnSetUp() {
  FeaturedSetViewBase::OnSetUp();
  for (const Ref<Button>& button : addCollectibleButtons)
    Listen(button->Clicked, &CuratedCollectionDetailsView::OnAdd);
  Listen(changeFeaturedCollectibleButton->Clicked, &CuratedCollectionDetailsView::OnChangeFeatured);
  Listen(renameButton->Clicked, &CuratedCollectionDetailsView::OnRename);
  Listen(applyButton->Clicked, &CuratedCollectionDetailsView::OnApply);
  Listen(discardButton->Clicked, &CuratedCollectionDetailsView::OnDiscard);
  Listen(showMenuButton->Clicked, &CuratedCollectionDetailsView::OnShowMenuSelected);
  Listen(duplicateButton->Clicked, &CuratedCollectionDetailsView::OnDuplicate);
  UpdateControls();
}

// ---- Showing

void CuratedCollectionDetailsView::Show(const Data& collection, bool hasUnsavedChanges, std::string tag) {
  // Both are stored before the base gets the collection, because the update reads them:
  // UpdateControls takes hasChanges and GetCacheTag returns cacheTag.
  hasChanges = hasUnsavedChanges;
  cacheTag = std::move(tag);
  Show(collection);
}

void CuratedCollectionDetailsView::UpdateView(const Data& collection) {
  loadingScreen->Hide();
  // From here until Hide, ShowLoading returns at once, so a reload doesn't cover the collection.
  shown = true;
  ShowProgress(collection);
  UpdateControls();
  FeaturedSetViewBase::UpdateView(collection);
}

void CuratedCollectionDetailsView::ShowProgress(const Data& collection) const {
  const int owned = collection ? collection->GetOwnedCount() : 0;
  const int total = collection ? collection->GetTotalCount() : 0;
  progressMeter->SetCount(owned, total);
  // An empty or missing collection counts as 0 instead of dividing by zero; 3 owned of 12 gives
  // 0.25.
  progressMeter->SetPercentComplete(total > 0 ? double(owned) / total : 0);
}

void CuratedCollectionDetailsView::SetEditing(bool editing) {
  isEditing = editing;
  UpdateControls();
  // IsLikeButtonInteractable depends on isEditing, so the button has to be refreshed too.
  UpdateLikeButton(GetData());
}

void CuratedCollectionDetailsView::UpdateControls() {
  const bool hasFeatured = GetData() && !GetData()->GetFeaturedCollectibleId().empty();
  changeFeaturedCollectibleButton.Show(isEditing && hasFeatured);
  renameButton.Show(isEditing);
  // hasChanges is set only by the Show with three arguments, so a change must come through there
  // before Apply can be pressed.
  applyButton->SetInteractable(isEditing && hasChanges);
  showMenuButton->SetInteractable(!isEditing);
  duplicateButton->SetInteractable(!isEditing && HasCards());
  // Without a collection neither this group nor the next one shows, since HasCards is false then
  // as well.
  ShowAll(objectsToShowIfEmpty, GetData() && !HasCards());
  ShowAll(objectsToShowIfHasCollectibles, HasCards());
  ShowAll(objectsToShowOnEditing, isEditing);
  ShowAll(objectsToHideOnEditing, !isEditing);
}

void CuratedCollectionDetailsView::ShowLoading(const std::string& profileId) {
  if (shown) return;
  RefreshProfileObjects(profileId);
  likeButton->Hide();
  loadingScreen->ShowDefault();
}

void CuratedCollectionDetailsView::Hide() {
  // Cleared so that the next ShowLoading shows its screen again.
  shown = false;
  SetEditing(false);
  CloseMenu();
  FeaturedSetViewBase::Hide();
}

// ---- The menu

void CuratedCollectionDetailsView::OnShowMenuSelected() {
  const auto entry = [](const ButtonInfo& info, bool isEnabled) {
    return MenuButtonData{info.Icon, TermLookup::Get(info.Text), isEnabled};
  };
  menuPopup = PopupManager::Instance()->InstantiateMenuPopup(
      {entry(editButtonInfo, true), entry(duplicateButtonInfo, HasCards()), entry(deleteButtonInfo, true)},
      [self = Ref(this)](int index) { self.Try(&CuratedCollectionDetailsView::OnMenuChosen, index); }, {});
}

void CuratedCollectionDetailsView::OnMenuChosen(int index) {
  CloseMenu();
  // The order must match the entries in OnShowMenuSelected: 0 edits, 1 duplicates, 2 deletes.
  Engine::Event<>* const events[] = {&EditSelected, &DuplicateSelected, &DeleteSelected};
  events[index]->Raise();
}

void CuratedCollectionDetailsView::CloseMenu() {
  if (menuPopup) menuPopup->Close();
  menuPopup = nullptr;
}
}  // namespace Corvid
