// Claim: all that follows a tap on "Claim": the overlay while the server is asked, the screen's own reveal if
// it has one, the celebration, and the new balance. It goes to its end also when the screen is gone.
//
//   if (co_await Claim(MailService::Instance()->ClaimReward(id))) RemoveRow(id);
#pragma once
#include "app/Corvid.h"
#include "app/rewards/RedemptionResponse.h"
#include "app/ui/loading/LoadingLease.h"

namespace Corvid {
class IPropertyFieldWrapper;
struct ResponseInfo;

// What the server granted, and how that is to be celebrated.
struct ClaimedReward {
  RedemptionResponseData Grant;
  std::shared_ptr<IPropertyFieldWrapper> Theme = {};
  bool ShowOnlySummary = false;  // the reveal shows the reward itself
  bool UpdatesProfile = true;
  bool IsUnseen = false;  // no answer told what was given, so nobody knows what to celebrate
};

// A screen's own reveal of the reward, such as a wheel that spins. The celebration follows however it ends.
using ClaimReveal = Handler<Task<>(RedemptionResponseData grant)>;

// Answers whether the server has granted the reward, whatever became of the celebration. The call is a
// service's or a manager's, never the screen's own, and tells the user why when it answers nothing. Whatever
// may have been given all the same is then noticed.
Task<bool> Claim(Task<std::optional<ClaimedReward>> call, ClaimReveal reveal = {},
                 LoadingRequest overlay = {});

// For a claim that failed although the reward has been given: by this very call, whose answer was lost, or by
// one before, say on another device. Tells the user.
ClaimedReward GivenUnseen(const ResponseInfo& reply);

// To be called after a lost answer to something that gives or takes: balances, cards, avatars, awards and the
// mail's badge are brought up to date.
void NoticeUnseenGrants();
}  // namespace Corvid
