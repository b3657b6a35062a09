// World: the sample data, theme by theme.
#include "sandbox/World.h"

#include "sandbox/world/Theme.h"

namespace Sandbox::World {
namespace {

// The order matters: a theme builds on those above it.
const Theme* const THEMES[] = {&CHECKLISTS,
                               &SCORING,
                               &CUSTOMIZATIONS,
                               &COLLECTORS,
                               &USERS,
                               &COMMUNITY,
                               &SET_AWARDS,
                               &PACKS,
                               &TROPHIES,
                               &STORES,
                               &SHOWCASES,
                               &ARCADE,
                               &TRADING,
                               &FEEDS,
                               &CONTESTS_AND_ENTRIES,
                               &WORKSHOP,
                               &FREE_REWARDS,
                               &TIMELINE,
                               &MISSIONS_AND_TASKS,
                               &NEWS,
                               &INBOXES,
                               &CAMPAIGNS_AND_JOURNEYS,
                               &GUIDED_TOURS};

// Gathers the pictures of the themes when it is built and only reads them afterwards, which is why
// its lookups need no lock.
class Gallery : public ArtCatalogue {
 public:
  // A theme without pictures leaves AddPictures null, so the pointer is tested before the call.
  Gallery() {
    for (const Theme* theme : THEMES)
      if (theme->AddPictures) theme->AddPictures(pictures);
  }

  std::optional<FaceData> Face(const std::string& name) const override {
    auto face = pictures.Faces.find(name);
    return face == pictures.Faces.end() ? std::nullopt : std::optional(face->second);
  }

  // The key is the kind together with the name, so one name can have a different cover in each
  // kind. An unknown pair gives nothing.
  std::optional<CoverData> Cover(CoverKind kind, const std::string& name) const override {
    auto cover = pictures.Covers.find({kind, name});
    return cover == pictures.Covers.end() ? std::nullopt : std::optional(cover->second);
  }

 private:
  Pictures pictures;
};

}  // namespace

// Goes through the themes in the order of the list. The function handed over holds the loop's
// variable by reference, so it may only run before documents.Seed returns.
void Seed(Documents& documents) {
  for (const Theme* theme : THEMES)
    documents.Seed(theme->Name, theme->Version, [&] { theme->Fill(documents); });
}

const ArtCatalogue& Art() {
  // Built at the first call, not at the start of the program, so the themes defined in other
  // sources are ready by then. The language lets just one thread build it, while others that
  // arrive meanwhile wait.
  static const Gallery gallery;
  return gallery;
}

}  // namespace Sandbox::World
