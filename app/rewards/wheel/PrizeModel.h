// PrizeModel: sorts the prizes of a wheel by how they are shown.
#pragma once
#include "app/Corvid.h"
#include "app/rewards/wheel/ArcadeData.h"
#include "engine/base/records/Enum.h"

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(PrizeType, Gems, Coins, Packs, Tickets, Customization, Multiple, Cards)

class PrizeModel {
 public:
  explicit PrizeModel(std::vector<PrizeData> prizes = {}) : prizes(std::move(prizes)) {}

  int GetPrizeCount() const { return int(prizes.size()); }
  const PrizeData& GetPrizeAt(int index) const { return prizes.at(size_t(index)); }
  bool IsClaimed(int index) const { return GetPrizeAt(index).Claimed; }

  PrizeType GetPrizeTypeInSlot(int index) const;
  // How many things the prize consists of. An amount of a currency counts as one.
  int CountItems(int index) const;
  // Empty unless the prize unlocks a single avatar, or grants a single card.
  std::string GetSingleAvatarFromIndex(int index) const;
  std::string GetSingleCard(int index) const;

 private:
  std::vector<PrizeData> prizes;
};
}  // namespace Corvid
