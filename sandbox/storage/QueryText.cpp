// QueryText: a general request as SQL. Its names are looked up among the collection's columns, its values
// bound.
#include "sandbox/storage/QueryText.h"

#include <algorithm>
#include <array>
#include <fmt/format.h>

#include "engine/base/text/Text.h"
#include "sandbox/Times.h"

namespace Sandbox {
namespace {
// Counts comparisons, the branches of an "or" and sort fields over the whole request. A list of
// values is one comparison, however long it is.
constexpr int MOST_CONDITIONS = 500;
constexpr std::string_view EQUAL = "==", LIKE = "like", HAS_ANY = "has_any";
// All three negate the same equality, so each takes a single value, a list or null.
constexpr std::array<std::string_view, 3> UNEQUAL = {"!=", "ne", "not_in"};
constexpr std::array<std::pair<std::string_view, std::string_view>, 4> ORDERS = {
    {{"gt", ">"}, {"ge", ">="}, {"lt", "<"}, {"le", "<="}}};

// TableText writes the id column itself, so a column made here stands for it. It is static because
// its address is returned.
const Column* FindColumn(const Collection& collection, std::string_view name) {
  static const Column id{"id"};
  return name == "id" ? &id : collection.Find(name);
}

// Every field name of a request passes here, and the SQL is then written with the collection's own
// column, not with the text that was sent.
const Column& KnownColumn(const Collection& collection, std::string_view name) {
  if (const Column* column = FindColumn(collection, name)) return *column;
  throw BadQuery(
      fmt::format("\"{}\" is no field that {} can be filtered or sorted by", name, collection.Name));
}

// A time may come as text or number. Any other operand goes as it is.
json::value Operand(Kind kind, const json::value& operand) {
  // Null passes through, so that a time can be compared with "unset". Others become seconds, as
  // ColumnValue stores them.
  if (kind != Kind::Time || operand.is_null()) return operand;
  if (auto seconds = UnixSeconds(operand)) return *seconds;
  throw BadQuery(
      fmt::format("{} is no time: send 2026-01-31T18:30:00Z or Unix seconds", json::serialize(operand)));
}
}  // namespace

// A computed column "ROW.price * 2" becomes CAST((t.price * 2) AS NUMERIC) for the alias t. An
// expression has no type affinity of its own in SQLite; the cast makes it compare like a stored
// column.
std::string ColumnText(const Column& column, const std::string& alias) {
  if (column.Query.empty()) return fmt::format(R"({}."{}")", alias, column.Name);
  const bool isText = column.Is == Kind::Text || column.Is == Kind::List;
  return fmt::format("CAST(({}) AS {})", Engine::ReplaceAll(column.Query, "ROW.", alias + "."),
                     isText ? "TEXT" : "NUMERIC");
}

void BindValue(Rows& rows, int place, const json::value& value) {
  switch (value.kind()) {
    case json::kind::null:
      return rows.Bind(place, nullptr);
    case json::kind::bool_:
      return rows.Bind(place, value.get_bool());
    case json::kind::int64:
      return rows.Bind(place, value.get_int64());
    case json::kind::uint64:
      // The JSON parser uses this kind for numbers beyond the signed 64 bits that SQLite can hold.
      // As a double they keep their size but lose their last digits.
      return rows.Bind(place, double(value.get_uint64()));
    case json::kind::double_:
      return rows.Bind(place, value.get_double());
    case json::kind::string:
      return rows.Bind(place, std::string_view(value.get_string()));
    default:
      // Lists and objects go in as JSON text, which json_each can read.
      return rows.Bind(place, std::string_view(json::serialize(value)));
  }
}

QueryText::QueryText(const Collection& collection, std::string_view edition, const Query& query)
    : from(fmt::format(R"("{0}" AS t)", collection.Name)), values(query.Values) {
  const Table table{collection, "t"};
  where = "t.app = :app";
  if (std::string filters = All(table, query.Filter); !filters.empty()) where += " AND " + filters;
  // The brackets keep an OR in the service's condition from reaching past the edition.
  if (!query.Where.empty()) where += " AND (" + Engine::ReplaceAll(query.Where, "ROW.", "t.") + ")";
  if (!query.Search.empty()) where += " AND " + Search(table, query.Search);
  for (const json::value& sort : query.Sorts) Sort(table, sort);
  // The id is unique within an edition, so rows with equal sort values keep one order, and pages
  // neither repeat nor skip any.
  order += "t.id";
  // Set last, so that it replaces a value of the same name from the query.
  values[":app"] = json::string(edition);
}

std::string QueryText::Value(const json::value& value) {
  // The number of values so far makes the name: after two from the query the first is :v2, the
  // next :v3.
  std::string name = fmt::format(":v{}", values.size());
  values.emplace(name, value);
  return name;
}

void QueryText::CountOne() {
  if (++conditions > MOST_CONDITIONS) throw BadQuery("Too many conditions: send a list of values instead");
}

// Joins the conditions of all keys with AND: {"age":{"ge":18,"lt":65}} gives t."age" >= :v0 AND
// t."age" < :v1. The result is empty when nothing restricts the rows, and callers must allow for
// that.
std::string QueryText::All(const Table& table, const json::object& filters) {
  std::string all;
  for (const auto& [key, value] : filters) {
    if (key == "app") continue;  // the edition is the token's, whatever a filter says
    std::string condition;
    if (key == "or") {
      condition = OneOf(table, value);
    } else if (const Join* join = table.Of.FindJoin(key); join && value.is_object()) {
      condition = All(Joined(table, *join), value.get_object());
    } else {
      const Column& column = KnownColumn(table.Of, key);
      const std::string field = ColumnText(column, table.Alias);
      if (const json::object* operations = value.if_object()) {
        for (const auto& [operation, operand] : *operations)
          condition += (condition.empty() ? "" : " AND ") + Compare(field, column.Is, operation, operand);
      } else {
        condition = Compare(field, column.Is, EQUAL, value);
      }
    }
    // An empty "or" or an empty object of operations leaves no condition, and an AND beside it
    // would break the SQL.
    if (!condition.empty()) all += (all.empty() ? "" : " AND ") + condition;
  }
  return all;
}

std::string QueryText::OneOf(const Table& table, const json::value& filters) {
  if (!filters.is_array()) throw BadQuery("\"or\" takes a list of filters");
  std::string any;
  for (const json::value& filter : filters.get_array()) {
    if (!filter.is_object()) throw BadQuery("\"or\" takes a list of filters");
    // Counted here as well, since an empty filter makes no comparison that would count.
    CountOne();
    const std::string all = All(table, filter.get_object());
    // An empty filter matches everything, so it becomes TRUE. An empty list gives no condition at
    // all.
    any += (any.empty() ? "(" : " OR (") + (all.empty() ? "TRUE" : all) + ")";
  }
  return any.empty() ? any : "(" + any + ")";
}

std::string QueryText::Compare(const std::string& field, Kind kind, std::string_view operation,
                               const json::value& operand) {
  CountOne();
  // Comparing an unset field gives null, and NOT null would drop the row. With ifnull an unset
  // field counts as unequal. The inner call counts again, so this takes two of the allowed
  // conditions.
  if (std::ranges::find(UNEQUAL, operation) != UNEQUAL.end())
    return fmt::format("NOT ifnull({}, FALSE)", Compare(field, kind, EQUAL, operand));
  if (operation == EQUAL || operation == HAS_ANY) {
    if (operand.is_null()) return field + " IS NULL";
    if (operand.is_array()) return IsOneOf(field, kind, operand.get_array());
    if (operand.is_object()) throw BadQuery("A field is compared with a value or a list of values");
    // For a list field, a single value asks whether the list holds it.
    if (kind == Kind::List) return IsOneOf(field, kind, {operand});
    return fmt::format("{} = {}", field, Value(Operand(kind, operand)));
  }
  if (operand.is_structured()) throw BadQuery(fmt::format("\"{}\" takes a single value", operation));
  if (operation == LIKE) return fmt::format("contains({}, {})", field, Value(operand));
  auto found = std::ranges::find(ORDERS, operation, &std::pair<std::string_view, std::string_view>::first);
  if (found == ORDERS.end()) throw BadQuery(fmt::format("\"{}\" is no operator", operation));
  // The sign comes from ORDERS, not from the request. Against a null operand the comparison is
  // null and finds no row.
  return fmt::format("{} {} {}", field, found->second, Value(Operand(kind, operand)));
}

// The list is bound as one JSON value, whatever its length. IN can't match null, so nulls are
// taken out and asked for separately: [1, null] gives (field IN (SELECT …) OR field IS NULL). An
// empty list matches nothing, and its negation everything.
std::string QueryText::IsOneOf(const std::string& field, Kind kind, const json::array& operands) {
  json::array wanted;
  bool orUnset = false;
  for (const json::value& operand : operands) {
    if (operand.is_null())
      orUnset = true;
    else
      wanted.push_back(Operand(kind, operand));
  }
  const std::string list = Value(std::move(wanted));
  const std::string found =
      kind == Kind::List
          ? fmt::format(
                "EXISTS (SELECT 1 FROM json_each({}) WHERE value IN (SELECT value FROM json_each({})))",
                field, list)
          : fmt::format("{} IN (SELECT value FROM json_each({}))", field, list);
  return orUnset ? fmt::format("({} OR {} IS NULL)", found, field) : found;
}

// A search takes all columns as one text, so that it finds a full name that stands in two of them.
std::string QueryText::Search(const Table& table, const std::string& text) {
  std::string whole;
  // One null would make the whole text null, hence the ifnull. The space lets "Ann" and "Lee" be
  // found as "Ann Lee".
  for (const std::string& name : table.Of.Search)
    whole += fmt::format("{}ifnull({}, '')", whole.empty() ? "" : " || ' ' || ",
                         ColumnText(KnownColumn(table.Of, name), table.Alias));
  if (whole.empty()) throw BadQuery(fmt::format("{} can't be searched", table.Of.Name));
  return fmt::format("contains({}, {})", whole, Value(json::string(text)));
}

void QueryText::Sort(const Table& table, const json::value& sorts) {
  if (!sorts.is_object()) throw BadQuery("A sort is a field with true for ascending or false for descending");
  // The object keeps its keys in the order they were sent, so the first field sorts first.
  for (const auto& [key, value] : sorts.get_object()) {
    CountOne();
    if (const Join* join = table.Of.FindJoin(key); join && value.is_object()) {
      Sort(Joined(table, *join), value);
      continue;
    }
    const Column& column = KnownColumn(table.Of, key);
    if (!value.is_bool()) throw BadQuery("A sort is a field with true for ascending or false for descending");
    // Unset fields come last in both directions; SQLite alone would put them first when ascending.
    // Each part ends with a comma, as the constructor adds t.id behind them.
    order += fmt::format("{}{} {} NULLS LAST, ", ColumnText(column, table.Alias),
                         column.Is == Kind::Text ? " COLLATE names" : "", value.get_bool() ? "ASC" : "DESC");
  }
}

// A LEFT JOIN keeps rows that have no partner. App and id are the primary key, so at most one row
// joins and the total stays right.
QueryText::Table QueryText::Joined(const Table& table, const Join& join) {
  Table joined{join.To, table.Alias + "_" + join.Name};
  const std::string text = fmt::format(R"( LEFT JOIN "{0}" AS {1} ON {1}.app = :app AND {1}.id = {2}."{3}")",
                                       join.To.Name, joined.Alias, table.Alias, join.By);
  // The alias spells the path, such as t_owner_city, so a filter and a sort over the same path
  // make the same text, which is added once.
  if (from.find(text) == std::string::npos) from += text;
  return joined;
}

Rows QueryText::Start(Database& database, const std::string& sql) const {
  Rows rows = database.Prepare(sql);
  for (const auto& [name, value] : values)
    if (int place = rows.Place(name)) BindValue(rows, place, value);
  rows.Start();
  return rows;
}

Rows QueryText::Ids(Database& database) const {
  return Start(database, fmt::format("SELECT t.id FROM {} WHERE {} ORDER BY {}", from, where, order));
}

Rows QueryText::Total(Database& database) const {
  return Start(database, fmt::format("SELECT count(*) FROM {} WHERE {}", from, where));
}

}  // namespace Sandbox
