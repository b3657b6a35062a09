// UntypedReply: a reply on its way to the caller, who alone knows the type of its data.
#pragma once
#include "app/net/ResponseInfo.h"

namespace Corvid {
// Makes the caller's record from its JSON, on the worker pool. Null when the JSON is no such record.
using DataReader = std::shared_ptr<void> (*)(const Json& json);

struct UntypedReply : ResponseInfo {
  std::shared_ptr<void> Data;
  int Count = 0;  // of a list's items on all pages
};
}  // namespace Corvid
