// QueryText: a general request as SQL. Its names are looked up among the collection's columns, its values
// bound.
#pragma once
#include "sandbox/storage/Documents.h"

namespace Sandbox {

class QueryText {
 public:
  QueryText(const Collection& collection, std::string_view edition, const Query& query);

  // The ids from all pages, in order.
  Rows Ids(Database& database) const;
  Rows Total(Database& database) const;

 private:
  struct Table {
    const Collection& Of;
    std::string Alias;
  };

  void CountOne();
  std::string All(const Table& table, const json::object& filters);
  std::string OneOf(const Table& table, const json::value& filters);
  std::string Compare(const std::string& field, Kind kind, std::string_view operation,
                      const json::value& operand);
  std::string IsOneOf(const std::string& field, Kind kind, const json::array& operands);
  std::string Search(const Table& table, const std::string& text);
  void Sort(const Table& table, const json::value& sorts);
  Table Joined(const Table& table, const Join& join);
  std::string Value(const json::value& value);
  Rows Start(Database& database, const std::string& sql) const;

  std::string from, where, order;
  std::map<std::string, json::value> values;
  int conditions = 0;
};

// The SQL for a column, of the row that `alias` names.
std::string ColumnText(const Column& column, const std::string& alias);
void BindValue(Rows& rows, int place, const json::value& value);

}  // namespace Sandbox
