// TeamColorChanger: paints the picture beside it in the colour of the signed-in user's favourite team.
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Color.h"
#include "engine/scene/Component.h"

namespace Corvid {
class TeamColorChanger final : public Component {
 public:
  void UpdateColor();
  // A transparent colour means that there is no favourite team.
  void UpdateColorBasedOnFavTeam(Color teamColor);

 private:
  void OnEnabled() override;
  Task<> ShowTeamColor();

  bool useDefaultColor = false;
  Color defaultColor{189 / 255.f, 189 / 255.f, 189 / 255.f};
  Routine tinting{this};
};
}  // namespace Corvid
