// CardSample: shows one of the user's cards by its id, for the sheets on which cards are judged by eye.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/cards/CollectibleCreationData.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleController;

class CardSample final : public Component {
 public:
  void OnStarted() override { Forget(ShowCard()); }
  void OnDisabled() override { GiveBack(); }

  // The buttons of a sheet call these.
  void Change(std::string otherId);
  void Celebrate(bool show);
  void StopCelebrating();

 private:
  Task<> ShowCard();
  Task<> CelebrateWhenLoaded();
  void GiveBack();
  // A tap turns the card over.
  void Flip(bool atOnce);

  std::string id;
  CollectibleCreationData data;
  bool showsBack = false;
  int chosen = 0;

  Ref<CollectibleController> card;
};
}  // namespace Corvid
