// ObjectPool: keeps objects that aren't needed just now, apart by a tag, for whoever needs one next.
#pragma once
#include <deque>
#include <map>
#include <unordered_map>

#include "app/Corvid.h"

namespace Corvid {
// Keeps objects of different kinds apart. As a rule it is the id of the template that an object was cloned
// from. Pools of one kind leave it at 0.
using PoolTag = std::uint64_t;

class ObjectPool {
 public:
  explicit ObjectPool(int maxCount = 0) : maxCount(std::max(maxCount, 0)) {}
  virtual ~ObjectPool() = default;

  // The object that has been free for longest, or none.
  // Objects that are being destroyed are never handed out.
  Ref<Object> TryAcquireObject(PoolTag tag = 0);
  // Makes a new object known, as in use. False when the pool knows it already, or is full.
  virtual bool AddAndAcquireObject(const Ref<Object>& object, PoolTag tag = 0);
  // False when the pool doesn't know the object, or is more than full. The caller then destroys it.
  virtual bool ReleaseObject(const Ref<Object>& object);
  bool DeleteObject(const Ref<Object>& object);
  // Delete the free objects. Those in use stay known.
  void Clear(PoolTag tag);
  void Clear();
  void RemoveDestroyedObjects();

  // Both count free objects alone. A limit of 0 means none.
  // Lowering it deletes the surplus, from each tag in turn.
  int GetMaxCount() const { return maxCount; }
  void SetMaxCount(int value);
  int GetCount() const;

 protected:
  // The object has left the pool, and may be destroyed already.
  virtual void OnDelete(const Ref<Object>& /*object*/) {}

 private:
  std::map<PoolTag, std::deque<Ref<Object>>> availableMap;
  std::unordered_map<Ref<Object>, PoolTag> tagMap;  // of all known objects, free or in use
  int maxCount;
};
}  // namespace Corvid
