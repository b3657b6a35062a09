// CardPicture: a card's face, fetched from the asset host for the size at which it is shown.
#pragma once
#include "engine/base/Latest.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Picture.h"

namespace Corvid {
class CardPicture : public Engine::Component {
 public:
  const std::string& GetCard() const { return card; }
  // Lets go of what it still fetches for another one.
  void SetCard(std::string id);

  void OnEnabled() override;
  void OnDisabled() override { fetching.Forget(); }

 private:
  Engine::Task<> Fetch(Engine::Latest::Run run);

  Engine::Ref<Engine::Picture> face;
  std::string card, shown;
  Engine::Latest fetching;
};
}  // namespace Corvid
