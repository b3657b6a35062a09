// PlayerPrefRecord: one named value that the app remembers between runs. It holds nothing itself: each read
// and write goes to the store, so records can be constants.
#pragma once
#include "app/Corvid.h"

namespace Engine {
class ValueStore;
}

namespace Corvid {
// Protected values lie where only the app can read them.
enum class PrefStorage { Plain, Protected };

class PlayerPrefKey {
 public:
  explicit PlayerPrefKey(std::string key, PrefStorage storage) : key(std::move(key)), storage(storage) {}

  const std::string& GetKey() const { return key; }
  bool Exists() const;
  void Clear() const;

 protected:
  // A value that is missing or can't be read gives the default.
  bool Read(bool otherwise) const;
  int Read(int otherwise) const;
  std::int64_t Read(std::int64_t otherwise) const;
  float Read(float otherwise) const;
  DateTime Read(DateTime otherwise) const;
  std::string Read(const std::string& otherwise) const;

  void Write(bool value) const;
  void Write(int value) const;
  void Write(std::int64_t value) const;
  void Write(float value) const;
  void Write(DateTime value) const;
  void Write(const std::string& value) const;

 private:
  ValueStore& Store() const;

  std::string key;
  PrefStorage storage;
};

// T is one of the types that PlayerPrefKey reads, or an enumeration.
template <class T>
class PlayerPrefRecord : public PlayerPrefKey {
 public:
  explicit PlayerPrefRecord(std::string key, T defaultValue = {}, PrefStorage storage = PrefStorage::Plain)
      : PlayerPrefKey(std::move(key), storage), defaultValue(std::move(defaultValue)) {}

  T GetValue() const { return T(Read(Stored(defaultValue))); }
  void SetValue(const T& value) const { Write(Stored(value)); }

 private:
  using Stored = std::conditional_t<std::is_enum_v<T>, int, T>;
  T defaultValue;
};
}  // namespace Corvid
