// Fronts that move: who may see a film, how it is steered and heard, and what a tilt does to layers and
// prints.
#include "app/collectibles/cards/CollectibleFactory.h"
#include "app/collectibles/cards/views/TiltedFronts.h"
#include "app/collectibles/media/VideoPanel.h"
#include "app/collectibles/media/VideoPanelControls.h"
#include "app/ui/input/GyroscopeManager.h"
#include "engine/device/Recording.h"
#include "engine/device/SoundSource.h"
#include "engine/device/VideoPlayer.h"
#include "engine/ui/Capture.h"
#include "engine/ui/Group.h"
#include "engine/ui/controls/Slider.h"
#include "tests/app/collectibles/CardStage.h"

namespace Corvid {
namespace {
// Puts one card at a time on a simulated screen and checks its film, controls and layers as time
// passes and input arrives. Show returns the previous card to the factory, builds a new one with
// the wanted front and waits for its loading; the tests then look up parts by name, so Find and
// Shows need a card on stage. Pass and Reach move time on, and the destructor gives the last card
// back before the base class is torn down.
class MovingFrontTest : public CardStage {
 protected:
  ~MovingFrontTest() override { GiveBack(); }

  CardLoadResult Show(int front, bool isOwned = true, std::string video = "") {
    GiveBack();
    const auto model = Card("card-4", [&](Record& record) {
      record.PrimaryTemplateId = "front-" + std::to_string(front);
      record.MyOwnedCount = isOwned;
      // An empty name leaves the record's own film in place.
      if (!video.empty()) record.Video = video;
    });
    // The card is stored before its loading is awaited, so a front that fails to load can still be
    // examined and given back.
    card = CollectibleFactory::Instance()->Create(model, CollectibleCreationData::Normal(), screen);
    return Await(card->GetLoadingTask());
  }
  void GiveBack() {
    // The field is emptied before Destroy runs, which makes a second call do nothing.
    if (card) CollectibleFactory::Instance()->Destroy(std::exchange(card, nullptr));
  }
  template <class T>
  Ref<T> Find(std::string_view name) const {
    // Hidden objects are searched too, since tests also ask about parts that are not showing.
    return card->GetObject()->Named(name)->GetBelow<T>(Inactive::Too);
  }
  bool Shows(std::string_view name) const { return card->GetObject()->Named(name)->IsActiveInTree(); }

