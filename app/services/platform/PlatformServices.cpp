// The local forms send nothing anywhere: each keeps a journal.
#include "app/services/platform/PlatformServices.h"

#include "app/core/device/SystemUtils.h"
#include "app/services/ServiceJournal.h"
#include "engine/base/Crypto.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
RECORD(PushMessage::Notice, FIELD(Title, "title"), FIELD(Body, "body"))
RECORD(PushMessage, FIELD(WasOpened, "opened"), FIELD(Notification, "notification"), FIELD(Data, "data"))

namespace {
constexpr ServiceJournal PLATFORM_JOURNAL("platform"), CRASH_JOURNAL("crashes");

class LocalPlatformAnalytics final : public IPlatformAnalytics {
 public:
  void SetCollectionEnabled(bool isOn) override { PLATFORM_JOURNAL.Write("collection", {{"on", isOn}}); }
  void LogEvent(const std::string& name, const boost::json::object& parameters) override {
    PLATFORM_JOURNAL.Write("event", {{"name", name}, {"parameters", parameters}});
  }
};

// Messages come to this service from LocalServices.
class LocalPlatformMessaging final : public IPlatformMessaging,
                                     public std::enable_shared_from_this<LocalPlatformMessaging> {
 public:
  Task<std::string> CheckAndFixDependencies() override { co_return AVAILABLE; }
  void RequestToken() override {
    PLATFORM_JOURNAL.Write("token");
    TokenReceived.Raise(Sha256Hex("push:" + SystemUtils::GetDeviceId()));
  }
};

class LocalCrashReporter final : public ICrashReporter {
 public:
  void SetUserId(const std::string& id) override { CRASH_JOURNAL.Write("user", {{"id", id}}); }
  void SetCustomKey(const std::string& key, const std::string& value) override {
    CRASH_JOURNAL.Write("key", {{"key", key}, {"value", value}});
  }
  void Log(const std::string& message) override { CRASH_JOURNAL.Write("log", {{"message", message}}); }
  void LogException(const std::exception& error) override {
    CRASH_JOURNAL.Write("exception", {{"message", error.what()}});
  }
};
}  // namespace

PlatformServices::PlatformServices()
    : Analytics(std::make_shared<LocalPlatformAnalytics>()),
      Messaging(std::make_shared<LocalPlatformMessaging>()),
      CrashReporter(std::make_shared<LocalCrashReporter>()) {}
}  // namespace Corvid
