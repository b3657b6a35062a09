#include "app/services/support/LocalSupportService.h"

#include <boost/json/serialize.hpp>

#include "app/core/text/TermLookup.h"
#include "app/services/LocalServices.h"
#include "app/services/ServiceJournal.h"
#include "app/services/engagement/InAppMessagePopup.h"
#include "engine/draw/text/Markup.h"

namespace Corvid {
static constexpr ServiceJournal SUPPORT_JOURNAL("support");

SupportServices::SupportServices() : Service(std::make_shared<LocalSupportService>()) {}

// The local service has no use for the keys, and they belong in no journal.
void LocalSupportService::Install(const std::string& /*apiKey*/, const std::string& /*domainName*/,
                                  const std::string& /*appId*/, const boost::json::object& options) {
  SUPPORT_JOURNAL.Write("install", options);
}

// The journal gets neither names nor addresses: the message to support holds them.
void LocalSupportService::SetMetadata(const boost::json::object& metadata) {
  SUPPORT_JOURNAL.Write("set_metadata", {{"entries", metadata.size()}});
}

void LocalSupportService::Login(const SupportUser& user) {
  SUPPORT_JOURNAL.Write("login", {{"user", user.Identifier}});
}

void LocalSupportService::ShowConversation(const boost::json::object& metadata) {
  SUPPORT_JOURNAL.Write("show_conversation");
  const auto textOf = [](const boost::json::value& value) {
    if (value.is_double()) return fmt::format("{:.1f}", value.get_double());
    return value.is_string() ? std::string(value.get_string()) : serialize(value);
  };
  std::string lines = TermLookup::Get("Services/SUPPORT_IS_TOLD") + "\n";
  for (const auto& [name, value] : metadata)
    lines += fmt::format("\n{}: {}", std::string_view(name), EscapeMarkup(textOf(value)));
  Forget(LocalServices::Show<InAppMessagePopup>("services/Support")
             ->Present({.Title = TermLookup::Get("Common/Support"), .Body = lines}));
}
}  // namespace Corvid
