// IniFile: settings as their authors write them. Sections and keys count in any case, the last line wins.
//
//   ; a comment
//   [UI]
//   ServerTimeout = 15
//   ServerTimeout.development = 60     only where all qualifiers behind the key are in force
//   #include = Features.ini
#pragma once
#include <filesystem>
#include <set>

#include "app/Corvid.h"
#include "engine/base/OrderedMap.h"

namespace Corvid {
class IniFile {
 public:
  IniFile() = default;
  // A file that isn't there leaves the settings empty.
  // Throws when an included file is missing, or includes itself.
  explicit IniFile(const std::filesystem::path& file, std::vector<std::string> qualifiers = {},
                   std::string commentDelimiter = ";");

  // Setting the file or the qualifiers reads all anew, as the constructor does.
  const std::filesystem::path& GetTheFile() const { return theFile; }  // empty when there is none
  void SetTheFile(std::filesystem::path file);
  const std::vector<std::string>& GetQualifiers() const { return theQualifiers; }
  void SetQualifiers(std::vector<std::string> qualifiers);
  const std::string& GetCommentDelimiter() const { return commentDelimiter; }
  void SetCommentDelimiter(std::string value) { commentDelimiter = std::move(value); }
  void Reset() { SetTheFile({}); }

  std::optional<std::string> TryGetValue(std::string_view section, std::string_view key) const;
  std::string GetValue(std::string_view section, std::string_view key, std::string defaultValue = {}) const;
  // A value from the file is brought within the bounds, but the default isn't.
  int GetInteger(std::string_view section, std::string_view key, int defaultValue, int minValue,
                 int maxValue) const;
  double GetDouble(std::string_view section, std::string_view key, double defaultValue, double minValue,
                   double maxValue) const;
  // Only "0" and texts that begin with an f are false.
  bool GetBoolean(std::string_view section, std::string_view key, bool defaultValue) const;
  std::vector<std::string> GetKeys(std::string_view section) const;  // in lower case
  std::string ToString() const;
  // Whether any line that was read depends on this qualifier.
  bool KnowsQualifier(const std::string& qualifier) const { return askedQualifiers.contains(qualifier); }

  void SetValue(std::string_view section, std::string_view key, std::string value);

 private:
  using Includers = std::vector<std::filesystem::path>;

  void ImportFile(const std::filesystem::path& file, Includers includers);
  void ImportSetting(std::string_view line, std::string_view section, const Includers& includers);
  std::optional<double> TryGetNumber(std::string_view section, std::string_view key) const;

  OrderedMap<std::string, std::string> dictionary;  // by "[section]key"
  std::filesystem::path theFile;
  std::vector<std::string> theQualifiers;
  std::set<std::string> askedQualifiers;
  std::string commentDelimiter = ";";
};
}  // namespace Corvid
