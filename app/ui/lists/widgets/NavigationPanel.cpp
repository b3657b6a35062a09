/*
 * Passes button clicks outward in two steps: the view turns them into its own events, and the
 * controller raises events of the same names, so users of the panel need only the controller.
 * Calls go the other way, from the controller to the view, which sets the texts, dots and colours.
 * Neither keeps the current page or count, so the caller has to set both.
 */
#include "app/ui/lists/widgets/NavigationPanel.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(NavigationPanelView, FIELD(nextButton), FIELD(backButton), FIELD(closeButton),
          FIELD(nextButtonArrow), FIELD(nextButtonText), FIELD(indicators), FIELD(backButtonText),
          FIELD(inactiveColor), FIELD(activeColor))
COMPONENT(NavigationPanelController, FIELD(navigationPanelView))

void NavigationPanelView::OnCreated() {
  nextButton->Clicked.Add(this, [this] { Next.Raise(); });
  backButton->Clicked.Add(this, [this] { Back.Raise(); });
  closeButton->Clicked.Add(this, [this] { Close.Raise(); });
}

// The text object may be unset, and the call then changes nothing.
void NavigationPanelView::SetBackButtonText(std::string text) {
  if (backButtonText) backButtonText->SetText(std::move(text));
}

void NavigationPanelView::SetDotCount(int count) {
  // Switches the parent of each dot and not the dot, so the count and the current page don't
  // disturb each other. With 5 dots and a count of 3, the parents of dots 0 to 2 are shown.
  for (int at = 0; const Ref<SceneObject>& dot : indicators) dot->GetParent().Show(at++ < count);
}

void NavigationPanelView::ShowDotAtIndex(int index) {
  // An index outside the list, such as -1, hides all the dots.
  for (int at = 0; const Ref<SceneObject>& dot : indicators) dot.Show(at++ == index);
}

void NavigationPanelView::SetNextClickable(bool clickable) {
  // The colour is set by hand on the arrow and the text, to match whether the button can be
  // pressed.
  const Color color = clickable ? activeColor : inactiveColor;
  nextButton->SetInteractable(clickable);
  nextButtonArrow.Try(&Picture::SetColor, color);
  nextButtonText.Try(&Text::SetColor, color);
}

void NavigationPanelController::OnCreated() {
  navigationPanelView->Next.Add(this, [this] { Next.Raise(); });
  navigationPanelView->Back.Add(this, [this] { Back.Raise(); });
  navigationPanelView->Close.Add(this, [this] { Close.Raise(); });
}

void NavigationPanelController::SetBackButtonText(std::string text) {
  Show(true);
  navigationPanelView->SetBackButtonText(std::move(text));
}

void NavigationPanelController::SetDotCount(int count) {
  navigationPanelView->SetDotCount(count);
}

void NavigationPanelController::ShowDotAtIndex(int index) {
  Show(true);
  navigationPanelView->ShowDotAtIndex(index);
}

void NavigationPanelController::HandleNextButtonEnabledLogic(bool clickable) {
  navigationPanelView->SetNextClickable(clickable);
}
}  // namespace Corvid
