// Launch: puts the app's foundation together when it starts, and takes everything apart when it ends. One
// process can do so many times.
#pragma once
#include <filesystem>

#include "app/Corvid.h"
#include "app/launch/DataFolder.h"

namespace Sandbox {
class Backend;
class Server;
}  // namespace Sandbox

namespace Corvid {
class Launch {
 public:
  // The content must lie beside the program or above it. An empty folder means the user's own. The qualifiers
  // choose lines of the settings.
  explicit Launch(std::filesystem::path dataFolder, std::vector<std::string> qualifiers = {});
  ~Launch();

  // Loads the boot scene, which starts the app.
  static void Boot();
  // Follows a link as if it came from a notification.
  // While the app starts, the link waits, through the login too.
  static Task<> OpenLink(std::string link);
  // Opens something without a start-up: a scene, or a template shown by itself, by its path under content/
  // ("samples/Sheet"). False when there is no such thing.
  static Task<bool> Open(std::string path);
  // Does the little of the start-up that widgets count on: keywords in texts, and the host of routines.
  static void PrepareForWidgets();

  // The sandbox, and a session in it, only exist when the settings don't name real servers.
  // Otherwise these throw.
  Sandbox::Server& GetSandbox() const;
  // Stores a session as if this sample collector had signed in when the app last ran. "guest" and "new" make
  // such an account.
  void StoreSampleSession(const std::string& user = "Marlow") const;

 private:
  const DataFolder data;
  std::unique_ptr<Sandbox::Backend> backend;
};
}  // namespace Corvid
