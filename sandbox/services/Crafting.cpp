// Crafting: recipes that take cards, run for a while, and then hold a reward. Gems end the wait.
#include <algorithm>
#include <fmt/format.h>

#include "sandbox/Service.h"
#include "sandbox/Times.h"
#include "sandbox/books/Books.h"
#include "sandbox/books/Ledger.h"
#include "sandbox/world/Checklists.h"
#include "sandbox/world/Crafts.h"

namespace Sandbox {
namespace {

// Runs the crafting hub: a recipe takes cards, a stored craft holds the time when it ends, and
// from then on the reward can be claimed. Requests build Recipe objects from the crafting sets,
// and each of these looks up the collector's craft of it as it is made. Start, Skip and Claim
// check the state, settle cards, gems or reward through the call, and then change or delete the
// stored craft. How often a recipe was made comes from the ledger, under the same source text that
// these payments use.
enum CraftingCode {
  UNKNOWN_CRAFT = 13000,
  NOT_CRAFTABLE = 13002,
  LOCKED_CARDS = 13008,
  TOO_FEW_CARDS = 13009,
  TOO_FEW_GEMS = 10011
};

// A set that takes turns closes at the end of its day. On other days this is the time when it last closed.
std::optional<Engine::DateTime> ClosingTime(const json::object& set, Engine::DateTime now) {
  const json::value* turns = set.if_contains("turns");
  if (!turns) return {};
  // Days are counted from the Unix epoch, and \"every\" must not be zero, since it divides.
  const std::int64_t every = turns->at("every").as_int64(), day = turns->at("day").as_int64(),
                     today = std::int64_t(now.UnixSeconds()) / (24 * 60 * 60);
  // The remainder tells how many days ago the last turn was. With every = 3 and day = 100, day 100
  // gives 1 - 0, the coming midnight, so the set is open. Day 101 gives 0 and day 102 gives -1,
  // which both mean the midnight that ended day 100, so the set is closed. Day 103 gives 1 again.
  return now.Date() + Engine::TimeSpan::FromDays(double(1 - (today - day) % every));
}

// OwnedCards fills this by position from the columns of its query, so the order of the fields and
// that of the columns have to change together.
struct OwnedCard {
  std::string Id, Parallel, Year;
  std::vector<std::string> Tags;
  int Count = 0;
  bool IsLocked = false, IsAward = false;
};

// One search for all cards of the acting collector serves every recipe.
std::vector<OwnedCard> OwnedCards(Call& call) {
  std::vector<OwnedCard> cards;
  for (Rows rows = call.All().Tables().Run(
           "SELECT card, parallel_id, year, tags, count, locked, is_award FROM holdings "
           "JOIN cards ON app = ? AND id = card WHERE profile = ? AND count > 0",
           call.Edition(), call.Profile());
       rows.Next();)
    cards.push_back({std::string(rows.Text(0)), std::string(rows.Text(1)), std::string(rows.Text(2)),
                     json::value_to<std::vector<std::string>>(json::parse(rows.Text(3))), int(rows.Number(4)),
                     rows.Number(5) != 0, rows.Number(6) != 0});
  return cards;
}

// A recipe as the acting collector finds it now.
class Recipe {
 public:
  Recipe(Call& call, json::object itsSet, json::object itsDocument)
      : call(call),
        set(std::move(itsSet)),
        document(std::move(itsDocument)),
        closes(ClosingTime(set, call.Now())),
        started(call.All().Get(CRAFTS, call.Edition(), OwnId())) {}

  const json::object& Set() const { return set; }
  const json::object& Document() const { return document; }
  std::string Id() const { return std::string(document.at("id").as_string()); }
  bool IsStarted() const { return started.has_value(); }
  // The end time itself counts as done. Skip relies on this when it sets the end to the present
  // moment.
  bool IsDone() const { return started && TimeOf(started->at("ends_at")) <= call.Now(); }
  bool IsClosed() const { return closes && *closes <= call.Now(); }
  int TimesMade() const { return Ledger(call).Count(Source()); }

