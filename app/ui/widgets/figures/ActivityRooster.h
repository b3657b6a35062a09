// ActivityRooster: keeps a badge at the count of one kind of activity. It stands on an object that stays
// active while the badge is hidden.
#pragma once
#include "app/Corvid.h"
#include "app/core/settings/ActivityType.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class RoosterItem;

class ActivityRooster : public Component {
 public:
  void SetRoosterType(ActivityType type, bool refresh = false);
  Task<> UpdateCount();

  void OnCreated() override { ShowCount(0); }
  void OnEnabled() override;

 protected:
  virtual Task<std::optional<int>> GetRoosterCount(std::stop_token token) = 0;

  ActivityType roosterType = ActivityType::Spin;
  bool forceRefresh = false;

 private:
  void OnActivityCountChanged(ActivityType type, std::optional<int> count);
  void OnCountOutdated(ActivityType type);
  void RenewOutdated();
  void ShowCount(int count);

  Ref<RoosterItem> roosterItem;
  Latest request;
  bool isOutdated = false;
};

// Shows the count that is known already, unless SetRoosterType asked for a fresh one.
class CachedActivityRooster final : public ActivityRooster {
  Task<std::optional<int>> GetRoosterCount(std::stop_token token) override;
};

// Fetches the count anew whenever the badge is shown.
class ForceRefreshActivityRooster final : public ActivityRooster {
  Task<std::optional<int>> GetRoosterCount(std::stop_token token) override;
};
}  // namespace Corvid
