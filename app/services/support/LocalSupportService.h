// LocalSupportService: nobody answers here. It shows what support would be told about the user.
#pragma once
#include "app/services/support/ISupportService.h"

namespace Corvid {
class LocalSupportService final : public ISupportService {
 public:
  void Install(const std::string& apiKey, const std::string& domainName, const std::string& appId,
               const boost::json::object& options) override;
  void SetMetadata(const boost::json::object& metadata) override;
  void Login(const SupportUser& user) override;
  void ShowConversation(const boost::json::object& metadata) override;
};
}  // namespace Corvid
