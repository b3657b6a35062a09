// Request and its family: the query that the backend's find and list endpoints share.
//
//   PagedRequest request;
//   request.AddFilter("set_id", ids);
//   request.AddGreaterThanFilter("year", 2020);
//   request.AddSort("name", true);
#pragma once
#include <boost/json.hpp>

#include "app/net/IPagedRequest.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/records/Json.h"

namespace Engine {
class DateTime;
}

namespace Corvid {
using JsonMap = OrderedMap<std::string, Json>;

// What a field is compared with or set to: a text, number, flag, time, null or JSON value, or a list of them.
struct Operand {
  template <class T>
  Operand(const T& value) : Value(boost::json::value_from(value)) {}
  Operand(const char* text) : Value(text) {}
  Operand(const DateTime& time);

  Json Value;
};

struct FilterRequest {
  JsonMap FilterFields;
};

struct SimpleRequest : FilterRequest {
  std::vector<Json> SelectFields;
};

struct SortedRequest : SimpleRequest {
  std::vector<JsonMap> Sorts;  // each {field: ascending}
  bool SendsNoSortsAsNull = false;

  // The sorts as they travel.
  std::optional<std::vector<JsonMap>> GetSorts() const;
  void SetSorts(std::optional<std::vector<JsonMap>> value);
};

struct PagedSimpleRequest : SimpleRequest {
  int Page = 1, PageCount = 150;
};

struct SortedPagedRequest : PagedSimpleRequest {
  std::vector<JsonMap> Sorts;
};

// When a field gets two values for the same operator, the first stays.
struct Request : SortedRequest {
  static constexpr const char *KEY_EQUAL = "==", *KEY_NOT_EQUAL = "!=", *KEY_GREATER_THAN = "gt",
                              *KEY_GREATER_THAN_OR_EQUAL = "ge", *KEY_LESS_THAN = "lt",
                              *KEY_LESS_THAN_OR_EQUAL = "le", *KEY_LIKE = "like", *KEY_HAS_ANY = "has_any",
                              *KEY_OR = "or", *FILTER_ON_APP = "app";

  JsonMap UpdateFields;

  // The field has to equal the value, or one of the values in a list.
  void AddFilter(const std::string& field, Operand value);
  // These filters add up, but have no effect on a field that has a plain filter.
  void AddEqualFilter(const std::string& field, Operand value);
  void AddNotEqualFilter(const std::string& field, Operand value);
  void AddGreaterThanFilter(const std::string& field, Operand value);
  void AddGreaterThanOrEqualFilter(const std::string& field, Operand value);
  void AddLessThanFilter(const std::string& field, Operand value);
  void AddLessThanOrEqualFilter(const std::string& field, Operand value);
  void AddLikeFilter(const std::string& field, Operand value);
  void AddSearchTerm(const std::string& field, const std::string& term) { AddLikeFilter(field, term); }
  void AddOrFilter(const std::string& field, Operand value);
  // Takes the place of all filters that the field had.
  void HasAny(const std::string& field, Operand textOrTexts);
  // Asks only for what belongs to the running edition.
  void AddAppFilter();

  void AddSort(const std::string& field, bool ascending);
  void AddSelect(const std::string& field);
  void AddUpdate(const std::string& field, Operand value);

 private:
  void AddFilterSection(const char* comparison, const std::string& field, Operand value);
  void AddFilterListSection(const char* key, const std::string& field, Operand value);
};

// A request with more fields derives from PagedRequestOf. Passed as a PagedRequest it still sends them all.
struct PagedRequest : Request, IPagedRequest {
  int Page = 1, PageCount = 150;
  std::stop_token CancellationToken;  // isn't sent

  int GetPage() const final { return Page; }
  void SetPage(int page) final { Page = page; }
  int GetPageCount() const final { return PageCount; }
  std::stop_token GetCancellationToken() const final { return CancellationToken; }
  void SetCancellationToken(std::stop_token token) final { CancellationToken = std::move(token); }
  std::shared_ptr<IPagedRequest> ShallowCopy() const override;

  // The Token() of the answer stops with the request's own token or the given one, for as long as the answer
  // is kept. CallPage does this by itself.
  Linked GetCorrelatedToken(std::stop_token token) const;
  static Linked GetCancellationTokenFor(const PagedRequest* request, std::stop_token token);
};

// struct SearchRequest : PagedRequestOf<SearchRequest> { std::string Keyword; };
// RECORD(SearchRequest, FIELD(Keyword, "keyword"), BASE(PagedRequest))
template <class Self, class Base = PagedRequest>
struct PagedRequestOf : Base {
  std::shared_ptr<IPagedRequest> ShallowCopy() const override {
    return std::make_shared<Self>(static_cast<const Self&>(*this));
  }
};
}  // namespace Corvid
