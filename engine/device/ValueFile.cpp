/*
 * Keeps values as JSON text in a file and a copy. Store sets `newest` and writes the file at once,
 * while coroutines retry a failed write and bring the copy up to date. `written` and `copied` hold
 * what each file last got, so comparing them with `newest` shows what is left to do.
 */
#include "engine/device/ValueFile.h"

#include <boost/json.hpp>

#include "engine/base/GrowingPause.h"
#include "engine/base/Log.h"
#include "engine/base/Queue.h"

namespace Engine {
static std::string Write(const KeptValues& values) {
  boost::json::object all;
  for (const auto& [key, value] : values) std::visit([&](const auto& plain) { all[key] = plain; }, value);
  return boost::json::serialize(all);
}

static std::optional<KeptValue> ReadValue(const boost::json::value& value) {
  if (const auto* text = value.if_string()) return std::string(*text);
  if (const auto* number = value.if_double()) return float(*number);
  // Whole numbers beyond int, such as 3000000000, are unknown, and Read leaves their key out.
  if (const auto* number = value.if_int64(); number && std::in_range<int>(*number)) return int(*number);
  return std::nullopt;
}

static std::optional<KeptValues> Read(const std::optional<std::string>& text) {
  if (!text) return std::nullopt;
  boost::json::error_code error;
  const auto json = boost::json::parse(*text, error, {}, {.allow_invalid_utf8 = true});
  if (error || !json.is_object()) return std::nullopt;
  KeptValues values;
  for (const auto& [key, value] : json.get_object())
    if (auto known = ReadValue(value)) values.emplace(key, std::move(*known));
  return values;
}

ValueFile::ValueFile(const std::string& name) : file(name + ".json"), copy(name + ".last.json") {}

ValueFile::~ValueFile() {
  WriteNewest();
  // Equal texts need no write, so files that were loaded but never stored to stay untouched.
  if (copied != newest) Files::Write(copy, newest);
}

KeptValues ValueFile::Load() {
  if (auto values = Read(Files::Read(file))) return std::move(*values);
  const bool wasThere = Files::Has(file) || Files::Has(copy);
  if (auto values = Read(Files::Read(copy))) {
    Log(LogLevel::Warning, file.string() + " is damaged: its last good copy is used");
    return std::move(*values);
  }
  if (wasThere) Log(LogLevel::Error, file.string() + " and its copy are damaged: all it held is forgotten");
  return {};
}

void ValueFile::Store(const KeptValues& values) {
  newest = Write(values);
  // One loop is enough: each attempt writes the `newest` of that moment.
  if (!WriteNewest() && !isTrying) Forget(KeepTrying());
  if (!isCopying) Forget(MakeCopies());
}

bool ValueFile::WriteNewest() {
  if (written != newest && Files::WriteAtOnce(file, newest)) written = newest;
  return written == newest;
}

Task<> ValueFile::KeepTrying() {
  isTrying = true;
  for (GrowingPause pause(1, 60); co_await pause.Wait() && !WriteNewest();) continue;
  isTrying = false;
}

Task<> ValueFile::MakeCopies() {
  isCopying = true;
  // Values stored while a copy is being written cause another round: with B and C stored during A,
  // only C follows.
  while (copied != newest) {
    const std::string bytes = newest;
    // The file is held until its copy is written: at the end of the app two would write that copy at once.
    const auto write = [bytes, held = shared_from_this()] { return Files::Write(held->copy, bytes); };
    // After a failure the copy waits for the next Store or the destructor.
    if (!co_await Background(write).Or(false)) break;
    copied = bytes;
  }
  isCopying = false;
}
}  // namespace Engine
