// Arcade: each collector has a wheel of prizes for a day, and spins it with tickets that come by themselves
// or with energy that videos pay.
#include "sandbox/world/Arcade.h"

#include <algorithm>
#include <fmt/format.h>

#include "sandbox/Service.h"
#include "sandbox/Times.h"
#include "sandbox/assets/Chance.h"
#include "sandbox/books/Books.h"
#include "sandbox/services/rewards/Ads.h"
#include "sandbox/world/Checklists.h"
#include "sandbox/world/Collectors.h"
#include "sandbox/world/Customizations.h"
#include "sandbox/world/Packs.h"

namespace Sandbox {
namespace {

// Keeps a wheel of prizes for each collector, takes tickets or energy for a spin, and gives the
// prize that was won. FindAvailable shows the running wheel or makes a new one, and Play marks
// prizes in the stored wheel as claimed until none is open. The number of tickets lives in the
// profile, while the energy and the time of the next drip live in the wallet document. Wallet
// catches up on tickets when it is constructed, so even a request that just looks at it can write.
constexpr int NOT_ENOUGH_RESOURCES = 13500, WHEEL_IS_EMPTY = 13501;
// One ticket every 1200 seconds, so an empty wallet is full after 200 minutes.
constexpr int MOST_TICKETS = 10, DRIP_SECONDS = 20 * 60;
constexpr auto WHEEL_LASTS = Engine::TimeSpan::FromHours(24);
constexpr const char* ENERGY = "arcade_energy";

// A newcomer's wallet is full. Tickets drip only while there is room, and the first takes a whole interval.
class Wallet {
 public:
  explicit Wallet(Call& call) : call(call) {
    if (auto stored = call.All().Get(TICKET_WALLETS, call.Edition(), call.Profile())) {
      wallet = std::move(*stored);
      Refill();
    } else {
      wallet = {{"id", call.Profile()}, {ENERGY, 0}, {"next_update_ts", TimeText(call.Now() + Drip())}};
      // Only what is missing is given: a profile that has 4 tickets already gets 6.
      AddTickets(MOST_TICKETS - Tickets());
    }
  }

  void AddEnergy(int amount) {
    wallet[ENERGY] = Energy() + amount;
    Save();
  }

  // Energy is spent before tickets, since the collector gets more of it only when none is left.
  void Pay(int price, const std::string& source) {
    // Noted before paying, since the payment may lower the number.
    const bool wasFull = Tickets() >= MOST_TICKETS;
    // With a price of 3 and 1 energy, the energy goes first and 2 tickets are paid.
    const int energy = std::min(price, Energy());
    wallet[ENERGY] = Energy() - energy;
    call.Pay({.Tickets = price - energy}, source, NOT_ENOUGH_RESOURCES);
    // While the wallet was full, the time of the next drip stood still and may be long past.
    // Unless it starts anew, the next refill would pay for all that time.
    if (wasFull) wallet["next_update_ts"] = TimeText(call.Now() + Drip());
    Save();
  }

  json::object Tell() const {
    json::object told = wallet;
    told["number"] = Tickets();
    told["max"] = MOST_TICKETS;
    return told;
  }

  static json::object Rules() {
    return {{"drip_interval", DRIP_SECONDS}, {"drip_amount", 1}, {"max_wallet_size", MOST_TICKETS}};
  }

 private:
  static Engine::TimeSpan Drip() { return Engine::TimeSpan::FromSeconds(DRIP_SECONDS); }
  int Energy() const { return wallet.at(ENERGY).to_number<int>(); }
  int Tickets() const {
    // Read from the profile at every call, because giving and paying change the number there and a
    // kept one would be outdated.
    const json::object profile = call.Get(PROFILES, call.Profile());
    const json::value* tickets = profile.if_contains("tickets");
    return tickets && !tickets->is_null() ? tickets->to_number<int>() : 0;
  }

  void Refill() {
    const int room = MOST_TICKETS - Tickets();
    Engine::DateTime next = TimeOf(wallet.at("next_update_ts"));
    // The next drip is set at most one interval ahead, so more than two can't come from a clock
    // that runs evenly. Setting it to now makes one ticket due at once.
    if (next > call.Now() + Drip() + Drip()) next = call.Now();  // by a clock that was ahead
    // A full wallet keeps its old time here, and Pay sets a new one.
    if (room <= 0 || call.Now() < next) return;
    // If the drip was due 50 minutes ago, 1 + 50 / 20 makes 3 tickets. The next time then moves by
    // 60 minutes to 10 minutes from now, so the part of an interval that has passed isn't lost.
    const auto due = 1 + (call.Now() - next).Ticks() / Drip().Ticks();
    wallet["next_update_ts"] = TimeText(next + Engine::TimeSpan(due * Drip().Ticks()));
    // Tickets beyond the room are lost: 3 due with room for 2 give 2.
    AddTickets(int(std::min<std::int64_t>(due, room)));
  }

