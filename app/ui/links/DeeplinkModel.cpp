/*
 * Names the fields of a link's record, and asks DeepLinkManager about the Url only when the record
 * has no Args itself.
 */
#include "app/ui/links/DeeplinkModel.h"

#include "app/ui/links/DeepLinkManager.h"
#include "engine/base/FieldList.h"

namespace Corvid {
RECORD(DeeplinkDTO, FIELD(Url, "url"), FIELD(Args, "args"), FIELD(Source, "source"), FIELD(Title, "title"),
       FIELD(Icon, "icon"), FIELD(Meta, "meta"))

bool DeeplinkModel::HasArguments() const {
  return !dto.Args.empty() || DeepLinkManager::HasArguments(dto.Url);
}
}  // namespace Corvid
