// ContestDetailsControllerBase: what the two screens of a contest's details share, that of one to enter and
// that of one that the user is in. ContestDetailsController is opened for both, and enables one of them.
#pragma once
#include "app/contests/screens/ContestsControllerBase.h"

namespace Corvid {
class ContestDetailsView;

class ContestDetailsControllerBase : public ContestsControllerBase {
 public:
  virtual void Initialize(std::string contestId) = 0;

 protected:
  void OnScreenCreated() override;
  void OnCanvasInvisible() override;
  void ShowDataLoading() override;

  virtual Ref<ContestDetailsView> GetContestDetailsView() const = 0;
  virtual bool IsJoined() const = 0;
  virtual void OnSeeEligibleCardsSelected(const IContestInfo& contest) = 0;
  virtual void OnSeePrizesSelected(const IContestInfo& contest) = 0;
  virtual void OnSeeScheduleSelected(const IContestInfo& contest) = 0;

  // Reports an event, and whether the user is in the contest.
  void TrackDetailsEvent(const char* eventKey, const IContestInfo& contest) const;

 private:
  void OnFeedSelected(const IContestInfo& contest);

  Ref<Rectangle> feedComingSoonViewTemplate;  // says where the comments are
};
}  // namespace Corvid
