// Cards and sets as models over the server's records, without a server.
#include <climits>
#include <gmock/gmock.h>

#include "app/collectibles/binder/BinderSettingsDTO.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/models/AffiliationModel.h"
#include "app/collectibles/models/CardCounts.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/models/ScoreModel.h"
#include "app/collectibles/sets/SetModel.h"
#include "app/collectibles/sets/VariantProgressModel.h"
#include "app/core/config/URLs.h"
#include "engine/base/Allowance.h"
#include "engine/base/records/Record.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
using testing::ElementsAre;

// Feeds handwritten JSON through the record readers into cards, sets and counts and checks what
// they answer, above all where fields are absent, unknown, malformed or too large. Load hands a
// context to the CollectibleManager, and a card keeps ids that it looks up there when asked, so
// tests that need parallels, teams or templates call Load first. The context below tells rules
// apart: parallel "z" stands before "a", so order by position differs from order by id, and two
// affiliations share one external key.
constexpr char CONTEXT[] =
    R"({"binder_settings": {"binder_sorts": {"new": {"SORT_LABEL": {"EN": "Newest"}}}}, "context": {
  "parallels": [{"id": "z", "name": "Core", "color": 255}, {"id": "a", "name": "Gold"}],
  "affiliations": [{"id": "t1", "name": "Gulls", "image": "gulls & co", "league_id": "l", "external_key": "x"},
                   {"id": "t2", "name": "Hares", "external_key": "x"}],
  "leagues": [{"id": "l", "short_name": "salt"}],
  "designations": [{"id": "d", "abbr": "LW", "primary_image": "wing"}],
  "templates": [{"id": "front", "key": 7}]}})";

class CollectibleModelsTest : public AppTest {
 protected:
  // False means the context was refused, and whatever an earlier call loaded then stays in force.
  static bool Load(std::string_view context) {
    return CollectibleManager::Create()->InitializeBinderSettings(
        ReadJson<BinderContextData>(context).value());
  }
  static std::shared_ptr<CollectibleModel> Card(std::string_view record) {
    return std::make_shared<CollectibleModel>(
        std::make_shared<UnopenableCollectibleDefinitionDTO>(
            ReadJson<UnopenableCollectibleDefinitionDTO>(record).value()),
        "");
  }
};

TEST_F(CollectibleModelsTest, ViewsGetTheirValuesByKey) {
  ASSERT_TRUE(Load(CONTEXT));
  const auto full =
      Card(R"({"id": "c", "primary_name": "Émile", "secondary_name": "Bee", "image": "pic", "video": "0",
    "parallel_id": "z", "affiliation_id": "t1", "designation_id": "d", "calculated_boost": 1.5,
    "scores": {"points": 10}, "options": {"details": {"english": "Plays wing."},
      "customizations": [{"customization_name": "border_template_key", "customization_value": "magma"}]}})");
  // Nearly empty on purpose: its parallel id is in no context, and it has no scores, image or
  // options, so each key shows its fallback.
  const auto bare = Card(R"({"secondary_name": "Bee", "parallel_id": "unknown"})");
  const std::optional<std::string> none;
  using enum CollectibleProperty;
  // Columns are the key, the answer of the full card and that of the bare one. Season points carry
  // the boost, 10 * 1.5 = 15, and the colour 255 becomes "#0000ff". Initials are cut by character,
  // not by byte, since "É" takes two bytes in UTF-8. A video of "0" counts as no video.
  const std::tuple<CollectibleProperty, std::optional<std::string>, std::optional<std::string>> cases[] = {
      {Name_Full, "Émile Bee", "Bee"},
      {Name_Initials, "ÉB", "B"},
      {Bio, "Plays wing.", none},
      {BorderKey, "magma", ""},
      {Parallel_Color, "#0000ff", none},
      {Image_BackSmall, URLs::GetEntityImageUrl() + "pic_head_b.jpg",
       URLs::GetEntityImageUrl() + "_head_b.jpg"},
      {Video, none, none},
      {Team_ImageSmall_OverLight, URLs::GetTeamImageUrl() + "logo-color-lightbg-small-gulls%20%26%20co.png",
       none},
      {League_Image, URLs::GetLeagueImageUrl() + "logo-color-salt.png", none},
      {Designation_ImagePrimary, URLs::GetDesignationImageUrl() + "primary/wing.png", none},
      {Designation_ImageSecondary, none, none},
      {Scoring_Boost_Formatted, "1.5", "0.0"},
      {Scoring_SeasonPoints_Signed, "+15", "+0"},
      {Heat_Index, "", none},
  };
  // Keeps "no value" apart from an empty text, which ToText alone would not show; Heat_Index
  // differs between the two cards in just this.
  const auto text = [](const PropertyValue& value) {
    return value.IsNone() ? std::nullopt : std::optional(value.ToText());
  };
  for (const auto& [key, ofFull, ofBare] : cases) {
    EXPECT_EQ(text(full->GetProperyFieldValue(key)), ofFull) << EnumName(key);
    EXPECT_EQ(text(bare->GetProperyFieldValue(key)), ofBare) << EnumName(key);
  }
  // The boost shows at least one decimal but does not round a second one away.
  EXPECT_EQ(Card(R"({"calculated_boost": 2})")->GetCalculatedBoostFormatted(), "2.0");
  EXPECT_EQ(Card(R"({"calculated_boost": 1.25})")->GetCalculatedBoostFormatted(), "1.25");
}

