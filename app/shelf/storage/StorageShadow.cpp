/*
 * Wraps a record's JSON in a snapshot with a time and a version, and writes it to one file;
 * reading checks these parts and unwraps it. StorageShadow turns its record into text and back
 * around these calls. Failures to write, read or delete go to the log and the crash reports, while
 * an absent file or another version gives nothing without a word.
 */
#include "app/shelf/storage/StorageShadow.h"

#include "app/core/device/SystemUtils.h"
#include "app/core/log/AppLog.h"
#include "app/services/platform/CrashReportManager.h"
#include "engine/base/records/FieldList.h"
#include "engine/device/Files.h"

namespace Corvid {
namespace {
struct Snapshot {
  std::int64_t Timestamp = 0;
  // Optional, so that JSON without a version can be told from a snapshot of another version.
  std::optional<int> Version;
  Json Obj;
};

void Report(AppLog::LogLevels level, const std::string& failure) {
  AppLog::Log(failure, level);
  CrashReportManager::LogException(std::runtime_error(failure));
}
}  // namespace

RECORD(Snapshot, FIELD(Timestamp), FIELD(Version), FIELD(Obj))

StorageShadowFile::StorageShadowFile(const std::filesystem::path& storagePath, int storageVersion)
    : m_Path(std::filesystem::absolute(Files::GetDataFolder() / storagePath)), m_Version(storageVersion) {
  Files::MakeFolder(m_Path.parent_path());
}

void StorageShadowFile::Write(const std::string& object, std::int64_t timestamp) const {
  // The object is nested as JSON, not as quoted text. Text that doesn't parse becomes null, which
  // Read counts as absent.
  const Snapshot snapshot{timestamp ? timestamp : SystemUtils::GetUnixTimeStamp(), m_Version,
                          ParseJson(object).value_or(nullptr)};
  if (!Files::Write(m_Path, WriteJson(snapshot)))
    Report(AppLog::LogLevels::Warning, "Failed writing " + m_Path.string() + ". The former snapshot stays");
}

std::optional<std::pair<std::string, std::int64_t>> StorageShadowFile::Read() const {
  if (!Files::Has(m_Path)) return std::nullopt;
  // A file that can't be read becomes empty text, which is no JSON, and so ends in the same report
  // as a damaged one.
  const std::optional<Snapshot> snapshot = ReadJson<Snapshot>(Files::Read(m_Path).value_or(""));
  if (!snapshot || !snapshot->Version) {
    ReportUnreadable("It is no snapshot");
    return std::nullopt;
  }
  if (snapshot->Version != m_Version) return std::nullopt;
  if (snapshot->Obj.is_null()) {
    AppLog::LogWarning("No object retrieved from the storage shadow: Is the class [Serializable]?");
    return std::nullopt;
  }
  return std::pair(serialize(snapshot->Obj), snapshot->Timestamp);
}

void StorageShadowFile::ReportUnreadable(const std::string& why) const {
  Report(AppLog::LogLevels::Warning, "Failed reading shadow from " + m_Path.string() + ". " + why);
}

bool StorageShadowFile::Delete() const {
  if (Files::Delete(m_Path)) return true;
  Report(AppLog::LogLevels::Error, "Error deleting shadow storage. " + m_Path.string() + " is still there");
  return false;
}
}  // namespace Corvid
