// Timeline: what the collectors have posted so far, and what they post each day.
#include "sandbox/world/Timeline.h"

#include <algorithm>
#include <fmt/format.h>

#include "engine/base/Crypto.h"
#include "engine/base/Time.h"
#include "sandbox/Calendar.h"
#include "sandbox/Times.h"
#include "sandbox/world/Customizations.h"
#include "sandbox/world/Marlow.h"
#include "sandbox/world/Phrases.h"
#include "sandbox/world/Showcases.h"
#include "sandbox/world/Theme.h"

namespace Sandbox::World {
namespace {

// Collectors go by the number in their profile's id.
constexpr int MARLOWS_PLACE = 1, LAST_POSTER = 298, LAST_WITH_SHOWCASE = 59;
constexpr int POSTS = 1000, MOST_LIKES_OF_POST = 9, TROPHY_KINDS = 16;

constexpr const char* ABOUT_CARDS[] = {
    "Look what came out of my last pack!",
    "{player} at last. That took me the whole season.",
    "My best pulls of this week.",
    "Which of these would you keep?",
    "{player} or {other}? I can't decide.",
    "All of them doubles. Write to me if you need one.",
    "The {parallel} ones shine the most, don't they?",
    "A small tour through my collection.",
};
constexpr const char* ABOUT_NOTHING[] = {
    "Who else is up for the weekend's packs?",
    "One card left to finish my {parallel} cards. Wish me luck!",
    "What a game by {player} tonight.",
    "I've been collecting for a year today. Thank you all for the trades!",
};
constexpr const char* ABOUT_WISHES[] = {"Still looking for these.", "Can anybody help me out?", ""};
constexpr const char* ABOUT_DOUBLES[] = {"All of these are up for trade.", "Make me an offer.", ""};
constexpr const char* ABOUT_SHOWCASES[] = {"My latest showcase. What's missing?", "Have a look around.", ""};

// Makes a post by lot.
class Writer {
 public:
  Writer(const Edition& edition, Documents& documents, const Chance& lots)
      : edition(edition), documents(documents), lots(lots) {}

  // Kinds 4 to 9 are plain card posts, so these make up about six in ten, besides those that List
  // and Showcase fall back to. A post from such a fallback has the newer form even if isOlder is
  // set.
  json::object WriteAnything(int author, bool isOlder) {
    switch (lots.Pick("kind", 10)) {
      case 0:
        return WithText(author, Say(ABOUT_NOTHING, edition, lots, "text"));
      case 1:
        return List(author, "wish", "wishlisted", Say(ABOUT_WISHES, edition, lots, "text"));
      case 2:
        return List(author, "trade", "tradelisted", Say(ABOUT_DOUBLES, edition, lots, "text"));
      case 3:
        return Showcase(author);
      default:
        return Items(author, isOlder);
    }
  }

  // Draws the text first, because it can settle how many cards the post shows. If it names none,
  // the count is drawn from COUNTS, where 8 stands twice and so comes up twice as often.
  json::object Items(int author, bool isOlder = false) {
    constexpr int COUNTS[] = {1, 2, 3, 4, 5, 6, 8, 8, 12, 20};
    const char* words = lots.Of("text", ABOUT_CARDS);
    const int named = CountNamed(words), count = named ? named : lots.Of("count", COUNTS);
    std::vector<const Card*> drawn;
    // At least two cards are drawn even for a post with one, since FillPhrase takes two. Each try
    // draws under a new label, and a card drawn before is skipped. The edition must have at least
    // 20 different cards, the highest count, or the loop can't end.
    for (int tries = 0; int(drawn.size()) < std::max(count, 2); ++tries)
      if (const Card* card = &AnyCard(tries); std::ranges::count(drawn, card) == 0) drawn.push_back(card);
    json::object post = WithText(author, FillPhrase(words, edition, *drawn[0], *drawn[1]));
    json::array cards;
    for (int place = 0; place < count; ++place) cards.emplace_back(drawn[place]->Id);
    // The older form is a bare list of card ids, with neither "items" nor "total_number".
    if (isOlder) {
      post["collectible_definition_ids"] = std::move(cards);
      return post;
    }
    // A mixed post gives its first two places to an avatar and a trophy, and cards fill the rest
    // up to the same count: a count of 5 leaves three cards. With two or fewer there would be no
    // place for a card.
    const bool isMixed = count > 2 && lots.Pick("mixed", 3) == 0;
    json::array items;
    if (isMixed) {
      items.push_back({{AvatarId(lots.Pick("avatar", FREE_AVATARS)), "avatar"}});
      items.push_back(
          {{fmt::format("{}trophy-{}", edition.Prefix, 1 + lots.Pick("trophy", TROPHY_KINDS)), "trophy"}});
    }
    for (const json::value& id : cards)
      if (int(items.size()) < count) items.push_back({{id.as_string(), "collectible"}});
    // The size has to be read before the items are moved away.
    post["total_number"] = items.size();
    post["items"] = std::move(items);
    return post;
  }

