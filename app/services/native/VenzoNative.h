// VenzoNative: the app's direct calls into the phone's system: its version, text messages, contacts, sharing
// a screenshot, and the app's page in its settings.
#pragma once
#include <functional>

#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
struct NativeContact;

class VenzoNative final : public Component {
 public:
  static constexpr const char* SCREENSHOT_NAME = "screenshot.png";

  // Made when it is first asked for, under the name that native code sends its messages to.
  static Ref<VenzoNative> Instance();

  static float iOSVersion() { return -1; }
  static int GetAndroidOSVersion();

  static void SendSMS(const std::string& to, const std::string& body);

  void PickContact();
  // Called by native code with a JSON object that has "name", "number" and "email". Anything else is ignored.
  void OnPickContactFinished(const std::string& data);
  Engine::Event<const std::string&, const std::string&, const std::string&> OnContactPicked;

  // `taken` is called once the picture is made, so that what was hidden for it can come back.
  Task<> ShareScreenshot(std::string shareText, std::string url, std::string subject,
                         Ref<Rectangle> area = {}, std::function<void()> taken = {});
  Task<> ShareScreenshotWithText(std::string text, std::function<void()> taken = {});
  static void Share(const std::string& shareText, const std::string& imagePath, const std::string& url,
                    const std::string& subject);

  static void ShowNotificationsApp() { ShowNotificationsAndroid(); }
  static void ShowNotificationsAndroid();

  // Only one such component stays: a second one destroys itself.
  void OnCreated() override;

 private:
  void OnContactPickedHandler(const NativeContact& contact);

  static inline Ref<VenzoNative> m_Instance;
};
}  // namespace Corvid
