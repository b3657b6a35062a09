// Checklists: cards with all that they refer to, and the sets that they make up.
#include "sandbox/world/Checklists.h"

#include <algorithm>
#include <array>
#include <fmt/format.h>

#include "sandbox/Times.h"
#include "sandbox/assets/Chance.h"
#include "sandbox/assets/Parallels.h"
#include "sandbox/world/CardEffects.h"
#include "sandbox/world/Editions.h"
#include "sandbox/world/Scoring.h"
#include "sandbox/world/Theme.h"

namespace Sandbox {
namespace {

// Gives SQL for one column of a profile's holding of the card. Both arguments become part of the
// text, and the profile is the name of a parameter, ":me" or ":owner", not an id. A card that was
// never held has no row, and the subquery yields NULL, with which no comparison is true in SQL.
// ifnull turns that into 0, so the card sorts and filters as "none" or "no".
std::string OfHolding(std::string_view column, std::string_view profile) {
  return fmt::format("ifnull((SELECT {} FROM holdings WHERE profile = {} AND card = ROW.id), 0)", column,
                     profile);
}
// True if the profile has no copy. A holding also carries marks such as "wishlisted", so a row can
// exist with a count of 0. Without the test of the count, such a card would pass for owned.
std::string Lacks(std::string_view profile) {
  return fmt::format("NOT EXISTS (SELECT 1 FROM holdings WHERE profile = {} AND card = ROW.id AND count > 0)",
                     profile);
}
// Sorts by the "sort_key" that Designations hands out, and not by id. It is looked up per app,
// since each edition has designations of its own.
constexpr char PLACE_OF_DESIGNATION[] =
    "(SELECT sort_key FROM designations WHERE app = :app AND id = ROW.designation_id)";
// The argument is an SQL expression over the columns of prints, such as "active + burned". A card
// without a row there counts 0.
std::string OfPrints(std::string_view sum) {
  return fmt::format("ifnull((SELECT {} FROM prints WHERE card = ROW.id), 0)", sum);
}

}  // namespace

// A field is read from the document under its own name, from a path such as "set_meta.set_id", or
// worked out by SQL. The SQL needs the parameters :me, :owner, :app and :ids, depending on the
// field. "ordered_ids" sorts cards as a given JSON list does, by where the quoted id stands in its
// text: in ["b","a"] b is at 2 and a at 6, and an absent id gives 0. The quotes keep an id from
// matching inside a longer one.
const Collection CARDS{"cards",
                       {{"mongo_id"},
                        {"ordered_ids", Kind::Number, {}, "instr(:ids, json_quote(ROW.id))"},
                        {"internal_name"},
                        {"primary_name"},
                        {"secondary_name"},
                        {"name"},
                        {"collectible_type"},
                        {"checklist_num", Kind::Number},
                        {"year", Kind::Number},
                        {"parallel_id"},
                        {"parallel", Kind::Number},
                        {"affiliation_id"},
                        {"affiliation"},
                        {"league_id"},
                        {"designation_id"},
                        {"designation", Kind::Number, {}, PLACE_OF_DESIGNATION},
                        {"set_id", Kind::Text, "set_meta.set_id"},
                        {"set_name", Kind::Text, "set_meta.set_name"},
                        {"variant_id", Kind::Text, "set_meta.variant_id"},
                        {"tags", Kind::List},
                        {"availability"},
                        {"boost", Kind::Number, "calculated_boost"},
                        {"is_scoring", Kind::Truth, "scores.is_scoring"},
                        {"is_award", Kind::Truth, "options.is_award"},
                        {"untradable", Kind::Truth, "calculated_untradability"},
                        {"printed_count", Kind::Number, {}, OfPrints("active + burned")},
                        {"active_count", Kind::Number, {}, OfPrints("active")},
                        {"visible_count", Kind::Number, {}, OfPrints("active")},
                        {"burned_count", Kind::Number, {}, OfPrints("burned")},
                        {"owned_count", Kind::Number, {}, OfHolding("count", ":owner")},
                        {"duplicates", Kind::Number, {}, OfHolding("count", ":owner")},
                        {"acquired", Kind::Time, {}, OfHolding("acquired", ":owner")},
                        {"they_need", Kind::Truth, {}, Lacks(":owner")},
                        {"my_owned_count", Kind::Number, {}, OfHolding("count", ":me")},
                        {"need", Kind::Truth, {}, Lacks(":me")},
                        {"locked", Kind::Truth, {}, OfHolding("locked", ":me")},
                        {"favorited", Kind::Truth, {}, OfHolding("favorited", ":me")},
                        {"wishlisted", Kind::Truth, {}, OfHolding("wishlisted", ":me")},
                        {"tradelisted", Kind::Truth, {}, OfHolding("tradelisted", ":me")},
                        {"flagged", Kind::Truth, {}, OfHolding("flagged", ":me")}},
                       {.Search = {"name", "affiliation", "set_name"}}};

namespace World {
namespace {

constexpr std::string_view PUBLISHED = "published", COMING_SOON = "coming_soon";
// Has to agree with WearsEffects in CardEffects.cpp, which names the same parallel by its number.
constexpr int GLOWING = 3;                   // the parallel whose cards have effects in the first set
// An index into the parallels, counted from 0. From here on cards have the foil mesh, a richer
// back and animation. It also picks a variant for the cover of a set, so each set needs more than
// four variants.
constexpr std::size_t FIRST_CELEBRATED = 4;  // the rarer half of the parallels

// The designs of a card's front. Their keys choose the look, some of them with a border to go with it.
struct Design {
  int Key;
  const char* Name;
  // The default -1 matches no card, so such a design is never picked by its parallel.
  int Parallel = -1;  // whose cards share it with the other designs of that parallel
  bool IsFilmed = false;
  std::string_view Edition = {};  // empty: all
  // Null entries mean that the design has no border to choose.
  std::array<const char*, 3> Borders = {};
};
// The printed design has to stay first, since FrontOf falls back on it. For parallel 5, "tide" has
// four designs to pick from, "summit" three and another edition two. A row more or less changes
// the number that FrontOf picks among, and so can change the look of cards that exist already.
constexpr Design FRONTS[] = {
    {1, "Printed"},
    {53, "Motion, filmed", 4, true},
    {202, "Film", 4, true},
    {203, "Film, framed", 4, true},
    {204, "Film, full", 4, true},
    {205, "Film, looped", 4, true},
    {36, "Motion", 5},
    {38, "Motion, slow", 5},
    {56, "Motion, bordered", 5, false, "tide", {"magma", "water", "gold"}},
    {57, "Motion, numbered", 5, false, "tide", {"006", "016", "001"}},
    {2022, "Motion, sealed", 5, false, "summit", {"14", "18", "2"}},
    {18, "Crest", 6},
    {5, "Parallax", 6},
    {35, "Tilt", 7},
    {54, "Tilt, deep", 7},
};
// BackOf takes these by their position, so their order matters.
constexpr Design BACKS[] = {{1, "Back"}, {2, "Back, with games"}, {3, "Back, with a portrait in words"}};
constexpr std::string_view TAGS[] = {"captain", "newcomer", "regular", "veteran"};
constexpr int SETS_FOR_SALE = 3;  // the store has packs of these

using Objects = std::vector<json::object>;

// The prefix keeps fronts and backs apart in their common list of templates: key 1 occurs among
// both.
std::string FrontId(const Design& design) {
  return fmt::format("front-{}", design.Key);
}

std::string BackId(const Design& design) {
  return fmt::format("back-{}", design.Key);
}

// A parallel without designs of its own is printed.
const Design& FrontOf(const Edition& edition, const Card& card) {
  // The pick rests on the card's id and the word "design". Cards needs the front of the same card
  // three times, for its video, its options and its template, and relies on getting the same one
  // each time.
  std::vector<const Design*> fitting;
  for (const Design& design : FRONTS)
    if (design.Parallel == card.Parallel && (design.Edition.empty() || design.Edition == edition.Key))
      fitting.push_back(&design);
  // The empty list is dealt with first, because there would be nothing to pick from. This is the
  // case for parallels 0 to 3, which take the printed front.
  return fitting.empty() ? FRONTS[0] : *fitting[Chance(card.Id).Pick("design", int(fitting.size()))];
}

// A card scores if its set is of the same year as the edition's first set. That can be true of
// several sets, not just the first.
bool IsScoring(const Edition& edition, const Card& card) {
  return edition.Sets[card.Set].Year == edition.Sets.front().Year;
}

// Common parallels have the plain back. A celebrated card has the back with games only if it
// scores, as Scores lists games for no other card. The rest get the portrait in words.
const Design& BackOf(const Edition& edition, const Card& card) {
  if (card.Parallel < int(FIRST_CELEBRATED)) return BACKS[0];
  return IsScoring(edition, card) ? BACKS[1] : BACKS[2];
}

Objects Leagues(const Edition& edition) {
  Objects leagues;
  // The sort key is the number of leagues listed before this one, so it runs from 0. The "image"
  // is the short name, and AddChecklistPictures files the cover under that same name.
  for (const League& league : edition.Leagues)
    leagues.push_back({{"id", league.Id},
                       {"name", league.Name},
                       {"short_name", league.ShortName},
                       {"nickname", league.Name},
                       {"key", league.Id},
                       {"status", "active"},
                       {"image", league.ShortName},
                       {"sort_key", leagues.size()},
                       {"app", edition.Key}});
  return leagues;
}

Objects Affiliations(const Edition& edition) {
  Objects affiliations;
  for (const Team& team : edition.Teams)
    affiliations.push_back({{"id", team.Id},
                            {"name", team.Name()},
                            {"alias", team.Nickname},
                            {"color", team.Color},
                            {"location", team.Location},
                            {"league_id", edition.Leagues[team.League].Id},
                            {"image", team.Id},
                            {"show_affiliation_in_cdv", true},
                            {"external_key", team.Id},
                            {"sort_key", affiliations.size()}});
  return affiliations;
}

Objects Designations(const Edition& edition) {
  Objects designations;
  // Positions and groups go into one list, and the sort key runs on from the one to the other. So
  // all groups come after all positions wherever cards are sorted by designation.
  auto add = [&](const Position& position) {
    designations.push_back({{"id", position.Id},
                            {"name", position.Name},
                            {"abbr", position.Abbreviation},
                            {"aka", position.Name},
                            {"primary_image", position.Id},
                            {"secondary_image", position.Id},
                            {"can_be_fav", false},
                            {"sort_key", designations.size()},
                            {"app", edition.Key}});
  };
  for (const Position& position : POSITIONS) add(position);
  for (const Position& group : POSITION_GROUPS) add(group);
  return designations;
}

// The two tables describe the same parallels in the same order, one rank at a time. An entry added
// to one needs its partner at the same place in the other. The edition isn't used, but the
// signature has to fit the table in FillChecklists.
Objects Parallels(const Edition&) {
  Objects parallels;
  for (std::size_t rank = 0; rank < std::size(RARITIES); ++rank)
    parallels.push_back({{"id", RARITIES[rank].Id},
                         {"name", PARALLELS[rank].Name},
                         {"abbr", RARITIES[rank].Abbreviation},
                         {"tag", RARITIES[rank].Abbreviation},
                         {"color", PARALLELS[rank].Color},
                         {"collection_value_bonus", RARITIES[rank].CopyValue},
                         {"animation_enabled", rank >= FIRST_CELEBRATED},
                         {"sort_key", rank}});
  return parallels;
}

// Each edition gets all the designs, even those that FrontOf keeps for another edition.
Objects Templates(const Edition&) {
  Objects templates;
  for (const Design& design : FRONTS)
    templates.push_back({{"id", FrontId(design)},
                         {"name", design.Name},
                         {"description", ""},
                         {"key", design.Key},
                         {"back", false}});
  for (const Design& design : BACKS)
    templates.push_back({{"id", BackId(design)},
                         {"name", design.Name},
                         {"description", ""},
                         {"key", design.Key},
                         {"back", true}});
  return templates;
}

// Cards are shown flat and as solid things, each by a template. "0" is what the app takes by default.
Objects UITemplates(const Edition&) {
  return {{{"id", "flat"}, {"template", "0"}}};
}
// Cards refers to these ids in "mesh_template_id", and to "flat" above in "ui_template_id". Change
// them together.
Objects MeshTemplates(const Edition&) {
  return {{{"id", "solid"}, {"template", "0"}}, {{"id", "foil"}, {"template", "foil"}}};
}

// A checklist's last card is its award. The newest checklist has none yet.
bool IsAward(const Edition& edition, const Card& card) {
  return card.Set > 0 && card.Number == edition.Sets[card.Set].Size;
}

json::object Options(const Edition& edition, const Card& card) {
  const Player& player = edition.Players[card.Player];
  const Design& design = FrontOf(edition, card);
  // The identifier reads like "12/100", the number within the set. The rarest parallel isn't
  // meldable, because there is none above it.
  json::object options{
      {"id", card.Id},
      {"identifier", fmt::format("{}/{}", card.Number, edition.Sets[card.Set].Size)},
      {"external_key", player.Id},
      {"details",
       {{"english", fmt::format("{} {} plays {} for {}.", player.FirstName, player.Surname,
                                POSITIONS[player.Position].Name, edition.Teams[player.Team].Name())}}},
      {"meldable", card.Parallel + 1 < int(std::size(RARITIES))},
      {"is_award", IsAward(edition, card)}};
  // Picks one of the three places for borders. In a design without borders all three are null, and
  // the option is left out. The word "border" sets this pick apart from that of the design.
  if (const char* border = design.Borders[Chance(card.Id).Pick("border", int(design.Borders.size()))])
    options["customizations"] = json::array{
        json::object{{"customization_name", "border_template_key"}, {"customization_value", border}}};
  // Left out for a card without effects, so no empty list is written.
  if (json::array channels = EffectChannelsOf(card); !channels.empty())
    options["vfx_channels"] = std::move(channels);
  return options;
}

// The rarest cards name a reveal of their own, and so do those with an effect.
json::array CelebrationEffects(const Card& card) {
  const bool isRarest = card.Parallel + 1 == int(std::size(RARITIES));
  return isRarest || (card.Set == 0 && card.Parallel == GLOWING) ? json::array{"starfall"} : json::array();
}

// The rankings go by the player's index in the edition, the same order in which Rankings fills
// them.
json::object Scores(const Edition& edition, const Card& card, const std::vector<int>& rankings) {
  const Player& player = edition.Players[card.Player];
  json::object scores{{"id", card.Id},
                      {"is_scoring", IsScoring(edition, card)},
                      {"playing_now", false},
                      {"boost", card.Boost},
                      {"points", player.Points},
                      {"avg_game_points", player.PointsAGame},
                      {"ranking", rankings[card.Player]},
                      {"avg_game_ranking", rankings[card.Player]}};
  // Cards of past years keep the player's points and ranking, but get neither games nor a heat
  // tier.
  if (!IsScoring(edition, card)) return scores;
  scores["games"] = LastGames(edition, player);
  if (const std::string_view tier = HeatTierOf(player); !tier.empty()) scores["heat_index_tier"] = tier;
  return scores;
}

// The players are ranked by their points.
std::vector<int> Rankings(const Edition& edition) {
  // A rank is one more than the number of players with strictly more points, so equals share a
  // rank and the next is skipped: 30, 20, 20 and 10 points give 1, 2, 2 and 4. Each player is
  // compared with all the others, which is why Cards does this once per edition and not per card.
  std::vector<int> rankings;
  for (const Player& player : edition.Players)
    rankings.push_back(1 + int(std::ranges::count_if(edition.Players, [&](const Player& other) {
                         return other.Points > player.Points;
                       })));
  return rankings;
}

// A few of the older cards can't be traded, and stay with whoever has them.
bool IsUntradable(const Card& card) {
  // About one card in forty. The pick rests on the card's id, and the first set is left out
  // altogether.
  return card.Set > 0 && Chance(card.Id).Pick("untradable", 40) == 0;
}

Objects Cards(const Edition& edition) {
  const std::vector<int> rankings = Rankings(edition);
  Objects cards;
  cards.reserve(edition.Cards.size());
  for (const Card& card : edition.Cards) {
    const Player& player = edition.Players[card.Player];
    const Team& team = edition.Teams[player.Team];
    const Set& set = edition.Sets[card.Set];
    const Variant& variant = set.Variants[card.Variant];
    const std::string name = player.FirstName + ' ' + player.Surname;
    // The "mongo_id" ends in the card's position in the list, padded to sixteen hex digits, which
    // keeps the ids of an edition distinct even if two hashes are equal. The position is read
    // before the card is added, so it starts at 0. The video has the name of the picture and is
    // empty unless the front is filmed.
    cards.push_back({{"id", card.Id},
                     {"mongo_id", fmt::format("{:08x}{:016x}", Chance(card.Id).Hash("mongo"), cards.size())},
                     {"internal_name", fmt::format("{} {} {}", set.Name, card.Number, name)},
                     {"primary_name", player.FirstName},
                     {"secondary_name", player.Surname},
                     {"name", name},
                     {"year", set.Year},
                     {"image", card.Image},
                     {"video", FrontOf(edition, card).IsFilmed ? card.Image : ""},
                     {"publish_status", PUBLISHED},
                     {"availability", card.Set < SETS_FOR_SALE ? "for_sale" : "sold_out"},
                     {"collectible_type", "card"},
                     {"options", Options(edition, card)},
                     {"calculated_boost", card.Boost},
                     {"calculated_untradability", IsUntradable(card)},
                     {"search_fields", json::array{name, team.Name(), set.Name}},
                     {"ui_template_id", "flat"},
                     {"mesh_template_id", card.Parallel < int(FIRST_CELEBRATED) ? "solid" : "foil"},
                     {"checklist_num", card.Number},
                     {"affiliation_id", team.Id},
                     {"affiliation", team.Name()},
                     {"league_id", edition.Leagues[team.League].Id},
                     {"designation_id", POSITIONS[player.Position].Id},
                     {"parallel_id", RARITIES[card.Parallel].Id},
                     {"parallel", card.Parallel},
                     {"celebration_effects", CelebrationEffects(card)},
                     {"tags", json::array{Chance(player.Id).Of("tag", TAGS)}},
                     {"primary_template_id", FrontId(FrontOf(edition, card))},
                     {"secondary_template_id", BackId(BackOf(edition, card))},
                     {"set_meta",
                      {{"set_name", set.Name},
                       {"set_id", set.Id},
                       {"wave_name", set.Waves[variant.Wave].Name},
                       {"wave_id", set.Waves[variant.Wave].Id},
                       {"variant_name", PARALLELS[variant.Parallel].Name},
                       {"variant_id", variant.Id}}},
                     {"scores", Scores(edition, card, rankings)}});
  }
  return cards;
}

// Serves both the collection of waves and the list inside each set, so that the two tell the same.
// A wave that isn't released is "coming_soon", although it carries the release date of its set.
json::object WaveDocument(const Set& set, const Wave& wave) {
  const std::string released = TimeText(set.Released);
  return {{"id", wave.Id},           {"publish_status", wave.IsReleased ? PUBLISHED : COMING_SOON},
          {"name", wave.Name},       {"set_id", set.Id},
          {"modified_at", released}, {"created_at", released}};
}

Objects Waves(const Edition& edition) {
  Objects waves;
  for (const Set& set : edition.Sets)
    for (const Wave& wave : set.Waves) waves.push_back(WaveDocument(set, wave));
  return waves;
}

Objects Sets(const Edition& edition) {
  Objects sets;
  for (const Set& set : edition.Sets) {
    const std::string released = TimeText(set.Released);
    json::array waves;
    for (const Wave& wave : set.Waves) waves.push_back(WaveDocument(set, wave));
    // The year is a text here, but a number in the documents of cards.
    sets.push_back({{"id", set.Id},
                    {"publish_status", PUBLISHED},
                    {"name", set.Name},
                    {"image", set.Id},
                    {"year", std::to_string(set.Year)},
                    {"modified_at", released},
                    {"created_at", released},
                    {"app", edition.Key},
                    {"waves", std::move(waves)},
                    {"description", fmt::format("Series {}, {} cards", set.Series, set.Size)}});
  }
  return sets;
}

Objects Variants(const Edition& edition) {
  Objects variants;
  for (const Set& set : edition.Sets)
    for (const Variant& variant : set.Variants) {
      json::array cards;
      // A variant holds indices into the edition's cards. The document needs their ids, which mean
      // something outside this list.
      for (int card : variant.Cards) cards.emplace_back(edition.Cards[card].Id);
      const std::string released = TimeText(set.Released);
      // The size is taken before the list is moved away: the entries of a braced list are
      // evaluated from left to right.
      variants.push_back({{"id", variant.Id},
                          {"publish_status", PUBLISHED},
                          {"name", PARALLELS[variant.Parallel].Name},
                          {"set_id", set.Id},
                          {"wave_id", set.Waves[variant.Wave].Id},
                          {"total_collectibles", cards.size()},
                          {"card_ids", std::move(cards)},
                          {"modified_at", released},
                          {"created_at", released}});
    }
  return variants;
}

void FillChecklists(Documents& documents) {
  // Pairs each collection with the function that lists its documents. They share one signature, so
  // a further collection takes a function and a row here.
  constexpr std::pair<const Collection*, Objects (*)(const Edition&)> CATALOGUE[] = {
      {&LEAGUES, Leagues},
      {&AFFILIATIONS, Affiliations},
      {&DESIGNATIONS, Designations},
      {&PARALLEL_TIERS, Parallels},
      {&TEMPLATES, Templates},
      {&UI_TEMPLATES, UITemplates},
      {&MESH_TEMPLATES, MeshTemplates},
      {&CARDS, Cards},
      {&SETS, Sets},
      {&WAVES, Waves},
      {&VARIANTS, Variants},
  };
  // Replaces the documents under the edition's key, one collection at a time, so what one edition
  // lists doesn't mix with another's.
  for (const Edition& edition : Editions())
    for (const auto& [collection, list] : CATALOGUE)
      documents.Replace(*collection, edition.Key, list(edition));
}

void AddChecklistPictures(Pictures& pictures) {
  for (const Edition& edition : Editions()) {
    // The keys of covers have to be the names that the documents give as their images: the short
    // name for a league, the id for a team, a set or a designation.
    for (const League& league : edition.Leagues)
      pictures.Covers[{CoverKind::League, league.ShortName}] = {.Title = league.Name};
    for (const Team& team : edition.Teams)
      pictures.Covers[{CoverKind::Team, team.Id}] = {.Title = team.Name(), .Color = team.Color};
    // The cover shows two cards: the first of the first celebrated variant and the last of the
    // last variant. Neither variant may be empty.
    for (const Set& set : edition.Sets)
      pictures.Covers[{CoverKind::Set, set.Id}] = {
          .Title = set.Name,
          .Color = set.Color,
          .Cards = {edition.Cards[set.Variants[FIRST_CELEBRATED].Cards.front()].Image,
                    edition.Cards[set.Variants.back().Cards.back()].Image}};
    for (const Card& card : edition.Cards) {
      const Player& player = edition.Players[card.Player];
      const Team& team = edition.Teams[player.Team];
      const Set& set = edition.Sets[card.Set];
      // A face is found by the card's own id as well as by its picture's name.
      pictures.Faces[card.Id] = pictures.Faces[card.Image] = {.Id = card.Image,
                                                              .FirstName = player.FirstName,
                                                              .Surname = player.Surname,
                                                              .Number = card.Number,
                                                              .Parallel = card.Parallel,
                                                              .Team = team.Name(),
                                                              .TeamColor = team.Color,
                                                              .Set = set.Name,
                                                              .SetColor = set.Color,
                                                              .SetSize = set.Size,
                                                              .Year = set.Year};
    }
  }
  // Positions and groups are the same for all editions, so they are added once, outside the loop.
  for (const Position& position : POSITIONS)
    pictures.Covers[{CoverKind::Designation, position.Id}] = {.Title = position.Abbreviation};
  for (const Position& group : POSITION_GROUPS)
    pictures.Covers[{CoverKind::Designation, group.Id}] = {.Title = group.Abbreviation};
}

}  // namespace

const Theme CHECKLISTS{"checklists", 11, FillChecklists, AddChecklistPictures};

}  // namespace World
}  // namespace Sandbox
