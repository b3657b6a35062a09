// Storage: opens the sandbox's file in a data directory, brings it up to date and saves it from damage.
#include "sandbox/storage/Storage.h"

#include <array>
#include <fmt/format.h>

#include "engine/base/Log.h"

namespace Sandbox {
namespace {
namespace fs = std::filesystem;

// What has ever changed in the tables that are no collections: only ever add a step, never touch an old one.
// Collections look after their own tables.
constexpr std::array UPGRADES = {
    // Who is signed in, by the digest of the token.
    "CREATE TABLE tokens (digest TEXT PRIMARY KEY, profile TEXT NOT NULL, app TEXT NOT NULL, "
    "device TEXT NOT NULL, expires INTEGER NOT NULL) WITHOUT ROWID; "
    "CREATE INDEX tokens_by_device ON tokens (device, profile)",
    // Each access token has its refresh token, null once that is spent, and knows the one that it came from.
    "ALTER TABLE tokens ADD COLUMN refresh TEXT; ALTER TABLE tokens ADD COLUMN refresh_expires INTEGER; "
    "ALTER TABLE tokens ADD COLUMN source TEXT NOT NULL DEFAULT 'none'; "
    "CREATE INDEX tokens_by_refresh ON tokens (refresh)",
};

void Upgrade(Database& database) {
  Rows rows = database.Run("PRAGMA user_version");
  const std::size_t version = rows.Next() ? rows.Number(0) : 0;
  if (version > UPGRADES.size())
    throw std::runtime_error(
        "The data is from a newer version of the app: update it, or name another data directory.");
  for (std::size_t step = version; step < UPGRADES.size(); ++step) {
    Transaction transaction(database);
    database.RunAll(UPGRADES[step]);
    database.RunAll(fmt::format("PRAGMA user_version = {}", step + 1));
    transaction.Commit();
  }
}

// The copy is written beside the former one and renamed, so that there is a whole one at any moment. When the
// disk has no room, the copy can wait.
void SaveCopy(Database& database, const fs::path& copy) {
  const fs::path fresh = copy.string() + ".new";
  try {
    fs::remove(fresh);
    database.CopyTo(fresh);
    fs::rename(fresh, copy);
  } catch (const std::runtime_error& error) {
    Engine::Log(Engine::LogLevel::Warning, fmt::format("The data has no fresh copy: {}", error.what()));
    std::error_code ignored;
    fs::remove(fresh, ignored);
  }
}

// The files that belong to a database go along: changes left beside it would be made to the next one too.
void SetAside(const fs::path& file) {
  for (const char* part : {"-wal", "-shm", ""})
    if (const fs::path whole = file.string() + part; fs::exists(whole))
      fs::rename(whole, file.string() + ".damaged" + part);
}

// Null when the file is damaged.
std::unique_ptr<Database> OpenSound(const fs::path& file) {
  try {
    auto database = std::make_unique<Database>(file);
    database->CheckFile();
    return database;
  } catch (const DatabaseError& error) {
    if (!error.Damaged) throw;
    Engine::Log(Engine::LogLevel::Warning, fmt::format("{} is damaged: {}", file.string(), error.what()));
    return nullptr;
  }
}

std::unique_ptr<Database> OpenCopy(const fs::path& copy, const fs::path& file) {
  if (!fs::exists(copy)) return nullptr;
  fs::copy_file(copy, file);
  auto database = OpenSound(file);
  if (database)
    Engine::Log(Engine::LogLevel::Warning, "The data is what it was when the app started the last time.");
  else
    fs::remove(file);
  return database;
}

// A power cut may also leave a file without content, which SQLite takes for a new one.
bool HasContent(const fs::path& file) {
  return fs::exists(file) && fs::file_size(file) > 0;
}
}  // namespace

std::unique_ptr<Database> OpenStorage(const fs::path& directory) {
  fs::create_directories(directory);
  const fs::path file = directory / "sandbox.db", copy = directory / "sandbox.copy.db";
  std::unique_ptr<Database> database = HasContent(file) ? OpenSound(file) : nullptr;
  if (database) {
    SaveCopy(*database, copy);
  } else {
    SetAside(file);
    database = OpenCopy(copy, file);
  }
  if (!database) database = std::make_unique<Database>(file);
  Upgrade(*database);
  // The cache grows only now: checking and copying the file don't need it, but would fill it.
  database->RunAll("PRAGMA cache_size = -65536");
  return database;
}

}  // namespace Sandbox
