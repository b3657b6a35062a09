#include "app/shelf/celebration/CelebrationSummarySequence.h"

#include "app/collectibles/sets/VariantProgressModel.h"
#include "app/core/device/VibrationManager.h"
#include "app/shelf/celebration/SetProgressCelebrationView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(CelebrationSummarySequence, BASE(CelebrationSequence))

CelebrationSummaryData::CelebrationSummaryData(std::vector<std::shared_ptr<VariantProgressModel>> variants,
                                               const std::string& theme)
    : VariantProgressData(std::move(variants)) {
  if (!HasSetProgress()) return;
  using Sequence = CelebrationSummarySequence;
  DirectorySetGroups[Sequence::SCENE_GROUP_KEY] = Sequence::StagedGroup(theme, {});
  DirectorySetGroups[Sequence::SET_PROGRESS_GROUP_KEY].Keys = {
      Sequence::SET_PROGRESS_SHOW_KEY, Sequence::SET_PROGRESS_COUNT_KEY, Sequence::SET_PROGRESS_COMPLETE_KEY};
}

std::string CelebrationSummarySequence::GroupOf(size_t variant) {
  return SET_PROGRESS_GROUP_KEY + std::to_string(variant);
}

Ref<SetProgressCelebrationView> CelebrationSummarySequence::GetView(size_t variant) const {
  return variant < setViews.size() ? setViews[variant] : nullptr;
}

void CelebrationSummarySequence::Init(std::shared_ptr<DirectorSetSequenceData> data,
                                      Handler<void()> completeCb, Handler<void()> iterateCb) {
  Reset();
  summaryData = std::dynamic_pointer_cast<CelebrationSummaryData>(data);
  DirectorSetSequence::Init(summaryData, std::move(completeCb), std::move(iterateCb));
  if (!summaryData) return;
  ChangeGroupKey(SET_PROGRESS_GROUP_KEY, GroupOf(0));
  for (size_t variant = 1; variant < summaryData->VariantProgressData.size(); ++variant)
    GenerateDirectorSetGroup(SET_PROGRESS_GROUP_KEY, data->DirectorySetGroups.at(SET_PROGRESS_GROUP_KEY).Keys,
                             GroupOf(variant));
}

void CelebrationSummarySequence::Reset() {
  state = SequenceState::None;
  summaryData = nullptr;
  setViews.clear();
  DirectorSetSequence::Reset();
}

void CelebrationSummarySequence::ViewAdded(const Ref<SceneObject>& view, const std::string&,
                                           const std::string&) {
  if (const auto found = view->Get<SetProgressCelebrationView>()) setViews.push_back(found);
}

void CelebrationSummarySequence::Play() {
  if (!summaryData || !summaryData->HasSetProgress()) return Complete();
  for (size_t variant = 0; variant < summaryData->VariantProgressData.size(); ++variant)
    GetView(variant).Try(&SetProgressCelebrationView::Init, summaryData->VariantProgressData[variant]);
  ShowSetProgress(0);
  onIterate();
  OpenStage(SCENE_GROUP_KEY);
}

void CelebrationSummarySequence::ShowSetProgress(size_t variant) {
  setProgressIndex = variant;
  const bool isThere = variant < summaryData->VariantProgressData.size();
  state = isThere ? SequenceState::ShowSetProgress : SequenceState::WaitToContinue;
  if (isThere)
    PlaySet(GroupOf(variant), SET_PROGRESS_SHOW_KEY,
            {this, &CelebrationSummarySequence::IncrementSetProgress});
}

void CelebrationSummarySequence::IncrementSetProgress() {
  state = SequenceState::IncrementSetProgress;
  const std::string group = GroupOf(setProgressIndex);
  if (const Ref<DirectorSet> set = FindSet(group, SET_PROGRESS_COUNT_KEY))
    GetView(setProgressIndex).Try(&SetProgressCelebrationView::AnimateMeter, set->GetDuration());
  PlaySet(group, SET_PROGRESS_COUNT_KEY, {this, &CelebrationSummarySequence::CompleteSetProgress});
}

void CelebrationSummarySequence::CompleteSetProgress() {
  state = SequenceState::CompleteSetProgress;
  const size_t variant = setProgressIndex;
  for (const char* key : {SET_PROGRESS_SHOW_KEY, SET_PROGRESS_COUNT_KEY})
    FindSet(GroupOf(variant), key).Try(&DirectorSet::JumpToEnd);
  GetView(variant).Try(&SetProgressCelebrationView::CompleteMeterAnimation);
  if (!summaryData->VariantProgressData[variant]->IsComplete()) return ShowSetProgress(variant + 1);
  VibrationManager::Vibrate(1);
  PlaySet(GroupOf(variant), SET_PROGRESS_COMPLETE_KEY,
          {this, [this, variant] {
             if (setProgressIndex == variant) ShowSetProgress(variant + 1);  // unless a tap was quicker
           }});
}

void CelebrationSummarySequence::Skip() {
  if (state == SequenceState::WaitToContinue) return Complete();
  if (state == SequenceState::CompleteSetProgress) return ShowSetProgress(setProgressIndex + 1);
  if (state != SequenceState::None) CompleteSetProgress();
}
}  // namespace Corvid
