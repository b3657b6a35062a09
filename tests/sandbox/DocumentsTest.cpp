// What requests find among documents, and what they can't do to them.
#include <gmock/gmock.h>

#include "sandbox/storage/Documents.h"
#include "tests/sandbox/Client.h"

namespace Sandbox {
namespace {
using testing::ElementsAre;
using testing::IsEmpty;

// Fills two collections with a few documents and checks which ids come back for filters, sorts,
// searches and pages. Most checks go through the fixture's Find, which parses JSON text, binds :me
// to y and asks for the tide edition. The others look at computed values laid into the stored
// text, at seeds that run once or are undone, and at a table that has lost its columns.
const Collection CLUBS{"test_clubs", {{"name"}, {"league"}}};
// city is read from the path home.city, while fans and liked are computed by SQL for each
// document, with ROW for its row and :me for a value given with the query. The join matches
// club_id with a club's id, so filters and sorts can reach into the club.
const Collection PLAYERS{
    "test_players",
    {{"name"},
     {"surname"},
     {"year", Kind::Number},
     {"born", Kind::Time},
     {"tags", Kind::List},
     {"captain", Kind::Truth},
     {"city", Kind::Text, "home.city"},
     {"club_id"},
     {"fans", Kind::Number, {}, "SELECT count(*) FROM test_fans WHERE player = ROW.id"},
     {"liked", Kind::Truth, {}, "EXISTS (SELECT 1 FROM test_fans WHERE player = ROW.id AND fan = :me)"}},
    {.Search = {"name", "surname"}, .Joins = {{"club", CLUBS, "club_id"}}}};

class DocumentsTest : public testing::Test {
 protected:
  // test_fans belongs to no collection, so it is created here by hand. dot has no year, born,
  // tags, captain or club, and cyd no born or captain, which gives the cases of missing values
  // below.
  DocumentsTest() {
    database.RunAll("CREATE TABLE test_fans (player, fan)");
    documents.Replace(CLUBS, "tide", Parsed(R"([{"id":"c1","name":"Gulls","league":"north"},
                                                {"id":"c2","name":"Terns","league":"south"}])"));
    documents.Replace(PLAYERS, "tide", Parsed(R"([
      {"id":"ada","name":"Ada","surname":"Raven","year":2023,"born":"2000-01-31T18:30:00Z","tags":["fast","tall"],
       "captain":true,"home":{"city":"Port"},"club_id":"c1"},
      {"id":"ben","name":"Ben","surname":"100%_sure","year":2024,"born":"2001-01-31T18:30:00Z","tags":["tall"],
       "captain":false,"club_id":"c2"},
      {"id":"cyd","name":"Émile","surname":"O'Neil","year":2025,"tags":[],"club_id":"c2"},
      {"id":"dot","name":"dot","surname":"Crave"}])"));
    // The same id in another edition: it must neither show up among tide's documents nor replace
    // tide's ada.
    documents.Replace(PLAYERS, "ember", Parsed(R"([{"id":"ada","name":"Other"}])"));
    // ben has the fans x and y, ada only y. So with :me as y both are liked, and with x only ben.
    database.RunAll("INSERT INTO test_fans VALUES ('ben', 'x'), ('ben', 'y'), ('ada', 'y')");
  }

  static std::vector<json::object> Parsed(std::string_view text) {
    std::vector<json::object> list;
    const json::value values = json::parse(text);
    for (const json::value& value : values.as_array()) list.push_back(value.as_object());
    return list;
  }

  // Filter, Sorts and Values of the given query are overwritten, so a caller sets only the rest,
  // such as Search.
  std::vector<std::string> Find(std::string_view filter, std::string_view sorts = "[]", Query query = {}) {
    query.Filter = json::parse(filter).as_object();
    query.Sorts = json::parse(sorts).as_array();
    query.Values = {{":me", "y"}};
    return documents.Find(PLAYERS, "tide", query).Ids;
  }