 private:
  json::object WithText(int author, std::string text) const {
    json::object post{{"profile_id", fmt::format("{}profile-{}", edition.Prefix, author)}};
    if (!text.empty()) post["post_text"] = std::move(text);
    return post;
  }

  const Card& AnyCard(int number) const {
    return edition.Cards[lots.Pick(fmt::format("card {}", number), int(edition.Cards.size()))];
  }

  // An author whose list is empty has nothing to show, and posts other things.
  json::object List(int author, const char* type, const char* mark, std::string text) {
    // The mark is a column of the holdings and goes into the statement as text, because a
    // placeholder can stand for a value but not for a column. It must come from the code, as it
    // does in WriteAnything.
    json::object post = WithText(author, std::move(text));
    json::array cards;
    for (Rows rows = documents.Tables().Run(
             fmt::format("SELECT card FROM holdings JOIN cards ON cards.id = card AND cards.app = ? "
                         "WHERE profile = ? AND {} ORDER BY card",
                         mark),
             edition.Key, std::string_view(post.at("profile_id").as_string()));
         rows.Next();)
      cards.emplace_back(rows.Text(0));
    // For an empty list the post begun above is dropped, and Items draws another text for the same
    // author.
    return cards.empty() ? Items(author) : OfCards(std::move(post), type, cards);
  }

  json::object Showcase(int author) {
    // Showcases gives one to the collectors 2 to 59, so other numbers are folded into that range:
    // 298 % 58 is 8, which makes it collector 10. Marlow stays himself.
    if (author != MARLOWS_PLACE) author = 2 + author % (LAST_WITH_SHOWCASE - 1);
    json::object post = WithText(author, Say(ABOUT_SHOWCASES, edition, lots, "text"));
    const json::object featured{{"owner_profile_id", post.at("profile_id")}, {"featured", {{"ne", nullptr}}}};
    // A showcase without a featured card is passed over. The showcases have to be filled before
    // the timeline, or nothing is found here and the post becomes a plain one.
    const Found found = documents.Find(CURATED_COLLECTIONS, edition.Key, {.Filter = featured});
    if (found.Ids.empty()) return Items(author);
    const json::object showcase = documents.Get(CURATED_COLLECTIONS, edition.Key, found.Ids.front()).value();
    post["curated_collection_id"] = showcase.at("id");
    return OfCards(std::move(post), "curated", showcase.at("collectible_definition_ids").as_array());
  }

  // "total_number" counts the whole list, while the items stop at MOST_ITEMS_IN_POST, so the total
  // can be higher than the number of items.
  static json::object OfCards(json::object post, const char* type, const json::array& cards) {
    json::array items;
    for (const json::value& card : cards)
      if (items.size() < MOST_ITEMS_IN_POST) items.push_back({{card.as_string(), "collectible"}});
    post["list_type"] = type;
    post["total_number"] = cards.size();
    post["items"] = std::move(items);
    return post;
  }

