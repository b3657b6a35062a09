/*
 * Tracks every known object in tagMap under its tag and lists the free ones in availableMap, so an
 * object in use is found in the first map alone. Acquiring takes from the front of a tag's queue,
 * and releasing adds to its back. Objects found destroyed on the way are dropped through
 * DeleteObject, which also calls OnDelete.
 */
#include "app/ui/pools/ObjectPool.h"

namespace Corvid {
// An object that is dying reads as present once more while destroyed hooks run.
static bool IsAlive(const Ref<Object>& object) {
  return object && !object->WasDestroyed();
}

Ref<Object> ObjectPool::TryAcquireObject(PoolTag tag) {
  const auto found = availableMap.find(tag);
  if (found == availableMap.end()) return {};
  for (auto& free = found->second; !free.empty();) {
    Ref<Object> oldest = std::move(free.front());
    free.pop_front();
    if (IsAlive(oldest)) return oldest;
    DeleteObject(oldest);
  }
  return {};
}

bool ObjectPool::AddAndAcquireObject(const Ref<Object>& object, PoolTag tag) {
  if (!IsAlive(object) || (maxCount > 0 && GetCount() >= maxCount)) return false;
  return tagMap.try_emplace(object, tag).second;
}

bool ObjectPool::ReleaseObject(const Ref<Object>& object) {
  const auto known = tagMap.find(object);
  if (known == tagMap.end()) return false;
  if (!IsAlive(object)) return DeleteObject(object);
  auto& free = availableMap[known->second];
  if (std::ranges::find(free, object) != free.end()) return true;
  if (maxCount > 0 && GetCount() > maxCount) return false;
  free.push_back(object);
  return true;
}

bool ObjectPool::DeleteObject(const Ref<Object>& object) {
  // The extracted node keeps its own reference to the object, because `object` may be an element
  // of the very queue erased from below, as in SetMaxCount.
  const auto known = tagMap.extract(object);
  if (!known) return false;
  std::erase(availableMap[known.mapped()], known.key());
  OnDelete(known.key());
  return true;
}

void ObjectPool::Clear(PoolTag tag) {
  while (const Ref<Object> object = TryAcquireObject(tag)) DeleteObject(object);
}

void ObjectPool::Clear() {
  for (const auto& [tag, free] : availableMap) Clear(tag);
}

void ObjectPool::RemoveDestroyedObjects() {
  // Collected first, because DeleteObject takes entries out of tagMap and would break the loop
  // over it.
  std::vector<Ref<Object>> destroyed;
  for (const auto& [object, tag] : tagMap)
    if (!IsAlive(object)) destroyed.push_back(object);
  for (const Ref<Object>& object : destroyed) DeleteObject(object);
}

void ObjectPool::SetMaxCount(int value) {
  value = std::max(value, 0);
  if (std::exchange(maxCount, value) == value) return;
  // With a limit of 2 and two tags holding 3 and 2 free objects, the first pass takes one from
  // each and the second one more, which leaves 1 and 1.
  while (GetCount() > value)
    for (const auto& [tag, free] : availableMap)
      if (!free.empty() && GetCount() > value) DeleteObject(free.front());
}

int ObjectPool::GetCount() const {
  size_t count = 0;
  for (const auto& [tag, free] : availableMap) count += free.size();
  return int(count);
}
}  // namespace Corvid
