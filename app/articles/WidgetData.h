// WidgetData: one piece of an article's body, as the server sends it.
#pragma once
#include "app/Corvid.h"
#include "engine/base/records/Json.h"

namespace Corvid {
struct WidgetData {
  static constexpr const char *CLAIMABLE_WIDGET = "claimable_widget", *UNCLAIMED = "unclaimed",
                              *CLAIMED = "claimed";

  std::string Id, ArticleId;
  std::string Type;
  std::string Status;  // of a reward, for this user: "unclaimed", "claimed" or "expired"
  Json Data;           // depends on the type
};
}  // namespace Corvid
