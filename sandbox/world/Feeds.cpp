// Feeds: what the collectors have written so far, and what they write each day.
#include "sandbox/world/Feeds.h"

#include <algorithm>
#include <fmt/format.h>

#include "engine/base/Crypto.h"
#include "engine/base/Time.h"
#include "sandbox/Calendar.h"
#include "sandbox/Times.h"
#include "sandbox/accounts/Relations.h"
#include "sandbox/world/Collectors.h"
#include "sandbox/world/Marlow.h"
#include "sandbox/world/Phrases.h"
#include "sandbox/world/Theme.h"

namespace Sandbox {

json::object NewFeed(const std::string& id, std::string_view source, std::string_view sourceId) {
  return {{"id", id},
          {"source", source},
          {"source_id", sourceId},
          {"status", "enabled"},
          {"char_max", 200},
          {"cooldown_sec", 30},
          {"created_at", "2025-01-10T09:00:00Z"}};
}

json::object NewPost(const std::string& id, std::string_view feed, std::string_view author,
                     std::string_view comment, Engine::DateTime at, std::string_view parent) {
  // An empty parent is stored as null, not as "". The feed's root_post_count tests for IS NULL and
  // its reply_post_count counts what isn't null, so an empty string would turn the first comment
  // of a thread into a reply.
  return {{"id", id},
          {"feed_definition_id", feed},
          {"profile_id", author},
          {"comment", comment},
          {"created_at", TimeText(at)},
          {"parent_id", parent.empty() ? json::value() : json::value(parent)}};
}

// The id joins profile and post with a slash, just as last_viewed_at in FEED_POSTS does when it
// looks up a view. Change both together.
json::object NewThreadView(std::string_view profile, std::string_view post, Engine::DateTime at) {
  return {{"id", fmt::format("{}/{}", profile, post)}, {"viewed_at", TimeText(at)}};
}

namespace World {
namespace {

// Collectors go by the number in their profile's id.
constexpr int FIRST_WRITER = 2, THE_ADMIN = 3, LAST_WRITER = 298;

constexpr const char* OFFERS[] = {
    "Looking for {player} in {parallel}. My doubles are on my trade list.",
    "{player} in {parallel} to trade. Show me what you have.",
    "Who has a spare {player}? I can add a {parallel} on top.",
    "I need {player} to finish my {parallel} cards. One card left!",
    "Two of {player} here, one has to go. Fair offers only.",
    "Anyone up for {player} against {other}?",
};
constexpr const char* OPINIONS[] = {
    "Finally a new card of {player}.", "The {parallel} cards look great this year.",
    "Anyone else after {player}?",     "My first {parallel} was {player}. Good times.",
    "More of this, please.",           "I still hope for {player} in {parallel}.",
    "{player} over {other}, any day.", "Opened three packs, got {player} three times.",
};
constexpr const char* ANSWERS[] = {
    "Same here.",
    "Try {player}, that worked for me.",
    "I have one to spare, write to me.",
    "Not before the weekend, I think.",
    "{other} would be my choice.",
    "Good to know, thank you.",
};

// Draws once and puts profile 298 in the place of the excluded one, so no second draw is needed.
// If the author is profile-40 and the draw is 38, then 2 + 38 gives 40 and profile-298 is
// returned. The author must be a full id with the edition's prefix, or the comparison can't match.
std::string AnybodyBut(const Edition& edition, std::string_view author, const Chance& lots,
                       const std::string& key) {
  const std::string found =
      fmt::format("{}profile-{}", edition.Prefix, FIRST_WRITER + lots.Pick(key, LAST_WRITER - FIRST_WRITER));
  return found == author ? fmt::format("{}profile-{}", edition.Prefix, LAST_WRITER) : found;
}

struct SampleFeed {
  const char *Name, *Source, *SourceId;
};
// The names are without the edition's prefix, which FillFeeds adds. Talk and the daily comments
// repeat them as literals, so a renamed feed has to be renamed there too.
constexpr SampleFeed SAMPLE_FEEDS[] = {
    {"feed-trades", "trading", ""},
    {"feed-article-1", "article", "article-1"},
    {"feed-article-2", "article", "article-2"},
    {"feed-contest-1", "contest", "contest-1"},
    {"feed-campaign-1", "campaigns", "journey-definition-1"},
    {"feed-campaign-3", "campaigns", "journey-definition-3"},
};

// Writes the past of an edition's feeds. The later a comment is written here, the newer it is.
class Talk {
 public:
  Talk(const Edition& edition, Documents& documents)
      : edition(edition), documents(documents), marlow(MarlowsProfile(edition)) {}

