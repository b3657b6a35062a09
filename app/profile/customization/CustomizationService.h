// CustomizationService: the client of avatars and titles, for CustomizationManager alone. A failure is logged
// and answers nothing.
#pragma once
#include "app/Corvid.h"
#include "app/net/Service.h"
#include "app/profile/customization/CustomizationData.h"

namespace Corvid {
class CustomizationOptions;

class CustomizationService : public Service<CustomizationService> {
 public:
  Task<std::shared_ptr<CustomizationOptions>> FetchDefinitions(std::stop_token token);
  // Answers nothing for profiles that don't exist.
  // None when the call failed.
  Task<std::optional<std::vector<CustomizationData>>> FetchCustomizations(
      std::vector<std::string> profileIds);

  // The signed-in user's customization, which the server makes if there is none yet.
  Task<std::optional<CustomizationData>> FetchCreateCustomization();
  Task<std::optional<CustomizationData>> SelectCustomization(std::string customizationType,
                                                             std::string selection);
};
}  // namespace Corvid