  void AddTickets(int count) {
    if (count > 0) call.Give({{"tickets", count}}, "arcade/drip");
    // Saved even when no ticket is added, as a new wallet must be stored although the profile is
    // full already.
    Save();
  }
  void Save() { call.Put(TICKET_WALLETS, wallet); }

  Call& call;
  json::object wallet;
};

// ---- Wheels

// An avatar that the collector owns already is replaced by coins.
json::object PrizeFor(const json::object& profile, const json::value& bundle) {
  const json::value* unlocks = bundle.as_object().if_contains("customization_unlocks");
  if (!unlocks) return bundle.as_object();
  const json::value& avatar = unlocks->at("avatar").at(0);
  const json::array& owned = profile.at("customization_instance").at("avatar_unlocked").as_array();
  // The coins replace the whole bundle, not just the avatar in it. The first avatar named decides.
  return std::ranges::count(owned, avatar) > 0 ? json::object{{"coins", 2500}} : bundle.as_object();
}

json::object NewWheel(Call& call) {
  const std::vector<std::string> kinds = call.All().Find(ARCADE_DEFINITIONS, call.Edition(), {}).Ids;
  const int spunBefore = call.Count(ARCADE_INSTANCES, {});
  // The kinds take turns: with 3 of them, counts of 0, 1, 2 and 3 choose the first, second, third
  // and first again. The same count also numbers the new wheel.
  json::object definition = call.Get(ARCADE_DEFINITIONS, kinds.at(spunBefore % kinds.size()));
  const json::object profile = call.Get(PROFILES, call.Profile());
  json::array prizes;
  for (const json::value& bundle : definition.at("prizes").as_array())
    prizes.push_back({{"claimed", false}, {"redeemable", PrizeFor(profile, bundle)}});
  // The wheel has its own list of prizes with their claimed marks, so the copy of the definition
  // goes without. It must stay until the loop above has read it.
  definition.erase("prizes");
  json::object wheel{{"id", fmt::format("{}/{}", call.Profile(), spunBefore + 1)},
                     {"app", call.Edition()},
                     {"profile_id", call.Profile()},
                     {"status", "available"},
                     {"created_at", TimeText(call.Now())},
                     {"expires_at", TimeText(call.Now() + WHEEL_LASTS)},
                     {"prizes", std::move(prizes)},
                     {"arcade_definition_id", definition.at("id")},
                     {"arcade_definition", definition}};
  call.Put(ARCADE_INSTANCES, wheel);
  return wheel;
}

json::object CurrentWheel(Call& call) {
  // A new wheel expires in 24 hours. One that expires more than 48 hours from now was made while
  // the clock was ahead, and is passed over.
  const Query running{
      .Filter = {{"profile_id", call.Profile()},
                 {"expires_at",
                  {{"gt", TimeText(call.Now())}, {"le", TimeText(call.Now() + WHEEL_LASTS + WHEEL_LASTS)}}}}};
  if (auto wheel = call.First(ARCADE_INSTANCES, running)) return std::move(*wheel);
  return NewWheel(call);
}

// The ids that a wheel's prizes name, whose documents the answer brings along.
class Named {
 public:
  explicit Named(const json::object& wheel) {
    for (const json::value& prize : wheel.at("prizes").as_array()) {
      const json::object& bundle = prize.at("redeemable").as_object();
      NoteKeys(bundle, "collectibles", Cards);
      NoteKeys(bundle, "packs", Packs);
      // Here the ids stand in lists under their type, while cards and packs have them as keys with
      // a count.
      if (const json::value* unlocks = bundle.if_contains("customization_unlocks"))
        for (const auto& [type, ids] : unlocks->as_object())
          for (const json::value& id : ids.as_array()) Customizations.emplace_back(id.as_string());
    }
  }

  static json::object ById(const json::value& documents) {
    json::object byId;
    for (const json::value& document : documents.as_array()) byId[document.at("id").as_string()] = document;
    return byId;
  }

