// Redeemable: a bundle of rewards that the server promises, such as a store item's contents or a prize. What
// it then gives is a RedemptionResponseData.
#pragma once
#include "app/Corvid.h"
#include "app/profile/customization/CustomizationData.h"
#include "app/rewards/packs/PackModels.h"
#include "engine/base/records/Enum.h"

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(RedeemableType, Mixed, Coins, Collectible, Customization, Gems, Pack, Trophy)

// How many of each thing there are, by the id of its definition.
using CountsById = OrderedMap<std::string, int>;

struct RedeemableData {
  int XP = 0, Gems = 0, Coins = 0, Tickets = 0;
  CountsById Packs;
  std::optional<CountsById> Collectibles;
  std::vector<std::string> ProfileTagsAdded, ProfileTagsRemoved;
  std::optional<CustomizationIds> CustomizationUnlocks;
  std::optional<std::vector<std::string>> TrophyDefinitionIDs;
};

class Redeemable {
 public:
  using RedeemableType = Corvid::RedeemableType;

  // Of the definitions, the reward keeps those that the bundle names.
  explicit Redeemable(std::optional<RedeemableData> redeemableData = {},
                      const std::optional<PackDefinitionsById>& packDefinitions = {});

  std::optional<RedeemableData> Data;  // none: an empty bundle
  PackDefinitionsById PackDefinitions;

  int GetCoins() const { return Data ? Data->Coins : 0; }
  int GetGems() const { return Data ? Data->Gems : 0; }
  int GetXP() const { return Data ? Data->XP : 0; }
  CountsById GetPacks() const;
  CountsById GetCollectibles() const;
  std::vector<std::string> GetTrophies() const;
  std::vector<std::string> UnlockedCustomizationIdsOfType(const std::string& type) const;

  bool HasCoins() const { return GetCoins() > 0; }
  bool HasGems() const { return GetGems() > 0; }
  bool HasXP() const { return GetXP() > 0; }
  bool HasPacks() const { return !GetPacks().empty(); }
  bool HasCollectibles() const { return !GetCollectibles().empty(); }
  bool HasTrophies() const { return !GetTrophies().empty(); }
  bool HasPackDefinitions() const { return !PackDefinitions.empty(); }
  bool HasCustomizations() const;
  bool HasCustomizationOfType(const std::string& type) const {
    return !UnlockedCustomizationIdsOfType(type).empty();
  }

  int GetPackCount() const;
  // Tells the number too: "Opening Night (x3)". The pack has to be one of the definitions.
  std::string GetPackTitle(const std::string& packId) const;
  // Coins, gems, and each kind of pack, card, avatar and trophy count as one.
  int GetNumUniqueItems() const;
  RedeemableType GetCurrentRedeemableType() const;
  // -1 for a mixed bundle.
  int GetQuantityOfSingleRedeemable() const;
  std::string GetAnalyticsType() const;

  // These go by the definitions of the bundle's packs. The strictest counts.
  bool DoesExpire() const;
  bool IsExpired() const;
  std::optional<DateTime> GetExpirationDate() const;
  bool ShowCount() const { return GetRemainingCount() >= 0; }
  bool IsSoldOut() const { return GetRemainingCount() == 0; }
  // -1 when no pack shows its count.
  int GetRemainingCount() const;

  // Whether both hold the same things to be seen, in any order: experience, tickets and tags don't count.
  bool Equals(const Redeemable& other) const;

 private:
  PackDefinitionsById CreatePackDefinitions(const PackDefinitionsById& packDefinitions) const;
};
}  // namespace Corvid
