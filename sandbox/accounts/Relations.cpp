// Relations: who follows, ignores or has muted whom, and who likes what.
#include "sandbox/accounts/Relations.h"

namespace Sandbox {

// The primary key keeps each relation single and serves lookups that start from the profile. The
// second index serves those that start from the target, such as counting followers.
void Relations::MakeTable() {
  database.RunAll(R"(
    CREATE TABLE IF NOT EXISTS relations (
      profile TEXT NOT NULL, kind TEXT NOT NULL, target TEXT NOT NULL,
      PRIMARY KEY (profile, kind, target)) WITHOUT ROWID;
    CREATE INDEX IF NOT EXISTS relations_by_target ON relations (target, kind);)");
}

bool Relations::Has(std::string_view profile, std::string_view kind, std::string_view target) const {
  return database
      .Run("SELECT 1 FROM relations WHERE profile = ? AND kind = ? AND target = ?", profile, kind, target)
      .Next();
}

// Tells a real change by the database's counter of changed rows: adding a relation that exists or
// deleting one that doesn't leaves the counter as it was, and the answer is false.
bool Relations::Set(std::string_view profile, std::string_view kind, std::string_view target, bool isSo) {
  const std::int64_t changes = database.Changes();
  database.Run(isSo ? "INSERT OR IGNORE INTO relations VALUES (?, ?, ?)"
                    : "DELETE FROM relations WHERE profile = ? AND kind = ? AND target = ?",
               profile, kind, target);
  return database.Changes() != changes;
}

json::object Relations::Totals(std::string_view profile) const {
  // The numbered parameters let the two values serve both counts.
  Rows totals = database.Run(
      "SELECT (SELECT count(*) FROM relations WHERE profile = ?1 AND kind = ?2), "
      "(SELECT count(*) FROM relations WHERE target = ?1 AND kind = ?2)",
      profile, FOLLOWS);
  // A SELECT of two counts gives one row even for an unknown profile, with zeros, so the result of
  // Next needs no test.
  totals.Next();
  return {{"id", profile}, {"total_following", totals.Number(0)}, {"total_followers", totals.Number(1)}};
}

Query ListOf(const Call& call, std::string_view profile, std::string_view list, Query query) {
  const bool isPrivate = list == "ignored" || list == "muted";
  if (!isPrivate && list != "following" && list != "followers")
    throw Refusal(MODEL_VALIDATION, "There is no such relationship.");
  // Followers are found from the target's side, the other lists from the profile's. This replaces
  // a condition that the query already had, while its search and filter stay.
  query.Where = list == "followers"
                    ? "ROW.id IN (SELECT profile FROM relations WHERE target = :whose AND kind = :kind)"
                    : "ROW.id IN (SELECT target FROM relations WHERE profile = :whose AND kind = :kind)";
  // Someone else's private list comes out empty instead of being refused. An unknown list has been
  // refused above.
  if (isPrivate && profile != call.Profile()) query.Where = "FALSE";
  query.Values[":whose"] = profile;
  query.Values[":kind"] = list == "ignored" ? IGNORES : list == "muted" ? MUTES : FOLLOWS;
  return query;
}

// Adds to the query it gets and leaves its Where alone, so the result can be narrowed by ListOf as
// well.
Query ByName(std::string letters, Query query) {
  query.Search = std::move(letters);
  query.Filter["auth_type"] = {{"not_in", json::array{GUEST, ERASED}}};
  return query;
}

}  // namespace Sandbox
