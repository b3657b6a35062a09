/*
 * Shows one of two buttons, depending on the card's size, and turns a click on either into
 * OnRemove. The clicks are connected once in OnCreated and survive reuse, while those who listen
 * to OnRemove are dropped in each Cleanup and must listen anew.
 */
#include "app/collectibles/cards/overlays/CollectibleRemoveLayer.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(CollectibleRemoveLayer, FIELD(removeButtonThumb), FIELD(removeButtonNormal), BASE(CollectibleLayer))

void CollectibleRemoveLayer::OnCreated() {
  Listen(removeButtonThumb->Clicked, &CollectibleRemoveLayer::RemoveCard);
  Listen(removeButtonNormal->Clicked, &CollectibleRemoveLayer::RemoveCard);
}

void CollectibleRemoveLayer::Init(const Ref<OrderedAttachPanel>& panel, TemplateSize size) {
  removeButtonThumb.Show(size != TemplateSize::Normal);
  removeButtonNormal.Show(size == TemplateSize::Normal);
  CollectibleLayer::Init(panel);
}

void CollectibleRemoveLayer::Cleanup() {
  CollectibleLayer::Cleanup();
  OnRemove.Clear();
}
}  // namespace Corvid
