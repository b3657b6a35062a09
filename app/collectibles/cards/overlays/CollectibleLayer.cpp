/*
 * Lends the widgets of an overlay to a card's panel and takes them back in Cleanup. A widget is
 * visible only while its layer is enabled, the layer's object is active, and its group has no root
 * objects or an active one. Nothing watches those roots, so RefreshWidgetVisibility has to be
 * called after they change.
 */
#include "app/collectibles/cards/overlays/CollectibleLayer.h"

#include "app/ui/widgets/panels/OrderedAttachPanel.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

RECORD(CollectibleLayerWidgetGroup, FIELD(Widget), FIELD(RootObjects))
COMPONENT(CollectibleLayer, FIELD(widgetGroups))

void CollectibleLayerWidgetGroup::SetVisible(bool visible) const {
  const auto isShown = [](const Ref<SceneObject>& root) { return root && root->IsActive(); };
  Widget.Show(visible && (RootObjects.empty() || std::ranges::any_of(RootObjects, isShown)));
}

void CollectibleLayer::Init(const Ref<OrderedAttachPanel>& panel) {
  for (const CollectibleLayerWidgetGroup& group : widgetGroups) panel->Attach({group.Widget});
  EnableLayer(true);
}

void CollectibleLayer::EnableLayer(bool enable) {
  layerIsEnabled = enable;
  RefreshWidgetVisibility();
}

void CollectibleLayer::RefreshWidgetVisibility() {
  for (const CollectibleLayerWidgetGroup& group : widgetGroups)
    group.SetVisible(layerIsEnabled && GetObject()->IsActive());
}

void CollectibleLayer::Show(bool on) {
  Component::Show(on);
  RefreshWidgetVisibility();
}

void CollectibleLayer::Cleanup() {
  if (WasDestroyed()) return;
  // The layer may be used again, so it must not stay disabled for the next card.
  if (!layerIsEnabled) EnableLayer(true);
  for (const CollectibleLayerWidgetGroup& group : widgetGroups)
    if (group.Widget) group.Widget->GetObject()->SetParent(GetObject(), Keep::Local);
}
}  // namespace Corvid
