// ContestEventView: what a player of the user's lineup has done, when, and how many points it brought.
#pragma once
#include "app/contests/ContestInfo.h"
#include "engine/scene/Component.h"

namespace Corvid {
struct PlayerEventTypeNamings;

class ContestEventView final : public Component {
 public:
  using Component::Show;
  void Show(const IContestEventInfo& event);
  void Hide() { Component::Show(false); }

  void OnCreated() override;

 private:
  std::string GetDescription(const IContestEventInfo& event) const;
  std::string GetPointsText(float points) const;

  Ref<Text> pointsText, descriptionText, timeText;
  std::string pointsTemplate = "Contests/NUMBER_OF_POINTS";  // a term
  std::string positivePointsTemplate = "<#80993B>+{0}</color>";
  std::string negativePointsTemplate = "<#872B2B>{0}</color>";
  std::string zeroPointsTemplate = "<#3F3F3F>{0}</color>";
  std::string timeFormat = "Common/TIME_FORMAT";              // a term
  std::string playerActionDescriptionTemplate = "{0} - {1}";  // the player, and the event
  std::shared_ptr<PlayerEventTypeNamings> playerEventTypeNamings;
};
}  // namespace Corvid
