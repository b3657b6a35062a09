/*
 * Reads and writes single values by key in one of two stores, which Store picks on each call. Some
 * types rest on others: bool goes through int, 64-bit integers through decimal text, and dates
 * through 64-bit integers. Reading undoes the steps of writing, so a Read and its Write have to
 * change together, or values from earlier runs are misread.
 */
#include "app/core/storage/PlayerPrefRecord.h"

#include <charconv>

#include "app/core/log/AppLog.h"
#include "engine/base/text/TimeZone.h"
#include "engine/device/Preferences.h"

namespace Corvid {
// A date is stored as one number: its ticks, and its kind in the two highest bits. A local date has UTC's
// ticks.
static constexpr int KIND_SHIFT = 62;

static std::int64_t ToBinary(DateTime date) {
  // A local 14:00 at UTC+2 is stored as 12:00, and reads as 13:00 on a device at UTC+1. The kind
  // is taken from date, since stored is in UTC by then.
  const DateTime stored = date.Kind() == TimeKind::Local ? date.In(TimeZone::Utc()) : date;
  return std::int64_t(std::uint64_t(stored.Ticks()) | std::uint64_t(date.Kind()) << KIND_SHIFT);
}

static DateTime FromBinary(std::int64_t number) {
  const std::int64_t ticks = number & ((std::int64_t(1) << KIND_SHIFT) - 1);
  // Shifted as unsigned, so that a set top bit isn't copied down into the kind.
  const std::uint64_t kind = std::uint64_t(number) >> KIND_SHIFT;
  if (kind < std::uint64_t(TimeKind::Local)) return DateTime(ticks, TimeKind(kind));
  return DateTime(DateTime(ticks, TimeKind::Utc).In(TimeZone::Device()).Ticks(), TimeKind::Local);
}

ValueStore& PlayerPrefKey::Store() const {
  return storage == PrefStorage::Protected ? Secrets : Preferences;
}

bool PlayerPrefKey::Exists() const {
  return Store().Has(key);
}

void PlayerPrefKey::Clear() const {
  Store().Delete(key);
}

bool PlayerPrefKey::Read(bool otherwise) const {
  return Read(int(otherwise)) == 1;
}

int PlayerPrefKey::Read(int otherwise) const {
  return Store().GetInt(key, otherwise);
}

std::int64_t PlayerPrefKey::Read(std::int64_t otherwise) const {
  if (!Exists()) return otherwise;
  const std::string text = Store().GetText(key);
  std::int64_t number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // The whole text has to be a number in range: an empty text, 12a or a number too big for 64 bits
  // gives the default.
  if (error == std::errc() && end == text.data() + text.size()) return number;
  AppLog::LogWarning("The stored value '" + key + "' is no whole number: its default is used");
  return otherwise;
}

float PlayerPrefKey::Read(float otherwise) const {
  return Store().GetFloat(key, otherwise);
}

DateTime PlayerPrefKey::Read(DateTime otherwise) const {
  return FromBinary(Read(ToBinary(otherwise)));
}

std::string PlayerPrefKey::Read(const std::string& otherwise) const {
  return Store().GetText(key, otherwise);
}

void PlayerPrefKey::Write(bool value) const {
  Write(int(value));
}

void PlayerPrefKey::Write(int value) const {
  Store().SetInt(key, value);
}

void PlayerPrefKey::Write(std::int64_t value) const {
  Write(std::to_string(value));
}

void PlayerPrefKey::Write(float value) const {
  Store().SetFloat(key, value);
}

void PlayerPrefKey::Write(DateTime value) const {
  Write(ToBinary(value));
}

void PlayerPrefKey::Write(const std::string& value) const {
  Store().SetText(key, value);
}
}  // namespace Corvid
