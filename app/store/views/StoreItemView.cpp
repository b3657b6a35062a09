/*
 * Shows one store item: its price, what is left of it and what it holds. Initialize sets the price
 * and limits first, then decides whether the price is covered as expired or sold out, and last
 * fills the packs, cards, avatars and currency. Some parts go on working afterwards: price changes
 * redraw the cost, a countdown ends the sale and avatars arrive from a fetch. Views are reused for
 * other items, so the countdown and the fetch of the former item are dropped first.
 */
#include "app/store/views/StoreItemView.h"

#include "app/core/text/TermLookup.h"
#include "app/core/utilities/AddCounts.h"
#include "app/profile/customization/AvatarDetailPopup.h"
#include "app/profile/customization/CustomizationManager.h"
#include "app/profile/customization/ProfileAvatar.h"
#include "app/store/Store.h"
#include "app/store/payments/IapManager.h"
#include "app/store/views/RedeemableContainerView.h"
#include "app/ui/formatting/UIUtility.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "app/ui/utilities/Check.h"
#include "app/ui/utilities/OptionalWidgets.h"
#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(StoreItemView, FIELD(purchaseButton), FIELD(costText), FIELD(gemCostIcon), FIELD(coinCostIcon),
          FIELD(soldOutRoot), FIELD(cannotAccessTextTemplate), FIELD(cannotAccessButtonIcon),
          FIELD(purchaseLimitRoot), FIELD(storeItemInfoRoot), FIELD(purchaseLimitText), FIELD(storeItemInfo),
          FIELD(containerViewTemplate), FIELD(containerObjects), FIELD(collectiblesTitleTerm),
          FIELD(collectibleCountPerItemTerm), FIELD(avatarRoot), FIELD(currencyRoot), FIELD(avatarTemplate),
          FIELD(loadingScreen), FIELD(avatarTitle), FIELD(currencyTitle), FIELD(currencyDescription))

void StoreItemView::OnCreated() {
  BehaviourExtension::Check(*this, TermLookup::HasTranslation(collectiblesTitleTerm),
                            "collectiblesTitleTerm");
  BehaviourExtension::Check(*this, TermLookup::HasTranslation(collectibleCountPerItemTerm),
                            "collectibleCountPerItemTerm");
  containerViewTemplate.Show(false);
  avatarTemplate.Show(false);
  containerViews = TemplateList(containerViewTemplate);
  avatarViews = TemplateList(avatarTemplate);
}

void StoreItemView::Initialize(const std::shared_ptr<StoreItem>& item, const PurchaseHandler& onPurchase,
                               bool canPurchase) {
  EnsureCreated();
  GetObject()->StandFor(item->GetId());
  const Redeemable& bundle = item->Redeemable;
  // Kept as a member because ShowCost runs again, without the item, when prices change.
  cost = item->Data.CurrencyCost;
  ShowCost();
  Listen(IapManager::PricesChanged, &StoreItemView::ShowCost);
  // Must come before SetPurchaseState, which reads hasStoreInfo through CoverPrice.
  SetStoreItemInfo(bundle);
  // Also before SetPurchaseState, or the limit would be shown again on an expired item.
  SetPurchaseLimit(*item);
  const bool isOver = !canPurchase || bundle.IsExpired();
  SetPurchaseState(!isOver);
  // Expiry goes first: an item both expired and sold out reads as expired.
  if (!isOver && (item->IsSoldOut() || item->IsUsedUp())) CoverPrice("Common/Sold Out");
  RewireButton(purchaseButton, this, [onPurchase, item] { onPurchase(item); });

  SetContainerInfo(bundle);
  SetAvatars(bundle.UnlockedCustomizationIdsOfType(CustomizationOptions::TYPE_AVATAR));
  SetCurrencyInfo(bundle.GetGems(), bundle.GetCoins());
}

// Hides the purchase limit when the sale is over, but doesn't bring it back when passed true.
void StoreItemView::SetPurchaseState(bool canPurchase) {
  if (!canPurchase) purchaseLimitRoot.Show(false);
  CoverPrice(canPurchase ? nullptr : "Common/Expired");
}

