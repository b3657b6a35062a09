/*
 * Reads an ini file and the files it includes into one dictionary, and answers typed lookups from
 * it. SetTheFile clears the state and starts ImportFile, which tracks the current section and
 * hands other lines to ImportSetting; that one stores a value or goes back to ImportFile for an
 * include. Qualifiers are weighed while reading, so lines that aren't in force leave no value
 * behind, and new qualifiers mean reading the file again.
 */
#include "app/core/config/IniFile.h"

#include <fstream>

#include "app/core/config/SettingKind.h"

namespace Corvid {
namespace fs = std::filesystem;

// The section may come with its bracket or without: "UI" and "[UI]" with the key "Scale" both give
// "[ui]scale".
static std::string FullKey(std::string_view section, std::string_view key) {
  return ToLower(section.starts_with('[') ? fmt::format("{0}{1}", section, key)
                                          : fmt::format("[{0}]{1}", section, key));
}

// Values are trimmed before they get here, so quotes are the way to keep spaces at the ends. A
// lone quote stays as it is.
static std::string Unquoted(const std::string& value) {
  const bool isQuoted = value.size() > 1 && value.front() == '"' && value.back() == '"';
  return isQuoted ? value.substr(1, value.size() - 2) : value;
}

IniFile::IniFile(const fs::path& file, std::vector<std::string> qualifiers, std::string commentDelimiter)
    : theQualifiers(std::move(qualifiers)), commentDelimiter(std::move(commentDelimiter)) {
  SetTheFile(file);
}

void IniFile::SetTheFile(fs::path file) {
  dictionary.clear();
  askedQualifiers.clear();
  theFile = fs::exists(file) ? std::move(file) : fs::path();
  if (!theFile.empty()) ImportFile(theFile, {});
}

// With a file set, this also drops what SetValue put in, since SetTheFile clears the dictionary.
void IniFile::SetQualifiers(std::vector<std::string> qualifiers) {
  theQualifiers = std::move(qualifiers);
  if (!theFile.empty()) SetTheFile(theFile);
}

// The chain of includers is passed by value, so each branch has its own: two files may include the
// same third, but none may include a file above it in the chain.
void IniFile::ImportFile(const fs::path& file, Includers includers) {
  static constexpr std::string_view BYTE_ORDER_MARK = "\xEF\xBB\xBF";
  std::ifstream lines(file);
  // This check comes first because fs::canonical throws an error of its own for a missing file.
  if (!lines) throw std::runtime_error("the settings in " + file.string() + " can't be read");
  if (std::ranges::count(includers, fs::canonical(file)))
    throw std::runtime_error("the settings in " + file.string() + " include themselves");
  includers.push_back(fs::canonical(file));

  // Being local, the section starts empty in an included file, and the includer goes on in its own
  // section afterwards.
  std::string section;
  for (std::string line; std::getline(lines, line);) {
    line = Trim(line.starts_with(BYTE_ORDER_MARK) ? line.substr(BYTE_ORDER_MARK.size()) : line);
    // An empty delimiter turns comments off. Without the first test it would match every line and
    // skip the whole file.
    if (!commentDelimiter.empty() && line.starts_with(commentDelimiter)) continue;
    if (const size_t end = line.find(']'); line.starts_with('[') && end != line.npos)
      section = Trim(line.substr(1, end - 1));
    else
      ImportSetting(line, section, includers);
  }
}

void IniFile::ImportSetting(std::string_view line, std::string_view section, const Includers& includers) {
  // The first equals sign parts key and value, so "Query = a=b" keeps "a=b".
  const size_t equals = line.find('=');
  if (equals == line.npos) return;
  const std::vector<std::string> pieces = Split(Trim(line.substr(0, equals)), '.');
  // Qualifiers are noted before the test below, so KnowsQualifier also finds those that aren't in
  // force.
  askedQualifiers.insert(pieces.begin() + 1, pieces.end());
  const auto isInForce = [this](const std::string& piece) {
    return std::ranges::count(theQualifiers, piece);
  };
  // With "development" in force, "ServerTimeout.development = 60" replaces an earlier
  // "ServerTimeout = 15", but a plain line further down replaces the 60 again.
  if (!std::all_of(pieces.begin() + 1, pieces.end(), isInForce)) return;
  const std::string value = Trim(line.substr(equals + 1));
  // The last includer is the file being read, so a relative path starts from that file's folder.
  // Includes can have qualifiers too, as the test above has already passed.
  if (SameText(pieces.front(), "#include"))
    ImportFile(includers.back().parent_path() / value, includers);
  else
    SetValue(section, pieces.front(), Unquoted(value));
}

void IniFile::SetValue(std::string_view section, std::string_view key, std::string value) {
  dictionary[FullKey(section, key)] = std::move(value);
}

std::optional<std::string> IniFile::TryGetValue(std::string_view section, std::string_view key) const {
  const auto found = dictionary.find(FullKey(section, key));
  return found == dictionary.end() ? std::nullopt : std::optional(found->second);
}

std::string IniFile::GetValue(std::string_view section, std::string_view key,
                              std::string defaultValue) const {
  return TryGetValue(section, key).value_or(std::move(defaultValue));
}

std::optional<double> IniFile::TryGetNumber(std::string_view section, std::string_view key) const {
  double number = 0;
  return ParseSetting(GetValue(section, key), number) ? std::optional(number) : std::nullopt;
}

// The fraction is cut off after clamping: with the bounds 0 and 60, "2.9" gives 2 and "75" gives
// 60. Bounds that are ints keep the cast in range.
int IniFile::GetInteger(std::string_view section, std::string_view key, int defaultValue, int minValue,
                        int maxValue) const {
  return int(GetDouble(section, key, defaultValue, minValue, maxValue));
}

double IniFile::GetDouble(std::string_view section, std::string_view key, double defaultValue,
                          double minValue, double maxValue) const {
  const std::optional<double> number = TryGetNumber(section, key);
  return number ? Clamp(*number, minValue, maxValue) : defaultValue;
}

bool IniFile::GetBoolean(std::string_view section, std::string_view key, bool defaultValue) const {
  const std::optional<std::string> value = TryGetValue(section, key);
  return value ? *value != "0" && !ToLower(*value).starts_with('f') : defaultValue;
}

// The prefix ends in "]", so asking for "UI" doesn't bring in the keys of "UIExtra".
std::vector<std::string> IniFile::GetKeys(std::string_view section) const {
  const std::string prefix = FullKey(section, "");
  std::vector<std::string> keys;
  for (const auto& [key, value] : dictionary)
    if (key.starts_with(prefix)) keys.push_back(key.substr(prefix.size()));
  return keys;
}

std::string IniFile::ToString() const {
  std::string text;
  for (const auto& [key, value] : dictionary) text += fmt::format("{0}={1}\n", key, value);
  return text;
}
}  // namespace Corvid
