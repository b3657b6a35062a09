/*
 * Turns a click on the skip button into a question, and a confirmed answer into a
 * GuideSkipRequestedEvent on the global dispatcher. Nothing here ends the guide itself; that is
 * left to those who listen for the event. Two other global events, for the start and the
 * completion of a redemption celebration, hide the button and show it again.
 */
#include "app/ui/widgets/SkipButtonController.h"

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/text/TermLookup.h"
#include "app/rewards/RedemptionEvents.h"
#include "app/ui/popups/Ask.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(SkipButtonController, FIELD(skipButtonPanel), FIELD(skipButton))

void SkipButtonController::OnStarted() {
  Listen(skipButton->Clicked, &SkipButtonController::HandleSkipPressed);
  Listen(GlobalEventDispatcher::Of<RedemptionCelebrationStartedEvent>(), &SkipButtonController::StepAside);
  Listen(GlobalEventDispatcher::Of<RedemptionCelebrationCompletedEvent>(), &SkipButtonController::ComeBack);
}

Task<> SkipButtonController::HandleSkipPressed() {
  const PopupAnswer answer = co_await Ask(PopupData{.message = TermLookup::Get("FTUE/SKIP_CONFIRM"),
                                                    .confirmText = TermLookup::Get("Common/Yes"),
                                                    .cancelText = TermLookup::Get("Common/No")});
  // Any answer but Confirmed sends nothing.
  if (answer == PopupAnswer::Confirmed) SendSkipEvent();
}

void SkipButtonController::SendSkipEvent() {
  GlobalEventDispatcher::Dispatch(GuideSkipRequestedEvent{});
}

// Keeps no count of its calls, so the last one decides: a single ComeBack shows the button however
// often it was hidden before.
void SkipButtonController::ToggleGuideSkipButtonVisible(bool enable) {
  (skipButtonPanel ? skipButtonPanel : skipButton->GetObject()).Show(enable);
}
}  // namespace Corvid
