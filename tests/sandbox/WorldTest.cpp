// The sample data: every reference leads somewhere, sums agree with what they add up, counts are as promised.
#include <gmock/gmock.h>

#include "sandbox/Documents.h"
#include "sandbox/World.h"
#include "sandbox/world/Checklists.h"
#include "sandbox/world/Collectors.h"
#include "sandbox/world/Customizations.h"

namespace Sandbox {
namespace {

struct WorldTest : testing::Test {
  static void SetUpTestSuite() {
    database = new Database(":memory:");
    documents = new Documents(*database);
    World::Seed(*documents);
  }
  static void TearDownTestSuite() {
    delete documents;
    delete database;
  }

  // The first column of all rows.
  template <class... Values>
  static std::vector<std::string> Ask(const std::string& sql, const Values&... values) {
    std::vector<std::string> answers;
    for (Rows rows = database->Run(sql, values...); rows.Next();) answers.emplace_back(rows.Text(0));
    return answers;
  }

  static inline Database* database;
  static inline Documents* documents;
};

TEST_F(WorldTest, HoldsWhatItPromises) {
  struct {
    const Collection& Of;
    int InTide, InSummit;
  } const promised[] = {{CARDS, 4000, 400}, {SETS, 40, 4}, {PROFILES, 300, 300}, {PARALLEL_TIERS, 8, 8}};
  for (const auto& [collection, inTide, inSummit] : promised) {
    EXPECT_EQ(documents->Count(collection, "tide", {}), inTide) << collection.Name;
    EXPECT_EQ(documents->Count(collection, "summit", {}), inSummit) << collection.Name;
  }
  EXPECT_NEAR(std::stoi(Ask("SELECT count(*) / 300 FROM holdings WHERE profile LIKE 'profile-%'")[0]), 400,
              40);
}

TEST_F(WorldTest, EveryReferenceLeadsSomewhere) {
  struct {
    const Collection& From;
    const char* Path;
    const Collection& To;
  } const references[] = {
      {AFFILIATIONS, "$.league_id", LEAGUES},
      {CARDS, "$.affiliation_id", AFFILIATIONS},
      {CARDS, "$.league_id", LEAGUES},
      {CARDS, "$.designation_id", DESIGNATIONS},
      {CARDS, "$.parallel_id", PARALLEL_TIERS},
      {CARDS, "$.primary_template_id", TEMPLATES},
      {CARDS, "$.secondary_template_id", TEMPLATES},
      {CARDS, "$.ui_template_id", UI_TEMPLATES},
      {CARDS, "$.mesh_template_id", MESH_TEMPLATES},
      {CARDS, "$.set_meta.set_id", SETS},
      {CARDS, "$.set_meta.wave_id", WAVES},
      {CARDS, "$.set_meta.variant_id", VARIANTS},
      {WAVES, "$.set_id", SETS},
      {VARIANTS, "$.set_id", SETS},
      {VARIANTS, "$.wave_id", WAVES},
      {PROFILES, "$.favorite_affiliation_id", AFFILIATIONS},
      {PROFILES, "$.customization_instance.avatar", CUSTOMIZATION_DEFINITIONS},
  };
  for (const auto& [from, path, to] : references)
    EXPECT_THAT(
        Ask("SELECT id FROM documents AS d WHERE collection = ? AND NOT EXISTS (SELECT 1 FROM documents "
            "WHERE collection = ? AND app = d.app AND id = json_extract(d.document, ?))",
            from.Name, to.Name, path),
        testing::IsEmpty())
        << from.Name << ' ' << path;
  EXPECT_THAT(
      Ask("SELECT profile || ' ' || card FROM holdings WHERE profile NOT IN (SELECT id FROM profiles) "
          "OR card NOT IN (SELECT id FROM cards)"),
      testing::IsEmpty());
}

TEST_F(WorldTest, ChecklistsAndCardsAgree) {
  // Each card is listed once, by the variant that it names itself.
  EXPECT_THAT(Ask(R"(
      WITH listed AS (
        SELECT app, value AS card, json_array(set_id, wave_id, variants.id) AS place
        FROM variants, json_each(card_ids))
      SELECT id FROM documents AS d WHERE collection = 'cards' AND
        (SELECT group_concat(place) FROM listed WHERE app = d.app AND card = d.id) IS NOT
        json_array(json_extract(document, '$.set_meta.set_id'), json_extract(document, '$.set_meta.wave_id'),
                   json_extract(document, '$.set_meta.variant_id')))"),
              testing::IsEmpty());
  EXPECT_THAT(Ask(R"(
      SELECT id FROM documents WHERE collection = 'variants' AND
        json_extract(document, '$.total_collectibles') <> json_array_length(document, '$.card_ids'))"),
              testing::IsEmpty());
}

TEST_F(WorldTest, SumsAgreeWithHoldings) {
  EXPECT_THAT(Ask("SELECT card FROM (SELECT card, sum(count) AS copies FROM holdings GROUP BY card) "
                  "FULL JOIN prints USING (card) WHERE copies IS NOT active"),
              testing::IsEmpty());
  EXPECT_THAT(Ask(R"(
      WITH worth AS (SELECT app, id, json_extract(document, '$.collection_value_bonus') AS each
                     FROM documents WHERE collection = 'parallels'),
           owned AS (SELECT profile, sum(count) AS copies, sum(count * each) AS score
                     FROM holdings JOIN cards ON cards.id = card
                     JOIN worth ON worth.app = cards.app AND worth.id = parallel_id GROUP BY profile)
      SELECT id FROM profiles LEFT JOIN owned ON profile = id
      WHERE collectible_instance_count IS NOT copies OR collection_value_total IS NOT score)"),
              testing::IsEmpty());
}

TEST_F(WorldTest, EveryPictureCanBeDrawn) {
  for (const std::string& image :
       Ask("SELECT json_extract(document, '$.image') FROM documents WHERE collection = 'cards'"))
    ASSERT_TRUE(World::Art().Face(image)) << image;
  struct {
    const Collection& Of;
    const char* Field;
    CoverKind Kind;
  } const covers[] = {{AFFILIATIONS, "$.image", CoverKind::Team},
                      {LEAGUES, "$.short_name", CoverKind::League},
                      {DESIGNATIONS, "$.primary_image", CoverKind::Designation},
                      {SETS, "$.image", CoverKind::Set}};
  for (const auto& [collection, field, kind] : covers)
    for (const std::string& image :
         Ask("SELECT json_extract(document, ?) FROM documents WHERE collection = ?", field, collection.Name))
      EXPECT_TRUE(World::Art().Cover(kind, image)) << collection.Name << ' ' << image;
}

TEST_F(WorldTest, MarlowHasWhatThePicturesShow) {
  const json::object marlow = *documents->Get(PROFILES, "tide", "profile-1");
  EXPECT_EQ(marlow.at("user").at("user_name"), World::USER_NAME);
  EXPECT_EQ(marlow.at("data").at("collection_value_total"), 18420);
  EXPECT_THAT(Ask("SELECT count(*) FROM holdings WHERE profile = 'profile-1' AND count > 0"),
              testing::ElementsAre("1284"));

  const std::string texts =
      documents->Texts(CARDS, "tide", std::vector<std::string>{"card-27"},
                       std::vector<std::string_view>{"active_count", "favorited", "locked"},
                       {{":me", "profile-1"}, {":owner", "profile-1"}});
  const json::value quill = json::parse(texts).at(0);
  EXPECT_EQ(quill.at("secondary_name"), "Quill");
  EXPECT_EQ(quill.at("active_count"), 25);
  EXPECT_EQ(quill.at("favorited"), true);
  EXPECT_EQ(quill.at("locked"), false);

  const Query latest{.Filter = {{"set_id", "set-1"}}};
  const json::value variants = json::parse(
      documents->Texts(VARIANTS, "tide", documents->Find(VARIANTS, "tide", latest).Ids,
                       std::vector<std::string_view>{"owned_collectibles"}, {{":me", "profile-1"}}));
  std::vector<std::string> owned;
  for (const json::value& variant : variants.as_array())
    owned.push_back(json::serialize(variant.at("owned_collectibles")) + '/' +
                    json::serialize(variant.at("total_collectibles")));
  EXPECT_THAT(owned, testing::ElementsAre("60/60", "42/48", "25/40", "12/28", "6/18", "1/12", "1/8", "1/2"));
}

TEST_F(WorldTest, SeedingAgainKeepsWhatUsersOwn) {
  database->Run("DELETE FROM holdings WHERE profile = 'profile-7'");
  database->Run("UPDATE seeds SET version = 0");
  World::Seed(*documents);
  EXPECT_THAT(Ask("SELECT card FROM holdings WHERE profile = 'profile-7'"), testing::IsEmpty());
  EXPECT_EQ(documents->Count(CARDS, "tide", {}), 4000);
}

}  // namespace
}  // namespace Sandbox
