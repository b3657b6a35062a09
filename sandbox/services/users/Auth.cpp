// Auth: signing in and up, guests, and the renewal of sessions.
#include <algorithm>
#include <cctype>

#include "engine/base/Crypto.h"
#include "engine/base/text/Text.h"
#include "sandbox/Service.h"
#include "sandbox/UserText.h"
#include "sandbox/accounts/Accounts.h"
#include "sandbox/accounts/Passwords.h"

namespace Sandbox {
namespace {

enum AuthCode {
  INVALID_AUTH_TYPE = 13900,
  BLOCKED_DEVICE,
  BLOCKED_EMAIL,
  MISSING_AGE_VERIFICATION,
  AUTH_IN_USE,
  USERNAME_TAKEN,
  INVALID_USERNAME,
  PROFANITY,
  INVALID_EMAIL_FORMAT,
  PASSWORD_WHITESPACE,
  PASSWORD_NUMBER,
  PASSWORD_LOWER,
  PASSWORD_UPPER,
  PASSWORD_LENGTH,
  NO_USER_FOR_CREDENTIALS,
  INVALID_CREDENTIALS,
  EXTERNAL_AUTH_ERROR,
};

constexpr std::string_view FACEBOOK = "facebook", KINDS[] = {WITH_PASSWORD, FACEBOOK, "google", "apple"};
constexpr std::size_t SHORTEST_NAME = 3, LONGEST_NAME = 32, SHORTEST_PASSWORD = 8, LONGEST_PASSWORD = 64;

void Require(bool holds, AuthCode code, const char* sentence) {
  if (!holds) throw Refusal(code, sentence);
}

bool Has(std::string_view text, int (*isOfKind)(int)) {
  return std::ranges::any_of(text, [&](unsigned char letter) { return isOfKind(letter) != 0; });
}

std::string AskedKind(const Call& call) {
  std::string kind = call.Text("auth_type", "");
  Require(std::ranges::count(KINDS, kind), INVALID_AUTH_TYPE, "There is no such way to sign in.");
  return kind;
}

void CheckDevice(Call& call) {
  Require(!Accounts(call.All()).IsBlocked(call.Device()), BLOCKED_DEVICE, "This device is blocked.");
}

void CheckNotBlocked(Call& call, std::string_view email) {
  const Accounts accounts(call.All());
  Require(!accounts.IsBlocked(email) && !accounts.IsBlocked(email.substr(email.find('@') + 1)), BLOCKED_EMAIL,
          "This e-mail address is blocked.");
}

void CheckEmail(Call& call, std::string_view email) {
  Require(IsEmailAddress(email), INVALID_EMAIL_FORMAT, "This is no e-mail address.");
  CheckNotBlocked(call, email);
}

void CheckName(Call& call, std::string_view name) {
  const auto fits = [](unsigned char letter) { return std::isalnum(letter) || letter == '.'; };
  Require(name.size() >= SHORTEST_NAME && name.size() <= LONGEST_NAME && std::ranges::all_of(name, fits),
          INVALID_USERNAME, "A user name has 3 to 32 letters and digits.");
  Require(!HasBadWord(call.GetSettings(), name), PROFANITY, "This user name isn't allowed.");
  Require(!Accounts(call.All()).ByName(name), USERNAME_TAKEN, "This user name is taken.");
}

void CheckPassword(std::string_view password) {
  const std::size_t length = Engine::Utf16Length(password);
  Require(!Has(password, std::isspace), PASSWORD_WHITESPACE, "A password has no spaces.");
  Require(length >= SHORTEST_PASSWORD && length <= LONGEST_PASSWORD, PASSWORD_LENGTH,
          "A password has 8 to 64 characters.");
  Require(Has(password, std::isdigit), PASSWORD_NUMBER, "A password needs a digit.");
  Require(Has(password, std::islower), PASSWORD_LOWER, "A password needs a small letter.");
  Require(Has(password, std::isupper), PASSWORD_UPPER, "A password needs a capital letter.");
}

// The providers' local forms vouch for a user id with its HMAC under the signing key.
void CheckProviderToken(const Call& call, const std::string& kind, const std::string& identity,
                        std::string_view token) {
  Require(token == Engine::Base64(Engine::HmacSha256(call.GetSettings().SigningKey, kind + ":" + identity)),
          EXTERNAL_AUTH_ERROR, "The provider didn't confirm this sign-in.");
}

json::value Tokens(const TokenSet& set) {
  return {{"profile_id", set.Profile}, {"jwt", set.Access}, {"refresh_jwt", set.Refresh}};
}

// A session is for the edition that the app says it runs.
json::value BeginSession(Call& call, const Account& account) {
  CheckDevice(call);
  CheckNotBlocked(call, account.Email);
  const std::string& edition = call.Header("X-VENZO-APP");
  const std::optional<std::string> profile = Accounts(call.All()).ProfileIn(edition, account);
  if (!profile) throw Refusal(MODEL_VALIDATION, "There is no such edition.");
  return Tokens(IssueTokens(call.All().Tables(), {*profile, edition, call.Device()}, call.Now()));
}

// An account is found by its name or its address. An unknown one is answered like a wrong password.
Account ByPassword(Call& call) {
  const Accounts accounts(call.All());
  const std::string identifier = call.Text("identifier", "");
  const auto account =
      IsEmailAddress(identifier) ? accounts.ByEmail(identifier) : accounts.ByName(identifier);
  Require(MatchesHash(call.Text("access", ""), account ? account->PasswordHash : ""), INVALID_CREDENTIALS,
          "The user name or the password is wrong.");
  return *account;
}

Account ByProvider(Call& call, const std::string& kind) {
  const std::string identity = call.Text("identifier", "");
  CheckProviderToken(call, kind, identity, call.Text("access", ""));
  const std::optional<Account> account = Accounts(call.All()).ByProvider(kind, identity);
  Require(account.has_value(), NO_USER_FOR_CREDENTIALS, "Nobody has signed up with this account.");
  return *account;
}

json::value SignIn(Call& call) {
  const std::string kind = AskedKind(call);
  CheckDevice(call);  // first: a blocked device may not try out passwords
  return BeginSession(call, kind == WITH_PASSWORD ? ByPassword(call) : ByProvider(call, kind));
}

json::value RegisterGuest(Call& call) {
  // A guest's name has a hyphen, which keeps it apart from all names that users may choose.
  Account guest{.Kind = std::string(GUEST), .Name = "Guest-" + Engine::NewGuid()};
  Accounts(call.All()).Put(guest, call.Now());
  return BeginSession(call, guest);
}

// Profile ids are no secret: the one in the body only says that a guest wants to stay, the token says who.
std::string IdOfGuest(Call& call) {
  const std::string& token = call.Header("X-VENZO-AUTH");
  if (token.empty() || call.Text("profile_id", "").empty()) return "";
  const std::optional<Session> session = FindSession(call.All().Tables(), token, call.Now());
  // A new account would cost the guest the collection: the app renews its token and asks again.
  if (!session) throw Refusal(JWT_EXPIRED, "The session has ended: sign in again.");
  const std::optional<Account> account = Accounts(call.All()).OfProfile(session->Edition, session->Profile);
  return account && account->Kind == GUEST ? account->Id : "";
}

void TakePassword(Call& call, Account& account) {
  const std::string password = call.Text("access", "");
  CheckEmail(call, account.Email);
  CheckPassword(password);
  account.PasswordHash = HashPassword(password);
}

// Only one provider's sign-up carries a token; the others send the user id alone.
void TakeProvider(Call& call, Account& account) {
  account.Identity = call.Text("access", "");
  Require(!account.Identity.empty(), EXTERNAL_AUTH_ERROR, "The provider didn't confirm this sign-up.");
  if (account.Kind == FACEBOOK)
    CheckProviderToken(call, account.Kind, account.Identity, call.Text("access_token", ""));
  Require(!Accounts(call.All()).ByProvider(account.Kind, account.Identity), AUTH_IN_USE,
          "Somebody has signed up with this account already.");
  if (!account.Email.empty()) CheckEmail(call, account.Email);
}

json::value RegisterUser(Call& call) {
  Account account{.Id = IdOfGuest(call),
                  .Kind = AskedKind(call),
                  .Name = call.Text("user_name", ""),
                  .Email = call.Text("email", ""),
                  .VerifiedFrom = 0};  // at once: the sandbox sends no mail by which to confirm the address
  CheckDevice(call);
  Require(call.Truth("age_verification"), MISSING_AGE_VERIFICATION, "Confirm your age first.");
  CheckName(call, account.Name);
  if (account.Kind == WITH_PASSWORD)
    TakePassword(call, account);
  else
    TakeProvider(call, account);
  Accounts accounts(call.All());
  Require(!accounts.ByEmail(account.Email), AUTH_IN_USE, "Somebody has signed up with this address already.");
  accounts.Put(account, call.Now());
  accounts.SetAgeConfirmed(account, true);
  return BeginSession(call, account);
}

json::value Refresh(Call& call) {
  CheckDevice(call);
  if (const auto set = RenewTokens(call.All().Tables(), call.Text("refresh_token", ""), call.Now()))
    return Tokens(*set);
  throw Refusal(REFRESH_JWT_EXPIRED, "The session has ended: sign in again.");
}

// Opens another session for the acting account, whatever name the body gives.
json::value AnotherSession(Call& call) {
  return BeginSession(call, call.ActingAccount());
}

json::value Exists(Call& call) {
  const std::string kind = AskedKind(call), identity = call.Text("identifier");
  if (kind == FACEBOOK) CheckProviderToken(call, kind, identity, call.Text("access", ""));
  const Accounts accounts(call.All());
  const auto account =
      kind == WITH_PASSWORD ? accounts.ByName(identity) : accounts.ByProvider(kind, identity);
  if (!account) return {{"exists", false}};
  return {{"exists", true}, {"user_name", account->Name}};
}

json::value ValidateName(Call& call) {
  CheckName(call, call.Text("user_name", ""));
  return {{"valid", true}};
}

// The app sends the address under the key that a name has elsewhere.
json::value ValidateEmail(Call& call) {
  const std::string email = call.Text("user_name", "");
  CheckEmail(call, email);
  return {{"valid", !Accounts(call.All()).ByEmail(email)}};
}

void Auth(Service& service) {
  service.Post("auth/signin", SignIn, Access::Everybody);
  service.Post("auth/register_guest", RegisterGuest, Access::Everybody);
  service.Post("auth/register_user", RegisterUser, Access::Everybody);
  service.Post("auth/refresh_jwt", Refresh, Access::Everybody);
  service.Post("auth/exists", Exists, Access::Everybody);
  service.Post("auth/validate_username", ValidateName, Access::Everybody);
  service.Post("auth/validate_email", ValidateEmail, Access::Everybody);
  service.Get("auth/arklet_app_jwt", AnotherSession);
  service.Post("auth/jwt", AnotherSession);
}

const ServiceFile AUTH{"auth", Auth};

}  // namespace
}  // namespace Sandbox
