// Accounts: the users, and how each signs in. What others see of one stands in each of its profiles too.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/text/DateTime.h"
#include "sandbox/storage/Documents.h"

namespace Sandbox {

// The kinds of account beside those of the outside providers.
inline constexpr std::string_view WITH_PASSWORD = "venzo", GUEST = "anonymous", ERASED = "gdpr";

struct Account {
  std::string Id = {};
  std::string Kind;
  std::string Identity = {};  // a provider's user id
  std::string Name = {}, Email = {};
  std::string PasswordHash = {};
  bool IsEmailOn = false;
  std::optional<std::int64_t> VerifiedFrom = {};  // Unix seconds
};

// Finds accounts. Names and addresses count in any case.
class Accounts {
 public:
  explicit Accounts(Documents& documents) : documents(documents) {}
  // Makes the tables that don't exist yet.
  void MakeTables();

  std::optional<Account> ByName(std::string_view name) const;
  std::optional<Account> ByEmail(std::string_view email) const;
  std::optional<Account> ByProvider(std::string_view kind, std::string_view identity) const;
  std::optional<Account> OfProfile(std::string_view edition, std::string_view profile) const;
  // The id of the account's profile in an edition.
  std::optional<std::string> ProfileIn(std::string_view edition, const Account& account) const;

  // Stores the account and brings its profiles in line.
  // A new account gets its id, and a profile in each edition.
  void Put(Account& account, Engine::DateTime now);
  // Stores the account alone, for sample collectors whose profiles are there already.
  void Store(const Account& account);

  // Whether the older servers know of the confirmed age.
  // They hear nothing of a sign-up, and ask the user themselves.
  void SetAgeConfirmed(const Account& account, bool isConfirmed);
  bool IsAgeConfirmed(const Account& account) const;

  // Keeps a device's id, an address or a domain from signing in or up.
  void Block(std::string_view value);
  bool IsBlocked(std::string_view value) const;

 private:
  Documents& documents;
};

// The profile that a newcomer begins with. Its "user" is still to be added.
json::object NewProfile(const std::string& id, Engine::DateTime created);

// The "user" block of a profile.
json::object UserRecord(const Account& account, Engine::DateTime now);

// Whether the text has something before a single @, and a domain with a dot behind it.
bool IsEmailAddress(std::string_view text);

}  // namespace Sandbox
