/*
 * Runs the screen of a single card, with its neighbours to swipe to. A CollectionHelper supplies
 * the cards to two views: carousel cells are filled through InfoDetailView, and the rig's points
 * in space through MeshDetailView. Initialize sets up the shared model and starts loading, the
 * first positive count builds the carousel, and each selected cell then leads through
 * SelectItemAsync to UpdateItemView, which makes the card active and updates the view, flags and
 * actions. OnCreated has to come before Initialize, as it makes the model and the helper that the
 * rest uses.
 */
#include "app/collectibles/detail/CollectibleDetailController.h"

#include "app/collectibles/cards/CollectibleController.h"
#include "app/collectibles/collection/CollectionHelper.h"
#include "app/collectibles/detail/CollectibleDetailActions.h"
#include "app/collectibles/detail/CollectibleDetailFlags.h"
#include "app/collectibles/detail/CollectibleDetailModel.h"
#include "app/collectibles/detail/CollectibleDetailView.h"
#include "app/collectibles/detail/InfoCollectibleDetailView.h"
#include "app/collectibles/detail/MeshCollectibleDetailView.h"
#include "app/collectibles/effects/CollectibleVfxFactory.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/log/AppLog.h"
#include "app/profile/ProfileManager.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/input/GyroscopeManager.h"
#include "app/ui/lists/carousel/SnapScrollModelRig.h"
#include "app/ui/popups/DisplayPopup.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "engine/base/Owned.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Canvas.h"

