// CelebrationSummarySequence: shows a panel for each variant that grew, one after another, and then waits for
// a tap. Ready for a summary of sets after a celebration by timelines.
#pragma once
#include "app/Corvid.h"
#include "app/shelf/celebration/CelebrationSequence.h"

namespace Corvid {
class SetProgressCelebrationView;
class VariantProgressModel;

struct CelebrationSummaryData : DirectorSetSequenceData {
  std::vector<std::shared_ptr<VariantProgressModel>> VariantProgressData;

  CelebrationSummaryData(std::vector<std::shared_ptr<VariantProgressModel>> variants,
                         const std::string& theme);
  bool HasSetProgress() const { return !VariantProgressData.empty(); }
};

class CelebrationSummarySequence final : public CelebrationSequence {
 public:
  static constexpr const char *SCENE_GROUP_KEY = "Scene", *SET_PROGRESS_GROUP_KEY = "SetProgress",
                              *SET_PROGRESS_SHOW_KEY = "Show", *SET_PROGRESS_COUNT_KEY = "Increment",
                              *SET_PROGRESS_COMPLETE_KEY = "Complete";
  enum class SequenceState {
    None,
    ShowSetProgress,
    IncrementSetProgress,
    CompleteSetProgress,
    WaitToContinue
  };

  void Init(std::shared_ptr<DirectorSetSequenceData> data, Handler<void()> completeCb,
            Handler<void()> iterateCb) override;
  void Reset() override;
  void Play() override;
  void Skip() override;

 private:
  void ViewAdded(const Ref<SceneObject>& view, const std::string& groupKey,
                 const std::string& setKey) override;
  static std::string GroupOf(size_t variant);
  Ref<SetProgressCelebrationView> GetView(size_t variant) const;

  void ShowSetProgress(size_t variant);
  void IncrementSetProgress();
  void CompleteSetProgress();

  SequenceState state = SequenceState::None;
  std::shared_ptr<CelebrationSummaryData> summaryData;
  std::vector<Ref<SetProgressCelebrationView>> setViews;
  size_t setProgressIndex = 0;
};
}  // namespace Corvid
