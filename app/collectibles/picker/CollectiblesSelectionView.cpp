/*
 * Shows the count and turns button clicks into events, without acting on them itself. Which
 * buttons can be seen depends on the mode and on two flags from Show; which can be pressed is set
 * apart from that, through the setters.
 */
#include "app/collectibles/picker/CollectiblesSelectionView.h"

#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(CollectiblesSelectionView, FIELD(selectionText), FIELD(selectedCountText), FIELD(autoSelectText),
          FIELD(autoSelectButton), FIELD(cancelButton), FIELD(acceptButton), FIELD(backButton),
          FIELD(previewButton), FIELD(editButton), FIELD(editingSelectionText), FIELD(previewSelectionText),
          FIELD(objectsToHideOnPreview))

void CollectiblesSelectionView::OnCreated() {
  using Self = CollectiblesSelectionView;
  // A button that isn't set is left out, and the others still work.
  const auto wire = [this](const Ref<Button>& button, const char* field, void (Self::*action)()) {
    if (Check(button, field)) Listen(button->Clicked, action);
  };
  wire(autoSelectButton, "autoSelectButton", &Self::OnAutoSelect);
  wire(cancelButton, "cancelButton", &Self::OnCancel);
  wire(acceptButton, "acceptButton", &Self::OnAccept);
  // Back raises the same event as cancel, so leaving the editing bar can ask the user too.
  wire(backButton, "backButton", &Self::OnCancel);
  wire(previewButton, "previewButton", &Self::OnPreview);
  wire(editButton, "editButton", &Self::OnEdit);
}

void CollectiblesSelectionView::Show(Mode mode, bool allowAutoSelect, bool showEditingCount) {
  Show(true);
  // Both flags have to be set before SwitchMode, which reads them.
  allowAutoSelection = allowAutoSelect;
  showEditingSelectionCounter = showEditingCount;
  SetSelection(0, {});
  SetAcceptEnabled(false);
  SetAutoSelectEnabled(false);
  SwitchMode(mode);
}

void CollectiblesSelectionView::SwitchMode(Mode mode) {
  // EDITING has back and preview, NO_PREVIEW has cancel and accept, and PREVIEW has those two and
  // edit.
  const bool isEditing = mode == Mode::EDITING, isPreview = mode == Mode::PREVIEW;
  autoSelectButton.Show(allowAutoSelection && !isPreview);
  cancelButton.Show(!isEditing);
  acceptButton.Show(!isEditing);
  backButton.Show(isEditing);
  previewButton.Show(isEditing);
  editButton.Show(isPreview);
  // The count can be turned off for editing, but the preview still has it.
  selectionText.Show(showEditingSelectionCounter || isPreview);
  selectedCountText.Show(showEditingSelectionCounter || isPreview);
  if (selectionText) selectionText->SetTerm(isPreview ? previewSelectionText : editingSelectionText);
  for (const Ref<SceneObject>& object : objectsToHideOnPreview) object.Show(!isPreview);
}

void CollectiblesSelectionView::SetSelection(int count, std::optional<int> maxCount) {
  // 5 chosen of at most 9 reads 5/9; without a limit it reads 5.
  if (selectedCountText)
    selectedCountText->SetText(maxCount ? Format("{0}/{1}", count, *maxCount) : std::to_string(count));
  if (autoSelectText) autoSelectText->SetTerm(count > 0 ? "Crafting/Deselect" : "Crafting/Auto Select");
}

// The preview button follows the same condition, since the preview is where an edited choice is
// accepted.
void CollectiblesSelectionView::SetAcceptEnabled(bool enabled) {
  acceptButton.Try(&Button::SetInteractable, enabled);
  previewButton.Try(&Button::SetInteractable, enabled);
}

void CollectiblesSelectionView::SetAutoSelectEnabled(bool enabled) {
  autoSelectButton.Try(&Button::SetInteractable, enabled);
}
}  // namespace Corvid
