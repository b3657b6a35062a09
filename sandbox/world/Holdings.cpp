// Holdings: how many copies of which card a profile has, and how it has marked the card.
#include "sandbox/world/Holdings.h"

namespace Sandbox {

// An existing table is left as it is, so a column added here doesn't appear in a database that
// already has the table.
void MakeHoldings(Database& database) {
  database.RunAll(R"(
    CREATE TABLE IF NOT EXISTS holdings (
      profile TEXT NOT NULL, card TEXT NOT NULL, count INTEGER NOT NULL, acquired INTEGER NOT NULL,
      locked INTEGER NOT NULL, favorited INTEGER NOT NULL, wishlisted INTEGER NOT NULL,
      tradelisted INTEGER NOT NULL, flagged INTEGER NOT NULL, PRIMARY KEY (profile, card)) WITHOUT ROWID;
    CREATE TABLE IF NOT EXISTS prints (
      card TEXT PRIMARY KEY, active INTEGER NOT NULL, burned INTEGER NOT NULL DEFAULT 0) WITHOUT ROWID;)");
}

// The values are bound by position and have to follow the order of the columns in MakeHoldings. A
// row with the same profile and card is replaced whole, marks included.
void PutHolding(Database& database, std::string_view profile, std::string_view card, const Holding& holding) {
  database.Run("INSERT OR REPLACE INTO holdings VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?)", profile, card,
               holding.Count, holding.Acquired, holding.IsLocked, holding.IsFavorited, holding.IsWishlisted,
               holding.IsTradelisted, holding.IsFlagged);
}

}  // namespace Sandbox
