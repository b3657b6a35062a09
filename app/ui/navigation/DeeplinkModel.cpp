/*
 * Maps the fields of a link's record to their keys, and looks for arguments in both the list and
 * the address.
 */
#include "app/ui/navigation/DeeplinkModel.h"

#include "app/routes/DeepLinkManager.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
RECORD(DeeplinkDTO, FIELD(Url, "url"), FIELD(Args, "args"), FIELD(Source, "source"), FIELD(Title, "title"),
       FIELD(Icon, "icon"), FIELD(Meta, "meta"))

bool DeeplinkModel::HasArguments() const {
  return !dto.Args.empty() || DeepLinkManager::HasArguments(dto.Url);
}
}  // namespace Corvid
