/*
 * Answers questions about a promised bundle: what it holds, which type stands for it, when it ends
 * and how many are left. The getters turn missing data and absent lists into zeros and empty
 * collections, and the counts and types build on them. The constructor stores the data first and
 * then picks the definitions that match its packs; expiry and stock go by those definitions alone.
 */
#include "app/rewards/Redeemable.h"

#include <algorithm>

#include "app/core/log/AppLog.h"
#include "app/core/utilities/AddCounts.h"
#include "app/profile/customization/CustomizationOptions.h"
#include "app/rewards/RedemptionResponse.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
RECORD(RedeemableData, FIELD(XP, "xp"), FIELD(Gems, "gems"), FIELD(Coins, "coins"), FIELD(Packs, "packs"),
       FIELD(Collectibles, "collectibles"), FIELD(Tickets, "tickets"),
       FIELD(ProfileTagsAdded, "profile_tags_added"), FIELD(ProfileTagsRemoved, "profile_tags_removed"),
       FIELD(CustomizationUnlocks, "customization_unlocks"), FIELD(TrophyDefinitionIDs, "trophies"))

Redeemable::Redeemable(std::optional<RedeemableData> redeemableData,
                       const std::optional<PackDefinitionsById>& packDefinitions)
    : Data(std::move(redeemableData)) {
  if (packDefinitions) PackDefinitions = CreatePackDefinitions(*packDefinitions);
}

// Walks the bundle's packs through GetPacks, so Data has to be filled before this is called. A
// pack without a definition is logged and left out, which means that PackDefinitions can be
// smaller than the list of packs.
PackDefinitionsById Redeemable::CreatePackDefinitions(const PackDefinitionsById& packDefinitions) const {
  PackDefinitionsById named;
  for (const auto& [id, count] : GetPacks()) {
    if (const auto found = packDefinitions.find(id); found != packDefinitions.end())
      named.insert(*found);
    else
      AppLog::LogWarning(Format("Could not find pack definition for {0}", id));
  }
  return named;
}

CountsById Redeemable::GetPacks() const {
  return Data ? Data->Packs : CountsById();
}

CountsById Redeemable::GetCollectibles() const {
  return Data && Data->Collectibles ? *Data->Collectibles : CountsById();
}

std::vector<std::string> Redeemable::GetTrophies() const {
  return Data && Data->TrophyDefinitionIDs ? *Data->TrophyDefinitionIDs : std::vector<std::string>();
}

std::vector<std::string> Redeemable::UnlockedCustomizationIdsOfType(const std::string& type) const {
  // HasCustomizations comes first because it also proves that both optionals hold a value before
  // they are read.
  if (!HasCustomizations() || !Data->CustomizationUnlocks->contains(type)) return {};
  return Data->CustomizationUnlocks->at(type);
}

bool Redeemable::HasCustomizations() const {
  return Data && Data->CustomizationUnlocks &&
         RedemptionResponseData::ValidateCustomizationUnlocks(*Data->CustomizationUnlocks);
}

int Redeemable::GetPackCount() const {
  return SumOfCounts(GetPacks());
}

std::string Redeemable::GetPackTitle(const std::string& packId) const {
  // Data is read unchecked here. An id among the definitions is also among the packs, since the
  // constructor keeps no others, so both lookups succeed for it as long as neither field has been
  // changed since.
  const int count = Data->Packs.at(packId);
  const std::string& title = PackDefinitions.at(packId).Title;
  return count < 2 ? title : Format("{0} (x{1})", title, count);
}

int Redeemable::GetNumUniqueItems() const {
  // The two flags add 0 or 1 whatever the amount: 500 coins and three copies of one pack make 2.
  // Of the customizations, avatars alone are counted.
  return HasGems() + HasCoins() +
         int(GetPacks().size() + GetCollectibles().size() + GetTrophies().size() +
             UnlockedCustomizationIdsOfType(CustomizationOptions::TYPE_AVATAR).size());
}

