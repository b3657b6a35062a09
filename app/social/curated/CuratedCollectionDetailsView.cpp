#include "app/social/curated/CuratedCollectionDetailsView.h"

#include "app/core/text/TermLookup.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/choosers/MenuPopup.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "app/ui/widgets/figures/ComplexMeter.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
using DetailsView = CuratedCollectionDetailsView;

RECORD(DetailsView::ButtonInfo, FIELD(Icon, "icon"), FIELD(Text, "text"))
COMPONENT(CuratedCollectionDetailsView, BASE(FeaturedSetViewBase<ICollectionDetailedInfo>),
          FIELD(changeFeaturedCollectibleButton), FIELD(renameButton), FIELD(applyButton),
          FIELD(discardButton), FIELD(showMenuButton), FIELD(duplicateButton), FIELD(addCollectibleButtons),
          FIELD(progressMeter), FIELD(loadingScreen), FIELD(objectsToShowIfEmpty),
          FIELD(objectsToShowIfHasCollectibles), FIELD(objectsToShowOnEditing), FIELD(objectsToHideOnEditing),
          FIELD(editButtonInfo), FIELD(duplicateButtonInfo), FIELD(deleteButtonInfo))

void DetailsView::OnSetUp() {
  FeaturedSetViewBase::OnSetUp();
  for (const Ref<Button>& button : addCollectibleButtons) Listen(button->Clicked, &DetailsView::OnAdd);
  Listen(changeFeaturedCollectibleButton->Clicked, &DetailsView::OnChangeFeatured);
  Listen(renameButton->Clicked, &DetailsView::OnRename);
  Listen(applyButton->Clicked, &DetailsView::OnApply);
  Listen(discardButton->Clicked, &DetailsView::OnDiscard);
  Listen(showMenuButton->Clicked, &DetailsView::OnShowMenuSelected);
  Listen(duplicateButton->Clicked, &DetailsView::OnDuplicate);
  UpdateControls();
}

// ---- Showing

void DetailsView::Show(const Data& collection, bool hasUnsavedChanges, std::string tag) {
  hasChanges = hasUnsavedChanges;
  cacheTag = std::move(tag);
  Show(collection);
}

void DetailsView::UpdateView(const Data& collection) {
  loadingScreen->Hide();
  shown = true;
  ShowProgress(collection);
  UpdateControls();
  FeaturedSetViewBase::UpdateView(collection);
}

void DetailsView::ShowProgress(const Data& collection) const {
  const int owned = collection ? collection->GetOwnedCount() : 0;
  const int total = collection ? collection->GetTotalCount() : 0;
  progressMeter->SetCount(owned, total);
  progressMeter->SetPercentComplete(total > 0 ? double(owned) / total : 0);
}

void DetailsView::SetEditing(bool editing) {
  isEditing = editing;
  UpdateControls();
  UpdateLikeButton(GetData());
}

void DetailsView::UpdateControls() {
  const bool hasFeatured = GetData() && !GetData()->GetFeaturedCollectibleId().empty();
  changeFeaturedCollectibleButton.Show(isEditing && hasFeatured);
  renameButton.Show(isEditing);
  applyButton->SetInteractable(isEditing && hasChanges);
  showMenuButton->SetInteractable(!isEditing);
  duplicateButton->SetInteractable(!isEditing && HasCards());
  ShowAll(objectsToShowIfEmpty, GetData() && !HasCards());
  ShowAll(objectsToShowIfHasCollectibles, HasCards());
  ShowAll(objectsToShowOnEditing, isEditing);
  ShowAll(objectsToHideOnEditing, !isEditing);
}

void DetailsView::ShowLoading(const std::string& profileId) {
  if (shown) return;
  RefreshProfileObjects(profileId);
  likeButton->Hide();
  loadingScreen->ShowDefault();
}

void DetailsView::Hide() {
  shown = false;
  SetEditing(false);
  CloseMenu();
  FeaturedSetViewBase::Hide();
}

// ---- The menu

void DetailsView::OnShowMenuSelected() {
  const auto entry = [](const ButtonInfo& info, bool isEnabled) {
    return MenuButtonData{info.Icon, TermLookup::Get(info.Text), isEnabled};
  };
  menuPopup = PopupManager::Instance()->InstantiateMenuPopup(
      {entry(editButtonInfo, true), entry(duplicateButtonInfo, HasCards()), entry(deleteButtonInfo, true)},
      [self = Ref(this)](int index) { self.Try(&DetailsView::OnMenuChosen, index); }, {});
}

void DetailsView::OnMenuChosen(int index) {
  CloseMenu();
  Engine::Event<>* const events[] = {&EditSelected, &DuplicateSelected, &DeleteSelected};
  events[index]->Raise();
}

void DetailsView::CloseMenu() {
  if (menuPopup) menuPopup->Close();
  menuPopup = nullptr;
}
}  // namespace Corvid
