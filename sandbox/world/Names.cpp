// Names: those that the sample editions are made of. All of them are invented.
#include "sandbox/world/Names.h"

#include <iterator>
#include <string>

namespace Sandbox::World {
namespace {

// Holds the fixed tables from which the sample editions are made, and turns numbers into names of
// people. EDITIONS ties the leagues, teams, sets and stars of an edition together, and
// EditionTable hands it out as a span. FirstName and Surname take a number that must not be
// negative, and start over when their names run out. The tables are constants that last as long as
// the program, so the views and spans into them stay valid.
constexpr std::string_view TIDE_LEAGUES[] = {"Saltwater League", "Lowland League"};
// Each of these teams begins with a letter of its own, because a star names its team by that
// letter alone. The number of teams must also divide evenly among the leagues: here 16 among 2,
// which gives 8 each.
constexpr TeamEntry TIDE_TEAMS[] = {
    {"Harbour", "Gulls", 0x1F6FEB},    {"Lantern", "Quay", 0xF2B01E},
    {"Tarnside", "Lights", 0x0AA1B0},  {"Slatehaven", "Anchors", 0x5B6B7C},
    {"Cloudbank", "Otters", 0xE8549A}, {"Amberwick", "Ferry", 0xFF8A3D},
    {"Dovecote", "Pilots", 0x9B5DE5},  {"Gannetholm", "Wharf", 0xC2255C},
    {"Juniper", "Vale", 0x18A572},     {"Ridgeway", "Hares", 0xE0463B},
    {"Nettlebank", "Bells", 0x7C4DFF}, {"Orchard", "Herons", 0xC54F33},
    {"Mossbank", "Green", 0x8BC34A},   {"Brackenford", "Terns", 0x3A7D44},
    {"Fernhollow", "Stags", 0x2EC4B6}, {"Willowmere", "Larks", 0xF78FB3},
};
// The first entry is the latest set, from which the missions take their cards and the season's
// article its name. A new set at the front changes all of these at once.
constexpr SetEntry TIDE_SETS[] = {
    {"Opening Night", 216, 0x0FA3B1}, {"Long Shadows", 120, 0x7C4DFF}, {"Second Half", 180, 0xE0463B},
    {"Home Stand", 60, 0x18A572},     {"First Light", 120, 0xF2B01E},  {"Big Weekend", 100, 0xE0463B},
    {"Full House", 64, 0x5E9EFF},     {"Away Days", 120, 0x1F6FEB},    {"Night Train", 100, 0x4B3F72},
    {"Rising Tide", 64, 0x0AA1B0},    {"Cold Snap", 120, 0x74D0FF},    {"Open Water", 100, 0x2B7A9B},
    {"Harvest Home", 64, 0xD98E04},   {"Last Bell", 120, 0xC54F33},    {"Low Season", 100, 0x5B6B7C},
    {"High Season", 64, 0xFF8A3D},    {"Bright Side", 120, 0xFFD24D},  {"Back Row", 100, 0x8BC34A},
    {"Front Row", 64, 0xE8549A},      {"Side Door", 120, 0x9B5DE5},    {"The Long Way", 100, 0x3A7D44},
    {"Short Notice", 64, 0xFF6F5B},   {"Early Birds", 120, 0xF78FB3},  {"Weather Window", 100, 0x4FA3D1},
    {"Signal Fires", 64, 0xC2255C},   {"Paper Boats", 120, 0xA9B2BF},  {"Lamplighters", 100, 0xF5C84B},
    {"Old Rivals", 64, 0x7A2E2E},     {"New Faces", 120, 0x2EC4B6},    {"Common Ground", 100, 0x7B8F3A},
    {"Extra Time", 68, 0x1F6FEB},     {"Clean Sheet", 120, 0xCBD5E1},  {"Deep End", 100, 0x1B4F72},
    {"Far Corner", 68, 0xCB8DFF},     {"Spring Thaw", 120, 0x3FCF8E},  {"Summer School", 100, 0xFFB347},
    {"Autumn Colours", 68, 0xB5541C}, {"Winter Break", 120, 0x9FC5E8}, {"River Run", 100, 0x0F766E},
    {"Market Day", 68, 0xE8935A},
};
// The images are also the keys by which SETTLED in Marlow.cpp finds its cards, so one that is
// listed there can't be renamed or removed here alone. Values are given by position: "lisle-205"
// writes three zeros, which leave boost and points to the lot, just to reach its set, 2. "quill-3"
// is the one star with settled points, 276 in all and 12.23 a game.
constexpr StarEntry TIDE_STARS[] = {
    {"marrin-4", "Ilo", "Marrin", 'H', 0, 2, 7, 1.5},
    {"adare-17", "Petra", "Adare", 'R', 7, 0, 23},
    {"voss-20", "Nadia", "Voss", 'L', 5, 6, 10, 2.2},
    {"brandt-37", "Tomas", "Brandt", 'J', 8, 0, 88},
    {"castell-5", "Ines", "Castell", 'N', 2, 4, 4, 1.8},
    {"okoro-8984", "Zuri", "Okoro", 'C', 9, 0, 31},
    {"lindqvist-71", "Maren", "Lindqvist", 'T', 3, 3, 19, 1.6},
    {"pryce-4", "Dov", "Pryce", 'O', 1, 1, 52, 1.2},
    {"temple-23", "Orrin", "Temple", 'S', 6, 0, 1, 1.4},
    {"rowan-31", "Silke", "Rowan", 'M', 4, 2, 66},
    {"ueda-16", "Sorai", "Ueda", 'R', 1, 5, 3, 2.0},
    {"falk-57", "Jorun", "Falk", 'H', 5, 0, 114, 1.1},
    {"quill-3", "Bea", "Quill", 'J', 3, 7, 27, 1.75, 276, 12.23},
    {"sorel-17", "Lucan", "Sorel", 'C', 6, 1, 9, 1.3},
    {"hale-23", "Wynn", "Hale", 'T', 5, 0, 140, 1.2},
    {"lomax-9", "Odile", "Lomax", 'N', 8, 3, 61},
    {"penn-1", "Isaura", "Penn", 'S', 0, 6, 18},
    {"ash-2", "Teodor", "Ash", 'O', 4, 0, 205},
    {"okafor-496", "Tamsin", "Okafor", 'L', 9, 1, 45},
    {"winslow-27", "Thea", "Winslow", 'T', 7, 7, 12},
    {"bright-14", "Marisol", "Bright", 'H', 2, 5, 33},
    {"crane-7", "Anselm", "Crane", 'C', 0, 4, 8},
    {"abara-86", "Yewa", "Abara", 'R', 3, 2, 172},
    {"lisle-205", "Corin", "Lisle", 'M', 9, 0, 77, 0, 0, 0, 2},
};

constexpr std::string_view SUMMIT_LEAGUES[] = {"Snowline Union"};
constexpr TeamEntry SUMMIT_TEAMS[] = {
    {"Frostholm", "Lanterns", 0x74D0FF}, {"Cairnbury", "Goats", 0xC54F33},  {"Larchwood", "Owls", 0x3A7D44},
    {"Glimmerfell", "Sleds", 0xE8549A},  {"Icicle", "Yard", 0x5E9EFF},      {"Embergate", "Stoves", 0xFF8A3D},
    {"Windlass", "Pass", 0x7C4DFF},      {"Snowberry", "Hollow", 0xC2255C},
};
constexpr SetEntry SUMMIT_SETS[] = {
    {"First Tracks", 100, 0x5E9EFF},
    {"Thin Air", 100, 0xCB8DFF},
    {"Base Camp", 100, 0xFF8A3D},
    {"Clear Skies", 100, 0x2EC4B6},
};

// The second edition has no stars, so nothing in it is settled by hand, and it turns off both
// contests and the wheel. The missions and the news choose their entries and words by these two
// switches.
constexpr EditionEntry EDITIONS[] = {
    {"tide", "", TIDE_LEAGUES, TIDE_TEAMS, TIDE_SETS, TIDE_STARS, 19},
    {"summit", "summit-", SUMMIT_LEAGUES, SUMMIT_TEAMS, SUMMIT_SETS, {}, 15, false, false},
};

constexpr std::string_view FIRST_NAMES[] = {
    "Aldo",   "Amina", "Anouk", "Arvo",   "Basil",  "Birgit", "Caro",   "Cosmo",  "Dagny",   "Dario",
    "Edda",   "Elio",  "Esme",  "Fabian", "Fenna",  "Flora",  "Gideon", "Greta",  "Hamid",   "Hedda",
    "Idris",  "Imani", "Ivo",   "Jonas",  "Juna",   "Kaja",   "Kofi",   "Lale",   "Leander", "Linnea",
    "Lorenz", "Mads",  "Malin", "Mateo",  "Mika",   "Nuria",  "Oskar",  "Paloma", "Pilar",   "Quentin",
    "Rafi",   "Romy",  "Runa",  "Samir",  "Selma",  "Signe",  "Tariq",  "Tilda",  "Timo",    "Ulla",
    "Vera",   "Viggo", "Wanda", "Xenia",  "Yannis", "Yara",   "Zadie",  "Zeno",   "Zofia",   "Zora",
};
constexpr std::string_view SURNAME_STARTS[] = {"Al",   "Bren", "Cor",  "Dun", "El",  "Far", "Gren", "Has",
                                               "Ing",  "Jor",  "Kel",  "Lor", "Mer", "Nor", "Os",   "Pel",
                                               "Quin", "Ros",  "Stan", "Tor", "Ul",  "Ven", "Wen",  "Yar"};
constexpr std::string_view SURNAME_ENDS[] = {"bry",  "mere",  "wick", "holt", "moor", "dell",
                                             "stow", "croft", "vik",  "lund", "gard", "brook"};
constexpr int SURNAMES = std::size(SURNAME_STARTS) * std::size(SURNAME_ENDS);

}  // namespace

std::span<const EditionEntry> EditionTable() {
  return EDITIONS;
}

std::string_view FirstName(int number) {
  // There are 60 first names, so number 60 gets "Aldo" again, as number 0 does.
  return FIRST_NAMES[number % std::size(FIRST_NAMES)];
}

std::string Surname(int number) {
  // 101 and 288 have no common factor, so the numbers 0 to 287 reach every place once, and 288
  // starts over. Number 1 gives place 101: start 101 % 24 = 5 and end 101 / 24 = 4, thus
  // "Farmoor". Number 2 gives place 202, thus "Kelvik". With a factor that shares a divisor with
  // 288, names would repeat sooner.
  const int place = number * 101 % SURNAMES;  // neighbours in a team don't sound alike
  std::string name(SURNAME_STARTS[place % std::size(SURNAME_STARTS)]);
  return name.append(SURNAME_ENDS[place / std::size(SURNAME_STARTS)]);
}

}  // namespace Sandbox::World
