/*
 * Shows the cards that an article names in a scroll view and opens the tapped one. ShowData starts
 * a fetch for the current user's profile; once it succeeds, the cards are sorted, stored and
 * announced to the scroll view. The scroll view then asks for its cells one by one through
 * OnCellAdded, which reads the stored cards by index.
 */
#include "app/articles/widgets/CollectibleShowcaseWidgetController.h"

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/detail/CollectibleDetailInitializationData.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/removable/CollectibleSlotView.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/lists/scroll/AutoScrollView.h"
#include "app/ui/lists/widgets/DragHandlerMediator.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/base/SortStably.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
RECORD(WidgetCollectibleData, FIELD(Collectibles, "collectibles"))
COMPONENT(CollectibleShowcaseWidgetController, FIELD(dragHandlerMediator), FIELD(scrollView))

void CollectibleShowcaseWidgetController::OnCreated() {
  Listen(scrollView->CellAdded, &CollectibleShowcaseWidgetController::OnCellAdded);
}

void CollectibleShowcaseWidgetController::SetVerticalScrollView(const Ref<SceneObject>& verticalScrollView) {
  // Gives the mediator the article's own scroll view, the vertical counterpart to this row of
  // cards.
  dragHandlerMediator->SetVerticalObject(verticalScrollView);
}

void CollectibleShowcaseWidgetController::ShowData(const WidgetCollectibleData& data) {
  // The ids are copied into the function because it may run after data is gone. Load takes its own
  // copy too, which lives as long as the coroutine.
  Forget(cards.Fetch([this, ids = data.Collectibles] { return Load(ids); }));
}

Task<bool> CollectibleShowcaseWidgetController::Load(std::vector<std::string> ids) {
  auto found = co_await CollectibleManager::Instance()->GetCollectiblesByIdAndProfileAsync(
      ids, ProfileManager::GetCurrentId());
  // Returns before anything is changed, so cards that were shown earlier stay.
  if (!found) co_return false;
  // The server answers in an order of its own, so the cards are put back into the article's.
  SortStably(*found, {}, [&](const std::shared_ptr<CollectibleModel>& card) {
    // The key is the card's position in ids: with ids A, B, C, card C gets 2. A card that isn't in
    // ids gets 3, their count, and goes last.
    return std::ranges::find(ids, card->GetId()) - ids.begin();
  });
  // Stored before Init, since the cells that Init brings about are filled from this list.
  collectibleModels = std::move(*found);
  scrollView->Init(int(collectibleModels.size()));
  co_return true;
}

void CollectibleShowcaseWidgetController::OnCellAdded(const Ref<ScrollCell>& cell, int index) {
  if (index < 0 || index >= std::ssize(collectibleModels)) return;
  const Ref<CollectibleSlotView> slot = cell->Find<CollectibleSlotView>();
  // A slot can come back for another index, so the old handler is cleared first. Otherwise one tap
  // would open a screen for each time the slot was filled.
  slot->CollectibleClicked.Clear();
  slot->CollectibleClicked.Add(
      this, [this](const Ref<ICollectibleSlotView>&, const std::shared_ptr<CollectibleModel>& card) {
        HandleOnTap(card);
      });
  slot->Show(collectibleModels[size_t(index)], CollectibleCreationData::DefaultTypeLayer());
}

void CollectibleShowcaseWidgetController::HandleOnTap(const std::shared_ptr<CollectibleModel>& card) {
  // Compares pointers, not ids, so only a card object from the present list is found. A card from
  // an earlier load is ignored.
  const auto place = std::ranges::find(collectibleModels, card);
  if (place == collectibleModels.end()) return;
  // The whole list goes along with the tapped position, so a tap on the third card passes all
  // cards and a start index of 2.
  Navigator::Open(LayoutDefinitions::GetLocalUserCollectibleDetailScreen(
      CollectibleDetailInitializationData{.Mode = CollectibleDetailModeData::Default,
                                          .CollectibleList = collectibleModels,
                                          .startIndex = int(place - collectibleModels.begin())}));
  AnalyticsManager::TrackEvent(AnalyticsConstants::ARTICLE_DETAIL_CLICKED_CARD,
                               {AnalyticsConstants::CARD_ID, card->GetId()});
}
}  // namespace Corvid
