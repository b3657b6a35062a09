// TrophyDetailController: trophies large, one at a time, with when they were earned and the way to share
// them.
#pragma once
#include "app/Corvid.h"
#include "app/rewards/trophies/TrophyDetailInitializationData.h"
#include "app/rewards/trophies/TrophyModel.h"
#include "app/ui/lists/paged/PagedScroll.h"
#include "app/ui/navigation/IInitializer.h"

namespace Corvid {
class LoadingScreenController;
class ShareToSocialBlock;
class TrophyCellController;

class TrophyDetailController final : public Component,
                                     public ITypedInitializer<TrophyDetailInitializationData> {
 public:
  // Returns before the trophies are on show; Load goes on by itself. It takes its argument by
  // value, because the caller's reference may be gone when the coroutine resumes.
  void Initialize(const TrophyDetailInitializationData& opened) override;

 private:
  using Trophy = std::shared_ptr<TrophyModel>;
  using Scroll = PagedSnapScroll<Trophy, TrophyCellController>;

  void OnCreated() override;
  Task<> Load(TrophyDetailInitializationData opened);
  void OnTotalCountSet(int count);
  void CellControllerAdded(const Ref<TrophyCellController>& cell, const Trophy& trophy, int index);
  void CellRemoved(const Ref<TrophyCellController>& cell, int index);
  void ShowTrophy();
  void HandleShareButtonClicked();

  Ref<SnapScrollView> scrollView;
  Ref<LoadingScreenController> overallLoadScreen;
  Ref<Text> trophyName, earnedAtDate;
  // Shown together with the date, and only for a trophy that has been earned.
  std::vector<Ref<SceneObject>> ownedObjects;
  Ref<Button> shareButton;
  Ref<ShareToSocialBlock> shareToSocialBlock;

  // Replaced by each Load, which therefore has to attach its listeners again.
  std::shared_ptr<Scroll> pagedTrophyScroll;
  Trophy model;  // the trophy in the middle
  // Kept beyond loading, because ShowTrophy reads EnableSharing from it whenever another trophy
  // comes to the middle.
  TrophyDetailInitializationData data;
};
}  // namespace Corvid
