// MissionSummaryView: what a mission asks for, how far the user is, and the way to work on it or to claim it.
#pragma once
#include "app/missions/Mission.h"
#include "app/missions/MissionTypeIdentifier.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ComplexMeter;
class RedeemableItemPanel;
class TimerView;

using MissionHandler = Handler<void(Mission)>;

class MissionSummaryView : public Component {
 public:
  void Setup(const Mission& shown, const MissionHandler& viewHandler, const MissionHandler& claimHandler);

  void OnCreated() override;

 private:
  void ShowDeadline();
  void OnView();
  void OnClaim();

  Ref<Text> title, description;
  Ref<ComplexMeter> progressMeter;
  Ref<TimerView> expirationTime;
  Ref<SceneObject> viewRoot, claimRoot;
  Ref<Button> viewButton, claimButton;
  Ref<Text> viewButtonText;
  Ref<RedeemableItemPanel> redeemableItemPanel;  // may be unset

  std::optional<Mission> mission;
  MissionHandler viewCb, claimCb;
  MissionTypeIdentifier missionTypeIdentifier;
};
}  // namespace Corvid
