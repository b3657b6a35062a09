// Database: the one SQLite file that everything of the sandbox is kept in. Used by one thread at a time.
#include "sandbox/storage/Database.h"

#include <fmt/format.h>
#include <sqlite3.h>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/text/Text.h"

namespace Sandbox {
namespace {
// Opens the SQLite connection, adds a text search and a name order to its SQL, and runs statements
// whose results are read through Rows. Prepare takes a statement from the idle ones or compiles
// it, and the destructor of Rows hands it back through Keep, so the Database has to outlive its
// Rows. Transactions nest by means of savepoints and roll back unless committed. Failures surface
// as DatabaseError, with a flag for a damaged file.
constexpr std::size_t MOST_IDLE_STATEMENTS = 500;

// The code and message are those of the connection's latest call, so this has to run before
// another SQLite call replaces them.
[[noreturn]] void Fail(sqlite3* connection, std::string_view what) {
  const int code = sqlite3_errcode(connection);
  throw DatabaseError(fmt::format("{} ({})", sqlite3_errmsg(connection), what),
                      code == SQLITE_CORRUPT || code == SQLITE_NOTADB);
}

// Serves the SQL function contains(a, b), with NULL taken as empty text. The text is fetched
// before its length, because fetching may convert the value and change the number of bytes.
void Contains(sqlite3_context* context, int, sqlite3_value** arguments) {
  auto text = [&](int index) {
    const auto* start = reinterpret_cast<const char*>(sqlite3_value_text(arguments[index]));
    return start ? std::string_view(start, sqlite3_value_bytes(arguments[index])) : std::string_view();
  };
  sqlite3_result_int(context, Engine::Contains(text(0), text(1)));
}

// SQLite expects a negative, zero or positive number: a lesser name gives 0 - 1 = -1, an equal one
// 0 and a greater one 1.
int CompareNames(void*, int lengthA, const void* a, int lengthB, const void* b) {
  const std::weak_ordering order = Engine::Compare({static_cast<const char*>(a), std::size_t(lengthA)},
                                                   {static_cast<const char*>(b), std::size_t(lengthB)});
  return (order > 0) - (order < 0);
}
}  // namespace

// Unlike sqlite3_close, this accepts statements that are not finalized yet and frees the
// connection after the last of them.
void DatabaseCloser::operator()(sqlite3* connection) const {
  sqlite3_close_v2(connection);
}
void DatabaseCloser::operator()(sqlite3_stmt* statement) const {
  sqlite3_finalize(statement);
}

Rows::Rows(Database& database, StatementHandle statement)
    : database(&database), statement(std::move(statement)) {}

Rows::~Rows() {
  // Rows that have been moved from hold no statement, so it is handed back once.
  if (statement) database->Keep(std::move(statement));
}

void Rows::Check(int result) const {
  if (result != SQLITE_OK) Fail(database->connection.get(), sqlite3_sql(statement.get()));
}

void Rows::Bind(int place, std::nullptr_t) {
  Check(sqlite3_bind_null(statement.get(), place));
}
void Rows::Bind(int place, double value) {
  Check(sqlite3_bind_double(statement.get(), place, value));
}
void Rows::BindNumber(int place, std::int64_t value) {
  Check(sqlite3_bind_int64(statement.get(), place, value));
}
void Rows::Bind(int place, std::string_view value) {
  // An empty view may point to nothing, which SQLite would take for NULL.
  Check(sqlite3_bind_text64(statement.get(), place, value.data() ? value.data() : "", value.size(),
                            SQLITE_TRANSIENT, SQLITE_UTF8));
}

// Places count from 1; a name that the statement doesn't have gives 0.
int Rows::Place(const std::string& name) const {
  return sqlite3_bind_parameter_index(statement.get(), name.c_str());
}

bool Rows::Step() {
  const int result = sqlite3_step(statement.get());
  if (result != SQLITE_ROW && result != SQLITE_DONE) Check(result);
  return result == SQLITE_ROW;
}

// The first step is taken at once, so a writing statement takes effect even if nobody asks for
// rows. Next then hands out the row found here before it steps on.
void Rows::Start() {
  waiting = Step();
}

bool Rows::Next() {
  if (std::exchange(waiting, false)) return true;
  // A finished statement is no longer busy. Stepping it again would run it anew from the start,
  // and an INSERT would insert twice.
  return sqlite3_stmt_busy(statement.get()) && Step();
}

bool Rows::IsNull(int column) const {
  return sqlite3_column_type(statement.get(), column) == SQLITE_NULL;
}
std::int64_t Rows::Number(int column) const {
  return sqlite3_column_int64(statement.get(), column);
}
double Rows::Real(int column) const {
  return sqlite3_column_double(statement.get(), column);
}
// The view points into SQLite's memory and holds until the next step or until the statement goes
// back, so copy what has to last. NULL reads as empty text; IsNull tells the two apart.
std::string_view Rows::Text(int column) const {
  const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement.get(), column));
  return text ? std::string_view(text, sqlite3_column_bytes(statement.get(), column)) : std::string_view();
}

