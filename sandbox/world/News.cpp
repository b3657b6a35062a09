// News: what has been written so far, and a piece for every day.
#include "sandbox/world/News.h"

#include <fmt/format.h>

#include "engine/base/Time.h"
#include "sandbox/Calendar.h"
#include "sandbox/Times.h"
#include "sandbox/accounts/Relations.h"
#include "sandbox/world/Feeds.h"
#include "sandbox/world/Marlow.h"
#include "sandbox/world/Phrases.h"
#include "sandbox/world/Theme.h"

namespace Sandbox::World {
namespace {

// Writes the sample articles of each edition and, through a daily job, one more for each day.
// Article gathers the texts, pictures, cards and rewards of one piece in a chain of calls, and
// nothing is stored until Publish, which must come last. Newsroom writes the fixed pieces in a set
// order, since their ids are numbers that it counts up, and takes its time from the first article
// once that exists. WriteOfTheDay uses the same Article, but names its piece after the day.
constexpr char COLLECTIBLES[] = "Collectibles", COMMUNITY_NEWS[] = "Community Announcements",
               DEV_NEWS[] = "Dev Announcements", VIP_INFO[] = "VIP Info", MISC[] = "Misc",
               HOW_TO_PLAY[] = "How to Play";
constexpr int NEWS_PICTURES = 24, SHOWN_CARDS = 6;

// Each name stands for a picture and for a film.
std::string PictureName(int number) {
  // Numbers start over after 24 pictures: 0 gives "news-1", 23 gives "news-24" and 24 gives
  // "news-1" again. The ending is added by whoever uses the name.
  return fmt::format("news-{}", 1 + number % NEWS_PICTURES);
}

// When a reward can be had, in days from now.
struct RewardWindow {
  // Negative days lie in the past: {-12, -9} is a reward that opened twelve days ago and closed
  // three days later, {2, 40} one that opens the day after tomorrow.
  double From, Until;
};

// An article in the making. Its widgets stand in the order in which they are added.
class Article {
 public:
  // What is pinned, and what can be claimed, counts from now.
  Article(const Edition& edition, std::string name, std::string title, const char* type, Engine::DateTime at,
          Engine::DateTime now)
      : edition(edition),
        now(now),
        id(edition.Prefix + "article-" + name),
        feed(edition.Prefix + "feed-article-" + name) {
    // Both dates start out the same. Pinned moves "calculated_date" alone, so "publish_at" still
    // tells when the article came out.
    document = {{"id", id},
                {"title", std::move(title)},
                {"type", type},
                {"publish_at", TimeText(at)},
                {"calculated_date", TimeText(at)},
                {"feed_id", feed},
                {"enable_feed", true},
                {"hidden_feed", false}};
  }

  Article& Headed(int picture) {
    document["header_image"] = PictureName(picture) + ".jpg";
    return *this;
  }
  Article& Pinned() {
    // Thirty days ahead is later than the date of any other article written in the same run.
    document["calculated_date"] = TimeText(now + Engine::TimeSpan::FromDays(30));
    return *this;
  }
  Article& WithoutNewComments() {
    document["enable_feed"] = false;
    return *this;
  }
  // Hiding the comments also closes the feed to new ones, so there is no need to call both.
  Article& WithHiddenComments() {
    document["hidden_feed"] = true;
    return WithoutNewComments();
  }

  Article& Say(std::string text) { return Add("text", {{"text", std::move(text)}}); }
  Article& Show(int picture) { return Add("image", {{"url", PictureName(picture) + ".jpg"}}); }
  Article& Play(int film, bool looped = false) {
    return Add("video",
               {{"url", PictureName(film) + ".mp4"}, {"width", 640}, {"height", 360}, {"looped", looped}});
  }
  Article& Lead(std::string url, std::string text = {}) {
    return Add("link", {{"url", std::move(url)}, {"text", std::move(text)}});
  }
  // An array shows cards, while the Show that takes a number shows a picture.
  Article& Show(json::array cards) { return Add("collectible", {{"collectibles", std::move(cards)}}); }
  Article& Give(std::string title, json::object reward, RewardWindow window) {
    // The window counts from the time of writing, not from the date of the article. A piece dated
    // twelve days back needs -12 for a reward that opened along with it.
    const auto at = [&](double days) { return TimeText(now + Engine::TimeSpan::FromDays(days)); };
    json::object data = {{"title", std::move(title)},
                         {"redeemable", std::move(reward)},
                         {"available_at", at(window.From)},
                         {"expires_at", at(window.Until)}};
    return Add("claimable_widget", std::move(data));
  }

