// CollectibleVfx: one effect on one face of a card, put together in content (see content/effects/cards). Its
// template sorts parts and materials into groups; its attributes, one after the other, fit them to the card.
// Then it hears its handler, which shows, tints and at last sends it back to the factory.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/effects/CollectibleVfxData.h"
#include "app/collectibles/effects/ICollectibleVfxHandler.h"
#include "app/core/tasks/TaskUtility.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleVfxAttribute;

class CollectibleVfx : public Component, public VfxAssignments {
 public:
  using RendererGroupOptions = VfxRendererGroupOptions;
  using GraphicGroupOptions = VfxGraphicGroupOptions;
  using ParticleGroupOptions = VfxParticleGroupOptions;
  using MaterialOptions = VfxMaterialOptions;
  using ObjectGroupOptions = VfxObjectGroupOptions;

  static constexpr const char* ShaderIntensityProperty = "_Intensity";
  static constexpr const char* ShaderGyroProperty = "_NormalOffset";
  static constexpr const char* ShaderDepthOffsetProperty = "_DepthOffset";
  static constexpr int VERTEX_OFFSET_INCREMENT = -1;

  // Borrows the view's parts, and evaluates the attributes.
  // The effect is dark until all of them have succeeded and its channel is switched on.
  Task<TaskResult> Initialize(const Ref<VfxView>& view, std::shared_ptr<CollectibleModel> model,
                              std::shared_ptr<const VfxDataModel> vfxDataModel,
                              const Ref<ICollectibleVfxHandler>& newHandler);
  // Ends what the attributes are doing. The effect stays on its card.
  void Reset();
  // Takes the effect off its card, and gives it back to the factory.
  void Cleanup();

  void OnDestroyed() override;

 private:
  Task<TaskResult> Refuse(std::string reason);
  void Subscribe();
  Task<TaskResult> EvaluateAttributes(Latest::Run run);
  void EachAttribute(void (CollectibleVfxAttribute::*operation)(), const char* name) const;
  void ShowIfWanted();
  void SetRenderersEnabled(bool enable);

  bool Hears(int channel) const;
  std::shared_ptr<Material> FindMaterial(int channel, MaterialOptions option) const;
  void SetActive(int channel, bool active);
  void SetMaterialFloat(int channel, MaterialOptions option, const std::string& property, float value);
  void SetMaterialColor(int channel, MaterialOptions option, const std::string& property, Color color);
  void SetGraphicFloat(int channel, GraphicGroupOptions group, float opacity);
  void SetGraphicColor(int channel, GraphicGroupOptions group, Color color);
  void SetParticleFloat(int channel, ParticleGroupOptions group, float fade);
  void SetParticleColor(int channel, ParticleGroupOptions group, Color color);

  std::vector<Ref<CollectibleVfxAttribute>> AttributesSequence;

  // These are set from Initialize to Cleanup.
  Ref<ICollectibleVfxHandler> handler;
  Subscriptions subscriptions;
  VfxGroupData groupData;
  Latest evaluating;
  bool isWanted = false, isEvaluated = false;
};

// By these types a template tells which kind of card it serves.
// A template for both is a plain CollectibleVfx.
class MeshCollectibleVfx final : public CollectibleVfx {};
class UICollectibleVfx final : public CollectibleVfx {};
}  // namespace Corvid
