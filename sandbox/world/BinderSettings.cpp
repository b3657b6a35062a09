// BinderSettings: the categories, sorts and filters that each collection screen offers.
#include "sandbox/world/BinderSettings.h"

#include <vector>

namespace Sandbox {
namespace json = boost::json;
namespace {

struct Label {
  const char *English, *German, *Spanish;
};

// Name is the key by which a Screen refers to the sort. Fields keeps its order in the document, so
// the leading field comes first.
struct Sort {
  const char* Name;
  Label Shown;
  std::vector<std::pair<const char*, bool>> Fields;  // true: ascending
};

// Name is the key that a Screen refers to, Field the card field that is compared. The two can
// differ: "scoring" filters by "is_scoring". An option is a JSON value, since some fields hold a
// truth and others a text.
struct Filter {
  const char *Name, *Field;
  std::vector<std::pair<json::value, Label>> Options;
};

// Sorts and Filters hold names, which have to be keys of what Sorts() and Filters() return.
// Nothing here checks that they match.
struct Screen {
  const char *Type, *Mode;
  json::array Sorts, Filters;
  bool HasDesignations = false;
};

json::object Translated(const Label& label) {
  return {{"EN", label.English}, {"DE", label.German}, {"ES", label.Spanish}};
}

json::object Categories() {
  json::object all;
  for (const BinderCategory& category : BINDER_CATEGORIES)
    all[category.Name] = {
        {"LABEL", category.Label}, {"FILTER_KEY", category.Filter}, {"SORT_KEY", category.Sort}};
  return all;
}

json::object Sorts() {
  const Sort sorts[] = {
      {"newest", {"Newest", "Neueste", "Recientes"}, {{"acquired", false}}},
      // By the surname, which a card shows.
      {"name", {"Name", "Name", "Nombre"}, {{"secondary_name", true}, {"primary_name", true}}},
      {"rarest", {"Rarest", "Seltenste", "Más raras"}, {{"parallel", false}, {"visible_count", true}}},
      {"copies", {"Most copies", "Meiste Exemplare", "Más copias"}, {{"duplicates", false}}},
      {"boost", {"Common/BOOST", "", ""}, {{"boost", false}}},  // a term of the app
  };
  json::object all;
  for (const Sort& sort : sorts) {
    json::array options;
    // "rarest" becomes two options: "parallel" with false, then "visible_count" with true. So the
    // highest parallel leads, and within it the card with the fewest visible copies.
    for (const auto& [field, ascending] : sort.Fields)
      options.push_back({{"SORT_KEY", field}, {"OPTION", ascending}});
    all[sort.Name] = {{"SORT_LABEL", Translated(sort.Shown)}, {"SORT_OPTIONS", std::move(options)}};
  }
  return all;
}

json::object Filters() {
  // "need" and "they_need" ask the same of two profiles: in CARDS the first looks at the holdings
  // of :me, the second at those of :owner.
  const Filter filters[] = {
      {"need", "need", {{true, {"I need", "Fehlt mir", "Me falta"}}}},
      {"they_need", "they_need", {{true, {"They need", "Fehlt dem Gegenüber", "Le falta"}}}},
      {"scoring", "is_scoring", {{true, {"Scoring", "Punktet", "Puntúa"}}}},
      {"availability",
       "availability",
       {{"for_sale", {"For sale", "Erhältlich", "A la venta"}},
        {"sold_out", {"Sold out", "Ausverkauft", "Agotada"}}}},
  };
  json::object all;
  for (const Filter& filter : filters) {
    json::array options;
    for (const auto& [option, label] : filter.Options)
      options.push_back({{"OPTION", option}, {"OPTION_LABEL", Translated(label)}});
    all[filter.Name] = {{"FILTER_KEY", filter.Field}, {"FILTER_OPTIONS", std::move(options)}};
  }
  return all;
}

json::object Screens() {
  // "newest" and "copies" sort by the owner's holdings, which give 0 for a card that isn't held.
  // So they are offered where the cards listed are held ones, and left out of lists such as the
  // wishlist.
  const json::array ofOwned{"newest", "name", "rarest", "copies"}, ofAny{"name", "rarest"};
  const json::array plain{"scoring", "availability"}, forMe{"need", "scoring", "availability"};
  const json::array forThem{"they_need", "scoring", "availability"};
  const Screen screens[] = {
      {"ALL_COLLECTION", "all", ofAny, forMe},
      {"MY_COLLECTION", "mine", ofOwned, plain},
      {"MY_LOCKED", "locked", ofOwned, plain},
      {"MY_FAVORITED", "favorites", ofOwned, plain},
      {"MY_WISHLIST", "wishlist", ofAny, forMe},
      {"MY_FLAGGED", "flagged", ofAny, forMe},
      {"MY_TRADELIST", "tradelist", ofOwned, plain},
      {"OTHER_COLLECTION", "mine", ofOwned, forMe},
      {"OTHER_LOCKED", "locked", ofOwned, forMe},
      {"OTHER_FAVORITED", "favorites", ofOwned, forMe},
      {"OTHER_WISHLIST", "wishlist", ofAny, plain},
      {"OTHER_TRADELIST", "tradelist", ofOwned, forMe},
      {"TRADE_GET_TARGETED", "unlocked", ofOwned, forMe},
      {"TRADE_GET_BLIND", "all", ofAny, forMe},
      {"TRADE_GIVE_TARGETED", "unlocked", ofOwned, forThem},
      {"TRADE_GIVE_BLIND", "unlocked", ofOwned, plain},
      {"FUSION", "unlocked", ofOwned, plain},
      {"CONTEST_LINEUP", "mine", {"boost", "name", "rarest"}, {}, true},
  };
  json::object all;
  for (const Screen& screen : screens) {
    json::array categories;
    // The lineup screen is the one that sets HasDesignations, and gets all four categories. The
    // others get three. Each category of a screen repeats the same sorts and filters.
    for (const BinderCategory& category : BINDER_CATEGORIES)
      if (category.Name != "DESIGNATION" || screen.HasDesignations)
        categories.push_back(
            {{"CATEGORY", category.Name}, {"SORTS", screen.Sorts}, {"FILTERS", screen.Filters}});
    all[screen.Type] = {{"MODE", screen.Mode}, {"CATEGORIES", std::move(categories)}};
  }
  return all;
}

}  // namespace

json::object BinderSettings() {
  return {{"binder_categories", Categories()},
          {"binder_filters", Filters()},
          {"binder_sorts", Sorts()},
          {"screens", Screens()}};
}

}  // namespace Sandbox
