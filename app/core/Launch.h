// Launch: puts the app together when it starts, and takes it apart when it ends. One process can do so many
// times.
#pragma once
#include <filesystem>
#include <memory>
#include <string>

#include "app/Corvid.h"
#include "app/core/DataFolder.h"

namespace Sandbox {
class Backend;
}

namespace Corvid {
class Launch {
 public:
  // The content lies beside the program or above it. An empty folder means the user's own.
  explicit Launch(std::filesystem::path dataFolder);
  ~Launch();

  // A scene, or a template shown by itself, by its path under content/: "scenes/Boot", "boot/CardPopup".
  // False when there is none.
  static Task<bool> Open(std::string path);

 private:
  const DataFolder data;
  std::unique_ptr<Sandbox::Backend> backend;
};
}  // namespace Corvid
