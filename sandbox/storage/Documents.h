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

// What to find, in the words of a request.
// Names are looked up and values bound, so nothing of a query becomes SQL.
struct Query {
  json::object Filter = {};
  json::array Sorts = {};
  std::string Search = {};
  int Page = 1;
  int PageCount = 0;  // 0: all

  // Only services set these: a condition of their own in SQL ("ROW.id IN (…)"), and the values that it and
  // computed columns name. ":app" is always there.
  std::string Where = {};
  std::map<std::string, json::value> Values = {};
};

struct Found {
  std::vector<std::string> Ids;
  int Total = 0;  // over all pages
};

// Thrown when a request names a field for which the collection has no column,
// or asks in a way that makes no sense.
struct BadQuery : std::runtime_error {
  using std::runtime_error::runtime_error;
};

class Documents {
 public:
  // Makes the tables of all collections.
  explicit Documents(Database& database);

  // These write. A document's "id" says which one it is, and replaces a document with the same id.
  void Put(const Collection& collection, std::string_view edition, const json::object& document);
  bool Delete(const Collection& collection, std::string_view edition, std::string_view id);
  // Rewrites a whole catalogue at once. Documents that are no longer in it go.
  void Replace(const Collection& collection, std::string_view edition,
               std::span<const json::object> documents);

  // These read. Unknown ids are left out.
  std::optional<json::object> Get(const Collection& collection, std::string_view edition,
                                  std::string_view id);
  Found Find(const Collection& collection, std::string_view edition, const Query& query);
  int Count(const Collection& collection, std::string_view edition, const Query& query);
  // The documents as one JSON list in the order of their ids, as they are stored. The columns named in
  // `computed` are added to each document, and `values` are those that their queries name.
  std::string Texts(const Collection& collection, std::string_view edition, std::span<const std::string> ids,
                    std::span<const std::string_view> computed = {},
                    const std::map<std::string, json::value>& values = {});

  // Brings a theme's sample data up to date: `fill` runs, all or nothing, when the file holds an older
  // version of them or none. Rewrite catalogues there with Replace, and keep what users own.
  void Seed(std::string_view theme, int version, const std::function<void()>& fill);

  // For what is kept outside of documents: holdings and sums.
  Database& Tables() { return database; }

 private:
  void MakeTable(const Collection& collection);
  void PutColumns(const Collection& collection, std::string_view edition, const json::object& document);

  Database& database;
};

}  // namespace Sandbox
