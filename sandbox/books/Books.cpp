// Books: every change of a balance or of what somebody owns.
#include "sandbox/books/Books.h"

#include <algorithm>
#include <fmt/format.h>
#include <set>

#include "sandbox/accounts/Profiles.h"
#include "sandbox/books/Ledger.h"
#include "sandbox/books/SetAwards.h"
#include "sandbox/world/Checklists.h"
#include "sandbox/world/Collectors.h"

namespace Sandbox {
namespace {

// Balances have the same keys in bundles, grants and profiles.
constexpr const char* BALANCES[] = {"coins", "gems", "xp", "tickets"};

// Answers the new sum. A balance that isn't there yet counts as 0.
std::int64_t AddTo(json::value& sum, std::int64_t amount) {
  const std::int64_t changed = (sum.is_null() ? 0 : sum.to_number<std::int64_t>()) + amount;
  sum = changed;
  return changed;
}

// A folio is one profile's page in the books. Nothing else changes the profile until it is closed.
class Folio {
 public:
  // Works on a copy of the profile, which is stored only by Close. If a Refusal is thrown before
  // that, the copy is dropped and the stored profile keeps its balances. The tables, by contrast,
  // are written as soon as AddCopies runs.
  explicit Folio(Call& call) : call(call), profile(call.Get(PROFILES, call.Profile())) {}

  std::int64_t AddToBalance(const char* balance, std::int64_t amount) {
    return AddTo(profile[balance], amount);
  }

  // A negative number takes copies away. Answers the card's variant.
  std::string AddCopies(std::string_view cardId, int copies) {
    const json::object card = call.Get(CARDS, cardId);
    const json::object parallel = call.Get(PARALLEL_TIERS, card.at("parallel_id").as_string());
    // The profile's totals, the card's prints and the profile's holding have to move together.
    // Three copies with a bonus of 5 add 3 and 15 to the totals, and taking them away subtracts
    // the same.
    AddTo(Info()["collectible_instance_count"], copies);
    AddTo(Info()["collection_value_total"], copies * parallel.at("collection_value_bonus").as_int64());
    Tables().Run("INSERT INTO prints VALUES (?1, ?2, 0) ON CONFLICT DO UPDATE SET active = active + ?2",
                 cardId, copies);
    // Zero copies take the other branch, so they create no empty holding and leave the time of
    // acquisition alone.
    if (copies > 0)
      Tables().Run(
          "INSERT INTO holdings VALUES (?1, ?2, ?3, ?4, 0, 0, 0, 0, 0) "
          "ON CONFLICT DO UPDATE SET count = count + ?3, acquired = ?4",
          call.Profile(), cardId, copies, std::int64_t(call.Now().UnixSeconds()));
    else  // The last copy takes the marks along that only an owner sets.
      Tables().Run(
          "UPDATE holdings SET count = count + ?3, favorited = favorited AND count + ?3 > 0, "
          "tradelisted = tradelisted AND count + ?3 > 0 WHERE profile = ?1 AND card = ?2",
          call.Profile(), cardId, copies);
    return std::string(card.at("set_meta").at("variant_id").as_string());
  }

  void SetTag(const json::value& tag, bool isSet) {
    json::array& tags = Info()["profile_tags"].as_array();
    // Taking the tag out first means that it is never listed twice. Adding one that is there moves
    // it to the end.
    tags.erase(std::remove(tags.begin(), tags.end(), tag), tags.end());
    if (isSet) tags.push_back(tag);
  }

  // Has to come after the last change, because what is done to the copy later isn't stored.
  void Close(std::string_view source, Direction direction, const json::object& change) {
    call.Put(PROFILES, profile);
    Ledger(call).Write(source, direction, change);
  }

 private:
  json::object& Info() { return profile["data"].as_object(); }
  Database& Tables() { return call.All().Tables(); }