  // An article comes with the feed for its comments.
  void Publish(Documents& documents, int likes) {
    // The widgets are moved out, so an article can be published just once, and whatever is added
    // later is lost.
    document["widgets"] = std::move(widgets);
    documents.Put(ARTICLES, edition.Key, document);
    // A feed that is already there is left as it is when the article is written again.
    if (!documents.Get(FEED_DEFINITIONS, edition.Key, feed))
      documents.Put(FEED_DEFINITIONS, edition.Key, NewFeed(feed, "article", id));
    // With 120 likes, the profiles 2 to 121 like the article. Starting at 2 leaves it to Marlow
    // whether he likes it.
    for (int reader = 2; reader < 2 + likes; ++reader)  // the first profile is Marlow's
      Relations(documents).Set(fmt::format("{}profile-{}", edition.Prefix, reader), LIKES_ARTICLE, id, true);
  }

 private:
  Article& Add(const char* type, json::object data) {
    // Widgets are numbered from 1 within their article, so the third one has the article's id
    // followed by "/3". Changing their order in an article gives other ids to those that move.
    widgets.push_back({{"id", fmt::format("{}/{}", id, widgets.size() + 1)},
                       {"article_id", id},
                       {"type", type},
                       {"data", std::move(data)}});
    return *this;
  }

  const Edition& edition;
  const Engine::DateTime now;
  const std::string id, feed;
  json::object document;
  json::array widgets;
};

// Takes the first cards of the set in the order of the edition, up to SHOWN_CARDS, so the same six
// are shown on every run.
json::array CardsOfSet(const Edition& edition, std::size_t set) {
  json::array cards;
  for (const Card& card : edition.Cards)
    if (card.Set == int(set) && cards.size() < SHOWN_CARDS) cards.emplace_back(card.Id);
  return cards;
}

// Cards don't know their team, so it is looked up through the player.
json::array CardsOfTeam(const Edition& edition, int team) {
  json::array cards;
  for (const Card& card : edition.Cards)
    if (edition.Players[card.Player].Team == team && cards.size() < SHOWN_CARDS) cards.emplace_back(card.Id);
  return cards;
}

// Articles are numbered as they are written, and keep their ids: only ever add to the end. Those that are
// there already also keep their dates, by which the first one tells when all of them were written.
class Newsroom {
 public:
  // When the first article exists, its date plus its age gives back the moment of the first run,
  // which replaces the current time. Pieces written again thus get the dates they had, and so do
  // pins and rewards. For this the first article must be the one that is AGE_OF_FIRST days old,
  // and must keep the id "article-1".
  Newsroom(const Edition& edition, Documents& documents) : edition(edition), documents(documents) {
    if (const auto first = documents.Get(ARTICLES, edition.Key, edition.Prefix + "article-1"))
      now = TimeOf(first->at("publish_at")) + Engine::TimeSpan::FromDays(AGE_OF_FIRST);
  }

  void WriteAll() {
    // The order of these calls makes the ids: 1 to 3 are about cards, 4 to 6 about playing, 7 to
    // 11 come from the maker and 12 to 29 are the portraits. One more piece in an early group
    // would shift all that follow, so a new numbered one belongs after the portraits.
    WriteOfCards();
    WriteOfPlaying();
    WriteOfTheMaker();
    // The portraits are older, and make the list longer than a page.
    for (int older = 0; older < 18; ++older) WritePortrait(older);
    // This one has a name for an id, not a number, so it takes no part in the counting.
    WriteOfTheFair();
  }

 private:
  static constexpr double AGE_OF_FIRST = 6;

  Article New(std::string title, const char* type, double daysAgo) {
    const Engine::DateTime at = now - Engine::TimeSpan::FromDays(daysAgo);
    // The count goes up with each call, so an article must be asked for just once, and in its
    // turn.
    return {edition, std::to_string(++written), std::move(title), type, at, now};
  }

