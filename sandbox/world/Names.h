// Names: those that the sample editions are made of. All of them are invented.
#pragma once
#include <span>
#include <string_view>

namespace Sandbox::World {

struct TeamEntry {
  const char* Location;
  const char* Nickname;
  int Color;
};

struct SetEntry {
  const char* Name;
  int Size;
  int Color;
};

// A card that is settled by hand. The others of its set are drawn by lot around it.
struct StarEntry {
  const char* Image;
  const char* FirstName;
  const char* Surname;
  char Team;  // the first letter of its name
  int Position;
  int Parallel;
  int Number;
  double Boost = 0;  // 0: by lot, as for the next two
  int Points = 0;
  double PointsAGame = 0;
  int Set = 0;
};

struct EditionEntry {
  const char* Key;
  const char* Prefix;
  std::span<const std::string_view> Leagues;  // each with as many teams as the others
  std::span<const TeamEntry> Teams;
  std::span<const SetEntry> Sets;  // newest first
  std::span<const StarEntry> Stars;
  int PlayersATeam;
  bool HasContests = true, HasWheel = true;
};

std::span<const EditionEntry> EditionTable();
std::string_view FirstName(int number);
std::string Surname(int number);  // different ones for the first 288 numbers

}  // namespace Sandbox::World
