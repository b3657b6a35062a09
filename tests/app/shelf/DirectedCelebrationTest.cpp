// The celebrations that go by timelines, each in its sample scene.
#include "app/collectibles/models/CollectibleModel.h"
#include "app/launch/Sight.h"
#include "app/rewards/celebration/ContainerRedemptionSequenceData.h"
#include "app/samples/SampleRewards.h"
#include "app/shelf/celebration/ContainerCelebrationSequence.h"
#include "engine/scene/Scenes.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
// Plays sample celebration scenes in a signed-in app, taps through them and checks the texts on
// screen between the taps. One test walks six scenes from a table and another taps faster than an
// appearance can run. The last loads no scene and asks the celebration's data which effects a card
// gets.
class DirectedCelebrationTest : public AppTest {
 protected:
  static void TapAnywhere() { Tap(Screen::GetPixels() / 8); }
};
}  // namespace

TEST_F(DirectedCelebrationTest, EachPlaysItsThingsInOrderAndEndsAtTheLastTap) {
  // What is seen before each tap. Each has come to its end by then; none for a card.
  const std::pair<std::string, std::vector<std::string>> scenes[] = {
      {"Theme", {"3"}},       {"Currency", {"250", "12"}},    {"Avatars", {"Lagoon", "Scarlet"}},
      {"Trophies", {"", ""}}, {"Summary", {"Wave 1 - Gold"}}, {"Packs", {"", "", ""}}};
  StartSignedIn();
  for (const auto& [name, seen] : scenes) {
    SCOPED_TRACE(name);
    Await(Scenes::Load("samples/Directed" + name));
    for (const std::string& shown : seen) {
      if (name == "Currency")
        Pass(1.8);
      else
        Settle();
      // An empty string stands for a card, which has no text to look for, so there the number of
      // taps is what counts: Packs has three empty strings and must take three taps before it
      // ends.
      EXPECT_TRUE(shown.empty() || FindText(shown)) << shown;
      EXPECT_FALSE(FindText("It has ended."));
      TapAnywhere();
    }
    Pass(1);
    EXPECT_TRUE(FindText("It has ended."));
    // Without this, the closing words of one scene could still be found while the next one plays,
    // where they must not show yet.
    Await(Scenes::Unload("samples/Directed" + name));
  }
}

TEST_F(DirectedCelebrationTest, ATapCompletesAnAppearanceTheNextClosesAndAThirdCutsThatShort) {
  StartSignedIn();
  Await(Scenes::Load("samples/DirectedAvatars"));
  ASSERT_TRUE(Reach([] { return bool(FindText("Lagoon")); }));
  TapAnywhere();
  TapAnywhere();
  EXPECT_TRUE(FindText("Lagoon"));
  TapAnywhere();
  EXPECT_TRUE(FindText("Scarlet"));
}

TEST_F(DirectedCelebrationTest, OnlyTheFirstCopyOfACardThatWasNotOwnedIsNew) {
  StartSignedIn();
  const auto sample = Await(SampleRewards::Fetch({{{{"card-1"}}}})).CollectibleContainers[0]->Collectibles[0];
  // The count is set on a copy, which leaves the sample's own record as it was.
  auto record = std::make_shared<UnopenableCollectibleDefinitionDTO>(sample->GetDto());
  // Two copies owned with two in the packs means none was owned before. The copy in pack 0 is
  // therefore new, and the one in pack 1 is not.
  record->OwnedCount = 2;
  const auto pack = std::make_shared<ContainerRedemptionSequenceData>(
      std::make_shared<CollectibleModel>(record, ""), "pack");
  const ContainerCelebrationData packs({pack, pack}, "");
  EXPECT_TRUE(packs.GetFxKeys(0, 0).contains("StatusFX"));
  EXPECT_FALSE(packs.GetFxKeys(1, 0).contains("StatusFX"));
}
}  // namespace Corvid
