/*
 * Starts the effects that a card's model names. Initialize matches each face with the model's
 * channel of the same number, has the factory create the channel's entries on each view of the
 * face, and joins their loads into one task. InitializeVfxAsync does the load of a single effect.
 */
#include "app/collectibles/effects/VfxController.h"

#include "app/collectibles/effects/data/VfxDataModel.h"
#include "app/collectibles/models/CollectibleModel.h"

namespace Corvid {

Task<TaskResult> VfxController::Initialize(VfxTemplateType type, const VfxViewData& viewData,
                                           const std::shared_ptr<CollectibleModel>& model,
                                           const Ref<ICollectibleVfxHandler>& handler) {
  const Ref<CollectibleVfxFactory> factory = CollectibleVfxFactory::Instance();
  std::vector<Task<TaskResult>> loads;
  // A channel with two entries on a face with three views gives up to six effects. An entry for
  // which the factory has no template is passed over without failing the rest.
  const auto start = [&](const Ref<VfxView>& view, const VfxChannelModel& channel) {
    for (const auto& data : channel.VfxData)
      if (const auto vfx =
              factory->Create(type, data->GetTemplate(), view->GetPairingKey(), view->GetObject()))
        loads.push_back(InitializeVfxAsync(view, vfx, model, data, handler));
  };
  for (const VfxViewData::VfxViewDetails& face : viewData.Details) {
    // Null when the card has no effects or lacks this channel; the face then stays without any.
    const VfxChannelModel* channel = model->GetVfx() ? model->GetVfx()->TryGetChannel(face.channel) : nullptr;
    for (const Ref<VfxView>& view : face.views)
      if (channel && view) start(view, *channel);
  }
  return TaskUtility::WhenAll(std::move(loads));
}

// The parameters are taken by value, so the coroutine holds its own references while it waits and
// doesn't depend on the caller's.
Task<TaskResult> VfxController::InitializeVfxAsync(Ref<VfxView> view, Ref<CollectibleVfx> vfx,
                                                   std::shared_ptr<CollectibleModel> model,
                                                   std::shared_ptr<const VfxDataModel> data,
                                                   Ref<ICollectibleVfxHandler> handler) {
  co_return co_await vfx->Initialize(view, model, data, handler).Or(TaskResult{false, "Cancelled"});
}
}  // namespace Corvid
