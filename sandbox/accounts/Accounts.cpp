// Accounts: the users, and how each signs in.
#include "sandbox/accounts/Accounts.h"

#include <algorithm>
#include <fmt/format.h>

#include "engine/base/Crypto.h"
#include "sandbox/Times.h"
#include "sandbox/world/Collectors.h"
#include "sandbox/world/Customizations.h"
#include "sandbox/world/Editions.h"

namespace Sandbox {
namespace {
// All lookups of accounts share this query. The condition becomes part of the SQL itself, so it
// must be a fixed text from this source; whatever comes from outside goes into the values, which
// are bound. Only the first row is read, and no row gives an empty answer.
template <class... Values>
std::optional<Account> Where(Database& database, std::string_view condition, const Values&... values) {
  Rows rows = database.Run(
      fmt::format("SELECT id, kind, identity, name, email, password, email_on, verified_from FROM accounts "
                  "WHERE {}",
                  condition),
      values...);
  if (!rows.Next()) return {};
  const auto text = [&](int column) { return std::string(rows.Text(column)); };
  // The fields are filled by position: the columns of the query, these numbers and the order of
  // the fields in Account have to change together. The last field stays empty when its column is
  // NULL.
  Account account{text(0), text(1), text(2), text(3), text(4), text(5), rows.Number(6) != 0};
  if (!rows.IsNull(7)) account.VerifiedFrom = rows.Number(7);
  return account;
}
}  // namespace

// NOCASE makes every "=" on names, addresses and blocked values ignore the case of the letters A
// to Z; SQLite doesn't fold others. The index on names isn't unique, so the table itself doesn't
// stop two accounts from sharing a name.
void Accounts::MakeTables() {
  documents.Tables().RunAll(
      "CREATE TABLE IF NOT EXISTS accounts (id TEXT PRIMARY KEY, kind TEXT NOT NULL, identity TEXT NOT NULL, "
      "name TEXT NOT NULL COLLATE NOCASE, email TEXT NOT NULL COLLATE NOCASE, password TEXT NOT NULL, "
      "email_on INTEGER NOT NULL, verified_from INTEGER); "
      "CREATE INDEX IF NOT EXISTS accounts_by_name ON accounts (name); "
      "CREATE TABLE IF NOT EXISTS of_age (account TEXT PRIMARY KEY); "
      "CREATE TABLE IF NOT EXISTS blocked (value TEXT PRIMARY KEY COLLATE NOCASE)");
}

std::optional<Account> Accounts::ByName(std::string_view name) const {
  return Where(documents.Tables(), "name = ?", name);
}

std::optional<Account> Accounts::ByEmail(std::string_view email) const {
  // Accounts without an address hold an empty text. The second test keeps a search for an empty
  // address from finding one of them.
  return Where(documents.Tables(), "email = ? AND email != ''", email);
}

std::optional<Account> Accounts::ByProvider(std::string_view kind, std::string_view identity) const {
  // Unlike names, a provider's user id has to match in case too.
  return Where(documents.Tables(), "kind = ? AND identity = ?", kind, identity);
}

// Goes from the profile's document to the account's id in its "user" block, and from there to the
// table. Empty if either step finds nothing.
std::optional<Account> Accounts::OfProfile(std::string_view edition, std::string_view profile) const {
  const std::optional<json::object> found = documents.Get(PROFILES, edition, profile);
  if (!found) return {};
  return Where(documents.Tables(), "id = ?", std::string(found->at("user").at("id").as_string()));
}

std::optional<std::string> Accounts::ProfileIn(std::string_view edition, const Account& account) const {
  const Found found = documents.Find(PROFILES, edition, {.Filter = {{"user_id", account.Id}}});
  return found.Ids.empty() ? std::nullopt : std::optional(found.Ids.front());
}

// The profiles hold a copy of what UserRecord shows, so a change of name, address or kind has to
// come through here to reach them. The account is taken by reference because a new one gets its id
// written back.
void Accounts::Put(Account& account, Engine::DateTime now) {
  if (account.Id.empty()) account.Id = "user-" + Engine::NewGuid();
  Store(account);
  for (const World::Edition& edition : World::Editions()) {
    const std::optional<std::string> id = ProfileIn(edition.Key, account);
    // A profile that exists is read whole and gets only a new "user" block, so its coins and
    // everything else stay. An edition in which the account has none yet gets a fresh one.
    json::object profile = id ? *documents.Get(PROFILES, edition.Key, *id)
                              : NewProfile(edition.Prefix + "profile-" + Engine::NewGuid(), now);
    profile["user"] = UserRecord(account, now);
    documents.Put(PROFILES, edition.Key, profile);
  }
}

void Accounts::Store(const Account& account) {
  // The values go in by position, in the order of the columns in MakeTables. An account with no
  // VerifiedFrom binds -1, which nullif turns into NULL; so -1 can't be stored as a moment of its
  // own.
  documents.Tables().Run("REPLACE INTO accounts VALUES (?, ?, ?, ?, ?, ?, ?, nullif(?, -1))", account.Id,
                         account.Kind, account.Identity, account.Name, account.Email, account.PasswordHash,
                         account.IsEmailOn, account.VerifiedFrom.value_or(-1));
}

// The row itself is the mark. Confirming twice or taking back what was never confirmed therefore
// does no harm.
void Accounts::SetAgeConfirmed(const Account& account, bool isConfirmed) {
  documents.Tables().Run(
      isConfirmed ? "REPLACE INTO of_age VALUES (?)" : "DELETE FROM of_age WHERE account = ?", account.Id);
}

bool Accounts::IsAgeConfirmed(const Account& account) const {
  return documents.Tables().Run("SELECT 1 FROM of_age WHERE account = ?", account.Id).Next();
}

void Accounts::Block(std::string_view value) {
  documents.Tables().Run("REPLACE INTO blocked VALUES (?)", value);
}

bool Accounts::IsBlocked(std::string_view value) const {
  return documents.Tables().Run("SELECT 1 FROM blocked WHERE value = ?", value).Next();
}

// "verified" is worked out for the given moment: a VerifiedFrom of 1000 gives false at 999 and
// true from 1000 on. A stored copy doesn't follow the clock, so it has to be made anew to be up to
// date.
json::object UserRecord(const Account& account, Engine::DateTime now) {
  json::object user = {
      {"id", account.Id},
      {"user_name", account.Name},
      {"auth_type", account.Kind},
      {"email_on", account.IsEmailOn},
      {"verified", account.VerifiedFrom && double(*account.VerifiedFrom) <= now.UnixSeconds()}};
  // Without an address the key is missing, not empty.
  if (!account.Email.empty()) user["email"] = account.Email;
  return user;
}

bool IsEmailAddress(std::string_view text) {
  constexpr std::size_t LONGEST = 254;
  const std::size_t at = text.find('@');
  // The first and the last @ must be the same one, which turns down "a@b@c".
  if (at == 0 || at == text.npos || at != text.rfind('@') || text.size() > LONGEST) return false;
  const std::string_view domain = text.substr(at + 1);
  return domain.find('.') != text.npos && !domain.starts_with('.') && !domain.ends_with('.') &&
         std::ranges::none_of(text, [](unsigned char letter) { return letter <= ' '; });
}

// The id names both the profile and its customization instance. SeenStatus reads
// "online_status_preference" without asking whether it is there, so a new profile must have it
// from the start.
json::object NewProfile(const std::string& id, Engine::DateTime created) {
  constexpr int FIRST_COINS = 1000;
  const std::string since = TimeText(created);
  return {
      {"id", id},
      {"created_at", since},
      {"coins", FIRST_COINS},
      {"gems", 0},
      {"trader_rating", 0},
      {"trader_rating_count", 0},
      {"data",
       {{"collection_value_total", 0}, {"collectible_instance_count", 0}, {"profile_tags", json::array()}}},
      {"customization_instance",
       {{"id", id},
        {"profile_id", id},
        {"avatar", World::AvatarId(0)},
        {"avatar_unlocked", json::array()},
        {"user_title1_unlocked", json::array()},
        {"user_title2_unlocked", json::array()},
        {"created_at", since},
        {"modified_at", since}}},
      {"status", "offline"},
      {"online_status_preference", "normal"}};
}

}  // namespace Sandbox
