/*
 * Turns the app's requests into calls to the current INativePlatform, mostly as addresses or
 * intents. A picked contact can come back in two ways, by the platform's event or as JSON from
 * native code, and both end in OnContactPicked. The two screenshot calls save a picture, report
 * through a callback that it is taken, and then hand it to Share.
 */
#include "app/services/native/VenzoNative.h"

#include "app/services/native/INativePlatform.h"
#include "engine/base/records/FieldList.h"
#include "engine/base/text/Text.h"
#include "engine/device/Files.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Capture.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(VenzoNative)
RECORD(NativeContact, FIELD(Name, "name"), FIELD(Number, "number"), FIELD(Email, "email"))

static INativePlatform& GetNativePlatform() {
  return *NativeServices::Instance()->Platform;
}

Ref<VenzoNative> VenzoNative::Instance() {
  // Add leads to OnCreated, which stores the new component in m_Instance for later calls.
  return m_Instance ? m_Instance : SceneObject::Make("VenzoNative")->Add<VenzoNative>();
}

void VenzoNative::OnCreated() {
  // The first component keeps its place, and with it those who listen to its event.
  if (m_Instance) return Destroy();
  m_Instance = this;
}

int VenzoNative::GetAndroidOSVersion() {
  return GetNativePlatform().GetSdkLevel();
}

void VenzoNative::SendSMS(const std::string& to, const std::string& body) {
  // Both parts are escaped, so that an "&" or a space in the text can't break up the address.
  GetNativePlatform().OpenAddress("sms:" + EscapeUrl(to) + "?body=" + EscapeUrl(body));
}

// ---- Contacts

void VenzoNative::PickContact() {
  // Listening comes first, so that an answer given within the call isn't missed.
  Listen(GetNativePlatform().ContactPicked, &VenzoNative::OnContactPickedHandler);
  GetNativePlatform().PickContact();
}

// Text that can't be read as a contact raises nothing.
void VenzoNative::OnPickContactFinished(const std::string& data) {
  if (const std::optional<NativeContact> contact = ReadJson<NativeContact>(data))
    OnContactPickedHandler(*contact);
}

void VenzoNative::OnContactPickedHandler(const NativeContact& contact) {
  OnContactPicked.Raise(contact.Name, contact.Number, contact.Email);
}

// ---- Sharing

Task<> VenzoNative::ShareScreenshot(std::string shareText, std::string url, std::string subject,
                                    Ref<Rectangle> area, std::function<void()> taken) {
  // Without an area an empty box is passed, which stands for the whole screen.
  const std::string path = co_await GetNativePlatform().SaveScreenshot(
      SCREENSHOT_NAME, "MyScreenshots", "jpg", area ? area->GetOnScreen() : Box());
  // Called even when saving has failed, as what the caller has hidden must come back either way.
  if (taken) taken();
  if (!path.empty()) Share(shareText, path, url, subject);
}

Task<> VenzoNative::ShareScreenshotWithText(std::string text, std::function<void()> taken) {
  const std::string path = (Files::GetDataFolder() / SCREENSHOT_NAME).string();
  // Captured before the wait, and always the whole screen. The file lies in the data folder
  // itself, not in an album.
  const bool isSaved = SavePng(Capture(), path);
  co_await Delay(0.5);
  if (taken) taken();
  if (isSaved) Share(text, path, "", "");
}

void VenzoNative::Share(const std::string& shareText, const std::string& imagePath, const std::string& url,
                        const std::string& subject) {
  // The chooser title is set even if the subject is empty, so the user always picks the app.
  NativeIntent intent{.Action = "ACTION_SEND", .ChooserTitle = subject};
  // Without a picture only text is shared, and the intent has neither a stream nor a type.
  if (!imagePath.empty()) {
    intent.Extras["EXTRA_STREAM"] = "file://" + imagePath;
    intent.Type = "image/png";
  }
  intent.Extras["EXTRA_TEXT"] = fmt::format("{}\n\n {}]", shareText, url);
  GetNativePlatform().StartActivity(intent);
}

void VenzoNative::ShowNotificationsAndroid() {
  static constexpr int IN_A_NEW_TASK = 0x10000000;
  // A failure to open the settings page is logged and goes no further, so callers needn't handle
  // it.
  try {
    GetNativePlatform().StartActivity({.Action = "android.settings.APPLICATION_DETAILS_SETTINGS",
                                       .Uri = "package:" + GetNativePlatform().GetPackageName(),
                                       .Category = "android.intent.category.DEFAULT",
                                       .Flags = IN_A_NEW_TASK});
  } catch (const std::exception& error) {
    Engine::Log(LogLevel::Exception, error.what());
  }
}
}  // namespace Corvid
