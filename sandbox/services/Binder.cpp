// Binder: the cards of the edition, with what a collector and the asking one have of each.
#include <algorithm>
#include <fmt/format.h>
#include <map>
#include <set>

#include "sandbox/Service.h"
#include "sandbox/world/BinderSettings.h"
#include "sandbox/world/CardEffects.h"
#include "sandbox/world/Checklists.h"

namespace Sandbox {
namespace {

// Each mode shows the cards for which the holdings of the binder's owner meet its condition. An empty or
// unknown mode shows all cards.
const std::map<std::string, std::string, std::less<>> MODES = {
    {"mine", "count > 0"},
    {"locked", "locked"},
    {"unlocked", "count > 0 AND NOT locked"},
    {"favorites", "favorited"},
    {"wishlist", "wishlisted"},
    {"tradelist", "tradelisted"},
    {"flagged", "flagged AND profile = :me"},  // nobody else sees these
};

// A mark that a collector puts on cards, and on how many at most.
struct Flag {
  const char *Path, *Column;
  int Limit;
};
constexpr Flag FLAGS[] = {{"favorite", "favorited", 100},
                          {"lock", "locked", 1000},
                          {"wishlist", "wishlisted", 250},
                          {"tradelist", "tradelisted", 250},
                          {"flag", "flagged", 100}};

constexpr int RECENT_CARDS = 20;

Query AskedCards(const Call& call) {
  Query query = call.Asked();
  if (const json::value ids = call.Filter("id"); ids.is_array()) query.Values[":ids"] = ids;
  // Crafting always sends a year: an empty one, or none, means any.
  if (const json::value year = call.Filter("year"); year.is_null() || year == json::array())
    query.Filter.erase("year");
  const auto mode = MODES.find(call.Text("mode", ""));
  if (mode == MODES.end()) return query;
  // Whoever asks what others need looks for cards to give them: the mode then goes by the asker's own cards.
  const char* holder = query.Filter.contains("they_need") ? ":me" : ":owner";
  query.Where = std::string("ROW.id IN (SELECT card FROM holdings WHERE profile = ") + holder + " AND " +
                mode->second + ")";
  return query;
}

Reply PageOfCards(Call& call, const Query& query) {
  return call.Page(CARDS, query, {"collectible_definitions", CARD_COUNTS_AND_MARKS});
}

Reply BinderContext(Call& call) {
  const auto all = [&](const Collection& collection) {
    Query query;
    if (collection.Find("sort_key")) query.Sorts.push_back(json::object{{"sort_key", true}});
    return call.ById(collection, call.All().Find(collection, call.Edition(), query).Ids);
  };
  return json::value{{"context",
                      {{"affiliations", all(AFFILIATIONS)},
                       {"designations", all(DESIGNATIONS)},
                       {"parallels", all(PARALLEL_TIERS)},
                       {"leagues", all(LEAGUES)},
                       {"templates", all(TEMPLATES)},
                       {"ui_templates", all(UI_TEMPLATES)},
                       {"mesh_templates", all(MESH_TEMPLATES)},
                       {"vfx_definitions", World::EffectDefinitions()}}},
                     {"binder_settings", BinderSettings()}};
}

Reply RecentlyAcquired(Call& call) {
  Query query = call.Asked();
  query.Filter = {{"my_owned_count", {{"gt", 0}}}};
  query.Sorts = json::array{json::object{{"acquired", false}}};
  query.PageCount = RECENT_CARDS;
  return PageOfCards(call, query);
}

// The index goes by the category whose sort the request names. Without a sort there is none.
const BinderCategory* AskedCategory(const Query& query) {
  if (query.Sorts.empty()) return nullptr;
  const json::object* sort = query.Sorts.front().if_object();
  for (const BinderCategory& category : BINDER_CATEGORIES)
    if (sort && sort->contains(category.Sort)) return &category;
  throw Refusal(MODEL_VALIDATION, "The index goes by the sort of one of the binder's categories.");
}

// The index begins with an empty key for all cards. Each value of the category that the found cards have
// follows.
Reply Index(Call& call) {
  Query query = AskedCards(call);
  query.PageCount = 0;
  const BinderCategory* category = AskedCategory(query);
  const std::vector<std::string> cards = call.All().Find(CARDS, call.Edition(), query).Ids;
  json::array index;
  if (!cards.empty()) index.emplace_back("");
  if (category) {
    Rows rows =
        call.All().Tables().Run(fmt::format("SELECT cards.{} FROM json_each(?) AS found CROSS JOIN cards ON "
                                            "app = ? AND cards.id = found.value "
                                            "GROUP BY 1 ORDER BY min(found.key)",
                                            category->Filter),
                                json::serialize(json::array(cards.begin(), cards.end())), call.Edition());
    while (rows.Next()) index.emplace_back(rows.Text(0));
  }
  return json::value{{"index", std::move(index)}};
}

// Cards that don't exist are left out, and the others are marked all the same.
std::vector<std::string> CardsToMark(Call& call, bool value) {
  const json::value* preferences = call.Body().if_contains("preferences");
  if (!preferences || !preferences->is_object())
    throw Refusal(MISSING_FIELD, "\"preferences\" has to name cards, each with true or false.");
  std::vector<std::string> cards;
  for (const auto& [card, wanted] : preferences->get_object())
    if (wanted == value && call.Count(CARDS, {.Filter = {{"id", card}}}) > 0) cards.emplace_back(card);
  return cards;
}

// Marks come off first, so that a full list can be changed in one request. Cards for which there is no room
// stay unmarked.
Reply SetFlag(Call& call, const Flag& flag) {
  Database& tables = call.All().Tables();
  std::set<std::string> marked;
  for (Rows rows = tables.Run(fmt::format("SELECT card FROM holdings WHERE profile = ? AND {}", flag.Column),
                              call.Profile());
       rows.Next();)
    marked.emplace(rows.Text(0));
  const auto room = [&] { return std::max(0, flag.Limit - int(marked.size())); };

  int changed = 0;
  const auto mark = [&](const std::string& card, bool value) {
    tables.Run("INSERT OR IGNORE INTO holdings VALUES (?, ?, 0, 0, 0, 0, 0, 0, 0)", call.Profile(), card);
    tables.Run(fmt::format("UPDATE holdings SET {} = ? WHERE profile = ? AND card = ?", flag.Column), value,
               call.Profile(), card);
    ++changed;
  };
  for (const std::string& card : CardsToMark(call, false))
    if (marked.erase(card)) mark(card, false);
  for (const std::string& card : CardsToMark(call, true))
    if (room() > 0 && marked.insert(card).second) mark(card, true);
  return json::value{{"count", changed}, {"total_count", flag.Limit}, {"remaining_count", room()}};
}

void Binder(Service& service) {
  service.Get("collectible_binder/context", BinderContext);
  service.Post("collectible_binder/find", [](Call& call) { return PageOfCards(call, AskedCards(call)); });
  service.Post("collectible_binder/index", Index);
  service.Get("collectible_binder/recently_acquired", RecentlyAcquired);
  for (const Flag& flag : FLAGS)
    service.Post(std::string("collectible_binder/") + flag.Path,
                 [&flag](Call& call) { return SetFlag(call, flag); });
}

const ServiceFile BINDER{"collectibles", Binder};

}  // namespace
}  // namespace Sandbox
