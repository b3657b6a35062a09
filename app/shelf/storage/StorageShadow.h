// StorageShadow: one record in a file of the data folder, with its time. What another version wrote, or what
// can't be read, counts as absent. Ready for the last answer, to show before the next one comes.
#pragma once
#include <filesystem>

#include "app/Corvid.h"
#include "engine/base/records/Record.h"

namespace Corvid {
// Does the work with the record as JSON text.
class StorageShadowFile {
 public:
  StorageShadowFile(const std::filesystem::path& storagePath, int storageVersion);

  const std::filesystem::path& GetFilePath() const { return m_Path; }
  // True as well when there was no file to delete.
  bool Delete() const;

 protected:
  void Write(const std::string& object, std::int64_t timestamp) const;
  // The record's text and its time.
  std::optional<std::pair<std::string, std::int64_t>> Read() const;
  void ReportUnreadable(const std::string& why) const;

 private:
  std::filesystem::path m_Path;
  int m_Version;
};

template <class T>
class StorageShadow : public StorageShadowFile {
 public:
  struct Dock {
    T Obj;
    std::int64_t Timestamp;  // seconds since 1970
  };
  using StorageShadowFile::StorageShadowFile;

  // A time of 0 means now.
  void Put(const T& object, std::int64_t timestamp = 0) const { Write(WriteJson(object), timestamp); }
  std::optional<Dock> Get() const {
    const auto stored = Read();
    if (!stored) return std::nullopt;
    if (std::optional<T> object = ReadJson<T>(stored->first)) return Dock{std::move(*object), stored->second};
    ReportUnreadable("What it holds is damaged");
    return std::nullopt;
  }
};
}  // namespace Corvid
