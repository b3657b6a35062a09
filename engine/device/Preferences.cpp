/*
 * Keeps two sets of named values in memory and writes a changed set back as a whole. The first
 * access loads a store through its keeper. After that, getters read the loaded map, while setters
 * alter it and mark it as changed. The loop calls StoreChanges in its Drawing stage, which writes
 * marked stores, and Close after the managers.
 */
#include "engine/device/Preferences.h"

#include <cmath>

#include "engine/base/Log.h"
#include "engine/device/ValueFile.h"
#include "engine/scene/Loop.h"

namespace Engine {
// Both are initialised before any dynamic initialiser runs, so static objects elsewhere can use
// them at start.
constinit ValueStore Preferences("preferences"), Secrets("secrets");

static void StoreAll() {
  Preferences.StoreChanges();
  Secrets.StoreChanges();
}
static void CloseAll() {
  Preferences.Close();
  Secrets.Close();
}
static const bool preferencesJoined =
    Loop::Join(Loop::Stage::Drawing, StoreAll) && Loop::AfterManagers(CloseAll);

ValueStore::State& ValueStore::Opened() {
  if (!state) state = new State(std::make_shared<ValueFile>(name));
  return *state;
}

void ValueStore::Use(std::shared_ptr<ValueKeeper> keeper) {
  Close();
  state = new State(std::move(keeper));
}

void ValueStore::StoreChanges() {
  // The mark is cleared as it is read, so a frame without changes writes nothing. A store that
  // nobody opened isn't loaded for this.
  if (state && std::exchange(state->IsChanged, false)) state->Keeper->Store(state->Values);
}

void ValueStore::Close() {
  StoreChanges();
  delete std::exchange(state, nullptr);
}

template <class T>
T ValueStore::Get(const std::string& key, T otherwise) {
  const KeptValues& values = Opened().Values;
  const auto found = values.find(key);
  const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
  return value ? *value : std::move(otherwise);
}

int ValueStore::GetInt(const std::string& key, int otherwise) {
  return Get(key, otherwise);
}
float ValueStore::GetFloat(const std::string& key, float otherwise) {
  return Get(key, otherwise);
}
std::string ValueStore::GetText(const std::string& key, std::string otherwise) {
  return Get(key, std::move(otherwise));
}

void ValueStore::Set(const std::string& key, KeptValue value) {
  State& opened = Opened();
  // A new key begins as the variant's default, int 0. Without isNew, SetInt("a", 0) on a missing
  // key would look unchanged and not be marked for storing.
  const auto [place, isNew] = opened.Values.try_emplace(key);
  if (!isNew && place->second == value) return;
  place->second = std::move(value);
  opened.IsChanged = true;
}

void ValueStore::SetInt(const std::string& key, int value) {
  Set(key, value);
}
void ValueStore::SetFloat(const std::string& key, float value) {
  // NaN also differs from itself, so Set would see a change at each call.
  if (!std::isfinite(value)) return Log(LogLevel::Error, "No finite number can be kept for " + key);
  Set(key, value);
}
void ValueStore::SetText(const std::string& key, std::string value) {
  Set(key, std::move(value));
}

bool ValueStore::Has(const std::string& key) {
  return Opened().Values.contains(key);
}

void ValueStore::Delete(const std::string& key) {
  State& opened = Opened();
  if (opened.Values.erase(key)) opened.IsChanged = true;
}
}  // namespace Engine
