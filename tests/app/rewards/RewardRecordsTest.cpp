// What bundles, packs and the tracker of new cards make of their records.
#include "app/collectibles/models/CollectibleModel.h"
#include "app/rewards/NewCollectibleTracker.h"
#include "app/rewards/Redeemable.h"
#include "engine/base/records/Record.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
// Checks the rules that bundles, pack definitions and the tracker of new cards apply to their
// records, with no screen involved. Most tests are tables of JSON texts, which Bundle and Pack
// turn into the objects under test. Pack definitions are handed over together with the bundle,
// because its limits and expiry are worked out from them.
class RewardRecordsTest : public AppTest {
 protected:
  static Redeemable Bundle(const char* json, const std::optional<PackDefinitionsById>& packs = {}) {
    return Redeemable(ReadJson<RedeemableData>(json), packs);
  }
  // A text that can't be read throws here, so a mistake in a test record doesn't pass for an empty
  // pack.
  static PackDefinitionModel Pack(const char* json) { return ReadJson<PackDefinitionModel>(json).value(); }
};

TEST_F(RewardRecordsTest, ABundleHasATypeAndAQuantity) {
  AllowErrors("BAD REDEEMABLE!");
  // The quantity counts copies only for currencies and packs: three packs give 3, three copies of
  // one card give 1. XP beside coins doesn't make a bundle mixed. A title alone is a customization
  // of quantity 0, and bundles without one clear type give -1.
  const std::tuple<const char*, const char*, int> cases[] = {
      {R"({"coins": 100, "xp": 5})", "Coins", 100},
      {R"({"gems": 7})", "Gems", 7},
      {R"({"packs": {"a": 3}})", "Pack", 3},
      {R"({"collectibles": {"a": 3}})", "Collectible", 1},
      {R"({"trophies": ["a"]})", "Trophy", 1},
      {R"({"customization_unlocks": {"avatar": ["a"]}})", "Customization", 1},
      {R"({"customization_unlocks": {"user_title1": ["a"]}})", "Customization", 0},
      {R"({"coins": 1, "packs": {"a": 1}})", "Mixed", -1},
      {R"({"xp": 5, "customization_unlocks": {"avatar": []}})", "Mixed", -1}};
  for (const auto& [json, type, quantity] : cases) {
    EXPECT_EQ(Bundle(json).GetAnalyticsType(), type) << json;
    EXPECT_EQ(Bundle(json).GetQuantityOfSingleRedeemable(), quantity) << json;
  }
  // Two rows are Mixed and each is asked two questions, so 2 lines mean that not every question
  // logs.
  EXPECT_EQ(CountLogged("BAD REDEEMABLE!"), 2);
}

TEST_F(RewardRecordsTest, BundlesAreEqualInAnyOrder) {
  // XP is left out of the comparison, and empty packs equal absent ones, but an empty collectibles
  // map differs from none. In the last row each "a" of the first has a match in the second, so
  // looking one way only would wrongly find them equal.
  const std::tuple<const char*, const char*, bool> cases[] = {
      {R"({"coins": 1, "xp": 2})", R"({"coins": 1, "packs": {}})", true},
      {R"({"packs": {"a": 1, "b": 2}})", R"({"packs": {"b": 2, "a": 1}})", true},
      {R"({"customization_unlocks": {"avatar": ["a", "b"]}})",
       R"({"customization_unlocks": {"avatar": ["b", "a"]}})", true},
      {R"({"packs": {"a": 1}})", R"({"packs": {"a": 2}})", false},
      {"{}", R"({"collectibles": {}})", false},
      {R"({"trophies": ["a", "a"]})", R"({"trophies": ["a", "b"]})", false}};
  for (const auto& [one, other, isEqual] : cases)
    EXPECT_EQ(Bundle(one).Equals(Bundle(other)), isEqual) << one;
}

TEST_F(RewardRecordsTest, TheStrictestOfItsOwnPacksCounts) {
  // "few" has 5 - 2 = 3 left and expires far ahead, "gone" is oversold and expired, and "plain"
  // sets no limits.
  const PackDefinitionsById packs{
      {"few",
       Pack(
           R"({"show_count": true, "max_purchase_count": 5, "sold_count": 2, "expires_at": "2999-01-01T00:00:00Z"})")},
      {"gone",
       Pack(
           R"({"show_count": true, "max_purchase_count": 5, "sold_count": 9, "expires_at": "2020-01-01T00:00:00Z"})")},
      {"plain", Pack("{}")}};
  const Redeemable few = Bundle(R"({"packs": {"plain": 1, "few": 1, "unknown": 1}})", packs);
  // The line is logged while the bundle is built, before any question is put to it. The unknown
  // pack is then passed over and doesn't spoil the count of 3.
  EXPECT_EQ(CountLogged("Could not find pack definition for unknown"), 1);
  EXPECT_EQ(few.GetRemainingCount(), 3);
  EXPECT_TRUE(few.DoesExpire() && !few.IsExpired() && !few.IsSoldOut());
  const Redeemable gone = Bundle(R"({"packs": {"few": 1, "gone": 1}})", packs);
  // One expired or sold out pack is enough to close the whole bundle, although "few" is still
  // open.
  EXPECT_TRUE(gone.IsExpired() && gone.IsSoldOut());
  // The definitions of "few" and "gone" are handed over too, but they don't count, as the bundle
  // doesn't contain them.
  const Redeemable plain = Bundle(R"({"packs": {"plain": 1}})", packs);
  EXPECT_FALSE(plain.DoesExpire() || plain.ShowCount() || plain.IsSoldOut());

  // The range comes from the smallest and the largest count, so the order 3, 5, 4 doesn't matter.
  EXPECT_EQ(Pack(R"({"card_count_odds": [{"count": 3}, {"count": 5}, {"count": 4}]})").GetCardCountDisplay(),
            "Cards per pack: 3 to 5");
  // A fixed count wins over the odds, which would have given 3.
  EXPECT_EQ(Pack(R"({"card_count_type": "fixed", "card_count": 10, "card_count_odds": [{"count": 3}]})")
                .GetCardCountDisplay(),
            "Cards per pack: 10");
}

TEST_F(RewardRecordsTest, ACardIsNewOnceWhenAllItsCopiesCameWithTheGrant) {
  const auto card = [](const char* id, int owned) {
    const auto record = std::make_shared<UnopenableCollectibleDefinitionDTO>();
    record->Id = id;
    record->OwnedCount = owned;
    return std::make_shared<CollectibleModel>(record, "");
  };
  NewCollectibleTracker tracker;
  // Each call brings one copy, so copies must be added up over the calls. After both, "twice" came
  // 2 times with 2 owned and is new; "old" came 2 times with 3 owned, so one copy was there
  // before.
  tracker.Add({card("twice", 2), card("old", 3)});
  tracker.Add({card("twice", 2), card("old", 3)});
  EXPECT_FALSE(tracker.IsNew("old"));
  // ClearNew tells whether there was something to clear, so it is true only the first time.
  EXPECT_TRUE(tracker.ClearNew("twice"));
  EXPECT_FALSE(tracker.IsNew("twice") || tracker.ClearNew("twice"));
}
}  // namespace
}  // namespace Corvid