  // A craft under way keeps its recipe from being used up, so that its reward can still be
  // claimed. With one time allowed and one made, the recipe is used up once nothing is started.
  // Without num_times_allowed there is no limit.
  bool IsUsedUp() const {
    const json::value* allowed = document.if_contains("num_times_allowed");
    return !IsStarted() && allowed && TimesMade() >= allowed->as_int64();
  }

  // The collector's craft of this recipe. Null when there never was one.
  json::value State() const {
    const int made = TimesMade();
    // A recipe made before but not running now still gets a state, \"not started\" with its count.
    if (!started && made == 0) return nullptr;
    json::object state = {{"id", Id()}, {"state", "not started"}, {"num_completed", made}};
    if (!started) return state;
    state["state"] = IsDone() ? "claimable" : "crafting";
    state["ends_at"] = started->at("ends_at");
    state["redeemable"] = Reward();
    return state;
  }

  // Tells how many cards the collector has that the recipe takes.
  json::object Ownership(const std::vector<OwnedCard>& cards) const {
    json::object counts;
    // Cards that the recipe names are listed with 0 first, so that those the collector lacks show
    // up too. For a recipe of A and B and a collector with three copies of A, this ends as A 3, B
    // 0 and an instance_count of 3.
    for (const auto& [id, needed] : ExactCards()) counts[id] = 0;
    const bool isExact = !counts.empty();
    int copies = 0;
    for (const OwnedCard& card : cards) {
      // Locked cards are left out only where the collector chooses what to put in. For named cards
      // they are counted, although CheckInputs refuses them as long as they are locked.
      if (isExact ? !counts.contains(card.Id) : card.IsLocked || !Takes(card)) continue;
      if (isExact) counts[card.Id] = card.Count;
      copies += card.Count;
    }
    return {{"collectible_definition_ids", std::move(counts)}, {"instance_count", copies}};
  }

  void Start(const json::object& inputs) {
    // All checks come before Take, so a refusal here costs no cards. CheckInputs only sees that
    // the cards are owned, not that there are enough copies. Take gets the code TOO_FEW_CARDS for
    // that.
    if (IsStarted() || IsUsedUp() || IsClosed() || !AreParentsMade())
      throw Refusal(NOT_CRAFTABLE, "This can't be crafted now.");
    CheckInputs(inputs);
    call.Take(inputs, Source(), TOO_FEW_CARDS);
    EndAt(call.Now() + Engine::TimeSpan::FromSeconds(document.at("seconds").to_number<double>()));
  }

  void Skip(int gems) {
    if (!IsStarted() || IsDone() || !document.at("can_pay_off").as_bool())
      throw Refusal(NOT_CRAFTABLE, "There is nothing to skip.");
    // The request repeats the price that the collector was shown. If the recipe has another by
    // now, nothing is paid.
    if (gems != document.at("pay_off_cost").at("gems").as_int64())
      throw Refusal(MODEL_VALIDATION, "The price has changed.");
    call.Pay({.Gems = gems}, Source(), TOO_FEW_GEMS);
    EndAt(call.Now());
  }

  json::object Claim() {
    if (!IsDone()) throw Refusal(NOT_CRAFTABLE, "This isn't finished.");
    json::object grant = call.Give(Reward(), Source());
    // Both the stored craft and the copy in this object have to go. ClaimCraft asks the same
    // object for its state afterwards, and with the copy left it would still read as claimable.
    call.All().Delete(CRAFTS, call.Edition(), OwnId());
    started.reset();
    call.Did(Deed::Crafted, {Id()});
    return grant;
  }

 private:
  std::string Source() const { return "craft/" + Id(); }
  std::string OwnId() const { return call.Profile() + "/" + Id(); }
  const json::object& Needs() const { return document.at("recipe").at("requirements").as_object(); }
  const json::object& Reward() const { return document.at("recipe").at("redeemable").as_object(); }

  // Joins the named cards, each with its number, into one object. When it is empty, the recipe
  // goes by Takes and num_required instead.
  json::object ExactCards() const {
    json::object cards;
    for (const json::value& part : Needs().at("definitions").as_array())
      cards.insert(part.as_object().begin(), part.as_object().end());
    return cards;
  }

