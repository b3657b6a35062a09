// PlatformServices: analytics, push messages and crash reports of the platform that the app is made on. A
// device puts its own in place of the local forms.
#pragma once
#include <boost/json/object.hpp>
#include <exception>

#include "app/Corvid.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class IPlatformAnalytics {
 public:
  virtual ~IPlatformAnalytics() = default;
  virtual void SetCollectionEnabled(bool isOn) = 0;
  // The parameters are texts and numbers.
  virtual void LogEvent(const std::string& name, const boost::json::object& parameters) = 0;
};

struct PushMessage {
  struct Notice {
    std::string Title, Body;
  };

  bool WasOpened = false;  // the user has tapped it; otherwise it came while the app ran
  std::optional<Notice> Notification;
  OrderedMap<std::string, std::string> Data;
};

class IPlatformMessaging {
 public:
  static constexpr const char* AVAILABLE = "Available";

  virtual ~IPlatformMessaging() = default;
  // Answers the name of the dependencies' status.
  virtual Task<std::string> CheckAndFixDependencies() = 0;
  // The token comes by the event TokenReceived.
  virtual void RequestToken() = 0;

  // Both are raised on the main thread.
  Engine::Event<const std::string&> TokenReceived;
  Engine::Event<const PushMessage&> MessageReceived;
};

class ICrashReporter {
 public:
  virtual ~ICrashReporter() = default;
  virtual void SetUserId(const std::string& id) = 0;
  virtual void SetCustomKey(const std::string& key, const std::string& value) = 0;
  virtual void Log(const std::string& message) = 0;
  virtual void LogException(const std::exception& error) = 0;
};

struct PlatformServices : Singleton<PlatformServices> {
  PlatformServices();

  std::shared_ptr<IPlatformAnalytics> Analytics;
  std::shared_ptr<IPlatformMessaging> Messaging;
  std::shared_ptr<ICrashReporter> CrashReporter;
};
}  // namespace Corvid