  void WriteOfCards() {
    const Set& latest = edition.Sets.front();
    // The age must be the same constant that the constructor adds back, or all dates would shift
    // with the next run.
    New("The new season is here", COLLECTIBLES, AGE_OF_FIRST)
        .Headed(0)
        .Pinned()
        .Say(fmt::format("<b>{}</b> opens the season with {} new cards, from Core to Prism.", latest.Name,
                         latest.Size))
        .Show(3)
        .Say(
            "Everything in it can be found in packs from today on. The rarest cards shine when you tilt "
            "them.")
        .Play(5)
        .Say("These are the first to look for:")
        .Show(CardsOfSet(edition, 0))
        .Lead("store")
        .Give("To begin with", {{"coins", 500}, {"packs", {{edition.Prefix + "pack-1", 1}}}}, {-6, 300})
        .Publish(documents, 120);
    New("How parallels work", HOW_TO_PLAY, 20)
        .WithoutNewComments()
        .Say(
            "Every card is printed in up to eight parallels. The frame tells which one you hold, and how "
            "many there are of it.")
        .Say("<b>Core</b> is the plainest. <b>Prism</b> is the rarest: no other parallel has fewer copies.")
        .Lead("sets", "See all sets")
        .Publish(documents, 48);
    New(fmt::format("Behind the cards of {}", edition.Teams[1].Name()), COLLECTIBLES, 0.3)
        .Headed(10)
        .Say(
            "Two winters, four sketchbooks and a great deal of paint: how the artists found the colours of "
            "the team.")
        .Show(11)
        .Say("The first drafts were far too quiet. Then somebody left a lantern burning in the studio.")
        .Play(12, true)
        .Play(13)
        .Show(CardsOfTeam(edition, 1))
        .Publish(documents, 31);
  }

  void WriteOfPlaying() {
    // Each choice writes exactly one article on either side, so the numbers that follow are the
    // same with and without contests.
    edition.HasContests ? WriteOfScoring() : WriteOfPrizes();
    New("Five habits of fair traders", HOW_TO_PLAY, 2)
        .Headed(14)
        .Say(
            "Look at the other's wish list first, and offer what is on it. Add a card when you are "
            "unsure. Say thank you. And take your time: an offer waits for a day.")
        .Play(15)
        .Say("Who trades often gets rated. Good ratings open doors.")
        .Lead("trade", "Go to your trades")
        .Publish(documents, 64);
    edition.HasContests ? WriteOfLineups() : WriteOfAwards();
  }

  void WriteOfScoring() {
    New("Contest scoring changes this week", DEV_NEWS, 0.1)
        .Headed(8)
        .Say(
            "From Friday on a card earns points only while it is in your lineup. What it has earned stays "
            "yours when you swap it.")
        .Lead("contests", "See the contests")
        .Publish(documents, 12);
  }
  void WriteOfPrizes() {
    New("New prizes every day", DEV_NEWS, 0.1)
        .Headed(8)
        .Say(
            "From now on the prizes for your tickets change once a day. The clock above them tells you when.")
        .Lead("wheel", "See the prizes")
        .Publish(documents, 12);
  }

  void WriteOfLineups() {
    New("Your first lineup, step by step", HOW_TO_PLAY, 9)
        .Headed(16)
        .Say(
            "Choose a contest that has room for your cards. Fill each place with the player who has a game "
            "today. Swap while the games run.")
        .Lead("collection")
        .Publish(documents, 22);
  }
  void WriteOfAwards() {
    New("Your first award, step by step", HOW_TO_PLAY, 9)
        .Headed(16)
        .Say(
            "Choose a set, and open its packs. Swap your doubles for the cards that are missing, and craft "
            "the rest. Some variants hold an award for whoever owns all their cards.")
        .Lead("awards")
        .Publish(documents, 22);
  }

  void WriteOfTheMaker() {
    New("The servers rest on Tuesday night", DEV_NEWS, 1)
        .WithHiddenComments()
        .Say("Between three and four in the morning nobody can sign in. Crafts go on, and nothing is lost.")
        .Publish(documents, 3);
    New("A thank-you to our early collectors", VIP_INFO, 3)
        .Headed(17)
        .Say("You were here before the lights went on. This opens soon:")
        .Give("For the early ones", {{"gems", 25}}, {2, 40})
        .Publish(documents, 90);
    New("Weekend gift", VIP_INFO, 12)
        .Headed(18)
        .Say("A little something for a long weekend.")
        .Give("Weekend gift", {{"coins", 200}}, {-12, -9})
        .Publish(documents, 75);
    New("The collectors' council has met", COMMUNITY_NEWS, 5)
        .Headed(19)
        .Say(
            "Twelve of you told us what to mend first. Number one: finding cards quicker. Number two: more "
            "room for showcases.")
        .Lead("https://help.corvid.example/community", "Read the minutes")
        .Publish(documents, 41);
    New("Wallpapers for the holidays", MISC, 7)
        .Headed(20)
        .Show(20)
        .Show(21)
        .Say("Take them with you. They are yours.")
        .Publish(documents, 17);
  }

