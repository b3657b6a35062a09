// Packs: what a collector owns unopened, and what comes out of it.
#include "sandbox/world/Packs.h"

#include <algorithm>
#include <fmt/format.h>

#include "engine/base/Crypto.h"
#include "sandbox/Service.h"
#include "sandbox/assets/Chance.h"
#include "sandbox/books/Books.h"
#include "sandbox/books/Ledger.h"
#include "sandbox/world/Checklists.h"

namespace Sandbox {
namespace {

constexpr int NOT_ENOUGH_PACK_INSTANCES = 10009;

// The place of the entry on which a lot from 0 to below 1 falls, by their "odds".
std::size_t ByOdds(const json::array& entries, double lot) {
  double all = 0;
  for (const json::value& entry : entries) all += entry.at("odds").to_number<double>();
  double left = lot * all;
  std::size_t place = 0;
  while (place + 1 < entries.size() && (left -= entries[place].at("odds").to_number<double>()) >= 0) ++place;
  return place;
}

// How many of a kind the profile has opened settles what is in the next one, so the samples' collectors
// always draw the same. The rarest card lies last.
std::vector<std::string> DrawCards(Call& call, const json::object& definition, const std::string& source) {
  const Chance lots(fmt::format("{}/{}/{}", call.Profile(), source, Ledger(call).Count(source)));
  const json::array &counts = definition.at("card_count_odds").as_array(),
                    &buckets = definition.at("parallel_buckets").as_array();
  std::vector<std::size_t> drawn(AmountOf(counts.at(ByOdds(counts, lots.Part("count"))).at("count")));
  for (std::size_t i = 0; i < drawn.size(); ++i)
    drawn[i] = ByOdds(buckets, lots.Part(fmt::format("parallel {}", i)));
  std::ranges::sort(drawn);

  std::vector<std::string> cards;
  for (const std::size_t bucket : drawn) {
    const Query fitting{
        .Filter = {{"id", definition.at("card_ids")}, {"parallel_id", buckets.at(bucket).at("parallel_id")}}};
    const std::vector<std::string> choice = call.All().Find(CARDS, call.Edition(), fitting).Ids;
    cards.push_back(choice.at(lots.Pick(fmt::format("card {}", cards.size()), int(choice.size()))));
  }
  return cards;
}

json::object CountsOf(const std::vector<std::string>& cards) {
  json::object counts;
  for (const std::string& card : cards) counts[card] = std::ranges::count(cards, card);
  return counts;
}

json::value OpenPacks(Call& call) {
  std::vector<std::pair<json::object, std::vector<std::string>>> opened;
  json::object definitions;
  for (const std::string& id : call.Texts("pack_instance_ids")) {
    json::object pack = call.TakeOwn(PACK_INSTANCES, id, NOT_ENOUGH_PACK_INSTANCES);
    const std::string kind(pack.at("pack_id").as_string());
    if (!definitions.contains(kind)) definitions[kind] = call.Get(PACK_DEFINITIONS, kind);
    const std::string source = "pack/" + kind;
    std::vector<std::string> cards = DrawCards(call, definitions[kind].as_object(), source);
    call.Give({{"collectibles", CountsOf(cards)}}, source);
    call.Did(Deed::PackOpened, {kind});
    opened.emplace_back(std::move(pack), std::move(cards));
  }
  // Cards are described only after the last pack was opened: the app tells new ones by their counts then.
  json::array packs;
  for (const auto& [pack, cards] : opened)
    packs.push_back({{"pack_instance", pack}, {"collectible_instances", CardInstances(call, cards)}});
  return {{"instance_data", std::move(packs)}, {"pack_definitions", std::move(definitions)}};
}

// Packs arrive unopened.
void GivePacks(Call& call, const json::value& packs, json::object& grant) {
  json::object instances, definitions;
  for (const auto& [kind, count] : packs.as_object()) {
    definitions[kind] = call.Get(PACK_DEFINITIONS, kind);
    for (int left = AmountOf(count); left > 0; --left) {
      const std::string id = Engine::NewGuid();
      call.Put(PACK_INSTANCES, NewPack(id, kind, call.Profile(), call.Now()));
      instances[id] = kind;
    }
  }
  grant["pack_instance_ids"] = std::move(instances);
  grant["pack_definitions"] = std::move(definitions);
}

void Packs(Service& service) {
  service.Find("pack_instances/find", PACK_INSTANCES);
  service.Count("pack_instances/unopened_count", PACK_INSTANCES);
  service.Post("pack_instances/open", OpenPacks);
}

const ServiceFile PACKS_FILE{"packs", Packs};
const RewardKind PACK_REWARDS{"packs", GivePacks};

}  // namespace
}  // namespace Sandbox
