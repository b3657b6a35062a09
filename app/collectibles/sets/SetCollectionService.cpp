/*
 * Asks the server for sets, their variants and progress, and turns the replies into models. Each
 * method fills a request record and sends it with Call, and the RECORD lines list the fields that
 * make up each message. GetSets and GetSet hand on the whole Reply, so a caller can report why a
 * request failed. The others return an optional, which has no value after a failure.
 */
#include "app/collectibles/sets/SetCollectionService.h"

#include "app/collectibles/models/LegacySetCardMetadataData.h"
#include "app/net/Call.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
namespace {
constexpr char GetSetsEndpoint[] = "collections://sets/index";
constexpr char SetsContextEndpoint[] = "collections://sets/context";
constexpr char VariantsIndexEndpoint[] = "collections://variants/index";
constexpr char VariantsOverallEndpoint[] = "collections://variants/overall";
constexpr char VariantsSummaryEndpoint[] = "collections://variants/summary";
constexpr char SET_ID_KEY[] = "id";

// No value means that the request failed, while an empty vector means that the server has no
// variants, so callers should keep the two apart.
std::optional<std::vector<VariantModel>> VariantsOf(const auto& reply) {
  if (!reply) return {};
  return std::vector<VariantModel>(reply.Data->variants.begin(), reply.Data->variants.end());
}
}  // namespace

struct SetCollectionResponse {
  std::vector<SetData> sets;
};
struct VariantsIndexRequest {
  std::string wave_id;
};
struct VariantsOverallRequest {
  std::string set_id;
};
struct VariantsResponse {
  std::vector<VariantData> variants;
};
struct VariantsSummaryRequest : Request {
  std::vector<std::string> variantIds;
};
struct VariantsSummaryResponse {
  // A reply can succeed and still lack the summaries. GetVariantsSummary then returns no value,
  // just as after a failure.
  std::optional<std::vector<VariantSummaryData>> Summaries;
};

// A second argument to FIELD gives the name in the message, as variant_ids for variantIds. The
// other fields go by their member names, so renaming wave_id or set_id would change what is sent.
RECORD(SetCollectionRequest, FIELD(mode), FIELD(search), BASE(PagedRequest))
RECORD(SetCollectionResponse, FIELD(sets))
RECORD(VariantsIndexRequest, FIELD(wave_id))
RECORD(VariantsOverallRequest, FIELD(set_id))
RECORD(VariantsResponse, FIELD(variants))
RECORD(VariantsSummaryRequest, FIELD(variantIds, "variant_ids"), BASE(Request))
RECORD(VariantsSummaryResponse, FIELD(Summaries, "summaries"))

Task<Reply<std::vector<SetModel>>> SetCollectionService::GetSets(SetCollectionRequest request) {
  const auto reply = co_await Call<SetCollectionResponse>(Asks(GetSetsEndpoint), request,
                                                          request.CancellationToken, "Fetching sets");
  // Takes over the outcome of the call without data. The models are added only on success, so a
  // failed reply keeps its error and has no list.
  Reply<std::vector<SetModel>> sets{reply, {}};
  if (reply) sets.Data.emplace(reply.Data->sets.begin(), reply.Data->sets.end());
  co_return sets;
}

Task<Reply<std::vector<SetModel>>> SetCollectionService::GetSet(std::string setId) {
  SetCollectionRequest request;
  request.AddFilter(SET_ID_KEY, setId);
  // This method isn't a coroutine and its request ends with it. GetSets takes the request by
  // value, so the moved one lives on in that coroutine until the call is done. An unknown id
  // should be expected to give an empty list, not a failure.
  return GetSets(std::move(request));
}

Task<std::optional<LegacySetCardMetadataData>> SetCollectionService::GetSortsFilters(std::stop_token token) {
  // The context is read with Get and an empty request, and the token lets the caller cancel it.
  auto reply = co_await Call<LegacySetCardMetadataData>(
      Asks(SetsContextEndpoint), {}, token, "Fetching the sets' sorts and filters", {.Verb = HttpVerb::Get});
  co_return reply ? std::move(reply.Data) : std::nullopt;
}

Task<std::optional<std::vector<VariantModel>>> SetCollectionService::GetVariant(std::string waveId) {
  co_return VariantsOf(co_await Call<VariantsResponse>(
      Asks(VariantsIndexEndpoint), VariantsIndexRequest{waveId}, {}, "Fetching a wave's variants"));
}

Task<std::optional<std::vector<VariantModel>>> SetCollectionService::GetAllVariants(std::string setId) {
  co_return VariantsOf(co_await Call<VariantsResponse>(
      Asks(VariantsOverallEndpoint), VariantsOverallRequest{setId}, {}, "Fetching a set's variants"));
}

Task<std::optional<std::vector<VariantSummaryData>>> SetCollectionService::GetVariantsSummary(
    std::vector<std::string> variantIds) {
  VariantsSummaryRequest request;
  request.variantIds = std::move(variantIds);
  auto reply = co_await Call<VariantsSummaryResponse>(Asks(VariantsSummaryEndpoint), request, {},
                                                      "Fetching the progress of variants");
  co_return reply ? std::move(reply.Data->Summaries) : std::nullopt;
}
}  // namespace Corvid
