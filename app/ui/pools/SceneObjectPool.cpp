/*
 * Pools scene objects by the base's rules and remembers how each was placed when it was added.
 * AcquireClone reuses a free object or else clones the template. On release, Park hides the
 * object, moves it below the root if there is one, and restores the remembered placement, so that
 * it is ready for another parent. A component passed in is first turned into its scene object,
 * which is the key in both maps.
 */
#include "app/ui/pools/SceneObjectPool.h"

#include "engine/ui/layout/Space.h"

namespace Corvid {
static Ref<SceneObject> SceneObjectOf(const Ref<Object>& object) {
  const Ref<Component> component = object.As<Component>();
  return component ? component->GetObject() : object.As<SceneObject>();
}

// A rectangle's place counts from its anchors, so that it holds below any parent.
static Vector3 PlaceOf(const SceneObject& object) {
  const Rectangle* rectangle = Rectangle::Of(object);
  if (!rectangle) return object.GetPlacement().GetLocalPosition();
  const Space::Pause unsettled;  // a new clone is no reason to lay everything out
  const Vector2 position = rectangle->GetPosition();
  return {position.X, position.Y, 0};
}

static void Place(SceneObject& object, Vector3 place) {
  if (Rectangle* rectangle = Rectangle::Of(object)) return rectangle->SetPosition(place.Flat());
  object.GetPlacement().SetLocalPosition(place);
}

Ref<SceneObject> SceneObjectPool::TryAcquireObject(const Ref<SceneObject>& parent, PoolTag tag) {
  Ref<SceneObject> object = ObjectPool::TryAcquireObject(tag).As<SceneObject>();
  if (!object) return {};
  // Keep::Local lets the placement that Park restored hold below the new parent.
  object->SetParent(parent, Keep::Local);
  object->MoveLast();
  object.Show();
  return object;
}

Ref<SceneObject> SceneObjectPool::TryAcquireObject(Vector3 position, const Quaternion& rotation,
                                                   Vector3 scale, const Ref<SceneObject>& parent,
                                                   PoolTag tag) {
  Ref<SceneObject> object = TryAcquireObject(parent, tag);
  if (!object) return {};
  object->GetPlacement().SetLocalPosition(position);
  object->GetPlacement().SetLocalRotation(rotation);
  object->GetPlacement().SetLocalScale(scale);
  return object;
}

bool SceneObjectPool::AddAndAcquireObject(const Ref<Object>& object, PoolTag tag) {
  const Ref<SceneObject> added = SceneObjectOf(object);
  // The base refuses a null or dying object, so the placement below is read from a live one.
  if (!ObjectPool::AddAndAcquireObject(added, tag)) return false;
  initialTransformStateMap[added] = {PlaceOf(*added), added->GetPlacement().GetLocalScale(),
                                     added->GetPlacement().GetLocalRotation()};
  return true;
}

bool SceneObjectPool::ReleaseObject(const Ref<Object>& object) {
  const Ref<SceneObject> released = SceneObjectOf(object);
  if (!released) return ObjectPool::DeleteObject(object);
  // A root that was set and has since died is not the same as no root: the release is refused, and
  // ReleaseOrDestroy then destroys the object.
  const bool isRootGone =
      availableObjectsRoot.WasSet() && (!availableObjectsRoot || availableObjectsRoot->WasDestroyed());
  if (isRootGone || !ObjectPool::ReleaseObject(released)) return false;
  // The base also answers true for a known object that has died. OnDelete has then erased its
  // state, and the lookup in Park would throw.
  if (!released->WasDestroyed()) Park(released);
  return true;
}

bool SceneObjectPool::DeleteObject(const Ref<Object>& object) {
  return ObjectPool::DeleteObject(object ? SceneObjectOf(object) : object);
}

Ref<SceneObject> SceneObjectPool::AcquireClone(const Ref<Object>& original, const Ref<SceneObject>& parent,
                                               PoolTag tag) {
  if (Ref<SceneObject> free = TryAcquireObject(parent, tag)) return free;
  if (!original) return {};
  RemoveDestroyedObjects();  // some died with their screens, instead of coming back
  Ref<SceneObject> clone = Clone(SceneObjectOf(original), parent);
  // Added before it is shown, so that its placement is recorded as cloned. When free objects of
  // other tags fill the limit, the pool refuses the clone; it is handed out all the same, and
  // ReleaseOrDestroy destroys it later.
  AddAndAcquireObject(clone, tag);
  clone.Show();
  return clone;
}

void SceneObjectPool::ReleaseOrDestroy(const Ref<Object>& object) {
  if (!ReleaseObject(object)) object.Destroy();
}

void SceneObjectPool::OnDelete(const Ref<Object>& object) {
  initialTransformStateMap.erase(object);
  object.Destroy();
}

void SceneObjectPool::Park(const Ref<SceneObject>& object) {
  // Copied, because hiding may run code that deletes the object and its map entry with it.
  const TransformState state = initialTransformStateMap.at(object);
  object.Show(false);
  if (!object) return;
  if (availableObjectsRoot) object->SetParent(availableObjectsRoot, Keep::Local);
  Place(*object, state.LocalPosition);
  object->GetPlacement().SetLocalScale(state.LocalScale);
  object->GetPlacement().SetLocalRotation(state.LocalRotation);
}
}  // namespace Corvid
