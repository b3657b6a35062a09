// StoreReceipt: what the server needs of a platform's receipt. Only the server judges it.
#pragma once
#include "app/Corvid.h"
#include "engine/base/records/Json.h"

namespace Corvid {
struct StoreReceipt {
  static constexpr const char *GooglePlayStore = "GooglePlay", *AppleAppStore = "AppleAppStore";
  static constexpr int APPLE_RECEIPT_VERSION = 2;

  // Of the platform's text. None, and an error in the log, when it is of no store that the server knows.
  static std::optional<StoreReceipt> Read(const std::string& text);

  std::string TransactionID;          // all of it that may be logged or reported
  Json Data;                          // in the form of its store
  std::string SignedText, Signature;  // of a store that signs: for the engagement service alone
};
}  // namespace Corvid
