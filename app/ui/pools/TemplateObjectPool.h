// TemplateObjectPool: the clones of one template, for content to set up.
#pragma once
#include "app/Corvid.h"
#include "app/ui/pools/SceneObjectPool.h"

namespace Corvid {
class TemplateObjectPool : public Component {
 public:
  void OnCreated() override;

  // Makes clones ahead of need, until as many are free as the smaller of the two counts.
  void Init(int initialCount, int maxCount);
  using Component::GetObject;
  // A free clone or a new one, shown below the parent.
  Ref<SceneObject> GetObject(const Ref<SceneObject>& parent);
  void ReturnToPool(const Ref<SceneObject>& object);

 private:
  Ref<SceneObject> poolStorage;  // its own object, if unset
  Ref<SceneObject> poolObject;
  int maxPoolCount = 10, initialPoolCount = 0;
  SceneObjectPool objectPool;
};
}  // namespace Corvid
