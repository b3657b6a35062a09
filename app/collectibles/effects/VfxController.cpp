#include "app/collectibles/effects/VfxController.h"

#include "app/collectibles/effects/CollectibleVfx.h"
#include "app/collectibles/effects/VfxManager.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/log/AppLog.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

RECORD(CollectibleVfxTemplate, FIELD(vfxTemplateId), FIELD(vfx))
COMPONENT(VfxView, FIELD(templates))

Ref<CollectibleVfx> VfxView::Create(const std::string& templateId) {
  const auto found = std::ranges::find(templates, templateId, &CollectibleVfxTemplate::vfxTemplateId);
  return found == templates.end() ? nullptr : Clone(found->vfx, GetObject());
}

static Task<TaskResult> Load(Task<TaskResult> effect) {
  co_return co_await effect.Or(TaskResult{false, "Cancelled"});
}

static void StartChannel(const VfxChannelDTO& channel, const std::vector<Ref<VfxView>>& views,
                         ICollectibleVfxHandler& handler, std::vector<Task<TaskResult>>& loads) {
  for (const VfxChannelDTO::VfxDataDTO& entry : channel.VfxData) {
    const auto definition = VfxManager::Instance()->TryGetDefinition(entry.Id);
    if (!definition) {
      AppLog::LogError("Failed to find vfx definition! This vfx id=" + entry.Id + " will not show properly.");
      continue;
    }
    for (const Ref<VfxView>& view : views)
      if (const Ref<CollectibleVfx> vfx = view ? view->Create(definition->Template) : nullptr)
        loads.push_back(Load(vfx->Initialize(channel.Channel, *definition, entry.Mask, handler)));
  }
}

Task<TaskResult> VfxController::Initialize(VfxTemplateType, const VfxViewData& viewData,
                                           const CollectibleModel& model, const CollectibleCreationData&,
                                           ICollectibleVfxHandler& handler) {
  std::vector<Task<TaskResult>> loads;
  const std::optional<CollectibleVfxModel>& effects = model.GetVfx();
  for (const VfxViewData::VfxViewDetails& face : viewData.Details)
    if (const VfxChannelDTO* channel = effects ? effects->TryGetChannel(face.channel) : nullptr)
      StartChannel(*channel, face.views, handler, loads);
  return TaskUtility::WhenAll(std::move(loads));
}
}  // namespace Corvid
