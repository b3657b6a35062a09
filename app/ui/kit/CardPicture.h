// CardPicture: the face of a card of which only the picture's name is known, fetched for the size at which it
// is shown.
#pragma once
#include "app/Corvid.h"
#include "app/ui/kit/CardLook.h"
#include "engine/base/Latest.h"

namespace Corvid {
class CardPicture : public CardFace {
 public:
  const std::string& GetCard() const { return card; }
  // What is still being fetched for another card is dropped.
  void SetCard(std::string id);

  void OnEnabled() override;
  void OnDisabled() override { fetching.Forget(); }

 private:
  Task<> Fetch(Latest::Run run);

  std::string card;
  Ref<SceneObject> blank;  // shown meanwhile
  Latest fetching;
};
}  // namespace Corvid
