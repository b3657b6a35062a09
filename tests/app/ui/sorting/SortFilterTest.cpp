// The sort and filter model, how its choice is stored, and how the server's definitions fill it.
#include <boost/json.hpp>

#include "app/collectibles/binder/BinderSettingsDTO.h"
#include "app/core/settings/AppSettings.h"
#include "app/ui/sorting/SortFilterHelper.h"
#include "app/ui/sorting/SortFilterSettings.h"
#include "engine/base/records/Record.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
// Checks sort and filter choices from the model to the stored text and back, and how server
// definitions become entries of the model. MakeModel builds the two categories that most model
// tests start from, and Choice builds a stored preference to load into them. Choices are compared
// by their JSON, so the order of names counts. Kind stands for an enum that a screen would read
// keys as, with the values 0 and 1.
BOOST_DEFINE_ENUM_CLASS(Kind, Base, Insert)

class SortFilterTest : public AppTest {
 protected:
  // Both categories are added as active, but only the first stays so. A filter is given as key,
  // sub-key, name and whether it is chosen; a sort as key, name and whether it is chosen.
  static SortFilterData MakeModel() {
    SortFilterData model;
    model.AddCategory(10, "Cards", true, {{1, "Newest"}, {2, "Name", true}}, {{0, 0, "Base", true}});
    model.AddCategory(11, "Inserts", true, {{3, "Value"}, {4, "Team"}},
                      {{0, 0, "Gold"}, {4, 3, "Jade"}, {1, 1, "Signed"}});
    return model;
  }
  // Filters that are absent and filters that are an empty list are different choices, hence the
  // optional.
  static CategoricalSortFilterDataPreference Choice(std::string category, std::string sort,
                                                    std::optional<std::vector<std::string>> filters) {
    return {{std::move(sort), std::move(filters)}, std::move(category)};
  }
};
}  // namespace

TEST_F(SortFilterTest, KeysAreReadFromTheActiveCategory) {
  SortFilterData model;
  // A model without categories answers -1; the first filter added below creates the category
  // "Default".
  EXPECT_EQ(model.GetSortKey(), -1);
  model.AddFilter(0, 0, "Gold", true);
  model.AddFilter(4, 3, "Jade", true);
  model.AddFilter(2, 3, "Ember", false);
  model.AddFilter(1, 1, "Signed", true);
  model.AddSort(7, "Newest", false);
  EXPECT_EQ(model.GetActiveCategory().Name, "Default");
  // The sort was added as not active, yet it is the one in force. Its key 7 is no value of Kind,
  // so the typed reading falls back to Base.
  EXPECT_EQ(model.GetSortKey(), 7);
  EXPECT_EQ(model.GetSortKey<Kind>(), Kind::Base);
  // Sub-keys come in the order of adding, and "Ember" is missing because it is not chosen. In the
  // typed list below, "Jade" drops out as well since its key 4 is no Kind.
  EXPECT_EQ(model.GetFilterSubKeys(), (std::vector{0, 3, 1}));
  EXPECT_EQ(model.GetFilterKeys<Kind>(), (std::vector{Kind::Base, Kind::Insert}));

  SortFilterData copy = MakeModel().Clone();
  EXPECT_FALSE(copy.GetCategories()[1].Active);
  copy.EditActiveCategory().Name = "Karten";
  // Renaming the copy's category leaves the comparison equal, because keys are compared and not
  // names; changing the sort makes it unequal.
  EXPECT_TRUE(copy.CompareKeys(MakeModel()));
  copy.SetSortIndex(-1);
  EXPECT_FALSE(copy.CompareKeys(MakeModel()));
}

