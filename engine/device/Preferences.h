// Preferences: small values that the app remembers between runs. Secrets: the same, closed to everybody else.
//
//   Preferences.SetInt("sounds", 1);
#pragma once
#include <map>
#include <memory>
#include <string>
#include <variant>

namespace Engine {
using KeptValue = std::variant<int, float, std::string>;
using KeptValues = std::map<std::string, KeptValue>;

// Keeps the values between two runs.
class ValueKeeper {
 public:
  virtual ~ValueKeeper() = default;
  virtual KeptValues Load() = 0;
  virtual void Store(const KeptValues& values) = 0;
};

// What a frame changes is stored as the frame ends, all at once. So the app still knows whatever it tells
// anybody later, even if it was killed in between. A value of another type reads as none.
class ValueStore {
 public:
  constexpr explicit ValueStore(const char* name) : name(name) {}

  int GetInt(const std::string& key, int otherwise = 0);
  float GetFloat(const std::string& key, float otherwise = 0);
  std::string GetText(const std::string& key, std::string otherwise = {});

  void SetInt(const std::string& key, int value);
  void SetFloat(const std::string& key, float value);
  void SetText(const std::string& key, std::string value);

  bool Has(const std::string& key);
  void Delete(const std::string& key);
  void Save() {}  // nothing is left to do: the end of the frame does it

  // Keeps the values elsewhere than in a file, until the app ends.
  void Use(std::shared_ptr<ValueKeeper> keeper);

  // StoreChanges is called as a frame ends and before the app sleeps, Close as the app ends.
  void StoreChanges();
  void Close();

 private:
  struct State {
    explicit State(std::shared_ptr<ValueKeeper> from) : Keeper(std::move(from)), Values(Keeper->Load()) {}
    std::shared_ptr<ValueKeeper> Keeper;
    KeptValues Values;
    bool IsChanged = false;
  };
  State& Opened();
  template <class T>
  T Get(const std::string& key, T otherwise);
  void Set(const std::string& key, KeptValue value);

  const char* const name;
  State* state = nullptr;  // read when first asked for
};

extern ValueStore Preferences, Secrets;
}  // namespace Engine
