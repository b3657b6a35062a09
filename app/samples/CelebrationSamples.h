// What starts celebrations for pictures and trials, where no feature does.
#pragma once
#include "app/Corvid.h"
#include "app/samples/SampleRewards.h"
#include "engine/scene/Component.h"

namespace Corvid {
class DirectorSetSequence;

class CelebrationSample final : public Component {
 public:
  // Opens all packs that the user owns. They are gone afterwards, and their cards are the user's.
  static Task<bool> OpenOwnPacks();

 private:
  void OpenPacks() { Forget(OpenOwnPacks()); }
  Task<> Celebrate();

  SampleRewards rewards;
  std::string theme;
};

// Plays a celebration of the other family, which goes by timelines and stands on the shelf, and passes taps
// on to it.
class DirectedSample final : public Component {
 public:
  void OnStarted() override { Forget(Play()); }
  void OnDisabled() override;

 private:
  Task<> Play();
  void Tap();

  SampleRewards rewards;
  Ref<DirectorSetSequence> sequence;
  Ref<SceneObject> ended;  // shown after the sequence
  bool isIntroOver = false;
};
}  // namespace Corvid
