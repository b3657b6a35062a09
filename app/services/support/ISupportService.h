// ISupportService: the outside service in which users talk with customer support. A platform puts its own in
// place of the local form.
#pragma once
#include <boost/json/object.hpp>

#include "app/Corvid.h"
#include "engine/base/Singleton.h"

namespace Corvid {
struct SupportUser {
  std::string Identifier, Email, AuthToken, Username;
};

class ISupportService {
 public:
  virtual ~ISupportService() = default;

  // To be called once, before all else. The keys are the maker's.
  virtual void Install(const std::string& apiKey, const std::string& domainName, const std::string& appId,
                       const boost::json::object& options) = 0;
  // The metadata are what the staff sees beside the conversation.
  virtual void SetMetadata(const boost::json::object& metadata) = 0;
  virtual void Login(const SupportUser& user) = 0;
  virtual void ShowConversation(const boost::json::object& metadata) = 0;
};

struct SupportServices : Singleton<SupportServices> {
  SupportServices();

  std::shared_ptr<ISupportService> Service;
};
}  // namespace Corvid
