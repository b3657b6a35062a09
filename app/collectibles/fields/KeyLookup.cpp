/*
 * Fills the index of a key table one pair at a time and reports duplicate keys.
 */
#include "app/collectibles/fields/KeyLookup.h"

#include "app/core/log/AppLog.h"
#include "engine/base/records/FieldList.h"
#include "engine/base/text/Format.h"
#include "engine/draw/Material.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

RECORD(KeyColorPair, FIELD(Key), FIELD(Value))
RECORD(KeySpritePair, FIELD(Key), FIELD(Value))
RECORD(KeyMaterialPair, FIELD(Key), FIELD(Value))
RECORD(KeyObjectsPair, FIELD(Key), FIELD(Value))

void KeyLookup::Add(const std::string& key) {
  // The count rises for a duplicate too, which keeps it in step with the table: keys a, b, a give
  // a=0 and b=1.
  if (!places.emplace(key, indexed++).second) AppLog::LogWarning(Format("Multiple keys found: {0}", key));
}
}  // namespace Corvid
