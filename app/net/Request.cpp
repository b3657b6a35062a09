/*
 * Builds the query that list calls send, and names the fields that travel. The Add methods collect
 * filters, sorts, selected fields and updates in ordered maps and lists, which the record tables
 * then describe for writing. Most comparisons pass through one helper that nests them under their
 * field, while alternatives gather in one shared list. The paged request also copies itself and
 * links its stop token with a caller's.
 */
#include "app/net/Request.h"

#include "app/core/config/GameConfig.h"
#include "app/core/log/AppLog.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
// SendsNoSortsAsNull and CancellationToken are left out of these tables on purpose: they steer the
// call and are no part of the query.
RECORD(FilterRequest, FIELD(FilterFields, "filter_fields"))
RECORD(SimpleRequest, FIELD(SelectFields, "select_fields"), BASE(FilterRequest))
RECORD(SortedRequest, PROPERTY(Sorts), BASE(SimpleRequest))
RECORD(PagedSimpleRequest, FIELD(Page, "page"), FIELD(PageCount, "page_count"), BASE(SimpleRequest))
RECORD(SortedPagedRequest, FIELD(Sorts, "sorts"), BASE(PagedSimpleRequest))
RECORD(Request, FIELD(UpdateFields, "update_fields"), BASE(SortedRequest))
RECORD(PagedRequest, FIELD(Page, "page"), FIELD(PageCount, "page_count"), BASE(Request))

Operand::Operand(const DateTime& time) {
  WriteValue(time, Value);
}

// The flag matters only while the list is empty: one added sort is enough for the list to be sent.
std::optional<std::vector<JsonMap>> SortedRequest::GetSorts() const {
  return Sorts.empty() && SendsNoSortsAsNull ? std::nullopt : std::optional(Sorts);
}

// Null and an empty list both leave Sorts empty, so the flag keeps them apart for GetSorts.
void SortedRequest::SetSorts(std::optional<std::vector<JsonMap>> value) {
  SendsNoSortsAsNull = !value;
  Sorts = std::move(value).value_or(std::vector<JsonMap>());
}

// Emplace leaves an existing entry untouched, and the warning names the key but not the value.
template <class Map>
static void AddOnce(Map& map, const std::string& key, Json value) {
  if (!map.emplace(key, std::move(value)).second)
    AppLog::LogWarning("A request has '" + key + "' already: the first value stays");
}

// Unlike AddOnce, this drops a second value for the field without a warning.
void Request::AddFilter(const std::string& field, Operand value) {
  FilterFields.emplace(field, std::move(value.Value));
}

// Finds or creates the field's object, so "gt" 2020 and then "lt" 2024 on "year" give {"year":
// {"gt": 2020, "lt": 2024}}. After a plain filter the entry is usually no object, and the
// comparison is dropped silently.
void Request::AddFilterSection(const char* comparison, const std::string& field, Operand value) {
  Json& filter = FilterFields.emplace(field, boost::json::object()).first.value();
  if (filter.is_object()) AddOnce(filter.get_object(), comparison, std::move(value.Value));
}

// Each call appends an object of its own, so the same field may occur several times: {"or": [{"a":
// 1}, {"a": 2}]}.
void Request::AddFilterListSection(const char* key, const std::string& field, Operand value) {
  Json& filter = FilterFields.emplace(key, boost::json::array()).first.value();
  if (filter.is_array()) filter.get_array().push_back(boost::json::object{{field, std::move(value.Value)}});
}

void Request::AddEqualFilter(const std::string& field, Operand value) {
  AddFilterSection(KEY_EQUAL, field, std::move(value));
}
void Request::AddNotEqualFilter(const std::string& field, Operand value) {
  AddFilterSection(KEY_NOT_EQUAL, field, std::move(value));
}
void Request::AddGreaterThanFilter(const std::string& field, Operand value) {
  AddFilterSection(KEY_GREATER_THAN, field, std::move(value));
}
void Request::AddGreaterThanOrEqualFilter(const std::string& field, Operand value) {
  AddFilterSection(KEY_GREATER_THAN_OR_EQUAL, field, std::move(value));
}
void Request::AddLessThanFilter(const std::string& field, Operand value) {
  AddFilterSection(KEY_LESS_THAN, field, std::move(value));
}
void Request::AddLessThanOrEqualFilter(const std::string& field, Operand value) {
  AddFilterSection(KEY_LESS_THAN_OR_EQUAL, field, std::move(value));
}
void Request::AddLikeFilter(const std::string& field, Operand value) {
  AddFilterSection(KEY_LIKE, field, std::move(value));
}

void Request::AddOrFilter(const std::string& field, Operand value) {
  AddFilterListSection(KEY_OR, field, std::move(value));
}

// Comparisons added afterwards join the new object beside "has_any".
void Request::HasAny(const std::string& field, Operand textOrTexts) {
  FilterFields[field] = boost::json::object{{KEY_HAS_ANY, std::move(textOrTexts.Value)}};
}

void Request::AddAppFilter() {
  AddOnce(FilterFields, FILTER_ON_APP, boost::json::string(GameConfig::GetAppStringLower()));
}

// One map for each sort keeps them in the order of the calls.
void Request::AddSort(const std::string& field, bool ascending) {
  Sorts.emplace_back()[field] = ascending;
}

void Request::AddSelect(const std::string& field) {
  SelectFields.emplace_back(boost::json::string(field));
}

void Request::AddUpdate(const std::string& field, Operand value) {
  AddOnce(UpdateFields, field, std::move(value.Value));
}

// Copying a derived request as a PagedRequest would slice off its own fields, so any other dynamic
// type throws.
std::shared_ptr<IPagedRequest> PagedRequest::ShallowCopy() const {
  if (typeid(*this) != typeid(PagedRequest))
    throw std::logic_error("A copy of " + TypeName(typeid(*this)) +
                           " would lose fields: derive it from PagedRequestOf");
  return std::make_shared<PagedRequest>(*this);
}

Linked PagedRequest::GetCorrelatedToken(std::stop_token token) const {
  return {CancellationToken, std::move(token)};
}

// Without a request, an empty stop token stands in, which never stops: only the given one counts.
Linked PagedRequest::GetCancellationTokenFor(const PagedRequest* request, std::stop_token token) {
  return {request ? request->CancellationToken : std::stop_token(), std::move(token)};
}
}  // namespace Corvid
