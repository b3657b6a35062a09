#include "app/profile/CustomizationManager.h"

#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/net/Call.h"
#include "app/net/Request.h"
#include "app/profile/customization/CustomizationData.h"
#include "engine/base/records/FieldList.h"
#include "engine/base/records/Record.h"

namespace Corvid {
static constexpr char FetchDefinitionsEndpoint[] = "users://customization_definitions/find_available";
static constexpr char TYPE_AVATAR[] = "avatar";

struct AvatarData {
  std::string Image;
};
struct FetchDefinitionsResponse {
  std::vector<CustomizationDefinitionData> DefinitionData;
};
RECORD(AvatarData, FIELD(Image, "image"))
RECORD(FetchDefinitionsResponse, FIELD(DefinitionData, "customization_definitions"))

CustomizationManager::CustomizationManager() {
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &CustomizationManager::ForgetOptions);
}

Task<std::optional<AvatarCustomizationDefinition>> CustomizationManager::FetchAvatarAsync(std::string id) {
  if (!avatars.contains(id)) {
    if (fetching.IsDone()) fetching = FetchOptionsAsync();
    co_await Outcome{fetching};
  }
  const auto found = avatars.find(id);
  co_return found == avatars.end() ? std::nullopt : std::optional(found->second);
}

Task<> CustomizationManager::FetchOptionsAsync() {
  Request request;
  request.AddAppFilter();
  const auto reply =
      co_await Call<FetchDefinitionsResponse>(FetchDefinitionsEndpoint, request, {}, "Fetching avatars");
  if (!reply) co_return;
  for (const CustomizationDefinitionData& definition : reply.Data->DefinitionData)
    if (definition.CustomizationType == TYPE_AVATAR)
      if (const auto data = ReadJson<AvatarData>(definition.Data))
        avatars[definition.Id] = {definition.Id, definition.Name, data->Image};
}

void CustomizationManager::ForgetOptions() {
  avatars.clear();
  fetching.Stop();
}
}  // namespace Corvid
