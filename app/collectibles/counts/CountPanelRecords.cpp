/*
 * Fills the count items of a panel, one for each requirement. An InitPanelItem passes its count
 * through InitItem, which picks the colour, and then adds the picture, text and tap handler that
 * its kind needs. Cards and trophies create an object on the screen, which the record itself holds
 * and gives back in OnDispose: on Dispose, at destruction, and before a new one is made. Taps on
 * cards, products and trophies go back to the panel, while crafts, comments and texts navigate
 * from here.
 */
#include "app/collectibles/counts/CountPanelRecords.h"

#include "app/articles/ArticleModel.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/cards/CollectibleFactory.h"
#include "app/collectibles/counts/CollectibleCountItem.h"
#include "app/collectibles/counts/CollectibleCountPanel.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/models/ParallelModel.h"
#include "app/core/log/AppLog.h"
#include "app/profile/customization/CustomizationDefinition.h"
#include "app/rewards/trophies/TrophyFactory.h"
#include "app/routes/DeepLinkManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/base/text/Format.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
void PanelItemRecord::InitItem(CollectibleCountItem& item, const CollectibleCountPanel& panel,
                               const std::string& title) const {
  // A count below 0 means "not told" and shows as 0, so -1 of 5 reads as 0 of 5 in the not-met
  // colour. Reaching the total is enough: 5 of 5 is met.
  const int count = std::max(CurrentCount, 0);
  item.Init(count, TotalCount,
            count < TotalCount ? panel.GetCollectibleCountNotMetColor() : panel.GetCollectibleCountMetColor(),
            title);
}

// ---- Cards

void CollectibleCountPanelData::InitPanelItem(const Ref<CollectibleCountItem>& item, int /*index*/,
                                              const Ref<CollectibleCountPanel>& itsPanel) {
  // Has to be set before ShowCard, which ties the card's tap to this panel.
  panel = itsPanel;
  // A count given by the caller stays. One taken from the card is read again at each showing:
  // without isCountOfCard, a first reading of 2 would pass for the caller's and stay 2 after a
  // third copy came.
  if (CollectibleModel && (CurrentCount < 0 || isCountOfCard)) {
    CurrentCount = CollectibleModel->GetOwnedCount();
    isCountOfCard = true;
  }
  // The count is shown even with neither card nor parallel. When both are there, the card wins and
  // the parallel's colour isn't set.
  InitItem(*item, *panel);
  if (CollectibleModel)
    ShowCard(*item);
  else if (!ParallelId.empty())
    ShowParallel(*item);
  item.Show();
}

void CollectibleCountPanelData::ShowCard(const CollectibleCountItem& item) {
  // The record can be shown again. The former card must be given back before its reference is
  // overwritten, or nothing here could destroy it later.
  OnDispose();
  const Ref<Rectangle>& place = item.GetCollectibleAttach();
  if (!place) return;
  collectibleController =
      CollectibleFactory::Instance()->Create(CollectibleModel, collectibleCreationData, place->GetObject());
  if (collectibleController)
    collectibleController->OnTap.Add(panel, &CollectibleCountPanel::OnCollectibleTapped);
}

void CollectibleCountPanelData::ShowParallel(CollectibleCountItem& item) {
  // A parallel that was found is kept for later showings, while a failed lookup is tried again
  // next time. The item then keeps its count and goes without a colour.
  if (!ParallelModel) ParallelModel = CollectibleManager::Instance()->GetParallel(ParallelId);
  if (!ParallelModel) return AppLog::LogError(Format("Failed to get Parallel Model by '{0}' ID", ParallelId));
  item.SetParallelColor(ParallelModel->GetColor());
}

void CollectibleCountPanelData::OnDispose() {
  // The member is emptied first, so a second call, such as Dispose followed by the destructor,
  // finds nothing to destroy.
  const Ref<CollectibleController> card = std::exchange(collectibleController, nullptr);
  if (const auto factory = CollectibleFactory::Instance(); factory && card) factory->Destroy(card);
}

// ---- Products, trophies, avatars

