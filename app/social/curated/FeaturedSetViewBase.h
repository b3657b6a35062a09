// FeaturedSetViewBase: a curated collection with its featured card and its heart. What stands only in one's
// own, or only in those of others, or where no card is featured yet, its content lists. T is a kind of
// ICollectionInfo.
#pragma once
#include "app/collectibles/removable/CollectibleSlotView.h"
#include "app/profile/ProfileManager.h"
#include "app/social/curated/SetViewBase.h"
#include "app/social/likes/LikeButton.h"
#include "engine/base/records/FieldList.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
// A subclass supplies the cache tag and the like button's behaviour; this class decides from the
// shown data which parts are visible. UpdateView does so anew on each call and takes null data as
// nothing to show. Names from SetViewBase<T> need this-> or a qualifier, because the base depends
// on T.
template <class T>
class FeaturedSetViewBase : public SetViewBase<T> {
 public:
  using typename SetViewBase<T>::Data;
  using Card = std::shared_ptr<CollectibleModel>;

  // Raised only while data is set, so listeners never get null data.
  Engine::Event<const Data&> ChangeFeaturedCollectibleSelected;
  // Raised only with both data and card present.
  Engine::Event<const Data&, const Card&> FeaturedCollectibleClicked;

  void Hide() override {
    collectibleSlotView->Hide();
    SetViewBase<T>::Hide();
  }

  TEMPLATE_FIELDS(FeaturedSetViewBase, BASE(CollectionLabels), FIELD(addFeaturedCollectibleButton),
                  FIELD(collectibleSlotView), FIELD(likeButton), FIELD(hideOnNotOwnCollections),
                  FIELD(showOnNotOwnCollections), FIELD(showOnNoFeaturedCollectible))

 protected:
  using Objects = std::vector<Ref<SceneObject>>;

  // Asked on each update that shows the like button, so a changed answer takes effect at the next
  // UpdateView.
  virtual bool IsLikeButtonInteractable() const = 0;
  virtual std::string GetCacheTag() const = 0;
  virtual void OnLikeButtonClicked(const Ref<ILikeButton>& button, bool isLiked) = 0;
  virtual void OnLikeButtonCounterClicked(const Ref<ILikeButton>& button) = 0;

  // The two like handlers are pure virtual here; a pointer to a virtual member calls the
  // subclass's override.
  void OnSetUp() override {
    using Self = FeaturedSetViewBase;
    this->Listen(addFeaturedCollectibleButton->Clicked, &Self::OnChangeFeatured);
    this->Listen(collectibleSlotView->CollectibleClicked, &Self::OnFeaturedClicked);
    this->Listen(likeButton->Clicked, &Self::OnLikeButtonClicked);
    this->Listen(likeButton->CounterClicked, &Self::OnLikeButtonCounterClicked);
  }

  void UpdateView(const Data& shown) override {
    // Null data passes an empty owner id, which counts as not one's own.
    RefreshProfileObjects(shown ? shown->GetOwnerProfileId() : "");
    const bool hasFeatured = shown && !shown->GetFeaturedCollectibleId().empty();
    // Runs after the owner groups are set, so an object listed in both follows this call. With
    // null data the group is hidden, as it needs a collection that lacks a featured card.
    ShowAll(showOnNoFeaturedCollectible, shown && !hasFeatured);
    if (hasFeatured)
      collectibleSlotView->Show(shown->GetFeaturedCollectibleId(), GetCacheTag(), {});
    else
      collectibleSlotView->Hide();
    UpdateLikeButton(shown);
    SetViewBase<T>::UpdateView(shown);
  }

  void RefreshProfileObjects(const std::string& ownerId) const {
    const bool isOwn = IsOwn(ownerId);
    ShowAll(hideOnNotOwnCollections, isOwn);
    ShowAll(showOnNotOwnCollections, !isOwn);
  }

  // The user's own collections tell how many like them.
  // Those of others are not on show without a featured card.
  void UpdateLikeButton(const Data& shown) const {
    // One's own collection with 0 likes hides the button and with 3 shows it; another's with a
    // featured card shows it even at 0.
    const bool isLikeable =
        shown && (IsOwn(shown->GetOwnerProfileId()) ? shown->GetLikeCount() > 0
                                                    : !shown->GetFeaturedCollectibleId().empty());
    if (!isLikeable) return likeButton->Hide();
    likeButton->Show(shown->IsLiked(), shown->GetLikeCount(), IsLikeButtonInteractable());
  }

  void OnChangeFeatured() {
    // A click can come while no data is set; then nothing is raised.
    if (const Data shown = this->GetData()) ChangeFeaturedCollectibleSelected.Raise(shown);
  }

  static void ShowAll(const Objects& objects, bool on) {
    for (const Ref<SceneObject>& object : objects) object.Show(on);
  }

  Ref<CollectibleSlotView> collectibleSlotView;
  Ref<LikeButton> likeButton;

 private:
  // The empty check keeps a missing owner from matching when the current id is empty too.
  static bool IsOwn(const std::string& ownerId) {
    return !ownerId.empty() && ownerId == ProfileManager::GetCurrentId();
  }

  // The slot's own argument is ignored; the collection comes from GetData at the time of the
  // click.
  void OnFeaturedClicked(const Ref<ICollectibleSlotView>&, const Card& card) {
    const Data shown = this->GetData();
    if (shown && card) FeaturedCollectibleClicked.Raise(shown, card);
  }

  Ref<Button> addFeaturedCollectibleButton;
  Objects hideOnNotOwnCollections, showOnNotOwnCollections, showOnNoFeaturedCollectible;
};
}  // namespace Corvid
