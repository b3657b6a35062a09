// LocalServices: what the local forms of outside services have of the app's scene: a canvas above the popups,
// which is cleared for each new user, and two files in the data folder by which things are sent in. Each is
// taken, and deleted, within a second:
//
//   push.json   { "opened": true, "notification": { "title": "…", "body": "…" },
//                 "data": { "deeplink": "store" } }
//   link.txt    corvid://sets?id=set-1
//
// A link waits until the app's window is in front, as if it had brought the user back there.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Content.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
class LocalServices final : public SceneSingleton<LocalServices> {
 public:
  // Local services that pay or listen need the sandbox.
  static bool HasSandbox();

  // Shows a copy of the template above all others.
  template <class T>
  static Ref<T> Show(const std::string& file) {
    return Clone(Content::Template(file), Instance()->GetObject())->template Get<T>();
  }

  void OnCreated() override;
  void OnFrame() override;

 private:
  void Clear() { GetObject()->DestroyChildren(); }

  Task<> FetchWaitingPushes();

  static constexpr double SECONDS_BETWEEN_PUSHES = 30;
  double nextLook = 0, nextPushes = 0;
  bool isInFront = true;
};
}  // namespace Corvid