  Call& call;
  json::object profile;
};

void Remove(Call& call, const json::object& cards, std::string_view source, int code) {
  Folio folio(call);
  for (const auto& [card, amount] : cards) {
    const int copies = AmountOf(amount);
    // Without this, an amount of 0 would be refused for a card that the profile has no row for.
    if (copies == 0) continue;
    const bool hasThem =
        call.All()
            .Tables()
            .Run("SELECT 1 FROM holdings WHERE profile = ? AND card = ? AND count >= ? AND NOT locked",
                 call.Profile(), std::string_view(card), copies)
            .Next();
    if (!hasThem) throw Refusal(code, "Some of these cards are gone, or locked.");
    folio.AddCopies(card, -copies);
  }
  folio.Close(source, Direction::Out, {{"collectibles", cards}});
}

// A part that the bundle lacks, or that is null, reads as empty.
template <class T>
T PartOf(const json::object& bundle, std::string_view key) {
  const json::value* part = bundle.if_contains(key);
  return part && !part->is_null() ? json::value_to<T>(*part) : T();
}

}  // namespace

int AmountOf(const json::value& amount) {
  std::error_code error;
  // Fails for text, for fractions such as 2.5 and for numbers beyond an int, as well as for
  // negative ones below.
  const int number = amount.to_number<int>(error);
  if (error || number < 0) throw Refusal(MODEL_VALIDATION, "An amount has to be a whole number, 0 or more.");
  return number;
}

json::array CardInstances(Call& call, const std::vector<std::string>& cardIds) {
  const json::string profile(call.Profile());
  // Both names stand for the calling profile, so it is at once the viewer and the owner in this
  // query.
  const json::value cards = json::parse(call.All().Texts(
      CARDS, call.Edition(), cardIds, CARD_COUNTS_AND_MARKS, {{":me", profile}, {":owner", profile}}));
  json::array instances;
  for (const json::value& card : cards.as_array())
    instances.push_back({{"collectible_definition_id", card.at("id")}, {"collectible_definition", card}});
  return instances;
}

// Subtracts first and looks at the sign afterwards: 30 coins less 50 is -20, which throws before
// the folio is closed, so nothing is stored. Parts that cost 0 are left out of the ledger's entry,
// and a negative cost is refused by AmountOf.
void Call::Pay(const Cost& cost, std::string_view source, int code) {
  const std::pair<const char*, int> parts[] = {
      {"coins", cost.Coins}, {"gems", cost.Gems}, {"tickets", cost.Tickets}};
  Folio folio(*this);
  json::object paid;
  for (const auto& [balance, amount] : parts) {
    if (AmountOf(amount) == 0) continue;
    if (folio.AddToBalance(balance, -amount) < 0)
      throw Refusal(code, fmt::format("You don't have enough {}.", balance));
    paid[balance] = amount;
  }
  folio.Close(source, Direction::Out, paid);
}

void Call::Take(const json::object& cards, std::string_view source, int code) {
  Remove(*this, cards, source, code);
  // Only here do copies count as burned. HandOver shares Remove but skips this step, because its
  // cards live on with the receiver.
  for (const auto& [card, amount] : cards)
    documents.Tables().Run("UPDATE prints SET burned = burned + ? WHERE card = ?", AmountOf(amount),
                           std::string_view(card));
}

// The sender's folio is closed inside Remove before Give opens the receiver's. The card's active
// prints fall and rise by the same number, and the receiver can earn set awards as with any other
// gift.
void Call::HandOver(const json::object& cards, std::string_view receiver, std::string_view source, int code) {
  Remove(*this, cards, source, code);
  As(receiver).Give({{"collectibles", cards}}, source);
}

// Balances, tags and cards go through one folio and one ledger entry, and the other rewards
// follow. The grant gathers what was given on the way, for the answer.
json::object Call::Give(const json::object& bundle, std::string_view source) {
  json::object grant;
  Folio folio(*this);
  for (const char* balance : BALANCES)
    if (const json::value* amount = bundle.if_contains(balance); amount && !amount->is_null()) {
      folio.AddToBalance(balance, AmountOf(*amount));
      grant[balance] = *amount;
    }
  // Removals come second, so a tag named in both lists ends up removed.
  for (const auto& [key, isSet] : {std::pair{"profile_tags_added", true}, {"profile_tags_removed", false}}) {
    const auto tags = PartOf<json::array>(bundle, key);
    for (const json::value& tag : tags) folio.SetTag(tag, isSet);
    if (!tags.empty()) grant[key] = tags;
  }
  std::vector<std::string> copies;
  std::set<std::string> variants;
  for (const auto& [card, amount] : PartOf<json::object>(bundle, "collectibles")) {
    // An amount of 3 lists the card's id three times, while the set keeps each variant once for
    // the awards.
    copies.insert(copies.end(), AmountOf(amount), std::string(card));
    variants.insert(folio.AddCopies(card, AmountOf(amount)));
  }
  // Has to come before the rewards below: a folio still open would later overwrite any change that
  // they make to the profile.
  folio.Close(source, Direction::In, bundle);

  for (const RewardKind* kind : RewardKind::All())
    if (const json::value* reward = bundle.if_contains(kind->Key); reward && !reward->is_null())
      kind->Give(*this, *reward, grant);
  if (!copies.empty()) {
    // The new holdings are in the tables by now, and only the variants that these cards belong to
    // are passed on.
    for (const json::object& award : EarnSetAwards(documents, Edition(), Profile(), variants, now))
      Push(Profile(), PushKind::set_award_granted, AwardMessage(*this, award));
    Did(Deed::CardCollected, copies);
    grant["collectible_instances"] = CardInstances(*this, copies);
  }
  // Read last, so that it shows the profile after the rewards and awards above.
  grant["user_profile"] = SeenProfile(*this, Profile());
  return grant;
}

}  // namespace Sandbox
