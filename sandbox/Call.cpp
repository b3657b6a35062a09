// Call: one request as a service sees it: who acts, what is asked, and the documents of that edition.
#include "sandbox/Call.h"

#include <cmath>
#include <cstdlib>
#include <fmt/format.h>

namespace Sandbox {
namespace {
// A string comes out without its quotes, anything else as its JSON text: "7" and 7 both give 7,
// true gives true. The readers below build on this, so the app may send a number or a truth either
// way.
std::string AsText(const json::value& value) {
  return value.is_string() ? std::string(value.get_string()) : json::serialize(value);
}

Refusal Missing(std::string_view field) {
  return {MISSING_FIELD, fmt::format("\"{}\" is missing", field)};
}
}  // namespace

Call::Call(Documents& documents, const Settings& settings, const Request& request, Session session,
           json::object body, Engine::DateTime now)
    : documents(documents),
      settings(settings),
      request(request),
      session(std::move(session)),
      body(std::move(body)),
      now(now) {}

// The new call shares the documents, the settings and the request, and stays in this edition. With
// its body empty, Owner() falls back to the given profile, and a Text() without fallback refuses.
// Without a time it keeps this call's.
Call Call::As(std::string_view profile, std::optional<Engine::DateTime> at) const {
  return {documents, settings, request, {std::string(profile), Edition(), {}}, {}, at.value_or(now)};
}

Account Call::ActingAccount() const {
  if (auto account = Accounts(documents).OfProfile(Edition(), Profile())) return std::move(*account);
  throw Refusal(NOT_FOUND, "This account isn't there any more.");
}

// A field of null counts as missing, since the app sends null for what isn't set.
const json::value* Call::Field(std::string_view field) const {
  const json::value* value = body.if_contains(field);
  return value && !value->is_null() ? value : nullptr;
}

std::string Call::Text(std::string_view field) const {
  if (const json::value* value = Field(field)) return AsText(*value);
  throw Missing(field);
}

std::string Call::Text(std::string_view field, std::string_view fallback) const {
  const json::value* value = Field(field);
  return value ? AsText(*value) : std::string(fallback);
}

// Reads by way of Text(), so a missing field is refused there, with another code than one that
// isn't a number. Fractions are cut off: 2.9 gives 2.
int Call::Number(std::string_view field) const {
  const std::string text = Text(field);
  char* end = nullptr;
  const double number = std::strtod(text.c_str(), &end);  // 1000.0 is written as 1E3
  // The range is checked before the cast, since casting a double that doesn't fit an int is
  // undefined. NaN fails the comparison and is refused as well.
  if (end != text.c_str() && std::abs(number) <= std::numeric_limits<int>::max())
    return static_cast<int>(number);
  throw Refusal(MODEL_VALIDATION, fmt::format("\"{}\" has to be a number", field));
}

// The fallback counts only for a missing field. Any text but these three is false, even where the
// fallback is true.
bool Call::Truth(std::string_view field, bool fallback) const {
  const std::string text = Text(field, fallback ? "true" : "false");
  return text == "true" || text == "1" || text == "yes";
}

std::vector<std::string> Call::Texts(std::string_view field) const {
  const json::value* value = Field(field);
  if (!value) throw Missing(field);
  // A single value is taken as a list of one. An empty list is no missing field: it gives no texts
  // and no refusal.
  if (!value->is_array()) return {AsText(*value)};
  std::vector<std::string> texts;
  for (const json::value& item : value->get_array()) texts.push_back(AsText(item));
  return texts;
}

// Null stands for three cases alike: no filters at all, filters that aren't an object, and filters
// without this field.
json::value Call::Filter(std::string_view field) const {
  const json::value* filters = Field("filter_fields");
  const json::value* filter =
      filters && filters->is_object() ? filters->get_object().if_contains(field) : nullptr;
  return filter ? *filter : json::value();
}

// An empty "profile_id" counts like a missing one.
std::string Call::Owner() const {
  const std::string asked = Text("profile_id", "");
  return asked.empty() ? Profile() : asked;
}

Query Call::Asked() const {
  Query query;
  const json::value* filter = Field("filter_fields");
  const json::value* sorts = Field("sorts");
  // The kinds are checked first because get_object and get_array below rely on them.
  if ((filter && !filter->is_object()) || (sorts && !sorts->is_array()))
    throw Refusal(MODEL_VALIDATION, "\"filter_fields\" has to be an object, \"sorts\" a list");
  if (filter) query.Filter = filter->get_object();
  if (sorts) query.Sorts = sorts->get_array();
  query.Search = Text("search", "");
  // Page and PageCount are set only when the body has them, so that otherwise the defaults of
  // Query stand.
  if (Field("page")) query.Page = Number("page");
  if (Field("page_count")) query.PageCount = Number("page_count");
  query.Values = {{":me", json::string(Profile())}, {":owner", json::string(Owner())}};
  return query;
}

json::object Call::Get(const Collection& collection, std::string_view id) {
  if (auto document = documents.Get(collection, Edition(), id)) return std::move(*document);
  throw Refusal(NOT_FOUND, "This isn't there any more.");
}

// Asks for id and owner in one filter, so a document of somebody else looks just like one that
// doesn't exist. GetOwn and TakeOwn therefore refuse both with the same words.
bool Call::IsOwn(const Collection& collection, std::string_view id) {
  const json::object filter = {{"id", json::string(id)}, {collection.Owner, json::string(Profile())}};
  return documents.Count(collection, Edition(), {.Filter = filter}) > 0;
}

json::object Call::GetOwn(const Collection& collection, std::string_view id) {
  if (!IsOwn(collection, id)) throw Refusal(NOT_FOUND, "This isn't there any more.");
  return Get(collection, id);
}

json::object Call::TakeOwn(const Collection& collection, std::string_view id, int code) {
  if (!IsOwn(collection, id)) throw Refusal(code, "This isn't there any more.");
  // Read before the deletion, as there would be nothing left to answer afterwards.
  json::object document = Get(collection, id);
  documents.Delete(collection, Edition(), id);
  return document;
}

std::optional<json::object> Call::First(const Collection& collection, const Query& query) {
  const Found found = documents.Find(collection, Edition(), query);
  return found.Ids.empty() ? std::nullopt : documents.Get(collection, Edition(), found.Ids.front());
}

// Texts() answers one JSON text for the whole list, which is parsed here for services that work on
// the documents. Page passes such a text on unparsed.
json::array Call::ById(const Collection& collection, std::span<const std::string> ids) {
  return json::parse(documents.Texts(collection, Edition(), ids)).as_array();
}

void Call::Put(const Collection& collection, const json::object& document) {
  documents.Put(collection, Edition(), document);
}

// Narrows a query to Owner(), which is the profile that the body names, not always the acting one.
// Collections without an owner column, and filters that name that column already, stay as they
// are. Page and Count both go through here, so they count the same documents.
Query Call::Owned(const Collection& collection, Query query) const {
  if (!collection.Owner.empty() && !query.Filter.contains(collection.Owner))
    query.Filter[collection.Owner] = json::string(Owner());
  return query;
}

Reply Call::Page(const Collection& collection, const Query& query, const Listing& listing) {
  const Query owned = Owned(collection, query);
  const Found found = documents.Find(collection, Edition(), owned);
  // The documents go into the answer as text, which saves parsing and writing them again:
  // {"trades":[…],"total_count":41}. The key isn't escaped, so it has to be a plain name.
  return Reply::Text(fmt::format(
      R"({{"{}":{},"total_count":{}}})", listing.Key,
      documents.Texts(collection, Edition(), found.Ids, listing.Computed, owned.Values), found.Total));
}

int Call::Count(const Collection& collection, const Query& query) {
  return documents.Count(collection, Edition(), Owned(collection, query));
}

void Call::Did(Deed deed, const std::vector<std::string>& ids) {
  if (ids.empty()) return;
  // The listeners run at once, within this call and on its documents. What one throws ends the
  // round and reaches the service that told of the deed.
  for (const DeedListener* listener : DeedListener::All()) listener->Hear(*this, deed, ids);
}

}  // namespace Sandbox
