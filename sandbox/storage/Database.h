// Database: the one SQLite file that everything of the sandbox is kept in. Used by one thread at a time.
#pragma once
#include <concepts>
#include <cstdint>
#include <filesystem>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>

struct sqlite3;
struct sqlite3_stmt;

namespace Sandbox {

struct DatabaseError : std::runtime_error {
  DatabaseError(const std::string& what, bool damaged) : std::runtime_error(what), Damaged(damaged) {}
  bool Damaged;  // the file itself is broken, as opposed to a full disk or a missing permission
};

class Database;

struct DatabaseCloser {
  void operator()(sqlite3*) const;
  void operator()(sqlite3_stmt*) const;
};
using StatementHandle = std::unique_ptr<sqlite3_stmt, DatabaseCloser>;

// One run of a statement, and its rows:
//   for (Rows rows = database.Run("SELECT id, count FROM t WHERE app = ?", app); rows.Next();) rows.Text(0);
class Rows {
 public:
  Rows(Database& database, StatementHandle statement);
  Rows(Rows&&) = default;
  ~Rows();

  void Bind(int place, std::nullptr_t);
  void Bind(int place, double value);
  void Bind(int place, std::string_view value);
  void Bind(int place, std::integral auto value) { BindNumber(place, static_cast<std::int64_t>(value)); }
  // The place of ":name" in the statement. 0 when the statement has no such name.
  int Place(const std::string& name) const;

  // Runs the statement up to its first row. A statement that answers no rows has then done its work.
  void Start();
  bool Next();

  bool IsNull(int column) const;
  std::int64_t Number(int column) const;
  double Real(int column) const;
  std::string_view Text(int column) const;  // valid until the next Next()

 private:
  void BindNumber(int place, std::int64_t value);
  void Check(int result) const;
  bool Step();

  Database* database;
  StatementHandle statement;
  bool waiting = false;  // the first row was fetched and not handed out yet
};

class Database {
 public:
  explicit Database(const std::filesystem::path& file);
  Database(const Database&) = delete;
  Database& operator=(const Database&) = delete;

  // Statements stay prepared, and are known by their text.
  // So bind values, and never write them into the text.
  Rows Prepare(std::string_view sql);
  template <class... Values>
  Rows Run(std::string_view sql, const Values&... values) {
    Rows rows = Prepare(sql);
    int place = 0;
    (rows.Bind(++place, values), ...);
    rows.Start();
    return rows;
  }
  // Runs several statements without values, as upgrades need them.
  void RunAll(const std::string& script);

  bool InTransaction() const;
  std::int64_t Changes() const;  // rows written since it was opened
  // Throws an error that is marked as damaged, unless the whole file is sound.
  void CheckFile();
  void CopyTo(const std::filesystem::path& file);

 private:
  friend Rows;
  void Keep(StatementHandle statement);

  std::unique_ptr<sqlite3, DatabaseCloser> connection;
  std::unordered_multimap<std::string_view, StatementHandle>
      idle;  // by their texts, which they hold themselves
};

// All or nothing: what isn't committed when the transaction dies is rolled back. A transaction inside another
// is a part of it.
class Transaction {
 public:
  explicit Transaction(Database& database);
  ~Transaction();
  Transaction(const Transaction&) = delete;
  Transaction& operator=(const Transaction&) = delete;
  void Commit();

 private:
  Database& database;
  const bool isInner;
  bool isOpen = true;
};

}  // namespace Sandbox
