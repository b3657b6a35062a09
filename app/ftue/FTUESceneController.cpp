/*
 * Puts a clone of the matching card group on each attach point of the rig, plays it while its
 * point is selected, and blends colours between neighbouring pages during scrolling. The clones
 * are kept by page index in modelObjects: adding a point fills it, removing one empties it, and
 * selecting only looks there. The index also leads through modelIds to the key under which a group
 * and its colour are found.
 */
#include "app/ftue/FTUESceneController.h"

#include "app/core/log/AppLog.h"
#include "app/ftue/FTUEModelGroup.h"
#include "app/ui/enhanceables/ColorEnhanceable.h"
#include "app/ui/lists/carousel/SnapScrollModelRig.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(FTUESceneController, FIELD(sceneRoot), FIELD(modelRig), FIELD(modelGroups),
          FIELD(enhanceableController), FIELD(colorEnhanceables))

void FTUESceneController::OnCreated() {
  Listen(modelRig->AttachPointAdded, &FTUESceneController::OnAttachPointAdded);
  Listen(modelRig->AttachPointRemoved, &FTUESceneController::OnAttachPointRemoved);
  Listen(modelRig->AttachPointSelected, &FTUESceneController::OnAttachPointSelected);
  Listen(modelRig->AttachPointDeselected, &FTUESceneController::OnAttachPointDeselected);
  Listen(modelRig->ScrolledEvent, &FTUESceneController::OnScrolled);
}

// None both for an index past the end and for a key without an entry, so callers needn't tell the
// two apart. The index counts from 0.
const KeyFTUEModelPairData* FTUESceneController::FindData(int index) const {
  return index < std::ssize(modelIds) ? modelGroups->Find(modelIds[size_t(index)]) : nullptr;
}

void FTUESceneController::OnAttachPointAdded(const Ref<SceneObject>& attach, int index) {
  // A point that is added again for a known index takes over the existing clone, with its local
  // placement, so there is never a second one for a page.
  if (const auto known = modelObjects.find(index); known != modelObjects.end())
    return known->second->GetObject()->SetParent(attach, Keep::Local);
  const KeyFTUEModelPairData* const data = FindData(index);
  // A page may have a colour but no group. It then gets no entry in modelObjects, and the other
  // handlers pass over it.
  if (!data || !data->Group) return;
  const Ref<FTUEModelGroup> model = Clone(data->Group, attach);
  model->GetObject()->SetName("Model_" + modelIds[size_t(index)]);
  modelObjects[index] = model;
}

void FTUESceneController::OnAttachPointRemoved(const Ref<SceneObject>& /*attach*/, int index) {
  // The entry leaves the map before its object is destroyed, so the map keeps no destroyed group.
  if (auto model = modelObjects.extract(index)) model.mapped().Destroy();
}

void FTUESceneController::OnAttachPointSelected(const Ref<SceneObject>& /*attach*/, int index) {
  if (const auto model = modelObjects.find(index); model != modelObjects.end()) model->second->Activate();
}

void FTUESceneController::OnAttachPointDeselected(const Ref<SceneObject>& /*attach*/, int index) {
  if (const auto model = modelObjects.find(index); model != modelObjects.end()) model->second->Deactivate();
}

void FTUESceneController::OnScrolled(double position, int index) {
  if (!enhanceableController) return;
  const bool comesFromLeft = position < 0;
  if (!colorEnhanceables.empty() && index < std::ssize(modelIds)) {
    const int last = int(modelIds.size()) - 1;
    // A negative position lies between the previous page and this one, any other between this one
    // and the next. With five pages and index 2, -0.25 blends pages 1 and 2, and 0.25 blends 2 and
    // 3. At either end both bounds are the same page, so the colour stands still.
    const int lower = comesFromLeft ? std::max(0, index - 1) : index;
    const int upper = comesFromLeft ? index : std::min(last, index + 1);
    // One page without data is bridged in BlendColors; with neither there is no colour to take,
    // and Enhance is skipped too.
    if (!FindData(lower) && !FindData(upper)) return AppLog::LogError("No groups found!");
    BlendColors(lower, upper);
  }
  // The blend runs from 0 at the lower page to 1 at the upper, so a negative position is shifted:
  // -0.25 becomes 0.75, close to the upper page.
  enhanceableController->Enhance(comesFromLeft ? position + 1 : position);
}

// At least one of the two pages must have data, as OnScrolled makes sure. A page without data
// borrows the other's colour, so that both ends are equal and the colour doesn't change between
// them.
void FTUESceneController::BlendColors(int lower, int upper) {
  const KeyFTUEModelPairData* const first = FindData(lower);
  const KeyFTUEModelPairData* const second = FindData(upper);
  for (const Ref<ColorEnhanceable>& target : colorEnhanceables) {
    target->SetMinValue((first ? first : second)->Color);
    target->SetMaxValue((second ? second : first)->Color);
  }
}
}  // namespace Corvid