TEST_F(CollectibleModelsTest, ACardFollowsTheStoresContext) {
  const auto card = Card(R"({"parallel_id": "a", "primary_template_id": "front"})");
  // The card is built before any context is loaded, so the lookup finds nothing; the same card
  // finds its parallel after Load because it asks the store anew.
  EXPECT_FALSE(card->GetParallel());

  ASSERT_TRUE(Load(CONTEXT));
  const auto store = CollectibleManager::Instance();
  EXPECT_EQ(card->GetParallel()->GetSortIndex(), 1);
  EXPECT_EQ(card->GetPrimaryTemplateId(), "7");
  // Both affiliations carry the key "x", and the one listed first wins.
  EXPECT_EQ(store->GetAffiliationByExternalKey("x")->GetName(), "Gulls");
  EXPECT_EQ(store->GetSortData("new")->Label.English, "Newest");

  // Without binder_settings the load is refused, and the card still sees the old parallel.
  EXPECT_FALSE(Load(R"({"context": {}})"));
  EXPECT_EQ(card->GetParallel()->GetName(), "Gold");

  // Empty binder_settings are enough to be accepted. The new context replaces the old one whole:
  // it lists no templates, so the template id falls back to an empty text.
  ASSERT_TRUE(Load(R"({"binder_settings": {}, "context": {"parallels": [{"id": "a", "name": "Frost"}]}})"));
  EXPECT_EQ(card->GetParallel()->GetName(), "Frost");
  EXPECT_EQ(card->GetPrimaryTemplateId(), "");
}

TEST_F(CollectibleModelsTest, EqualGamesAreKeptOnceAndReadWhenAskedFor) {
  constexpr char RECORD[] = R"({"calculated_boost": 2, "scores": {"games": [
    {"game_key": "g", "game_points": 4.5, "stats": {"player": {"steal": 3, "goal": 1}}}]}})";
  auto first = Card(RECORD);
  const auto second = Card(RECORD);
  // Compares addresses, not contents: two records with equal games must share one stored text.
  EXPECT_TRUE(first->GetDto().ScoreDto->Games.Text.Get().data() ==
              second->GetDto().ScoreDto->Games.Text.Get().data());
  // Dropping one owner must not take the shared text from the other, which parses it below.
  first.reset();

  const auto games = second->GetScores()->GetGameModels();
  ASSERT_EQ(games.size(), 1u);
  // The game's points are multiplied by the card's boost: 4.5 * 2 = 9.
  EXPECT_EQ(games[0]->GetCalculatedPoints(), 9);
  // Stats keep the order of the JSON; sorted by name, "goal" would come first.
  EXPECT_EQ(games[0]->GetStats().at("player")->front().first, "steal");
  EXPECT_TRUE(Card(R"({"scores": {"games": "none"}})")->GetScores()->GetGameModels().empty());
  // Forty nested arrays under an unknown field must be skipped without losing the game that holds
  // them.
  const std::string deep = std::string(40, '[') + std::string(40, ']');
  const auto nested = Card(R"({"scores": {"games": [{"unknown": )" + deep + "}]}}");
  EXPECT_EQ(nested->GetScores()->GetGameModels().size(), 1u);
}

// Raises the allowance one byte at a time, so that the allocation that fails moves through the
// construction. Only std::bad_alloc is caught; anything else that escapes fails the test.
TEST(SharedText, MemoryMayRunOutAtAnyMoment) {
  for (int bytes = 0; bytes < 400; ++bytes) {
    const Allowance allowance(bytes);
    try {
      SharedText("a text that is too long to be kept without memory of its own");
    } catch (const std::bad_alloc&) {
    }
  }
}

