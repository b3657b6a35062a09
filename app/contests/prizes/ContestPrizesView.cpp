/*
 * Turns prizes, each stored under the last place that wins it, into rows with a range of places.
 * ContestPrizesView makes as many rows as there are prizes, works out the ranges once and gives
 * each row its range and prize. The row then picks a text form for the range and shows the
 * description and reward, if there are any.
 */
#include "app/contests/prizes/ContestPrizesView.h"

#include "app/contests/prizes/ContestRewardView.h"
#include "app/core/text/TermLookup.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(ContestPrizeView, FIELD(noPrizeMark), FIELD(descriptionText), FIELD(ranksText), FIELD(rankTemplate),
          FIELD(ranksTemplate), FIELD(marginalRanksTemplate), FIELD(rewardView))
COMPONENT(ContestPrizesView, FIELD(marginalMaxPrizeRank), BASE(BaseLoadablePooledView))

std::vector<PlaceRange> GetPlaceRanges(const ContestPrizes& prizes, int marginalMaxPrizeRank) {
  std::vector<PlaceRange> ranges;
  for (const auto& [lastPlace, prize] : prizes) {
    // Each range starts right after the one before, so the prizes must come in rising order of
    // last place. Last places 1, 3 and 10 give 1 to 1, 2 to 3 and 4 to 10.
    const int from = ranges.empty() ? 1 : ranges.back().To + 1;
    // Keeps a range from ending before it starts: a first prize with last place 0 becomes 1 to 1.
    ranges.push_back({from, std::max(from, lastPlace)});
  }
  if (!ranges.empty() && marginalMaxPrizeRank >= 1 && ranges.back().To >= marginalMaxPrizeRank)
    ranges.back().To = PlaceRange::OPEN_END;
  return ranges;
}

void ContestPrizesView::Show(const ContestPrizes& prizes) {
  // The rows must exist before GetView is called for them below.
  Show(int(prizes.size()));
  const std::vector<PlaceRange> ranges = GetPlaceRanges(prizes, marginalMaxPrizeRank);
  int row = 0;
  for (const auto& [lastPlace, prize] : prizes) {
    GetView(row)->Show(ranges[size_t(row)], prize);
    ++row;
  }
}

void ContestPrizeView::OnCreated() {
  Check(noPrizeMark, "noPrizeMark");
  Check(descriptionText, "descriptionText");
  Check(ranksText, "ranksText");
  Check(rewardView, "rewardView");
}

void ContestPrizeView::Show(PlaceRange places, const IContestPrizeInfo& prize) {
  Component::Show(true);
  ranksText.Try(&Text::SetText, GetRanksText(places));
  descriptionText.Try(&Text::SetText, prize.Description);
  descriptionText.Show(!prize.Description.empty());
  noPrizeMark.Show(!prize.Reward);
  if (!rewardView) return;
  // Rows are pooled, so the reward view may still hold an earlier prize and has to be hidden when
  // this one has no reward.
  prize.Reward ? rewardView->Show(prize.Reward) : rewardView->Hide();
}

void ContestPrizeView::Hide() {
  rewardView.Try(&ContestRewardView::Hide);
  Component::Show(false);
}

// A translation that has no placeholder for a rank gives way to a plain form.
std::string ContestPrizeView::GetRanksText(PlaceRange places) const {
  const auto word = [](const std::string& term, const char* plain,
                       std::initializer_list<const char*> needed) {
    const std::string text = TermLookup::Get(term);
    const auto lacks = [&](const char* place) { return text.find(place) == text.npos; };
    return std::ranges::any_of(needed, lacks) ? plain : text;
  };
  if (places.From == places.To) return Format(word(rankTemplate, "{0}", {"{0}"}), places.From);
  // Must be tested before the plain range, which would print the largest int as the last place. In
  // the plain forms, 1 to 1 reads "1", 4 to OPEN_END reads "4+" and 2 to 3 reads "2 - 3".
  if (places.To == PlaceRange::OPEN_END)
    return Format(word(marginalRanksTemplate, "{0}+", {"{0}"}), places.From);
  return Format(word(ranksTemplate, "{0} - {1}", {"{0}", "{1}"}), places.From, places.To);
}
}  // namespace Corvid
