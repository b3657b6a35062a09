/*
 * Reports a paid purchase to analytics: its verification, the request to the server and the
 * response as steps 1 to 3, and the revenue with what was granted. The transaction ID ties the
 * reports of one order together. It is read from the receipt without a check, so the purchase must
 * have one before any of these is called.
 */
#include "app/store/payments/IapReports.h"

#include "app/net/ResponseInfo.h"
#include "app/rewards/Redeemable.h"
#include "app/services/AnalyticsManager.h"
#include "app/services/engagement/IapDetails.h"
#include "engine/base/text/Format.h"

namespace Corvid {
// The success is a constant here, so this is only for a receipt that has passed.
void IapReports::Verified(const PendingPurchase& purchase) {
  AnalyticsManager::TrackEvent(
      AnalyticsConstants::IAP_VERIFIED,
      {AnalyticsConstants::TRANSACTION_ID, purchase.Receipt->TransactionID, AnalyticsConstants::STEP_NUM, "1",
       AnalyticsConstants::SUCCESSFUL, "true", AnalyticsConstants::BILLING_ERROR, "None",
       AnalyticsConstants::BRANTLE_ERROR, ""});
}

void IapReports::Request(const PendingPurchase& purchase) {
  AnalyticsManager::TrackEvent(
      AnalyticsConstants::IAP_REQUEST,
      {AnalyticsConstants::TRANSACTION_ID, purchase.Receipt->TransactionID, AnalyticsConstants::STEP_NUM, "2",
       AnalyticsConstants::STORE_ITEM_ID, purchase.Request.StoreItemId});
}

void IapReports::Response(const PendingPurchase& purchase, const Reply<PurchaseResponse>& reply) {
  std::string problem = reply.Response ? "" : "Response is null";
  // An error's own text replaces the one about the missing response. Its last part is 0 when the
  // error has no code.
  if (const std::optional<Error> error = reply.GetError())
    problem = Format("{0} {1} {2}", error->Reason, error->CustomMessage, error->Code ? error->Code->Code : 0);
  // The case of the letters tells two failures apart: "False" with a response, "false" without
  // one.
  const char* successful = reply ? "True" : reply.Response ? "False" : "false";
  AnalyticsManager::TrackEvent(
      AnalyticsConstants::IAP_RESPONSE,
      {AnalyticsConstants::TRANSACTION_ID, purchase.Receipt->TransactionID, AnalyticsConstants::STEP_NUM, "3",
       AnalyticsConstants::STORE_ITEM_ID, purchase.Request.StoreItemId, AnalyticsConstants::SUCCESSFUL,
       successful, AnalyticsConstants::BILLING_ERROR, "None", AnalyticsConstants::BRANTLE_ERROR, problem});
}

// The grant tells what was bought: a purchase of an earlier run has no store item any more.
static Redeemable BundleOf(const RedemptionResponseData& grant) {
  // Collectibles must hold a map, even an empty one, before the loop below counts into it.
  RedeemableData bundle{.XP = grant.Xp,
                        .Gems = grant.Gems,
                        .Coins = grant.Coins,
                        .Collectibles = CountsById(),
                        .CustomizationUnlocks = grant.CustomizationUnlocks};
  // The instance is ignored: three packs of one definition become a single entry with the count 3.
  for (const auto& [instance, definition] : grant.PackInstanceIds) ++bundle.Packs[definition];
  for (const CollectibleInstanceModel& copy : grant.CollectibleInstances)
    ++(*bundle.Collectibles)[copy.CollectibleDefinitionId];
  // Makes an empty list, so a grant without trophies gives a list of none rather than no list.
  bundle.TrophyDefinitionIDs.emplace();
  for (const TrophyInstanceData& trophy : grant.Trophies)
    bundle.TrophyDefinitionIDs->push_back(trophy.TrophyDefinition.Id);
  return Redeemable(std::move(bundle));
}

void IapReports::Revenue(const PendingPurchase& purchase, const PurchaseResponse& response) {
  const PurchaseRequest& request = purchase.Request;
  // The product comes from the purchase itself, so the report doesn't depend on the platform being
  // ready.
  AnalyticsManager::TrackIAP(request.CategoryId, request.ProductId, request.StoreItemId, purchase.Product);
  IapDetails details{.PurchaseData = purchase.Receipt->SignedText,
                     .DataSignature = purchase.Receipt->Signature};
  // Without redemption data the rewards stay unset, and the revenue is reported all the same.
  if (response.RedemptionData) details.Rewards.emplace(BundleOf(*response.RedemptionData));
  AnalyticsManager::Iap(purchase.Receipt->TransactionID, purchase.Product, 1, details);
}
}  // namespace Corvid
