// CollectionStage: the signed-in app, and what a user does with a collection and sees of it.
#pragma once
#include <gmock/gmock.h>

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/cards/CollectibleController.h"
#include "app/collectibles/collection/CollectionController.h"
#include "app/collectibles/collection/UserCollectionInitializationData.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/lists/scroll/AutoScrollView.h"
#include "app/ui/lists/scroll/SnapScrollView.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/ui/Canvas.h"
#include "tests/app/AppTest.h"

namespace Corvid {
// Signs in before each test, then works the collection screen by touch and typing and reads back
// what its grid holds. The collection field has to be filled first, by Open or by a derived
// fixture's own SetUp, because searching, Grid and PageKey all go through it. Drag, Search and
// Open end in Settle, so the reads after them meet a screen at rest. Cards and IsInSight look up
// the current page's grid afresh on each call.
class CollectionStage : public AppTest {
 protected:
  using ShownCards = std::map<int, Ref<CollectibleController>>;  // by index; absent in a cell that waits

  void SetUp() override { StartSignedIn(); }

  void Open(const std::string& profileId = {}) {
    Navigator::Open(LayoutDefinitions::GetUserCollectionScreen(
        UserCollectionInitializationData{profileId}, 0,
        profileId.empty() ? ProfileViewModel()
                          : Await(ProfileManager::Instance()->GetProfileWithId(profileId))));
    Settle();
    collection = FindText("Name, team or set")->GetObject()->GetAbove<CollectionController>();
  }
  // From the middle of the screen, so far in units.
  static void Drag(Vector2 by, double seconds, double rest = 0) {
    // The distance comes in units but the pointer moves in pixels, so it is scaled by pixels per
    // unit of width. Half the path lies before the chosen point and half after it.
    const Vector2 pixels = Screen::GetPixels(), from{pixels.X / 2, pixels.Y * 0.4};
    const Vector2 way = by * (pixels.X / Screen::GetUnits().X);
    Pointer::Drag(from - way / 2, from + way / 2, seconds, rest);
    Reach([] { return !Pointer::IsPlaying(); });
    Settle();
  }
  static void Swipe(int way) { Drag({-360. * way, 0}, 0.1); }
  void Search(const std::string& text) const {
    if (const auto clear = collection->GetObject()->Child("Find/Search/Clear"); clear->IsActive()) Tap(clear);
    Settle();
    Tap("@Find/Search");
    Type(text + "\n");
    Settle();
  }

  // Of the page in sight.
  Ref<AutoScrollView> Grid() const {
    const auto carousel = collection->GetObject()->GetBelow<SnapScrollView>();
    // A carousel without pages has no current cell to ask, hence the null, which Cards turns into
    // an empty map.
    return carousel->GetItemCount() > 0 ? carousel->GetCurrentCell()->Find<AutoScrollView>() : nullptr;
  }
  ShownCards Cards() const {
    ShownCards cards;
    if (!Grid()) return cards;
    for (const Ref<AutoScrollCell>& cell : Grid()->GetObject()->GetAllBelow<AutoScrollCell>())
      cards[cell->GetIndex().value()] = cell->GetObject()->GetBelow<CollectibleController>();
    return cards;
  }
  bool IsInSight(int index) const {
    const ShownCards cards = Cards();
    // An index can lack a cell, or have one whose card hasn't come, so both are checked.
    if (!cards.contains(index) || !cards.at(index)) return false;
    const Box card = Rectangle::Of(*cards.at(index)->GetObject())->GetOnScreen();
    const Box grid = Rectangle::Of(*Grid()->GetObject())->GetOnScreen();
    // Only the height counts, and the card must fit wholly; touching an edge is still in sight.
    return card.Y >= grid.Y && card.Y + card.Height <= grid.Y + grid.Height;
  }
  std::string PageKey() const { return collection->GetCurrentCategoryFilterKey().value_or("none"); }

  Ref<CollectionController> collection;
};
}  // namespace Corvid
