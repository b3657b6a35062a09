// Hosts: which service, or the asset host, an address belongs to. The app has a host for each.
#include "sandbox/Hosts.h"

#include "engine/base/text/Text.h"
#include "sandbox/help/HelpPages.h"

namespace Sandbox {
namespace {
bool TakeEnd(std::string_view& text, std::string_view end) {
  if (end.empty() || !text.ends_with(end)) return false;
  text.remove_suffix(end.size());
  return true;
}
}  // namespace

std::optional<Address> ReadAddress(const Settings& settings, std::string_view host, std::string_view target) {
  const std::string lower = Engine::ToLower(host.substr(0, host.find(':')));
  std::string_view name = lower;
  std::string_view path = target.substr(0, target.find('?'));
  if (path.starts_with('/')) path.remove_prefix(1);

  std::string_view services = settings.ServicesHostSuffix;
  if (services.ends_with('/')) services.remove_suffix(1);
  if (TakeEnd(name, services)) {
    if (settings.Environment != "prod" && !TakeEnd(name, "-" + settings.Environment)) return {};
    return Address{std::string(name), std::string(path)};
  }
  if (!TakeEnd(name, "." + settings.RootDomain) || name.empty()) return {};
  if (name == HELP) return Address{std::string(HELP), std::string(path)};
  if (name == "apigateway-" + settings.Environment) return Address{std::string(GATEWAY), std::string(path)};
  if (!TakeEnd(name, settings.Environment)) return Address{std::string(ASSETS), std::string(path)};
  // Paths on the older servers begin with edition, year and revision in one word.
  const std::size_t slash = path.find('/');
  return Address{std::string(LEGACY), std::string(slash == path.npos ? "" : path.substr(slash + 1))};
}

}  // namespace Sandbox
