/*
 * Gives the pictures of the fan the cards named in the settings, and fits the stage to the height
 * there is.
 */
#include "app/account/login/CardFan.h"

#include "app/core/config/ConfigManager.h"
#include "app/ui/kit/CardPicture.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(CardFan, FIELD(cards), FIELD(stage))

void CardFan::OnCreated() {
  const auto names = ConfigManager::GetArray<std::string>(ConfigSection::FTUE, "LoginCards");
  // With five pictures and three names, the last two pictures are left as they are.
  for (size_t i = 0; i < std::min(cards.size(), names.size()); ++i) cards[i]->SetCard(names[i]);
}

void CardFan::OnResized() {
  // A fan 300 high with a stage of 400 gives 0.75; one 500 high stays at 1.
  const double share = Rectangle::Of(*GetObject())->GetHeight() / Rectangle::Of(*stage)->GetHeight();
  const double scale = Clamp(share, 0., 1.);
  stage->GetPlacement().SetLocalScale({scale, scale, 1});
}
}  // namespace Corvid