  // All posts form one sequence: each takes the next number and a later time, and that number is
  // the key of the next draws. A post added in the middle therefore changes the ids and draws of
  // those after it. FillFeeds calls this only while the edition has no posts.
  void Write() {
    constexpr int LONGER_THAN_A_PAGE = 160, COUNTED = 320;
    Chat("feed-trades", OFFERS, LONGER_THAN_A_PAGE);
    Chat("feed-article-1", OPINIONS, LONGER_THAN_A_PAGE);
    Chat("feed-article-2", OPINIONS, 12);
    Chat("feed-contest-1", OPINIONS, 9);
    Chat("feed-campaign-1", OPINIONS, 14);
    Chat("feed-campaign-3", OPINIONS, 5);

    const std::string count =
        Post("feed-article-1", IdOf(FIRST_WRITER), "Let's count to a thousand, one number each.");
    for (int number = 1; number <= COUNTED; ++number)
      Post("feed-article-1", number == 77 ? marlow : Anybody(), std::to_string(number), count);
    const std::string colours = Post("feed-article-2", IdOf(THE_ADMIN), "Which parallel do you like best?");
    Post("feed-article-2", marlow, "Jade, by a mile.", colours);
    const std::string tips = Post("feed-campaign-3", marlow, "The last tier is a hard one. Any tips?");
    Answer("feed-campaign-3", tips, 2);
    // The views get the time of the newest comment so far, so no answer written to these three
    // threads is later than Marlow's look at them. The two threads begun below get no view.
    for (const std::string& read : {count, colours, tips}) View(read);

    Answer("feed-article-1", Post("feed-article-1", marlow, "Will the new set get a second wave?"), 3);
    Answer("feed-campaign-1", Post("feed-campaign-1", marlow, "Two tiers done, three to go."), 2);
    Post("feed-trades", marlow, MarlowsOffer());
  }

  // Older files have the same offer in each edition, of a card that only the first one has.
  void RenewMarlowsOffer() {
    const Query offers{
        .Filter = {{"profile_id", marlow}, {"feed_definition_id", edition.Prefix + "feed-trades"}}};
    for (const std::string& id : documents.Find(FEED_POSTS, edition.Key, offers).Ids) {
      json::object post = documents.Get(FEED_POSTS, edition.Key, id).value();
      // Only the exact old text is replaced, so his other offers stay, and a second run finds
      // nothing left to change. The post keeps its id and time.
      if (post.at("comment") != "Marrin in Jade to trade, I have three. Looking for wings.") continue;
      post["comment"] = MarlowsOffer();
      documents.Put(FEED_POSTS, edition.Key, post);
    }
  }

 private:
  std::string IdOf(int number) const { return fmt::format("{}profile-{}", edition.Prefix, number); }
  // He offers what he has most of.
  std::string MarlowsOffer() const {
    // Locked cards are left out, and the card's id breaks ties, so that equal counts give the same
    // choice on each run.
    Rows most = documents.Tables().Run(
        "SELECT card FROM holdings WHERE profile = ? AND NOT locked ORDER BY count DESC, card", marlow);
    // Without an unlocked holding, the edition's first card is taken. Either way the id has to be
    // among the edition's cards, as the result of find is used directly.
    const std::string id = most.Next() ? std::string(most.Text(0)) : edition.Cards.front().Id;
    const Card& card = *std::ranges::find(edition.Cards, id, &Card::Id);
    return FillPhrase("{player} in {parallel} to trade. Looking for wings.", edition, card, card);
  }

  std::string Anybody() { return AnybodyBut(edition, marlow, lots, std::to_string(written)); }

  template <size_t N>
  void Chat(const char* feed, const char* const (&patterns)[N], int comments) {
    while (comments-- > 0) {
      // The key is made before Post raises the counter: the first comment has the key "0" and the
      // id post-1. Author and text are both drawn before Post runs, so they too use the old
      // number, whichever is evaluated first.
      const std::string key = std::to_string(written),
                        post = Post(feed, Anybody(), Say(patterns, edition, lots, key));
      // This compares the addresses of the arrays, not their texts. Trade offers fail the first
      // test; the contest's feed is left out because only article and campaign feeds have threads.
      const bool isThreaded = patterns == OPINIONS && feed != std::string_view("feed-contest-1");
      if (isThreaded && lots.Pick(key + "answers", 5) == 0)
        Answer(feed, post, 1 + lots.Pick(key + "many", 3));
      // The number of likes is drawn once, and is 0 for offers. Each like has its own number in
      // its key, since a shared key would draw the same collector again.
      for (int likes = patterns == OPINIONS ? lots.Pick(key + "likes", 6) : 0; likes > 0; --likes)
        Relations(documents).Set(AnybodyBut(edition, marlow, lots, fmt::format("{} {}", key, likes)),
                                 LIKES_COMMENT, post, true);
    }
  }

