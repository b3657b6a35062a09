// StoreReceipt: what the server needs of a platform's receipt. Only the server judges it.
#pragma once
#include "app/Corvid.h"
#include "engine/base/records/Json.h"

namespace Corvid {
struct StoreReceipt {
  static constexpr const char *GooglePlayStore = "GooglePlay", *AppleAppStore = "AppleAppStore";
  static constexpr int APPLE_RECEIPT_VERSION = 2;

  // Reads the platform's text. None, and an error in the log, when it is of no store that the server knows.
  static std::optional<StoreReceipt> Read(const std::string& text);

  std::string TransactionID;          // the one part of a receipt that may be logged or reported
  Json Data;                          // in the form that the store gives it
  std::string SignedText, Signature;  // set by stores that sign, and only for the engagement service
};
}  // namespace Corvid
