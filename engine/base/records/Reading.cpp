/*
 * Marks a value of the wrong kind and, if anybody listens, tells what would have fitted; the mark
 * stays set until WasOfAnotherKind takes it.
 */
#include "engine/base/records/Reading.h"

#include <boost/json.hpp>

#include "engine/base/Event.h"

namespace Engine {
void Reading::Expected(std::string_view what, const Json& found) {
  isOfAnotherKind = true;
  // The mark above is needed even without a listener; only the work of making the message is
  // saved.
  if (!IsHeard()) return;
  std::string text = boost::json::serialize(found);
  if (text.size() > 40) text = text.substr(0, 40) + "…";
  Report("expected " + std::string(what) + ", found " + text);
}

const Json* Reading::Named(std::string_view kind, const Json& value) {
  if (!value.is_string()) return &value;
  const std::string_view name(value.get_string());
  // FindInTheme answers an empty name with everything of the kind, so an empty text must not get
  // that far.
  const Json* found = name.empty() ? nullptr : FindInTheme(kind, name);
  if (!found) ExpectedName(kind, value);
  return found;
}

void Reading::ExpectedName(std::string_view kind, const Json& found, std::string_view orElse) {
  std::string what(orElse);
  if (const Json* all = FindInTheme(kind, ""); all && all->is_object())
    for (const auto& entry : all->get_object())
      what += (what.empty() ? "one of " : ", ") + std::string(entry.key());
  Expected(what.empty() ? kind : what, found);
}

AuthoredListener Reading::FindListener(std::string_view) {
  return {};
}
}  // namespace Engine
