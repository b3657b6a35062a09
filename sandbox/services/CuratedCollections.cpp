// CuratedCollections: cards that collectors have put on show. Everybody may look, and like; only the owner
// changes anything.
#include <algorithm>
#include <fmt/format.h>

#include "engine/base/Crypto.h"
#include "engine/base/text/Text.h"
#include "sandbox/Service.h"
#include "sandbox/Times.h"
#include "sandbox/UserText.h"
#include "sandbox/world/Checklists.h"
#include "sandbox/world/Showcases.h"

namespace Sandbox {
namespace {

// Keeps the showcases of cards that collectors name, fill, copy and like. A change loads the
// collection as a JSON object, edits it in memory with AddCards, RemoveCards and Feature, and
// stores it with one Put at the end, so a refusal on the way leaves the stored one as it was.
// Update and DeleteAll go through GetMine, which lets only the owner pass. Answers are read back
// from the store through Answered, which adds the counts that the edited object lacks.
enum : int {
  INAPPROPRIATE_NAME = 12012,
  NAME_IN_USE = 13120,
  INVALID_NAME = 13121,
  TOO_MANY_COLLECTIONS = 13122,
  TOO_MANY_CARDS = 13123
};
constexpr std::size_t LONGEST_NAME = 50;

const Listing LIST{"curated_collections", COLLECTION_COUNTS};

// Reads a single id, so the array holds one collection, and several callers take its front.
json::array Answered(Call& call, const std::string& id) {
  const Query query = call.Asked();
  return json::parse(call.All().Texts(CURATED_COLLECTIONS, call.Edition(), std::vector{id}, COLLECTION_COUNTS,
                                      query.Values))
      .as_array();
}

// The field has to be there already: a missing one would be made as null, and as_array throws on
// that. This is why Create begins with an empty array.
json::array& CardsOf(json::object& collection) {
  return collection["collectible_definition_ids"].as_array();
}

bool Holds(const json::array& ids, const json::value& id) {
  return std::ranges::find(ids, id) != ids.end();
}

// ---- What is refused

std::string CheckedName(Call& call, std::string_view asked, std::string_view collection = {}) {
  CheckUserText(call.GetSettings(), asked,
                {.Longest = LONGEST_NAME,
                 .TooShort = INVALID_NAME,
                 .TooLong = INVALID_NAME,
                 .BadWord = INAPPROPRIATE_NAME});
  if (asked.find_first_of("<>") != asked.npos)
    throw Refusal(INVALID_NAME, "A name can't have angle brackets.");
  Query mine;
  // The collection being renamed is left out of the search, or Update would refuse a name that it
  // has already.
  mine.Filter = {{"owner_profile_id", json::string(call.Profile())},
                 {"id", {{"ne", json::string(collection)}}}};
  for (const json::value& other :
       call.ById(CURATED_COLLECTIONS, call.All().Find(CURATED_COLLECTIONS, call.Edition(), mine).Ids))
    if (Engine::SameText(std::string_view(other.at("name").as_string()), asked))
      throw Refusal(NAME_IN_USE, "You have a showcase of this name.");
  return std::string(asked);
}

void CheckRoomForOneMore(Call& call) {
  const json::object mine{{"owner_profile_id", json::string(call.Profile())}};
  // Counted before the new one is stored, so reaching the limit is already too many.
  if (call.Count(CURATED_COLLECTIONS, {.Filter = mine}) >= MOST_COLLECTIONS)
    throw Refusal(TOO_MANY_COLLECTIONS, fmt::format("{} showcases are the most.", MOST_COLLECTIONS));
}

json::object GetMine(Call& call, std::string_view id) {
  json::object collection = call.Get(CURATED_COLLECTIONS, id);
  // The showcase of somebody else gets the code NOT_FOUND, not one of its own.
  if (collection.at("owner_profile_id").as_string() == call.Profile()) return collection;
  throw Refusal(NOT_FOUND, "This isn't there any more.");
}

// ---- Changes

void AddCards(Call& call, json::object& collection, const std::vector<std::string>& ids) {
  json::array& cards = CardsOf(collection);
  for (const std::string& id : ids) {
    // The result isn't needed. The call is there to refuse ids that name no card.
    call.Get(CARDS, id);
    if (!Holds(cards, json::string(id))) cards.emplace_back(id);
  }
  // Checked once all are in, so cards that the showcase holds already take up no room. With one
  // place left, a new card and one already held still fit.
  if (cards.size() > std::size_t(MOST_CARDS_IN_COLLECTION))
    throw Refusal(TOO_MANY_CARDS,
                  fmt::format("{} cards are the most in a showcase.", MOST_CARDS_IN_COLLECTION));
}

// When the featured card is taken out, no other takes its place.
void RemoveCards(json::object& collection, const std::vector<std::string>& ids) {
  json::array& cards = CardsOf(collection);
  for (const std::string& id : ids) {
    const json::value card = json::string(id);
    // Ids that aren't in the showcase change nothing.
    cards.erase(std::remove(cards.begin(), cards.end(), card), cards.end());
    if (const json::value* featured = collection.if_contains("featured"); featured && *featured == card)
      collection.erase("featured");
  }
}

// An empty card leaves the featured one as it is. Any other is added first, so the featured card
// is always among the cards, and a full showcase refuses one that it doesn't hold.
void Feature(Call& call, json::object& collection, const std::string& card) {
  if (card.empty()) return;
  AddCards(call, collection, {card});
  collection["featured"] = card;
}

std::vector<std::string> TextsOrNone(const Call& call, std::string_view field) {
  const json::value* texts = call.Body().if_contains(field);
  return texts && !texts->is_null() ? call.Texts(field) : std::vector<std::string>();
}

json::array PutNew(Call& call, json::object collection) {
  CheckRoomForOneMore(call);
  const std::string id = Engine::NewGuid(), now = TimeText(call.Now());
  // These fields are overwritten, not just filled in, because Copy hands over the source with its
  // id, owner and times. Without this the copy would be stored as the original.
  collection["id"] = id;
  collection["owner_profile_id"] = call.Profile();
  collection["created_at"] = collection["modified_at"] = now;
  call.Put(CURATED_COLLECTIONS, collection);
  call.Did(Deed::CollectionCurated, {id});
  return Answered(call, id);
}

Reply Create(Call& call) {
  json::object collection{{"name", CheckedName(call, call.Text("name"))},
                          {"collectible_definition_ids", json::array()}};
  AddCards(call, collection, TextsOrNone(call, "collectible_definition_ids"));
  Feature(call, collection, call.Text("featured", ""));
  return json::value{{"curated_collections", PutNew(call, std::move(collection))}};
}

Reply Copy(Call& call) {
  // Uses Get and not GetMine, since a collector may copy the showcases of others. Cards and
  // featured card come along, and only the name is asked for anew.
  json::object copy = call.Get(CURATED_COLLECTIONS, call.Text("source_curated_collection_id"));
  copy["name"] = CheckedName(call, call.Text("new_curated_collection_name"));
  return PutNew(call, std::move(copy)).front();
}

Reply Update(Call& call) {
  const json::value id = call.Filter("id");
  if (!id.is_string()) throw Refusal(MISSING_FIELD, "\"filter_fields\" has to name the collection.");
  json::object collection = GetMine(call, id.get_string());
  // An empty or missing name keeps the old one.
  if (const std::string name = call.Text("name", ""); !name.empty())
    collection["name"] = CheckedName(call, name, id.get_string());
  // Taking out comes before putting in, so a full showcase can swap cards in one request. A card
  // in both lists ends up in the showcase, at the end. Feature comes last, since RemoveCards may
  // clear the featured card.
  RemoveCards(collection, TextsOrNone(call, "removeCollectibles"));
  AddCards(call, collection, TextsOrNone(call, "addCollectibles"));
  Feature(call, collection, call.Text("featured", ""));
  collection["modified_at"] = TimeText(call.Now());
  call.Put(CURATED_COLLECTIONS, collection);
  return Answered(call, std::string(id.get_string())).front();
}

Reply DeleteAll(Call& call) {
  const json::value asked = call.Filter("id");
  // A single id is treated as a list of one. A missing filter becomes a list with null in it and
  // is refused below, while an empty list deletes nothing.
  for (const json::value& id : asked.is_array() ? asked.get_array() : json::array{asked}) {
    if (!id.is_string()) throw Refusal(MISSING_FIELD, "\"filter_fields\" has to name the collections.");
    GetMine(call, id.as_string());
    call.All().Delete(CURATED_COLLECTIONS, call.Edition(), id.as_string());
    // Likes are kept apart from the collection and have to be deleted with it, or they would point
    // to nothing.
    call.All().Tables().Run("DELETE FROM relations WHERE kind = ? AND target = ?", LIKES,
                            std::string_view(id.as_string()));
  }
  return json::value(json::object());
}

// ---- Likes

Reply Like(Call& call) {
  const json::value* preferences = call.Body().if_contains("preferences");
  if (!preferences || !preferences->is_object() || preferences->get_object().empty())
    throw Refusal(MISSING_FIELD, "\"preferences\" has to name a collection, with true or false.");
  Relations relations(call.All());
  // Several collections can be liked at once, but the answer shows only the last. Empty
  // preferences are refused above, so there is one.
  std::string last;
  for (const auto& [id, likes] : preferences->get_object()) {
    call.Get(CURATED_COLLECTIONS, id);
    last = id;
    const bool changed = relations.Set(call.Profile(), LIKES, id, likes == true);
    // Liking twice is refused, but taking back a like that isn't there passes. Any value other
    // than true counts as taking back.
    if (!changed && likes == true)
      throw Refusal(0,
                    "duplicate key value violates unique constraint "
                    "\"unique_liker_profile_per_curated_collection\"");
  }
  return Answered(call, last).front();
}

Reply Likers(Call& call) {
  const json::value asked = call.Filter("curated_collection_id");
  if (!asked.is_string()) throw Refusal(MISSING_FIELD, "\"filter_fields\" has to name the collection.");
  // Without this, a collection that doesn't exist would look like one that nobody likes.
  call.Get(CURATED_COLLECTIONS, asked.get_string());
  json::array likers;
  for (Rows rows = call.All().Tables().Run("SELECT profile FROM relations WHERE target = ? AND kind = ?",
                                           std::string_view(asked.get_string()), LIKES);
       rows.Next();)
    likers.push_back({{"liker_profile_id", rows.Text(0)}, {"curated_collection_id", asked}});
  return json::value{{"curated_collection_likers", std::move(likers)}};
}

void CuratedCollections(Service& service) {
  service.Find("curated_collections/find", CURATED_COLLECTIONS, LIST);
  service.Post("curated_collections", Create);
  service.Post("curated_collections/copy", Copy);
  service.Post("curated_collections/update_curated_collection", Update);
  service.Post("curated_collections/like", Like);
  service.Post("curated_collections/likers", Likers);
  service.Delete("curated_collections", DeleteAll);
}

const ServiceFile CURATED_COLLECTIONS_FILE{"collections", CuratedCollections};

}  // namespace
}  // namespace Sandbox
