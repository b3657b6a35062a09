// DirectorSetSequenceData: which director sets one run of a sequence wants, group by group. Each sequence
// derives its own, with what it presents.
#pragma once
#include <string>
#include <tsl/ordered_set.h>

#include "app/Corvid.h"
#include "engine/base/OrderedMap.h"

namespace Corvid {
using DirectorSetKeys = tsl::ordered_set<std::string>;

struct DirectorSetGroupData {
  std::string Theme;  // with one, the group's templates stand under "{group}_{theme}"
  DirectorSetKeys Keys;
};

struct DirectorSetSequenceData {
  OrderedMap<std::string, DirectorSetGroupData> DirectorySetGroups;

  virtual ~DirectorSetSequenceData() = default;
};
}  // namespace Corvid
