// Tokens: who a request acts for. A token stands for one profile; only its digest is kept.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/text/DateTime.h"
#include "sandbox/storage/Database.h"

namespace Sandbox {

struct Session {
  std::string Profile;
  std::string Edition;
  std::string Device;  // where it signed in
};

// The access token is good for an hour. The refresh token is good for 60 days, and a guest's for ever, but
// only until the token set that it gave is first used. So an answer that got lost logs nobody out.
struct TokenSet {
  std::string Profile, Access, Refresh;
};

TokenSet IssueTokens(Database& database, const Session& session, Engine::DateTime now);
// Empty for a refresh token that is unknown, expired or spent.
std::optional<TokenSet> RenewTokens(Database& database, std::string_view refreshToken, Engine::DateTime now);
// Empty for an unknown or expired access token. Finding a session counts as a use of its token set.
std::optional<Session> FindSession(Database& database, std::string_view token, Engine::DateTime now);
// For the older servers, which get no token: a profile counts on the devices that hold a session of it.
std::optional<Session> FindSession(Database& database, std::string_view profile, std::string_view device,
                                   Engine::DateTime now);

}  // namespace Sandbox
