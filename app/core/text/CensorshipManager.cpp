#include "app/core/text/CensorshipManager.h"

#include "engine/base/text/Text.h"
#include "engine/device/Files.h"

namespace Corvid {
namespace {
constexpr const char* SOURCES[] = {"english"};

class WordList : public Singleton<WordList> {
 public:
  WordList() {
    for (const std::string source : SOURCES) {
      const Files::Path file = absolute(Files::GetContentFolder() / "forbidden" / (source + ".txt"));
      for (const std::string& line : Split(Files::Read(file).value_or(""), '\n'))
        if (!Trim(line).empty() && !line.starts_with('#')) Words.insert(ToLower(Trim(line)));
    }
  }

  std::unordered_set<std::string> Words;
};

// Every character beyond ASCII counts as a letter, but for the signs of typography and the emoji.
bool IsLetterAt(std::string_view text, size_t at) {
  while (at > 0 && (text[at] & 0xC0) == 0x80) --at;
  const auto first = (unsigned char)text[at];
  return first < 0x80 ? std::isalpha(first) : first != 0xC2 && first != 0xE2 && first < 0xEF;
}

std::vector<std::string_view> FindBadWords(std::string_view text) {
  std::vector<std::string_view> found;
  for (size_t begin = 0, end = 0; begin < text.size(); begin = end + 1) {
    for (end = begin; end < text.size() && IsLetterAt(text, end);) ++end;
    const std::string_view word = text.substr(begin, end - begin);
    if (!word.empty() && WordList::Instance()->Words.contains(ToLower(word))) found.push_back(word);
  }
  return found;
}
}  // namespace

Task<bool> CensorshipManager::StartupAsync() {
  co_return bool(WordList::Instance());
}

std::vector<std::string> CensorshipManager::GetBadWords() {
  return {WordList::Instance()->Words.begin(), WordList::Instance()->Words.end()};
}

std::string CensorshipManager::Filter(std::string_view text) {
  std::string filtered;
  const char* copied = text.data();
  for (const std::string_view word : FindBadWords(text)) {
    filtered.append(copied, word.data()).append(Utf16Length(word), '*');
    copied = word.data() + word.size();
  }
  return filtered.append(copied, text.data() + text.size());
}

bool CensorshipManager::HasBadWord(std::string_view text) {
  return !FindBadWords(text).empty();
}

std::vector<std::string> CensorshipManager::TryGetBadWords(std::string_view text) {
  const std::vector<std::string_view> found = FindBadWords(text);
  return {found.begin(), found.end()};
}
}  // namespace Corvid
