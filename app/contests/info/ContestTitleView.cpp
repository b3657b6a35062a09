/*
 * Shows a contest's title and its icon in one of two states, in progress or completed.
 * ContestTitleView passes the contest's swapping type and its state on to ContestIconView, which
 * picks the sprite. Both take their default look from the scene in OnCreated, and fall back on it
 * when nothing else applies.
 */
#include "app/contests/info/ContestTitleView.h"

#include <algorithm>

#include "engine/draw/text/Markup.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

namespace Corvid {
RECORD(SwappingTypeIcons, FIELD(Type, "type"), FIELD(InProgressIconSprite, "inProgressIconSprite"),
       FIELD(CompletedIconSprite, "completedIconSprite"))
COMPONENT(ContestIconView, FIELD(swappingTypeIconImage), FIELD(swappingTypeIcons))
COMPONENT(ContestTitleView, FIELD(contestIconView), FIELD(titleText), FIELD(completedTitleTemplate),
          FIELD(completedColorTint), FIELD(titleImage), FIELD(objectsToShowOnCompleted),
          FIELD(objectsToHideOnCompleted))

// ---- The icon

void ContestIconView::OnCreated() {
  if (Check(swappingTypeIconImage, "swappingTypeIconImage")) defaultIcon = swappingTypeIconImage->GetSprite();
}

void ContestIconView::Show(ContestCardsSwappingType cardsSwappingType, bool completed) {
  Component::Show(true);
  // The default icon is read in OnCreated, so that has to come before it is used below.
  EnsureCreated();
  const auto icons = std::ranges::find(swappingTypeIcons, cardsSwappingType, &SwappingTypeIcons::Type);
  Engine::Sprite icon;
  if (icons != swappingTypeIcons.end()) {
    icon = completed ? icons->CompletedIconSprite : icons->InProgressIconSprite;
    // A sprite that is unset gives way to that of the other state, and then to the default. A
    // completed type with only InProgressIconSprite set shows that one.
    if (icon.IsEmpty()) icon = completed ? icons->InProgressIconSprite : icons->CompletedIconSprite;
  }
  swappingTypeIconImage.Try(&Picture::SetSprite, icon.IsEmpty() ? defaultIcon : icon);
}

// ---- The title

void ContestTitleView::OnCreated() {
  Check(contestIconView, "contestIconView");
  Check(titleText, "titleText");
  if (titleImage) defaultTitleImageColor = titleImage->GetColor();
}

void ContestTitleView::Show(const std::shared_ptr<const IContestInfo>& contest, bool completed) {
  Component::Show(true);
  EnsureCreated();
  // Without a contest nothing counts as done, even if `completed` is true.
  const bool isDone = contest && completed;
  titleText.Try(&Text::SetText, contest ? GetTitle(*contest, completed) : "---");
  if (contestIconView)
    contestIconView->Show(contest ? contest->GetCardsSwappingType() : ContestCardsSwappingType::UNLIMITED,
                          isDone);
  titleImage.Try(&Picture::SetColor, isDone ? completedColorTint : defaultTitleImageColor);
  for (const Ref<SceneObject>& shown : objectsToShowOnCompleted) shown.Show(isDone);
  for (const Ref<SceneObject>& hidden : objectsToHideOnCompleted) hidden.Show(!isDone);
}

std::string ContestTitleView::GetTitle(const IContestInfo& contest, bool completed) const {
  // Escaping comes before the template, so that markup in a title is shown as text while the
  // template's own still works.
  const std::string title = EscapeMarkup(contest.Title);
  return completed && !completedTitleTemplate.empty() ? Format(completedTitleTemplate, title) : title;
}

void ContestTitleView::Hide() {
  Component::Show(false);
  contestIconView.Try(&ContestIconView::Hide);
}
}  // namespace Corvid
