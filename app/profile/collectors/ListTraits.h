// ListTraits: what the seven lists of collectors differ in, but for where they come from.
#pragma once
#include "app/profile/ProfileFollowInitializationData.h"

namespace Corvid {
struct ListTraits {
  static const ListTraits& Of(ListType type);

  // These are terms. A list without a hint has no search.
  const char *Title = "", *SearchHint = nullptr, *Nobody = "";
  // Analytics events, where there are any.
  const char *Followed = nullptr, *Unfollowed = nullptr, *Tapped = "";

  bool NeedsSearch = false;  // the list shows nobody before a search
  bool HasOnlineOnly = false, HasFollowingOnly = false, IsForTrading = false;
};
}  // namespace Corvid
