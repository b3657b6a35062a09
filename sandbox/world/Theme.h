// Theme: one subject of the sample data. A new one is a file here that defines its constant, a line at the
// end of this one, and its place in World.cpp.
#pragma once
#include <map>
#include <string>
#include <utility>

#include "sandbox/Assets.h"
#include "sandbox/storage/Documents.h"

namespace Sandbox::World {

// What the asset host can draw, by the names in the documents' picture fields.
struct Pictures {
  std::map<std::string, FaceData, std::less<>> Faces;
  std::map<std::pair<CoverKind, std::string>, CoverData> Covers;
};

struct Theme {
  const char* Name;
  // Raise this whenever the documents change, so that existing files get them anew.
  int Version;
  // Rewrites what belongs to the maker, and leaves alone what belongs to users.
  void (*Fill)(Documents& documents);
  void (*AddPictures)(Pictures& pictures);
};

extern const Theme CHECKLISTS, SCORING, CUSTOMIZATIONS, COLLECTORS, USERS, COMMUNITY, SET_AWARDS, PACKS,
    TROPHIES, STORES, SHOWCASES, ARCADE, TRADING, FEEDS, CONTESTS_AND_ENTRIES, WORKSHOP, FREE_REWARDS,
    TIMELINE, MISSIONS_AND_TASKS, NEWS, INBOXES, CAMPAIGNS_AND_JOURNEYS, GUIDED_TOURS;

}  // namespace Sandbox::World
