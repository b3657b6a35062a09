// AppLog: the app's one logger. The settings "LogLevels" and "LogTags" say what passes. From any thread.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"

namespace Corvid {
struct AppLogTag {
  static constexpr std::string_view all = "all";  // in the filter it lets every tag pass; never printed
  static constexpr std::string_view APPLOGTAG_ENDPOINT = "endpoint", APPLOGTAG_IAP = "InAppPurchase",
                                    APPLOGTAG_ENGAGEMENT = "engagement";
};

class AppLog {
 public:
  enum class LogLevels { None, All, Debug, Warning, Error, Exception };
  BOOST_DESCRIBE_NESTED_ENUM(LogLevels, None, All, Debug, Warning, Error, Exception)

  // Reads the filters and begins the crash log. Until then every message passes.
  static void Init();

  // `isFileLog` sends the line to the edition's log file instead of the console.
  static void Log(std::string_view message, std::string_view tag = AppLogTag::all, bool isFileLog = false);
  static void LogWarning(std::string_view message, std::string_view tag = AppLogTag::all,
                         bool isFileLog = false);
  static void LogError(std::string_view message, std::string_view tag = AppLogTag::all,
                       bool isFileLog = false);
  static void LogException(std::string_view message, std::string_view tag = AppLogTag::all,
                           bool isFileLog = false);
  static void LogException(const std::exception& error, std::string_view tag = AppLogTag::all,
                           bool isFileLog = false);
  static void Log(std::string_view message, LogLevels level, std::string_view tag = AppLogTag::all,
                  bool isFileLog = false);

  static void AddTag(std::string_view tag);
  // The levels that pass the filter. When it is empty, all do.
  static std::vector<LogLevels> GetLevel();
  static void SetLevel(std::vector<LogLevels> levels);
};
}  // namespace Corvid
