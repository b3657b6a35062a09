/*
 * Spreads a rating over a row of fill pictures. SetRating also raises e_SetRatingInt, while
 * SetStars and SetRatingCount only show.
 */
#include "app/ui/widgets/figures/RatingStars.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(RatingStars, FIELD(m_StarFills, "starFills"), FIELD(ratingCount), FIELD(m_NumStars, "numStars"),
          FIELD(e_SetRatingInt, "rated"), METHOD(SetRating))

void RatingStars::OnStarted() {
  // A rating that was shown before the start is kept. Otherwise the default goes through
  // SetRating, so the event is raised for it too.
  if (!m_DidInit) SetRating(DEFAULT_RATING);
}

void RatingStars::SetStars(double rating) {
  m_DidInit = true;
  for (int i = 0; i < std::min(m_NumStars, int(m_StarFills.size())); ++i) {
    // A rating of 3.5 fills the first three stars, half of the fourth, and hides the fill of the
    // fifth.
    const double fill = rating > i ? std::min(rating - i, 1.) : 0;
    m_StarFills[i]->SetFill(fill);
    m_StarFills[i].Show(fill > 0);
  }
}

void RatingStars::SetRating(int rating) {
  SetStars(rating);
  e_SetRatingInt.Raise(rating);
}

void RatingStars::SetRatingCount(double rating, int count) {
  SetStars(rating);
  ratingCount.Try(&Text::SetText, std::to_string(count));
}

void RatingStars::TouchEnable(bool enable) {
  for (const Ref<Button>& button : GetObject()->GetAllBelow<Button>(Inactive::Too))
    button->SetInteractable(enable);
}
}  // namespace Corvid
