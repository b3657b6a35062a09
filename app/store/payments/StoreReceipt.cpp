/*
 * Turns a platform's receipt text into the form that is posted to the server. Read unpacks the
 * outer JSON, picks the layout by the store's name and writes the matching record back as JSON.
 * Unreadable JSON gives empty fields rather than an error; an unknown store is what makes Read
 * fail.
 */
#include "app/store/payments/StoreReceipt.h"

#include "app/core/log/AppLog.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
struct StorePurchaseReceipt {
  std::string Store, TransactionID, Payload;
};
struct GooglePlayReceiptPayload {
  std::string json, signature;
};
struct GooglePlayReceiptData {
  std::string purchaseId, packageName, productId, purchaseTime, purchaseState, purchaseToken, orderId;
};
struct AppleReceiptData {
  std::string purchaseId, data;
  int version = StoreReceipt::APPLE_RECEIPT_VERSION;
};
RECORD(StorePurchaseReceipt, FIELD(Store), FIELD(TransactionID), FIELD(Payload))
RECORD(GooglePlayReceiptPayload, FIELD(json), FIELD(signature))
RECORD(GooglePlayReceiptData, FIELD(purchaseId), FIELD(packageName), FIELD(productId), FIELD(purchaseTime),
       FIELD(purchaseState), FIELD(purchaseToken), FIELD(orderId))
RECORD(AppleReceiptData, FIELD(purchaseId), FIELD(data), FIELD(version))
RECORD(StoreReceipt, FIELD(TransactionID), FIELD(Data), FIELD(SignedText), FIELD(Signature))

static GooglePlayReceiptData ReadGooglePlayPayload(const GooglePlayReceiptPayload& payload) {
  // The json field is itself JSON kept as text, so it takes a parse of its own.
  auto data = ReadJson<GooglePlayReceiptData>(payload.json).value_or(GooglePlayReceiptData());
  // Replaces whatever purchaseId the text held.
  data.purchaseId = data.purchaseToken;
  if (data.orderId.empty()) data.orderId = "TEST_WITH_SANDBOX";  // test purchases have none
  return data;
}

std::optional<StoreReceipt> StoreReceipt::Read(const std::string& text) {
  const auto receipt = ReadJson<StorePurchaseReceipt>(text).value_or(StorePurchaseReceipt());
  // Tried before the store is known. A payload of another form falls back to empty texts, which
  // leaves SignedText and Signature empty.
  const auto payload =
      ReadJson<GooglePlayReceiptPayload>(receipt.Payload).value_or(GooglePlayReceiptPayload());
  // The signed text is passed on as it came, not rebuilt from the record: a signature holds for
  // the exact text alone.
  const auto with = [&](const auto& data) {
    return StoreReceipt{receipt.TransactionID, *ParseJson(WriteJson(data)), payload.json, payload.signature};
  };
  if (receipt.Store == GooglePlayStore) return with(ReadGooglePlayPayload(payload));
  if (receipt.Store == AppleAppStore) return with(AppleReceiptData{receipt.TransactionID, receipt.Payload});
  AppLog::LogError("IapManager.ProcessPurchase() Invalid store! purchaseReceipt=Store=" + receipt.Store +
                   " TransactionID=" + receipt.TransactionID);
  return std::nullopt;
}
}  // namespace Corvid
