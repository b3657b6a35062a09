// BaseDTO: what the binder's records with an id have in common.
#pragma once
#include "app/Corvid.h"
#include "engine/base/OrderedMap.h"

namespace Corvid {
struct BaseDTO {
  std::string Id;

  // The records by their ids, in the list's order. Of records with the same id the first is kept.
  template <class Record>
  static OrderedMap<std::string, std::shared_ptr<const Record>> DataArrayToDict(
      const std::vector<Record>& records) {
    OrderedMap<std::string, std::shared_ptr<const Record>> byId;
    for (const Record& record : records) byId.try_emplace(record.Id, std::make_shared<const Record>(record));
    return byId;
  }
};
}  // namespace Corvid
