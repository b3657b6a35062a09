// CollectibleLayer: an overlay on a card. It lends its widgets to the card's attach panel, where those of all
// overlays share the corners.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class OrderedAttachPanel;
class OrderedAttachPanelWidget;

struct CollectibleLayerWidgetGroup {
  Ref<OrderedAttachPanelWidget> Widget;
  // If there are root objects, the widget is shown only while one of them is.
  std::vector<Ref<SceneObject>> RootObjects;

  void SetVisible(bool visible) const;
};

class CollectibleLayer : public Component {
 public:
  void Init(const Ref<OrderedAttachPanel>& panel);
  // The widgets of a disabled overlay stay attached, but hidden.
  void EnableLayer(bool enable);
  void RefreshWidgetVisibility();
  // Takes the widgets back from the panel, so that the overlay is as new.
  virtual void Cleanup();

  // The widgets stand below the panel by now, and yet are shown and hidden with the overlay.
  void Show(bool on) override;

 private:
  std::vector<CollectibleLayerWidgetGroup> widgetGroups;
  bool layerIsEnabled = true;
};
}  // namespace Corvid
