// Collection: a kind of document, with the fields that requests may filter or sort by.
#pragma once
#include <string>
#include <vector>

namespace Sandbox {

enum class Kind { Text, Number, Truth, Time, List };

// A field that requests may name. Its value stands in the document, under its own name or at another `Path`
// ("user.user_name"). A column with a `Query` is computed on reading instead: the query is an SQL expression
// over the collection's own row ("SELECT count(*) FROM likes WHERE post = ROW.id") and the values that the
// service binds (":me").
struct Column {
  std::string Name;
  Kind Is = Kind::Text;
  std::string Path = {};
  std::string Query = {};
};

class Collection;

// Filters and sorts under `Name` go to the document whose id stands in the column `By`.
struct Join {
  std::string Name;
  const Collection& To;
  std::string By;
};

struct Reach {
  std::vector<std::string> Search = {};  // the columns that a search looks into, as one text
  std::vector<Join> Joins = {};
  std::string Owner = {};  // the column with the profile that a document belongs to, if it belongs to one
};

// Declare one for each kind of document, as a constant of a header:
//   inline const Collection SETS{"sets", {{"name"}, {"year"}, {"created_at", Kind::Time}},
//                                {.Search = {"name"}}};
// A collection's table is made when the storage opens, and made anew after a change of its columns. Every
// document has an "id". Ids are unique within an edition.
class Collection {
 public:
  Collection(std::string name, std::vector<Column> columns, Reach reach = {});
  ~Collection();
  Collection(const Collection&) = delete;
  Collection& operator=(const Collection&) = delete;

  static const std::vector<const Collection*>& All();
  const Column* Find(std::string_view column) const;
  const Join* FindJoin(std::string_view name) const;

  const std::string Name;
  const std::vector<Column> Columns;
  const std::vector<std::string> Search;
  const std::vector<Join> Joins;
  const std::string Owner;
};

}  // namespace Sandbox
