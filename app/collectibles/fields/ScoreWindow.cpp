/*
 * Builds two labels from a list of stats: one with a line per stat in the order given, one with
 * the stat of the largest effect under a translated heading. Both go through FormatScore, and an
 * empty list shows the same fixed term in both labels.
 */
#include "app/collectibles/fields/ScoreWindow.h"

#include "app/collectibles/models/EvaluatedStats.h"
#include "app/contests/PlayerEventTypeNamings.h"
#include "engine/base/math/Number.h"
#include "engine/base/text/Terms.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {

COMPONENT(ScoreWindow, FIELD(featuredScoreText), FIELD(scoreListText), FIELD(playerEventTypeNamings))

void ScoreWindow::Init(const std::vector<Stat>& stats) {
  // Must come first, as max_element of an empty list gives no element to dereference.
  if (stats.empty()) return SetToEmpty();
  std::string lines;
  for (const Stat& stat : stats) lines += (lines.empty() ? "" : "\n") + FormatScore(stat, "");
  scoreListText->SetText(lines);
  // Compares by size without sign, so -12 outranks +8. Of equals the first is featured.
  const auto effect = [](const Stat& stat) { return std::abs(stat.GetEvaluatedScore()); };
  featuredScoreText->SetText(
      FormatScore(*std::ranges::max_element(stats, {}, effect), Terms::Translate("Cards/TOP_SCORING_STAT")));
}

void ScoreWindow::SetToEmpty() {
  featuredScoreText->SetTerm("Cards/NO_SCORING_STATS");
  scoreListText->SetTerm("Cards/NO_SCORING_STATS");
}

std::string ScoreWindow::FormatScore(const Stat& stat, const std::string& prefix) const {
  const std::string& key = stat.GetEventKey();
  std::string line = prefix.empty() ? "" : prefix + " ";
  line += (playerEventTypeNamings ? playerEventTypeNamings->GetEventTypeName(key) : key) + " ";
  if (stat.GetCount() > 1) line += Format("x{0} ", stat.GetCount());
  static constexpr int DECIMALS = 4;  // further digits of a product of floats are noise
  const double score = Round(stat.GetEvaluatedScore(), DECIMALS, Half::Away);
  // A negative score brings its own minus sign.
  return line + Format(score >= 0 ? "(+{0})" : "({0})", score);
}
}  // namespace Corvid
