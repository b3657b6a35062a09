// ContentFile: one parsed file of content, and the way to its lines.
#pragma once
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/base/records/Json.h"

namespace Engine {
class ContentFile {
 public:
  // Read once and shared until it is released. Null, and the mistake told, when it is missing or unreadable.
  static std::shared_ptr<const ContentFile> Load(const std::string& path);
  static bool Exists(const std::string& path);
  static void ReleaseUnused();

  const std::string& GetPath() const { return path; }
  const Json& GetJson() const;

  // Tells a mistake that was made where these keys lead: once, however many read it.
  void Report(const std::vector<std::string>& keys, const std::string& mistake) const;

  ContentFile(std::string path, Json json);
  ~ContentFile();

 private:
  std::string path;
  std::unique_ptr<const Json> json;
  mutable std::set<std::string> told;
};
}  // namespace Engine
