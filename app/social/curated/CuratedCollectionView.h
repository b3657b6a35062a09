// CuratedCollectionView: one collection in a list of them. Its content is "curated/CollectionRow".
#pragma once
#include "app/social/curated/FeaturedSetViewBase.h"
#include "app/social/curated/ICollectionInfo.h"

namespace Engine {
class Group;
}

namespace Corvid {
// With SELECT the list is there to choose from, so hearts can't be tapped.
enum class CuratedCollectionViewMode { VIEW, SELECT };

class CuratedCollectionView final : public FeaturedSetViewBase<ICollectionInfo> {
 public:
  using Mode = CuratedCollectionViewMode;

  Engine::Event<const Data&> Selected, LikeCounterClicked;
  Engine::Event<const Data&, bool /*is liked so far*/> LikeClicked;

  using FeaturedSetViewBase::Show;
  void Show(Mode shownMode, const Data& collection, std::string tag);

 private:
  void OnSetUp() override;
  void UpdateView(const Data& shown) override;
  bool IsLikeButtonInteractable() const override { return mode != Mode::SELECT; }
  std::string GetCacheTag() const override { return cacheTag; }
  void OnLikeButtonClicked(const Ref<ILikeButton>&, bool isLiked) override {
    LikeClicked.Raise(GetData(), isLiked);
  }
  void OnLikeButtonCounterClicked(const Ref<ILikeButton>&) override { LikeCounterClicked.Raise(GetData()); }
  void OnSelected() { Selected.Raise(GetData()); }

  Ref<Button> selectButton;
  Objects hideOnCollectionSelection, showOnCollectionSelection;
  std::vector<Ref<Group>> semitransparentGraphicsOnInvalid;  // half transparent while no card is featured
  double graphicsAlphaOnInvalid = 0.65;

  Mode mode = Mode::VIEW;
  std::string cacheTag;
};
}  // namespace Corvid
