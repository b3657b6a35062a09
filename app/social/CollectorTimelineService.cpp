/*
 * Asks the server which profiles the user has muted, and mutes or unmutes profiles. Both calls
 * build a request, await the reply and turn it into a result with a code, so a failed reply
 * reaches the caller as a value with a message. The records here give the names the fields have on
 * the wire. No state is held between calls.
 */
#include "app/social/CollectorTimelineService.h"

#include <fmt/format.h>

#include "app/core/config/FeatureStateSettings.h"
#include "app/core/config/GameConfig.h"
#include "app/net/Call.h"
#include "app/net/Request.h"
#include "engine/base/records/FieldList.h"
#include "engine/base/text/Text.h"

namespace Corvid {
constexpr char MUTERS_ENDPOINT[] = "social://collector_timelines/muters";
constexpr char MUTE_ENDPOINT[] = "social://collector_timelines/mute";

struct MuterInfo {
  std::string MutedProfileId;
};

struct GetMutedUsersResponseDTO {
  std::vector<MuterInfo> Muters;
};

// One entry per profile: true mutes it, false lifts the mute.
struct MuteUsersRequestDTO {
  OrderedMap<std::string, bool> Preferences;
};

RECORD(MuterInfo, FIELD(MutedProfileId, "muted_profile_id"))
RECORD(GetMutedUsersResponseDTO, FIELD(Muters, "collector_timeline_muters"))
RECORD(MuteUsersRequestDTO, FIELD(Preferences, "preferences"))

bool CollectorTimelineService::IsOffered() {
  return GameConfig::HasCollectorTimelineFor(GameConfig::GetBundle()) &&
         FeatureStateSettings::IsOn(FeatureStateSettings::FEATURE_KEY_COLLECTOR_TIMELINE);
}

std::optional<bool> CollectorTimelineService::IsEnabled() const {
  // Looks at the edition alone; IsOffered also asks for the feature switch.
  return GameConfig::HasCollectorTimelineFor(GameConfig::GetBundle());
}

Task<ICollectorTimelineService::MutedUsersResult> CollectorTimelineService::GetMutedUsers(
    std::vector<std::string> userIdFilter, std::stop_token cancellationToken) {
  using enum GetMutedUsersResultCode;
  SimpleRequest request;
  if (!userIdFilter.empty()) request.FilterFields["muted_profile_id"] = Operand(userIdFilter).Value;
  // The selection comes from the record's own list, so a field added there is asked for too.
  for (const std::string& name : FieldNames<MuterInfo>()) request.SelectFields.emplace_back(name);
  const auto reply = co_await Call<GetMutedUsersResponseDTO>(MUTERS_ENDPOINT, request, cancellationToken);
  // A cancelled reply is sorted out first, or it would be reported as a failure with a message.
  if (reply.IsCancelled()) co_return MutedUsersResult{{}, CANCELLED};
  if (!reply)
    co_return MutedUsersResult{
        {}, reply.CodeAs<GetMutedUsersResultCode>(), "Failed to get muted users: " + reply.Message};

  MutedUsersResult result{.Code = SUCCESS};
  for (const MuterInfo& muter : reply.Data->Muters) result.Value.push_back(muter.MutedProfileId);
  co_return result;
}

// Some servers pass on their database's words in place of the code.
static bool IsAlreadyDone(const ResponseInfo& reply) {
  return reply.ErrorCode == CollectorTimelineService::ERROR_CODE_ALREADY_DONE ||
         ToLower(reply.Message).find("duplicate key value violates unique constraint") != std::string::npos;
}

Task<ICollectorTimelineService::MuteResult> CollectorTimelineService::MuteUsers(
    std::vector<std::string> profileIdList, bool mute) {
  using enum MuteUsersResultCode;
  if (profileIdList.empty())
    co_return MuteResult{false, UNKNOWN_ERROR, "The profile ID list cannot be empty"};
  MuteUsersRequestDTO request;
  // The map holds an id once, however often the list names it.
  for (const std::string& id : profileIdList) request.Preferences[id] = mute;
  const Reply<> reply = co_await Call(MUTE_ENDPOINT, request);
  if (reply) co_return MuteResult{true, SUCCESS};
  // IsAlreadyDone goes before the plain code, so that the database's words give ALREADY_MUTED
  // whatever number came with them.
  co_return MuteResult{
      false, IsAlreadyDone(reply) ? ALREADY_MUTED : reply.CodeAs<MuteUsersResultCode>(),
      fmt::format("Failed to {} timeline posts: {}", mute ? "mute" : "unmute", reply.Message)};
}
}  // namespace Corvid
