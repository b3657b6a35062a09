// TeamService: the colours of teams, which an older server knows. It asks once for each.
#pragma once
#include "app/net/Service.h"
#include "app/net/ServiceCache.h"
#include "engine/base/math/Color.h"

namespace Corvid {
class TeamService : public Service<TeamService> {
 public:
  static constexpr const char* TeamEndpoint = "cards/team";

  // Transparent after a failure, which is logged.
  Task<Color> GetTeamColor(std::string team);

 private:
  ServiceCache<std::string, Color> teamColorCache;
};
}  // namespace Corvid
