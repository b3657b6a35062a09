// The lists of scoring events, the latest first: ContestEventsAutoScrollView, with
// ContestEventsRecycleScrollView for rows of any height, and ContestEventsView for a few in something that
// scrolls.
#pragma once
#include "app/contests/scoring/ContestEventView.h"
#include "app/ui/lists/views/PooledScrollViewBase.h"
#include "app/ui/lists/views/PooledView.h"

namespace Corvid {
using ContestEvents = std::vector<IContestEventInfo>;  // the earliest first

class IContestEventsView {
 public:
  virtual void Show(ContestEvents events, bool scoringFinished) = 0;
  virtual void Hide() = 0;

 protected:
  ~IContestEventsView() = default;
};

template <class Kind>
class ContestEventsScrollView : public PooledScrollViewBase<ContestEventView, Kind> {
 protected:
  void OnViewAdded(const Ref<ContestEventView>& view, int index) override { OnViewUpdated(view, index); }
  void OnViewUpdated(const Ref<ContestEventView>& view, int index) override {
    if (index < std::ssize(data)) view->Show(data[data.size() - 1 - size_t(index)]);
  }
  void OnViewRemoved(const Ref<ContestEventView>& view, int) override { view.Try(&ContestEventView::Hide); }

  ContestEvents data;
};

// Who reads further down goes on reading the same rows when new ones come.
class ContestEventsAutoScrollView final : public ContestEventsScrollView<BaseAutoPooledScrollView>,
                                          public IContestEventsView {
 public:
  using ContestEventsScrollView::Show;
  void Show(ContestEvents events, bool scoringFinished) override;
  void Hide() override { ContestEventsScrollView::Hide(); }

 private:
  void InitScrollView() override;

  Ref<Text> noEventsText;
  std::string noEventsAvailableText = "Contests/NO_SCORING_EVENTS_AVAILABLE";
  std::string noEventsHappenedText = "Contests/NO_SCORING_EVENTS_HAPPENED";
  double shiftToStopAutoScroll = 40;  // from the top
};

class ContestEventsRecycleScrollView final : public ContestEventsScrollView<BaseRecyclePooledScrollView>,
                                             public IContestEventsView {
 public:
  using ContestEventsScrollView::Show;
  void Show(ContestEvents events, bool scoringFinished) override;
  void Hide() override { ContestEventsScrollView::Hide(); }
};

class ContestEventsView final : public PooledView<ContestEventView>, public IContestEventsView {
 public:
  using PooledView::Show;
  void Show(ContestEvents events, bool scoringFinished) override;
  void Hide() override { PooledView::Hide(); }

 private:
  void OnViewHide(const Ref<ContestEventView>& view) override { view->Hide(); }

  double shiftToStopAutoScroll = 40;
};
}  // namespace Corvid
