// Books: every change of a balance or of what somebody owns. Services make them through their Call:
//
//   call.Pay({.Gems = 120}, "item/" + id, NOT_ENOUGH_GEMS);
//   const json::object grant = call.Give(item.at("redeemable").as_object(), "item/" + id);
//
// The books know balances, cards and tags, and keep the sums over them. Other rewards join as a RewardKind.
#pragma once
#include <functional>

#include "sandbox/Call.h"
#include "sandbox/Joined.h"

namespace Sandbox {

// What a bundle holds under a key, and how that is given to the call's profile:
//   const RewardKind PACK_REWARDS{"packs", GivePacks};
struct RewardKind : Joined<RewardKind> {
  // Gives the reward, and adds to the grant what the app is to know of it.
  using Giver = std::function<void(Call&, const json::value& reward, json::object& grant)>;

  RewardKind(std::string_view key, Giver give) : Key(key), Give(std::move(give)) {}

  const std::string Key;
  const Giver Give;
};

// Reads an amount in a bundle or a request. Anything but a whole number from 0 on is refused.
int AmountOf(const json::value& amount);
// Lists these copies as a grant does, each with its card as the call's profile has it now.
json::array CardInstances(Call& call, const std::vector<std::string>& cardIds);

}  // namespace Sandbox