  // An empty list of wants lets everything through. Otherwise one match within a list is enough,
  // but all three lists have to agree: years 2023 and 2024 with no parallels and no tags take a
  // card of either year in any parallel. Awards are never taken.
  bool Takes(const OwnedCard& card) const {
    const auto isWanted = [&](const char* need, const auto& isIt) {
      const json::array& wanted = Needs().at(need).as_array();
      return wanted.empty() || std::ranges::any_of(wanted, [&](const json::value& one) {
               return isIt(std::string_view(one.as_string()));
             });
    };
    return !card.IsAward && isWanted("parallels", [&](std::string_view id) { return id == card.Parallel; }) &&
           isWanted("years", [&](std::string_view year) { return year == card.Year; }) &&
           isWanted("tags", [&](std::string_view tag) { return std::ranges::count(card.Tags, tag) > 0; });
  }

  bool AreParentsMade() const {
    // Each parent names how many times it must have been made. A recipe without parents passes.
    for (const auto& [id, times] : document.at("parent_crafts").as_object())
      if (Ledger(call).Count("craft/" + std::string(id)) < times.as_int64()) return false;
    return true;
  }

  void CheckInputs(const json::object& inputs) const {
    const json::object exact = ExactCards();
    const std::vector<OwnedCard> owned = OwnedCards(call);
    int copies = 0;
    bool fit = true, hasLocked = false;
    for (const auto& [id, count] : inputs) {
      const auto card = std::ranges::find(owned, std::string_view(id), &OwnedCard::Id);
      copies += AmountOf(count);
      fit = fit && card != owned.end() && (!exact.empty() || Takes(*card));
      hasLocked = hasLocked || (card != owned.end() && card->IsLocked);
    }
    // Named cards have to match exactly, in kind and number, though not in order. Otherwise only
    // the sum counts: with num_required 3, two copies of one card and one of another fit.
    fit = fit && (exact.empty() ? copies == Needs().at("num_required").as_int64() : inputs == exact);
    if (!fit) throw Refusal(TOO_FEW_CARDS, "These aren't the cards that the recipe takes.");
    // Comes after the check of fit, so a wrong choice that also has locked cards is refused as
    // wrong, not as locked.
    if (hasLocked) throw Refusal(LOCKED_CARDS, "Some of these cards are locked.");
  }

  // Start and Skip write the same id, since a collector has at most one craft of a recipe at a
  // time. The copy in started lets State answer without another look at the store.
  void EndAt(Engine::DateTime time) {
    started = {
        {"id", OwnId()}, {"profile_id", call.Profile()}, {"craft_id", Id()}, {"ends_at", TimeText(time)}};
    call.Put(CRAFTS, *started);
  }