  // Each Post raises the counter, so the next answer gets new draws. The post passed in must be
  // the first of its thread, because replies aren't nested.
  void Answer(const char* feed, const std::string& post, int times) {
    while (times-- > 0) Post(feed, Anybody(), Say(ANSWERS, edition, lots, std::to_string(written)), post);
  }

  std::string Post(const char* feed, const std::string& author, const std::string& comment,
                   const std::string& parent = {}) {
    const std::string id = fmt::format("{}post-{}", edition.Prefix, ++written);
    at = at + Engine::TimeSpan::FromMinutes(12);
    documents.Put(FEED_POSTS, edition.Key, NewPost(id, edition.Prefix + feed, author, comment, at, parent));
    return id;
  }

  void View(const std::string& post) {
    documents.Put(THREAD_VIEWS, edition.Key, NewThreadView(marlow, post, at));
  }

  const Edition& edition;
  Documents& documents;
  const std::string marlow;
  const Chance lots{"talk"};
  int written = 0;
  // Seven days hold 840 steps of 12 minutes. Write makes 694 posts besides the answers that Chat
  // draws, which leaves room for 146 of those before the times would run past now. Count again
  // when adding comments.
  Engine::DateTime at = Engine::UtcNow() - Engine::TimeSpan::FromDays(7);
};

void FillFeeds(Documents& documents) {
  for (const Edition& edition : Editions()) {
    for (const auto& [name, source, sourceId] : SAMPLE_FEEDS)
      documents.Put(FEED_DEFINITIONS, edition.Key,
                    NewFeed(edition.Prefix + name, source, *sourceId ? edition.Prefix + sourceId : ""));
    // value() throws if this profile isn't stored, so the collectors have to be filled before the
    // feeds.
    json::object admin =
        documents.Get(PROFILES, edition.Key, fmt::format("{}profile-{}", edition.Prefix, THE_ADMIN)).value();
    admin["data"].as_object()["profile_tags"] = json::array{ADMIN};
    documents.Put(PROFILES, edition.Key, admin);
    Talk talk(edition, documents);
    // A single post in the edition, whoever wrote it, is enough to skip Write.
    documents.Count(FEED_POSTS, edition.Key, {}) == 0 ? talk.Write() : talk.RenewMarlowsOffer();
  }
}

// A few new comments.
void TalkOfTheDay(Call& call, const Chance& lots) {
  const Edition& edition = EditionOf(call.Edition());
  const auto write = [&](const std::string& feed, const std::string& comment, const std::string& key) {
    const std::string author = AnybodyBut(edition, MarlowsProfile(edition), lots, key);
    // New posts get fresh ids, so a repeated one would be added beside the first instead of taking
    // its place; hence the check. It goes by feed, author and the null parent, not by the text.
    if (!WasBrought(call, FEED_POSTS,
                    {{"feed_definition_id", feed}, {"profile_id", author}, {"parent_id", nullptr}}))
      call.Put(FEED_POSTS, NewPost(Engine::NewGuid(), feed, author, comment, call.Now()));
  };
  for (int count = 0; count < 3; ++count) {
    const std::string key = std::to_string(count);
    write(edition.Prefix + "feed-trades", Say(OFFERS, edition, lots, key + "offer"), key + "trader");
    write(edition.Prefix + "feed-article-1", Say(OPINIONS, edition, lots, key + "opinion"), key + "reader");
  }
}

// Whoever has begun threads gets another answer in the latest one.
void AnswerOfTheDay(Call& call, const Chance& lots) {
  // Only first comments match, so the answer's parent is the root of a thread, as FEED_POSTS
  // demands.
  const Query threads{.Filter = {{"profile_id", json::string(call.Profile())}, {"parent_id", nullptr}},
                      .Sorts = {json::object{{"created_at", false}}},
                      .Where = std::string(IN_THREADED_FEED)};
  const std::optional<json::object> thread = call.First(FEED_POSTS, threads);
  if (!thread) return;
  const Edition& edition = EditionOf(call.Edition());
  const std::string author = AnybodyBut(edition, call.Profile(), lots, "who");
  if (WasBrought(call, FEED_POSTS, {{"profile_id", author}, {"parent_id", thread->at("id")}})) return;
  call.Put(FEED_POSTS,
           NewPost(Engine::NewGuid(), thread->at("feed_definition_id").as_string(), author,
                   Say(ANSWERS, edition, lots, "what"), call.Now(), thread->at("id").as_string()));
}

const Daily DAYS_TALK{"talk", Daily::ForEdition, TalkOfTheDay};
const Daily DAYS_ANSWER{"answer", Daily::ForProfile, AnswerOfTheDay};

}  // namespace

const Theme FEEDS{"feeds", 2, FillFeeds, nullptr};

}  // namespace World
}  // namespace Sandbox
