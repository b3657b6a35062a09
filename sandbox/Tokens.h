// Tokens: who a request acts for. A token stands for one profile; only its digest is kept.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/DateTime.h"
#include "sandbox/Database.h"

namespace Sandbox {

struct Session {
  std::string Profile;
  std::string Edition;
  std::string Device;  // where it signed in
};

// An access token, good for an hour.
std::string IssueToken(Database& database, const Session& session, Engine::DateTime now);
// Empty for an unknown or expired one.
std::optional<Session> FindSession(Database& database, std::string_view token, Engine::DateTime now);
// The older servers get no token: a profile counts on the devices that hold a session of it.
std::optional<Session> FindSession(Database& database, std::string_view profile, std::string_view device,
                                   Engine::DateTime now);

}  // namespace Sandbox
