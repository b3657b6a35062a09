// ListTypeInfo: the words for a kind of post. Content lists one for each kind that needs some.
#pragma once
#include "app/social/timeline/ITimelinePostInfo.h"

namespace Corvid {
struct ListTypeInfo {
  TimelinePostInfoType listType = TimelinePostInfoType::TradeList;
  std::string nameTerm;
  std::string noCollectiblesWarningTerm;  // why an empty list can't be posted
};

// A kind that isn't listed gets the defaults.
ListTypeInfo FindListType(const std::vector<ListTypeInfo>& all, TimelinePostInfoType type);
}  // namespace Corvid