namespace Corvid {
COMPONENT(CollectibleDetailController, FIELD(canvas), FIELD(scrollView), FIELD(modelRig), FIELD(view),
          FIELD(MeshDetailView), FIELD(InfoDetailView), FIELD(flags), FIELD(actions),
          FIELD(overallLoadScreen), FIELD(content), FIELD(nothing), FIELD(failure), METHOD(Retry))

static void CalibrateTilt() {
  GyroscopeManager::Instance().Try(&GyroscopeManager::BeginCalibration);
}

static CollectibleDetailModel ModelFor(const CollectibleDetailInitializationData& data) {
  // The owner is the one given, else the profile of the filter, else the current user. For an
  // ignored owner the mode asked for is replaced, whatever it was.
  std::string owner = data.OwnerProfileId;
  if (owner.empty() && data.Filter) owner = data.Filter->ProfileId;
  if (owner.empty()) owner = ProfileManager::GetCurrentId();
  const auto user = ProfileManager::GetCurrent();
  const bool isIgnored = user && user->GetIgnoredUsers().count(owner) > 0;
  return {isIgnored ? CollectibleDetailModeData::IgnoredPersonsCard : data.Mode, owner};
}

void CollectibleDetailController::OnCreated() {
  using Self = CollectibleDetailController;
  // Flags and actions keep this pointer, so Initialize writes into the object and doesn't replace
  // it. A new object would leave them with the old card and mode.
  collectibleDetailModel = std::make_shared<CollectibleDetailModel>();
  collectibleDataController = std::make_shared<CollectibleDataController>();
  collectionHelper = MakeOwned<CollectionHelper>();
  flags->Init(collectibleDetailModel);
  actions->Init(collectibleDetailModel);

  // Listening has to start before LoadCards does, since the first count is what builds the
  // carousel.
  Listen(collectionHelper->TotalCollectibleCountUpdated, &Self::OnCollectionHelperInitialized);
  Listen(collectionHelper->PageFailed, &Self::OnPageFailed);
  Listen(collectionHelper->CollectibleCreated, &Self::OnCollectibleCreated);
  Listen(scrollView->CellAdded, &Self::OnItemAdded);
  Listen(scrollView->CellRemoved, &Self::OnItemRemoved);
  Listen(scrollView->CellSelected, &Self::OnItemSelected);
  Listen(modelRig->AttachPointAdded, &Self::OnRigPointAttached);
  Listen(modelRig->AttachPointRemoved, &Self::OnRigPointRemoved);
  Listen(modelRig->AttachPointSelected, &Self::OnRigPointSelected);
  Listen(modelRig->AttachPointDeselected, &Self::OnRigPointDeselected);
  Listen(modelRig->ScrolledEvent, &Self::OnRigScrolled);
  Listen(view->ModeEvent, &Self::OnChangeMode);
  Listen(view->TheaterViewEvent, &Self::OnTheaterView);
  Listen(canvas->Switched, &Self::SetShown);
}

// ---- Opening

void CollectibleDetailController::Initialize(const CollectibleDetailInitializationData& data) {
  // Giving both is only logged: LoadCards then takes the list, though ModelFor may still take the
  // owner from the filter.
  if (data.Filter && !data.CollectibleList.empty())
    AppLog::LogWarning(
        "Only a collectible list XOR a brantleCardRequestData may be used to initialize a card detail.");
  // Kept whole, because Retry loads from it again and SetShown needs its start index and OnClose.
  opening = data;
  currentDisplayedIndex = data.startIndex;
  *collectibleDetailModel = ModelFor(data);
  view->SetOwner(collectibleDetailModel->ownerProfileId == ProfileManager::GetCurrentId());
  InfoDetailView->Init(collectibleDetailModel->modeData);
  // Takes the buttons away until the first card has come.
  UpdateItemView(nullptr);
  LoadCards();
}

void CollectibleDetailController::LoadCards() {
  // Without a filter the list is used even when it is empty.
  if (!opening.CollectibleList.empty() || !opening.Filter)
    return collectionHelper->Init(opening.CollectibleList, {}, {}, collectibleDataController);

  const CollectibleFindRequest& query = *opening.Filter;
  overallLoadScreen->ShowDefault();
  collectionHelper->Init(CollectionHelperInitializationData{query.FilterFields, query.Sorts, query.Mode,
                                                            query.Search, query.ProfileId, query.PageCount},
                         {}, {}, collectibleDataController);
}

// The carousel keeps the length that it began with, so later counts are ignored.
void CollectibleDetailController::OnCollectionHelperInitialized(int count) {
  if (totalCount) return;
  overallLoadScreen->Hide();
  content.Show(count > 0);
  nothing.Show(count < 1);
  // The total stays unset here, so a later positive count can still build the carousel.
  if (count < 1) return;

  totalCount = count;
  // The start index is brought into range: with 5 cards, 7 becomes 4 and -1 becomes 0. The return
  // above ensures that count - 1 isn't below 0, as std::clamp needs its bounds in order.
  scrollView->InitWithDisplayInfo(count, std::clamp(opening.startIndex, 0, count - 1), count > 1);
  view->Init();
  Forget(Reveal());
}

Task<> CollectibleDetailController::Reveal() {
  co_await MeshDetailView->RevealSubView();
  // The theater button needs both the reveal and a card, which may come in either order. This line
  // and UpdateItemView each check for the other, so whichever is last switches it on.
  isRevealed = true;
  view->SetTheaterButton(bool(GetActiveCard()));
}

void CollectibleDetailController::OnPageFailed() {
  // Once the carousel stands, a failed page only leaves gaps, which the next successful selection
  // fills. Before that there is nothing to show, so the failure takes the screen.
  hasGaps = totalCount.has_value();
  if (totalCount) return;
  overallLoadScreen->Hide();
  failure.Show();
}

void CollectibleDetailController::Retry() {
  failure.Show(false);
  // With a carousel, only the selected card is asked for again, and its arrival also fills the
  // gaps. Without one, the whole load starts over.
  if (totalCount) return Forget(SelectItemAsync());
  LoadCards();
}

// ---- Coming and going

void CollectibleDetailController::OnEnabled() {
  SetShown(canvas->IsEnabled());
}

// Cards stand in space, and don't go with the canvas. Whoever opened the screen hears once of each leaving.
void CollectibleDetailController::SetShown(bool shown) {
  // std::exchange stores the new state and answers with the former one. OnEnabled and the canvas
  // can both report the same state, and only a real change goes on.
  if (std::exchange(isShown, shown) == shown) return;
  // Gets the index at opening and the one at leaving: opened at 3 and swiped to 7, it is called
  // with 3 and 7.
  if (!shown && opening.OnClose) opening.OnClose(opening.startIndex, currentDisplayedIndex);
  GyroscopeManager::Instance().Try(&GyroscopeManager::EnableGyro, shown);
  flags.Try(&CollectibleDetailFlags::SetScreenShown, shown);
  // Done on coming as well as on leaving, so the screen never returns with the share panel or the
  // theater popup of last time.
  actions.Try(&CollectibleDetailActions::HideSharePanel);
  theaterPopup.Try(&TheaterModePopup::Close);
  ShowPresentation();
}

void CollectibleDetailController::ShowPresentation() {
  // Both the screen's state and the view's mode count, so SetShown and OnChangeMode both end up
  // here.
  const bool isInSpace = isShown && !view->GetMode();
  MeshDetailView.Try(isInSpace ? &MeshCollectibleDetailView::ShowCollectibles
                               : &MeshCollectibleDetailView::HideCollectibles);
}

void CollectibleDetailController::OnDestroyed() {
  // A selection may still be waiting for its card. It is dropped before the helper goes, because
  // the rest of SelectItemAsync would use the helper.
  selecting.Forget();
  collectionHelper = nullptr;
  CollectibleVfxFactory::Instance().Try(&CollectibleVfxFactory::ClearCache);
}

// ---- The carousel

void CollectibleDetailController::OnItemAdded(const Ref<ScrollCell>& cell, int index) {
  InfoDetailView->CreateCollectible(*collectionHelper, cell->GetObject(), DisplayIndexOf(index),
                                    modelRig->GetMaxVisibleItemCount());
}

void CollectibleDetailController::OnItemRemoved(const Ref<ScrollCell>& cell, int /*index*/) {
  InfoDetailView->DestroyCollectible(*collectionHelper, cell->GetObject());
}

void CollectibleDetailController::OnItemSelected(const Ref<SnapScrollCell>& /*cell*/, int /*index*/,
                                                 int displayIndex) {
  // Set before the selection starts, which reads the index from here, as does the report to
  // OnClose.
  currentDisplayedIndex = displayIndex;
  Forget(SelectItemAsync());
}

// While the next card loads, no button may act on the former one.
Task<> CollectibleDetailController::SelectItemAsync() {
  // Each selection replaces the one before. If the user swipes from card 3 to card 4 while 3 is
  // loading, the run for 3 finds after its wait that it isn't current, and leaves the screen to
  // the run for 4.
  const Latest::Run run = selecting.Begin();
  const auto loading = collectionHelper->GetCollectibleModelAtIndex(currentDisplayedIndex, run.Token());
  failure.Show(false);
  // A card that is already there skips this, so the buttons and the loading screen don't flicker
  // on every swipe.
  if (!loading.IsDone()) {
    UpdateItemView(nullptr);
    overallLoadScreen->ShowDefault();
  }
  // A failed load becomes a null card, which shows the failure and leaves the buttons off.
  const std::shared_ptr<CollectibleModel> card = co_await loading.Or(nullptr);
  if (!run.IsCurrent()) co_return;

  // Only reached by the current run: an outdated one would take the loading screen away from the
  // run that still waits.
  overallLoadScreen->Hide();
  failure.Show(!card);
  UpdateItemView(card);
  CalibrateTilt();
  // The flag is cleared only when a card has come, so a failed selection leaves the gaps to be
  // filled by a later one.
  if (!card || !std::exchange(hasGaps, false)) co_return;
  MeshDetailView->FillGaps(*collectionHelper, modelRig->GetMaxVisibleItemCount());
  InfoDetailView->FillGaps(*collectionHelper, modelRig->GetMaxVisibleItemCount());
}

std::shared_ptr<CollectibleModel> CollectibleDetailController::GetActiveCard() const {
  return collectibleDetailModel->ActiveCardModel;
}

void CollectibleDetailController::UpdateItemView(std::shared_ptr<CollectibleModel> card) {
  // Comes first, because flags and actions read the active card from the shared model when they
  // update.
  collectibleDetailModel->ActiveCardModel = card;
  view->SetCard(card, collectibleDetailModel->modeData.CanSetName());
  view->SetTheaterButton(card && isRevealed);
  flags->UpdateView();
  actions->UpdateView();
  if (!card) return;

  // On the user's own screen their copies count, whoever's binder the card was read from.
  const bool isMine = collectibleDetailModel->ownerProfileId == ProfileManager::GetCurrentId();
  // Say a card from another's binder has an owned count of 4, and the user has 1 copy. The user's
  // own screen shows 1, the other owner's screen shows 4. The second argument tells the view
  // whether the count is the user's own.
  const bool countsMine = isMine && !card->IsMyVersionOfCollectible();
  view->SetCollectibleCount(countsMine ? card->GetMyOwnedCount() : card->GetOwnedCount(),
                            isMine || card->IsMyVersionOfCollectible());
}

// ---- The rig

void CollectibleDetailController::OnRigPointAttached(const Ref<SceneObject>& point, int index) {
  MeshDetailView->CreateCollectible(*collectionHelper, point, DisplayIndexOf(index),
                                    modelRig->GetMaxVisibleItemCount());
}

void CollectibleDetailController::OnRigPointRemoved(const Ref<SceneObject>& point, int /*index*/) {
  MeshDetailView->DestroyCollectible(*collectionHelper, point);
}

// This only marks the card in space. The active card changes through the carousel's own selection.
void CollectibleDetailController::OnRigPointSelected(const Ref<SceneObject>& point, int /*index*/) {
  MeshDetailView->UpdateSelection(point, true);
}

void CollectibleDetailController::OnRigPointDeselected(const Ref<SceneObject>& point, int /*index*/) {
  MeshDetailView->UpdateSelection(point, false);
}

void CollectibleDetailController::OnRigScrolled(double position, int index) {
  // The carousel, not plain arithmetic, decides which item lies one step before or after, so its
  // rule for the ends holds for the rig too.
  const auto pointAt = [&](int offset) {
    return modelRig->GetAttachObjectAtIndex(scrollView->GetItemIndexByOffset(index, offset));
  };
  MeshDetailView->UpdateScroll({pointAt(-1), pointAt(0), pointAt(1), position});
}

// ---- Ways to look at a card

void CollectibleDetailController::OnCollectibleCreated(const Ref<CollectibleController>& card,
                                                       int /*index*/) {
  card->OnTap.Add(this, &CollectibleDetailController::HandleOnCollectibleTapped);
}

void CollectibleDetailController::HandleOnCollectibleTapped(Ref<CollectibleController> card) {
  CalibrateTilt();
  // All cards turn with the tapped one, so the neighbours show the same side when swiped to. The
  // shared state flips before the check below, which therefore tracks only turns to the back.
  collectibleDataController->instanceController.FlipAll();
  collectionHelper->FlipAllCollectibles(0);
  if (!collectibleDataController->instanceController.IsRotatedFront())
    AnalyticsManager::TrackEvent(AnalyticsConstants::CARD_FLIPPED_TO_BACK,
                                 {AnalyticsConstants::CARD_ID, card->GetModel()->GetId()});
}

void CollectibleDetailController::OnChangeMode() {
  ShowPresentation();
  if (const auto card = GetActiveCard(); card && view->GetMode())
    AnalyticsManager::TrackEvent(AnalyticsConstants::CARD_CLICKED_MORE_INFO,
                                 {AnalyticsConstants::CARD_ID, card->GetId()});
}

// The theater view lasts as long as its popup, whoever closes that.
Task<> CollectibleDetailController::OnTheaterView() {
  // The popup's reference doubles as the guard: while it stands, another tap starts nothing.
  if (theaterPopup) co_return;
  theaterPopup = PopupManager::Instance()->InstantiateTheaterModePopup();
  view->SetInputBlocker(true);
  MeshDetailView->UpdateTheater(true);
  // Needs an active card, which holds because the theater button is only offered with one.
  AnalyticsManager::TrackEvent(AnalyticsConstants::CARD_VIEWED_CARD_FULLSCREEN,
                               {AnalyticsConstants::CARD_ID, GetActiveCard()->GetId()});

  // Waits until the reference has become empty, so the blocker and the theater state are undone
  // however the popup was closed, by SetShown for instance.
  co_await Until([popup = theaterPopup] { return !popup; });
  view->SetInputBlocker(false);
  MeshDetailView->UpdateTheater(false);
}
}  // namespace Corvid
