/*
 * Takes a section from its feature state to a filled view. Begin starts the first refresh and
 * listens for a change of user. Each refresh goes through content.Fetch to Fill, which awaits the
 * subclass's Fetch and hands the outcome to the view.
 */
#include "app/home/sections/spotlight/SpotlightSection.h"

#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"

namespace Corvid {
COMPONENT(SpotlightSection, FIELD(view))

void SpotlightSection::Begin(FeatureState state) {
  FeatureStateSettings::SetStateForSection(view, state);
  if (state == FeatureState::TempOff) view->ShowClosed();
  if (state != FeatureState::On) return;
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &SpotlightSection::OnUserChanged);
  Refresh();
}

void SpotlightSection::Refresh() {
  Forget(FillAnew());
}

Task<bool> SpotlightSection::FillAnew() {
  return content.Fetch([this](Latest::Run run) { return Fill(run); });
}

void SpotlightSection::RefreshAfter(const std::vector<DateTime>& moments) {
  renewal.After(moments, {}, [this] { return Renew(); });
}

bool SpotlightSection::IsCovered() const {
  return !GetObject()->GetAbove<Canvas>()->IsEnabled();
}

// What doesn't come is owed to the section already.
Task<bool> SpotlightSection::Renew() {
  co_await FillAnew();
  co_return true;
}

void SpotlightSection::OnUserChanged() {
  // The former user's entries go at once. With the list empty, ShowLoadingScreen also has a reason
  // to show its screen.
  view->SetData({});
  Refresh();
}

Task<bool> SpotlightSection::Fill(Latest::Run run) {
  // A silent run shows no loading screen, and calls OnFilled only if it brings records.
  const bool isFirstTry = !Owed::IsSilent();
  const Subscription loading = isFirstTry ? view->ShowLoadingScreen() : Subscription();
  const std::optional<SpotlightRecords> records = co_await Fetch().Or(std::nullopt);
  // Checked before the view is touched, so that a slow older run can't overwrite what a later one
  // has shown.
  if (!run.IsCurrent()) co_return false;
  if (records)
    view->SetData(*records);
  else
    view->ShowFailure();
  if (records || isFirstTry) OnFilled();
  co_return records.has_value();
}
}  // namespace Corvid
