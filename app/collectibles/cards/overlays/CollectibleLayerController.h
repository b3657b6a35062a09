// CollectibleLayerController: the overlays of one card. Of those that a screen asks for, it makes the ones
// that have something to say about this card.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "app/collectibles/cards/CollectibleCreationData.h"
#include "app/collectibles/cards/overlays/CollectibleLayer.h"

namespace Corvid {
class CollectibleModel;

class CollectibleLayerController final : public Component {
 public:
  Engine::Event<> OnRemove;
  Engine::Event<int, int> OnSelectionChanged;  // by how many copies, and to how many

  void Initialize(const CollectibleModel& model, const CollectibleCreationData& data);
  void Cleanup();

  // Null when the card has no such overlay.
  template <class T = CollectibleLayer>
  Ref<T> GetLayer(CollectibleLayerType type) const {
    const auto layer = layers.find(type);
    return layer == layers.end() ? nullptr : layer->second.template As<T>();
  }
  template <class T>
  Ref<T> GetLayer() const {
    for (const auto& [type, layer] : layers)
      if (const CollectibleLayer* each = layer ? &*layer : nullptr; each && typeid(*each) == typeid(T))
        return layer.template As<T>();
    return {};
  }

  // Enables exactly these overlays, and disables all others.
  void SetEnabledLayers(const std::vector<CollectibleLayerType>& types);
  void EnableLayer(CollectibleLayerType type, bool enable);
  void ShowAll() { ShowLayers(true); }
  void HideAll() { ShowLayers(false); }

 private:
  void AddLayer(CollectibleLayerType type, const CollectibleModel& model,
                const CollectibleCreationData& data);
  void AddTypeLayer(const CollectibleModel& model);
  void AddBoostLayer(const CollectibleModel& model);
  template <class T>
  Ref<T> Take(CollectibleLayerType type);
  void ShowLayers(bool on);
  void Removed() { OnRemove.Raise(); }
  void SelectionChanged(int amount, int total) { OnSelectionChanged.Raise(amount, total); }

  Ref<OrderedAttachPanel> attachPanel;
  std::map<CollectibleLayerType, Ref<CollectibleLayer>> layers;
};
}  // namespace Corvid
