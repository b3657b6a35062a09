/*
 * Keeps the list of granted awards for the current user and answers from it whether a set, wave or
 * variant has one. A forced refresh replaces the list, counts its variants and raises
 * AwardsFetched. A change of user empties all this and cancels the request under way.
 */
#include "app/contests/awards/AwardsManager.h"

#include <set>

#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/net/Call.h"
#include "app/net/Request.h"
#include "app/ui/popups/ReportFailure.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
constexpr char GRANTED_AWARDS_ENDPOINT[] = "collections://set_award_instance/granted_awards";

struct GrantedAwardResponseData {
  std::vector<GrantedAwardData> GrantedAwards;
};

RECORD(GrantedAwardData, FIELD(SetId, "set_id"), FIELD(WaveId, "wave_id"), FIELD(VariantId, "variant_id"))
RECORD(GrantedAwardResponseData, FIELD(GrantedAwards, "granted_set_awards"))

AwardsManager::AwardsManager() {
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &AwardsManager::OnUserChanged);
}

// The screens that show awards fetch them.
Task<bool> AwardsManager::StartupAsync() {
  co_return true;
}

bool AwardsManager::Has(std::string GrantedAwardData::* level, const std::string& id) {
  // One search serves all three levels, as the member pointer picks the id to compare. An empty id
  // never matches, though an award may lack one.
  const auto self = Instance();
  return self && !id.empty() && std::ranges::count(self->currentGrantedAwards, id, level) > 0;
}

Task<std::optional<int>> AwardsManager::RefreshVariantsAndGetNumClaimableAwards(bool forceRefresh) {
  // Without forceRefresh this answers from memory, which is no value before the first successful
  // fetch.
  if (forceRefresh) co_await GetGrantedAwards();
  co_return numClaimableAwards;
}

Task<> AwardsManager::GetGrantedAwards() {
  auto reply =
      co_await Call<GrantedAwardResponseData>(GRANTED_AWARDS_ENDPOINT, Request(), ofThisUser.get_token());
  // Returning here leaves the old list and count untouched, and AwardsFetched isn't raised.
  if (!reply) co_return ReportFailure(reply);
  currentGrantedAwards = std::move(reply.Data->GrantedAwards);
  // The set counts each variant once: awards for A, A and B give 2, while the list keeps all
  // three.
  std::set<std::string> variants;
  for (const GrantedAwardData& award : currentGrantedAwards) variants.insert(award.VariantId);
  numClaimableAwards = int(variants.size());
  AwardsFetched.Raise();
}

void AwardsManager::OnUserChanged() {
  currentGrantedAwards.clear();
  numClaimableAwards.reset();
  // A stopped source can't be used again, so a fresh one is put in place before the old one is
  // stopped. Requests made from then on carry the new token.
  std::exchange(ofThisUser, {}).request_stop();
}
}  // namespace Corvid
