// Tokens: who a request acts for. A token stands for one profile; only its digest is kept.
#include "sandbox/Tokens.h"

#include "engine/base/Crypto.h"

namespace Sandbox {
namespace {
constexpr std::int64_t ACCESS_SECONDS = 60 * 60;
constexpr std::size_t TOKEN_BYTES = 32;

// Expiry times are stored and compared in whole seconds; the cast drops the fraction.
std::int64_t Seconds(Engine::DateTime time) {
  return static_cast<std::int64_t>(time.UnixSeconds());
}

// Expects the columns profile, app and device in this order, which is that of the fields of
// Session. Only the first row counts.
std::optional<Session> Read(Rows rows) {
  if (!rows.Next()) return {};
  return Session{std::string(rows.Text(0)), std::string(rows.Text(1)), std::string(rows.Text(2))};
}
}  // namespace

std::string IssueToken(Database& database, const Session& session, Engine::DateTime now) {
  std::string token = Engine::Base64(Engine::RandomBytes(TOKEN_BYTES));
  // Each issue clears out what has run out, so the table doesn't grow for ever. The limit mirrors
  // the one in FindSession: a token issued at 1000 expires at 4600, is still found at 4599 and is
  // neither found nor kept at 4600.
  database.Run("DELETE FROM tokens WHERE expires <= ?", Seconds(now));
  database.Run("INSERT INTO tokens (digest, profile, app, device, expires) VALUES (?, ?, ?, ?, ?)",
               Engine::Sha256Hex(token), session.Profile, session.Edition, session.Device,
               Seconds(now) + ACCESS_SECONDS);
  // The caller gets the only plain copy, since the table holds just the digest.
  return token;
}

std::optional<Session> FindSession(Database& database, std::string_view token, Engine::DateTime now) {
  return Read(database.Run("SELECT profile, app, device FROM tokens WHERE digest = ? AND expires > ?",
                           Engine::Sha256Hex(token), Seconds(now)));
}

std::optional<Session> FindSession(Database& database, std::string_view profile, std::string_view device,
                                   Engine::DateTime now) {
  return Read(
      database.Run("SELECT profile, app, device FROM tokens WHERE device = ? AND profile = ? AND expires > ?",
                   device, profile, Seconds(now)));
}

}  // namespace Sandbox
