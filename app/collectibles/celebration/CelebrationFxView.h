// CelebrationFxView: the place in a card's template where its celebration effects stand, and what it tells
// them.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
// An object of the card that the effects' tracks of this name animate.
struct CelebrationFxTrackKeyPair {
  std::string key;
  Ref<SceneObject> trackObject;
};

class CelebrationFxView final : public Component {
 public:
  // The key by which effects are asked for the variant that fits this kind of card.
  const std::string& GetPairingKeyOverride() const { return pairingKeyOverride; }
  const std::vector<CelebrationFxTrackKeyPair>& GetTrackPairs() const { return trackPairs; }

  bool UseDefaultCelebration = false;  // plays only the default reveal, whatever the card names

 private:
  std::string pairingKeyOverride;
  std::vector<CelebrationFxTrackKeyPair> trackPairs;
};
}  // namespace Corvid
