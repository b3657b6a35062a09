#include "app/home/sections/spotlight/SpotlightSection.h"

#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "engine/scene/ComponentTable.h"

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
  Forget(Fill(filling.Begin()));
}

void SpotlightSection::RefreshAfter(const std::vector<DateTime>& moments) {
  renewal.After(moments, {}, [this] { return Fill(filling.Begin()); });
}

void SpotlightSection::OnUserChanged() {
  view->SetData({});
  Refresh();
}

Task<bool> SpotlightSection::Fill(Latest::Run run) {
  const Subscription loading = view->ShowLoadingScreen();
  const std::optional<SpotlightRecords> records = co_await Fetch().Or(std::nullopt);
  if (!run.IsCurrent()) co_return false;
  if (records)
    view->SetData(*records);
  else
    view->ShowFailure();
  OnFilled();
  co_return records.has_value();
}
}  // namespace Corvid