// A null term means that the item is for sale. Otherwise the term is shown in place of the price
// and the button is blocked.
void StoreItemView::CoverPrice(const char* term) {
  const bool canPurchase = !term;
  storeItemInfoRoot.Show(canPurchase && hasStoreInfo);
  purchaseButton.Try(&Button::SetInteractable, canPurchase);
  soldOutRoot.Show(!canPurchase);
  // The text is sought among inactive objects too, so it is found even while hidden.
  if (term && soldOutRoot) soldOutRoot->GetBelow<Text>(Inactive::Too)->SetTerm(term);
}

// ---- Its price, and what is left

void StoreItemView::ShowCost() {
  // One currency is shown: free goes before gems, and gems before coins. A cost of 50 gems and 200
  // coins appears as 50 with the gem icon.
  const bool isInGems = !cost.Free && cost.Gems > 0, isInCoins = !cost.Free && !isInGems && cost.Coins > 0;
  gemCostIcon.Show(isInGems);
  coinCostIcon.Show(isInCoins);
  if (cost.Free) return costText->SetTerm("Common/Free");
  if (isInGems || isInCoins) return costText->SetText(Format("{0:N0}", isInGems ? cost.Gems : cost.Coins));
  // Without a cost in the game's currencies the price is one in money. While it is empty a message
  // stands in, until PricesChanged brings ShowCost back.
  const std::string price = cost.GetPrice();
  costText->SetText(price.empty() ? WordMissingPrice() : price);
}

std::string StoreItemView::WordMissingPrice() const {
  std::string words = TermLookup::Get("Store/CANNOT_ACCESS_GOOGLE_ACCOUNT_MSG");
  if (!cannotAccessTextTemplate.empty()) words = Format(cannotAccessTextTemplate, words);
  // The icon is put before the words only where there is a button to carry it.
  return purchaseButton && !cannotAccessButtonIcon.empty() ? cannotAccessButtonIcon + " " + words : words;
}

void StoreItemView::SetStoreItemInfo(const Redeemable& bundle) {
  // Stopped before the early return below, or the former item's countdown would go on writing into
  // this one's text.
  expirationCountdown.Stop();
  const std::optional<DateTime> end = bundle.GetExpirationDate();
  hasStoreInfo = bundle.ShowCount() || end;

  std::string info;
  if (bundle.ShowCount())
    info = Format("{0} {1:N0}", TermLookup::Get("Store/STORE_ITEMS_REMAINING"), bundle.GetRemainingCount());
  storeItemInfo.Try(&Text::SetText, info);
  if (!end) return;

  // With a count the text becomes count, bar and expiry; without one it starts with the expiry.
  info += (info.empty() ? "" : " | ") + TermLookup::Get("Common/Expires In") + " ";
  // The lambda owns the finished beginning of the text and adds the time left on each call. At
  // zero it replaces the whole text and ends the sale.
  expirationCountdown.Until(*end, [this, info](TimeSpan left) {
    const bool isOver = left <= TimeSpan();
    storeItemInfo.Try(&Text::SetText,
                      isOver ? TermLookup::Get("Common/Expired") : info + UIUtility::FormatTimeDisplay(left));
    if (isOver) SetPurchaseState(false);
  });
}

void StoreItemView::SetPurchaseLimit(const StoreItem& item) {
  // A limit of 0 means none. Sold-out items don't show what the user could still buy.
  const bool applies = item.GetPurchaseLimitCount() > 0 && !item.IsSoldOut();
  purchaseLimitRoot.Show(applies);
  // Kept from going negative: a limit of 3 with 5 bought leaves 0.
  const int left = std::max(0, item.GetPurchaseLimitCount() - item.GetUserPurchaseCount());
  if (applies)
    purchaseLimitText.Try(&Text::SetText, TermLookup::GetPlural("Store/PURCHASES_REMAINING", left));
}

// ---- What it holds

