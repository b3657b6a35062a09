// ObjectPool: keeps objects that aren't needed just now, apart by a tag, for whoever needs one next.
#pragma once
#include <deque>
#include <map>
#include <unordered_map>

#include "app/Corvid.h"

namespace Corvid {
// As a rule the id of the template that an object was cloned from. Pools of one kind leave it at 0.
using PoolTag = std::uint64_t;

class ObjectPool {
 public:
  explicit ObjectPool(int maxCount = 0) : maxCount(std::max(maxCount, 0)) {}
  virtual ~ObjectPool() = default;

  // The one that has been free for longest, or none. Never one that is dying.
  Ref<Object> TryAcquireObject(PoolTag tag = 0);
  // Makes a new one known, as in use. False when it is known already, or the pool is full.
  virtual bool AddAndAcquireObject(const Ref<Object>& object, PoolTag tag = 0);
  // False when it isn't known, or the pool is more than full: the caller destroys it then.
  virtual bool ReleaseObject(const Ref<Object>& object);
  bool DeleteObject(const Ref<Object>& object);
  // Deletes the free ones.
  void Clear(PoolTag tag);
  void Clear();
  void RemoveDestroyedObjects();

  // Both count free objects alone. 0: no bound. A lower bound deletes the surplus, from each tag in turn.
  int GetMaxCount() const { return maxCount; }
  void SetMaxCount(int value);
  int GetCount() const;

 protected:
  // It has left the pool, and may be destroyed already.
  virtual void OnDelete(const Ref<Object>& /*object*/) {}

 private:
  std::map<PoolTag, std::deque<Ref<Object>>> availableMap;
  std::unordered_map<Ref<Object>, PoolTag> tagMap;  // free or in use
  int maxCount;
};
}  // namespace Corvid