  TestFolder folder;
  Database database{folder.Path / "test.db"};
  Documents documents{database};
};

// A list means one of its values, and a null in it takes in documents without the field: [2023,
// null] finds ada and dot, an empty list nothing. A missing year passes "not 2023" but no range,
// and a missing captain counts as false. Numbers may come as text.
TEST_F(DocumentsTest, FiltersFindWhatTheySay) {
  const std::vector<std::pair<const char*, std::vector<std::string>>> cases = {
      {R"({})", {"ada", "ben", "cyd", "dot"}},
      {R"({"year": 2024})", {"ben"}},
      {R"({"year": "2024"})", {"ben"}},
      {R"({"year": [2023, 2024]})", {"ada", "ben"}},
      {R"({"year": [2023, null]})", {"ada", "dot"}},
      {R"({"year": []})", {}},
      {R"({"year": null})", {"dot"}},
      {R"({"year": {"ge": 2023, "lt": 2025}})", {"ada", "ben"}},
      {R"({"year": {"gt": 2023, "le": 2025}})", {"ben", "cyd"}},
      {R"({"year": {"!=": 2023}})", {"ben", "cyd", "dot"}},
      {R"({"year": {"ne": null}})", {"ada", "ben", "cyd"}},
      {R"({"id": {"not_in": ["ada", "ben"]}})", {"cyd", "dot"}},
      {R"({"surname": {"like": "rav"}})", {"ada", "dot"}},
      {R"({"surname": {"like": "%_"}})", {"ben"}},
      {R"({"name": {"like": "éM"}})", {"cyd"}},
      {R"({"tags": {"has_any": ["fast", "slow"]}})", {"ada"}},
      {R"({"tags": {"has_any": "tall"}})", {"ada", "ben"}},
      {R"({"captain": true})", {"ada"}},
      {R"({"captain": false})", {"ben", "cyd", "dot"}},
      {R"({"city": "Port"})", {"ada"}},
      {R"({"born": {"gt": "2000-06-01T00:00:00Z"}})", {"ben"}},
      {R"({"born": {"le": 949343400}})", {"ada"}},
      {R"({"or": [{"year": 2023}, {"name": "dot"}]})", {"ada", "dot"}},
      {R"({"or": [{"year": 2023}, {"name": "dot"}], "year": {"gt": 1}})", {"ada"}},
      {R"({"club": {"league": ["south"]}})", {"ben", "cyd"}},
      {R"({"club": {"league": "south"}, "year": 2025})", {"cyd"}},
      {R"({"fans": {"ge": 1}})", {"ada", "ben"}},
      {R"({"fans": "2"})", {"ben"}},
      {R"({"liked": true})", {"ada", "ben"}},
      {R"({"app": "ember"})", {"ada", "ben", "cyd", "dot"}},  // the edition is never the filter's
  };
  // 949343400 is 2000-01-31T18:30:00Z in Unix seconds, ada's own time, so le still finds her. In
  // like, % and _ are plain characters and case is ignored beyond ASCII too. What stands beside an
  // "or" must hold as well, so a year above 1 drops dot, who has none.
  for (const auto& [filter, found] : cases) EXPECT_EQ(Find(filter), found) << filter;
}

TEST_F(DocumentsTest, NothingOfARequestBecomesSql) {
  // In turn: an unknown field, SQL as a field's name, SQL as an operator, an "or" that isn't a
  // list, a players' field asked of the club, a list for gt, and a text that is no time.
  for (const char* filter :
       {R"({"nothing": 1})", R"({"name\" = 1 OR 1=1 --": 1})", R"({"name": {"= 1 OR 1": 1}})",
        R"({"or": {"year": 1}})", R"({"club": {"captain": true}})", R"({"year": {"gt": [1]}})",
        R"({"born": {"gt": "soon"}})"})
    EXPECT_THROW(Find(filter), BadQuery) << filter;
  // A sort is an object of a known field and true or false, so a bare name is refused as well.
  for (const char* sorts : {R"([{"nothing": true}])", R"([{"name; DROP TABLE documents": true}])",
                            R"([{"name": "DESC; DROP TABLE documents"}])", R"(["name"])"})
    EXPECT_THROW(Find("{}", sorts), BadQuery) << sorts;
  // Quotes in a value are no error. They are compared as characters, so the first finds nobody and
  // O'Neil finds cyd.
  EXPECT_THAT(Find(R"({"name": "' OR '1'='1"})"), IsEmpty());
  EXPECT_THAT(Find(R"({"surname": "O'Neil"})"), ElementsAre("cyd"));
  EXPECT_THAT(Find("{}", "[]", {.Search = "'; DROP TABLE documents; --"}), IsEmpty());
}

TEST_F(DocumentsTest, SortsSearchesAndPages) {
  EXPECT_THAT(Find("{}", R"([{"name": false}])"), ElementsAre("cyd", "dot", "ben", "ada"));
  // The club's name decides first and the year only between equals: cyd and ben both play for the
  // Terns, and 2025 comes before 2024. dot, who has no club, is last.
  EXPECT_THAT(Find("{}", R"([{"club": {"name": false}, "year": false}])"),
              ElementsAre("cyd", "ben", "ada", "dot"));
  EXPECT_THAT(Find("{}", R"([{"fans": false}])"), ElementsAre("ben", "ada", "cyd", "dot"));
  // The words may match in different fields, here ada in the name and rav in the surname. dot's
  // Crave has rav too, but not ada.
  EXPECT_THAT(Find("{}", "[]", {.Search = "ada rav"}), ElementsAre("ada"));

  // Total counts the matches on all pages: the second page of three holds only the fourth
  // document, and page 9 lies past the end, yet both say 4.
  const Found page = documents.Find(PLAYERS, "tide", {.Page = 2, .PageCount = 3});
  EXPECT_THAT(page.Ids, ElementsAre("dot"));
  EXPECT_EQ(page.Total, 4);
  EXPECT_EQ(documents.Find(PLAYERS, "tide", {.PageCount = 3}).Total, 4);
  EXPECT_EQ(documents.Find(PLAYERS, "tide", {.Page = 9, .PageCount = 3}).Total, 4);

  documents.Put(PLAYERS, "tide", {{"id", "eva"}, {"name", "Eva"}});
  // Neither case nor accents count in the order: dot stands between Ben and Émile, and Émile
  // before Eva.
  EXPECT_THAT(Find("{}", R"([{"name": true}])"), ElementsAre("ada", "ben", "dot", "cyd", "eva"));
}

TEST_F(DocumentsTest, ComputedValuesAreLaidOverTheStoredText) {
  const std::vector<std::string> ids = {"ben", "gone", "ada"};
  const std::vector<std::string_view> computed = {"fans", "liked"};
  // gone has no document and is left out, while the others keep the order of ids, not that of the
  // table. :me is x here, so ada isn't liked.
  const json::value list = json::parse(documents.Texts(PLAYERS, "tide", ids, computed, {{":me", "x"}}));
  ASSERT_EQ(list.as_array().size(), 2u);
  EXPECT_EQ(list.at(0).at("name"), "Ben");
  EXPECT_EQ(list.at(0).at("fans"), 2);
  EXPECT_EQ(list.at(0).at("liked"), true);
  EXPECT_EQ(list.at(1).at("liked"), false);
}

TEST_F(DocumentsTest, ASeedRunsOnceAVersionAndWholly) {
  int runs = 0;
  const auto fill = [&] { ++runs; };
  documents.Seed("test", 1, fill);
  documents.Seed("test", 1, fill);
  documents.Seed("test", 2, fill);
  EXPECT_EQ(runs, 2);

  const auto broken = [&] {
    // Empties the players before it throws, so the four found afterwards show that a failed seed
    // is rolled back.
    documents.Replace(PLAYERS, "tide", {});
    throw std::runtime_error("broken");
  };
  EXPECT_THROW(documents.Seed("test", 3, broken), std::runtime_error);
  EXPECT_EQ(Find("{}").size(), 4u);
}

TEST_F(DocumentsTest, ATableFollowsItsCollection) {
  // The new table has three columns and no rows. Making another Documents on the same database is
  // enough to mend it, as finding ben by year needs both a column and a row that were gone.
  database.RunAll("DROP TABLE test_players; CREATE TABLE test_players (app TEXT, id TEXT, name TEXT)");
  Documents again(database);
  EXPECT_THAT(Find(R"({"year": 2024})"), ElementsAre("ben"));
}

}  // namespace
}  // namespace Sandbox
