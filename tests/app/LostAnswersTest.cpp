// The server has done what it was asked for, and its answer gets lost: the app shows what the server holds.
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/detail/CollectibleFlag.h"
#include "app/profile/social/SocialManager.h"
#include "tests/app/store/StoreTest.h"

namespace Corvid {
namespace {
class LostAnswersTest : public StoreTest {
 protected:
  static bool HasFailed() {
    return Shows("That didn't work") || Shows("No connection") || Shows("No answer");
  }
};

TEST_F(LostAnswersTest, WhatSetsIsShownAsTheServerHoldsIt) {
  AllowErrors();
  Enter("home");
  const auto card = [] {
    return Await(CollectibleManager::Instance()->GetCollectiblesByIdAndProfileAsync({"card-1"}, "profile-1"))
        .value()
        .at(0);
  };
  const auto me = [] { return ProfileManager::GetCurrent(); };
  const struct {
    const char* Call;
    std::function<void()> Do;
    std::function<bool()> IsSet;
  } DEEDS[] = {
      {"users://social/follow", [] { Await(ProfileManager::GetSocial()->Follow("profile-30", true)); },
       [me] { return me()->GetRelation("profile-30").Following; }},
      {"users://profiles/set_online_status",
       [] { Await(ProfileManager::Instance()->SetStatusPreference(ProfileManager::STATUS_AWAY_ALWAYS)); },
       [me] { return me()->GetStatusPreference() == ProfileManager::STATUS_AWAY_ALWAYS; }},
      {"collectibles://collectible_binder/lock",
       [card] { Await(ChangeFlag(card(), CollectibleFlag::Lock, !HasFlag(*card(), CollectibleFlag::Lock))); },
       [card] { return HasFlag(*card(), CollectibleFlag::Lock); }}};
  for (const auto& deed : DEEDS) {
    SCOPED_TRACE(deed.Call);
    const bool before = deed.IsSet();
    Fault(deed.Call, "answer lost");
    deed.Do();
    EXPECT_NE(deed.IsSet(), before);
    Await(ProfileManager::Instance()->RefreshCurrentProfile(false, true, false));
    EXPECT_NE(deed.IsSet(), before) << "the server holds something else";
    EXPECT_FALSE(HasFailed());
  }
}
}  // namespace
}  // namespace Corvid
