/*
 * Ties the term records to their field names and looks up the one for a kind of post.
 */
#include "app/social/timeline/ListTypeInfo.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
RECORD(ListTypeInfo, FIELD(listType), FIELD(nameTerm), FIELD(noCollectiblesWarningTerm))

ListTypeInfo FindListType(const std::vector<ListTypeInfo>& all, TimelinePostInfoType type) {
  const auto found = std::ranges::find(all, type, &ListTypeInfo::listType);
  // Even the fallback carries the asked kind; only its terms are empty.
  return found == all.end() ? ListTypeInfo{type} : *found;
}
}  // namespace Corvid
