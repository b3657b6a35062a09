// CollectibleVfx: one effect on a face of a card: a picture that shines through the card's mask. It is dark
// until its mask has come and its channel is switched on, and goes with the card's clean-up.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/effects/ICollectibleVfxHandler.h"
#include "app/collectibles/effects/VfxRecords.h"
#include "app/core/tasks/TaskUtility.h"
#include "engine/scene/Component.h"

namespace Corvid {
class TextureFetchAsync;

class CollectibleVfx final : public Component {
 public:
  // Without a mask the whole face shines.
  Task<TaskResult> Initialize(int onChannel, const CollectibleVfxDefinitionDTO& definition,
                              const VfxImage& mask, ICollectibleVfxHandler& handler);

 private:
  Task<TaskResult> LoadMask(std::string name);
  void UpdateLight() { light.Show(isOn && hasLoaded); }

  void SetActive(int ofChannel, bool active);
  void SetMaterialFloat(int ofChannel, VfxMaterialOptions material, const std::string& name, float value);
  void SetMaterialColor(int ofChannel, VfxMaterialOptions material, const std::string& name, Color value);
  void SetGraphicFloat(int ofChannel, VfxGraphicGroupOptions group, float opacity);
  void SetGraphicColor(int ofChannel, VfxGraphicGroupOptions group, Color value);
  void Cleanup();

  Ref<Picture> light;
  Ref<TextureFetchAsync> maskFetch;

  Subscriptions slots;
  int channel = 0;
  bool isOn = false, hasLoaded = false;
};
}  // namespace Corvid
