/*
 * Derives a tab's state from two flags, interactable and highlighted, and from the presses that
 * depressedDetection reports, and raises OnStateChange for the decorations. Init has to come
 * before use, as it sets the title and the callback and connects the button. OnDepress sets a
 * pressed state; ResetState works out the resting one from the flags when the press ends or a flag
 * changes.
 */
#include "app/ui/widgets/tabs/BaseTabItem.h"

#include "app/ui/input/ButtonDepressedDetection.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(BaseTabItem, FIELD(tabButton), FIELD(depressedDetection), FIELD(textObject),
          FIELD(OnStateChange, "onStateChange"), METHOD(DebugStateChange))

void BaseTabItem::OnCreated() {
  if (!depressedDetection) return;
  Listen(depressedDetection->OnDepressed, &BaseTabItem::OnDepress);
  Listen(depressedDetection->OnCancel, &BaseTabItem::ResetState);
  Listen(depressedDetection->onClickOnDeactivatedButton, &BaseTabItem::ResetState);
}

void BaseTabItem::Init(int place, std::string title, Handler<void(int)> callback, bool hidesIfEmpty) {
  index = place;
  text = std::move(title);
  onClick = std::move(callback);
  hideIfEmpty = hidesIfEmpty;
  SetCounter(std::nullopt);
  Listen(tabButton->Clicked, &BaseTabItem::TellClick);
}

// A mouse stays over the tab after its click, so nothing else would end the pressed look.
void BaseTabItem::TellClick() {
  // The callback runs first: if it highlights the tab, the state goes from Depressed straight to
  // Highlighted, with no Interactable in between.
  onClick(index);
  if (myTabState == TabState::Depressed) ResetState();
}

void BaseTabItem::SetState(TabState state) {
  if (std::exchange(myTabState, state) != state) OnStateChange.Raise(state);
}

void BaseTabItem::SetHighLighted(bool state) {
  if (state && !tabButton->IsInteractable()) return;
  isHighLighted = state;
  isInteractable = tabButton->IsInteractable();
  ResetState();
}

void BaseTabItem::SetInteractable(bool state) {
  tabButton->SetInteractable(state);
  isInteractable = state;
  // Disabling ends a pressed look at once, while enabling leaves one alone until the press itself
  // ends.
  if (!state || myTabState == TabState::NotInteractable) ResetState();
}

void BaseTabItem::ResetState() {
  // A disabled tab keeps isHighLighted, so it comes back as Highlighted once it is enabled.
  SetState(!isInteractable ? TabState::NotInteractable
           : isHighLighted ? TabState::Highlighted
                           : TabState::Interactable);
}

void BaseTabItem::OnDepress(bool isButtonInteractable) {
  myTabState = isButtonInteractable ? TabState::Depressed : TabState::DepressedNotInteractable;
  OnStateChange.Raise(myTabState);
}

void BaseTabItem::SetCounter(std::optional<int> counter) {
  // The title "Shop" with 3 gives "Shop (3)"; without a counter the title stands alone, which is
  // how Init first writes it.
  textObject->SetText(counter ? Format("{0} ({1})", text, *counter) : text);
}

void BaseTabItem::ForceClick() {
  tabButton->Clicked.Raise();
}

void BaseTabItem::DebugStateChange() {
  Log(LogLevel::Info, GetObject()->GetName() + " State Changed to : " + EnumName(myTabState), this);
}
}  // namespace Corvid
