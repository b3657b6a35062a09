// Collection: a kind of document, with the fields that requests may filter or sort by.
#include "sandbox/storage/Collection.h"

#include <algorithm>

namespace Sandbox {
namespace {
// Collections register themselves while the program loads, in any order.
std::vector<const Collection*>& Registered() {
  static std::vector<const Collection*> collections;
  return collections;
}
}  // namespace

Collection::Collection(std::string name, std::vector<Column> columns, Reach reach)
    : Name(std::move(name)),
      Columns(std::move(columns)),
      Search(std::move(reach.Search)),
      Joins(std::move(reach.Joins)),
      Owner(std::move(reach.Owner)) {
  Registered().push_back(this);
}

Collection::~Collection() {
  std::erase(Registered(), this);
}

const std::vector<const Collection*>& Collection::All() {
  return Registered();
}

const Column* Collection::Find(std::string_view column) const {
  auto found = std::ranges::find(Columns, column, &Column::Name);
  return found == Columns.end() ? nullptr : &*found;
}

const Join* Collection::FindJoin(std::string_view name) const {
  auto found = std::ranges::find(Joins, name, &Join::Name);
  return found == Joins.end() ? nullptr : &*found;
}

}  // namespace Sandbox
