// Accounts and sessions: who gets in, for how long, and that nobody else does.
#include <gtest/gtest.h>

#include "engine/base/Crypto.h"
#include "engine/base/Time.h"
#include "engine/base/text/Text.h"
#include "engine/device/Files.h"
#include "sandbox/Service.h"
#include "tests/sandbox/Client.h"

namespace Sandbox {
namespace {
// Signs accounts up and in, refreshes their sessions and checks the codes that the server answers
// with. Ask sends a signed request and returns the raw answer, Data unpacks one that should
// succeed, and With varies the sample bodies. The client called nobody keeps whatever token a test
// last gave it, so the order of assignments and calls matters. The last two tests walk through
// AllEndpoints(), which brings new endpoints under the same rules without naming them here.
constexpr double HOUR = 3600, DAY = 24 * HOUR;

// GoogleTest makes a new object for each test, so each starts with its own folder and server, and
// accounts made in one don't take names from another.
class AuthTest : public testing::Test {
 protected:
  AuthTest() { Engine::SetUtcNow(Engine::UtcNow()); }
  ~AuthTest() override { Engine::ResetClocks(); }

  static Settings WithBadWords() {
    Settings settings = TEST_SETTINGS;
    settings.BadWords = {"darn"};
    return settings;
  }
  // Makes the proof that a provider's user signs in with: an HMAC over text such as "google:7".
  // The provider is part of what is signed, so a proof for "apple:7" is worth nothing for Google's
  // user 7.
  static std::string Vouch(const std::string& providerAndId) {
    return Engine::Base64(Engine::HmacSha256(TEST_SETTINGS.SigningKey, providerAndId));
  }
  // Takes the body as a copy, so MARLOW and ADA stay as they are. A null among the changes is
  // stored as null and doesn't remove the key.
  static json::object With(json::object body, const json::object& changes) {
    for (const auto& [key, value] : changes) body[key] = value;
    return body;
  }

  // Sends along the token that nobody holds at this moment, if there is one.
  Answer Ask(const std::string& path, const json::object& body) {
    return server.Handle(nobody.Signed("POST", "auth://auth/" + path, body));
  }
  json::object Data(const std::string& path, const json::object& body) {
    return json::parse(Ask(path, body).Body).at("data").as_object();
  }
  // The set calls the token "refresh_jwt", while the request expects it as "refresh_token".
  Answer Refresh(const json::object& set) {
    return Ask("refresh_jwt", {{"refresh_token", set.at("refresh_jwt")}});
  }
  // A profile as the holder of these tokens sees it: the holder's own unless another is named.
  json::object Profile(const json::object& set, const json::value& id = nullptr) {
    // A client of its own leaves nobody's token alone. Asking also counts as using the set, which
    // retires the refresh token that it came from.
    Client holder(server);
    holder.Token = set.at("jwt").as_string();
    const json::object filter = {{"id", id.is_null() ? set.at("profile_id") : id}};
    return holder.Post("users://profiles/find_one", {{"filter_fields", filter}})
        .at("data")
        .at("profile")
        .as_object();
  }

