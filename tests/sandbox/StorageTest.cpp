// What becomes of the file when it breaks, or when the program does.
#include <fstream>
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include "sandbox/storage/Storage.h"
#include "tests/sandbox/Client.h"

namespace Sandbox {
namespace {

class StorageTest : public testing::Test {
 protected:
  // Opens the storage, and answers how often that was done, as far as the data remembers.
  std::int64_t Open() {
    const auto database = OpenStorage(folder.Path);
    database->Run("CREATE TABLE IF NOT EXISTS openings (moment)");
    database->Run("INSERT INTO openings VALUES (0)");
    Rows rows = database->Run("SELECT count(*) FROM openings");
    return rows.Next() ? rows.Number(0) : 0;
  }

  void Overwrite(const std::string& name, std::size_t from, const std::string& text) {
    std::fstream file(folder.Path / name, std::ios::in | std::ios::out | std::ios::binary);
    file.seekp(std::streamoff(from));
    file << text;
  }

  TestFolder folder;
};

TEST_F(StorageTest, ADamagedFileGivesWayToTheCopyThenToANewOne) {
  EXPECT_EQ(Open(), 1);
  EXPECT_EQ(Open(), 2);  // leaves a copy of the first
  Overwrite("sandbox.db", 0, "no database at all");
  EXPECT_EQ(Open(), 2);
  EXPECT_TRUE(std::filesystem::exists(folder.Path / "sandbox.db.damaged"));

  Open();
  Overwrite("sandbox.db", 4096, std::string(8192, 'x'));  // the head is sound, what follows isn't
  EXPECT_EQ(Open(), 3);

  Overwrite("sandbox.db", 0, "broken");
  Overwrite("sandbox.copy.db", 0, "broken");
  EXPECT_EQ(Open(), 1);
}

TEST_F(StorageTest, AnEmptiedFileIsNoNewOne) {
  Open();
  Open();
  {
    const auto database = OpenStorage(folder.Path);
    database->RunAll("DELETE FROM openings; DROP TABLE tokens");
    std::filesystem::copy_file(folder.Path / "sandbox.db-wal", folder.Path / "wal");
  }
  // What a power cut may leave: the file without content, with changes to it beside it.
  std::filesystem::rename(folder.Path / "wal", folder.Path / "sandbox.db-wal");
  std::filesystem::resize_file(folder.Path / "sandbox.db", 0);
  EXPECT_EQ(Open(), 3);
}

TEST_F(StorageTest, DataOfANewerVersionIsLeftAlone) {
  Open();
  OpenStorage(folder.Path)->RunAll("PRAGMA user_version = 1000");
  EXPECT_THROW(OpenStorage(folder.Path), std::runtime_error);
}

TEST_F(StorageTest, AKilledProgramLeavesWholeTransactions) {
  OpenStorage(folder.Path)
      ->RunAll("CREATE TABLE purses (name, coins); INSERT INTO purses VALUES ('a', 100), ('b', 0)");
  for (int round = 0; round < 8; ++round) {
    const pid_t child = fork();
    if (child == 0) {
      const auto database = OpenStorage(folder.Path);
      for (int coins = 0;; coins = (coins + 7) % 100) {
        Transaction transaction(*database);
        database->Run("UPDATE purses SET coins = ? WHERE name = 'a'", 100 - coins);
        database->Run("UPDATE purses SET coins = ? WHERE name = 'b'", coins);
        transaction.Commit();
      }
    }
    usleep(20'000 + 9'000 * round);
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    const auto database = OpenStorage(folder.Path);
    Rows rows = database->Run("SELECT sum(coins) FROM purses");
    ASSERT_TRUE(rows.Next());
    EXPECT_EQ(rows.Number(0), 100);
  }
}

}  // namespace
}  // namespace Sandbox
