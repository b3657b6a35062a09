/*
 * Sends the four requests about avatars and titles and unpacks their replies. Each method fills a
 * request, awaits Call with the record that the reply should have, and answers null or nothing
 * when the call fails. CustomizationManager relies on that to tell a failure from an empty answer.
 * The three fetches go out through Asks and the selection through Sets. Nothing is stored here;
 * caching is the manager's part.
 */
#include "app/profile/customization/CustomizationService.h"

#include "app/net/Call.h"
#include "app/net/Request.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/customization/CustomizationOptions.h"
#include "app/ui/popups/errors/ReportFailure.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
static constexpr char FetchDefinitionsEndpoint[] = "users://customization_definitions/find_available";
static constexpr char FetchCreateCustomizationEndpoint[] = "users://customization_instances/find_create";
static constexpr char FetchCustomizationEndpoint[] = "users://customization_instances/find";
static constexpr char SelectCustomizationEndpoint[] = "users://customization_instances/select";
static constexpr char ProfileIdFilterKey[] = "profile_id";

// The response records only unwrap the outer object of a reply; the methods hand on what is
// inside.
struct FetchDefinitionsResponse {
  std::vector<CustomizationDefinitionData> DefinitionData;
};
struct FetchCustomizationResponse {
  std::vector<CustomizationData> CustomizationDatas;
};
struct FetchCreateCustomizationResponse {
  // The namespace is spelled out because the member has the same name as its type. It is optional,
  // as a reply may come without the record.
  std::optional<Corvid::CustomizationData> CustomizationData;
};
using SelectCustomizationResponse = FetchCreateCustomizationResponse;
// Both members are strings, so the compiler wouldn't notice if they were filled in the wrong
// order.
struct SelectCustomizationRequest {
  std::string CustomizationType, CustomizationSelection;
};
// The two replies about instances differ in their keys: "customization_instances" holds a list,
// "customization_instance" a single record.
RECORD(FetchDefinitionsResponse, FIELD(DefinitionData, "customization_definitions"))
RECORD(FetchCustomizationResponse, FIELD(CustomizationDatas, "customization_instances"))
RECORD(FetchCreateCustomizationResponse, FIELD(CustomizationData, "customization_instance"))
RECORD(SelectCustomizationRequest, FIELD(CustomizationType, "customization_type"),
       FIELD(CustomizationSelection, "customization_selection"))

Task<std::shared_ptr<CustomizationOptions>> CustomizationService::FetchDefinitions(std::stop_token token) {
  Request request;
  request.AddAppFilter();
  const auto reply =
      co_await Call<FetchDefinitionsResponse>(Asks(FetchDefinitionsEndpoint), request, token,
                                              "CustomizationService.FetchDefinitions : Invalid response!");
  // A reply with an empty list still gives options, just without definitions. Null stands for a
  // failed call alone.
  co_return reply ? std::make_shared<CustomizationOptions>(reply.Data->DefinitionData) : nullptr;
}

Task<std::optional<std::vector<CustomizationData>>> CustomizationService::FetchCustomizations(
    std::vector<std::string> profileIds) {
  Request request;
  // All ids go into one filter, which is how a whole batch costs a single call.
  request.AddFilter(ProfileIdFilterKey, profileIds);
  auto reply = co_await Call<FetchCustomizationResponse>(
      Asks(FetchCustomizationEndpoint), request, {},
      "CustomizationService.FetchCustomizations : Invalid response!");
  // An empty list and no list mean different things to the caller: after the first it remembers
  // that these profiles have nothing, after the second it remembers nothing.
  co_return reply ? std::optional(std::move(reply.Data->CustomizationDatas)) : std::nullopt;
}

Task<std::optional<CustomizationData>> CustomizationService::FetchCreateCustomization() {
  Request request;
  request.AddFilter(ProfileIdFilterKey, ProfileManager::GetCurrentId());
  const auto reply = co_await Call<FetchCreateCustomizationResponse>(
      Asks(FetchCreateCustomizationEndpoint), request, {}, "Fetching the user's avatar and titles");
  // A failed call and a reply without the record look the same to the caller.
  co_return reply ? reply.Data->CustomizationData : std::nullopt;
}

Task<std::optional<CustomizationData>> CustomizationService::SelectCustomization(
    std::string customizationType, std::string selection) {
  const SelectCustomizationRequest request{std::move(customizationType), std::move(selection)};
  const auto reply = co_await Call<SelectCustomizationResponse>(Sets(SelectCustomizationEndpoint), request,
                                                                {}, "Selecting an avatar or a title");
  // Reported before the reply is reduced to an optional, which no longer says what went wrong. The
  // fetches above don't report in this way.
  ReportFailure(reply);
  co_return reply ? reply.Data->CustomizationData : std::nullopt;
}
}  // namespace Corvid
