// Delivery: content that may still have to come over the network. On this machine a folder stands in for the
// server: what lies in the data folder below "offered/LABEL/" is copied to "delivered/", and from then on is
// read in place of the scene, template or asset of that name under content/.
#pragma once
#include <cstdint>
#include <filesystem>
#include <functional>
#include <string>

#include "engine/base/Task.h"

namespace Engine {
class Delivery : public std::enable_shared_from_this<Delivery> {
 public:
  struct Result {
    bool IsComplete = false;
    std::string Error;
  };
  using Progress = std::function<void(double share)>;

  virtual ~Delivery() = default;
  // How many bytes a label's content still needs.
  virtual Task<std::int64_t> PendingSize(std::string label);
  virtual Task<Result> Download(std::string label, Progress progress);

  // Where a file of content is read from: its delivered copy, or else the one that came with the app.
  static std::filesystem::path Locate(const std::filesystem::path& file);

  static Delivery& Current();
  // Puts another delivery in place, until the app ends. Null brings back the device's own.
  static void Use(std::shared_ptr<Delivery> other);
};
}  // namespace Engine
