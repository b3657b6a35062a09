/*
 * Runs rows of numbered buttons of which one looks chosen. Init sizes the row, numbers the buttons
 * and marks the starting one. A click travels from the button to its item, which raises its
 * zero-based id, and on to the row, which raises its own event and then moves the mark. The row
 * for tiers builds on this, adding each tier's status and choosing between a centred and a
 * scrolling layout.
 */
#include "app/campaigns/tiers/RadioButtons.h"

#include "app/ui/widgets/figures/RoosterItem.h"
#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollArea.h"

namespace Corvid {
COMPONENT(RadioButtonItemBase, FIELD(tierButton), FIELD(buttonText), FIELD(badge))
COMPONENT(ObjectiveRadioButtonItem, FIELD(buttonBackground), FIELD(activatedColor), FIELD(deactivatedColor),
          BASE(RadioButtonItemBase))
COMPONENT(TierRadioButtonItem, FIELD(lockIcon), FIELD(completedIcon), FIELD(inProgressGlow),
          FIELD(chosenMark), FIELD(label), FIELD(textActivatedColor), FIELD(textDeactivatedColor),
          BASE(RadioButtonItemBase))
COMPONENT(RadioButtonController, FIELD(radioButtonTemplate), FIELD(attachPoint), FIELD(textTemplate))
COMPONENT(TierButtonController, FIELD(scrollRect), FIELD(centeredTierButtonsAttach),
          BASE(RadioButtonController))

// ---- Buttons

void RadioButtonItemBase::OnCreated() {
  Listen(tierButton->Clicked, &RadioButtonItemBase::OnTierButtonSelected);
}

void RadioButtonItemBase::Number(int id, const std::string& text) {
  buttonId = id;
  buttonText->SetText(text);
}

void RadioButtonItemBase::SetBadge(int count) {
  // The badge may be unset, hence the call through Try.
  badge.Try(&RoosterItem::SetRoosterCount, count);
}

void ObjectiveRadioButtonItem::ActivateRadioButton() {
  buttonBackground->SetColor(activatedColor);
}

void ObjectiveRadioButtonItem::DeactivateRadioButton() {
  buttonBackground->SetColor(deactivatedColor);
}

void TierRadioButtonItem::SetButtonStatus(TierStatus status) {
  // At most one of the three is visible; a status such as Incomplete shows none of them.
  completedIcon.Show(status == TierStatus::Claimed);
  lockIcon.Show(status == TierStatus::Locked);
  inProgressGlow.Show(status == TierStatus::InProgress);
}

void TierRadioButtonItem::SetLook(bool isChosen) {
  chosenMark.Show(isChosen);
  label->SetColor(isChosen ? textActivatedColor : textDeactivatedColor);
}

// ---- Rows

void RadioButtonController::OnCreated() {
  radioButtons = TemplateList<RadioButtonItemBase>(radioButtonTemplate, attachPoint);
}

void RadioButtonController::Init(int count, int startingIndex) {
  // The list of buttons is made in OnCreated, and Init may be called before that has run.
  EnsureCreated();
  radioButtons.Resize(count, [&](const Ref<RadioButtonItemBase>& button, int index) {
    // Ids count from 0 and texts from 1: the first button reports 0 and is labelled with 1.
    button->Number(index, Format(textTemplate, index + 1));
    Listen(button->RadioButtonSelected, &RadioButtonController::OnRadioButtonSelected);
  });
  SetButtonStates(startingIndex);
}

// An index outside the row matches no button and leaves them all deactivated.
void RadioButtonController::SetButtonStates(int index) {
  for (int i = 0; const Ref<RadioButtonItemBase>& button : GetButtons())
    if (i++ == index)
      button->ActivateRadioButton();
    else
      button->DeactivateRadioButton();
}

void RadioButtonController::OnRadioButtonSelected(int index) {
  // Listeners hear of the choice before the look changes. If one of them sets up the row again,
  // the clicked index is still marked afterwards.
  RadioButtonSelected.Raise(index);
  SetButtonStates(index);
}

void TierButtonController::Init(const std::vector<JourneyModel::Tier>& tiers, int startingIndex) {
  constexpr size_t MOST_CENTERED = 3;
  RadioButtonController::Init(int(tiers.size()), startingIndex);
  const bool isCentered = tiers.size() <= MOST_CENTERED;
  scrollRect.Show(!isCentered);
  centeredTierButtonsAttach.Show(isCentered);
  for (size_t i = 0; i < GetButtons().size(); ++i) {
    const Ref<RadioButtonItemBase>& button = GetButtons()[i];
    // The template must carry a TierRadioButtonItem, since the result of Get is used unchecked.
    if (i < tiers.size()) button->GetObject()->Get<TierRadioButtonItem>()->SetButtonStatus(tiers[i]->Status);
    // The parent is set on every Init because the number of tiers may have crossed the limit since
    // the last one: three are centred, four scroll.
    button->GetObject()->SetParent(isCentered ? centeredTierButtonsAttach : scrollRect->Content->GetObject(),
                                   Keep::Local);
  }
  if (!isCentered) SnapToButton(startingIndex);
}

// The button moves as far to the left as the row allows.
void TierButtonController::SnapToButton(int index) {
  const double hidden =
      scrollRect->Content->GetWidth() - scrollRect->GetObject()->Get<Rectangle>()->GetWidth();
  scrollRect->Halt();
  // The position is a share of the hidden width. With 672 hidden, index 2 gives 2 * 168 / 672 =
  // 0.5; with 200 hidden it would be 1.68 and is held at 1. A row that fits stays at 0, which also
  // avoids dividing by zero.
  scrollRect->SetAt({hidden > 0 ? Clamp(index * TIER_BUTTON_WIDTH / hidden, 0.0, 1.0) : 0, 1});
}
}  // namespace Corvid
