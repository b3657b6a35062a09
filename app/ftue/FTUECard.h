// FTUECard: a card in space on the first-run pages. It wears one of the edition's cards that the settings
// name.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Engine {
class Mesh;
}

namespace Corvid {
class FTUECard final : public Component {
  void OnCreated() override;
  Task<> Fetch(std::string card);

  Ref<Mesh> mesh;
  int number = 0;  // which of the cards in the setting
};
}  // namespace Corvid
