// The mystery box: a free pack from one of several sets, some hours after the last.
#include "sandbox/Service.h"
#include "sandbox/Times.h"
#include "sandbox/assets/Chance.h"
#include "sandbox/books/Ledger.h"
#include "sandbox/world/Checklists.h"
#include "sandbox/world/FreeRewards.h"

namespace Sandbox {
namespace {

// Gives a free pack every so many hours and tells what may be in it. The state is in the ledger:
// the last entry for the box sets the time of the next one, and the number of entries chooses the
// draw. ClaimBox checks the time, draws, gives the pack and then works out the next time.
// TellContents goes through the sets, waves and variants behind the box, with what the collector
// owns of them.
constexpr int BOX_NOT_READY = 13400;
// Entries are found again by this text. With another one, every collector would count as never
// having opened a box.
constexpr std::string_view SOURCE_OF_BOX = "mystery_box";

json::object PresentBox(Call& call) {
  if (auto box = call.First(MYSTERY_BOXES, {})) return std::move(*box);
  // The three requests all come through here, so without a box each of them is refused.
  throw Refusal(NOT_FOUND, "There is no mystery box now.");
}

Engine::DateTime NextBoxTime(Call& call, const json::object& box) {
  const std::optional<Engine::DateTime> last = Ledger(call).Last(SOURCE_OF_BOX);
  // Opened at 9:00 with 4 hours to wait, the next box is ready at 13:00. Whoever never opened one
  // gets the present time, which ClaimBox accepts.
  return last ? *last + Engine::TimeSpan::FromHours(box.at("hours").to_number<double>()) : call.Now();
}

json::value TellBox(Call& call) {
  return {{"next_claimable_time", TimeText(NextBoxTime(call, PresentBox(call)))}};
}

json::value ClaimBox(Call& call) {
  const json::object box = PresentBox(call);
  if (call.Now() < NextBoxTime(call, box)) throw Refusal(BOX_NOT_READY, "The next box isn't ready yet.");
  const json::array& contents = box.at("contents").as_array();
  // Counted before the pack is given, so the first box draws with 0. The collector and this number
  // fix the draw, and a repeated attempt gets the same pack.
  const int number = Ledger(call).Count(SOURCE_OF_BOX);
  const json::value& drawn =
      contents.at(Chance(call.Profile()).Pick(std::to_string(number), int(contents.size())));
  json::object grant = call.Give({{"packs", {{drawn.at("pack_id").as_string(), 1}}}}, SOURCE_OF_BOX);
  call.Did(Deed::MysteryBoxOpened, {std::string(box.at("id").as_string())});
  // The next time is asked for after giving, so that it follows from the entry just booked and not
  // from the one before.
  return {{"container_type", box.at("container")},
          {"next_claimable_time", TimeText(NextBoxTime(call, box))},
          {"redemption_response", std::move(grant)}};
}

json::array VariantsOfWave(Call& call, const json::value& wave) {
  // Asks for the number of cards owned along with the stored variant. It is worked out for the
  // collector bound to :me.
  constexpr std::string_view OWNED_CARDS[] = {"owned_collectibles"};
  const Query ofWave{.Filter = {{"wave_id", wave}}};
  const json::value variants = json::parse(
      call.All().Texts(VARIANTS, call.Edition(), call.All().Find(VARIANTS, call.Edition(), ofWave).Ids,
                       OWNED_CARDS, {{":me", json::string(call.Profile())}}));
  json::array told;
  for (const json::value& variant : variants.as_array())
    told.push_back({{"variant_id", variant.at("id")},
                    {"variant_name", variant.at("name")},
                    {"max_card_count", variant.at("total_collectibles")},
                    {"owned_collectibles", variant.at("owned_collectibles")}});
  return told;
}

json::value TellContents(Call& call) {
  const json::object box = PresentBox(call);
  json::array summaries;
  // Every content names a set, which is told with all its waves, whichever pack a draw would give.
  for (const json::value& content : box.at("contents").as_array()) {
    const json::object set = call.Get(SETS, content.at("set_id").as_string());
    json::array waves;
    for (const json::value& wave : set.at("waves").as_array())
      waves.push_back({{"wave_id", wave.at("id")},
                       {"wave_name", wave.at("name")},
                       {"variants", VariantsOfWave(call, wave.at("id"))}});
    summaries.push_back({{"set_id", set.at("id")},
                         {"set_name", set.at("name")},
                         {"set_image", set.at("image")},
                         {"set_description", set.at("description")},
                         {"waves", std::move(waves)}});
  }
  return {{"id", box.at("id")}, {"description", box.at("description")}, {"summaries", std::move(summaries)}};
}

void MysteryBox(Service& service) {
  service.Get("mystery_box_instances/info", TellBox);
  service.Get("mystery_box_instances/claim", ClaimBox);
  service.Get("mystery_box_definitions/get_details", TellContents);
}

const ServiceFile MYSTERY_BOX_FILE{"dispensary", MysteryBox};

}  // namespace
}  // namespace Sandbox
