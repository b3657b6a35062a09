// The panel of requirements: what each record shows, and what is left when something doesn't come.
#include <gmock/gmock.h>

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/cards/CollectibleController.h"
#include "app/collectibles/counts/CollectibleCountItem.h"
#include "app/collectibles/counts/CollectibleCountPanel.h"
#include "app/collectibles/counts/CountPanelRecords.h"
#include "app/rewards/trophies/TrophyController.h"
#include "engine/scene/Content.h"
#include "engine/ui/Canvas.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
// Fills a panel of requirements from records of cards, products and trophies, then checks the
// counts it writes and the views below it. Need builds one record, Fill hands a set of them to the
// panel and returns the task without waiting, and Count searches everything beneath the panel's
// object. The constructor signs in before it clones the panel, and gtest builds the fixture anew
// for each test, so no panel is carried over.
template <class T>
std::shared_ptr<T> Need(const std::string& id, int needs, int has = -1) {
  auto record = std::make_shared<T>();
  record->ItemId = id;
  // Left at -1, the record doesn't say how many the user has: card-7 still shows 3 / 5 and
  // card-gone 0 / 8.
  record->CurrentCount = has;
  record->TotalCount = needs;
  return record;
}

class CountPanelTest : public AppTest {
 protected:
  CountPanelTest() {
    StartSignedIn();
    const Ref<SceneObject> screen = SceneObject::Make("Screen");
    screen->Add<Canvas>()->SetOrder(1000);
    panel = Clone(Content::Template("counts/Panel"), screen)->Get<CollectibleCountPanel>();
  }
  Task<> Fill(const CollectibleCountPanel::Records& records) const {
    return panel->InitAsync(records, true, CollectibleManager::DefaultCacheTag);
  }
  template <class T>
  int Count() const {
    return int(panel->GetObject()->GetAllBelow<T>().size());
  }

  Ref<CollectibleCountPanel> panel;
};

TEST_F(CountPanelTest, WhatDoesntComeLeavesItsCount) {
  AllowErrors();
  // Requests for products fail, yet product-1 must show 1 / 2, since both numbers stand in its
  // record.
  Fault("store://products/*", "status 500");
  const auto card = Need<CollectibleCountPanelData>("card-7", 5);
  Await(Fill({card, Need<ProductCountPanelData>("product-1", 2, 1),
              Need<TrophyCountPanelData>("trophy-3", 1, 0), Need<TrophyCountPanelData>("trophy-3", 9, 3),
              Need<CollectibleCountPanelData>("card-gone", 8)}));
  for (const char* count : {"3 / 5", "1 / 2", "0 / 1", "3 / 9", "0 / 8"})
    EXPECT_TRUE(FindText(count)) << count;
  // Of the two card records only card-7 gets its card; card-gone is left with its count.
  EXPECT_EQ(Count<CollectibleController>(), 1);
  EXPECT_EQ(Count<TrophyController>(), 2) << "both records of one trophy are filled";
}

TEST_F(CountPanelTest, ARecordThatIsListedAgainIsShownAgain) {
  const auto card = Need<CollectibleCountPanelData>("card-7", 5);
  const auto trophy = Need<TrophyCountPanelData>("trophy-3", 1, 0);
  // Not awaited, so the next Fill begins before anything has waited for this one.
  const Task<> overtaken = Fill({card});
  Await(Fill({card, trophy}));
  Await(Fill({trophy, card}));
  Step();
  // The three fills name five records in all, but only the two of the last may remain.
  EXPECT_EQ(Count<CollectibleCountItem>(), 2);
  EXPECT_EQ(Count<TrophyController>(), 1);
  panel->Clear();
  Step();
  EXPECT_EQ(Count<CollectibleCountItem>(), 0);
  panel->GetObject()->Destroy();
  Step();
  // Looked for after the Step that follows Destroy, so that complaints from the teardown are in
  // the log too.
  EXPECT_EQ(CountLogged("Destroyed before running Cleanup"), 0);
}
}  // namespace
}  // namespace Corvid
