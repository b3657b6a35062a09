// What starts celebrations for pictures and trials, where no feature does.
#pragma once
#include "app/Corvid.h"
#include "app/samples/SampleRewards.h"
#include "engine/scene/Component.h"

namespace Corvid {
class DirectorSetSequence;

class CelebrationSample final : public Component {
 public:
  // All that the user owns unopened. They are gone afterwards, and their cards are the user's.
  static Task<bool> OpenOwnPacks();

 private:
  void OpenPacks() { Forget(OpenOwnPacks()); }
  Task<> Celebrate();

  SampleRewards rewards;
  std::string theme;
};

// Plays one of the sequences that go by timelines, and passes taps on to it.
class DirectedSample final : public Component {
 public:
  void OnStarted() override { Forget(Play()); }
  void OnDisabled() override;

 private:
  Task<> Play();
  void Tap();

  SampleRewards rewards;
  Ref<DirectorSetSequence> sequence;
  Ref<SceneObject> ended;  // is shown afterwards
  bool isIntroOver = false;
};
}  // namespace Corvid
