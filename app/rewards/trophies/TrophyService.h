// TrophyService: the client of trophies. A failure is logged and answers nothing; who asked tells the user.
#pragma once
#include "app/Corvid.h"
#include "app/net/Request.h"
#include "app/net/Service.h"
#include "app/rewards/trophies/TrophyData.h"

namespace Corvid {
// What has come, or else why nothing did.
template <class T>
struct TrophyResult {
  std::optional<T> Value;
  std::string Error = {};
};

// A page of the trophies that a profile has earned.
struct TrophyInstanceRequest : PagedRequestOf<TrophyInstanceRequest> {
  TrophyInstanceRequest() = default;
  // The latest trophies come first, or with `sortByModified` the earliest.
  TrophyInstanceRequest(const std::string& profileId, bool sortByModified, const std::string& search);
  TrophyInstanceRequest(const std::string& profileId, const std::vector<std::string>& definitionIds);
};

class TrophyService : public Service<TrophyService> {
 public:
  using TrophyInstanceRequest = Corvid::TrophyInstanceRequest;

  Task<TrophyResult<std::vector<TrophyInstanceData>>> FindTrophyInstances(TrophyInstanceRequest request);
  Task<TrophyResult<std::vector<TrophyDefinition>>> FindTrophyDefinitions(std::vector<std::string> ids);

  // How many trophies the profile has earned: of all, or of these.
  Task<std::optional<int>> GetTrophyCountOnly(std::string profileId);
  Task<std::optional<int>> GetTrophyCountByIDs(std::string profileId, std::vector<std::string> definitionIds);
};
}  // namespace Corvid