void StoreItemView::SetContainerInfo(const Redeemable& bundle) {
  if (!containerViewTemplate) return;
  std::vector<RedeemableContainerView::Texts> blocks;
  for (const auto& [id, pack] : bundle.PackDefinitions)
    blocks.push_back({bundle.GetPackTitle(id), pack.GetCardCountDisplay(), pack.Headline, pack.Text});
  // Marks where the packs end: the single cards, if any, form the one block after them.
  const size_t packBlocks = blocks.size();
  if (bundle.HasCollectibles()) {
    const int total = SumOfCounts(bundle.GetCollectibles());
    blocks.push_back({total == 1 ? TermLookupHelpers::GetOne(collectiblesTitleTerm)
                                 : TermLookupHelpers::GetPlural(collectiblesTitleTerm),
                      TermLookup::GetPlural(collectibleCountPerItemTerm, total)});
  }

  for (const Ref<SceneObject>& object : containerObjects) object.Show(!blocks.empty());
  containerViews.Resize(int(blocks.size()), [&](const Ref<RedeemableContainerView>& view, int i) {
    view.Show();
    // A pack's view gets an empty bundle and so shows no cards. With two packs, blocks 0 and 1 get
    // none and block 2 gets the real bundle.
    view->Init(blocks[size_t(i)], size_t(i) < packBlocks ? Redeemable() : bundle);
  });
}

void StoreItemView::SetAvatars(const std::vector<std::string>& ids) {
  // Done even when this item has no avatars, so that a fetch for the former item can't fill them
  // in.
  avatarFetch.Forget();
  avatarRoot.Show(avatarTemplate && !ids.empty());
  if (!avatarTemplate || ids.empty()) return;
  avatarTitle->SetTerm(ids.size() > 1 ? "Store/RECEIVE_AVATARS" : "Store/RECEIVE_AVATAR");
  loadingScreen.Try(&LoadingScreenController::ShowDefault, true);
  Forget(avatarFetch.Fetch([=, this](Latest::Run run) { return FetchAvatars(ids, run); }));
}

// The ids are taken by value because the coroutine outlives the call that starts it.
Task<bool> StoreItemView::FetchAvatars(std::vector<std::string> ids, Latest::Run run) {
  const CustomizationManager::Options options =
      co_await CustomizationManager::Instance()->FetchOptionsAsync(ids);
  // Comes before the loading screen is hidden: an outdated run must not hide the one that a newer
  // run is waiting behind.
  if (!run.IsCurrent()) co_return false;
  // Hidden before the options are tested, so that a failed fetch doesn't leave it showing.
  loadingScreen.Try(&LoadingScreenController::Hide);
  if (!options) co_return false;

  const auto avatars = options->GetList<AvatarCustomizationDefinition>(ids);
  avatarViews.Resize(int(avatars.size()), [&](const Ref<ProfileAvatar>& view, int i) {
    view.Show();
    view->Initialize(avatars[size_t(i)]);
    // Reused views would otherwise open the popups of earlier avatars as well.
    view->OnClick.Clear();
    // The handler holds its own copy of the list, since the local one ends with the coroutine.
    view->OnClick.Add(this, [avatars, i] {
      PopupManager::Instance()->InstantiateAvatarDetailPopup({avatars[size_t(i)], avatars});
    });
  });
  co_return true;
}

void StoreItemView::SetCurrencyInfo(int gems, int coins) {
  std::string title, description;
  const auto addLine = [&](int amount, const char* nameTerm, const char* descriptionTerm) {
    if (amount <= 0) return;
    // Chosen before the title grows, so that title and description break alike. With 500 coins and
    // 20 gems both get two lines, coins first; with gems alone neither starts with a break.
    const char* lineBreak = title.empty() ? "" : "\n";
    title += lineBreak + Format("{0:N0} {1}", amount, TermLookup::Get(nameTerm));
    description += lineBreak + TermLookup::Get(descriptionTerm, amount);
  };
  addLine(coins, "Game/Coins", "Store/RECEIVE_COINS");
  addLine(gems, "Game/Gems", "Store/RECEIVE_GEMS");
  ShowOptionalText(currencyTitle, title);
  ShowOptionalText(currencyDescription, description);
  // The title stays empty when both amounts are 0 or less, which hides the whole block.
  currencyRoot.Show(!title.empty());
}
}  // namespace Corvid
