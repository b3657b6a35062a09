/*
 * Finds a parameter for GetParam, which passes a default value merely to show the type it wants.
 */
#include "app/collectibles/cards/CollectibleAction.h"

#include "app/core/log/AppLog.h"
#include "engine/base/text/Format.h"

namespace Corvid {

const CollectibleActionParams::Value* CollectibleActionParams::Find(std::string_view key,
                                                                    const Value& like) const {
  // Indexed by the variant's index, so the order must follow the alternatives of Value: a float
  // has index 1 and is reported as "float".
  static constexpr const char* TYPES[] = {"bool", "float", "text"};
  const auto entry = parameters.find(key);
  if (entry == parameters.end()) return nullptr;
  if (entry->second.index() == like.index()) return &entry->second;
  AppLog::LogWarning(Format("CollectibleActionParams.GetParam : key={0} is not of type={1}! It is type={2}",
                            key, TYPES[like.index()], TYPES[entry->second.index()]));
  return nullptr;
}
}  // namespace Corvid
