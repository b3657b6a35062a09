// Users: the accounts of the sample collectors. Only Marlow's has a password, and has confirmed the age.
#include "sandbox/World.h"
#include "sandbox/accounts/Accounts.h"
#include "sandbox/accounts/Passwords.h"
#include "sandbox/world/Collectors.h"
#include "sandbox/world/Editions.h"
#include "sandbox/world/Theme.h"

namespace Sandbox::World {
namespace {

// All four texts must be there as strings in the profile's user, or Boost.JSON throws.
Account AccountOf(const json::value& user) {
  const auto text = [&](const char* key) { return std::string(user.at(key).as_string()); };
  return {.Id = text("id"),
          .Kind = text("auth_type"),
          .Name = text("user_name"),
          .Email = text("email"),
          .IsEmailOn = true,
          .VerifiedFrom = 0};
}

// The account has a profile in each edition, so the answer is stored once for each; value throws
// if one is missing.
void AnswerPrivacyQuestion(Documents& documents, const Account& account) {
  const json::object privacy = {
      {"data_tracking", false}, {"personalized_ads", false}, {"version", "1.0-6.26.0"}};
  for (const Edition& edition : Editions())
    documents.Put(
        PROFILE_PREFERENCES, edition.Key,
        {{"id", Accounts(documents).ProfileIn(edition.Key, account).value()}, {"privacy", privacy}});
}

void FillUsers(Documents& documents) {
  Accounts accounts(documents);
  // The tables have to be there before accounts are looked up and stored.
  accounts.MakeTables();
  accounts.Block(BLOCKED_DOMAIN);
  const std::string& edition = Editions().front().Key;
  for (const std::string& id : documents.Find(PROFILES, edition, {}).Ids) {
    // A profile that has an account keeps it, so filling again doesn't set a changed password
    // back.
    if (accounts.OfProfile(edition, id)) continue;
    Account account = AccountOf(documents.Get(PROFILES, edition, id)->at("user"));
    if (account.Name == USER_NAME) {
      // Store below takes the account with this hash in it, so the hash has to be set first.
      account.PasswordHash = HashPassword(USER_PASSWORD);
      AnswerPrivacyQuestion(documents, account);
      accounts.SetAgeConfirmed(account, true);
    }
    accounts.Store(account);
  }
}

}  // namespace

const Theme USERS{"users", 2, FillUsers, nullptr};

}  // namespace Sandbox::World
