// ServiceCache: what a client keeps of the server's answers, and whether it must ask again. A value is clean
// only after SetData and SetDirty(false).
#pragma once
#include "app/Corvid.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Time.h"

namespace Corvid {
// ServiceCache<T> holds one value, ServiceCache<Key, T> one for each key.
template <class... KeyAndValue>
class ServiceCache;

template <class T>
class ServiceCache<T> {
 public:
  virtual ~ServiceCache() = default;

  void SetDirty(bool value) { dirty = value; }
  virtual bool IsDirty() const { return dirty || !HasData(); }
  // The type's default value counts as no data.
  bool HasData() const { return data != T{}; }
  const T& GetData() const { return data; }
  virtual void SetData(T value) { data = std::move(value); }

 private:
  T data{};
  bool dirty = true;
};

template <class Key, class T>
class ServiceCache<Key, T> {
 public:
  virtual ~ServiceCache() = default;

  void SetDirty(const Key& key, bool value) { dirt[key] = value; }
  virtual bool IsDirty(const Key& key) const { return !HasData(key) || !dirt.contains(key) || dirt.at(key); }
  bool HasData(const Key& key) const { return data.contains(key); }
  // Throws for a key without data.
  const T& GetData(const Key& key) const { return data.at(key); }
  virtual void SetData(const Key& key, T value) { data.insert_or_assign(key, std::move(value)); }

  // These treat the cache as a map, and leave its flags alone.
  bool Remove(const Key& key) { return data.erase(key) > 0; }
  void Clear() { data.clear(); }
  int GetCount() const { return int(data.size()); }
  auto begin() const { return data.begin(); }
  auto end() const { return data.end(); }

 private:
  OrderedMap<Key, T> data;
  OrderedMap<Key, bool> dirt;
};

// A ServiceCache that becomes dirty again some time after a value was stored.
template <class... KeyAndValue>
class TimedServiceCache;

template <class T>
class TimedServiceCache<T> : public ServiceCache<T> {
 public:
  virtual float GetExpirationTimeInSeconds() const = 0;

  bool IsDirty() const override {
    return ServiceCache<T>::IsDirty() || RealTime() - lastUpdate >= GetExpirationTimeInSeconds();
  }
  void SetData(T value) override {
    ServiceCache<T>::SetData(std::move(value));
    lastUpdate = RealTime();
  }

 private:
  double lastUpdate = 0;
};

template <class Key, class T>
class TimedServiceCache<Key, T> : public ServiceCache<Key, T> {
 public:
  virtual float GetExpirationTimeInSeconds() const = 0;

  bool IsDirty(const Key& key) const override {
    return ServiceCache<Key, T>::IsDirty(key) ||
           RealTime() - lastUpdates.at(key) >= GetExpirationTimeInSeconds();
  }
  void SetData(const Key& key, T value) override {
    ServiceCache<Key, T>::SetData(key, std::move(value));
    lastUpdates[key] = RealTime();
  }

 private:
  OrderedMap<Key, double> lastUpdates;
};
}  // namespace Corvid
