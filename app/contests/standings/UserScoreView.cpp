/*
 * Fills one row of the standings with rank, score, highlight and a profile header. Show keeps the
 * standing in data, and a click on the row raises Selected with it.
 */
#include "app/contests/standings/UserScoreView.h"

#include "app/contests/screens/JoinedContestInfoView.h"
#include "app/profile/header/ProfileHeaderView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(UserScoreView, FIELD(profileView), FIELD(rankText), FIELD(scoreText), FIELD(selectButton),
          FIELD(highlightedMark), FIELD(noScoresText))

void UserScoreView::OnCreated() {
  Check(profileView, "profileView");
  Check(rankText, "rankText");
  Check(scoreText, "scoreText");
  if (Check(selectButton, "selectButton")) Listen(selectButton->Clicked, &UserScoreView::OnSelected);
}

void UserScoreView::Show(const IUserStandingInfo& standing, bool highlight) {
  Component::Show(true);
  // A copy, so that the row still has something to send on a click when the list has replaced its
  // own vector.
  data = standing;
  GetObject()->StandFor(data.ProfileId);
  highlightedMark.Show(highlight);
  rankText.Try(&Text::SetText, data.Rank ? std::to_string(*data.Rank) : noScoresText);
  scoreText.Try(&Text::SetText, GetScoreText(data.Score, noScoresText));
  // A standing knows just the id, name and avatar of a profile; the rest is filled with zeros,
  // false and an empty value.
  ProfileViewModel profile(data.ProfileId, data.UserName, 0, 0, 0, 0, 0, false, false, {});
  profile.AvatarId = data.AvatarId;
  profileView.Try(&ProfileHeaderView::SetProfile, std::move(profile), false);
}

void UserScoreView::Hide() {
  Component::Show(false);
  profileView.Try(&ProfileHeaderView::Cleanup);
}
}  // namespace Corvid
