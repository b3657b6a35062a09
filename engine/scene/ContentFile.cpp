/*
 * Reads JSON content files, shares each parsed one by its path, and tells mistakes in them with
 * file and line. Load looks in the shared map and parses only on a miss. A parse that fails is
 * kept as null, so the same mistake isn't told again at each Load. Entries go through
 * ReleaseUnused, or all together when the app ends.
 */
#include "engine/scene/ContentFile.h"

#include <boost/json.hpp>
#include <fmt/format.h>
#include <fstream>
#include <sstream>

#include "engine/base/records/AuthoredJson.h"
#include "engine/base/records/JsonPlaces.h"
#include "engine/scene/Content.h"
#include "engine/scene/Delivery.h"
#include "engine/scene/Loop.h"

namespace Engine {
using FileRef = std::shared_ptr<const ContentFile>;

static std::map<std::string, FileRef> known;
static const bool contentFileJoined = Loop::AtEnd([] { known.clear(); });

static std::filesystem::path OnDisk(const std::string& path) {
  return Delivery::Locate(path + ".json");
}

static std::string TextOf(const std::string& path) {
  std::ifstream stream(OnDisk(path), std::ios::binary);
  std::ostringstream text;
  text << stream.rdbuf();
  return std::move(text).str();
}

static void Tell(const std::string& mistake) {
  if (Content::Report)
    Content::Report(mistake);
  else
    Log(LogLevel::Error, mistake);
}

ContentFile::ContentFile(std::string path, Json json)
    : path(std::move(path)), json(std::make_unique<const Json>(std::move(json))) {}
ContentFile::~ContentFile() = default;

const Json& ContentFile::GetJson() const {
  return *json;
}

bool ContentFile::Exists(const std::string& path) {
  std::error_code error;
  // With an error code given, a path that can't be examined counts as absent instead of throwing.
  return std::filesystem::is_regular_file(OnDisk(path), error);
}

// A text that was sound needs no second look, however often it is read in this process.
static RepeatedKey FindRepeatedKeyOnce(const std::string& text) {
  static std::set<std::size_t> sound;
  const std::size_t digest = std::hash<std::string>()(text);
  if (sound.contains(digest)) return {};
  const RepeatedKey repeated = FindRepeatedKey(text);
  // Only sound texts are remembered, so one with a repeated key is searched and told again at its
  // next parse.
  if (!repeated.Line) sound.insert(digest);
  return repeated;
}

static FileRef Parse(const std::string& path) {
  if (!ContentFile::Exists(path)) {
    Tell(fmt::format("There is no content/{}.json", path));
    return nullptr;
  }
  const std::string text = TextOf(path);
  try {
    auto file = std::make_shared<ContentFile>(path, ParseAuthored(text, "content/" + path + ".json"));
    // A repeated key is told, but doesn't stop the file from being used. Text that ParseAuthored
    // throws on never gets this far.
    if (const RepeatedKey repeated = FindRepeatedKeyOnce(text); repeated.Line)
      Tell(fmt::format("content/{}.json:{}: '{}' stands here twice, keep one", path, repeated.Line,
                       repeated.Name));
    if (file->GetJson().is_object()) return file;
    Tell(fmt::format("content/{}.json:1: expected a node in braces", path));
  } catch (const std::exception& error) {
    Tell(error.what());
  }
  return nullptr;
}

FileRef ContentFile::Load(const std::string& path) {
  const auto found = known.find(path);
  return found != known.end() ? found->second : known.emplace(path, Parse(path)).first->second;
}

void ContentFile::ReleaseUnused() {
  // A count of 1 means that the map alone holds the file. A null entry counts 0 and goes too,
  // which gives a failed file another try at its next Load.
  std::erase_if(known, [](const auto& entry) { return entry.second.use_count() <= 1; });
}

void ContentFile::Report(const std::vector<std::string>& keys, const std::string& mistake) const {
  std::string place;
  // The step "children" is left out of the text only: keys "children", "Door", "size" read as
  // "Door/size", while FindJsonLine still gets all three.
  for (const std::string& key : keys)
    if (key != "children") place += (place.empty() ? "" : "/") + key;
  const std::string text = place.empty() ? mistake : fmt::format("{}: {}", place, mistake);
  // The text is read from disk again, since only the parsed form is kept. Being told once holds
  // for this object: a file loaded anew starts with an empty set.
  if (told.insert(text).second)
    Tell(fmt::format("content/{}.json:{}: {}", path, FindJsonLine(TextOf(path), keys), text));
}
}  // namespace Engine
