// ShowcasesTest: the signed-in user among the curated collections, and what they see and do there.
#pragma once
#include <gmock/gmock.h>

#include "app/profile/ProfileManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/social/curated/CuratedCollectionsService.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/choosers/InputFieldPopup.h"
#include "engine/scene/Scenes.h"
#include "tests/app/AppTest.h"
#include "tests/app/RequestLog.h"

namespace Corvid {
class ShowcasesTest : public AppTest {
 protected:
  using Screens = LayoutDefinitions;
  using Details = std::shared_ptr<ICollectionDetailedInfo>;

  void SetUp() override { StartSignedIn(); }

  static void OpenList(Screens::CuratedCollectionsType type) {
    Open(Screens::GetCuratedCollectionsScreen(type));
  }
  static void OpenCollection(
      const std::string& id, const std::string& owner = "profile-1",
      Screens::CuratedCollectionScreenInitMode mode = Screens::CuratedCollectionScreenInitMode::VIEW) {
    Open(Screens::GetUserCuratedCollectionScreen(owner, id, mode));
  }
  // As the server has it; null when it has none.
  static Details Stored(const std::string& id) {
    const auto found = Await(CuratedCollectionsService::Instance()->GetCollectionsDetailedInfo({id}));
    return found.Value.empty() ? nullptr : found.Value.front();
  }
};
}  // namespace Corvid
