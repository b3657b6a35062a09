// The sample data: every reference leads somewhere, sums agree with what they add up, counts are as promised.
#include <gmock/gmock.h>

#include "engine/base/Time.h"
#include "sandbox/World.h"
#include "sandbox/contests/Contests.h"
#include "sandbox/contests/Games.h"
#include "sandbox/storage/Documents.h"
#include "sandbox/world/Checklists.h"
#include "sandbox/world/Collectors.h"
#include "sandbox/world/Customizations.h"
#include "sandbox/world/News.h"
#include "sandbox/world/Packs.h"
#include "sandbox/world/Scoring.h"
#include "sandbox/world/SetAwards.h"
#include "sandbox/world/Stores.h"
#include "sandbox/world/Trophies.h"

namespace Sandbox {
namespace {
using testing::ElementsAre;
using testing::IsEmpty;

// Seeds a fresh database and then questions it, mostly in SQL that selects the rows breaking a
// rule, so that an empty answer means success and a failure prints the offenders. Ask returns the
// first column of a query as text, and Each builds on it to read one field from a whole
// collection. The last test goes further: it changes the data as users and time would, seeds a
// second time, and checks what stays and what returns.
class WorldTest : public testing::Test {
 protected:
  // The members below are already built when this body runs: documents works on database and must
  // stay declared after it. The database is in memory, so each test has its own and may damage it.
  WorldTest() { World::Seed(documents); }

  // The first column of all rows.
  template <class... Values>
  std::vector<std::string> Ask(const std::string& sql, const Values&... values) {
    std::vector<std::string> answers;
    for (Rows rows = database.Run(sql, values...); rows.Next();) answers.emplace_back(rows.Text(0));
    return answers;
  }
  // Answers one field of all documents in a collection.
  std::vector<std::string> Each(const Collection& collection, const char* path) {
    // Does not ask for an app, so the documents of tide and summit come together.
    return Ask("SELECT json_extract(document, ?) FROM documents WHERE collection = ?", path, collection.Name);
  }