  // The writer holds references, so the edition, the documents and the lots must outlive it.
  const Edition& edition;
  Documents& documents;
  const Chance& lots;
};

// Likers stand seven numbers apart, which keeps them distinct. The first is 2 to 150 and there are
// at most nine, so the highest is 150 + 56 = 206, still below LAST_POSTER. The author is skipped:
// with first 10 and three likes it is 10, 17 and 24, but just 10 and 24 if 17 wrote the post.
json::array LikersOf(const Edition& edition, int author, const Chance& lots) {
  json::array likers;
  if (author != MARLOWS_PLACE && lots.Pick("Marlow", 5) == 0) likers.emplace_back(MarlowsProfile(edition));
  const int first = 2 + lots.Pick("liker", LAST_POSTER / 2);
  for (int i = 0, count = lots.Pick("likes", MOST_LIKES_OF_POST + 1); i < count; ++i)
    if (first + 7 * i != author)
      likers.emplace_back(fmt::format("{}profile-{}", edition.Prefix, first + 7 * i));
  return likers;
}

void Stamp(json::object& post, const std::string& id, Engine::DateTime at, json::array likers) {
  post["id"] = id;
  post["created_at"] = post["modified_at"] = TimeText(at);
  post["likers"] = std::move(likers);
}

// Only the first edition has a timeline.
const Edition& Home() {
  return Editions().front();
}

void FillTimeline(Documents& documents) {
  constexpr int HOURS_BETWEEN = 5, MARLOWS_SHARE = 25;
  const Edition& edition = Home();
  // A single post is enough to stop the filling, so a timeline in use is neither written over nor
  // added to.
  if (documents.Count(TIMELINE_POSTS, edition.Key, {}) > 0) return;
  for (int number = 1; number <= POSTS; ++number) {
    const std::string id = fmt::format("{}timeline-post-{}", edition.Prefix, number);
    const Chance lots(id);
    // Marlow writes numbers 4, 29, 54 and so on, 40 of the 1000. The others are drawn from
    // collectors 2 to 298.
    const int author = number % MARLOWS_SHARE == 4 ? MARLOWS_PLACE : 2 + lots.Pick("author", LAST_POSTER - 1);
    json::object post = Writer(edition, documents, lots).WriteAnything(author, number < POSTS / 10);
    // The highest number is the newest: post 1000 is 5 hours old and post 1 is 5000 hours old,
    // about 208 days. Numbers 1 to 99 have the older form.
    Stamp(post, id, Engine::UtcNow() - Engine::TimeSpan::FromHours(HOURS_BETWEEN * (POSTS - number + 1)),
          LikersOf(edition, author, lots));
    documents.Put(TIMELINE_POSTS, edition.Key, post);
  }
}

void PostsOfTheDay(Call& call, const Chance& lots) {
  const Edition& edition = Home();
  if (call.Edition() != edition.Key) return;
  for (int left = 3; left > 0; --left) {
    // Each of the three posts has lots of its own, made from the day's hash and its number. With
    // the same lots they would come out alike.
    const Chance own(fmt::format("{} {}", lots.Hash("timeline"), left));
    const int author = 2 + own.Pick("author", LAST_POSTER - 1);
    json::object post = Writer(edition, call.All(), own).Items(author);
    // The check goes by the author, because the id is a new GUID each time and can't show a
    // repeat.
    if (WasBrought(call, TIMELINE_POSTS, {{"profile_id", post.at("profile_id")}})) continue;
    Stamp(post, Engine::NewGuid(), call.Now(), {});
    call.Put(TIMELINE_POSTS, post);
  }
}

const Daily DAYS_POSTS{"timeline", Daily::ForEdition, PostsOfTheDay};

}  // namespace

const Theme TIMELINE{"timeline", 1, FillTimeline, nullptr};

}  // namespace Sandbox::World
