// VfxController: puts the effects that a card's record names on its faces. From then on they hear the card's
// handler, which also takes them away.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/effects/CollectibleVfxFactory.h"
#include "app/collectibles/effects/ICollectibleVfxHandler.h"
#include "app/core/tasks/TaskUtility.h"

namespace Corvid {
class VfxController {
 public:
  // Answers when all effects of the card have loaded.
  static Task<TaskResult> Initialize(VfxTemplateType type, const VfxViewData& viewData,
                                     const std::shared_ptr<CollectibleModel>& model,
                                     const Ref<ICollectibleVfxHandler>& handler);
  // Puts a single effect on a face, wherever it comes from. Answers "Cancelled" if it is destroyed meanwhile.
  static Task<TaskResult> InitializeVfxAsync(Ref<VfxView> view, Ref<CollectibleVfx> vfx,
                                             std::shared_ptr<CollectibleModel> model,
                                             std::shared_ptr<const VfxDataModel> data,
                                             Ref<ICollectibleVfxHandler> handler);
};
}  // namespace Corvid
