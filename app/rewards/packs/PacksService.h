// PacksService: the client of the packs that a user owns unopened. A failure is told to the user, and answers
// nothing.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/models/CollectibleDefinitionDTO.h"
#include "app/net/Service.h"
#include "app/rewards/packs/PackModels.h"

namespace Corvid {
struct OpenPacksResponseInstanceData {
  PackInstanceModel PackInstance;
  std::vector<CollectibleInstanceModel> CollectibleInstances;
};

struct OpenPacksResponse {
  std::vector<OpenPacksResponseInstanceData> OpenPacksInstanceData;
  PackDefinitionsById PackDefinitions;
};

class PacksService : public Service<PacksService> {
 public:
  // After a failure the user hears whether the packs wait in the mail, or were opened though no answer came.
  Task<std::optional<OpenPacksResponse>> OpenPacksAsync(std::vector<std::string> packInstanceIds);
  // Leaves it to the caller to tell the user of a failure.
  Task<std::optional<OpenPacksResponse>> OpenPacks(std::vector<std::string> packInstanceIds);

  // A user's packs have the owner type "profile".
  Task<std::optional<std::vector<PackInstanceModel>>> FindPacksAsync(std::string ownerType,
                                                                     std::string profileId);
  Task<std::optional<int>> FindLimboPackCountOnly();
};
}  // namespace Corvid