  // Members are set up in this order: closes needs set, and started needs document for its id.
  // Moving them apart would read members that aren't there yet.
  Call& call;
  json::object set, document;
  std::optional<Engine::DateTime> closes;
  std::optional<json::object> started;
};

std::vector<Recipe> AllRecipes(Call& call) {
  std::vector<Recipe> recipes;
  for (json::value& set : call.ById(CRAFTING_SETS, call.All().Find(CRAFTING_SETS, call.Edition(), {}).Ids)) {
    // The recipes are taken out of their set, so that the copy in each Recipe has an empty list.
    // FindHub fills it again with just those it shows.
    const json::array documents = std::exchange(set.at("crafts").as_array(), {});
    for (const json::value& document : documents)
      recipes.emplace_back(call, set.as_object(), document.as_object());
  }
  return recipes;
}

Recipe AskedRecipe(Call& call) {
  std::vector<Recipe> recipes = AllRecipes(call);
  const auto asked = std::ranges::find(recipes, call.Text("craft_id"), &Recipe::Id);
  if (asked == recipes.end()) throw Refusal(UNKNOWN_CRAFT, "There is no such recipe.");
  return std::move(*asked);
}

// A recipe that is used up stays in the hub as long as others wait behind it.
bool HasLeft(const Recipe& recipe, const std::vector<Recipe>& all) {
  const auto waits = [&](const Recipe& other) {
    return other.Document().at("parent_crafts").as_object().contains(recipe.Id());
  };
  // A closed set hides only what isn't started. A craft begun before closing stays until its
  // reward is claimed.
  return (recipe.IsClosed() && !recipe.IsStarted()) ||
         (recipe.IsUsedUp() && std::ranges::none_of(all, waits));
}

json::object Ownership(Call& call, const std::vector<Recipe>& recipes) {
  const std::vector<OwnedCard> cards = OwnedCards(call);
  json::object all;
  for (const Recipe& recipe : recipes) all[recipe.Id()] = recipe.Ownership(cards);
  return all;
}

json::value FindHub(Call& call) {
  const std::vector<Recipe> recipes = AllRecipes(call);
  json::array sets, crafts;
  for (const Recipe& recipe : recipes) {
    if (HasLeft(recipe, recipes)) continue;
    // Recipes of one set follow each other in AllRecipes, so comparing with the last set is
    // enough. A set whose recipes have all left never gets here and isn't shown.
    if (sets.empty() || sets.back().at("id") != recipe.Set().at("id")) {
      sets.push_back(recipe.Set());
      if (const auto closes = ClosingTime(recipe.Set(), call.Now()))
        sets.back().as_object()["expires_at"] = TimeText(*closes);
    }
    sets.back().at("crafts").as_array().push_back(recipe.Document());
    if (json::value state = recipe.State(); !state.is_null()) crafts.push_back(std::move(state));
  }
  return {
      {"crafting_hub_instance", {{"crafting_sets", std::move(sets)}, {"current_crafts", std::move(crafts)}}},
      {"ownership_information", Ownership(call, recipes)}};
}

json::value StartCraft(Call& call) {
  const json::value* inputs = call.Body().if_contains("inputs");
  if (!inputs || !inputs->is_object())
    throw Refusal(MISSING_FIELD, "\"inputs\" has to name cards, each with its number.");
  Recipe recipe = AskedRecipe(call);
  recipe.Start(inputs->get_object());
  // The cards are counted after Start, so the answer already lacks those that were taken.
  return {{"craft", recipe.State()}, {"ownership_information", Ownership(call, AllRecipes(call))}};
}

json::value SkipCraft(Call& call) {
  const json::value* cost = call.Body().if_contains("cost");
  const json::value* gems = cost && cost->is_object() ? cost->get_object().if_contains("gems") : nullptr;
  if (!gems) throw Refusal(MISSING_FIELD, "\"cost\" has to say how many gems.");
  Recipe recipe = AskedRecipe(call);
  recipe.Skip(AmountOf(*gems));
  return {{"craft", recipe.State()}};
}

json::value ClaimCraft(Call& call) {
  Recipe recipe = AskedRecipe(call);
  json::object answer = {{"redemption_result", recipe.Claim()}};
  // Looked at after the claim, which may have used the recipe up. If it has left the hub, the
  // answer has no \"craft\".
  if (!HasLeft(recipe, AllRecipes(call))) answer["craft"] = recipe.State();
  answer["ownership_information"] = Ownership(call, AllRecipes(call));
  return answer;
}

json::value CountClaimable(Call& call) {
  const json::object ended = {{"ends_at", {{"le", TimeText(call.Now())}}}};
  return {{"count", call.Count(CRAFTS, {.Filter = ended})}};
}

void Crafting(Service& service) {
  service.Post("v2/crafting_hub_instance/find_my_hub", FindHub);
  service.Post("v2/crafting_hub_instance/start", StartCraft);
  service.Post("v2/crafting_hub_instance/skip", SkipCraft);
  service.Post("v2/crafting_hub_instance/claim", ClaimCraft);
  service.Get("crafting_hub_instance/claimable_count", CountClaimable);
}

const ServiceFile CRAFTING_FILE{"crafting", Crafting};

}  // namespace
}  // namespace Sandbox
