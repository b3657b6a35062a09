// SceneObjectPool, ComponentPool: pools whose free objects wait hidden below a root, placed as they came.
#pragma once
#include "app/Corvid.h"
#include "app/ui/pools/ObjectPool.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
// Takes scene objects, or components, which then stand for their objects.
// Objects that the pool deletes are destroyed.
class SceneObjectPool : public ObjectPool {
 public:
  // Without a root, free objects wait where they are.
  explicit SceneObjectPool(Ref<SceneObject> availableObjectsRoot = {}, int maxCount = 0)
      : ObjectPool(maxCount), availableObjectsRoot(std::move(availableObjectsRoot)) {}

  // The object is shown below the parent. None when no object is free.
  Ref<SceneObject> TryAcquireObject(const Ref<SceneObject>& parent, PoolTag tag = 0);
  Ref<SceneObject> TryAcquireObject(Vector3 position, const Quaternion& rotation, Vector3 scale,
                                    const Ref<SceneObject>& parent, PoolTag tag = 0);
  bool AddAndAcquireObject(const Ref<Object>& object, PoolTag tag = 0) override;
  bool ReleaseObject(const Ref<Object>& object) override;
  bool DeleteObject(const Ref<Object>& object);

  // A free clone of the original, or else a new one. It is shown below the parent.
  Ref<SceneObject> AcquireClone(const Ref<Object>& original, const Ref<SceneObject>& parent, PoolTag tag);
  void ReleaseOrDestroy(const Ref<Object>& object);

 private:
  struct TransformState {
    Vector3 LocalPosition, LocalScale;
    Quaternion LocalRotation;
  };
  void OnDelete(const Ref<Object>& object) override;
  void Park(const Ref<SceneObject>& object);

  Ref<SceneObject> availableObjectsRoot;
  std::unordered_map<Ref<Object>, TransformState> initialTransformStateMap;
};

template <class T>
class ComponentPool : public SceneObjectPool {
 public:
  using SceneObjectPool::SceneObjectPool;

  Ref<T> TryAcquireObject(const Ref<SceneObject>& parent, PoolTag tag = 0) {
    return On(SceneObjectPool::TryAcquireObject(parent, tag));
  }
  Ref<T> TryAcquireObject(Vector3 position, const Quaternion& rotation, Vector3 scale,
                          const Ref<SceneObject>& parent, PoolTag tag = 0) {
    return On(SceneObjectPool::TryAcquireObject(position, rotation, scale, parent, tag));
  }

 private:
  static Ref<T> On(const Ref<SceneObject>& object) { return object ? object->Get<T>() : nullptr; }
};
}  // namespace Corvid
