/*
 * Talks to the mail service on behalf of the current profile: it lists mails, opens one, deletes
 * one, claims a reward and counts what is available. Each method builds a request, awaits one
 * typed reply and boils it down to a plain value, where an unset, null or zero answer stands for
 * failure. Marking, claiming and counting go through Ask, which passes the reply to ReportFailure.
 * Deleting goes its own way, because a failed reply is first checked against a fresh mail list. No
 * mails are held between calls.
 */
#include "app/mail/MailService.h"

#include "app/net/Call.h"
#include "app/net/ErrorCodes.h"
#include "app/profile/ProfileManager.h"
#include "app/ui/popups/errors/ReportFailure.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
namespace {
constexpr char GET_MAIL_ENDPOINT[] = "mail://mail_instances/find_available";
constexpr char VIEW_MAIL_ENDPOINT[] = "mail://mail_instances/open";
constexpr char DELETE_MAIL_ENDPOINT[] = "mail://mail_instances/remove";
constexpr char CLAIM_MAIL_ENDPOINT[] = "mail://mail_instances/claim";
constexpr char GET_MAIL_COUNT[] = "mail://mail_instances/available_count";

// The default initializer runs anew for each request, so a request carries the profile that is
// current when it is built, not when the service was made.
struct MailProfRequest {
  std::string ProfileId = ProfileManager::GetCurrentId();
};
struct MailProfInstanceRequest : MailProfRequest {
  explicit MailProfInstanceRequest(std::string instanceId) : InstanceId(std::move(instanceId)) {}

  std::string InstanceId;
};

struct MailResponse {
  Mails mailItems;
};
struct MailItemResponse {
  std::shared_ptr<MailInstance> mailItem;
};
struct MailCountResponse {
  int count = 0;
};
struct ClaimMailData {
  RedemptionResponseData redemptionData;
};

// Unset after a failure, of which the user is told.
template <class T>
Task<std::optional<T>> Ask(Task<Reply<T>> call, std::vector<FailureWording> words = {}) {
  // The reply is reported on before its data is moved out, so ReportFailure still sees it whole.
  Reply<T> reply = co_await call;
  ReportFailure(reply, words);
  co_return reply ? std::move(reply.Data) : std::nullopt;
}
}  // namespace

// The quoted names are the keys of the service's records and must stay as the service spells them,
// while the members may be renamed freely. BASE adds the profile id to a request that also names a
// mail.
RECORD(MailDefinition, FIELD(Id, "id"), FIELD(title, "title"), FIELD(message, "message"),
       FIELD(status, "status"), FIELD(recipientOption, "recipient_option"),
       FIELD(recipientCohorts, "recipient_cohorts"), FIELD(sentTime, "send_at"),
       FIELD(createTime, "created_at"), FIELD(modifyTime, "modified_at"), FIELD(redeemable, "redeemable"),
       FIELD(deeplinkObjects, "deeplinks"))
RECORD(MailInstance, FIELD(Id, "id"), FIELD(app, "app"), FIELD(profileId, "profile_id"),
       FIELD(status, "status"), FIELD(claimedAt, "claimed_at"), FIELD(mailDefId, "mail_definition_id"),
       FIELD(mailDefinition, "mail_definition"), FIELD(createTime, "created_at"),
       FIELD(modifyTime, "modified_at"))
RECORD(MailProfRequest, FIELD(ProfileId, "profile_id"))
RECORD(MailProfInstanceRequest, FIELD(InstanceId, "instance_id"), BASE(MailProfRequest))
RECORD(MailResponse, FIELD(mailItems, "mail_instances"))
RECORD(MailItemResponse, FIELD(mailItem, "mail_instance"))
RECORD(MailCountResponse, FIELD(count, "count"))
RECORD(ClaimMailData, FIELD(redemptionData, "redemption_response"))

Task<std::optional<Mails>> MailService::GetMailAsync() {
  auto reply =
      co_await Call<MailResponse>(Asks(GET_MAIL_ENDPOINT), MailProfRequest(), {}, "Fetching the mails");
  if (!reply) co_return std::nullopt;
  // Callers get a list without null entries. An empty list means that there are no mails, while an
  // unset one means that the fetch failed.
  std::erase(reply.Data->mailItems, nullptr);  // what is no record
  co_return std::move(reply.Data->mailItems);
}

Task<std::shared_ptr<MailInstance>> MailService::MarkAsReadAsync(std::string mailId) {
  const auto answer = co_await Ask(Call<MailItemResponse>(
      Sets(VIEW_MAIL_ENDPOINT), MailProfInstanceRequest(std::move(mailId)), {}, "Marking a mail as read"));
  // Null after a failure, and also when the reply came without a mail.
  co_return answer ? answer->mailItem : nullptr;
}

namespace {
// Looks for the mail in a newly fetched list. When that fetch fails too, the answer is false, so a
// deletion is never taken as done without evidence. The list is raw here, so null entries have to
// be skipped in the comparison.
Task<bool> IsMailDeleted(std::string mailId) {
  const auto left =
      co_await Call<MailResponse>(Asks(GET_MAIL_ENDPOINT), MailProfRequest(), {}, "Fetching the mails");
  if (!left) co_return false;
  co_return std::ranges::none_of(left.Data->mailItems,
                                 [&](const auto& mail) { return mail && mail->Id == mailId; });
}
}  // namespace

Task<int> MailService::DeleteItemAsync(std::string mailId) {
  // The id is copied rather than moved, since the check after a failure needs it again.
  const auto reply = co_await Call<MailCountResponse>(Adds(DELETE_MAIL_ENDPOINT),
                                                      MailProfInstanceRequest(mailId), {}, "Deleting a mail");
  if (reply) co_return reply.Data->count;
  // A failed reply doesn't prove that the mail is still there. If WasDone confirms the deletion,
  // it counts as one removed mail and no failure is reported.
  if (co_await WasDone(reply, [mailId] { return IsMailDeleted(mailId); })) co_return 1;
  ReportFailure(reply);
  co_return 0;
}

Task<std::optional<ClaimedReward>> MailService::ClaimMailAsync(std::string instanceId) {
  // The error for a missing record gets the wording for rewards that were claimed already. The
  // answer isn't const, so that the redemption data can be moved out of it below.
  auto answer = co_await Ask(
      Call<ClaimMailData>(Adds(CLAIM_MAIL_ENDPOINT), MailProfInstanceRequest(std::move(instanceId)), {},
                          "Claiming a mail's reward"),
      {{ErrorCodes::NOT_FOUND_IN_DATABASE, "Error/ALREADY_CLAIMED_REWARDS"}});
  co_return answer ? std::optional(ClaimedReward{std::move(answer->redemptionData)}) : std::nullopt;
}

Task<std::optional<int>> MailService::GetMailUnreadCountOnly() {
  const auto answer = co_await Ask(Call<MailCountResponse>(
      Asks(GET_MAIL_COUNT), {}, {}, "Something went wrong when trying to fetch the Mail count",
      {.Verb = HttpVerb::Get}));
  // Zero is a real count. Only an unset answer means that the count isn't known.
  co_return answer ? std::optional(answer->count) : std::nullopt;
}
}  // namespace Corvid