  const json::object MARLOW = {{"auth_type", "venzo"}, {"identifier", "MARLOW"}, {"access", "Marlow123"}};
  // Not yet registered and valid in every field, so that a single change leads to a single
  // refusal.
  const json::object ADA = {{"auth_type", "venzo"},
                            {"user_name", "ADA"},
                            {"email", "ada@post.example"},
                            {"access", "Lovely123"},
                            {"age_verification", true}};
  // The server is built on the folder's path and the client on the server, so this order has to
  // stay.
  SampleFolder folder;
  Server server{WithBadWords(), folder.Path};
  Client nobody{server};
};

TEST_F(AuthTest, EachRefusalHasItsCode) {
  // Each row spoils one thing about ADA, and the code must name just that. None may succeed, or
  // ADA's name and email would be taken for the rows after it. "mARLOW" and "DARN7" show that case
  // makes no difference to taken names and bad words.
  const std::pair<json::object, int> SIGN_UPS[] = {
      {{{"auth_type", "anonymous"}}, 13900},
      {{{"email", "ada@BLOCKED.example"}}, 13902},
      {{{"age_verification", false}}, 13903},
      {{{"email", "marlow@corvid.example"}}, 13904},
      {{{"user_name", "mARLOW"}}, 13905},
      {{{"user_name", "<b>ada"}}, 13906},
      {{{"user_name", "DARN7"}}, 13907},
      {{{"email", "ada@post"}}, 13908},
      {{{"access", "Lovely 123"}}, 13909},
      {{{"access", "LovelyAda"}}, 13910},
      {{{"access", "LOVELY123"}}, 13911},
      {{{"access", "lovely123"}}, 13912},
      {{{"access", "Love123"}}, 13913},
      {{{"auth_type", "facebook"}, {"access_token", Vouch("facebook:other")}}, 13916}};
  for (const auto& [changes, code] : SIGN_UPS)
    EXPECT_EQ(CodeOf(Ask("register_user", With(ADA, changes))), code);

  // The proof is right but nobody has signed up with it, which has a code of its own, apart from a
  // wrong password.
  const json::object provider = {{"auth_type", "google"}, {"identifier", "7"}, {"access", Vouch("google:7")}};
  EXPECT_EQ(CodeOf(Ask("signin", provider)), 13914);
  EXPECT_EQ(CodeOf(Ask("signin", With(MARLOW, {{"access", "marlow123"}}))), 13915);
  EXPECT_EQ(CodeOf(Ask("signin", With(MARLOW, {{"identifier", "juno.west"}, {"access", ""}}))), 13915);
  // The whole bodies are compared, so that an answer doesn't give away whether a name exists.
  EXPECT_EQ(Ask("signin", With(MARLOW, {{"identifier", "nobody"}})).Body,
            Ask("signin", With(MARLOW, {{"access", "wrong"}})).Body);

  // Must come before the block, since signing in is refused afterwards. The session made here
  // shows that refreshing is refused too.
  const json::object session = Data("signin", MARLOW);
  server.Do([](Documents& documents) { Accounts(documents).Block("device-1"); });
  nobody.Token = session.at("jwt").as_string();
  for (const char* path : {"signin", "register_guest", "jwt"})
    EXPECT_EQ(CodeOf(Ask(path, MARLOW)), 13901) << path;
  EXPECT_EQ(CodeOf(Refresh(session)), 13901);
}

TEST_F(AuthTest, AProvidersUserSignsUpOnceAndThenIn) {
  const json::object signUp = With(ADA, {{"auth_type", "google"}, {"access", "7"}, {"email", nullptr}});
  const json::object who = {{"auth_type", "google"}, {"identifier", "7"}};
  EXPECT_EQ(Data("exists", who).at("exists"), false);
  const json::object first = Data("register_user", signUp);
  EXPECT_EQ(Data("exists", who).at("user_name"), "ADA");
  // The email is null and the name is new, so only the provider's id can be what is taken.
  EXPECT_EQ(CodeOf(Ask("register_user", With(signUp, {{"user_name", "EVE"}}))), 13904);
  EXPECT_EQ(CodeOf(Ask("signin", With(who, {{"access", Vouch("apple:7")}}))), 13916);
  EXPECT_EQ(Data("signin", With(who, {{"access", Vouch("google:7")}})).at("profile_id"),
            first.at("profile_id"));
}

TEST_F(AuthTest, OnlyItsOwnTokenTurnsAGuestIntoAUser) {
  const json::object tokens = Data("register_guest", {});
  const json::value guest = tokens.at("profile_id");
  const std::string marlows = Client(server, "profile-1").Token;
  // No token, another user's, another guest's, and Marlow's own for a profile that is no longer a
  // guest's. The sign-ups go through all the same, but each must get a profile other than the one
  // it named.
  const std::pair<std::string, json::value> THEFTS[] = {
      {"", guest},
      {marlows, guest},
      {std::string(Data("register_guest", {}).at("jwt").as_string()), guest},
      {marlows, "profile-1"}};
  int thieves = 0;
  for (const auto& [token, id] : THEFTS) {
    nobody.Token = token;
    // Each needs a name and an email of its own, or the second would be refused as taken before
    // the profile mattered.
    const std::string name = "EVE" + std::to_string(++thieves);
    const json::object theft = {{"profile_id", id}, {"user_name", name}, {"email", name + "@post.example"}};
    EXPECT_NE(Data("register_user", With(ADA, theft)).at("profile_id"), id) << name;
  }
  // An unusable token is refused, whereas an empty one above counted as no token. ADA stays free
  // for the real sign-up below.
  nobody.Token = "expired";
  EXPECT_EQ(CodeOf(Ask("register_user", With(ADA, {{"profile_id", guest}}))), 10004);

  nobody.Token = tokens.at("jwt").as_string();
  const json::object user = Data("register_user", With(ADA, {{"profile_id", guest}}));
  EXPECT_EQ(user.at("profile_id"), guest);
  EXPECT_EQ(Profile(user).at("user").at("auth_type"), "venzo");
  EXPECT_EQ(Profile(user).at("user").at("verified"), true);
}

TEST_F(AuthTest, ARefreshTokenHoldsUntilASetThatItGaveIsUsed) {
  const json::object first = Data("signin", MARLOW);
  // Refreshing alone doesn't use up the token, so an app that missed the answer can ask again.
  EXPECT_EQ(CodeOf(Refresh(first)), 0);  // this answer gets lost
  const json::object second = json::parse(Refresh(first).Body).at("data").as_object();
  // The first use of the second set proves that it arrived, and only now does the first token end.
  Profile(second);
  EXPECT_EQ(CodeOf(Refresh(first)), 10006);

  // A token lasts 60 days from its own making: the second still works after 59, and the third,
  // made on that day, is refused 60 days later.
  Engine::AdvanceClocks(59 * DAY);
  const json::object third = json::parse(Refresh(second).Body).at("data").as_object();
  Engine::AdvanceClocks(60 * DAY);
  EXPECT_EQ(CodeOf(Refresh(third)), 10006);
}

TEST_F(AuthTest, AGuestsSessionOutlastsAnyAbsenceButNotTheSignUp) {
  // Two guests who differ only in that one signs up, so the results at the end can come from
  // nothing else.
  const json::object guest = Data("register_guest", {}), convert = Data("register_guest", {});
  nobody.Token = convert.at("jwt").as_string();
  Data("register_user", With(ADA, {{"profile_id", convert.at("profile_id")}}));
  Engine::AdvanceClocks(400 * DAY);
  Data("signin", MARLOW);  // clears away what has run out
  EXPECT_EQ(CodeOf(Refresh(guest)), 0);
  EXPECT_EQ(CodeOf(Refresh(convert)), 10006);
}

TEST_F(AuthTest, SecretsStayOutOfTheFileAndOfOtherPeoplesSight) {
  const json::object ada = Data("register_user", ADA);
  const json::object marlow = Profile(ada, "profile-1");
  EXPECT_FALSE(marlow.contains("coins") || marlow.contains("gems") ||
               marlow.at("user").as_object().contains("email"));

  // SQLite keeps recent writes in the -wal file until they are moved over, so both files have to
  // be searched.
  const std::string stored =
      *Engine::Files::Read(folder.Path / "sandbox.db") + *Engine::Files::Read(folder.Path / "sandbox.db-wal");
  // Finding the email proves that the account is in these bytes. Otherwise the searches below
  // would also succeed on a file that lacks it.
  EXPECT_NE(stored.find("ada@post.example"), stored.npos);
  for (const json::value& secret :
       {ADA.at("access"), MARLOW.at("access"), ada.at("jwt"), ada.at("refresh_jwt")})
    EXPECT_EQ(stored.find(secret.as_string().c_str()), stored.npos);
}

TEST_F(AuthTest, NoEndpointTakesAForeignExpiredDamagedOrMissingToken) {
  // These work without a token, since they come before a session or help to begin one.
  const std::set<std::string> OPEN = {"auth://auth/signin",         "auth://auth/register_guest",
                                      "auth://auth/register_user",  "auth://auth/refresh_jwt",
                                      "auth://auth/exists",         "auth://auth/validate_username",
                                      "auth://auth/validate_email", "discovery://maintenance_mode"};
  const Session session{"profile-1", "tide", "device-2"};
  const std::string expired = server.SignIn(session).Access;
  // An access token lasts an hour and is refused at exactly that age. The good one is made after
  // this, so that its altered forms below fail for their alteration and not for their age.
  Engine::AdvanceClocks(HOUR);
  const TokenSet good = server.SignIn(session);
  const TestFolder elsewhere;
  // This server has the same signing key but another database, so a token must also be known to
  // the server that gets it.
  const std::string foreign = Server(TEST_SETTINGS, elsewhere.Path).SignIn(session).Access;
  const std::string tokens[] = {
      "", expired, foreign, good.Access.substr(1), good.Refresh, Engine::Sha256Hex(good.Access), "' OR 1 --"};

  for (const auto& [name, endpoint] : AllEndpoints()) {
    const std::string verb = name.substr(0, name.find(' ')), address = name.substr(verb.size() + 1);
    const std::string service = address.substr(0, address.find(':')),
                      path = address.substr(service.size() + 3);
    if (OPEN.contains(address) || service == "testing") continue;
    // These two services go by a profile_id header instead of a token and refuse with status 403
    // instead of a code.
    if (service == LEGACY || service == GATEWAY) {
      Request request = nobody.SignedOlder(verb, path, "");
      // Keeps the headers signed a line before and changes only where the request goes.
      if (service == GATEWAY) request = {verb, "apigateway-dev.corvid.test", "/" + path, request.Headers};
      request.Headers["profile_id"] = session.Profile;  // whose session is on another device
      EXPECT_EQ(server.Handle(request).Status, 403) << name;
      continue;
    }
    for (const std::string& token : tokens) {
      nobody.Token = token;
      // The body names an existing profile, which must not make up for the token.
      EXPECT_EQ(CodeOf(server.Handle(nobody.Signed(verb, address, {{"profile_id", "profile-1"}}))), 10004)
          << name;
    }
  }
}

TEST_F(AuthTest, AProfileIdInTheBodyChangesNothingOfThatProfile) {
  Client juno(server, "profile-2"), marlow(server, "profile-1");
  // Reads as Marlow what others could have changed, once before and once after.
  const auto marlows = [&] {
    return json::array{marlow.Post("users://profiles/find_one_with_social", {{"id", "profile-1"}}),
                       marlow.Post("users://profile_preferences/get_preferences")};
  };
  const json::array before = marlows();
  // One body with fields for many endpoints, each with a value that would show in Marlow's profile
  // or preferences if it were written there.
  const json::object body = {{"profile_id", "profile-1"},
                             {"id", "profile-1"},
                             {"user_name", "Marlow"},
                             {"email_opt_in", false},
                             {"privacy", {{"data_tracking", true}}}};
  // Juno's answers are ignored, refusals included, as only the effect on Marlow counts.
  for (const auto& [name, endpoint] : AllEndpoints())
    if (name.find(" users://") != name.npos)
      server.Handle(juno.Signed(name.substr(0, name.find(' ')), name.substr(name.find(' ') + 1), body));
  EXPECT_EQ(marlows(), before);
  // The token decides whose session this is, even when the body names someone else.
  EXPECT_EQ(juno.Post("auth://auth/jwt", body).at("data").at("profile_id"), "profile-2");
}

}  // namespace
}  // namespace Sandbox
