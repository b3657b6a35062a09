// Mails: Marlow's inbox, a welcome for newcomers, and what comes as the days go by.
#include "sandbox/world/Mails.h"

#include <fmt/format.h>

#include "engine/base/Crypto.h"
#include "engine/base/Time.h"
#include "sandbox/Calendar.h"
#include "sandbox/Times.h"
#include "sandbox/world/Collectors.h"
#include "sandbox/world/Marlow.h"
#include "sandbox/world/Theme.h"

namespace Sandbox {

// Each mail carries a definition of its own, whose id is derived from the mail's. The definition
// is taken by value because it is changed and then moved into the mail; mail_definition_id has to
// stand before mail_definition, so that the id is copied before the move.
json::object NewMail(const std::string& id, const std::string& receiver, json::object definition,
                     Engine::DateTime at) {
  definition["id"] = "definition/" + id;
  return {{"id", id},
          {"profile_id", receiver},
          {"status", "unopened"},
          {"created_at", TimeText(at)},
          {"modified_at", TimeText(at)},
          {"mail_definition_id", definition.at("id")},
          {"mail_definition", std::move(definition)}};
}

namespace World {
namespace {

json::object Letter(const char* title, const char* message) {
  return {{"title", title}, {"message", message}};
}

// The "redeemable" is what sets a gift apart from a plain letter, which has no such member.
json::object Gift(const char* title, const char* message, json::object reward) {
  json::object letter = Letter(title, message);
  letter["redeemable"] = std::move(reward);
  return letter;
}

// The pairs are url first, then title. emplace_array puts a new list in place of an earlier one,
// so pass all links in one call: a second With on the same letter would drop the first links.
json::object With(json::object letter, std::initializer_list<std::pair<std::string, const char*>> links) {
  json::array& all = letter["deeplinks"].emplace_array();
  for (const auto& [url, title] : links) all.push_back({{"url", url}, {"title", title}});
  return letter;
}

struct SampleMail {
  // Fractions are allowed: 0.12 days is a little under three hours.
  double DaysAgo;
  bool IsRead;
  json::object Definition;
};

std::vector<SampleMail> MarlowsMails(const Edition& edition) {
  // Without a wheel only the texts change; the link still goes to "wheel".
  const bool spins = edition.HasWheel;
  return {
      {0.12, false,
       Gift("A pack on the house", "You have been with us for a year. Here is a pack and something to spend.",
            {{"coins", 300}, {"packs", {{edition.Prefix + "pack-1", 1}}}})},
      {1, false,
       With(Letter(spins ? "The wheel has new prizes" : "There are new prizes to win",
                   "Packs, gems and an Orchid card are among them."),
            {{"wheel", spins ? "Spin the wheel" : "See the prizes"}})},
      {4, true,
       With(
           Letter(
               "Card fair this Saturday",
               "Bring your doubles: collectors meet from noon on. You find the way and the list of tables in "
               "the news, the rules on our help pages. Who comes first gets a table by the window."),
           {{"article:" + edition.Prefix + "article-card-fair", "Read the article"},
            {"https://help.corvid.example/community", "The rules"}})},
      {8, true,
       Gift("Sorry for the wait", "The servers were slow on Monday. Please take this.", {{"gems", 10}})},
      {20, true, Letter("Your showcase was seen 100 times", "People seem to like it. Keep it up.")}};
}

void FillMails(Documents& documents) {
  for (const Edition& edition : Editions()) {
    const std::string marlow = MarlowsProfile(edition);
    // One mail in Marlow's inbox is enough to skip the edition, so changes to the samples don't
    // reach an inbox that has been filled.
    if (documents.Count(MAILS, edition.Key, {.Filter = {{"profile_id", marlow}}}) > 0) continue;
    int number = 0;
    for (const SampleMail& sample : MarlowsMails(edition)) {
      json::object mail =
          NewMail(fmt::format("{}mail-{}", edition.Prefix, ++number), marlow, sample.Definition,
                  Engine::UtcNow() - Engine::TimeSpan::FromDays(sample.DaysAgo));
      // NewMail makes each mail unopened, so those already read are changed afterwards. Their
      // modified_at stays equal to created_at.
      if (sample.IsRead) mail["status"] = "opened";
      documents.Put(MAILS, edition.Key, mail);
    }
  }
}

// On the first day, a newcomer finds a mail of welcome, and needs no message about it. Whoever was away is
// thanked once: days that are made up for bring their mail today.
void MailOfTheDay(Call& call, const Chance& lots) {
  // Mails are dated by the real time, while call.Now() below stands for the day that is being made
  // up for.
  const Engine::DateTime now = Engine::UtcNow();
  const auto write = [&](json::object definition) {
    call.Put(MAILS, NewMail(Engine::NewGuid(), call.Profile(), std::move(definition), now));
  };
  const std::optional<json::object> profile = call.All().Get(PROFILES, call.Edition(), call.Profile());
  // The range takes in midnight today and leaves out midnight tomorrow, so a mail written exactly
  // at midnight counts for one day only.
  const Query ofToday{.Filter = {{"created_at",
                                  {{"ge", TimeText(now.Date())},
                                   {"lt", TimeText(now.Date() + Engine::TimeSpan::FromDays(1))}}}}};
  // This is what keeps the thanks to one: if three days are made up for and the first writes a
  // mail, that mail is dated today and the other two stop here.
  if (!profile || call.Count(MAILS, ofToday) > 0) return;  // without the sample data there are no profiles
  // The sign-up date is compared with the day of the call, not with today, so the welcome also
  // comes when that first day is made up for later. Returning here skips both the draw and the
  // push.
  if (TimeOf(profile->at("created_at")).Date() == call.Now().Date())
    return write(With(Letter("Welcome", "Good to have you here. The news tells you how everything works."),
                      {{"news", "Read the news"}}));
  // Only a draw of 0 goes on, so a day may well bring nothing.
  if (lots.Pick("mail", 3) > 0) return;
  write(Gift("Thank you for coming back", "A small greeting from all of us.", {{"coins", 100}}));
  call.Push(call.Profile(), PushKind::mail_received, {"You have mail", "Thank you for coming back", "inbox"});
}

const Daily DAYS_MAIL{"mail", Daily::ForProfile, MailOfTheDay};

}  // namespace

const Theme INBOXES{"mails", 1, FillMails, nullptr};

}  // namespace World
}  // namespace Sandbox
