/*
 * Registers the fields of the view and its track pairs for the component table.
 */
#include "app/collectibles/celebration/CelebrationFxView.h"

#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
RECORD(CelebrationFxTrackKeyPair, FIELD(key), FIELD(trackObject))
COMPONENT(CelebrationFxView, FIELD(pairingKeyOverride), FIELD(trackPairs))
}  // namespace Corvid
