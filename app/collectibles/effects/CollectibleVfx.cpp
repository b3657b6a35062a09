/*
 * Runs one effect from Initialize to Cleanup. Initialize subscribes to the handler, gathers the
 * view's and the template's parts in groupData, and starts the attributes. Handler events carry a
 * channel, and an effect acts on those of its own channel only, except Reset and Cleanup, which
 * have none. Visibility hangs on two flags, isWanted from the handler and isEvaluated from the
 * attributes, which ShowIfWanted joins. Cleanup undoes all this and hands the effect to the
 * factory.
 */
#include "app/collectibles/effects/CollectibleVfx.h"

#include "app/collectibles/effects/CollectibleVfxFactory.h"
#include "app/collectibles/effects/ParticleVfxBinding.h"
#include "app/collectibles/effects/attributes/CollectibleVfxAttribute.h"
#include "app/collectibles/effects/data/VfxDataModel.h"
#include "app/core/log/AppLog.h"
#include "engine/base/text/Format.h"
#include "engine/draw/space/Mesh.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Visual.h"

namespace Corvid {

COMPONENT(CollectibleVfx, FIELD(AttributesSequence), BASE(VfxAssignments))
COMPONENT(MeshCollectibleVfx, BASE(CollectibleVfx))
COMPONENT(UICollectibleVfx, BASE(CollectibleVfx))

Task<TaskResult> CollectibleVfx::Initialize(const Ref<VfxView>& view, std::shared_ptr<CollectibleModel> model,
                                            std::shared_ptr<const VfxDataModel> vfxDataModel,
                                            const Ref<ICollectibleVfxHandler>& newHandler) {
  if (!newHandler) return Refuse(" has no handler.");
  // Cleanup must come between two calls of Initialize. Otherwise the handler's events would be
  // subscribed to twice, and the old groupData would be dropped without its cleanup.
  if (handler.WasSet()) return Refuse(" has an old handler. Was not properly Cleaned Up.");
  handler = newHandler;
  Subscribe();
  view->Initialize(this);
  // The last argument is the effect itself in its role as VfxAssignments: the groups that its
  // template has filled in.
  groupData =
      std::make_shared<CollectibleVfxData>(this, view, std::move(model), std::move(vfxDataModel), *this);
  Reset();
  // Both flags are still false after a Cleanup or on a new effect, so this hides the parts until
  // the attributes have done their work.
  ShowIfWanted();
  return EvaluateAttributes(evaluating.Begin());
}

Task<TaskResult> CollectibleVfx::Refuse(std::string reason) {
  const std::string error = TypeName(*this) + reason;
  AppLog::LogError(error);
  co_return TaskResult{false, error};
}

void CollectibleVfx::Subscribe() {
  subscriptions.Listen(handler->VfxSetActive, this, &CollectibleVfx::SetActive);
  subscriptions.Listen(handler->VfxReset, this, &CollectibleVfx::Reset);
  subscriptions.Listen(handler->VfxCleanup, this, &CollectibleVfx::Cleanup);
  subscriptions.Listen(handler->VfxSetMaterialFloat, this, &CollectibleVfx::SetMaterialFloat);
  subscriptions.Listen(handler->VfxSetMaterialColor, this, &CollectibleVfx::SetMaterialColor);
  subscriptions.Listen(handler->VfxSetGraphicFloat, this, &CollectibleVfx::SetGraphicFloat);
  subscriptions.Listen(handler->VfxSetGraphicColor, this, &CollectibleVfx::SetGraphicColor);
  subscriptions.Listen(handler->VfxSetParticleFloat, this, &CollectibleVfx::SetParticleFloat);
  subscriptions.Listen(handler->VfxSetParticleColor, this, &CollectibleVfx::SetParticleColor);
}

Task<TaskResult> CollectibleVfx::EvaluateAttributes(Latest::Run run) {
  const TaskResult result =
      co_await CollectibleVfxAttribute::EvaluateInOrder(AttributesSequence, groupData, run.Token());
  // Reset, Cleanup and OnDestroyed all forget the run. After Cleanup groupData is null, so this
  // test has to come before groupData is used below.
  if (!run.IsCurrent()) co_return TaskResult{false, "Cancelled"};
  // On failure isEvaluated is not set, so an effect that was dark stays dark even when its channel
  // is switched on.
  if (!result.Success) co_return result;

  const VfxDataModel& data = *groupData->VfxDataModel;
  for (const auto& [option, material] : groupData->MaterialLookup) {
    material->SetNumber(ShaderIntensityProperty, data.GetIntensity());
    // Each layer lowers the offset by one: layer 0 gives 0, layer 3 gives 3 * -1 = -3.
    material->SetNumber(ShaderDepthOffsetProperty, int(data.GetRenderLayer()) * VERTEX_OFFSET_INCREMENT);
  }
  isEvaluated = true;
  ShowIfWanted();
  co_return TaskResult();
}

void CollectibleVfx::EachAttribute(void (CollectibleVfxAttribute::*operation)(), const char* name) const {
  for (const Ref<CollectibleVfxAttribute>& attribute : AttributesSequence) {
    attribute.Try(operation);
    if (!attribute.WasSet())
      AppLog::LogWarning(Format("CollectibleVfx.{0}() null attribute. Unable to reset name={1}", name,
                                GetObject()->GetName()));
  }
}

void CollectibleVfx::Reset() {
  // Forgetting the run keeps an evaluation under way from showing the effect later. The two flags
  // are left alone, so an effect that is already visible stays so.
  evaluating.Forget();
  EachAttribute(&CollectibleVfxAttribute::Reset, "Reset");
}

void CollectibleVfx::Cleanup() {
  evaluating.Forget();
  // The attributes are cleaned up while groupData is still set; it is given up only further down.
  EachAttribute(&CollectibleVfxAttribute::Cleanup, "Cleanup");
  subscriptions.Clear();
  handler = nullptr;
  isWanted = isEvaluated = false;
  // The field is null before the view is told, so OnDestroyed, if it follows, does not tell the
  // view a second time.
  if (const VfxGroupData data = std::exchange(groupData, nullptr)) {
    data->Cleanup();
    data->View.Try(&VfxView::Cleanup, Ref<CollectibleVfx>(this));
  }
  // Without a factory to take the effect back, it destroys itself.
  if (const Ref<CollectibleVfxFactory> factory = CollectibleVfxFactory::Instance())
    factory->Destroy(this);
  else
    Destroy();
}

// An effect that a timeline has generated may go before its card does.
void CollectibleVfx::OnDestroyed() {
  evaluating.Forget();
  if (groupData) groupData->View.Try(&VfxView::Cleanup, Ref<CollectibleVfx>(this));
}

void CollectibleVfx::ShowIfWanted() {
  // groupData must be set here; callers make sure of it through Hears, the check of the run, or by
  // having just made it.
  const bool isShown = isWanted && isEvaluated;
  groupData->View.Try(&VfxView::SetActive, Ref<CollectibleVfx>(this), isShown);
  SetRenderersEnabled(isShown);
}

void CollectibleVfx::SetRenderersEnabled(bool enable) {
  for (const Ref<Mesh>& renderer : groupData->RendererLookup.All()) renderer->SetEnabled(enable);
  for (const Ref<Visual>& graphic : groupData->GraphicLookup.All()) graphic->SetEnabled(enable);
  for (const Ref<ParticleVfxBinding>& binding : groupData->ParticleLookup.All())
    binding->SetVisibility(enable);
  for (const Ref<SceneObject>& part : groupData->ObjectLookup.All()) part.Show(enable);
}

// ---- What the handler says

bool CollectibleVfx::Hears(int channel) const {
  // False after Cleanup, when groupData is null, so the setters below do nothing then.
  return groupData && groupData->VfxDataModel->GetChannel() == channel;
}

std::shared_ptr<Material> CollectibleVfx::FindMaterial(int channel, MaterialOptions option) const {
  // A template need not have a material for each option; asking first keeps at() from throwing,
  // and the caller then skips the change.
  const bool hasOne = Hears(channel) && groupData->MaterialLookup.contains(option);
  return hasOne ? groupData->MaterialLookup.at(option) : nullptr;
}

void CollectibleVfx::SetActive(int channel, bool active) {
  if (!Hears(channel)) return;
  // Remembered even while the attributes are at work: switched on too early, the effect stays
  // dark, and EvaluateAttributes shows it at its end.
  isWanted = active;
  ShowIfWanted();
}

void CollectibleVfx::SetMaterialFloat(int channel, MaterialOptions option, const std::string& property,
                                      float value) {
  if (const auto material = FindMaterial(channel, option)) material->SetNumber(property, value);
}

void CollectibleVfx::SetMaterialColor(int channel, MaterialOptions option, const std::string& property,
                                      Color color) {
  if (const auto material = FindMaterial(channel, option)) material->SetColor(property, color);
}

void CollectibleVfx::SetGraphicFloat(int channel, GraphicGroupOptions group, float opacity) {
  if (!Hears(channel)) return;
  // Changes the opacity and keeps each graphic's own colour, whereas SetGraphicColor replaces the
  // whole colour.
  for (const Ref<Visual>& graphic : groupData->GraphicLookup.Find(group))
    graphic->SetColor(graphic->GetColor().WithOpacity(opacity));
}

void CollectibleVfx::SetGraphicColor(int channel, GraphicGroupOptions group, Color color) {
  if (!Hears(channel)) return;
  for (const Ref<Visual>& graphic : groupData->GraphicLookup.Find(group)) graphic->SetColor(color);
}

void CollectibleVfx::SetParticleFloat(int channel, ParticleGroupOptions group, float fade) {
  if (!Hears(channel)) return;
  for (const Ref<ParticleVfxBinding>& binding : groupData->ParticleLookup.Find(group)) binding->SetFade(fade);
}

void CollectibleVfx::SetParticleColor(int channel, ParticleGroupOptions group, Color color) {
  if (!Hears(channel)) return;
  for (const Ref<ParticleVfxBinding>& binding : groupData->ParticleLookup.Find(group))
    binding->SetColor(color);
}
}  // namespace Corvid
