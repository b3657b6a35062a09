// Database: the one SQLite file that everything of the sandbox is kept in. Used under the server's lock only.
#pragma once
#include <cstdint>
#include <filesystem>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>

struct sqlite3;
struct sqlite3_stmt;

namespace Sandbox {

struct DatabaseError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// One run of a statement: bind its values in order or by name, then step through its rows.
//   for (Rows rows = database.Run("SELECT id, count FROM t WHERE app = ?", app); rows.Next();) rows.Text(0);
// A statement that answers no rows has done its work as soon as Run returns.
class Rows {
 public:
  explicit Rows(sqlite3_stmt* statement) : statement(statement) {}
  Rows(Rows&& other) noexcept;
  Rows& operator=(Rows&&) = delete;
  ~Rows();

  void Bind(int place, std::nullptr_t);
  void Bind(int place, double value);
  void Bind(int place, std::string_view value);
  template <class T>
    requires std::is_integral_v<T>
  void Bind(int place, T value) {
    BindNumber(place, static_cast<std::int64_t>(value));
  }
  // The place of ":name" in the statement, 0 when it has none.
  int Place(const char* name) const;

  void Start();
  bool Next();
  bool IsNull(int column) const;
  std::int64_t Number(int column) const;
  std::string_view Text(int column) const;  // valid until the next Next()

 private:
  void BindNumber(int place, std::int64_t value);
  bool Step();

  sqlite3_stmt* statement;
  bool waiting = false;  // a row was fetched that Next() has not handed out yet
};

class Database {
 public:
  explicit Database(const std::filesystem::path& file);
  ~Database();
  Database(const Database&) = delete;
  Database& operator=(const Database&) = delete;

  // Statements are kept prepared, by their text: pass values as values, never inside the text.
  Rows Prepare(std::string_view sql);
  template <class... Values>
  Rows Run(std::string_view sql, const Values&... values) {
    Rows rows = Prepare(sql);
    int place = 0;
    (rows.Bind(++place, values), ...);
    rows.Start();
    return rows;
  }
  // Several statements without values, as upgrades need them.
  void RunAll(const std::string& script);
  int ChangedRows() const;

 private:
  struct Closer {
    void operator()(sqlite3*) const;
    void operator()(sqlite3_stmt*) const;
  };
  std::unique_ptr<sqlite3, Closer> connection;
  std::unordered_map<std::string, std::unique_ptr<sqlite3_stmt, Closer>> statements;
};

// All or nothing: what isn't committed when it dies is rolled back.
class Transaction {
 public:
  explicit Transaction(Database& database);
  ~Transaction();
  Transaction(const Transaction&) = delete;
  Transaction& operator=(const Transaction&) = delete;
  void Commit();

 private:
  Database& database;
  bool open = true;
};

}  // namespace Sandbox
