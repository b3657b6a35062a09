// Community: how the sample collectors stand to each other, and what they show of themselves: titles,
// favourites and an online status. One of them is a guest, and one has had the account erased.
#include <fmt/format.h>

#include "engine/base/Time.h"
#include "sandbox/accounts/Profiles.h"
#include "sandbox/accounts/Relations.h"
#include "sandbox/assets/Chance.h"
#include "sandbox/world/Collectors.h"
#include "sandbox/world/Customizations.h"
#include "sandbox/world/Editions.h"
#include "sandbox/world/Theme.h"

namespace Sandbox::World {
namespace {

// Collectors go by the number in their profile's id.
class Community {
 public:
  static constexpr int MARLOW = 1, JUNO = 2, THE_GUEST = 299, THE_ERASED = 300, LAST = 300;

  Community(const Edition& edition, Documents& documents)
      : edition(edition), documents(documents), relations(documents) {}

  // Every sample collector has a profile before the community is filled, but Juno's status comes with it.
  bool IsFilled() const { return documents.Get(PRESENCE, edition.Key, IdOf(JUNO)).has_value(); }

  void Fill() {
    for (int number = MARLOW; number <= LAST; ++number) {
      const Chance lots(IdOf(number));
      if (number != MARLOW) Befriend(number, lots);
      if (number != MARLOW && number < THE_GUEST) SetUsualStatus(number, lots);
      if (number <= JUNO || (number < THE_GUEST && number % 3 == 1)) GiveTitles(number, lots);
      if (number % 5 != 0) MarkFavorites(number);
    }
  }

  // An account is the same in all editions.
  void ChangeAccount(int number, std::string_view kind, std::string name) {
    Accounts accounts(documents);
    Account account{.Id = accounts.OfProfile(edition.Key, IdOf(number)).value().Id,
                    .Kind = std::string(kind),
                    .Name = std::move(name)};
    accounts.Put(account, Engine::UtcNow());
  }

 private:
  std::string IdOf(int number) const { return fmt::format("{}profile-{}", edition.Prefix, number); }

  // Marlow follows, and is followed by, more collectors than a page holds.
  void Befriend(int number, const Chance& lots) {
    constexpr int MOST_FOLLOWED = 12;
    const std::string id = IdOf(number), marlow = IdOf(MARLOW);
    if (number % 3 == 2) relations.Set(marlow, FOLLOWS, id, true);
    if (number % 90 == 0) relations.Set(marlow, IGNORES, id, true);
    if (number % 2 == 0 || number == THE_GUEST) relations.Set(id, FOLLOWS, marlow, true);
    for (int left = lots.Pick("followed", MOST_FOLLOWED); left > 0; --left)
      if (const int other = JUNO + lots.Pick(std::to_string(left), LAST - MARLOW); other != number)
        relations.Set(id, FOLLOWS, IdOf(other), true);
  }

  // A quarter of the collectors are online, an eighth are away.
  void SetUsualStatus(int number, const Chance& lots) {
    const int lot = number == JUNO ? 0 : lots.Pick("status", 8);
    if (lot < 3)
      documents.Put(PRESENCE, edition.Key,
                    {{"id", IdOf(number)}, {"usual_status", lot < 2 ? "online" : "away"}});
  }

  void GiveTitles(int number, const Chance& lots) {
    json::object profile = documents.Get(PROFILES, edition.Key, IdOf(number)).value();
    json::object& worn = profile["customization_instance"].as_object();
    for (const auto& [type, place] : {std::pair{"user_title1", "first"}, {"user_title2", "second"}}) {
      if (worn.contains(type)) continue;
      const std::string id = TitleId(place, number <= JUNO ? number - 1 : lots.Pick(type, FREE_TITLES));
      worn[type] = id;
      worn[fmt::format("{}_definition", type)] =
          json::array{documents.Get(CUSTOMIZATION_DEFINITIONS, edition.Key, id).value()};
    }
    documents.Put(PROFILES, edition.Key, profile);
  }

  // Collectors who have marked no favourites get their latest cards as such.
  void MarkFavorites(int number) {
    documents.Tables().Run(R"(
      UPDATE holdings SET favorited = 1
      WHERE profile = ?1 AND NOT EXISTS (SELECT 1 FROM holdings WHERE profile = ?1 AND favorited)
        AND card IN (SELECT card FROM holdings WHERE profile = ?1 AND count > 0 ORDER BY acquired DESC LIMIT 7))",
                           IdOf(number));
  }

  const Edition& edition;
  Documents& documents;
  Relations relations;
};

// Once: what users have changed since then is theirs.
void FillCommunity(Documents& documents) {
  Relations(documents).MakeTable();
  for (const Edition& edition : Editions())
    if (Community community(edition, documents); !community.IsFilled()) community.Fill();
  Community first(Editions().front(), documents);
  first.ChangeAccount(Community::THE_GUEST, GUEST, "guest-299");
  first.ChangeAccount(Community::THE_ERASED, ERASED, "VENZO_GDPR_300");
}

}  // namespace

const Theme COMMUNITY{"community", 1, FillCommunity, nullptr};

}  // namespace Sandbox::World
