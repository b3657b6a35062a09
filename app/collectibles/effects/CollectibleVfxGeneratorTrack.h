// CollectibleVfxGeneratorTrack: puts effects on a card that its record doesn't name, for a celebration, and
// is their handler: the tracks bound to it drive them, and they are seen while it is active. What they bring
// of their own stands below its object, so that should lie where the card's face does.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/effects/ICollectibleVfxHandler.h"
#include "app/collectibles/effects/VfxTrackBinding.h"
#include "app/collectibles/effects/data/VfxDataModelInitializer.h"
#include "app/core/tasks/TaskUtility.h"
#include "engine/base/Latest.h"

namespace Corvid {
class CollectibleModel;

class CollectibleVfxGeneratorTrack final : public VfxTrackBinding, public ICollectibleVfxHandler {
 public:
  VfxDataModelInitializer vfxData;  // binders add the card's colours

  // Makes an effect for each channel, pairing key and template, in place of the former ones.
  // It is no failure when no effect was found.
  Task<TaskResult> Initialize(std::shared_ptr<CollectibleModel> model, VfxViewData viewData);
  void SetVfxActive(bool active) { TellChannels(VfxSetActive, active); }
  void Cleanup();

  void OnEnabled() override { SetVfxActive(true); }
  void OnDisabled() override { SetVfxActive(false); }

 private:
  void Generate(int channel, const std::string& pairingKey, const std::shared_ptr<CollectibleModel>& model,
                const VfxViewData& viewData, std::vector<Task<TaskResult>>& loadingTasks);
  std::string DescribeData() const;

  template <class E, class... A>
  void TellChannels(const E& event, const A&... arguments) const {
    if (!loadComplete) return;
    for (const int channel : vfxData.Channels) event.Raise(channel, arguments...);
  }
  void ProcessMaterialFloat(const VfxMaterialTrackData& track, float value) override {
    TellChannels(VfxSetMaterialFloat, track.MaterialType, track.Property, value);
  }
  void ProcessMaterialColor(const VfxMaterialTrackData& track, Color color) override {
    TellChannels(VfxSetMaterialColor, track.MaterialType, track.Property, color);
  }
  void ProcessGraphicFloat(const VfxGraphicTrackData& track, float value) override {
    TellChannels(VfxSetGraphicFloat, track.graphicType, value);
  }
  void ProcessGraphicColor(const VfxGraphicTrackData& track, Color color) override {
    TellChannels(VfxSetGraphicColor, track.graphicType, color);
  }
  void ProcessParticleFloat(const VfxParticleTrackData& track, float value) override {
    TellChannels(VfxSetParticleFloat, track.particleType, value);
  }
  void ProcessParticleColor(const VfxParticleTrackData& track, Color color) override {
    TellChannels(VfxSetParticleColor, track.particleType, color);
  }

  Latest generating;
  bool loadComplete = false;
};
}  // namespace Corvid
