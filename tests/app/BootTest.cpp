// The first scene, as a user meets it.
#include "app/ui/kit/CardPicture.h"
#include "engine/device/Http.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/ScrollArea.h"
#include "tests/app/AppTest.h"

using namespace Engine;
using namespace Corvid;

namespace {
class BootTest : public AppTest {
 protected:
  BootTest() { EXPECT_TRUE(Await(Launch::Open("scenes/Boot"))); }

  static Ref<CardPicture> FindCard(const std::string& card) {
    for (const Ref<SceneObject>& root : Scenes::Get("Boot")->GetRoots())
      for (const Ref<CardPicture>& picture : root->GetAllBelow<CardPicture>())
        if (picture->GetCard() == card) return picture;
    return {};
  }
  // A picture can be there before its face has arrived, so the face is asked for as well, and it
  // must be 156 wide. The tests poll this through Reach.
  static bool IsShown(const std::string& card) {
    const Ref<CardPicture> picture = FindCard(card);
    return picture && picture->GetFace() && picture->GetFace()->GetWidth() == 156;
  }
};
}  // namespace

TEST_F(BootTest, ShowsCardsWhereverOneScrolls) {
  EXPECT_TRUE(Reach([] { return IsShown("card-1") && IsShown("card-12"); }));
  EXPECT_FALSE(FindCard("card-4000"));
  // In this list {0, 0} is the far end: card-4000 gets a picture there, while card-1, now far out
  // of view, has none any more.
  Scenes::Find<ScrollArea>()->SetAt({0, 0});
  EXPECT_TRUE(Reach([] { return IsShown("card-4000"); }));
  EXPECT_FALSE(FindCard("card-1"));
}

TEST_F(BootTest, AnEmptiedPictureStaysEmpty) {
  const Ref<CardPicture> picture = FindCard("card-1");
  picture->SetCard("");  // its face is on the way
  // Card-2 is the yardstick: once its face shows and no request is open, the answer for card-1 has
  // had its chance to fill the emptied picture.
  EXPECT_TRUE(Reach([] { return IsShown("card-2"); }));
  EXPECT_TRUE(Reach([] { return Http::CountOpen() == 0; }));
  // Fifty more frames leave time for a face that is set some steps after its request has ended.
  for (int i = 0; i < 50; ++i) Step();
  EXPECT_FALSE(picture->GetFace());
}

TEST_F(BootTest, ATapOpensAPopupThatItsOwnButtonCloses) {
  const Ref<CardPicture> card = FindCard("card-5");
  Tap(card->GetObject()->Get<Rectangle>()->GetOnScreen().Center());
  EXPECT_TRUE(FindText("Card 5"));
  Tap("Back to the cards");
  EXPECT_TRUE(Reach([] { return !FindText("Card 5"); }));
}

TEST_F(BootTest, TheAppStartsAgainWithinOneProcess) {
  EXPECT_THROW(Launch(data.Path), std::runtime_error);  // one at a time
  Tap(FindCard("card-2")->GetObject()->Get<Rectangle>()->GetOnScreen().Center());
  // The tap and the loads under way must go down with the launch: both counts have to be 0 before
  // the next one is made.
  launch.reset();  // while pictures are still on their way
  EXPECT_EQ(Object::Count(), 0);
  EXPECT_EQ(TaskCore::Count(), 0);
  launch = std::make_unique<Launch>(data.Path);
  EXPECT_TRUE(Await(Launch::Open("scenes/Boot")));
  EXPECT_TRUE(Reach([] { return IsShown("card-1"); }));
}
