// Fans: what the older servers still do: a little for accounts, and the colours of teams.
#include "sandbox/Service.h"
#include "sandbox/Times.h"
#include "sandbox/accounts/Profiles.h"
#include "sandbox/world/Collectors.h"
#include "sandbox/world/Editions.h"

namespace Sandbox {
namespace {

// No mail is sent: an address counts as verified after the time that it would take to follow the link.
constexpr std::int64_t SECONDS_TO_FOLLOW_LINK = 5;

constexpr const char* NO_ADDRESS = "This is no e-mail address.";
constexpr const char* ADDRESS_IN_USE = "Somebody uses this e-mail address already.";

// The code stands in the body: a method that returns Status(409, ...) has answered normally and
// thrown no Refusal.
json::object Status(int code, const char* sentence) {
  return {{"status_code", code}, {"status_msg", sentence}, {"msg", sentence}};
}

// Only the wish for e-mails is stored: sound and language are the device's own business.
json::value Update(Call& call) {
  Account account = call.ActingAccount();
  // A request without "email_on" keeps the stored wish.
  account.IsEmailOn = call.Truth("email_on", account.IsEmailOn);
  Accounts(call.All()).Put(account, call.Now());
  return Status(200, "OK");
}

// Answers 400 or 409 in the body, whereas UpdateEmail throws a Refusal in the same two cases.
json::value CheckFanEmail(Call& call) {
  const std::string email = call.Text("email", "");
  if (!IsEmailAddress(email)) return Status(400, NO_ADDRESS);
  if (Accounts(call.All()).ByEmail(email)) return Status(409, ADDRESS_IN_USE);
  return Status(200, "OK");
}

json::value SendVerify(Call& call) {
  Account account = call.ActingAccount();
  if (account.Email.empty()) throw Refusal(MODEL_VALIDATION, "This account has no e-mail address.");
  // A time set earlier is kept, so asking again doesn't put the verification off. A first request
  // at second 1000 gives 1005.
  if (!account.VerifiedFrom)
    account.VerifiedFrom = std::int64_t(call.Now().UnixSeconds()) + SECONDS_TO_FOLLOW_LINK;
  Accounts(call.All()).Put(account, call.Now());
  return Status(200, "OK");
}

json::value Show(Call& call) {
  const Accounts accounts(call.All());
  const std::optional<Account> account = accounts.ByName(call.Text("fan_name"));
  // An unknown name and an account without a profile in this edition both end as nullopt, and so
  // in the same refusal.
  const auto id = account ? accounts.ProfileIn(call.Edition(), *account) : std::nullopt;
  if (!id) throw Refusal(NOT_FOUND, "There is no such fan.");

  json::object seen = SeenProfile(call, *id);
  // A creation time that can't be read gives 0 for "joined".
  json::object profile = {{"joined", UnixSeconds(seen["created_at"]).value_or(0)},
                          {"img", seen["customization_instance"].at("avatar")},
                          {"count_cards", seen["data"].at("collectible_instance_count")},
                          {"collection_score", seen["data"].at("collection_value_total")},
                          {"verified", seen["user"].at("verified")}};
  // Each pair has the name in this answer and then the name in the profile: "coins" goes out as
  // "credit". A field that the seen profile lacks is left out rather than sent as null.
  for (const auto& [older, current] : {std::pair{"fav_id", "favorite_affiliation_id"},
                                       {"credit", "coins"},
                                       {"gems", "gems"},
                                       {"trader_rating", "trader_rating"},
                                       {"trader_rating_count", "trader_rating_count"}})
    if (seen.contains(current)) profile[older] = seen[current];
  return {{"fan", {{"fan_name", account->Name}, {"auth_type", account->Kind}, {"profile", profile}}}};
}

void Fans(Service& service) {
  service.Post("profile/update", Update);
  service.Post("profile/show", Show);
  service.Post("fan/check_email", CheckFanEmail);
  service.Post("fan/send_verify", SendVerify);
}

json::value PersonalInfo(Call& call) {
  const Account account = call.ActingAccount();
  return {{"email", account.Email},
          {"consent", account.IsEmailOn ? "yes" : "no"},
          {"age_verification", Accounts(call.All()).IsAgeConfirmed(account)}};
}

json::value SetPersonalInfo(Call& call) {
  Accounts accounts(call.All());
  Account account = call.ActingAccount();
  account.IsEmailOn = call.Truth("consent", account.IsEmailOn);
  accounts.Put(account, call.Now());
  // The age confirmation is set through Accounts and not by the Put above, so it needs a call of
  // its own. When the request lacks the field, the present state is written back.
  accounts.SetAgeConfirmed(account, call.Truth("age_verification", accounts.IsAgeConfirmed(account)));
  return Status(200, "OK");
}

// The new address has to be verified anew.
json::value UpdateEmail(Call& call) {
  Accounts accounts(call.All());
  Account account = call.ActingAccount();
  // This changes a local copy: the refusals below leave the stored account with its old address.
  account.Email = call.Text("email");
  if (account.Kind == GUEST) throw Refusal(MODEL_VALIDATION, "Guests have no e-mail address: sign up first.");
  if (!IsEmailAddress(account.Email)) throw Refusal(MODEL_VALIDATION, NO_ADDRESS);
  if (accounts.ByEmail(account.Email)) throw Refusal(MODEL_VALIDATION, ADDRESS_IN_USE, 409);
  // SendVerify sets a time just when there is none, so a time left from the old address would
  // count for the new one.
  account.VerifiedFrom.reset();
  accounts.Put(account, call.Now());
  return Status(200, "OK");
}

// The colour is split into bytes from the top: 0x1A2B3C gives Red 26, Green 43 and Blue 60. Red
// isn't masked, so the number must have nothing above its lowest 24 bits.
json::value Team(Call& call) {
  const std::string id = call.Text("TeamID");
  // Goes through the teams of the editions in turn, whichever edition the request is for, and
  // takes the first team with this id.
  for (const World::Edition& edition : World::Editions())
    if (const auto team = std::ranges::find(edition.Teams, id, &World::Team::Id); team != edition.Teams.end())
      return {
          {"ID", id},
          {"Name", team->Name()},
          {"Color",
           {{"Red", team->Color >> 16}, {"Green", team->Color >> 8 & 0xFF}, {"Blue", team->Color & 0xFF}}}};
  throw Refusal(NOT_FOUND, "There is no such team.");
}

void Gateway(Service& service) {
  service.Get("auth/fan/personal_info", PersonalInfo);
  service.Post("auth/fan/personal_info", SetPersonalInfo);
  service.Post("auth/fan/update_email", UpdateEmail);
  service.Post("cards/team", Team);
}

const ServiceFile FANS{LEGACY, Fans};
const ServiceFile GATEWAY_FILE{GATEWAY, Gateway};

}  // namespace
}  // namespace Sandbox
