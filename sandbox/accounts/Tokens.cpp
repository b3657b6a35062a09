// Tokens: who a request acts for. A token stands for one profile; only its digest is kept.
#include "sandbox/accounts/Tokens.h"

#include <fmt/format.h>

#include "engine/base/Crypto.h"

namespace Sandbox {
namespace {
// Issued at 1000, a set has an access token until 4600 and a refresh token until 5185000.
constexpr std::int64_t ACCESS_SECONDS = 60 * 60, REFRESH_SECONDS = 60 * 24 * 60 * 60;
constexpr std::size_t TOKEN_BYTES = 32;

// Their refresh tokens don't run out: without a password nothing else leads back to the collection.
constexpr const char* GUESTS = "(SELECT id FROM profiles WHERE auth_type = 'anonymous')";

std::int64_t Seconds(Engine::DateTime time) {
  return static_cast<std::int64_t>(time.UnixSeconds());
}

// Takes the rows by reference because Use reads a further column of the same row afterwards.
std::optional<Session> Read(Rows& rows) {
  if (!rows.Next()) return {};
  return Session{std::string(rows.Text(0)), std::string(rows.Text(1)), std::string(rows.Text(2))};
}

// The query gives the session, then the digest of the refresh token that its set came from: that is spent
// now.
std::optional<Session> Use(Database& database, std::string_view query, std::string_view token,
                           Engine::DateTime now) {
  // A query given here has to bind the digest first and the moment second.
  Rows rows = database.Run(query, Engine::Sha256Hex(token), Seconds(now));
  std::optional<Session> session = Read(rows);
  // Using a set proves that it arrived, so the refresh token it came from is struck out. A set
  // from a sign-in has the source "none", which equals no digest, and so strikes out nothing.
  if (session) database.Run("UPDATE tokens SET refresh = NULL WHERE refresh = ?", std::string(rows.Text(3)));
  return session;
}

TokenSet Issue(Database& database, const Session& session, std::string_view source, Engine::DateTime now) {
  const auto fresh = [] { return Engine::Base64(Engine::RandomBytes(TOKEN_BYTES)); };
  TokenSet set{session.Profile, fresh(), fresh()};
  // A row holds both tokens of a set, so it must outlive its access token for as long as the
  // refresh token can be used. It goes once that is spent, or has run out and isn't a guest's.
  database.Run(fmt::format("DELETE FROM tokens WHERE expires <= ?1 AND (refresh IS NULL OR "
                           "(refresh_expires <= ?1 AND profile NOT IN {}))",
                           GUESTS),
               Seconds(now));
  database.Run(
      "INSERT INTO tokens (digest, profile, app, device, expires, refresh, refresh_expires, source) "
      "VALUES (?, ?, ?, ?, ?, ?, ?, ?)",
      Engine::Sha256Hex(set.Access), session.Profile, session.Edition, session.Device,
      Seconds(now) + ACCESS_SECONDS, Engine::Sha256Hex(set.Refresh), Seconds(now) + REFRESH_SECONDS, source);
  return set;
}
}  // namespace

TokenSet IssueTokens(Database& database, const Session& session, Engine::DateTime now) {
  return Issue(database, session, "none", now);
}

// The given token isn't spent here, only the one before it. If the answer gets lost, the same
// token can be sent again for another set, until a set that came from it is used.
std::optional<TokenSet> RenewTokens(Database& database, std::string_view refreshToken, Engine::DateTime now) {
  const std::optional<Session> session =
      Use(database,
          fmt::format("SELECT profile, app, device, source FROM tokens "
                      "WHERE refresh = ? AND (refresh_expires > ? OR profile IN {})",
                      GUESTS),
          refreshToken, now);
  if (!session) return {};
  // The digest of the token becomes the source of the new set, by which Use finds what to strike
  // out later.
  return Issue(database, *session, Engine::Sha256Hex(refreshToken), now);
}

std::optional<Session> FindSession(Database& database, std::string_view token, Engine::DateTime now) {
  return Use(database, "SELECT profile, app, device, source FROM tokens WHERE digest = ? AND expires > ?",
             token, now);
}

// Looks at the refresh token, not the access token, so a session lasts here beyond the first hour.
// It doesn't go through Use, and so spends nothing.
std::optional<Session> FindSession(Database& database, std::string_view profile, std::string_view device,
                                   Engine::DateTime now) {
  Rows rows = database.Run(
      "SELECT profile, app, device FROM tokens "
      "WHERE device = ? AND profile = ? AND refresh IS NOT NULL AND refresh_expires > ?",
      device, profile, Seconds(now));
  return Read(rows);
}

}  // namespace Sandbox