  Ref<CollectibleController> card;
};

TEST_F(MovingFrontTest, AFilmPlaysByItselfForWhoMaySeeItAndIsHeardWhileTheCardIsActive) {
  Show(53, false);
  EXPECT_FALSE(Shows("Screen"));
  EXPECT_FALSE(Find<VideoPlayer>("Screen")->IsPrepared());

  ASSERT_TRUE(Show(205, false).Success);
  // Held apart from the card, because Find no longer works once the card has been given back.
  const Ref<VideoPlayer> player = Find<VideoPlayer>("Screen");
  EXPECT_TRUE(Reach([&] { return player->GetFrame() > 0; }));
  EXPECT_TRUE(player->Sound->IsMute());
  Await(card->ExecuteAction(CollectibleAction::ACTIVATE));
  EXPECT_FALSE(player->Sound->IsMute());

  screen.Show(false);
  const double time = player->GetTime();
  Pass(1);
  screen.Show(true);
  EXPECT_TRUE(player->IsPlaying());
  // Hiding the screen pauses the film: the second that passes must not count, so the times are
  // equal exactly.
  EXPECT_EQ(player->GetTime(), time);

  GiveBack();
  EXPECT_FALSE(player->IsPrepared());
}

TEST_F(MovingFrontTest, TheUserStartsAFilmWhichStepsForwardUntilItEnds) {
  ASSERT_TRUE(Show(203).Success);
  const auto scale = [this] { return card->GetObject()->Named("Face")->GetPlacement().GetLocalScale().X; };
  // Exact comparison works here because 0.921875 is 59/64, which a binary fraction holds without
  // rounding.
  EXPECT_EQ(scale(), 0.921875);
  Tap(card->GetObject()->Named("Play"));
  EXPECT_TRUE(Reach([&] { return scale() == 1; }));
  EXPECT_FALSE(Shows("Play"));

  Pass(3.5);
  EXPECT_TRUE(Find<VideoPanel>("Screen")->IsCompleted());
  EXPECT_TRUE(Shows("Replay"));
  EXPECT_EQ(scale(), 0.921875);
}

TEST_F(MovingFrontTest, AFilmThatLoopsBeginsAgainInPlaceOfCompleting) {
  ASSERT_TRUE(Show(203).Success);
  const Ref<VideoPanel> panel = Find<VideoPanel>("Screen");
  panel->SetLoopPlayback(true);
  panel->Play();
  EXPECT_TRUE(Reach([&] { return panel->GetClockProgress() > 0.8; }));
  // Refreshing close to the end must not keep the film from starting over.
  panel->RefreshScreen();
  EXPECT_TRUE(Reach([&] { return panel->GetClockTime() < 1; }));
  EXPECT_TRUE(panel->IsPlaying());
}

TEST_F(MovingFrontTest, TheControlsStayAndTheKnobKeepsToTheFingerWhileItScrubs) {
  ASSERT_TRUE(Show(203).Success);
  // Looping keeps the film from completing during the long waits below.
  Find<VideoPanel>("Screen")->SetLoopPlayback(true);
  Find<VideoPanel>("Screen")->Play();
  card->GetObject()->GetBelow<VideoPanelControls>()->ShowControlPanel();
  const Box bar = Find<Rectangle>("Bar")->GetOnScreen();
  // The finger goes from a quarter of the bar's width left of the centre to the centre, so the
  // value should end at 0.5.
  Pointer::Drag(bar.Center() - Vector2{bar.Width / 4, 0}, bar.Center(), 0.1, 1);
  Pass(4);  // in long frames: the finger still rests
  EXPECT_TRUE(Shows("Bar"));
  EXPECT_NEAR(Find<Slider>("Bar")->GetValue(), 0.5, 0.02);
  EXPECT_NEAR(Find<Slider>("Progress")->GetHandleSize(), Find<VideoPanel>("Screen")->GetProgress(), 0.05);
  // The controls may hide after the finger has lifted, so the idle time is counted from there.
  Reach([] { return !Pointer::IsPlaying(); });
  Pass(3);
  EXPECT_FALSE(Shows("Bar"));
}

TEST_F(MovingFrontTest, AFilmThatIsMissingLeavesTheStillPictureAndAWayToTryAgain) {
  AllowErrors();
  EXPECT_FALSE(Show(203, true, "no-such-film").Success);
  EXPECT_TRUE(Shows("Still") && Shows("Unloaded") && Shows("Play"));
  Find<VideoPanel>("Screen")->Play();
  // Play after a failed load starts loading again.
  EXPECT_EQ(Find<VideoPanel>("Screen")->GetLoadingStatus(), VideoPanel::LoadStatus::LOADING);
}

TEST_F(MovingFrontTest, ATiltMovesTheLayersAndFadesThePrintOfOwnedCardsAlone) {
  const auto sensor = std::make_shared<RecordingSensor>();
  sensor->Now = {.Gravity = {0, -1, 0}, .RotationRate = {0, 1, 0}};
  // The sensor is put in place before the manager starts; later changes to its Now field steer the
  // tilt.
  Tilt::Use(sensor);
  Await(GyroscopeManager::Instance()->StartupAsync());
  GyroscopeManager::Instance()->EnableGyro(true);

  Show(5, false);
  EXPECT_TRUE(Shows("Still"));
  EXPECT_FALSE(Shows("Motif"));

  Show(5);
  Pass(0.2);
  // The last part is chosen so that the quaternion has length 1.
  sensor->Now.Attitude = {0, 0.15, 0, std::sqrt(1 - 0.15 * 0.15)};
  Pass(0.2);
  EXPECT_FALSE(Shows("Still"));
  // The layer moves against the tilt: -0.15 * 120 / 2 = -9.
  EXPECT_NEAR(Find<Rectangle>("Motif")->GetPosition().X, -0.15 * 120 / 2, 1e-6);

  // The tilt of 0.15 still holds, and it brings the left print halfway in while the right one
  // stays away.
  Show(35);
  Pass(1);
  EXPECT_NEAR(Find<Group>("Left")->GetOpacity(), 0.5, 1e-3);
  EXPECT_EQ(Find<Group>("Right")->GetOpacity(), 0);

  const Bitmap halfway = Capture();
  sensor->Now.Attitude = Quaternion::Around({0, 1, 0}, 40);
  Pass(0.2);
  Find<Group>("Centre").Show(false);
  // With the centre hidden, this shows the side print by itself. Equal reds near the left edge
  // mean that the print at opacity 0.5 already covers the centre there, instead of blending with
  // it everywhere.
  const Bitmap sideAlone = Capture();
  for (int y = 400; y < 1100; y += 50)
    EXPECT_NEAR(halfway.At(80, y).R, sideAlone.At(80, y).R, 0.02)
        << "where it has come, nothing shows through";
}

TEST(Parallax, AnOffsetIsHeldWithinItsRangeOrWrapsAtTwiceThat) {
  // With a range of 1, a loop takes the remainder by 2 and keeps the sign: 2.5 gives 0.5 and -2.5
  // gives -0.5, while 1.5 stays although it exceeds the range.
  for (const auto& [offset, loop, expected] :
       {std::tuple{2.5, false, 1.}, {-2.5, false, -1.}, {2.5, true, .5}, {1.5, true, 1.5}, {-2.5, true, -.5}})
    EXPECT_EQ(ParallaxUICollectibleView::GetOffset(offset, 1, loop), expected) << offset;
}
}  // namespace
}  // namespace Corvid
