/*
 * Filters messages by tag and level, and writes those that pass to the console or a file. The
 * shorthand methods all end in the Log that takes a level, which may lower that level, asks Passes
 * and has MakeLine build the text. The filter is shared between threads, so each access to it
 * holds the lock, while formatting and writing happen outside it.
 */
#include "app/core/log/AppLog.h"

#include <mutex>

#include "app/core/config/ConfigManager.h"
#include "app/core/config/GameConfig.h"
#include "app/core/log/CrashLog.h"
#include "app/net/Owed.h"
#include "engine/base/Logged.h"
#include "engine/base/text/DateText.h"
#include "engine/base/text/TimeZone.h"
#include "engine/device/Files.h"
#include "engine/scene/Loop.h"

namespace Corvid {
using LogLevels = AppLog::LogLevels;

namespace {
// A message must pass both lists. An empty list of levels lets every level through, but an empty
// list of tags lets nothing through, which is why Tags starts with "all".
struct Filter {
  std::vector<LogLevels> Levels;
  std::vector<std::string> Tags{std::string(AppLogTag::all)};
};
std::mutex lock;
Filter filter;

void SetFilter(Filter value) {
  const std::lock_guard guard(lock);
  filter = std::move(value);
}
const bool appLogJoined = Loop::AfterManagers([] { SetFilter({}); });

bool Passes(LogLevels level, std::string_view tag) {
  using std::ranges::count;
  const std::lock_guard guard(lock);
  // A message without a tag of its own carries "all". With the tags {"endpoint"} it is therefore
  // held back, and only messages tagged "endpoint" go on.
  if (!count(filter.Tags, AppLogTag::all) && !count(filter.Tags, tag)) return false;
  // Levels are matched one by one and are no threshold: {Warning} holds back an Error.
  return filter.Levels.empty() || count(filter.Levels, LogLevels::All) || count(filter.Levels, level);
}

LogLevel ChannelOf(LogLevels level) {
  if (level == LogLevels::Exception) return LogLevel::Exception;
  if (level == LogLevels::Error) return LogLevel::Error;
  return level == LogLevels::Warning ? LogLevel::Warning : LogLevel::Info;
}

std::string MakeLine(std::string_view message, std::string_view tag) {
  return fmt::format(
      "{} [Corvid] {}{}", FormatDate(UtcNow().In(TimeZone::Device()), "HH:mm:ss.fff", Culture::Invariant()),
      tag == AppLogTag::all ? "" : fmt::format("[{}] ", tag), message.empty() ? "Unknown" : message);
}
}  // namespace

void AppLog::Init() {
  SetFilter({ConfigManager::GetArray<LogLevels>(ConfigSection::Config, "LogLevels"),
             ConfigManager::GetArray<std::string>(ConfigSection::Config, "LogTags")});
  const bool logsAll = ConfigManager::Get(ConfigSection::Config, "LogAllToConsole", false);
  // This limit comes after the filter. A Debug message goes out as Info, so by default it stays
  // off the console even when the filter lets it pass.
  SetConsoleLevel(logsAll ? LogLevel::Info : LogLevel::Warning);
  BeginCrashLog(Files::GetDataFolder() / "corvidCrash.log");
}

void AppLog::Log(std::string_view message, std::string_view tag, bool isFileLog) {
  Log(message, LogLevels::Debug, tag, isFileLog);
}

void AppLog::LogWarning(std::string_view message, std::string_view tag, bool isFileLog) {
  Log(message, LogLevels::Warning, tag, isFileLog);
}

void AppLog::LogError(std::string_view message, std::string_view tag, bool isFileLog) {
  Log(message, LogLevels::Error, tag, isFileLog);
}

void AppLog::LogException(std::string_view message, std::string_view tag, bool isFileLog) {
  Log(message, LogLevels::Exception, tag, isFileLog);
}

void AppLog::LogException(const std::exception& error, std::string_view tag, bool isFileLog) {
  LogException(error.what(), tag, isFileLog);
}

void AppLog::Log(std::string_view message, LogLevels level, std::string_view tag, bool isFileLog) {
  // What fails again is no news. An exception is somebody's mistake, and always told.
  if (level != LogLevels::Exception && Owed::IsSilent()) level = LogLevels::Debug;
  // The filter sees the lowered level: an Error that became Debug is dropped when the levels are
  // {Error}.
  if (!Passes(level, tag)) return;
  // The line itself doesn't name its level, so in the file a warning and an error look alike.
  if (isFileLog)
    Files::Append(GameConfig::GetBundleString() + ".log", MakeLine(message, tag) + "\n");
  else
    Engine::Log(ChannelOf(level), MakeLine(message, tag));
}

void AppLog::AddTag(std::string_view tag) {
  if (tag.empty()) return Engine::Log(LogLevel::Warning, "AppLog.AddTag() The tag was null or empty");
  const std::lock_guard guard(lock);
  // While "all" is in the list a further tag changes nothing, as every tag passes already.
  filter.Tags.emplace_back(tag);
}

std::vector<LogLevels> AppLog::GetLevel() {
  const std::lock_guard guard(lock);
  return filter.Levels;
}

void AppLog::SetLevel(std::vector<LogLevels> levels) {
  const std::lock_guard guard(lock);
  filter.Levels = std::move(levels);
}
}  // namespace Corvid
