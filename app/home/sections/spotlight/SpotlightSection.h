// SpotlightSection: a home section that fetches what it shows, anew for each user:
//
//   view->Init("Home/SPOTLIGHT_STORE", VisibleItemCount, {this, &Self::OnViewAll}, state);
//   Begin(state);   // ends in the section's own Fetch
//
// The order of the sections is that of content/scenes/HomeMenu.json.
#pragma once
#include "app/home/sections/spotlight/FeatureSpotlightView.h"
#include "app/ui/utilities/Renewal.h"

namespace Corvid {
class SpotlightSection : public Component {
 protected:
  // Shows and fills the section if its feature is on. A feature that is off for now has the section say so.
  void Begin(FeatureState state);
  // When called several times, only the last call fills the section. What doesn't come is asked for until it
  // does.
  void Refresh();
  // Refreshes the section silently when the first of these moments has passed.
  void RefreshAfter(const std::vector<DateTime>& moments);
  // Whether home lies under another screen.
  bool IsCovered() const;
  // Fetches what the section shows. Nothing when that failed.
  virtual Task<std::optional<SpotlightRecords>> Fetch() = 0;
  // Called after each refresh, whatever became of it, and again when what was missing has come.
  virtual void OnFilled() {}

  Ref<FeatureSpotlightView> view;

 private:
  Task<bool> FillAnew();
  Task<bool> Renew();
  Task<bool> Fill(Latest::Run run);  // true when it has come
  void OnUserChanged();

  Owed content;
  Renewal renewal{this};
};
}  // namespace Corvid
