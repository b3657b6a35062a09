/*
 * Asks the server for the scoring rubrics marked as default, keeps one of them and lends out its
 * parts by designation type. StartupAsync and other callers go through GetRubrics, which hands
 * FetchRubrics to the Owed member. The fetch fills the fields and then raises RubricCame.
 */
#include "app/contests/RubricManager.h"

#include "app/core/config/ConfigManager.h"
#include "app/core/log/AppLog.h"
#include "app/net/Call.h"
#include "app/net/Request.h"
#include "app/ui/popups/errors/ReportFailure.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
constexpr char RUBRIC_FIND_ENDPOINT[] = "contests://scoring_rubrics/find";

struct RubricResponseData {
  std::vector<RubricData> scoringRubrics;
};

RECORD(RubricData, FIELD(Id, "id"), FIELD(Name, "name"), FIELD(IsDefault, "is_default"),
       FIELD(Rubric, "rubric"))
RECORD(RubricResponseData, FIELD(scoringRubrics, "scoring_rubrics"))

std::optional<bool> RubricManager::IsEnabled() const {
  return ConfigManager::Get(ConfigSection::Contests, "enabled", false);
}

Task<bool> RubricManager::StartupAsync() {
  // When contests are switched off no request is sent, and the startup answers false just as after
  // a failed fetch.
  if (IsEnabled().value_or(false) && co_await GetRubrics()) co_return true;
  AppLog::Log("Unable to obtain default rubric!");
  co_return false;
}

Task<bool> RubricManager::GetRubrics() {
  // Two things must hold: the fetch succeeded, and the latest answer listed at least one rubric.
  co_return co_await rubrics.Fetch([this] { return FetchRubrics(); }) && hasRubrics;
}

Task<bool> RubricManager::FetchRubrics() {
  Request request;
  request.AddFilter("is_default", true);
  const auto reply = co_await Call<RubricResponseData>(Asks(RUBRIC_FIND_ENDPOINT), request);
  if (!reply) {
    ReportFailure(reply);
    co_return false;
  }
  const std::vector<RubricData>& all = reply.Data->scoringRubrics;
  // The first rubric marked as default is copied. If the answer marks none, the one held before
  // stays.
  if (const auto found = std::ranges::find_if(all, &RubricData::IsDefault); found != all.end())
    defaultScoringRubric = *found;
  hasRubrics = !all.empty();
  // Raised after both fields are set, so that listeners can read the new rubric at once.
  RubricCame.Raise();
  co_return true;
}

const OrderedMap<std::string, float>* RubricManager::GetDefaultRubric(
    const std::string& designationType) const {
  if (!defaultScoringRubric) return nullptr;
  const auto found = defaultScoringRubric->Rubric.find(designationType);
  // The pointer leads into the stored rubric, so don't keep it across another fetch, which may
  // replace what it points to.
  if (found != defaultScoringRubric->Rubric.end()) return &found->second;
  AppLog::LogError("Rubric not found!");
  return nullptr;
}
}  // namespace Corvid