void ProductCountPanelData::InitPanelItem(const Ref<CollectibleCountItem>& item, int /*index*/,
                                          const Ref<CollectibleCountPanel>& panel) {
  InitItem(*item, *panel);
  // Stays empty when taps are switched off. The handler copies the id, so it doesn't depend on
  // this record being there when the tap comes.
  CollectibleCountItem::TapAction onTap;
  if (EnableTapToProductDetails)
    onTap = {&*panel, [panel, id = ItemId] { panel.Try(&CollectibleCountPanel::OnProductTapped, id); }};
  item->SetProduct(panel->GetProductImage(ItemId), std::move(onTap));
  item.Show();
}

void TrophyCountPanelData::InitPanelItem(const Ref<CollectibleCountItem>& item, int /*index*/,
                                         const Ref<CollectibleCountPanel>& panel) {
  // Comes before the checks below, so a record shown again without a model or a place doesn't keep
  // its former trophy.
  OnDispose();
  InitItem(*item, *panel);
  item.Show();
  const Ref<Rectangle>& place = item->GetCollectibleAttach();
  if (!trophyModel || !place) return;
  trophyController =
      TrophyFactory::Instance()->CreateTrophy(trophyModel, place->GetObject(), trophyInitializationData);
  if (trophyController)
    trophyController->ButtonPressed.Add(&*panel, [panel, trophy = trophyModel] {
      panel.Try(&CollectibleCountPanel::OnTrophyTapped, trophy);
    });
}

void TrophyCountPanelData::OnDispose() {
  if (const auto trophy = std::exchange(trophyController, nullptr))
    TrophyFactory::Instance().Try(&TrophyFactory::DestroyTrophy, trophy);
}

void AvatarCountPanelData::InitPanelItem(const Ref<CollectibleCountItem>& item, int /*index*/,
                                         const Ref<CollectibleCountPanel>& panel) {
  // The definition and OnClick are handed on as they stand now, so both have to be filled in
  // before the record is shown.
  InitItem(*item, *panel);
  item->SetAvatar(AvatarDefinition, OnClick);
  item.Show();
}

// ---- What is only told of

void CraftCountPanelData::InitPanelItem(const Ref<CollectibleCountItem>& item, int /*index*/,
                                        const Ref<CollectibleCountPanel>& panel) {
  InitItem(*item, *panel, Title);
  item->SetCraft({&*item, [id = ItemId] {
                    Navigator::Open(LayoutDefinitions::GetCraftingScreen(id), {.clearStack = true});
                  }});
  item.Show();
}

void CommentCountPanelData::InitPanelItem(const Ref<CollectibleCountItem>& item, int /*index*/,
                                          const Ref<CollectibleCountPanel>& panel) {
  // Null when the panel doesn't have the article. The title is then empty and a tap does nothing,
  // until the record is shown again with the article there.
  const std::shared_ptr<ArticleModel> article = panel->GetArticle(ItemId);
  InitItem(*item, *panel, article ? article->GetTitle() : "");
  item->SetNewsItem({&*item, [article] { NavigateToArticle(article); }});
  item.Show();
}

void CommentCountPanelData::NavigateToArticle(const std::shared_ptr<ArticleModel>& article) {
  if (!article) return;
  Navigator::Open(LayoutDefinitions::GetArticleDetailScreen(
      ArticleInitializationData{.ArticleModel = article, .CommentButtonClicked = true}));
}

void TextCountPanelData::InitPanelItem(const Ref<CollectibleCountItem>& item, int /*index*/,
                                       const Ref<CollectibleCountPanel>& panel) {
  InitItem(*item, *panel);
  item->SetGenericText(TextToDisplay);
  // Set even for an empty link, for which DeeplinkCallback does nothing.
  item->SetDeeplinkCallback({&*item, [link = Deeplink] { DeeplinkCallback(link); }});
  item.Show();
}

void TextCountPanelData::DeeplinkCallback(const std::string& link) {
  if (!link.empty()) Forget(DeepLinkManager::Instance()->Navigate(link, DeepLinkSource::CAMPAIGNS));
}
}  // namespace Corvid
