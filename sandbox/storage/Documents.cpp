// Documents: JSON documents by collection, edition and id, and the general request that finds them.
//
// All texts stand in one table; each collection has a narrow one beside it, with a row a document and only
// the fields that requests filter or sort by. So a search reads little, and a page of texts is fetched by its
// ids.
#include "sandbox/storage/Documents.h"

#include <fmt/format.h>

#include "sandbox/Times.h"
#include "sandbox/storage/QueryText.h"

namespace Sandbox {
namespace {
// Times are kept as Unix seconds and truths as 0 or 1, so both compare as numbers; a list is kept
// as its JSON text.
std::string_view TypeOf(Kind kind) {
  return kind == Kind::Text || kind == Kind::List ? "TEXT" : "NUMERIC";
}

// MakeTable compares this text with the one SQLite has kept, so even a changed space rebuilds the
// tables at the next start. The columns must come in the order in which PutColumns binds them.
// Those with a query are computed on reading and get no place here.
std::string TableText(const Collection& collection) {
  std::string columns;
  for (const Column& column : collection.Columns)
    if (column.Query.empty()) columns += fmt::format(R"("{}" {}, )", column.Name, TypeOf(column.Is));
  return fmt::format(R"(CREATE TABLE "{}" (app TEXT, id TEXT, {}PRIMARY KEY (app, id)) WITHOUT ROWID)",
                     collection.Name, columns);
}

// Follows a path with dots: "owner.name" in {"owner":{"name":"Ann"}} gives "Ann". A missing name,
// or a value on the way that is no object, gives null instead of an error.
json::value ValueAt(const json::object& document, std::string_view path) {
  const json::object* object = &document;
  while (true) {
    const std::size_t dot = path.find('.');
    // At the last name dot is npos, and substr then takes the whole rest.
    const json::value* value = object->if_contains(path.substr(0, dot));
    if (!value || dot == std::string_view::npos) return value ? *value : json::value();
    object = value->if_object();
    if (!object) return {};
    path.remove_prefix(dot + 1);
  }
}

// Gives the value in the form that filters compare with. A missing truth becomes false, so that a
// filter for false finds the document too. A time that UnixSeconds can't read becomes null.
json::value ColumnValue(const Column& column, const json::object& document) {
  json::value value = ValueAt(document, column.Path.empty() ? column.Name : column.Path);
  if (column.Is == Kind::Truth && value.is_null()) return false;
  if (column.Is != Kind::Time) return value;
  const auto seconds = UnixSeconds(value);
  return seconds ? json::value(*seconds) : json::value();
}

// The view points into the document and must not outlive it.
std::string_view IdOf(const Collection& collection, const json::object& document) {
  const json::value* id = document.if_contains("id");
  if (id && id->is_string()) return id->get_string();
  throw std::invalid_argument(fmt::format("A document of {} has no \"id\"", collection.Name));
}

// A computed value as JSON; empty when there is none.
std::string ComputedText(const Rows& rows, int place, Kind kind) {
  if (rows.IsNull(place)) return {};
  switch (kind) {
    case Kind::Truth:
      return rows.Number(place) ? "true" : "false";
    case Kind::Time:
      return '"' + TimeText(Engine::DateTime::FromUnixSeconds(rows.Real(place))) + '"';
    // Serializing adds the quotes and escapes what can't stand in a JSON string as it is.
    case Kind::Text:
      return json::serialize(json::string(rows.Text(place)));
    default:
      return std::string(rows.Text(place));
  }
}
}  // namespace

Documents::Documents(Database& database) : database(database) {
  // One transaction spans all tables: when a rebuild fails halfway, the dropped table is back with
  // its rows.
  Transaction transaction(database);
  database.Run(
      "CREATE TABLE IF NOT EXISTS documents (collection TEXT, app TEXT, id TEXT, document TEXT NOT NULL, "
      "PRIMARY KEY (collection, app, id))");
  database.Run(
      "CREATE TABLE IF NOT EXISTS seeds (theme TEXT PRIMARY KEY, version INTEGER NOT NULL) WITHOUT ROWID");
  // This has to follow the creation of documents, from which MakeTable fills the narrow tables.
  for (const Collection* collection : Collection::All()) MakeTable(*collection);
  transaction.Commit();
}

void Documents::MakeTable(const Collection& collection) {
  const std::string wanted = TableText(collection);
  // The rows end with this if, before the drop below: SQLite refuses to drop a table while a
  // statement of the same connection is still reading.
  if (Rows rows = database.Run("SELECT sql FROM sqlite_schema WHERE name = ?", collection.Name);
      rows.Next() && rows.Text(0) == wanted)
    return;
  // Dropping loses nothing, since the table holds only values taken from the documents, and the
  // loop below fills it again.
  database.RunAll(fmt::format(R"(DROP TABLE IF EXISTS "{}"; {})", collection.Name, wanted));
  for (Rows rows = database.Run("SELECT app, document FROM documents WHERE collection = ?", collection.Name);
       rows.Next();)
    PutColumns(collection, rows.Text(0), json::parse(rows.Text(1)).as_object());
}

void Documents::PutColumns(const Collection& collection, std::string_view edition,
                           const json::object& document) {
  // Two places for app and id, then one for each stored column: three of those make "?, ?, ?, ?,
  // ?". The text is the same for every document of a collection, so the prepared statement can be
  // used again.
  std::string places = "?, ?";
  for (const Column& column : collection.Columns)
    if (column.Query.empty()) places += ", ?";
  Rows rows =
      database.Prepare(fmt::format(R"(INSERT OR REPLACE INTO "{}" VALUES ({}))", collection.Name, places));
  rows.Bind(1, edition);
  rows.Bind(2, IdOf(collection, document));
  int place = 2;
  for (const Column& column : collection.Columns)
    if (column.Query.empty()) BindValue(rows, ++place, ColumnValue(column, document));
  rows.Start();
}

void Documents::Put(const Collection& collection, std::string_view edition, const json::object& document) {
  PutColumns(collection, edition, document);
  // PutColumns has already thrown if there is no id, before it wrote a row. The serialized text
  // ends with its closing brace, which Texts relies on.
  database.Run(
      "INSERT INTO documents VALUES (?, ?, ?, ?) "
      "ON CONFLICT DO UPDATE SET document = excluded.document",
      collection.Name, edition, IdOf(collection, document), json::serialize(document));
}

bool Documents::Delete(const Collection& collection, std::string_view edition, std::string_view id) {
  // The count of written rows tells whether either statement removed something; for an unknown id
  // it stays the same and the answer is false.
  const std::int64_t before = database.Changes();
  database.Run(fmt::format(R"(DELETE FROM "{}" WHERE app = ? AND id = ?)", collection.Name), edition, id);
  database.Run("DELETE FROM documents WHERE collection = ? AND app = ? AND id = ?", collection.Name, edition,
               id);
  return database.Changes() != before;
}

// Clears this edition only, so an empty list leaves it without documents. If an id comes twice,
// the later document wins.
void Documents::Replace(const Collection& collection, std::string_view edition,
                        std::span<const json::object> documents) {
  database.Run(fmt::format(R"(DELETE FROM "{}" WHERE app = ?)", collection.Name), edition);
  database.Run("DELETE FROM documents WHERE collection = ? AND app = ?", collection.Name, edition);
  for (const json::object& document : documents) Put(collection, edition, document);
}

std::optional<json::object> Documents::Get(const Collection& collection, std::string_view edition,
                                           std::string_view id) {
  Rows rows = database.Run("SELECT document FROM documents WHERE collection = ? AND app = ? AND id = ?",
                           collection.Name, edition, id);
  if (!rows.Next()) return {};
  return json::parse(rows.Text(0)).as_object();
}

Found Documents::Find(const Collection& collection, std::string_view edition, const Query& query) {
  // Without a page size one page holds the largest int of rows, so page 1 has everything and page
  // 2 nothing.
  const std::int64_t count = query.PageCount > 0 ? query.PageCount : std::numeric_limits<int>::max();
  // Page 3 of 20 starts at row 40 and ends with row 59. Pages below 1 count as the first. 64 bits
  // keep the product of two large ints from overflowing.
  const std::int64_t first = (std::max<std::int64_t>(1, query.Page) - 1) * count;
  Found found;
  // Going through all rows costs less than a second search for their number.
  for (Rows rows = QueryText(collection, edition, query).Ids(database); rows.Next(); ++found.Total)
    if (found.Total >= first && found.Total < first + count) found.Ids.emplace_back(rows.Text(0));
  return found;
}

int Documents::Count(const Collection& collection, std::string_view edition, const Query& query) {
  Rows rows = QueryText(collection, edition, query).Total(database);
  return rows.Next() ? static_cast<int>(rows.Number(0)) : 0;
}

std::string Documents::Texts(const Collection& collection, std::string_view edition,
                             std::span<const std::string> ids, std::span<const std::string_view> computed,
                             const std::map<std::string, json::value>& values) {
  std::vector<const Column*> added;
  std::string columns;
  for (std::string_view name : computed) {
    added.push_back(collection.Find(name));
    // Names are checked here because they go into the SQL text below.
    if (!added.back()) throw std::invalid_argument(fmt::format("{} has no column {}", collection.Name, name));
    columns += ", " + ColumnText(*added.back(), "t");
  }
  // json_each makes a row of each id, with its position as key, which gives the order; an id that
  // is given twice comes twice. CROSS JOIN makes SQLite start from the ids and look each document
  // up by its key. The narrow table joins in only for computed columns.
  Rows rows = database.Prepare(fmt::format(
      "SELECT document{} FROM json_each(:ids) AS wanted CROSS JOIN documents AS d ON d.collection = "
      ":collection AND d.app = :app AND d.id = wanted.value{} ORDER BY wanted.key",
      columns,
      added.empty()
          ? ""
          : fmt::format(R"( CROSS JOIN "{}" AS t ON t.app = d.app AND t.id = d.id)", collection.Name)));
  // A value that the statement doesn't name has place 0 and is passed over. The statement's own
  // three names are bound after these, so that none of the given values can take their place.
  for (const auto& [name, value] : values)
    if (int place = rows.Place(name)) BindValue(rows, place, value);
  rows.Bind(rows.Place(":ids"), std::string_view(json::serialize(json::array(ids.begin(), ids.end()))));
  rows.Bind(rows.Place(":collection"), std::string_view(collection.Name));
  rows.Bind(rows.Place(":app"), edition);

  std::string list = "[";
  for (rows.Start(); rows.Next();) {
    if (list.size() > 1) list += ',';
    std::string_view text = rows.Text(0);
    // The closing brace is cut off to append computed fields without parsing: {"id":"a"} with 3
    // likes becomes {"id":"a","likes":3}. The comma fits because each stored document has at least
    // its id.
    list += text.substr(0, text.size() - 1);
    // Column 0 is the document, so computed column i stands at i + 1. One without a value is left
    // out, not written as null.
    for (std::size_t i = 0; i < added.size(); ++i)
      if (std::string value = ComputedText(rows, int(i) + 1, added[i]->Is); !value.empty())
        list += fmt::format(R"(,"{}":{})", added[i]->Name, value);
    list += '}';
  }
  return list += ']';
}

void Documents::Seed(std::string_view theme, int version, const std::function<void()>& fill) {
  // A stored version 3 satisfies a wanted 3 or 2; a wanted 4 runs fill.
  if (Rows rows = database.Run("SELECT version FROM seeds WHERE theme = ?", theme);
      rows.Next() && rows.Number(0) >= version)
    return;
  // The version is written together with the data, so when fill throws, both are rolled back and
  // the next call tries again.
  Transaction transaction(database);
  fill();
  database.Run("INSERT OR REPLACE INTO seeds VALUES (?, ?)", theme, version);
  transaction.Commit();
}

}  // namespace Sandbox
