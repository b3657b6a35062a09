// Customizations: the avatars and titles that collectors choose from.
#include "sandbox/world/Customizations.h"

#include <fmt/format.h>

#include "sandbox/world/Editions.h"
#include "sandbox/world/Theme.h"

namespace Sandbox::World {
namespace {

struct Avatar {
  const char* Image;
  const char* Name;
  int Color;
  const char* WhileLocked = nullptr;  // how it shows, if not dimmed
};
// The place in this table settles an avatar's id and whether it is free, as the first eight are.
// The image has a name of its own: "stripes-1" belongs to "avatar-1". A new row goes to the end;
// otherwise later ids shift, and the recipe "Last Mould" would unlock a different avatar.
constexpr Avatar AVATARS[] = {
    {"stripes-1", "Stripes", 0x18A572},
    {"orbits-186", "Orbits", 0xE8549A},
    {"avatar-3", "Harbour", 0x1F6FEB},
    {"avatar-4", "Lantern", 0xF2B01E},
    {"avatar-5", "Hillside", 0x8BC34A},
    {"avatar-6", "Brickwork", 0xC54F33},
    {"avatar-7", "Evening", 0x7C4DFF},
    {"avatar-8", "Slate", 0x5B6B7C},
    {"avatar-9", "Lagoon", 0x0AA1B0},
    {"avatar-10", "Scarlet", 0xE0463B},
    {"avatar-11", "Meadow", 0x3A7D44},
    {"avatar-12", "Sherbet", 0xFF8A3D},
    {"avatar-13", "Plum", 0xC2255C},
    {"avatar-14", "Mint", 0x2EC4B6},
    {"avatar-15", "Lilac", 0x9B5DE5},
    {"avatar-16", "Blossom", 0xF78FB3},
    {"avatar-17", "Ice", 0x74D0FF},
    {"avatar-18", "Chestnut", 0x8A4B2A, "unknown"},
    {"avatar-19", "Midnight", 0x27408B, "unknown"},
    {"avatar-20", "Straw", 0xE6C35C, "hidden"},
};
constexpr const char* FIRST_TITLES[] = {"Patient", "Lucky", "Early", "Loyal", "Curious", "Generous"};
// Needs as many entries as FIRST_TITLES, since FillCustomizations walks both with one index.
constexpr const char* SECOND_TITLES[] = {"Collector", "Trader",     "Archivist",
                                         "Scout",     "Completist", "Dreamer"};

// The ids have no edition prefix, so they recur in each edition; "app" and the key given to
// Replace tell them apart. The data is serialized into a string, not nested as an object.
json::object Definition(const Edition& edition, std::string id, const char* name, const char* type,
                        bool isFree, json::object data) {
  return {{"id", std::move(id)},
          {"app", edition.Key},
          {"name", name},
          {"customization_type", type},
          {"status", "active"},
          {"acquisition", isFree ? "immediate" : "unlock"},
          {"locked_visibility", isFree ? "unknown" : "disabled"},
          {"is_default", false},
          {"data", json::serialize(data)},
          {"created_at", "2023-01-16T09:00:00Z"},
          {"modified_at", "2023-01-16T09:00:00Z"}};
}

void FillCustomizations(Documents& documents) {
  for (const Edition& edition : Editions()) {
    std::vector<json::object> definitions;
    for (int number = 0; number < int(std::size(AVATARS)); ++number) {
      const Avatar& avatar = AVATARS[number];
      definitions.push_back(Definition(edition, AvatarId(number), avatar.Name, "avatar",
                                       number < FREE_AVATARS, {{"image", avatar.Image}}));
      // Overrides the "disabled" that Definition gives to whatever isn't free: "avatar-18" becomes
      // "unknown" and "avatar-20" becomes "hidden".
      if (avatar.WhileLocked) definitions.back()["locked_visibility"] = avatar.WhileLocked;
    }
    for (int number = 0; number < int(std::size(FIRST_TITLES)); ++number) {
      definitions.push_back(Definition(edition, TitleId("first", number), FIRST_TITLES[number], "user_title1",
                                       number < FREE_TITLES, {{"title", FIRST_TITLES[number]}}));
      definitions.push_back(Definition(edition, TitleId("second", number), SECOND_TITLES[number],
                                       "user_title2", number < FREE_TITLES,
                                       {{"title", SECOND_TITLES[number]}}));
    }
    // Marks "avatar-1", the first one pushed, so the avatars must be added before the titles. No
    // title is a default.
    definitions.front()["is_default"] = true;
    documents.Replace(CUSTOMIZATION_DEFINITIONS, edition.Key, definitions);
  }
}

// Covers are keyed by image, not by id, and don't depend on the edition, so one pass over the
// table is enough.
void AddCustomizationPictures(Pictures& pictures) {
  for (const Avatar& avatar : AVATARS)
    pictures.Covers[{CoverKind::Avatar, avatar.Image}] = {.Title = avatar.Name, .Color = avatar.Color};
}

}  // namespace

std::string AvatarId(int number) {
  return fmt::format("avatar-{}", number + 1);
}

// Counts from 0 but writes from 1: "second" and 0 give "title-second-1".
std::string TitleId(std::string_view place, int number) {
  return fmt::format("title-{}-{}", place, number + 1);
}

const Theme CUSTOMIZATIONS{"customizations", 2, FillCustomizations, AddCustomizationPictures};

}  // namespace Sandbox::World
