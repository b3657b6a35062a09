/*
 * Shows a collection score at once, then waits for the table of percentiles to place it.
 * DisplayMeter ends in one of three states: the failure notice, the meter with the user's top
 * share, or a note that the score is too low to rank.
 */
#include "app/profile/score/CollectionScorePopup.h"

#include <cmath>

#include "app/profile/score/CollectionScorePercentileManager.h"
#include "app/ui/formatting/UIUtility.h"
#include "app/ui/kit/Meter.h"
#include "app/ui/popups/PopupOpening.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(CollectionScorePopup, FIELD(backButton), FIELD(score), FIELD(collectionScoreTooLowText),
          FIELD(percentile), FIELD(cardsInCollection), FIELD(loadingScreenController), FIELD(meterRoot),
          FIELD(collectionScoreTooLow), FIELD(failure), FIELD(meter), FIELD(showOnlyNumbers))

Ref<CollectionScorePopup> PopupManager::InstantiateCollectionScorePopup(double collectionScore,
                                                                        int collectibleCount) {
  return Open<CollectionScorePopup>(collectionScorePopup, collectionScore, collectibleCount);
}

void CollectionScorePopup::OnCreated() {
  Listen(backButton->Clicked, &CollectionScorePopup::Close);
}

void CollectionScorePopup::Initialize(double collectionScore, int collectibleCount) {
  score->SetText(UIUtility::FormatRoundedNumber(collectionScore, 2));
  Forget(DisplayMeter(collectionScore, collectibleCount));
}

Task<> CollectionScorePopup::DisplayMeter(double collectionScore, int collectibleCount) {
  // Both results are hidden before the wait, so neither shows beside the loading screen or the
  // failure notice.
  meterRoot.Show(false);
  collectionScoreTooLow.Show(false);
  loadingScreenController->ShowLoading();
  const auto table = co_await CollectionScorePercentileManager::Instance()->FetchCollectionScorePercentiles();
  loadingScreenController->Hide();
  // Also hides the notice when the table came.
  failure.Show(!table);
  if (!table) co_return;

  // The count of cards is shown for low scores too, so it comes before the choice below.
  ShowNumber(cardsInCollection, "Common/CARDS_IN_COLLECTION", collectibleCount);
  // A score exactly at the minimum still gets the meter.
  if (collectionScore >= MinimumCollectionScore)
    co_return SetPercentile(table->GetPercentile(collectionScore));
  collectionScoreTooLow.Show();
  collectionScoreTooLowText->SetTerm("Common/COLLECTION_SCORE_TOO_LOW", MinimumCollectionScore);
}

// The very best are among the top 1 %, not the top 0 %.
void CollectionScorePopup::SetPercentile(float pctOfTop) {
  meterRoot.Show();
  meter->RunTo(pctOfTop);
  // The label counts from the top while the meter fills from the bottom: 0.95 runs the meter to 95
  // % and shows 5. For 1.0 the rounding gives 0, which is raised to 1.
  ShowNumber(percentile, "ProfileMenu/COLLECTION_SCORE_POPUP_PERCENTILE",
             std::max(1, int(std::lround((1 - pctOfTop) * 100))));
}

void CollectionScorePopup::ShowNumber(const Ref<Text>& label, const char* term, int number) const {
  // With showOnlyNumbers set the label gets the bare number, otherwise the translated term with
  // the number in it.
  showOnlyNumbers ? label->SetText(std::to_string(number)) : label->SetTerm(term, number);
}
}  // namespace Corvid
