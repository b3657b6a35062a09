// Accounts: the users, and how each signs in. What others see of one stands in each of its profiles too.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/text/DateTime.h"
#include "sandbox/storage/Documents.h"

namespace Sandbox {

// The kinds beside those of the outside providers.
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

// Names and addresses are found in any case.
class Accounts {
 public:
  explicit Accounts(Documents& documents) : documents(documents) {}
  // Where they don't exist yet.
  void MakeTables();

  std::optional<Account> ByName(std::string_view name) const;
  std::optional<Account> ByEmail(std::string_view email) const;
  std::optional<Account> ByProvider(std::string_view kind, std::string_view identity) const;
  std::optional<Account> OfProfile(std::string_view edition, std::string_view profile) const;
  // The id of its profile in an edition.
  std::optional<std::string> ProfileIn(std::string_view edition, const Account& account) const;

  // Stores it and brings its profiles in line. A new one gets its id, and a profile in each edition.
  void Put(Account& account, Engine::DateTime now);
  // The account alone, for sample collectors whose profiles are there.
  void Store(const Account& account);

  // As the older servers know it: they hear nothing of a sign-up, and ask by themselves.
  void SetAgeConfirmed(const Account& account, bool isConfirmed);
  bool IsAgeConfirmed(const Account& account) const;

  // A device's id, an address or its domain that may not sign in or up.
  void Block(std::string_view value);
  bool IsBlocked(std::string_view value) const;

 private:
  Documents& documents;
};

// The profile that a newcomer begins with. Its "user" is still to be added.
json::object NewProfile(const std::string& id, Engine::DateTime created);

// The "user" of a profile.
json::object UserRecord(const Account& account, Engine::DateTime now);

// Something before one @, and a domain with a dot behind it.
bool IsEmailAddress(std::string_view text);

}  // namespace Sandbox