  Database database{":memory:"};
  Documents documents{database};
};

TEST_F(WorldTest, HangsTogether) {
  const struct {
    const Collection& Of;
    int InTide, InSummit;
  } promised[] = {{CARDS, 4000, 400}, {SETS, 40, 4}, {PROFILES, 300, 300}, {PARALLEL_TIERS, 8, 8}};
  for (const auto& [collection, inTide, inSummit] : promised) {
    EXPECT_EQ(documents.Count(collection, "tide", {}), inTide) << collection.Name;
    EXPECT_EQ(documents.Count(collection, "summit", {}), inSummit) << collection.Name;
  }
  // Counts rows, one for a profile and a card, not copies. The division is by the 300 profiles
  // promised above and drops the remainder; an average from 380 to 420 passes.
  EXPECT_NEAR(std::stoi(Ask("SELECT count(*) / 300 FROM holdings WHERE profile LIKE 'profile-%'")[0]), 400,
              20);

  const struct {
    const Collection& From;
    const char* Path;
    const Collection& To;
  } references[] = {{AFFILIATIONS, "$.league_id", LEAGUES},
                    {CARDS, "$.affiliation_id", AFFILIATIONS},
                    {CARDS, "$.league_id", LEAGUES},
                    {CARDS, "$.designation_id", DESIGNATIONS},
                    {CARDS, "$.parallel_id", PARALLEL_TIERS},
                    {CARDS, "$.primary_template_id", TEMPLATES},
                    {CARDS, "$.secondary_template_id", TEMPLATES},
                    {CARDS, "$.ui_template_id", UI_TEMPLATES},
                    {CARDS, "$.mesh_template_id", MESH_TEMPLATES},
                    {WAVES, "$.set_id", SETS},
                    {VARIANTS, "$.set_id", SETS},
                    {VARIANTS, "$.wave_id", WAVES},
                    {PROFILES, "$.favorite_affiliation_id", AFFILIATIONS},
                    {PROFILES, "$.customization_instance.avatar", CUSTOMIZATION_DEFINITIONS},
                    {PACK_INSTANCES, "$.pack_id", PACK_DEFINITIONS},
                    {PACK_DEFINITIONS, "$.card_ids[0]", CARDS},
                    {STORE_PRODUCTS, "$.category_id", STORE_CATEGORIES},
                    {TROPHY_INSTANCES, "$.profile_id", PROFILES},
                    {CONTESTS, "$.scoring_rubric_id", RUBRICS},
                    {CONTESTS, "$.game_ids[0]", CONTEST_GAMES},
                    {CONTEST_INSTANCES, "$.contest_definition_id", CONTESTS}};
  // The target must belong to the same app, as both apps may use the same ids. A document that
  // lacks the field is reported too, because a comparison with NULL finds no match. Paths ending
  // in [0] check only the first entry of a list.
  for (const auto& [from, path, to] : references)
    EXPECT_THAT(
        Ask("SELECT id FROM documents AS d WHERE collection = ? AND NOT EXISTS (SELECT 1 FROM documents "
            "WHERE collection = ? AND app = d.app AND id = json_extract(d.document, ?))",
            from.Name, to.Name, path),
        IsEmpty())
        << from.Name << ' ' << path;
  EXPECT_THAT(
      Ask("SELECT profile || ' ' || card FROM holdings WHERE profile NOT IN (SELECT id FROM profiles) "
          "OR card NOT IN (SELECT id FROM cards)"),
      IsEmpty());
  // Only collectors who hold something form a group here, and each of them must offer at least one
  // copy for trade.
  EXPECT_THAT(Ask("SELECT profile FROM holdings WHERE profile LIKE 'summit-%' GROUP BY profile "
                  "HAVING sum(tradelisted) = 0"),
              IsEmpty());

  // Each card is listed once, by the variant that it names itself.
  const auto named = Ask(R"(
      SELECT json_array(app, id, json_extract(document, '$.set_meta.set_id', '$.set_meta.wave_id',
                                              '$.set_meta.variant_id'))
      FROM documents WHERE collection = 'cards' ORDER BY 1)");
  // Turns the relation round: one row for each card in a variant's list, in the same form as the
  // rows above. As both are sorted, a card listed twice, not at all or under another variant makes
  // the two differ.
  const auto listed = Ask(R"(
      SELECT json_array(app, value, json_array(set_id, wave_id, variants.id))
      FROM variants, json_each(card_ids) ORDER BY 1)");
  EXPECT_TRUE(named == listed);

  // The full join keeps cards that appear in only one of the tables, and IS NOT treats NULL as a
  // value. So a card with 25 active prints is reported if holdings add up to 24, and also if
  // nobody holds it.
  EXPECT_THAT(Ask("SELECT card FROM (SELECT card, sum(count) AS copies FROM holdings GROUP BY card) "
                  "FULL JOIN prints USING (card) WHERE copies IS NOT active"),
              IsEmpty());
  // Adds up anew what each profile states about itself: its number of copies, and their value by
  // the bonus of each card's parallel within its own app. Three copies with a bonus of 10 would
  // add 30 to the value and 3 to the number.
  EXPECT_THAT(Ask(R"(
      WITH worth AS (SELECT app, id, json_extract(document, '$.collection_value_bonus') AS each
                     FROM documents WHERE collection = 'parallels'),
           owned AS (SELECT profile, sum(count) AS copies, sum(count * each) AS score
                     FROM holdings JOIN cards ON cards.id = card
                     JOIN worth ON worth.app = cards.app AND worth.id = parallel_id GROUP BY profile)
      SELECT id FROM profiles LEFT JOIN owned ON profile = id
      WHERE collectible_instance_count IS NOT copies OR collection_value_total IS NOT score)"),
              IsEmpty());

  // Ends the test at the first card without a picture, whereas the covers below are all checked
  // even after one fails.
  for (const std::string& image : Each(CARDS, "$.image")) ASSERT_TRUE(World::Art().Face(image)) << image;
  const struct {
    const Collection& Of;
    const char* Path;
    CoverKind Kind;
  } covers[] = {{AFFILIATIONS, "$.image", CoverKind::Team},
                {LEAGUES, "$.short_name", CoverKind::League},
                {DESIGNATIONS, "$.primary_image", CoverKind::Designation},
                {SETS, "$.image", CoverKind::Set},
                {PACK_DEFINITIONS, "$.pack_opening_img", CoverKind::Pack},
                {STORE_PRODUCTS, "$.img", CoverKind::Product},
                {TROPHY_DEFINITIONS, "$.image", CoverKind::Trophy}};
  for (const auto& [collection, path, kind] : covers)
    for (const std::string& image : Each(collection, path))
      EXPECT_TRUE(World::Art().Cover(kind, image)) << collection.Name << ' ' << image;
}

TEST_F(WorldTest, MarlowHasWhatThePicturesShow) {
  const json::object marlow = *documents.Get(PROFILES, "tide", "profile-1");
  EXPECT_EQ(marlow.at("user").at("user_name"), World::USER_NAME);
  EXPECT_EQ(marlow.at("data").at("collection_value_total"), 18420);
  // Different cards, not copies. Rows with a count of 0 can exist and must be left out.
  EXPECT_THAT(Ask("SELECT count(*) FROM holdings WHERE profile = 'profile-1' AND count > 0"),
              ElementsAre("1284"));
  // The pictures show how many copies were made of Quill's and Voss's cards.
  EXPECT_THAT(Ask("SELECT active FROM prints WHERE card IN ('card-27', 'card-10') ORDER BY active"),
              ElementsAre("25", "150"));

  const Query latest{.Filter = {{"set_id", "set-1"}}};
  // Find picks the variants and Texts writes them out, with owned_collectibles worked out for the
  // profile bound to :me. The query names no order, so the list below also fixes the one that Find
  // gives by itself.
  const json::value variants = json::parse(
      documents.Texts(VARIANTS, "tide", documents.Find(VARIANTS, "tide", latest).Ids,
                      std::vector<std::string_view>{"owned_collectibles"}, {{":me", "profile-1"}}));
  std::vector<std::string> owned;
  for (const json::value& variant : variants.as_array())
    owned.push_back(json::serialize(variant.at("owned_collectibles")) + '/' +
                    json::serialize(variant.at("total_collectibles")));
  EXPECT_THAT(owned, ElementsAre("60/60", "42/48", "25/40", "12/28", "6/18", "1/12", "1/8", "1/2"));
}

TEST_F(WorldTest, OneMoreCollectorIsEnoughForEveryContest) {
  // A contest that needs 10 passes with 9 participants, since 10 is not more than 9 + 1, and is
  // reported with 8.
  EXPECT_THAT(Ask("SELECT id FROM documents WHERE collection = 'contest_definitions' AND "
                  "document ->> 'status' IN ('pending', 'enrolling') AND "
                  "document ->> 'least_participants' > (document ->> 'num_participants') + 1"),
              IsEmpty());
}

TEST_F(WorldTest, NewVersionsKeepWhatUsersOwn) {
  const auto dates = [&] {
    return std::array{Each(ARTICLES, "$.publish_at"), Each(SET_AWARD_DEFINITIONS, "$.timed_giveout_time")};
  };
  // Taken before anything is changed, as the dates that the first seeding chose.
  const auto before = dates();
  // The sets are sample data that a new seeding must bring back. Holdings, follows and missions
  // belong to users, and what is gone from them must stay gone.
  database.Run("DELETE FROM holdings WHERE profile = 'profile-7'");
  database.Run("DELETE FROM documents WHERE collection = 'sets'");
  database.Run("DELETE FROM relations WHERE profile = 'profile-1' AND kind = 'follow'");
  database.Run("DELETE FROM missions WHERE id LIKE 'profile-1/mission-02/%'");
  // Makes the stored data look older than the program's, so that the next Seed has work to do.
  database.Run("UPDATE seeds SET version = 0");
  // Seeding again 25 days later would move any date that is reckoned anew from the present, which
  // the last check would notice.
  Engine::SetUtcNow(Engine::UtcNow() + Engine::TimeSpan::FromDays(25));
  World::Seed(documents);
  // This fixture does not reset the clock when it ends, so it has to happen here, or later tests
  // would run 25 days ahead.
  Engine::ResetClocks();
  EXPECT_THAT(Ask("SELECT card FROM holdings WHERE profile = 'profile-7'"), IsEmpty());
  EXPECT_THAT(Ask("SELECT target FROM relations WHERE profile = 'profile-1' AND kind = 'follow'"), IsEmpty());
  EXPECT_THAT(Ask("SELECT id FROM missions WHERE id LIKE 'profile-1/mission-02/%'"), IsEmpty());
  EXPECT_TRUE(documents.Get(SETS, "tide", "set-40"));
  EXPECT_EQ(dates(), before);
}

}  // namespace
}  // namespace Sandbox
