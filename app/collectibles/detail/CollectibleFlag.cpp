/*
 * Carries a change of one flag to the server and brings the card in line with the answer. RulesOf
 * holds what differs between the flags, so ChangeFlag is written once for all of them. A request
 * that fails leaves an entry in HeldFlags, which asks again through ShowAsHeld. Both ways end in
 * SetFlag, which changes the card, tells the app and may start a second change for the trade list.
 */
#include "app/collectibles/detail/CollectibleFlag.h"

#include "app/collectibles/binder/CollectibleEvents.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/text/TermLookup.h"
#include "app/net/OldAnswers.h"
#include "app/net/Owed.h"
#include "app/profile/ProfileManager.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/base/Singleton.h"

namespace Corvid {
namespace {
struct FlagRules {
  bool (CollectibleModel::*Get)() const;
  void (CollectibleModel::*Set)(bool);
  CollectibleManager::Preferences (CollectibleManager::*Send)(CollectiblePreferenceRequestData);
  void (*Tell)(const CollectiblePropertyUpdatedModel&);
  const char *LimitTitle = nullptr, *LimitMessage = nullptr;  // none: the user isn't told of a limit
};

// Each flag has its own event type; the template gives them all one function signature, which fits
// FlagRules::Tell.
template <class TEvent>
void Announce(const CollectiblePropertyUpdatedModel& change) {
  GlobalEventDispatcher::Dispatch(TEvent{{change}});
}

const FlagRules& RulesOf(CollectibleFlag flag) {
  using Card = CollectibleModel;
  using Store = CollectibleManager;
  // The rows must stand in the order of the CollectibleFlag enum, whose number is the index:
  // TradeList is 3 and takes the fourth row. A new flag needs a row here, or the index runs past
  // the end.
  static const FlagRules RULES[] = {
      {&Card::IsFavorited, &Card::SetFavorited, &Store::SetFavoritePreferences,
       Announce<CollectiblePropertyFavoriteUpdatedEvent>, "Cards/FAVORITES_MAX_TITLE",
       "Cards/FAVORITES_MAX_MESSAGE"},
      {&Card::IsLocked, &Card::SetLocked, &Store::SetLockedPreferences,
       Announce<CollectiblePropertyLockedUpdatedEvent>, "Cards/No Lock Card", "Cards/Maximum Cards Locked"},
      {&Card::IsWishListed, &Card::SetWishListed, &Store::SetWishListPreferences,
       Announce<CollectiblePropertyWishlistUpdatedEvent>, "Cards/WishListMaxTitle",
       "Cards/WishListMaxMessage"},
      {&Card::IsTradeListed, &Card::SetTradeListed, &Store::SetTradeListPreferences,
       Announce<CollectiblePropertyTradelistUpdatedEvent>, "Cards/TradeListMaxTitle",
       "Cards/TradeListMaxMessage"},
      {&Card::IsFlagged, &Card::SetFlagged, &Store::SetFlaggedPreferences,
       Announce<CollectiblePropertyFlaggedUpdatedEvent>}};
  return RULES[int(flag)];
}

// What the server holds after changes that failed, as far as was heard. It outlives the screen, since lists
// show flags too.
struct HeldFlags : Singleton<HeldFlags> {
  // The flag is part of the key, so a card's lock and its favorite mark can be owed side by side.
  std::map<std::pair<std::string, CollectibleFlag>, Owed> Missing;  // by card id
};
}  // namespace

bool HasFlag(const CollectibleModel& card, CollectibleFlag flag) {
  return (card.*RulesOf(flag).Get)();
}

// None when that couldn't be learnt.
static Task<std::optional<bool>> HasFlagOnServer(std::string cardId, CollectibleFlag flag) {
  // The id is taken by value and the list is a named local, so both live in the coroutine while
  // the request is on the way.
  const std::vector<std::string> ids{std::move(cardId)};
  const auto found = co_await CollectibleManager::Instance()->GetCollectiblesByIdAndProfileAsync(
      ids, ProfileManager::GetCurrentId());
  if (!found) co_return std::nullopt;
  // An empty list is an answer too, and means the flag isn't set; only a missing answer gives
  // none.
  co_return !found->empty() && HasFlag(*found->front(), flag);
}

static void SetFlag(const std::shared_ptr<CollectibleModel>& card, CollectibleFlag flag, bool on) {
  const FlagRules& rules = RulesOf(flag);
  ((*card).*rules.Set)(on);
  // Told after the card has changed, so a listener that reads the card finds the new value. If the
  // card is now both locked and trade-listed, a second change takes it off the list. When that one
  // arrives here, IsTradeListed is already false, so the chain ends.
  rules.Tell({card, on});
  // A locked card isn't offered for trade.
  if (card->IsLocked() && card->IsTradeListed()) Forget(ChangeFlag(card, CollectibleFlag::TradeList, false));
}

static Task<bool> ShowAsHeld(std::shared_ptr<CollectibleModel> card, CollectibleFlag flag) {
  const OldAnswers old;
  const std::optional<bool> on = co_await HasFlagOnServer(card->GetId(), flag);
  if (!on || old.HaveCome()) co_return false;
  // The app is told only if the card really differs from what the server holds.
  if (*on != HasFlag(*card, flag)) SetFlag(card, flag, *on);
  co_return true;
}

Task<std::optional<int>> ChangeFlag(std::shared_ptr<CollectibleModel> card, CollectibleFlag flag, bool on) {
  const FlagRules rules = RulesOf(flag);
  const std::string user = ProfileManager::GetCurrentId();
  CollectiblePreferenceRequestData request;
  request.CollectibleIdsAndStatus[card->GetId()] = on;
  const auto answer = co_await ((*CollectibleManager::Instance()).*rules.Send)(request).Or(std::nullopt);
  // The user may have changed during the wait; the answer then belongs to someone else, and the
  // card is left alone.
  if (user != ProfileManager::GetCurrentId()) co_return std::nullopt;
  if (!answer) {
    // The lambda copies the shared pointer, which keeps the card alive as long as the server is
    // being asked.
    HeldFlags::Instance()->Missing[{card->GetId(), flag}].KeepFetching(
        [=] { return ShowAsHeld(card, flag); });
    co_return std::nullopt;
  }

  // The count doesn't change when an earlier answer got lost, nor when there is no room, so the card itself
  // must tell which it was.
  const bool isFull = on && answer->CountChanged == 0 && answer->RemainingCount == 0;
  // With CountChanged 1 and RemainingCount 0 the card took the last place; with 0 and 5 it had the
  // flag already. Only 0 and 0 is unclear, and then the server is asked. Taking a flag off never
  // counts as full.
  if (!isFull || (co_await HasFlagOnServer(card->GetId(), flag)).value_or(false)) {
    // Checked again, since asking about the card was another wait.
    if (user != ProfileManager::GetCurrentId()) co_return std::nullopt;
    SetFlag(card, flag, on);
    co_return answer->RemainingCount;
  }
  if (rules.LimitTitle)
    PopupManager::Instance()->Instantiate(TermLookup::Get(rules.LimitMessage, answer->TotalCount),
                                          TermLookup::Get(rules.LimitTitle));
  co_return std::nullopt;
}
}  // namespace Corvid
