// PooledFactory: clones templates, and uses again what was given back. One serves any number of templates.
//
//   const Ref<CardView> view = views.Acquire(viewTemplate, slot);
//   views.Release(view);
#pragma once
#include "app/Corvid.h"
#include "app/ui/pools/SceneObjectPool.h"

namespace Corvid {
// T is a component, or SceneObject.
template <class T>
class PooledFactory {
 public:
  // Free objects wait below the root. Without a root they wait where they are.
  explicit PooledFactory(Ref<SceneObject> root = {}, int maxCount = 0) : pool(std::move(root), maxCount) {}

  // The object is shown, as the parent's last child. None without a template.
  Ref<T> Acquire(const Ref<T>& original, const Ref<SceneObject>& parent) {
    if (!original) return {};
    Ref<SceneObject> clone = pool.AcquireClone(original, parent, original->GetId());
    if constexpr (std::is_same_v<T, SceneObject>)
      return clone;
    else
      return clone ? clone->Get<T>() : nullptr;
  }
  // Destroys the object when the pool can't keep it.
  void Release(const Ref<T>& object) { pool.ReleaseOrDestroy(object); }
  // Destroys the free objects.
  void Clear() { pool.Clear(); }
  int GetCount() const { return pool.GetCount(); }

 private:
  SceneObjectPool pool;
};
}  // namespace Corvid
