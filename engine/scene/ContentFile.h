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
  // Reads a file once, and shares it until it is released. Null when the file is missing or unreadable, and
  // the mistake is then told.
  static std::shared_ptr<const ContentFile> Load(const std::string& path);
  static bool Exists(const std::string& path);
  static void ReleaseUnused();

  const std::string& GetPath() const { return path; }
  const Json& GetJson() const;

  // Tells a mistake that was made where these keys lead. It is told once, however many read the file.
  void Report(const std::vector<std::string>& keys, const std::string& mistake) const;

  ContentFile(std::string path, Json json);
  ~ContentFile();

 private:
  std::string path;
  std::unique_ptr<const Json> json;
  mutable std::set<std::string> told;
};
}  // namespace Engine
