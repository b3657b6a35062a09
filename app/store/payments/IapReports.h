// IapReports: what analytics hear of a purchase for money, step by step, once it has a receipt.
#pragma once
#include "app/store/payments/PendingPurchases.h"

namespace Corvid::IapReports {
void Verified(const PendingPurchase& purchase);
// These two are for each post of the receipt.
void Request(const PendingPurchase& purchase);
void Response(const PendingPurchase& purchase, const Reply<PurchaseResponse>& reply);
// Reports only what the server has granted.
void Revenue(const PendingPurchase& purchase, const PurchaseResponse& response);
}  // namespace Corvid::IapReports
