// Sets: the checklists of cards, in waves and variants, and how far a collector has come with each.
#include "sandbox/Service.h"
#include "sandbox/world/Checklists.h"

namespace Sandbox {
namespace {

// Serves the browsing of checklists: the sets, the variants of a wave or a set, the filters and
// sorts to choose from, and summaries that join a variant with its set and wave. The searches take
// the query that the request asked for, narrow it and return a page. How many cards of a variant
// the collector owns is a value that has to be requested by name, both for pages and for
// summaries.
Reply FindSets(Call& call) {
  Query query = call.Asked();
  // Any other mode lists all sets. For "mine" one card of the set is enough, but a holding with a
  // count of 0 doesn't make the set one's own.
  if (call.Text("mode", "") == "mine")
    query.Where =
        "ROW.id IN (SELECT cards.set_id FROM holdings JOIN cards ON cards.app = :app AND cards.id = card "
        "WHERE profile = :me AND count > 0)";
  return call.Page(SETS, query, {"sets"});
}

Reply FindVariants(Call& call, const char* parent) {
  Query query = call.Asked();
  // This replaces the request's whole filter, so the parent alone decides which variants are
  // found. Its name serves both as the field in the request and as the field of the variant.
  query.Filter = {{parent, json::string(call.Text(parent))}};
  return call.Page(VARIANTS, query, {"variants", {"owned_collectibles", "set_award_definition"}});
}

Reply SetsContext(Call& call) {
  json::array years;
  // Only years that have a set in this edition are offered, the latest first.
  for (Rows rows = call.All().Tables().Run("SELECT DISTINCT year FROM sets WHERE app = ? ORDER BY 1 DESC",
                                           call.Edition());
       rows.Next();) {
    const std::string_view year = rows.Text(0);
    years.push_back({{"option", year}, {"option_label", {{"en", year}, {"de", year}, {"es", year}}}});
  }
  const json::object byYear{{"sort", 0},
                            {"filter", "year"},
                            {"filter_label", {{"en", "Year"}, {"de", "Jahr"}, {"es", "Año"}}},
                            {"filter_options", std::move(years)}};
  json::array sorts;
  // A sort has a single label, and requests name no language: so it is a term, which the app translates.
  const auto offer = [&](const char* label, const char* field, bool ascending) {
    // The number is the size of the list before the entry is added, so the sorts count up from 0
    // in the order of the calls below.
    sorts.push_back(
        {{"sort", sorts.size()}, {"label", label}, {"sorts", json::array{json::object{{field, ascending}}}}});
  };
  offer("Sets/SORT_NEWEST", "created_at", false);
  offer("Sets/SORT_OLDEST", "created_at", true);
  offer("Sets/SORT_NAME", "name", true);
  return json::value{{"filters", json::array{byYear}}, {"sorts", std::move(sorts)}};
}

Reply Summaries(Call& call) {
  constexpr std::string_view OWNED[] = {"owned_collectibles"};
  // The variants come as JSON text and are parsed here. OWNED asks for the collector's own count,
  // which the summary reads further down.
  const json::value variants = json::parse(
      call.All().Texts(VARIANTS, call.Edition(), call.Texts("variant_ids"), OWNED, call.Asked().Values));
  json::array summaries;
  for (const json::value& variant : variants.as_array()) {
    // Set and wave are looked up for each variant, even when several share them.
    const json::object set = call.Get(SETS, variant.at("set_id").as_string());
    const json::object wave = call.Get(WAVES, variant.at("wave_id").as_string());
    summaries.push_back({{"set_id", set.at("id")},
                         {"set_name", set.at("name")},
                         {"set_image", set.at("image")},
                         {"wave_id", wave.at("id")},
                         {"wave_name", wave.at("name")},
                         {"variant_id", variant.at("id")},
                         {"variant_name", variant.at("name")},
                         {"max_card_count", variant.at("total_collectibles")},
                         {"owned_collectibles", variant.at("owned_collectibles")}});
  }
  return json::value{{"summaries", std::move(summaries)}};
}

void Sets(Service& service) {
  service.Get("sets/context", SetsContext);
  service.Post("sets/index", FindSets);
  // Both routes run the same search and differ only in the parent that the request has to name.
  service.Post("variants/index", [](Call& call) { return FindVariants(call, "wave_id"); });
  service.Post("variants/overall", [](Call& call) { return FindVariants(call, "set_id"); });
  service.Post("variants/summary", Summaries);
}

const ServiceFile SETS_FILE{"collections", Sets};

}  // namespace
}  // namespace Sandbox
