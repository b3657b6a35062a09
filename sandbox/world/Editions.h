// Editions: the plan of everything that is collected. Made once, from fixed lots: an id always stands for the
// same card, whatever is added elsewhere.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/text/DateTime.h"

namespace Sandbox::World {

struct League {
  std::string Id, Name, ShortName;
};

struct Team {
  std::string Id, Location, Nickname;
  int Color;  // 0xRRGGBB
  int League;
  std::string Name() const { return Location + " " + Nickname; }
};

struct Player {
  std::string Id;  // also the key by which games name the player
  std::string FirstName, Surname;
  int Team;
  int Position;  // in POSITIONS
  int Points;    // this season
  double PointsAGame;
};

struct Card {
  std::string Id;
  std::string Image;  // names its pictures and draws the lots of its face
  int Number;         // in the checklist of its set
  int Set, Variant, Parallel, Player;
  double Boost;
};

struct Wave {
  std::string Id, Name;
  bool IsReleased;
};

struct Variant {
  std::string Id;
  int Wave, Parallel;
  std::vector<int> Cards;
};

struct Set {
  std::string Id, Name;
  int Color;
  int Year, Series, Size;
  Engine::DateTime Released;
  std::vector<Wave> Waves;
  std::vector<Variant> Variants;
};

// Members that are numbers are places in these lists. A card's variant is one of its set.
struct Edition {
  std::string Key;     // as requests and tokens name it
  std::string Prefix;  // of its ids
  std::vector<League> Leagues;
  std::vector<Team> Teams;
  std::vector<Player> Players;
  std::vector<Set> Sets;
  std::vector<Card> Cards;
  // What the app that belongs to it has. In the launcher each edition has both, so nothing names what is
  // there in place of the wheel: texts speak of tickets.
  bool HasContests = true, HasWheel = true;
};

// May be called from any thread.
const std::vector<Edition>& Editions();
const Edition& EditionOf(std::string_view key);

// The position that a player has in the game. Lineups ask for a position or for its whole group.
struct Position {
  const char* Id;
  const char* Name;
  const char* Abbreviation;
};
inline constexpr Position POSITIONS[] = {
    {"8a1653c4-de6f-48b4-9717-67236642d5fc", "Left guard", "LG"},
    {"572bde77-5711-4c86-8d18-b5690cbb84e5", "Right guard", "RG"},
    {"ddd20cca-473a-4d4a-8182-f13434eb5e4d", "Left wing", "LW"},
    {"373634e7-2f1d-4e57-b26f-8b063f263cbf", "Right wing", "RW"},
    {"a1b21f48-0f5b-4188-ba5a-111afb2d5504", "High wing", "HW"},
    {"77b698c2-6926-414d-90d0-736daaf61491", "Fore centre", "FC"},
    {"4d7837dd-e3b0-4ac3-b5a3-ebd9f6550141", "Deep centre", "DC"},
    {"8aeb0c2f-6d18-4291-9dbf-5e24d64af43f", "Near rover", "NR"},
    {"73036c80-cdf9-4dd8-b8d7-24912854bbcb", "Mid rover", "MR"},
    {"c406927e-ceaf-4e50-81de-f001f5c6e28d", "Far rover", "FR"},
};
inline constexpr Position POSITION_GROUPS[] = {
    {"cd935d99-98e0-4dfa-8b0a-6cbc5b8dd2e9", "Guard", "Guard"},
    {"5d57d270-499c-488b-87d4-a09fa8ad9fba", "Wing", "Wing"},
    {"309da218-1c79-4a7b-8fcd-b0e9ad1b90d0", "Centre", "Centre"},
    {"d55a9159-1994-401d-9578-254eb58b9b7c", "Rover", "Rover"},
};

// What the rarity of a parallel comes to, in the order of PARALLELS.
struct Rarity {
  const char* Id;
  const char* Abbreviation;
  int Share;       // of 216 cards in a checklist
  int CopiesMade;  // of a card that everybody collects
  int CopyValue;   // what a copy adds to the score of a collection
  double BoostFrom;
};
inline constexpr Rarity RARITIES[] = {
    {"parallel-1", "CR", 60, 400, 5, 1.0},  {"parallel-2", "CP", 48, 350, 8, 1.1},
    {"parallel-3", "JD", 40, 300, 12, 1.2}, {"parallel-4", "CB", 28, 250, 20, 1.35},
    {"parallel-5", "OR", 18, 210, 35, 1.5}, {"parallel-6", "EM", 12, 180, 60, 1.7},
    {"parallel-7", "GD", 8, 150, 100, 1.9}, {"parallel-8", "PR", 2, 25, 250, 1.6},
};

}  // namespace Sandbox::World