Database::Database(const std::filesystem::path& file) {
  sqlite3* opened = nullptr;
  const int result = sqlite3_open_v2(
      file.c_str(), &opened, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_NOMUTEX, nullptr);
  // SQLite usually gives a connection even when opening fails. It is owned before the check, so
  // that Fail can read its message and it is closed afterwards.
  connection.reset(opened);
  if (result != SQLITE_OK) Fail(opened, file.string());
  // Waits up to five seconds for another connection's lock before failing as busy.
  sqlite3_busy_timeout(opened, 5000);
  sqlite3_create_function_v2(opened, "contains", 2, SQLITE_UTF8 | SQLITE_DETERMINISTIC, nullptr, Contains,
                             nullptr, nullptr, nullptr);
  sqlite3_create_collation_v2(opened, "names", SQLITE_UTF8, nullptr, CompareNames, nullptr);
  RunAll("PRAGMA journal_mode = WAL");
  // FULL syncs the log at each commit, so that committed work outlasts a power cut. A negative
  // cache size is in KiB: 256 KiB here.
  RunAll("PRAGMA synchronous = FULL; PRAGMA cache_size = -256; PRAGMA temp_store = MEMORY");
}

Rows Database::Prepare(std::string_view sql) {
  // The statement leaves the idle ones while in use, so a second Rows with the same SQL gets a
  // statement of its own.
  if (auto kept = idle.extract(sql)) return Rows(*this, std::move(kept.mapped()));
  sqlite3_stmt* statement = nullptr;
  if (sqlite3_prepare_v3(connection.get(), sql.data(), static_cast<int>(sql.size()),
                         SQLITE_PREPARE_PERSISTENT, &statement, nullptr) != SQLITE_OK)
    Fail(connection.get(), sql);
  return Rows(*this, StatementHandle(statement));
}

void Database::Keep(StatementHandle statement) {
  // Resetting ends a read that was left halfway, which could otherwise hold its lock. Clearing the
  // bindings keeps old values from reaching the next user.
  sqlite3_reset(statement.get());
  sqlite3_clear_bindings(statement.get());
  // At the limit all idle statements are dropped, and this one starts the collection again.
  if (idle.size() >= MOST_IDLE_STATEMENTS) idle.clear();
  const std::string_view text = sqlite3_sql(statement.get());
  idle.emplace(text, std::move(statement));
}

void Database::RunAll(const std::string& script) {
  if (sqlite3_exec(connection.get(), script.c_str(), nullptr, nullptr, nullptr) != SQLITE_OK)
    Fail(connection.get(), script);
}

bool Database::InTransaction() const {
  return !sqlite3_get_autocommit(connection.get());
}
// The number grows from the opening of the connection, so the effect of some work is the
// difference between two readings.
std::int64_t Database::Changes() const {
  return sqlite3_total_changes64(connection.get());
}

void Database::CheckFile() {
  Rows rows = Run("PRAGMA quick_check(1)");
  if (rows.Next() && rows.Text(0) == "ok") return;
  const std::string_view report = rows.Text(0);  // a heading, then a line
  // Without a line break rfind gives npos, and npos + 1 wraps to 0, so the whole report is used.
  throw DatabaseError(std::string(report.substr(report.rfind('\n') + 1)), true);
}

void Database::CopyTo(const std::filesystem::path& file) {
  Database copy(file);
  copy.RunAll("PRAGMA journal_mode = OFF");  // nothing to return to, and no need to write all of it twice
  sqlite3_backup* backup = sqlite3_backup_init(copy.connection.get(), "main", connection.get(), "main");
  if (!backup) Fail(copy.connection.get(), file.string());
  // -1 copies all pages in one step. An error of this step is reported by sqlite3_backup_finish,
  // which has to be called in either case to free the backup.
  sqlite3_backup_step(backup, -1);
  if (sqlite3_backup_finish(backup) != SQLITE_OK) Fail(copy.connection.get(), file.string());
}

Transaction::Transaction(Database& database) : database(database), isInner(database.InTransaction()) {
  // SQLite refuses a BEGIN within a transaction, so an inner one is a savepoint. Inner ones may
  // share a name, since SQLite goes by the latest.
  database.Run(isInner ? "SAVEPOINT inner_part" : "BEGIN");
}

Transaction::~Transaction() {
  // After a full disk, for example, SQLite has rolled everything back by itself.
  if (!isOpen || !database.InTransaction()) return;
  // An exception that left a destructor would end the program, so a failed rollback is logged
  // instead.
  try {
    // ROLLBACK TO undoes the work but leaves the savepoint in place, hence the RELEASE after it.
    database.RunAll(isInner ? "ROLLBACK TO inner_part; RELEASE inner_part" : "ROLLBACK");
  } catch (const DatabaseError& error) {
    Engine::Log(Engine::LogLevel::Error, error.what());
  }
}

void Transaction::Commit() {
  database.Run(isInner ? "RELEASE inner_part" : "COMMIT");
  // Reached after success alone: if the commit throws, the destructor still rolls back. An inner
  // part that is released becomes lasting with the outer COMMIT.
  isOpen = false;
}

}  // namespace Sandbox
