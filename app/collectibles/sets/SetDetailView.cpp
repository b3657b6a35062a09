#include "app/collectibles/sets/SetDetailView.h"

#include "app/collectibles/sets/SetView.h"
#include "app/ui/widgets/figures/ComplexMeter.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(SetDetailView, FIELD(setView), FIELD(completionMeter), FIELD(completionMeterRoot), FIELD(listTitle),
          FIELD(backButton), FIELD(backButtonText))

void SetDetailView::OnCreated() {
  Listen(backButton->Clicked, &SetDetailView::GoBack);
}

void SetDetailView::SetSet(const SetModel& set) {
  setView->Initialize(set);
}

void SetDetailView::SetDescriptionVisible(bool visible) {
  setView->SetDescriptionVisible(visible);
}

void SetDetailView::SetHeaderVisible(bool visible) {
  setView.Show(visible);
}

void SetDetailView::SetListTitle(std::string term) {
  listTitle->SetTerm(std::move(term));
}

void SetDetailView::SetBackButton(Handler<void()> callback, std::string term) {
  onBack = std::move(callback);
  backButton.Show();
  if (backButtonText) backButtonText->SetTerm(std::move(term));
}

void SetDetailView::HideBackButton() {
  onBack = {};
  backButton.Show(false);
}

void SetDetailView::SetCompletionMeterVisibility(bool visible) {
  completionMeter.Show(visible);
}

void SetDetailView::SetCompletionMeterLoading() {
  completionMeter.Show();
  completionMeterRoot.Show(false);
}

void SetDetailView::SetCompletionMeter(int current, int total) {
  completionMeterRoot.Show();
  completionMeter->SetProgress(current, total, "", "Sets/PERCENT_COMPLETE");
}
}  // namespace Corvid
