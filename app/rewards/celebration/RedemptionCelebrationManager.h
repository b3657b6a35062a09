// RedemptionCelebrationManager: plays the celebration of a reward, over all screens and under the popups.
//
//   const bool isBack = co_await RedemptionCelebrationManager::Instance()->PlayAsync({.Coins = 50});
//
// The flow template of the theme has one action for each kind of reward, and that plays a step for each
// record of its kind (see steps/). There is no manager where the setting HasRedemption is off.
#pragma once
#include "app/Corvid.h"
#include "app/rewards/celebration/RedemptionCelebrationData.h"
#include "engine/scene/Component.h"

namespace Corvid {
class LayeredScene;
class RedemptionCelebrationCreateData;
class RedemptionCelebrationView;
class RedemptionSequenceStep;

class RedemptionCelebrationManager final : public SceneSingleton<RedemptionCelebrationManager> {
 public:
  static constexpr const char* CONTAINER_NONE = "none";  // the key of cards that came in no pack
  static constexpr const char *THEME_DEFAULT = "default", *THEME_MYSTERYBOX = "MysteryBox",
                              *THEME_CRAFTING = "Crafting", *THEME_CAMPAIGN = "Campaign",
                              *THEME_CONTEST = "Contest";
  static constexpr const char* THEME_KEYS[] = {THEME_MYSTERYBOX, THEME_CRAFTING, THEME_CAMPAIGN,
                                               THEME_CONTEST};

  // Set by the guide while it waits for a celebration's end: steps then hide what would lead elsewhere.
  static inline bool LockSequenceFlow = false;

  // Plays after all celebrations that were asked for before.
  // False when the user has left it for another screen, or is no longer signed in.
  Task<bool> PlayAsync(RedemptionCelebrationData data);
  bool IsPlaying() const { return !lastTurn.IsDone(); }
  // Ends the celebration that is playing, as the user goes to another screen.
  void ForceComplete();

  void OnCreated() override;
  void OnFrame() override;

 private:
  using Celebration = std::shared_ptr<const RedemptionCelebrationData>;
  using CreateData = std::shared_ptr<RedemptionCelebrationCreateData>;

  Task<> Play(Celebration data);
  // None when the celebration was ended meanwhile.
  Task<CreateData> ConvertData(Celebration data);
  Task<> PlaySequence(CreateData createData);
  // Waits for work that may go on long after the user has had enough.
  // False when the celebration was ended first.
  Pause UnlessCancelled(const AnyTask& work) const;
  void Cleanup();
  void ResetView();

  void OnIterate();
  void OnExit();
  bool BackButtonTriggered();

  Ref<LayeredScene> layeredScene;
  Ref<RedemptionCelebrationView> view;

  Ref<RedemptionSequenceStep> flowSequence;
  std::stop_source cancellationTokenSource;
  Task<> lastTurn;  // ends with the celebration that was asked for last
  bool willReturn = true, isConverting = false;
};
}  // namespace Corvid
