// SetCollectionService: the client of the sets and their variants. A failure is logged and answers nothing;
// the screen that asked tells the user.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/sets/SetModel.h"
#include "app/net/Request.h"
#include "app/net/ResponseInfo.h"
#include "app/net/Service.h"

namespace Corvid {
struct LegacySetCardMetadataData;

struct SetMode {
  static constexpr char ALL_SETS[] = "all";
  static constexpr char MY_SETS[] = "mine";  // those of which the user has a card
};

struct SetCollectionRequest : PagedRequestOf<SetCollectionRequest> {
  std::string mode, search;
};

class SetCollectionService : public Service<SetCollectionService> {
 public:
  Task<Reply<std::vector<SetModel>>> GetSets(SetCollectionRequest request);
  // Answers an empty list when the server doesn't know the set.
  Task<Reply<std::vector<SetModel>>> GetSet(std::string setId);
  // Of the answer, only the sorts and filters are filled.
  Task<std::optional<LegacySetCardMetadataData>> GetSortsFilters(std::stop_token token = {});

  Task<std::optional<std::vector<VariantModel>>> GetVariant(std::string waveId);
  Task<std::optional<std::vector<VariantModel>>> GetAllVariants(std::string setId);
  Task<std::optional<std::vector<VariantSummaryData>>> GetVariantsSummary(
      std::vector<std::string> variantIds);
};
}  // namespace Corvid
