/*
 * Shows one post in a timeline cell and passes taps on as events that carry the post. Show may be
 * called again on the same view, with a fresh copy of its post or with another one, and Hide
 * empties it for reuse. How many items appear depends on how far the panel is open: closed, a
 * crowded post gives up its last place to a count of the rest, and opening it makes OnEnhance fill
 * the panel again. The helpers that read the post's texts, likes and items expect one to be set.
 */
#include "app/social/timeline/posts/CollectorTimelinePostView.h"

#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/header/ProfileHeaderView.h"
#include "app/profile/header/UpdateProfileButton.h"
#include "app/rewards/panel/RedeemableItemPanel.h"
#include "app/social/likes/ExtendedLikeButton.h"
#include "app/ui/enhanceables/EnhanceablePanel.h"
#include "app/ui/enhanceables/TransitionEnhanceable.h"
#include "app/ui/formatting/UIUtility.h"
#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(CollectorTimelinePostView, FIELD(seeDetailsButton), FIELD(selectButton), FIELD(menuButton),
          FIELD(tradeButton), FIELD(overlayButton), FIELD(expandButton), FIELD(profileHeaderView),
          FIELD(updateProfileButton), FIELD(timeText), FIELD(postText), FIELD(listTypeText),
          FIELD(collectiblesOverlayText), FIELD(collectiblesOverlay), FIELD(likeButton), FIELD(footer),
          FIELD(transitionEnhanceable), FIELD(enhanceablePanel), FIELD(redeemableItemPanel),
          FIELD(redeemableItemsTapTerminator), FIELD(maxCollectibleCountToExpand), FIELD(maxCollectibleCount),
          FIELD(collectiblesOverlayTemplate), FIELD(listTypeInfoList))

void CollectorTimelinePostView::OnCreated() {
  using Self = CollectorTimelinePostView;
  Listen(seeDetailsButton->Clicked, &Self::SeeDetails);
  Listen(selectButton->Clicked, &Self::SeeDetails);
  Listen(menuButton->Clicked, &Self::OpenMenu);
  Listen(tradeButton->Clicked, &Self::Trade);
  Listen(overlayButton->Clicked, &Self::Expand);
  Listen(likeButton->Clicked, &Self::OnLikeClicked);
  Listen(likeButton->CounterClicked, &Self::OnLikeCounterClicked);
  Listen(enhanceablePanel->OnMaximize, &Self::OnMaximize);
  Listen(enhanceablePanel->OnMinimizeComplete, &Self::OnMinimizeComplete);
  Listen(transitionEnhanceable->OnEnhance, &Self::OnEnhance);
  redeemableItemPanel->SetRemoveButtonVisible(false);
}

// ---- Showing

void CollectorTimelinePostView::Show(Post post, std::string collectiblesCacheTag, bool isOpen) {
  EnsureCreated();
  // Another post empties the view first, which also closes the panel. The same post, loaded anew,
  // keeps its data and so the panel stays open or closed as the user left it.
  if (data && data->GetId() != post->GetId()) Hide();
  // Applies to a view that held no post or was just emptied above. It brings back the open state
  // of a post that was scrolled away.
  if (!data && isOpen) enhanceablePanel->ResetTo(false);
  data = std::move(post);
  cacheTag = std::move(collectiblesCacheTag);
  // The object may be new even when the id is the same, so the subscription moves over to it.
  // Otherwise changes of the old object would redraw this view, and those of the new one would be
  // missed.
  ofPost.Clear();
  ofPost.Listen(data->LikeChanged, this, &CollectorTimelinePostView::ShowLikes);
  profileHeaderView->SetProfile(AuthorOf(*data), false);
  updateProfileButton->Init(data->GetProfileId());
  ShowTexts();
  UpdateButtons();
  ShowRedeemableItems();
}

void CollectorTimelinePostView::Hide() {
  // Has to come before the post is reset, because ShowLikes reads the post without a check and
  // would fail on a late change.
  ofPost.Clear();
  profileHeaderView->Cleanup();
  likeButton->Hide();
  data.reset();
  enhanceablePanel->Reset();
  redeemableItemPanel->Clear(false);
}

ProfileViewModel CollectorTimelinePostView::AuthorOf(const ITimelinePostInfo& post) {
  // Built from what the post itself carries, without a request for the profile. The balances are
  // marked as absent, as a post doesn't have them.
  ProfileViewModel author(post.GetProfileId(), post.GetUserName(), ProfileHeaderView::NO_BALANCE,
                          ProfileHeaderView::NO_BALANCE, post.GetCollectionScore(),
                          float(post.GetTradeScore()), 0, false, false, "");
  author.AvatarId = post.GetAvatarId();
  author.RefreshRelation();
  return author;
}

