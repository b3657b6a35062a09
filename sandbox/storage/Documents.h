// Documents: JSON documents by collection, edition and id, and the general request that finds them.
#pragma once
#include <boost/json.hpp>
#include <functional>
#include <map>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "sandbox/storage/Collection.h"
#include "sandbox/storage/Database.h"

namespace Sandbox {
namespace json = boost::json;

// What to find, in the words of a request. Names are looked up and values bound: nothing of it becomes SQL.
struct Query {
  json::object Filter = {};
  json::array Sorts = {};
  std::string Search = {};
  int Page = 1;
  int PageCount = 0;  // 0: all

  // What only a service adds: a condition of its own in SQL ("ROW.id IN (…)"), and the values that it and
  // computed columns name. ":app" is always there.
  std::string Where = {};
  std::map<std::string, json::value> Values = {};
};

struct Found {
  std::vector<std::string> Ids;
  int Total = 0;  // over all pages
};

// A request names a field that the collection has no column for, or asks in a way that makes no sense.
struct BadQuery : std::runtime_error {
  using std::runtime_error::runtime_error;
};

class Documents {
 public:
  // Makes the tables of all collections.
  explicit Documents(Database& database);

  // Writing. A document's "id" says which one it is; one with the same id is replaced.
  void Put(const Collection& collection, std::string_view edition, const json::object& document);
  bool Delete(const Collection& collection, std::string_view edition, std::string_view id);
  // Rewrites a whole catalogue at once: documents that are no longer in it go.
  void Replace(const Collection& collection, std::string_view edition,
               std::span<const json::object> documents);

  // Reading. Unknown ids are left out.
  std::optional<json::object> Get(const Collection& collection, std::string_view edition,
                                  std::string_view id);
  Found Find(const Collection& collection, std::string_view edition, const Query& query);
  int Count(const Collection& collection, std::string_view edition, const Query& query);
  // The documents as one JSON list in the order of their ids, as they are stored. The columns named in
  // `computed` are added to each; `values` are those that their queries name.
  std::string Texts(const Collection& collection, std::string_view edition, std::span<const std::string> ids,
                    std::span<const std::string_view> computed = {},
                    const std::map<std::string, json::value>& values = {});

  // A theme's sample data: `fill` runs, all or nothing, when the file holds an older version of it or none.
  // Rewrite catalogues there with Replace, and keep what users own.
  void Seed(std::string_view theme, int version, const std::function<void()>& fill);

  // For what is no document: holdings, sums.
  Database& Tables() { return database; }

 private:
  void MakeTable(const Collection& collection);
  void PutColumns(const Collection& collection, std::string_view edition, const json::object& document);

  Database& database;
};

}  // namespace Sandbox
