/*
 * Sends the guide requests to the server and turns each reply into a GuideAnswer, so the caller
 * gets a value or a message, not the raw reply. The records map the structs' members to the field
 * names used in the messages. The methods share no state, and they differ in how much of a failure
 * they pass on.
 */
#include "app/guide/GuideService.h"

#include "app/core/log/AppLog.h"
#include "app/net/Call.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
constexpr char GUIDE_DEFINITIONS[] = "campaigns://guide/get_available_definitions";
constexpr char GUIDE_START[] = "campaigns://guide/start";
constexpr char GUIDE_STEP_COMPLETED[] = "campaigns://guide/step_completed";
constexpr char GUIDE_SKIP[] = "campaigns://guide/skip";

RECORD(GuideDefinition, FIELD(Version, "version"), FIELD(ModifiedAt, "modified_at"),
       FIELD(GuideType, "guide_type"), FIELD(Id, "id"), FIELD(App, "app"), FIELD(CreatedAt, "created_at"),
       FIELD(Active, "active"))
RECORD(GuideData, FIELD(GuideDefinitions, "guide_definitions"))
RECORD(GuideStartRequest, FIELD(Title, "title"))
RECORD(GuideStepCompletedRequest, FIELD(GuideDefinitionId, "guide_definition_id"),
       FIELD(StepCompleted, "step_completed"), FIELD(StepName, "step_name"), FIELD(Completed, "completed"))
RECORD(StepCompletedResult, FIELD(LastStepCompleted, "last_step_completed"))
RECORD(SkipGuideRequest, FIELD(GuideType, "guide_type"))
RECORD(SkipResult, FIELD(Skipped, "skipped"), FIELD(error, "error"), FIELD(status, "status"))

Task<GuideAnswer<GuideModel>> GuideService::GetGuideDefinitions() {
  auto reply = co_await Call<GuideData>(Asks(GUIDE_DEFINITIONS), {}, {}, {}, {.Verb = HttpVerb::Get});
  if (reply) co_return GuideAnswer<GuideModel>{GuideModel(std::move(*reply.Data)), ""};
  const std::optional<Error> refusal = reply.GetError();
  const bool isWorded = refusal && !refusal->CustomMessage.empty();
  // An error's CustomMessage is passed on only when it isn't empty. In all other failures the text
  // is "Unknown error", so a failed fetch has a message to show.
  co_return GuideAnswer<GuideModel>{std::nullopt, isWorded ? refusal->CustomMessage : "Unknown error"};
}

Task<GuideAnswer<GuideData>> GuideService::StartGuide(GuideStartRequest request) {
  auto reply = co_await Call<GuideData>(Keeps(GUIDE_START), request);
  // Message is empty either way, so a missing Value is the only sign of failure.
  co_return GuideAnswer<GuideData>{std::move(reply.Data), ""};
}

Task<GuideAnswer<StepCompletedResult>> GuideService::CompleteGuideStep(GuideStepCompletedRequest request) {
  auto reply = co_await Call<StepCompletedResult>(Keeps(GUIDE_STEP_COMPLETED), request);
  const std::optional<Error> refusal = reply.GetError();
  if (refusal) AppLog::LogWarning("A guide's step wasn't reported: " + refusal->Reason);
  co_return GuideAnswer<StepCompletedResult>{std::move(reply.Data), refusal ? refusal->Reason : ""};
}

Task<GuideAnswer<SkipResult>> GuideService::SkipGuide(SkipGuideRequest request) {
  auto reply = co_await Call<SkipResult>(Keeps(GUIDE_SKIP), request);
  // A Value shows only that a reply came. A refusal can be inside it, so Skipped and error must be
  // read too.
  co_return GuideAnswer<SkipResult>{std::move(reply.Data), ""};
}
}  // namespace Corvid