RedeemableType Redeemable::GetCurrentRedeemableType() const {
  // Past this line at most one counted item is left, so the order of the checks matters just for
  // what isn't counted: coins with an unlock other than an avatar are still Coins.
  if (GetNumUniqueItems() >= 2) return RedeemableType::Mixed;
  if (HasCoins()) return RedeemableType::Coins;
  if (HasCollectibles()) return RedeemableType::Collectible;
  if (HasGems()) return RedeemableType::Gems;
  if (HasPacks()) return RedeemableType::Pack;
  if (HasTrophies()) return RedeemableType::Trophy;
  if (HasCustomizations()) return RedeemableType::Customization;
  // Reached by an empty bundle, and by one that holds nothing but experience, tickets or tags.
  AppLog::LogError("BAD REDEEMABLE!");
  return RedeemableType::Mixed;
}

// Coins and gems give their amount and packs their copies, so one kind of pack held three times
// gives 3. An empty bundle gives -1 too, since its type is Mixed.
int Redeemable::GetQuantityOfSingleRedeemable() const {
  switch (GetCurrentRedeemableType()) {
    case RedeemableType::Mixed:
      return -1;
    case RedeemableType::Coins:
      return GetCoins();
    case RedeemableType::Gems:
      return GetGems();
    case RedeemableType::Pack:
      return GetPackCount();
    default:
      return GetNumUniqueItems();
  }
}

std::string Redeemable::GetAnalyticsType() const {
  return EnumName(GetCurrentRedeemableType());
}

bool Redeemable::DoesExpire() const {
  return std::ranges::any_of(PackDefinitions, [](const auto& entry) { return entry.second.DoesExpire(); });
}

bool Redeemable::IsExpired() const {
  const std::optional<DateTime> end = GetExpirationDate();
  // A bundle without an end date never expires, and one with a date has expired from that very
  // moment on.
  return end && *end <= UtcNow();
}

std::optional<DateTime> Redeemable::GetExpirationDate() const {
  std::optional<DateTime> earliest;
  for (const auto& [id, pack] : PackDefinitions)
    if (const std::optional<DateTime> end = pack.GetExpirationDate())
      earliest = std::min(*end, earliest.value_or(*end));
  return earliest;
}

int Redeemable::GetRemainingCount() const {
  std::optional<int> fewest;
  for (const auto& [id, pack] : PackDefinitions) {
    // Held at 0 when more were sold than the maximum: 12 sold of 10 leaves 0, not -2, which
    // ShowCount would take for a hidden count.
    const int left = std::max(0, pack.MaxPurchaseCount - pack.SoldCount);
    if (pack.ShowCount) fewest = std::min(left, fewest.value_or(left));
  }
  return fewest.value_or(-1);
}

namespace {
// Two lists hold the same in any order. A list that is absent differs from one that is empty.
bool HoldTheSame(int a, int b) {
  return a == b;
}
bool HoldTheSame(const std::vector<std::string>& a, const std::vector<std::string>& b) {
  // Repeats count as well: a, a, b differs from a, b, b.
  return std::ranges::is_permutation(a, b);
}
// The overloads for numbers and lists have to stand above the templates. Argument-dependent lookup
// doesn't search this namespace for int or standard types, so a template finds just those declared
// before it.
template <class Value>
bool HoldTheSame(const OrderedMap<std::string, Value>& a, const OrderedMap<std::string, Value>& b) {
  // Keys are unique, so with equal sizes it is enough to look up the entries of one map in the
  // other.
  return a.size() == b.size() && std::ranges::all_of(a, [&](const auto& entry) {
           return b.contains(entry.first) && HoldTheSame(entry.second, b.at(entry.first));
         });
}
template <class T>
bool HoldTheSame(const std::optional<T>& a, const std::optional<T>& b) {
  return a && b ? HoldTheSame(*a, *b) : !a && !b;
}
}  // namespace

bool Redeemable::Equals(const Redeemable& other) const {
  // A bundle without data compares like one with zero amounts and absent lists.
  const RedeemableData a = Data.value_or(RedeemableData()), b = other.Data.value_or(RedeemableData());
  return a.Gems == b.Gems && a.Coins == b.Coins && HoldTheSame(a.Packs, b.Packs) &&
         HoldTheSame(a.Collectibles, b.Collectibles) &&
         HoldTheSame(a.CustomizationUnlocks, b.CustomizationUnlocks) &&
         HoldTheSame(a.TrophyDefinitionIDs, b.TrophyDefinitionIDs);
}
}  // namespace Corvid