void CollectorTimelinePostView::ShowTexts() {
  timeText->SetText(UIUtility::FormatToDateAndTimeEST(data->GetCreateTime()));
  UIUtility::SetOptionalText(postText, data->GetText(), postText->GetObject());
  // A kind with an empty name term gets no details button, and the label keeps its old term, which
  // then doesn't matter if it sits on that button.
  const std::string term = FindListType(listTypeInfoList, data->GetType()).nameTerm;
  seeDetailsButton.Show(!term.empty());
  if (!term.empty()) listTypeText->SetTerm(term);
}

// Users see how many like their own posts, but can't like those themselves.
void CollectorTimelinePostView::ShowLikes() {
  // An own post with 0 likes has no footer, and with 3 likes it shows a counter that can't be
  // switched. A post by someone else has its button even at 0.
  const bool isShown = !IsOwn() || data->GetLikeCount() > 0;
  footer.Show(isShown);
  if (!isShown) return likeButton->Hide();
  likeButton->Show(data->IsLiked(), data->GetLikeCount(),
                   IsOwn() ? ExtendedLikeButtonState::READ_ONLY : ExtendedLikeButtonState::REGULAR,
                   data->GetRecentLikeProfileId(), data->GetRecentLikeName(), data->GetRecentLikeAvatarId());
}

void CollectorTimelinePostView::UpdateButtons() {
  ShowLikes();
  tradeButton.Show(!IsOwn());
  expandButton.Show(IsExpandable());
  selectButton->SetInteractable(!IsRegular());
}

bool CollectorTimelinePostView::IsOwn() const {
  return data->GetProfileId() == ProfileManager::GetCurrentId();
}

// ---- The items

bool CollectorTimelinePostView::IsExpandable() const {
  // The total is optional, and an unset one compares as less than any number, so such a post
  // doesn't open. A threshold below 1 makes each regular post with items expandable.
  return IsRegular() && !data->GetItems().empty() &&
         (maxCollectibleCountToExpand < 1 || data->GetTotalNumber() > maxCollectibleCountToExpand);
}

// Where not all items fit, the last place tells how many more there are.
int CollectorTimelinePostView::GetMaxItemCount() const {
  // With the default 8 places, a closed post of 8 items shows all 8, while one of 12 shows 7 and
  // leaves the last place for "+5". From level 1 on, the larger limit applies.
  if (transitionEnhanceable->GetLevel() >= 1) return maxCollectibleCount;
  return maxCollectibleCountToExpand - (data->GetTotalNumber() > maxCollectibleCountToExpand ? 1 : 0);
}

void CollectorTimelinePostView::ShowRedeemableItems() {
  const std::vector<RedeemableItemData>& items = data->GetItems();
  overlayButton.Show(!items.empty());
  redeemableItemsTapTerminator.Show(!IsRegular());
  shownItemCount = GetMaxItemCount();
  // The total counts, not the length of the list, since a post may carry fewer items than its list
  // has. An unset total or one below the limit gives zero or less, which hides the overlay.
  const int hidden = items.empty() ? 0 : data->GetTotalNumber().value_or(0) - shownItemCount;
  UIUtility::SetOptionalText(collectiblesOverlayText,
                             hidden > 0 ? Format(collectiblesOverlayTemplate, hidden) : "",
                             collectiblesOverlay);
  RedeemableItemPanel::Entries entries;
  for (const RedeemableItemData& item : items)
    if (std::ssize(entries) < shownItemCount) entries.push_back({item});
  redeemableItemPanel->Init(entries, true, cacheTag);
}

void CollectorTimelinePostView::OnEnhance() {
  // Filling the panel is repeated only when the limit has changed since the last time, not on each
  // step of the transition.
  if (data && GetMaxItemCount() != shownItemCount) ShowRedeemableItems();
}

// ---- Taps

void CollectorTimelinePostView::SeeDetails() {
  // The local copy keeps the post alive while the listeners run, even if one of them causes this
  // view to be hidden and its own pointer to be reset. The handlers below do the same.
  if (const Post post = data) SeeDetailsSelected.Raise(post);
}
void CollectorTimelinePostView::OpenMenu() {
  if (const Post post = data) OpenMenuSelected.Raise(post);
}
void CollectorTimelinePostView::Trade() {
  if (const Post post = data) TradeSelected.Raise(post);
}
void CollectorTimelinePostView::OnLikeClicked(const Ref<ILikeButton>&, bool isLiked) {
  if (const Post post = data) LikeClicked.Raise(post, isLiked);
}
void CollectorTimelinePostView::OnLikeCounterClicked() {
  if (const Post post = data) LikeCounterClicked.Raise(post);
}

void CollectorTimelinePostView::Expand() {
  // A list or a collection leads to its own screen instead of opening in place. For a regular post
  // the tap counts only while the panel is closed; the Expanding event follows from the panel's
  // own signal.
  if (!IsRegular()) return SeeDetails();
  if (IsExpandable() && enhanceablePanel->IsMinimized()) enhanceablePanel->Maximize();
}
}  // namespace Corvid
