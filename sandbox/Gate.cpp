// Gate: what every request must show before a service sees it.
#include "sandbox/Gate.h"

#include <cmath>
#include <cstdlib>

#include "engine/base/Crypto.h"
#include "engine/base/text/Text.h"
#include "sandbox/Refusal.h"

namespace Sandbox {
namespace {
constexpr double MOST_SECONDS_OFF = 120;
constexpr int FORBIDDEN = 403, UNAVAILABLE = 503;

// Joins the header values without separators, in a fixed order: nonce, for older servers the
// sender, then TS, UID, DMV and OS. The app has to join them alike, or the HMAC differs. A missing
// header counts as empty text.
bool IsSigned(const Request& request, const Address& address, const Settings& settings) {
  const std::string prefix = address.IsOlder() ? "X-ZEB-" : "X-VENZO-";
  std::string signed_ = request.Header(prefix + "NONCE");
  // The sender travels escaped, but the signature is over its plain form.
  if (address.IsOlder()) signed_ += Engine::UnescapeForm(request.Header("X-ZEB-SENDER"));
  for (const char* name : {"TS", "UID", "DMV", "OS"}) signed_ += request.Header(prefix + name);
  const std::string& key = address.IsOlder() ? settings.OlderSigningKey : settings.SigningKey;
  return request.Header(prefix + "SIG") == Engine::Base64(Engine::HmacSha256(key, signed_));
}
}  // namespace

void CheckHeaders(const Request& request, const Address& address, const Settings& settings,
                  const Switches& switches, Engine::DateTime now) {
  const bool isOlder = address.IsOlder();
  const std::string prefix = isOlder ? "X-ZEB-" : "X-VENZO-";
  if (!IsSigned(request, address, settings))
    throw Refusal(FORBIDDEN, "The signature is wrong: app and server need the same signing key.", FORBIDDEN);

  const double sent = std::strtod(request.Header(prefix + "TS").c_str(), nullptr);
  // Clocks may differ by 120 seconds either way: 120 passes, 121 doesn't. A missing or unreadable
  // stamp reads as 0, which is 1970, and is refused.
  if (!(std::abs(now.UnixSeconds() - sent) <= MOST_SECONDS_OFF))  // "nan" is no time either
    throw Refusal(
        FORBIDDEN,
        isOlder ? "Check your time."
                : "This request was received too long after its create and could have been tampered with",
        FORBIDDEN);

  // Comes after signature and time, so a wrongly signed request gets its 403 even during
  // maintenance. Older servers answer 503 here, the others 401.
  if (switches.Maintenance)
    throw Refusal(MAINTENANCE_MODE, "The servers are being looked after. Come back later.",
                  isOlder ? UNAVAILABLE : 401);

  // Comes last: during maintenance an outdated app hears of that first, and of the update only
  // afterwards.
  if (IsOlderVersion(request.Header(prefix + "VER"), switches.LeastVersion))
    throw Refusal(FORCE_UPDATE, "This version is too old: please update the app.");
}

}  // namespace Sandbox
