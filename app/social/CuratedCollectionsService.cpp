/*
 * Fetches the id and name of given collections and hands them out behind an interface. A request
 * is filtered by the ids and selects just the record's fields; the reply is checked for
 * cancellation, failure and completeness, in that order, before a result is built. The caller gets
 * either as many collections as it gave ids, or none.
 */
#include "app/social/CuratedCollectionsService.h"

#include "app/net/Call.h"
#include "app/net/Request.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
constexpr char FIND_COLLECTIONS_ENDPOINT[] = "collections://curated_collections/find";

struct CollectionDetailedDefinitionDTO {
  std::string Id, Name;
};

struct GetUserCollectionsDetailedInfoResponseDTO {
  std::vector<CollectionDetailedDefinitionDTO> Collections;
};

RECORD(CollectionDetailedDefinitionDTO, FIELD(Id, "id"), FIELD(Name, "name"))
RECORD(GetUserCollectionsDetailedInfoResponseDTO, FIELD(Collections, "curated_collections"))

namespace {
// Owns its record, so the references it returns hold for as long as the object lives.
class CollectionDetailedInfo final : public ICollectionDetailedInfo {
 public:
  explicit CollectionDetailedInfo(CollectionDetailedDefinitionDTO record) : definition(std::move(record)) {}
  const std::string& GetId() const override { return definition.Id; }
  const std::string& GetName() const override { return definition.Name; }

 private:
  CollectionDetailedDefinitionDTO definition;
};
}  // namespace

Task<ICuratedCollectionsService::DetailedInfoResult> CuratedCollectionsService::GetCollectionsDetailedInfo(
    std::vector<std::string> collectionIdList, std::stop_token cancellationToken) {
  using enum GetCollectionsResultCode;
  if (collectionIdList.empty())
    co_return DetailedInfoResult{{}, UNKNOWN_ERROR, "The collection ID list cannot be empty"};

  SimpleRequest request;
  request.FilterFields["id"] = Operand(collectionIdList).Value;
  for (const std::string& name : FieldNames<CollectionDetailedDefinitionDTO>())
    request.SelectFields.emplace_back(name);
  const auto reply = co_await Call<GetUserCollectionsDetailedInfoResponseDTO>(FIND_COLLECTIONS_ENDPOINT,
                                                                              request, cancellationToken);
  // Cancelled replies go first, so that they don't come out as failures.
  if (reply.IsCancelled()) co_return DetailedInfoResult{{}, CANCELLED};
  if (!reply)
    co_return DetailedInfoResult{{},
                                 reply.CodeAs<GetCollectionsResultCode>(),
                                 "Failed to get curated collections detailed info: " + reply.Message};
  // Only the numbers are compared: three ids and two collections give NOT_EXISTS, and the two are
  // dropped. An id listed twice counts as two.
  if (reply.Data->Collections.size() != collectionIdList.size())
    co_return DetailedInfoResult{{},
                                 NOT_EXISTS,
                                 collectionIdList.size() == 1
                                     ? "The collections you are trying to get do not exist"
                                     : "Some collections you are trying to get does not exist"};

  DetailedInfoResult result{.Code = SUCCESS};
  for (const CollectionDetailedDefinitionDTO& definition : reply.Data->Collections)
    result.Value.push_back(std::make_shared<CollectionDetailedInfo>(definition));
  co_return result;
}
}  // namespace Corvid
