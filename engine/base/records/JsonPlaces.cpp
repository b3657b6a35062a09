/*
 * Finds lines in JSON text, either for a path of keys or for the first key repeated within an
 * object. Scanner goes through the text once, tracking the line and the path of keys and array
 * indexes, and hands both to a callback at each object key. Walk and WalkItems call each other for
 * nested values until the text ends or the callback returns false.
 */
#include "engine/base/records/JsonPlaces.h"

#include <functional>
#include <set>

namespace Engine {
namespace {
bool IsOneOf(char letter, std::string_view letters) {
  return letters.find(letter) != letters.npos;
}

// Walks through JSON that is known to be sound, and tells the line of each key.
class Scanner {
 public:
  using Visit = std::function<bool(const std::vector<std::string>& path, int line)>;  // false ends the walk

  Scanner(std::string_view text, Visit visit) : text(text), visit(std::move(visit)) {}

  void Walk() {
    SkipBlanks();
    if (at >= text.size() || isDone) return;
    if (text[at] == '{') return WalkItems('}');
    if (text[at] == '[') return WalkItems(']');
    if (text[at] == '"') return void(TakeText());
    while (at < text.size() && !IsOneOf(text[at], ",]} \t\r\n/")) ++at;
  }

 private:
  void WalkItems(char end) {
    ++at;
    for (int index = 0; !isDone; ++index) {
      SkipBlanks();
      if (at >= text.size()) return;
      if (text[at] == end) return void(++at);
      if (text[at] == ',') {
        ++at;
        // Undoes the loop's increment, so that commas don't count: in [5, 6] the 6 gets index 1.
        --index;
        continue;
      }
      path.push_back(end == '}' ? TakeKey() : std::to_string(index));
      // Array indexes are part of the path but are not visited themselves.
      if (end == '}' && !visit(path, line)) isDone = true;
      Walk();
      path.pop_back();
    }
  }

  std::string TakeKey() {
    std::string key = TakeText();
    SkipBlanks();
    if (at < text.size() && text[at] == ':') ++at;
    return key;
  }

  std::string TakeText() {
    std::string taken;
    for (++at; at < text.size() && text[at] != '"'; ++at) {
      // Steps over the backslash, so that an escaped quote doesn't end the text.
      if (text[at] == '\\' && at + 1 < text.size()) ++at;
      taken += text[at];
    }
    ++at;
    return taken;
  }

  void SkipBlanks() {
    while (at < text.size()) {
      line += text[at] == '\n';
      if (text.substr(at, 2) == "//")
        at = std::min(text.find('\n', at), text.size());
      else if (text.substr(at, 2) == "/*")
        SkipComment();
      else if (IsOneOf(text[at], " \t\r\n"))
        ++at;
      else
        return;
    }
  }
  void SkipComment() {
    // An unclosed comment runs to the end of the text: with 10 characters, min(npos, 8) + 2 is 10.
    const size_t end = std::min(text.find("*/", at + 2), text.size() - 2) + 2;
    for (; at < end; ++at) line += text[at] == '\n';
  }

  std::string_view text;
  Visit visit;
  size_t at = 0;
  int line = 1;
  bool isDone = false;
  std::vector<std::string> path;
};
}  // namespace

int FindJsonLine(std::string_view text, const std::vector<std::string>& keys) {
  int best = 1;
  size_t known = 0;
  Scanner(text, [&](const std::vector<std::string>& path, int line) {
    // Passes over paths that are no deeper than the best so far or don't lead to the keys. For a,
    // 0, b the line of a stands until b is found below it; with no match the result is 1.
    if (path.size() > keys.size() || path.size() <= known ||
        !std::equal(path.begin(), path.end(), keys.begin()))
      return true;
    best = line;
    known = path.size();
    return known < keys.size();
  }).Walk();
  return best;
}

RepeatedKey FindRepeatedKey(std::string_view text) {
  RepeatedKey repeated;
  std::set<std::vector<std::string>> seen;
  Scanner(text, [&](const std::vector<std::string>& path, int line) {
    // Whole paths are compared, so the same key in two elements of an array is no repeat.
    if (seen.insert(path).second) return true;
    repeated = {line, path.back()};
    return false;
  }).Walk();
  return repeated;
}
}  // namespace Engine
