/*
 * Clones a single template, under tag 0, through a SceneObjectPool whose root is the storage
 * object. OnCreated sets up that pool and fills it, so Init and GetObject call EnsureCreated
 * before they use it.
 */
#include "app/ui/pools/TemplateObjectPool.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(TemplateObjectPool, FIELD(poolStorage), FIELD(poolObject), FIELD(maxPoolCount),
          FIELD(initialPoolCount))

void TemplateObjectPool::OnCreated() {
  if (!poolStorage) poolStorage = GetObject();
  objectPool = SceneObjectPool(poolStorage);
  if (Check(poolObject, "poolObject")) Init(initialPoolCount, maxPoolCount);
}

void TemplateObjectPool::Init(int initialCount, int maxCount) {
  EnsureCreated();
  objectPool.SetMaxCount(maxCount);
  // With counts of 5 and 3 and one object free, two clones are made.
  for (int count = objectPool.GetCount(); count < std::min(initialCount, maxCount); ++count) {
    const Ref<SceneObject> clone = Clone(poolObject, poolStorage);
    // A clone must be known before it can be released, and the release hides it.
    objectPool.AddAndAcquireObject(clone);
    objectPool.ReleaseObject(clone);
  }
}

Ref<SceneObject> TemplateObjectPool::GetObject(const Ref<SceneObject>& parent) {
  EnsureCreated();
  return objectPool.AcquireClone(poolObject, parent, 0);
}

void TemplateObjectPool::ReturnToPool(const Ref<SceneObject>& object) {
  objectPool.ReleaseOrDestroy(object);
  // Also forgets objects that died while in use and were never returned.
  objectPool.RemoveDestroyedObjects();
}
}  // namespace Corvid
