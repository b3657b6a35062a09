// VfxController: puts the effects that a card's record names on its faces. From then on they hear the card's
// handler, which also takes them away.
// VfxView: the place for them on one face, and the effects that fit there.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/effects/ICollectibleVfxHandler.h"
#include "app/core/tasks/TaskUtility.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleModel;
class CollectibleVfx;
struct CollectibleCreationData;

enum class VfxTemplateType { Object };

struct CollectibleVfxTemplate {
  std::string vfxTemplateId;  // as definitions name it
  Ref<CollectibleVfx> vfx;
};

class VfxView final : public Component {
 public:
  // Absent for a template that this app doesn't have: the card goes without.
  Ref<CollectibleVfx> Create(const std::string& templateId);

 private:
  std::vector<CollectibleVfxTemplate> templates;
};

class VfxController {
 public:
  // Answers when all of them have loaded.
  static Task<TaskResult> Initialize(VfxTemplateType type, const VfxViewData& viewData,
                                     const CollectibleModel& model, const CollectibleCreationData& data,
                                     ICollectibleVfxHandler& handler);
};
}  // namespace Corvid
