// Holdings: how many copies of which card a profile has, and how it has marked the card. Cards are counted,
// not numbered.
//
//   holdings  profile, card, count, acquired (Unix seconds of the last copy),
//             locked, favorited, wishlisted, tradelisted, flagged
//             A card that is marked without being owned has the count 0.
//   prints    card, active (copies in all holdings), burned (copies used up)
#pragma once
#include <cstdint>
#include <string_view>

#include "sandbox/storage/Database.h"

namespace Sandbox {

struct Holding {
  int Count = 0;
  std::int64_t Acquired = 0;
  bool IsLocked = false, IsFavorited = false, IsWishlisted = false, IsTradelisted = false, IsFlagged = false;
};

// Makes the two tables if they don't exist yet.
void MakeHoldings(Database& database);
// Writes a holding as it is, without touching any sum.
void PutHolding(Database& database, std::string_view profile, std::string_view card, const Holding& holding);

}  // namespace Sandbox
