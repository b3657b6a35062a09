/*
 * Draws a lineup that is being edited, with the contest's title, the time until its start, the
 * slots and the swaps that are left, and raises events for what the user taps. Show derives all of
 * this anew from the EditableLineup it is given. Between calls the view remembers whether the swap
 * limit is exceeded, in swapLimitExited, along with the popup that says so. OnConfirm reads that
 * flag to choose between the popup and the Confirmed event.
 */
#include "app/contests/lineup/ContestLineupEditorView.h"

#include "app/contests/info/ContestInfoView.h"
#include "app/contests/info/ContestTitleView.h"
#include "app/contests/lineup/ContestLineupSlotsView.h"
#include "app/core/text/TermLookup.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupPanel.h"
#include "app/ui/widgets/figures/TimeoutView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Scrolling.h"

namespace Corvid {
COMPONENT(ContestLineupEditorView, BASE(LoadableView), FIELD(contestTitleView), FIELD(timeoutView),
          FIELD(startCaption), FIELD(contestLineupSlotsView), FIELD(confirmButton), FIELD(clearButton),
          FIELD(swapCountText), FIELD(swapCountCaption), FIELD(swapCountTextTemplate),
          FIELD(swapCountInitializationTextTemplate), FIELD(swapCountBeforeStartTextTemplate),
          FIELD(noSwapLimitText), FIELD(quickPlaySwapCountText))

void ContestLineupEditorView::OnCreated() {
  Check(swapCountText, "swapCountText");
  Check(swapCountCaption, "swapCountCaption");
  if (Check(confirmButton, "confirmButton"))
    Listen(confirmButton->Clicked, &ContestLineupEditorView::OnConfirm);
  if (Check(clearButton, "clearButton")) Listen(clearButton->Clicked, &ContestLineupEditorView::OnClear);
  if (!Check(contestLineupSlotsView, "contestLineupSlotsView")) return;
  Listen(contestLineupSlotsView->SlotSelected, &ContestLineupEditorView::OnSlotSelected);
  Listen(contestLineupSlotsView->SlotClearClicked, &ContestLineupEditorView::OnSlotClearClicked);
  Listen(contestLineupSlotsView->CardClicked, &ContestLineupEditorView::OnCardClicked);
}

// ---- The lineup

static ContestLineupSlotsViewState GetLineupState(const IJoinedContestDetailedInfo& contest,
                                                  std::optional<int> swapCount) {
  using enum ContestLineupSlotsViewState;
  const IContestInfo& definition = *contest.ContestDefinition;
  // Quick play doesn't go by the swap count: there, only whether the lineup is editable decides.
  if (definition.GetCardsSwappingType() == ContestCardsSwappingType::QUICKPLAY)
    return contest.IsLineupEditable() ? EDITABLE : UNSELECTABLE;
  // No count means that swaps are unlimited.
  if (!swapCount || *swapCount > 0) return EDITABLE;
  // Reached with a count of 0 or less. With a CardSwapLimit of 3 and a CardSwapCount of 1, filled
  // slots can still be cleared; with a CardSwapCount of 3 nothing can be touched. The dereference
  // relies on CardSwapLimit being set whenever there is a remaining count.
  return definition.CardSwapCount < *definition.CardSwapLimit ? CLEARABLE : UNSELECTABLE;
}

// Once a quick-play contest has begun, the slots that are filled stay as they are.
static std::vector<int> FindLockedSlots(const IJoinedContestDetailedInfo& contest) {
  const IContestInfo& definition = *contest.ContestDefinition;
  std::vector<int> locked;
  if (!definition.IsStarted() || definition.GetCardsSwappingType() != ContestCardsSwappingType::QUICKPLAY)
    return locked;
  // Goes by the slots of the contest's data, while Show draws those of the edited lineup.
  for (const IContestSlotInfo& slot : contest.LineupSlots)
    if (slot.IsAssigned()) locked.push_back(slot.Id);
  return locked;
}

void ContestLineupEditorView::Show(const EditableLineup& lineup, std::optional<int> selectedSlot) {
  const IJoinedContestDetailedInfo& contest = lineup.GetContest();
  const std::optional<int> swapCount = lineup.GetRemainingSwapCount();
  ShowContent();
  if (contestTitleView) contestTitleView->Show(contest.ContestDefinition);
  ShowContestStart(timeoutView, *contest.ContestDefinition);
  startCaption.Show(!contest.ContestDefinition->IsStarted());
  if (contestLineupSlotsView)
    contestLineupSlotsView->Show(lineup.GetSlots(), GetLineupState(contest, swapCount), selectedSlot,
                                 FindLockedSlots(contest));
  ShowSwapCount(contest, swapCount);
  // No limit counts as 0 and is therefore never exceeded; 0 left is still within the limit, and -1
  // is the first value beyond it.
  ShowSwapLimit(swapCount.value_or(0) < 0);
  // The button stays active when too many swaps are used, because pressing it then brings the
  // popup back.
  if (confirmButton)
    confirmButton->SetInteractable(lineup.GetChangedSlotCount() > 0 && contest.IsLineupEditable());
  // Clearing the whole lineup at once is offered only in contests without a swap limit.
  clearButton.Show(!contest.ContestDefinition->CardSwapLimit);
  if (clearButton) clearButton->SetInteractable(!lineup.IsEmpty());
}

void ContestLineupEditorView::BringIntoView(int slotIndex) {
  if (!contestLineupSlotsView) return;
  if (const auto slot = contestLineupSlotsView->GetView(slotIndex)) ScrollIntoView(slot->GetObject());
}

void ContestLineupEditorView::Hide() {
  contestLineupSlotsView.Try(&ContestLineupSlotsView::Hide);
  // Closes the popup, which would otherwise stay over the next screen, and resets the flag, so the
  // next Show of a lineup beyond the limit tells the user again.
  ShowSwapLimit(false);
  LoadableView::Hide();
}

// ---- The swaps

void ContestLineupEditorView::ShowSwapCount(const IJoinedContestDetailedInfo& contest,
                                            std::optional<int> swapCount) {
  const IContestInfo& definition = *contest.ContestDefinition;
  const bool isQuickPlay = definition.GetCardsSwappingType() == ContestCardsSwappingType::QUICKPLAY;
  // The first case that fits wins. With 2 swaps left the number shown is 2, but the caption
  // differs: one wording before the start, another after it while the contest isn't charged, and
  // the plain one otherwise. Without a count the plain wording stays.
  const std::string* wording = &swapCountTextTemplate;
  if (swapCount && !definition.IsStarted())
    wording = &swapCountBeforeStartTextTemplate;
  else if (swapCount && !contest.IsCharged())
    wording = &swapCountInitializationTextTemplate;
  swapCountCaption.Try(&Text::SetText, TermLookup::Get(*wording));
  swapCountText.Try(&Text::SetText, isQuickPlay ? TermLookup::Get(quickPlaySwapCountText)
                                    : swapCount ? std::to_string(*swapCount)
                                                : TermLookup::Get(noSwapLimitText));
}

// The user hears of the limit on swaps when it is passed, and again on trying to confirm nevertheless.
void ContestLineupEditorView::ShowSwapLimit(bool isExceeded) {
  // Only a change of the flag opens or closes the popup. With 1, -1, -2 and 0 swaps left in turn,
  // it opens at -1, is left alone at -2 and closes at 0. A popup the user has closed thus doesn't
  // return with every redraw.
  if (std::exchange(swapLimitExited, isExceeded) == isExceeded) return;
  isExceeded ? ShowSwapLimitError() : HideSwapLimitError();
}

void ContestLineupEditorView::ShowSwapLimitError() {
  // While a popup is still there, no second one is laid over it.
  if (!swapLimitErrorPopupPanel)
    swapLimitErrorPopupPanel = PopupManager::Instance()->Instantiate(
        TermLookup::Get("Contests/MSG_REDUCE_YOUR_CHANGES"), TermLookup::Get("Contests/SWAP_LIMIT_EXCEEDED"));
}

void ContestLineupEditorView::HideSwapLimitError() {
  swapLimitErrorPopupPanel.Destroy();
}

void ContestLineupEditorView::OnConfirm() {
  swapLimitExited ? ShowSwapLimitError() : Confirmed.Raise();
}
}  // namespace Corvid