  // One of Marlow's mails leads to this article.
  void WriteOfTheFair() {
    // The article is made without New, so that its id stays "article-card-fair" after the prefix,
    // wherever it is written, and a mail can name it.
    Article(edition, "card-fair", "Card fair: the way and the tables", COMMUNITY_NEWS,
            now - Engine::TimeSpan::FromDays(4), now)
        .Headed(22)
        .Say(
            "The hall is behind the old station, five minutes on foot. Doors open at noon. Tables one to ten "
            "are for traders, the rest is for whoever comes first.")
        .Lead("https://help.corvid.example/community", "The rules")
        .Publish(documents, 26);
  }

  // Even numbers portray a team, odd ones a player, picked seven places apart. Number 3 is about
  // player 21 and is 14 + 4 * 3 = 26 days old; both start over when teams or players run out.
  void WritePortrait(int number) {
    const int team = number % int(edition.Teams.size());
    const char* const types[] = {COLLECTIBLES, COMMUNITY_NEWS, MISC};
    const Player& player = edition.Players[(number * 7) % edition.Players.size()];
    Article article = number % 2 ? New(fmt::format("A day with {} {}", player.FirstName, player.Surname),
                                       types[number % 3], 14 + 4 * number)
                                 : New(fmt::format("Team portrait: {}", edition.Teams[team].Name()),
                                       types[number % 3], 14 + 4 * number);
    // Every fifth portrait goes without a header, so the list also has articles that lack one.
    if (number % 5 != 4) article.Headed(number);
    article.Say("Early mornings, long evenings, and a wall full of cards. We came by with a camera.")
        .Show(number + 1)
        .Show(CardsOfTeam(edition, number % 2 ? player.Team : team))
        .Publish(documents, 5 + number);
  }

  const Edition& edition;
  Documents& documents;
  Engine::DateTime now = Engine::UtcNow();
  int written = 0;
};

void FillNews(Documents& documents) {
  // A newsroom serves one edition, so the numbers begin at 1 in each, and the prefix keeps the ids
  // apart.
  for (const Edition& edition : Editions()) Newsroom(edition, documents).WriteAll();
}

void AddNewsPictures(Pictures& pictures) {
  // Running through one full round of numbers registers every name that PictureName can give.
  for (int number = 0; number < NEWS_PICTURES; ++number)
    pictures.Covers[{CoverKind::News, PictureName(number)}] = {};
}

// FillPhrase puts names in place of the words in braces. A headline that also names {other} is
// about two cards, and the article then shows both.
constexpr const char* HEADLINES[] = {
    "Card of the day: {player}",
    "Why everybody wants {player} in {parallel}",
    "{player} or {other}? You decide",
};

// The day's article is about a card or two that everybody talks about. Now and then it has something to pick
// up.
void WriteOfTheDay(Call& call, const Chance& lots) {
  if (call.Count(ARTICLES, {}) == 0) return;  // without the sample data nobody is there to like it
  const Edition& edition = EditionOf(call.Edition());
  const char* headline = lots.Of("headline", HEADLINES);
  // The pick stays below the number it is given. Leaving out the last card makes sure that there
  // is one at the next place for {other}, so an edition needs at least two cards.
  const int place = lots.Pick("card", int(edition.Cards.size()) - 1);
  const Card &card = edition.Cards[place], &other = edition.Cards[place + 1];
  json::array shown{json::string(card.Id)};
  if (CountNamed(headline) > 1) shown.emplace_back(other.Id);
  // The first ten characters of the time are the date, which becomes the name. An edition has one
  // such article a day, and writing it again on that day meets the same id.
  Article article(edition, TimeText(call.Now()).substr(0, 10), FillPhrase(headline, edition, card, other),
                  COLLECTIBLES, call.Now(), call.Now());
  article.Headed(lots.Pick("picture", NEWS_PICTURES))
      .Say("Nothing else has been looked up as often since yesterday.")
      .Show(std::move(shown));
  // One day in three has a gift, which can be had at once and for two days.
  if (lots.Pick("gift", 3) == 0) article.Give("Today's gift", {{"coins", 50}}, {0, 2});
  // The pick goes from 0 to 11, so on some days nobody likes the article.
  article.Publish(call.All(), lots.Pick("likes", 12));
}

const Daily DAYS_ARTICLE{"article", Daily::ForEdition, WriteOfTheDay};

}  // namespace

const Theme NEWS{"news", 6, FillNews, AddNewsPictures};

}  // namespace Sandbox::World
