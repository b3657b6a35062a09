// CollectibleRemoveLayer: the button that takes a card out of a slot or a list.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/cards/CollectibleCreationData.h"
#include "app/collectibles/cards/overlays/CollectibleLayer.h"

namespace Corvid {
class CollectibleRemoveLayer final : public CollectibleLayer {
 public:
  Engine::Event<> OnRemove;

  void Init(const Ref<OrderedAttachPanel>& panel, TemplateSize size);
  void Cleanup() override;
  void OnCreated() override;

 private:
  void RemoveCard() { OnRemove.Raise(); }

  Ref<Button> removeButtonThumb, removeButtonNormal;
};
}  // namespace Corvid
