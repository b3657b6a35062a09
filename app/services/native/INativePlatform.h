// INativePlatform: the phone's own system, as far as the app calls it directly. A phone puts its own in place
// of the local form, which keeps a journal.
#pragma once
#include "app/Corvid.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Singleton.h"
#include "engine/base/math/Box.h"

namespace Corvid {
struct NativeIntent {
  std::string Action, Uri, Type, Category;
  int Flags = 0;
  OrderedMap<std::string, std::string> Extras;
  std::optional<std::string> ChooserTitle;  // with one, the user picks the app
};

struct NativeContact {
  std::string Name, Number, Email;
};

class INativePlatform {
 public:
  virtual ~INativePlatform() = default;
  virtual int GetSdkLevel() const = 0;
  virtual std::string GetPackageName() const = 0;
  virtual void OpenAddress(const std::string& address) = 0;
  virtual void StartActivity(const NativeIntent& intent) = 0;

  // `ContactPicked` follows, unless the user cancels.
  virtual void PickContact() = 0;
  // Saves this area of the screen, in pixels, or all of it if the area is empty. Answers the file's path,
  // which is empty when the picture wasn't saved.
  virtual Task<std::string> SaveScreenshot(std::string name, std::string album, std::string fileType,
                                           Box area) = 0;

  Engine::Event<const NativeContact&> ContactPicked;
};

struct NativeServices : Singleton<NativeServices> {
  NativeServices();

  std::shared_ptr<INativePlatform> Platform;
};
}  // namespace Corvid
