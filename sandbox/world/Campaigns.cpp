// Campaigns: one in each state that the screens know, and Marlow's journeys through them.
#include "sandbox/world/Campaigns.h"

#include <fmt/format.h>

#include "engine/base/Time.h"
#include "sandbox/Times.h"
#include "sandbox/campaigns/Runs.h"
#include "sandbox/world/Customizations.h"
#include "sandbox/world/Marlow.h"
#include "sandbox/world/Theme.h"

namespace Sandbox::World {
namespace {

// A deed that has to be done so many times. With ids, only what is done with one of these counts.
struct CampaignNeed {
  // Goes out as "tracked_type", so it has to be a name under which such deeds are counted.
  const char* Deed;
  int Count;
  // What this need pays by itself, apart from the rewards of its aim and its tier. If empty, the
  // document has no "reward" at all.
  json::object Reward = {};
  std::vector<std::string> Ids = {};
};

// One objective of a tier. Its needs belong together, while several aims in one tier are
// alternatives: a single complete one is enough to claim the tier.
struct CampaignAim {
  std::vector<CampaignNeed> Needs;
  json::object Reward = {};
  std::vector<std::string> Products = {};  // sold within the tier
  std::vector<const char*> Links = {};
};

// The texts and terms of one tier. Asks becomes the "reward_description", and Reward the
// "overall_reward", which is written even if it is empty.
struct TierPlan {
  const char *Title, *Description, *Asks;
  json::object Reward;
  std::vector<CampaignAim> Aims;
  double Hours = 0;  // to finish it in; 0: until the campaign ends
  // The threshold tiers below have a single aim that asks for the same deed in rising counts, each
  // with its own reward, such as 5, 10 and 20 cards. HasPicture has to be read by both
  // TierDocument, which names the picture, and AddCampaignPictures, which supplies it.
  bool IsThreshold = false, HasPicture = false;
};

struct CampaignPlan {
  const char *Title, *Description;
  // Counted back from the first time the campaign is filled in. A negative number lies ahead: -4
  // starts the campaign four days later.
  double BeganDaysAgo, Days;
  std::vector<TierPlan> Tiers;
  json::object More = {};  // further fields of its document
  CoverData Cover = {};
};

// The pack's id is put together at run time, so the inner object is built by key. Number 4 with
// the default count gives {"packs": {"<prefix>pack-4": 1}}.
json::object PacksWon(const Edition& edition, int number, int count = 1) {
  json::object packs;
  packs[fmt::format("{}pack-{}", edition.Prefix, number)] = count;
  return {{"packs", std::move(packs)}};
}

// Campaigns have the ids "campaign-1", "campaign-2"…, which journeys keep: only ever add to the end.
std::vector<CampaignPlan> CampaignPlans(const Edition& edition) {
  const auto packs = [&](int number, int count = 1) { return PacksWon(edition, number, count); };
  const auto product = [&](int number) { return fmt::format("{}product-{}", edition.Prefix, number); };
  // The arguments are indices into the edition's cards, not card numbers, and aren't checked. An
  // edition needs at least 41 cards for the highest index used below, 40.
  const auto faces = [&](int first, int second) {
    return std::vector{edition.Cards[first].Image, edition.Cards[second].Image};
  };
  // The same avatar as on the first prize wheel, so a collector can come by it in two ways.
  const json::object avatar = {
      {"customization_unlocks", {{"avatar", json::array{AvatarId(FREE_AVATARS + 1)}}}}, {"gems", 40}};
  const auto trophy = [&](int number, int gems) -> json::object {
    return {{"trophies", json::array{fmt::format("{}trophy-{}", edition.Prefix, number)}}, {"gems", gems}};
  };
  // An edition without contests or a wheel gets other texts, and another deed in the last tier of
  // the first campaign. The number and order of campaigns, tiers, aims and needs stay the same in
  // all editions, as ids and MARLOWS_WAYS count on these positions.
  const bool plays = edition.HasContests, spins = edition.HasWheel;
  const char *const game = plays ? "contest" : "arcade", *const place = plays ? "contests" : "wheel";

  return {
      {"Road to the final",
       "Five tiers, from the first pack to the last match. Everything you do on the way counts.",
       9,
       28,
       {{"Warm-up",
         "Every road begins with a pack.",
         "Open two packs.",
         {{"coins", 500}},
         {{.Needs = {{"pack", 2}}, .Links = {"store"}}}},
        {spins ? "Luck of the wheel" : "Lucky tickets",
         spins ? "The wheel knows who comes often." : "Luck knows who comes often.",
         spins ? "Play the prize wheel three times." : "Win three prizes with your tickets.",
         packs(1),
         {{.Needs = {{"arcade", 3}}, .Links = {"wheel"}}}},
        {"Two ways up",
         "Collectors buy, traders talk. One of the two ways is enough.",
         "Finish either objective.",
         {{"coins", 1000}},
         {{.Needs = {{"collectible", 10}, {"product", 1, {{"gems", 5}}, {product(2)}}},
           .Reward = packs(4),
           .Products = {product(2), product(3)},
           .Links = {"store", "collection"}},
          {.Needs = {{"trade_sent", 3}, {"trade_accepted", 1, {{"coins", 250}}}},
           .Reward = packs(5),
           .Links = {"trade"}}},
         0,
         false,
         true},
        {"Against the clock",
         "A week for the workshop and the box.",
         "Be done before the time is up.",
         trophy(7, 30),  // the last tier asks for one
         {{.Needs = {{"parallel", 1}, {"mystery_box", 1}}, .Links = {"fusion", "home"}}},
         7 * 24},
        {"The final",
         "Who comes this far has earned a place on the wall.",
         plays ? "Play a contest, and show what you have won." : "Use a ticket, and show what you have won.",
         trophy(9, 100),
         {{.Needs = {{game, 1}, {"trophy", 1}}, .Reward = packs(2), .Links = {place, "trophies"}}},
         0,
         false,
         true}},
       {{"has_feed", true}, {"closed_to_guests", true}},
       {.Color = 0xF2B01E, .Cards = faces(9, 26)}},

      {"Rookie week",
       "Three short tiers that show you around. You can play it as often as you like.",
       2,
       12,
       {{"Your first pack",
         "There is a free one here every day.",
         "Open a pack.",
         {{"coins", 250}},
         {{.Needs = {{"pack", 1}}, .Products = {product(5)}}}},
        {"Say hello",
         spins ? "To the wheel, or to another collector." : "To Lady Luck, or to another collector.",
         spins ? "Play the prize wheel or offer a trade." : "Use a ticket or offer a trade.",
         packs(1),
         {{.Needs = {{"arcade", 1}}, .Links = {"wheel"}},
          {.Needs = {{"trade_sent", 1}}, .Links = {"trade"}}}},
        {"Card rush",
         "Three days, and the more cards the better.",
         "What you have reached by then is yours.",
         {{"gems", 10}},
         {{.Needs = {{"collectible", 5, {{"coins", 100}}},
                     {"collectible", 10, {{"coins", 200}}},
                     {"collectible", 20, packs(5)}},
           .Links = {"store"}}},
         72,
         true}},
       {{"allow_repeat", true}},
       {.Color = 0x18A572, .Cards = faces(40, 12)}},

      {"Opening night",
       "The first campaign of the season.",
       17,
       14,
       {{"Curtain up", "", "Open three packs.", {{"coins", 300}}, {{.Needs = {{"pack", 3}}}}},
        {"Encore", "", "Have two trades accepted.", packs(1), {{.Needs = {{"trade_accepted", 2}}}}},
        {"Standing ovation", "", "Collect 100 cards.", packs(2), {{.Needs = {{"collectible", 100}}}}}},
       {{"has_feed", true}},
       {.Color = 0xE75698, .Cards = faces(3, 7)}},

      {"Trading post",
       "Ten days for those who like to haggle.",
       -4,
       10,
       {{"Open for business", "", "Offer five trades.", packs(4), {{.Needs = {{"trade_sent", 5}}}}}},
       {},
       {.Color = 0x1F6FEB, .Cards = faces(17, 21)}},

      {"Makers' fair",
       "The workshop opens its doors to everybody who likes to craft.",
       1,
       30,
       {{"Apprentice", "", "Craft two things.", packs(3), {{.Needs = {{"parallel", 2}}}}}},
       {{"preview_days", 7}},
       {.Color = 0xE0463B, .Cards = faces(30, 33)}},

      {"Season opener",
       "A single tier to get started.",
       6,
       25,
       {{"Kick-off", "", "Open a pack.", {{"coins", 200}}, {{.Needs = {{"pack", 1}}}}}},
       {},
       {.Color = 0x5B6B7C, .Cards = faces(5, 8)}},

      {"Pack rally",
       "Open as many packs as you can.",
       5,
       20,
       {{"First lap", "", "Open a pack.", {{"coins", 150}}, {{.Needs = {{"pack", 1}}, .Links = {"store"}}}},
        {"Second lap",
         "Every stage pays.",
         "Open up to ten packs.",
         {{"gems", 20}},
         {{.Needs = {{"pack", 3, {{"coins", 300}}},
                     {"pack", 5, {{"coins", 500}}},
                     {"pack", 7, packs(1)},
                     {"pack", 10, avatar}},
           .Links = {"store"}}},
         0,
         true}},
       {{"allow_repeat", true}},
       {.Color = 0x8A5CF6, .Cards = faces(14, 19)}},
  };
}

// ---- Documents

json::object AimDocument(const CampaignAim& aim, const std::string& id) {
  // Needs are numbered from 1 within the aim, and their ids extend the aim's. The second need of
  // "campaign-1-tier-3-1" is "campaign-1-tier-3-1-2", after the edition's prefix. Journeys keep
  // their counts under these ids, so to reorder needs is to give old counts a new meaning.
  json::array needs;
  for (const CampaignNeed& need : aim.Needs) {
    json::object document = {{"id", fmt::format("{}-{}", id, needs.size() + 1)},
                             {"sub_type", need.Ids.empty() ? "generic_counter" : "specific_counter"},
                             {"required_count", need.Count},
                             {"tracked_type", need.Deed}};
    // Present only with "specific_counter": a generic counter takes each deed of its type,
    // whatever it was done with.
    if (!need.Ids.empty()) document["tracked_ids"] = json::value_from(need.Ids);
    if (!need.Reward.empty()) document["reward"] = need.Reward;
    needs.push_back(std::move(document));
  }
  json::array links;
  for (const char* link : aim.Links) links.push_back({{"url", link}});
  json::object document = {
      {"id", id},
      {"links", {{"products", json::value_from(aim.Products)}, {"deeplinks", std::move(links)}}},
      {"requirements", std::move(needs)}};
  if (!aim.Reward.empty()) document["reward"] = aim.Reward;
  return document;
}

json::object TierDocument(const TierPlan& tier, const std::string& id) {
  json::array aims;
  for (const CampaignAim& aim : tier.Aims)
    aims.push_back(AimDocument(aim, fmt::format("{}-{}", id, aims.size() + 1)));
  json::object document = {{"id", id},
                           {"title", tier.Title},
                           {"description", tier.Description},
                           {"reward_description", tier.Asks},
                           {"image", tier.HasPicture ? id + ".jpg" : ""},
                           {"overall_reward", tier.Reward},
                           {"is_threshold", tier.IsThreshold},
                           {"disable_completed_products", true},
                           {"objectives", std::move(aims)}};
  // Left out when there is no limit of its own, so that a reader doesn't take 0 for a tier that is
  // over at once. "Against the clock" gets 168 hours.
  if (tier.Hours > 0) document["hours"] = tier.Hours;
  return document;
}

// The number counts from 1, while the lists of plans count from 0. The result also names the
// campaign's picture.
std::string CampaignId(const Edition& edition, std::size_t number) {
  return fmt::format("{}campaign-{}", edition.Prefix, number);
}

std::string TierId(const Edition& edition, std::size_t campaign, std::size_t number) {
  return fmt::format("{}-tier-{}", CampaignId(edition, campaign), number);
}

// A campaign is held again after each pause. One that is there already keeps its dates, and with them the
// journeys of those who have joined.
json::object CampaignDocument(Documents& documents, const Edition& edition, const CampaignPlan& plan,
                              std::size_t number) {
  // Days between the end of one run and the start of the next. A campaign of 28 days is held anew
  // every 43.
  constexpr double PAUSE = 15;
  json::array tiers;
  for (const TierPlan& tier : plan.Tiers)
    tiers.push_back(TierDocument(tier, TierId(edition, number, tiers.size() + 1)));
  const std::string id = CampaignId(edition, number);
  // This must be read before FillCampaigns replaces the collection. Only the first start is
  // carried over, and the other fields are written afresh from the plan. Were the start worked out
  // again at each filling, the runs would shift, and the "run" that journeys hold would no longer
  // match one.
  const auto known = documents.Get(CAMPAIGNS, edition.Key, id);
  json::object document = {
      {"id", id},
      {"title", plan.Title},
      {"description", plan.Description},
      {"image", id + ".jpg"},
      {"first_start_at",
       known && known->contains("first_start_at")
           ? known->at("first_start_at")
           : json::value(TimeText(Engine::UtcNow() - Engine::TimeSpan::FromDays(plan.BeganDaysAgo)))},
      {"days", plan.Days},
      {"every_days", plan.Days + PAUSE},
      {"journey_id", fmt::format("{}journey-definition-{}", edition.Prefix, number)},
      {"journey", {{"tiers", std::move(tiers)}}}};
  // Comes last, so a field in More overrides one of the same name set above.
  for (const auto& [key, value] : plan.More) document[key] = value;
  return document;
}

// ---- Marlow

// How far Marlow is in a campaign: the tiers that he has claimed, and his counts in the next one, a list for
// each objective.
struct CampaignWay {
  std::size_t Campaign, Claimed;
  std::vector<std::vector<int>> Counts = {};
};
// In campaign 1 two tiers are claimed, and the third stands at 6 of 10 cards, no product, 2 of 3
// trades sent and none accepted. Campaign 3 stands at 61 of 100 cards. Campaign 6 is finished,
// with its single tier claimed. In campaign 7 all four stages of the second tier are reached, up
// to 10 packs, but the tier isn't claimed yet.
const CampaignWay MARLOWS_WAYS[] = {
    {1, 2, {{6, 0}, {2, 0}}}, {3, 2, {{61}}}, {6, 1}, {7, 1, {{10, 10, 10, 10}}}};

// A tier was claimed by one complete objective: its first.
json::object CountsOfClaimed(const json::value& tier) {
  // The counts equal what was required, so the claimed tier reads as just complete. The tier needs
  // at least one objective, as at(0) throws without it.
  json::object counts;
  for (const json::value& need : tier.at("objectives").at(0).at("requirements").as_array())
    counts[need.at("id").as_string()] = need.at("required_count");
  return counts;
}

void AddJourney(Documents& documents, const Edition& edition, const CampaignWay& way,
                const json::object& campaign) {
  const std::string id = fmt::format("{}journey-{}", edition.Prefix, way.Campaign);
  const auto known = documents.Get(JOURNEYS, edition.Key, id);
  // A journey that has a run is left as it is, so that a new filling doesn't undo what has been
  // played since. One without a run is written again under the same id.
  if (known && known->contains("run")) return;

  // The start of the campaign's run as of now. It serves as the journey's "run", which ties the
  // journey to that one run and not to the campaign as a whole.
  const Engine::DateTime began = PresentRun(campaign, Engine::UtcNow()).Starts;
  json::array steps;
  // The number of steps so far is the index of the next tier to take. Each claimed tier began with
  // the run, and they were claimed a day apart: the first one day after the start, the second two.
  while (steps.size() < way.Claimed)
    steps.push_back({{"began_at", TimeText(began)},
                     {"counts", CountsOfClaimed(campaign.at("journey").at("tiers").at(steps.size()))},
                     {"claimed_at", TimeText(began + Engine::TimeSpan::FromDays(double(steps.size()) + 1))}});
  // The tier in progress has counts but no "claimed_at". The keys must be the ids that AimDocument
  // gave to the needs. For campaign 1 with two tiers claimed, the value 2 goes under
  // "campaign-1-tier-3-2-1". Its time begins now, not with the run, so a limit in hours would
  // start at the filling.
  if (!way.Counts.empty()) {
    json::object counts;
    for (std::size_t aim = 0; aim < way.Counts.size(); ++aim)
      for (std::size_t need = 0; need < way.Counts[aim].size(); ++need)
        counts[fmt::format("{}-{}-{}", TierId(edition, way.Campaign, way.Claimed + 1), aim + 1, need + 1)] =
            way.Counts[aim][need];
    steps.push_back({{"began_at", TimeText(Engine::UtcNow())}, {"counts", std::move(counts)}});
  }
  documents.Put(JOURNEYS, edition.Key,
                {{"id", id},
                 {"profile_id", MarlowsProfile(edition)},
                 {"campaign_id", campaign.at("id")},
                 {"journey_id", campaign.at("journey_id")},
                 {"run", TimeText(began)},
                 {"round", 1},
                 {"tiers", std::move(steps)}});
}

// The order matters: the documents are built while the old ones can still be read, then they
// replace them, and only then are the journeys added, from the new documents with their settled
// dates.
void FillCampaigns(Documents& documents) {
  for (const Edition& edition : Editions()) {
    std::vector<json::object> campaigns;
    for (const CampaignPlan& plan : CampaignPlans(edition))
      campaigns.push_back(CampaignDocument(documents, edition, plan, campaigns.size() + 1));
    documents.Replace(CAMPAIGNS, edition.Key, campaigns);
    // The ways count campaigns from 1, hence the subtraction. A way must not name a campaign
    // beyond the seven plans, as the index isn't checked.
    for (const CampaignWay& way : MARLOWS_WAYS)
      AddJourney(documents, edition, way, campaigns[way.Campaign - 1]);
  }
}

void AddCampaignPictures(Pictures& pictures) {
  for (const Edition& edition : Editions())
    for (std::size_t number = 0; const CampaignPlan& plan : CampaignPlans(edition)) {
      // Raised before its first use, so that the ids match those of CampaignDocument, which count
      // from 1.
      ++number;
      pictures.Covers[{CoverKind::Campaign, CampaignId(edition, number)}] = plan.Cover;
      // Tiers share the kind of the campaigns and are told apart by their ids. The key is the
      // document's "image" without ".jpg". A tier's cover takes over the campaign's colour but not
      // its cards.
      for (std::size_t tier = 1; tier <= plan.Tiers.size(); ++tier)
        if (plan.Tiers[tier - 1].HasPicture)
          pictures.Covers[{CoverKind::Campaign, TierId(edition, number, tier)}] = {.Color = plan.Cover.Color};
    }
}

}  // namespace

const Theme CAMPAIGNS_AND_JOURNEYS{"campaigns", 4, FillCampaigns, AddCampaignPictures};

}  // namespace Sandbox::World