TEST_F(SortFilterTest, AStoredChoiceIsAppliedWholeOrNotAtAll) {
  AllowErrors();
  using Names = std::vector<std::string>;
  const auto untouched = MakeModel().GenerateFilterDataPreferences();
  // Each pair is a stored choice and what the model holds after loading it. Filters come back in
  // the model's order, and an unknown sort becomes the first one. An unknown filter, a category in
  // the wrong case or absent filters leave the whole model as it was.
  const std::pair<CategoricalSortFilterDataPreference, CategoricalSortFilterDataPreference> cases[] = {
      {Choice("Inserts", "Team", Names{"Signed", "Gold"}),
       Choice("Inserts", "Team", Names{"Gold", "Signed"})},
      {Choice("Cards", "Gone", Names{}), Choice("Cards", "Newest", Names{})},
      {Choice("Inserts", "Team", Names{"Gold", "Gone"}), untouched},
      {Choice("inserts", "Team", Names{}), untouched},
      {Choice("Inserts", "Team", std::nullopt), untouched}};
  for (const auto& [stored, expected] : cases) {
    SortFilterData model = MakeModel();
    model.LoadSortFilterDataPreferences(stored);
    EXPECT_EQ(WriteJson(model.GenerateFilterDataPreferences()), WriteJson(expected));
  }
  // Three of the five choices are refused, but only one of them is logged.
  EXPECT_EQ(CountLogged("Unable to load saved sort filter settings!"), 1);
}

TEST_F(SortFilterTest, ChoicesOutlastTheAppAndADamagedStore) {
  const auto save = [](const char* mode, const char* sort) {
    SortFilterSettings::Instance()->SaveSortFilterData("sets", mode, true, Choice("All", sort, {{"Gold"}}));
  };
  // The first save finds text that cannot be parsed and must start a new store in its place.
  AppSettings::collectibleSortFilterSettings.SetValue("{ damaged");
  save("A", "Name");
  // The restart lies between the two modes, so "A" can be in the final text only if it was read
  // back from storage.
  Restart();
  save("B", "Newest");
  // Saving the same mode again replaces its entry. The flag true becomes part of the outer key,
  // "sets" and "mine", so asking with false below finds nothing.
  save("B", "Value");
  EXPECT_EQ(AppSettings::collectibleSortFilterSettings.GetValue(),
            R"({"setsmine":{"A":{"categoryFilterKey":"All","sortName":"Name","filterNames":["Gold"]},)"
            R"("B":{"categoryFilterKey":"All","sortName":"Value","filterNames":["Gold"]}}})");
  EXPECT_EQ(SortFilterSettings::Instance()->GetSortFilterData("sets", "B", true).value().sortName, "Value");
  EXPECT_FALSE(SortFilterSettings::Instance()->GetSortFilterData("sets", "B", false));
  EXPECT_EQ(WriteJson(SimpleSortFilterDataPreference<>{.sort = 2}), R"({"s":2,"f":null})");
}

TEST_F(SortFilterTest, DefinitionsKeepTheirPlacesAsKeys) {
  const SortDTO known{.Label = {.English = "Common/All"}}, novel{.Label = {.English = "Luck"}};
  // "b" has no definition and is skipped, but "c" keeps its place 2 as its key. A label that is a
  // known term is looked up, "Common/All" giving "All", while "Luck" is shown as it is.
  const auto sorts = SortFilterHelper::ParseSortData("Luck", {"a", "b", "c"}, [&](const std::string& name) {
    return name == "a" ? &known : name == "c" ? &novel : nullptr;
  });
  ASSERT_EQ(sorts.size(), 2u);
  EXPECT_EQ(std::tie(sorts[0].Key, sorts[0].Name, sorts[0].Active), std::tuple(0, "All", false));
  EXPECT_EQ(std::tie(sorts[1].Key, sorts[1].Name, sorts[1].Active), std::tuple(2, "Luck", true));

  const FilterDTO years{.FilterOptions = {{2019, {.English = "2019"}}, {2020, {.English = "2020"}}}};
  const auto filters = SortFilterHelper::ParseFilterData(
      {"2020"}, {"gone", "year"}, [&](const std::string& name) { return name == "year" ? &years : nullptr; });
  ASSERT_EQ(filters.size(), 2u);
  // The unknown "gone" adds no filters but still counts as place 0, so "year" has key 1; 2020 is
  // its second option and has sub-key 1.
  EXPECT_EQ(std::tie(filters[1].Key, filters[1].SubKey, filters[1].Active), std::tuple(1, 1, true));

  OrderedMap<std::string, Json> request;
  // The first value is sent as a bare number; a second one turns it into a list, which later ones
  // extend. The name "Year" is stored in lower case.
  for (const char* sent : {"2019", "[2019,2019]", "[2019,2019,2019]"}) {
    SortFilterHelper::AddFilter(request, "Year", 2019);
    EXPECT_EQ(boost::json::serialize(request["year"]), sent);
  }
}
}  // namespace Corvid