TEST_F(CollectibleModelsTest, AwardsComeFirstAndUnknownParallelsLast) {
  ASSERT_TRUE(Load(CONTEXT));
  // Listed in exactly the reverse of the expected order. The award has the later parallel "a" and
  // still leads; "z" then precedes "a" by its position in the context.
  CollectibleModels cards{Card(R"({"id": "unknown", "parallel_id": "?"})"),
                          Card(R"({"id": "gold", "parallel_id": "a"})"),
                          Card(R"({"id": "core", "parallel_id": "z"})"),
                          Card(R"({"id": "award", "parallel_id": "a", "options": {"is_award": true}})")};
  std::ranges::sort(cards, CollectibleModel::ComparerByParallelAwardsFirst());
  CardCounts counts;
  for (const auto& card : cards) counts.Add(card);
  EXPECT_THAT(counts.GetIds(), ElementsAre("award", "core", "gold", "unknown"));
}

TEST_F(CollectibleModelsTest, CardsAreCountedByTheirIds) {
  CardCounts counts;
  counts.Add(Card(R"({"id": "a"})"), 2);
  counts.Add(Card(R"({"id": "b"})"));
  counts.Add(Card(R"({"id": "a"})"));
  // The copy must not follow later changes: it keeps 2 + 1 + 1 = 4 after "b" is taken away.
  const CardCounts before = counts;
  counts.Add(Card(R"({"id": "b"})"), -1);
  // A count that falls to zero removes the id as well.
  EXPECT_THAT(counts.GetIds(), ElementsAre("a"));
  EXPECT_EQ(counts.CountOf("a"), 3);
  EXPECT_EQ(before.GetTotal(), 4);

  // "a" already stands at 3, so adding INT_MAX would overflow; the total stops at INT_MAX instead.
  // Flatten must stay bounded too, rather than grow with such a count.
  for (const char* card : {R"({"id": "a"})", R"({"id": "b"})"}) counts.Add(Card(card), INT_MAX);
  EXPECT_EQ(counts.GetTotal(), INT_MAX);
  EXPECT_LT(counts.Flatten().size(), 10'000u);
}

TEST_F(CollectibleModelsTest, SetsReadTheirStatusAndDatesAndSumTheirProgress) {
  AllowErrors();
  const SetModel set(
      ReadJson<SetData>(R"({"publish_status": "Published", "modified_at": "2026-01-31T18:30:00+02:00",
    "created_at": "soon", "waves": [{"id": "w", "publish_status": "coming_soon"}]})")
          .value());
  // Status names are matched by case, so "Published" is logged and becomes error, yet the set
  // still counts as released.
  EXPECT_EQ(set.publishStatus, PublishStatus::error);
  EXPECT_EQ(CountLogged("Invalid Availability found during construction of SetModel: Published"), 1);
  // 18:30 at an offset of +02:00 is 16:30 in UTC. A date that cannot be read, such as "soon",
  // becomes the least DateTime.
  EXPECT_EQ(set.lastModified, DateTime::Of(2026, 1, 31, 16, 30));
  EXPECT_EQ(set.creationDate, DateTime::Least());
  EXPECT_TRUE(set.IsReleased());
  EXPECT_FALSE(set.FindWave("w")->IsReleased());

  VariantData variant{{.publish_status = "published"}};
  variant.total_collectibles = 10;
  variant.owned_collectibles = 4;
  const WaveModelData wave({}, {VariantModel(variant), VariantModel(variant)}, true);
  EXPECT_EQ(std::pair(wave.CurrentCount, wave.TotalCount), std::pair(8, 20));
  // Two variants of INT_MAX each would overflow a plain sum, so the total is held at INT_MAX.
  variant.total_collectibles = INT_MAX;
  EXPECT_EQ(WaveModelData({}, {VariantModel(variant), VariantModel(variant)}, true).TotalCount, INT_MAX);
}

TEST_F(CollectibleModelsTest, ProgressIsNamedWithoutAWaveThatHasNoName) {
  const auto name = [](std::string wave) {
    return VariantProgressModel({.SetName = "Night", .WaveName = std::move(wave), .VariantName = "Jade"}, 0)
        .GetProperyFieldValue(VariantProgressProperty::Name_SetWaveVariant)
        .ToText();
  };
  EXPECT_EQ(name("Early"), "Night - Early - Jade");
  // An empty wave name takes its separator along, leaving no doubled dash.
  EXPECT_EQ(name(""), "Night - Jade");
}
}  // namespace
}  // namespace Corvid
