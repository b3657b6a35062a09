/*
 * Builds a trophy from two pooled objects: a controller under the caller's parent, and a view
 * under the controller's attach point. CreateTrophy answers a trophy with both or none at all, and
 * DestroyTrophy returns each object to the pool that it came from.
 */
#include "app/rewards/trophies/TrophyFactory.h"

#include "app/core/log/AppLog.h"
#include "app/ui/pools/TemplateObjectPool.h"
#include "app/ui/utilities/RectTransformExtensions.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(TrophyFactory, FIELD(trophyParentTemplatePool), FIELD(basicTrophyViewPool))

// An object from the pool fills its parent. One without a T is dropped, and the error logged.
template <class T>
static Ref<T> TakeFromPool(const Ref<TemplateObjectPool>& pool, const Ref<SceneObject>& parent,
                           const char* error) {
  const Ref<SceneObject> object = pool->GetObject(parent);
  const Ref<T> taken = object ? object->Get<T>() : nullptr;
  // This covers a pool that gave no object as well as an object that lacks the component.
  if (!taken) {
    AppLog::LogError(error);
    object.Destroy();
    return {};
  }
  RectTransformExtensions::ResetRect(object->Get<Rectangle>());
  RectTransformExtensions::Stretch(object->Get<Rectangle>());
  return taken;
}

Ref<TrophyController> TrophyFactory::CreateTrophy(std::shared_ptr<TrophyModel> model,
                                                  const Ref<SceneObject>& parent,
                                                  TrophyInitializationData options) {
  const auto trophy =
      TakeFromPool<TrophyController>(trophyParentTemplatePool, parent, "Trophy Controller not found!");
  if (!trophy) return {};
  const auto view =
      TakeFromPool<TrophyView>(basicTrophyViewPool, trophy->GetViewAttach(), "Trophy View not found!");
  if (!view) {
    // The controller has already left its pool, so it is given back before the failure is
    // answered. It has no view from this call yet, which is why DestroyTrophy checks for one.
    DestroyTrophy(trophy);
    return {};
  }
  view->GetObject()->MoveFirst();
  trophy->Initialize(std::move(model), view, options);
  return trophy;
}

void TrophyFactory::DestroyTrophy(const Ref<TrophyController>& trophy) {
  if (!trophy) return;
  // Read before Clear, so that the view can be returned even if the controller lets go of it
  // there.
  const Ref<TrophyView> view = trophy->GetView();
  trophy->Clear();
  if (view) basicTrophyViewPool->ReturnToPool(view->GetObject());
  trophyParentTemplatePool->ReturnToPool(trophy->GetObject());
}
}  // namespace Corvid
