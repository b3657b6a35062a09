/*
 * Turns calls about curated collections into requests to the server, and the replies into results
 * with a code, a message and a value. The usual course is to check the ids, fill a request record,
 * time the call, and answer through Failed or with SUCCESS. The RECORD tables tie the members to
 * the server's names for them, and SelectFieldsOf draws on the same tables. When a change seems to
 * have failed, creating, copying, updating and deleting can look up the outcome with the finding
 * calls, so those must not depend on the changing ones.
 */
#include "app/social/curated/CuratedCollectionsService.h"

#include "app/core/config/GameConfig.h"
#include "app/core/time/JustNow.h"
#include "app/net/FindMade.h"
#include "app/profile/ProfileManager.h"
#include "app/social/CallTiming.h"
#include "app/social/curated/CollectionInfo.h"
#include "engine/base/records/FieldList.h"
#include "engine/base/text/Text.h"

namespace Corvid {
// A limit on collections can come with the page or with a single collection; MaxCollectionsIn
// settles which one counts.
struct GetCollectionsInfoResponseDTO {
  std::vector<CollectionDefinition> Collections;
  int TotalCount = 0;
  std::optional<int> MaxCollections;
};

struct GetUserCollectionsDetailedInfoResponseDTO {
  std::vector<DetailedCollectionDefinition> Collections;
};

struct CreateCollectionResponseDTO {
  std::vector<CollectionDefinition> Collections;
};

struct LikerInfo {
  std::string ProfileId;
};

struct GetCollectionLikersResponseDTO {
  std::vector<LikerInfo> Likers;
};

struct CreateCollectionRequestDTO {
  std::string Name;
  std::vector<std::string> CollectibleDefinitionIds;
  std::optional<std::string> Featured;
  std::optional<std::vector<std::string>> Tags;
};

// Fields that are unset stay as they are.
struct UpdateCollectionRequestDTO : SimpleRequest {
  // These are the fields marked OMIT_UNSET below. UpdateCollection makes empty arguments unset
  // through Given, so an empty name leaves the old one rather than blanking it.
  std::optional<std::string> Name, Featured;
  std::optional<std::vector<std::string>> Added, Removed;
};

struct DuplicateCollectionRequestDTO {
  std::string SourceId, NewName;
};

// Maps a collection's id to true for a like and to false for taking it back. LikeCollection sends
// a single entry.
struct LikeCollectionRequestDTO {
  OrderedMap<std::string, bool> Preferences;
};

struct GetCollectionsInfoRequest : SortedPagedRequest {
  std::string Search;
};

// The quoted names are the server's. SelectFieldsOf takes the fields to ask for from this same
// table, so a change here can alter both what is read and what is requested.
RECORD(CollectionDefinition, FIELD(Id, "id"), FIELD(OwnerProfileId, "owner_profile_id"), FIELD(Name, "name"),
       FIELD(Featured, "featured"), FIELD(CreatedAt, "created_at"), FIELD(ModifiedAt, "modified_at"),
       FIELD(LikerCount, "num_likers"), FIELD(LikedByMe, "liked_by_me", UNSELECTABLE),
       FIELD(TotalCount, "total_count", UNSELECTABLE), FIELD(OwnedCount, "owned_count", UNSELECTABLE),
       FIELD(MaxCollectibles, "max_collectibles_per_cc", UNSELECTABLE),
       FIELD(MaxCollections, "max_curated_collections", UNSELECTABLE))
RECORD(DetailedCollectionDefinition, FIELD(CollectibleDefinitionIds, "collectible_definition_ids"),
       BASE(CollectionDefinition))
RECORD(GetCollectionsInfoResponseDTO, FIELD(Collections, "curated_collections"),
       FIELD(TotalCount, "total_count"), FIELD(MaxCollections, "max_curated_collections"))
RECORD(GetUserCollectionsDetailedInfoResponseDTO, FIELD(Collections, "curated_collections"))
RECORD(CreateCollectionResponseDTO, FIELD(Collections, "curated_collections"))
RECORD(LikerInfo, FIELD(ProfileId, "liker_profile_id"))
RECORD(GetCollectionLikersResponseDTO, FIELD(Likers, "curated_collection_likers"))
RECORD(CreateCollectionRequestDTO, FIELD(Name, "name"),
       FIELD(CollectibleDefinitionIds, "collectible_definition_ids"), FIELD(Featured, "featured"),
       FIELD(Tags, "tags"))
RECORD(UpdateCollectionRequestDTO, BASE(SimpleRequest), FIELD(Name, "name", OMIT_UNSET),
       FIELD(Featured, "featured", OMIT_UNSET), FIELD(Added, "addCollectibles", OMIT_UNSET),
       FIELD(Removed, "removeCollectibles", OMIT_UNSET))
RECORD(DuplicateCollectionRequestDTO, FIELD(SourceId, "source_curated_collection_id"),
       FIELD(NewName, "new_curated_collection_name"))
RECORD(LikeCollectionRequestDTO, FIELD(Preferences, "preferences"))
RECORD(GetCollectionsInfoRequest, FIELD(Search, "search"), BASE(SortedPagedRequest))

namespace {
constexpr char COLLECTIONS_ENDPOINT[] = "collections://curated_collections";
constexpr char FIND_ENDPOINT[] = "collections://curated_collections/find";
constexpr char UPDATE_ENDPOINT[] = "collections://curated_collections/update_curated_collection";
constexpr char COPY_ENDPOINT[] = "collections://curated_collections/copy";
constexpr char LIKE_ENDPOINT[] = "collections://curated_collections/like";
constexpr char LIKERS_ENDPOINT[] = "collections://curated_collections/likers";
constexpr char NO_ID[] = "The collection ID cannot be empty";
constexpr char NO_IDS[] = "The collection ID list cannot be empty";
// The server has no code for a second like, only its database's words.
constexpr char SECOND_LIKE[] =
    "duplicate key value violates unique constraint \"unique_liker_profile_per_curated_collection\"";

CallTiming TimeOf(const char* operation) {
  return {"CuratedCollectionsService", operation};
}

template <class Record>
std::vector<Json> SelectFieldsOf() {
  // A static in a template exists once for each record type, so the names are worked out at the
  // first call and merely copied into Json values afterwards.
  static const std::vector<std::string> NAMES = FieldNames<Record>();
  return {NAMES.begin(), NAMES.end()};
}

// The general case leaves the translation to the reply. Failed picks a version by the Code type of
// its result, and a specialization must be declared before the first use that would instantiate
// the general one, so new ones belong up here with the others.
template <class Code>
Code CodeOf(const ResponseInfo& reply) {
  return reply.CodeAs<Code>();
}

template <>
CreateCollectionResultCode CodeOf(const ResponseInfo& reply) {
  using enum CreateCollectionResultCode;
  // Listed are the codes that have a meaning of their own for creating and copying. What matches
  // none of them goes to CodeAs below.
  switch (reply.ErrorCode.value_or(0)) {
    case CuratedCollectionsService::ERROR_CODE_DUPLICATE_NAME:
      return NAME_ALREADY_USED;
    case CuratedCollectionsService::ERROR_CODE_INVALID_NAME:
      return INVALID_NAME;
    case CuratedCollectionsService::ERROR_CODE_INAPPROPRIATE_CURATED_COLLECTION_NAME:
      return INAPPROPRIATE_NAME;
    case CuratedCollectionsService::ERROR_CODE_ABOVE_MAX_CURATED_COLLECTIONS:
      return COLLECTIONS_LIMIT_EXCEEDED;
    case CuratedCollectionsService::ERROR_CODE_ABOVE_MAX_COLLECTIBLES_PER_CC:
      return COLLECTIBLES_LIMIT_EXCEEDED;
    case CuratedCollectionsService::ERROR_CODE_CURATED_COLLECTIONS_LIMIT_IMPOSED:
      return COLLECTIONS_CREATION_LIMITED;
  }
  return reply.CodeAs<CreateCollectionResultCode>();
}

template <>
UpdateCollectionResultCode CodeOf(const ResponseInfo& reply) {
  using enum UpdateCollectionResultCode;
  // The two limits on the number of collections are not listed, since an update makes no new one;
  // such a code would go to CodeAs.
  switch (reply.ErrorCode.value_or(0)) {
    case CuratedCollectionsService::ERROR_CODE_DUPLICATE_NAME:
      return NAME_ALREADY_USED;
    case CuratedCollectionsService::ERROR_CODE_INVALID_NAME:
      return INVALID_NAME;
    case CuratedCollectionsService::ERROR_CODE_INAPPROPRIATE_CURATED_COLLECTION_NAME:
      return INAPPROPRIATE_NAME;
    case CuratedCollectionsService::ERROR_CODE_ABOVE_MAX_COLLECTIBLES_PER_CC:
      return COLLECTIBLES_LIMIT_EXCEEDED;
  }
  return reply.CodeAs<UpdateCollectionResultCode>();
}

template <>
LikeCollectionResultCode CodeOf(const ResponseInfo& reply) {
  // The message is put in lower case before the search, so SECOND_LIKE must itself stay in lower
  // case. It may stand anywhere in the message, with other words around it.
  const bool isSecond = ToLower(reply.Message).find(SECOND_LIKE) != std::string::npos;
  return isSecond ? LikeCollectionResultCode::ALREADY_LIKED : reply.CodeAs<LikeCollectionResultCode>();
}

// What a service answers for a call that failed, which `what` names.
template <class Result>
Result Failed(const ResponseInfo& reply, const std::string& what) {
  using Code = decltype(Result::Code);
  // Cancelling is tested first, so an error code in the same reply isn't read and the result
  // carries no message. Otherwise the text is the given words followed by the server's.
  if (reply.IsCancelled()) return {.Code = Code::CANCELLED};
  return {.Code = CodeOf<Code>(reply), .Message = what + reply.Message};
}

// Works for texts and lists alike: an empty one becomes nullopt, while a list with one id is kept
// as it is.
template <class T>
std::optional<T> Given(T value) {
  return value.empty() ? std::nullopt : std::optional(std::move(value));
}

// A list of one travels as its only id.
Json OneOrMore(const std::vector<std::string>& ids) {
  // One id "a" is passed on as the plain text, and "a" with "b" as a list. An empty list would go
  // the second way.
  return ids.size() == 1 ? Operand(ids.front()).Value : Operand(ids).Value;
}

JsonMap FilterForList(const std::string& profileId, const JsonMap& filter) {
  JsonMap fields;
  if (!profileId.empty()) fields["owner_profile_id"] = Operand(profileId).Value;
  // Only the owner has a use for a collection without a featured card.
  if (profileId.empty() || profileId != ProfileManager::GetCurrentId())
    fields["featured"] = boost::json::object{{"ne", nullptr}};
  // The caller's fields are written last and win over the two set above. A filter on
  // owner_profile_id replaces the owner that profileId names, and one on featured replaces the
  // condition just set.
  for (const auto& [field, value] : filter) fields[field] = value;
  return fields;
}

std::optional<int> MaxCollectionsIn(const GetCollectionsInfoResponseDTO& page) {
  // A negative limit counts as not given. Then the first collection's own limit is used if it has
  // one, and an empty page leaves the limit unknown.
  if (page.MaxCollections && *page.MaxCollections >= 0) return page.MaxCollections;
  return page.Collections.empty() ? std::nullopt : page.Collections.front().MaxCollections;
}
}  // namespace

std::optional<bool> CuratedCollectionsService::IsEnabled() const {
  return GameConfig::HasCuratedCollectionsFor(GameConfig::GetBundle());
}

// ---- Finding

Task<ServiceResult<CollectionsInfo, GetCollectionsResultCode>> CuratedCollectionsService::GetCollectionsInfo(
    int page, int pageCount, std::string profileId, std::string search, std::vector<JsonMap> sorts,
    JsonMap filter, std::stop_token cancellationToken) {
  using Result = ServiceResult<CollectionsInfo, GetCollectionsResultCode>;
  // Pages count from 1. A bad argument is answered at once with a message and without a request,
  // and the code keeps its default.
  if (page < 1) co_return Result{.Message = "Page cannot be less than 1"};
  if (pageCount < 0) co_return Result{.Message = "Page cannot be less than 0"};

  GetCollectionsInfoRequest request;
  request.Page = page;
  request.PageCount = pageCount;
  request.SelectFields = SelectFieldsOf<CollectionDefinition>();
  request.FilterFields = FilterForList(profileId, filter);
  request.Sorts = std::move(sorts);
  // Pages fit together only in a settled order, so without a requested sort the collections come
  // by creation, oldest first.
  if (request.Sorts.empty()) request.Sorts.push_back({{"created_at", true}});
  request.Search = std::move(search);

  CallTiming timing = TimeOf("GetCollectionsInfo");
  const auto reply =
      co_await Call<GetCollectionsInfoResponseDTO>(Asks(FIND_ENDPOINT), request, cancellationToken);
  // The watch is stopped before the reply is looked at, so building the result isn't timed. Log is
  // reached only if the call succeeded.
  timing.Stop();
  if (!reply) co_return Failed<Result>(reply, "Failed to get curated collections info: ");
  // No match is still a success here, with an empty list, unlike in GetCollectionsDetailedInfo,
  // where collections are asked for by id.
  Result result{{{}, reply.Data->TotalCount, MaxCollectionsIn(*reply.Data)},
                GetCollectionsResultCode::SUCCESS};
  for (const CollectionDefinition& definition : reply.Data->Collections)
    result.Value.Items.push_back(std::make_shared<CollectionInfo>(definition));
  timing.Log();
  co_return result;
}

Task<ServiceResult<std::vector<CuratedCollectionsService::DetailedInfo>, GetCollectionsResultCode>>
CuratedCollectionsService::GetCollectionsDetailedInfo(Texts collectionIdList,
                                                      std::stop_token cancellationToken) {
  using Result = ServiceResult<std::vector<DetailedInfo>, GetCollectionsResultCode>;
  using enum GetCollectionsResultCode;
  if (collectionIdList.empty()) co_return Result{.Message = NO_IDS};

  SimpleRequest request;
  request.FilterFields["id"] = Operand(collectionIdList).Value;
  request.SelectFields = SelectFieldsOf<DetailedCollectionDefinition>();
  CallTiming timing = TimeOf("GetCollectionsDetailedInfo");
  const auto reply = co_await Call<GetUserCollectionsDetailedInfoResponseDTO>(Asks(FIND_ENDPOINT), request,
                                                                              cancellationToken);
  timing.Stop();
  if (!reply) co_return Failed<Result>(reply, "Failed to get curated collections detailed info: ");
  // A find can succeed and still bring fewer collections than ids, so the counts are compared. Two
  // ids with one collection found give NOT_EXISTS and no value, and an id passed twice counts
  // twice. AreCollectionsGone depends on this code.
  if (reply.Data->Collections.size() != collectionIdList.size())
    co_return Result{{},
                     NOT_EXISTS,
                     collectionIdList.size() == 1 ? "The collections you are trying to get do not exist"
                                                  : "Some collections you are trying to get does not exist"};

  Result result{.Code = SUCCESS};
  for (const DetailedCollectionDefinition& definition : reply.Data->Collections)
    result.Value.push_back(std::make_shared<CollectionDetailedInfo>(definition));
  timing.Log();
  co_return result;
}

Task<ServiceResult<CuratedCollectionsService::Texts, GetCollectionLikersResultCode>>
CuratedCollectionsService::GetCollectionLikers(std::string collectionId, std::stop_token cancellationToken) {
  using Result = ServiceResult<Texts, GetCollectionLikersResultCode>;
  if (collectionId.empty()) co_return Result{.Message = NO_ID};

  SimpleRequest request;
  // What is searched here are likes and not collections, so the collection goes into a field of
  // its own instead of id.
  request.FilterFields["curated_collection_id"] = Operand(collectionId).Value;
  request.SelectFields = SelectFieldsOf<LikerInfo>();
  CallTiming timing = TimeOf("GetCollectionLikers");
  const auto reply =
      co_await Call<GetCollectionLikersResponseDTO>(Asks(LIKERS_ENDPOINT), request, cancellationToken);
  timing.Stop();
  if (!reply) co_return Failed<Result>(reply, "Failed to get curated collection likers: ");
  Result result{.Code = GetCollectionLikersResultCode::SUCCESS};
  for (const LikerInfo& liker : reply.Data->Likers) result.Value.push_back(liker.ProfileId);
  timing.Log();
  co_return result;
}

// ---- Changing

// Finds the user's new collection when only the answer to its creation was lost.
static Task<CuratedCollectionsService::Info> FindNew(std::string name, DateTime since) {
  static constexpr int MOST_RECENT = 5;
  // The user's own collections are asked for newest first, so a new one should be among the first
  // five. If this call fails too, there are no items and the answer is null.
  const auto own = co_await CuratedCollectionsService::Instance()->GetCollectionsInfo(
      1, MOST_RECENT, ProfileManager::GetCurrentId(), {}, {{{"created_at", false}}}, {});
  // The name alone could match an older collection, so the time must not lie before the start of
  // the request: one last changed at 10:00 doesn't count for a request begun at 10:05.
  for (const CuratedCollectionsService::Info& collection : own.Value.Items)
    if (collection->GetName() == name && collection->GetUpdateTime() >= since) co_return collection;
  co_return nullptr;
}

// Finds the collection if it is by now as the request was to make it.
static Task<CuratedCollectionsService::DetailedInfo> FindChanged(std::string id,
                                                                 UpdateCollectionRequestDTO sent) {
  const auto now =
      co_await CuratedCollectionsService::Instance()->GetCollectionsDetailedInfo({std::move(id)});
  // SUCCESS means that as many collections came back as were asked for, here one, so there is a
  // front to read.
  if (now.Code != GetCollectionsResultCode::SUCCESS) co_return nullptr;
  const CuratedCollectionsService::DetailedInfo& found = now.Value.front();
  const auto holds = [&](const std::string& card) {
    return std::ranges::count(found->GetCollectibleIdList(), card) > 0;
  };
  const CuratedCollectionsService::Texts none;
  // An unset field is compared with the found value itself and so holds. A request to add a and b
  // and remove c counts as done only if a and b are in the collection and c is not.
  const bool isChanged =
      found->GetName() == sent.Name.value_or(found->GetName()) &&
      found->GetFeaturedCollectibleId() == sent.Featured.value_or(found->GetFeaturedCollectibleId()) &&
      std::ranges::all_of(sent.Added.value_or(none), holds) &&
      std::ranges::none_of(sent.Removed.value_or(none), holds);
  co_return isChanged ? found : nullptr;
}

Task<ServiceResult<CuratedCollectionsService::Info, CreateCollectionResultCode>>
CuratedCollectionsService::CreateCollection(std::string name, std::string featuredCollectibleId,
                                            Texts collectibleDefinitionIdList, Texts tags) {
  using Result = ServiceResult<Info, CreateCollectionResultCode>;
  CreateCollectionRequestDTO request{std::move(name), std::move(collectibleDefinitionIdList)};
  // A card id of nothing but blanks counts as none; another one is sent as it came, untrimmed.
  if (!Trim(featuredCollectibleId).empty()) request.Featured = std::move(featuredCollectibleId);
  request.Tags = Given(std::move(tags));

  // Taken before the call, so that a collection made by it doesn't look older than the request
  // when FindNew compares the times.
  const DateTime begun = JustNow();
  CallTiming timing = TimeOf("CreateCollection");
  const auto reply = co_await Call<CreateCollectionResponseDTO>(Adds(COLLECTIONS_ENDPOINT), request);
  timing.Stop();
  // FindMade gets the reply together with a way to look for the collection. The name is read from
  // the request, since the argument was moved into it. What is found counts as a success, even if
  // the reply itself is a failure.
  if (const Info made = co_await FindMade<Info>(reply, [=] { return FindNew(request.Name, begun); }))
    co_return Result{made, CreateCollectionResultCode::SUCCESS};
  if (!reply) co_return Failed<Result>(reply, "Failed to create curated collection: ");
  Result result{.Code = CreateCollectionResultCode::SUCCESS};
  // A successful reply that holds no collection gives SUCCESS with a null value, so callers must
  // test the value too.
  if (!reply.Data->Collections.empty())
    result.Value = std::make_shared<CollectionInfo>(reply.Data->Collections.front());
  timing.Log();
  co_return result;
}

Task<ServiceResult<CuratedCollectionsService::Info, CreateCollectionResultCode>>
CuratedCollectionsService::DuplicateCollection(std::string collectionId, std::string name) {
  using Result = ServiceResult<Info, CreateCollectionResultCode>;
  if (collectionId.empty()) co_return Result{.Message = NO_ID};

  const DuplicateCollectionRequestDTO request{std::move(collectionId), std::move(name)};
  const DateTime begun = JustNow();
  CallTiming timing = TimeOf("DuplicateCollection");
  const auto reply = co_await Call<CollectionDefinition>(Adds(COPY_ENDPOINT), request);
  timing.Stop();
  // The same search as after creating: the copy is known by its new name and its time, not by the
  // collection it came from.
  if (const Info made = co_await FindMade<Info>(reply, [=] { return FindNew(request.NewName, begun); }))
    co_return Result{made, CreateCollectionResultCode::SUCCESS};
  if (!reply) co_return Failed<Result>(reply, "Failed to create curated collection: ");
  timing.Log();
  co_return Result{std::make_shared<CollectionInfo>(*reply.Data), CreateCollectionResultCode::SUCCESS};
}

Task<ServiceResult<CuratedCollectionsService::DetailedInfo, UpdateCollectionResultCode>>
CuratedCollectionsService::UpdateCollection(std::string collectionId, std::string name,
                                            std::string featuredCollectibleId, Texts collectiblesToAdd,
                                            Texts collectiblesToRemove) {
  using Result = ServiceResult<DetailedInfo, UpdateCollectionResultCode>;
  if (collectionId.empty()) co_return Result{.Message = NO_ID};

  UpdateCollectionRequestDTO request;
  request.FilterFields["id"] = Operand(collectionId).Value;
  request.SelectFields = SelectFieldsOf<DetailedCollectionDefinition>();
  request.Name = Given(std::move(name));
  request.Featured = Given(std::move(featuredCollectibleId));
  request.Added = Given(std::move(collectiblesToAdd));
  request.Removed = Given(std::move(collectiblesToRemove));

  CallTiming timing = TimeOf("UpdateCollection");
  const auto reply = co_await Call<DetailedCollectionDefinition>(Sets(UPDATE_ENDPOINT), request);
  timing.Stop();
  // The lambda holds copies of the id and the request, so the collection is compared with exactly
  // what was sent.
  if (const DetailedInfo changed =
          co_await FindMade<DetailedInfo>(reply, [=] { return FindChanged(collectionId, request); }))
    co_return Result{changed, UpdateCollectionResultCode::SUCCESS};
  if (!reply) co_return Failed<Result>(reply, "Failed to update curated collection: ");
  timing.Log();
  co_return Result{std::make_shared<CollectionDetailedInfo>(*reply.Data),
                   UpdateCollectionResultCode::SUCCESS};
}

Task<ServiceResult<bool, LikeCollectionResultCode>> CuratedCollectionsService::LikeCollection(
    std::string collectionId, bool like) {
  using Result = ServiceResult<bool, LikeCollectionResultCode>;
  if (collectionId.empty()) co_return Result{.Message = NO_ID};

  CallTiming timing = TimeOf("LikeCollection");
  const Reply<> reply = co_await Call(Sets(LIKE_ENDPOINT, collectionId),
                                      LikeCollectionRequestDTO{.Preferences = {{collectionId, like}}});
  timing.Stop();
  // A second like ends here as well and comes out as ALREADY_LIKED, through the CodeOf for likes.
  if (!reply)
    co_return Failed<Result>(reply,
                             fmt::format("Failed to {} curated collections: ", like ? "like" : "unlike"));
  timing.Log();
  // The value is true after a like and after an unlike: it says that the call worked, not how the
  // heart stands.
  co_return Result{true, LikeCollectionResultCode::SUCCESS};
}

// Collections that were deleted before, unheard by the user, can't be deleted again.
static Task<bool> AreCollectionsGone(CuratedCollectionsService::Texts ids) {
  const auto left =
      co_await CuratedCollectionsService::Instance()->GetCollectionsDetailedInfo(std::move(ids));
  // SUCCESS would mean that as many are still there as were asked for.
  co_return left.Code == GetCollectionsResultCode::NOT_EXISTS;
}

Task<ServiceResult<bool, DeleteCollectionsResultCode>> CuratedCollectionsService::DeleteCollections(
    Texts collectionIdList) {
  using Result = ServiceResult<bool, DeleteCollectionsResultCode>;
  if (collectionIdList.empty()) co_return Result{.Message = NO_IDS};

  FilterRequest request;
  request.FilterFields["id"] = OneOrMore(collectionIdList);
  CallTiming timing = TimeOf("DeleteCollections");
  // Creating uses the same endpoint; it is the Delete verb that makes this a deletion.
  const Reply<> reply =
      co_await Call(Adds(COLLECTIONS_ENDPOINT), request, {}, {}, {.Verb = HttpVerb::Delete});
  timing.Stop();
  // The order of the tests matters: a successful call needs no second look, and a cancelled one
  // fails at once without sending another request.
  if (!reply && (reply.IsCancelled() || !co_await AreCollectionsGone(collectionIdList)))
    co_return Failed<Result>(reply, "Failed to delete curated collections: ");
  timing.Log();
  co_return Result{true, DeleteCollectionsResultCode::SUCCESS};
}
}  // namespace Corvid