  std::vector<std::string> Cards, Packs, Customizations;

 private:
  static void NoteKeys(const json::object& bundle, const char* key, std::vector<std::string>& ids) {
    if (const json::value* counts = bundle.if_contains(key))
      for (const auto& [id, count] : counts->as_object()) ids.emplace_back(id);
  }
};

json::value FindAvailable(Call& call) {
  json::object wheel = CurrentWheel(call);
  // Copies the ids, so the wheel can be moved into the answer below.
  const Named named(wheel);
  const json::string me(call.Profile());
  const std::string cards = call.All().Texts(CARDS, call.Edition(), named.Cards, CARD_COUNTS_AND_MARKS,
                                             {{":me", me}, {":owner", me}});
  const VideosOfDay videos = CountVideos(call, ENERGY);
  return {{"unopenable_collectibles_map", Named::ById(json::parse(cards))},
          {"packs_map", Named::ById(call.ById(PACK_DEFINITIONS, named.Packs))},
          {"customizations_map", Named::ById(call.ById(CUSTOMIZATION_DEFINITIONS, named.Customizations))},
          {"max_ads_per_day", videos.Limit},
          {"ads_watched_last_24_hours", videos.Watched},
          {"arcade_instance", std::move(wheel)}};
}

json::value Play(Call& call) {
  json::object wheel = call.GetOwn(ARCADE_INSTANCES, call.Text("instance_id"));
  // Refuses at the very moment of expiry too, just when CurrentWheel stops finding the wheel.
  if (TimeOf(wheel.at("expires_at")) <= call.Now())
    throw Refusal(NOT_FOUND, "This wheel has been replaced by a new one.");
  json::array& prizes = wheel.at("prizes").as_array();
  std::vector<int> open;
  for (int place = 0; place < int(prizes.size()); ++place)
    if (!prizes[place].at("claimed").as_bool()) open.push_back(place);
  if (open.empty()) throw Refusal(WHEEL_IS_EMPTY, "You have won all prizes of this wheel.");

  // The number of prizes won so far, which chooses both the price and the draw. With 8 prizes and
  // 6 open it is 2, the place of the third price.
  const std::size_t spin = prizes.size() - open.size();
  const std::string id(wheel.at("id").as_string()), kind(wheel.at("arcade_definition_id").as_string());
  // The pick is a place among the open prizes, and open turns it into one of the whole wheel: with
  // 0, 3 and 5 open, a pick of 1 wins prize 3. The wheel's id and the spin fix the result, so a
  // repeated attempt can't draw another prize.
  const int won = open[Chance(id).Pick(fmt::format("spin {}", spin), int(open.size()))];
  const json::value& cost = wheel.at("arcade_definition").at("play_cost").at(spin);
  // Constructed before paying, so that tickets which are due by now can be used for this spin.
  Wallet wallet(call);
  // Paid before the prize is marked, so a refusal leaves the stored wheel as it was.
  wallet.Pay(AmountOf(cost.at("tickets")), "arcade/" + kind);
  json::object& prize = prizes[won].as_object();
  prize["claimed"] = true;
  // The claimed mark is stored before the prize is given, so the next spin no longer has this
  // prize among the open ones.
  call.Put(ARCADE_INSTANCES, wheel);

  json::object grant = call.Give(prize.at("redeemable").as_object(), "arcade/" + kind);
  call.Did(Deed::WheelSpun, {kind});
  return {{"arcade_instance", wheel},
          {"redemption_response", std::move(grant)},
          {"prize_index", won},
          {"tickets", wallet.Tell()}};
}

void FindAndPlay(Service& service) {
  service.Post("arcade_instances/find_available", FindAvailable);
  service.Post("arcade_instances/play", Play);
  service.Post("tbr/get_wallet", [](Call& call) -> json::value {
    return {{"tickets", Wallet(call).Tell()}, {"arcade_config", Wallet::Rules()}};
  });
}

const ServiceFile ARCADE_FILE{"arcade", FindAndPlay};
// Brings energy from a reward, such as that for a video, into the wallet document, where Pay looks
// for it.
const RewardKind ENERGY_REWARDS{ENERGY, [](Call& call, const json::value& amount, json::object&) {
                                  Wallet(call).AddEnergy(AmountOf(amount));
                                }};

}  // namespace
}  // namespace Sandbox
