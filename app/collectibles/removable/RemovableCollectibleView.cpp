/*
 * Shows one card that can be removed from a list, as a row or as a tile. The base class keeps the
 * model, the creation data and the editing mode, and passes the card to its slot view; the row
 * adds a SetCollectibleView, and the tile a second way to remove. Events go out only when there is
 * a model, and removal also needs editing mode. Show turns editing off, so a list in editing mode
 * must call SetEditing after it.
 */
#include "app/collectibles/removable/RemovableCollectibleView.h"

#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/removable/CollectibleSlotView.h"
#include "app/collectibles/sets/SetCollectibleView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(RemovableCollectibleViewBase, FIELD(collectibleSlotView), FIELD(removeButton))
COMPONENT(RemovableCollectibleView, FIELD(setCollectibleView), BASE(RemovableCollectibleViewBase))
COMPONENT(RemovableCollectibleGridView, BASE(RemovableCollectibleViewBase))

void RemovableCollectibleViewBase::OnCreated() {
  if (Check(collectibleSlotView, "collectibleSlotView"))
    Listen(collectibleSlotView->CollectibleClicked, &RemovableCollectibleViewBase::OnCollectibleClicked);
  if (Check(removeButton, "removeButton"))
    Listen(removeButton->Clicked, &RemovableCollectibleViewBase::OnRemoveSelected);
  // The button stays hidden until SetEditing asks for it.
  removeButton.Show(false);
  // OnCreated is final, so derived classes connect their own parts in OnSetUp, after the shared
  // ones.
  OnSetUp();
}

void RemovableCollectibleViewBase::Show(const Model& model, const CollectibleCreationData& data) {
  Component::Show(true);
  // OnCreated connects the parts and hides the button, so it must have run before they are used
  // below.
  EnsureCreated();
  collectibleModel = model;
  if (model) GetObject()->StandFor(model->GetId());
  // Set before SetEditing, which then finds no difference in the data and doesn't draw the slot;
  // it is drawn once, at the end.
  creationData = data;
  SetEditing(false);
  if (collectibleSlotView) collectibleSlotView->Show(model, data);
}

void RemovableCollectibleViewBase::ShowLoading() {
  Component::Show(true);
  EnsureCreated();
  SetEditing(false);
  collectibleSlotView.Try(&CollectibleSlotView::ShowLoading);
}

void RemovableCollectibleViewBase::SetEditing(bool editing, const CollectibleCreationData& data) {
  // The slot is drawn again only for different data, so the comparison has to come before
  // creationData is overwritten.
  if (data != creationData && collectibleSlotView && collectibleModel)
    collectibleSlotView->Show(collectibleModel, data);
  creationData = data;
  isEditing = editing;
  // When the data include a Remove layer the card brings its own remove control, and the button
  // would be a second one. While editing, the button shows only without that layer; otherwise it
  // is hidden.
  const bool hasOwnRemove = std::ranges::count(data.LayerTypes, CollectibleLayerType::Remove) > 0;
  removeButton.Show(editing && !hasOwnRemove);
}

void RemovableCollectibleViewBase::Hide() {
  collectibleModel = nullptr;
  collectibleSlotView.Try(&CollectibleSlotView::Hide);
  Component::Show(false);
}

void RemovableCollectibleViewBase::OnCollectibleClicked() {
  if (collectibleModel) CollectibleClicked.Raise(this, collectibleModel);
}

void RemovableCollectibleViewBase::OnRemoveSelected() {
  // Hiding the button isn't enough, because the tile sends its overlay's remove click here too.
  if (isEditing && collectibleModel) RemoveSelected.Raise(this, collectibleModel);
}

// ---- A row

void RemovableCollectibleView::OnSetUp() {
  Check(setCollectibleView, "setCollectibleView");
}

void RemovableCollectibleView::Show(const Model& model, const CollectibleCreationData& data) {
  RemovableCollectibleViewBase::Show(model, data);
  // Without a model the row is emptied, so it doesn't keep the details of the card it showed
  // before.
  if (!model) return setCollectibleView.Try(&SetCollectibleView::InitAsEmpty);
  // A click on the details ends in the same handler as a click on the slot, so listeners see one
  // kind of event.
  setCollectibleView.Try(&SetCollectibleView::Init, *model,
                         Handler<void()>(this, &RemovableCollectibleView::OnCollectibleClicked));
}

void RemovableCollectibleView::ShowLoading() {
  RemovableCollectibleViewBase::ShowLoading();
  setCollectibleView.Try(&SetCollectibleView::InitAsLoading);
}

void RemovableCollectibleView::Hide() {
  setCollectibleView.Try(&SetCollectibleView::InitAsEmpty);
  RemovableCollectibleViewBase::Hide();
}

// ---- A tile

void RemovableCollectibleGridView::OnSetUp() {
  // A missing slot has already been reported by OnCreated, so it is only skipped here.
  if (collectibleSlotView)
    Listen(collectibleSlotView->RemoveClicked, &RemovableCollectibleGridView::OnRemoveSelected);
}
}  // namespace Corvid
