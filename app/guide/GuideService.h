// GuideService: the client of the guided tutorials. It shows nothing: GuideManager, its one caller, does.
#pragma once
#include "app/guide/GuideModel.h"
#include "app/net/Service.h"

namespace Corvid {
struct GuideStartRequest {
  std::string Title;
};

struct GuideStepCompletedRequest {
  std::string GuideDefinitionId;
  int StepCompleted = 0;   // which report of this run, from 1
  std::string StepName;    // may be empty
  bool Completed = false;  // it was the guide's last step
};

struct StepCompletedResult {
  int LastStepCompleted = 0;
};

struct SkipGuideRequest {
  std::string GuideType;
};

struct SkipResult {
  bool Skipped = false;
  std::optional<std::string> error;  // set when the skip was refused
  int status = 0;
};

// Without a value the call has failed, and the message may say why.
template <class T>
struct GuideAnswer {
  std::optional<T> Value;
  std::string Message;
};

class GuideService final : public Service<GuideService> {
 public:
  Task<GuideAnswer<GuideModel>> GetGuideDefinitions();
  Task<GuideAnswer<GuideData>> StartGuide(GuideStartRequest request);
  Task<GuideAnswer<StepCompletedResult>> CompleteGuideStep(GuideStepCompletedRequest request);
  Task<GuideAnswer<SkipResult>> SkipGuide(SkipGuideRequest request);
};
}  // namespace Corvid
