// Relations: who follows, ignores or has muted whom, and who likes what.
//
//   relations  profile, kind, target
#pragma once
#include "sandbox/Call.h"

namespace Sandbox {

inline constexpr std::string_view FOLLOWS = "follow", IGNORES = "ignore", MUTES = "mute", LIKES = "like";

class Relations {
 public:
  explicit Relations(Documents& documents) : database(documents.Tables()) {}
  // Makes the table if it doesn't exist yet.
  void MakeTable();

  bool Has(std::string_view profile, std::string_view kind, std::string_view target) const;
  // Changes a relation. False when it was so already.
  bool Set(std::string_view profile, std::string_view kind, std::string_view target, bool isSo);
  // What every "social_data" begins with: the profile's id, and how many it follows and is followed by.
  json::object Totals(std::string_view profile) const;

 private:
  Database& database;
};

// Narrows a query of PROFILES to a profile's "following", "followers", "ignored" or "muted". Only the profile
// itself can read the last two: for everybody else they are empty.
Query ListOf(const Call& call, std::string_view profile, std::string_view list, Query query = {});
// Narrows a query to profiles whose name holds these letters.
// Guests and erased accounts show no name, and so aren't found.
Query ByName(std::string letters, Query query);

}  // namespace Sandbox
