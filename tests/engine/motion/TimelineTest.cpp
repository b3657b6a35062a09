// Timelines: what their players show at which time, and what they leave behind.
#include "engine/motion/Animator.h"
#include "engine/motion/TimelinePlayer.h"
#include "engine/motion/TrackKind.h"
#include "tests/engine/scene/AuthoredTest.h"

namespace Engine {
namespace {
using testing::ElementsAre, testing::HasSubstr;

struct RenameClip : TimelineClip {
  std::string To;
  // Enter and Leave give different names, so the name tells which of the two ran last.
  void Enter(const Ref<Object>& bound) const override { ObjectOfBinding(bound)->SetName(To); }
  void Leave(const Ref<Object>& bound) const override { ObjectOfBinding(bound)->SetName("after " + To); }
};
class RenameTrack : public TrackOf<RenameClip> {};
// The base has to be listed too, or content could set "to" but not the start and length that come
// from TimelineClip.
RECORD(RenameClip, FIELD(To, "to"), BASE(TimelineClip))
TRACK_KIND(RenameTrack)

class TimelineTest : public AuthoredTest {
 protected:
  // Takes the tracks as the inside of a JSON list, so several are joined by commas. All three
  // files are written before the stage is built from them, and card and other are set for the
  // test.
  Ref<TimelinePlayer> Show(const std::string& tracks) {
    Write("Show", R"({ "Timeline": { "tracks": [)" + tracks + "] } }");
    Write("Moves",
          R"({ "Rest": {}, "Rise": { "seconds": 9, "change": { "..position": [[0, 0, 0], [0, 8, 0]] } } })");
    Write("Stage", R"({ "TimelinePlayer": { "timeline": "Show", "bindings": { "Card": "Card" } },
                        "children": { "Card": { "placement": { "position": [1, 0, 0] } }, "Other": {} } })");
    const auto stage = Clone(Content::Template("Stage"), SceneObject::Make("Parent"));
    card = stage->Child("Card");
    other = stage->Child("Other");
    return stage->Get<TimelinePlayer>();
  }
  static Vector3 At(const Ref<SceneObject>& object) { return object->GetPlacement().GetLocalPosition(); }

  // The clip lasts from second 1 to 3 and moves from 5 to 13, so 4 a second. During its first
  // second it is blended in over the place that the card has by itself, X = 1.
  static constexpr const char* MOVE = R"({ "kind": "PlacementTrack", "name": "Card", "clips": [
    { "start": 1, "length": 2, "fadeIn": 1, "from": { "position": [5, 0, 0] }, "to": { "position": [13, 0, 0] } }] })";
  Ref<SceneObject> card, other;
};

TEST_F(TimelineTest, BlendsByWeightAndHoldsAtItsEnd) {
  const auto player = Show(MOVE);
  player->Play();
  // The first frame already moves time to 0.5. At 1.5 the clip is at 5 + 0.5 * 4 = 7 with half its
  // weight, and (1 + 7) / 2 = 4. From 2 on it has full weight: 9, 11, 13.
  for (const double x : {1, 1, 4, 9, 11, 13, 13}) {
    Loop::Step(0.5);
    EXPECT_EQ(At(card).X, x) << "at " << player->GetTime();
  }
  EXPECT_TRUE(player->IsPlaying());
  EXPECT_EQ(player->GetTime(), 3);

  player->Stop();
  // Setting the time of a stopped player shows nothing by itself, not even with a frame; Apply
  // does.
  player->SetTime(2);
  Loop::Step(0.5);
  EXPECT_EQ(At(card).X, 13);
  player->Apply();
  EXPECT_EQ(At(card).X, 9);
  EXPECT_THAT(mistakes, ElementsAre());
}

TEST_F(TimelineTest, PutsBackWhatItLetsGo) {
  const auto player = Show(MOVE);
  player->SetTime(3);
  player->Apply();
  // There is one track, with index 0, so index 1 is refused and nothing changes.
  EXPECT_FALSE(player->SetBinding(1, other));
  player->SetBinding("Card", other);
  // The card goes back to its own X = 1 when the track moves to another object, which then takes
  // the clip's 13.
  player->Apply();
  EXPECT_EQ(At(card).X, 1);
  EXPECT_EQ(At(other).X, 13);

  player->GetObject()->Remove(player);
  // What a removed player had moved is back in its place by the next frame.
  Loop::Step();
  EXPECT_EQ(At(other).X, 0);
}

TEST_F(TimelineTest, ClipsActByThemselvesOrStretchAnAnimatorsState) {
  const auto player = Show(R"(
    { "kind": "RenameTrack", "name": "Card", "clips": [{ "start": 1, "length": 1, "to": "Ace" }] },
    { "kind": "AnimationStateTrack", "name": "Card", "clips": [{ "start": 0, "length": 4, "state": "Rise" }] })");
  // The state track drives an animator on the bound object, so the card needs one before the
  // player runs.
  card->Add<Animator>()->SetAnimation(Animation::Load("Moves"));
  player->Play();
  Loop::Step(1);
  EXPECT_EQ(card->GetName(), "Ace");
  // The state's 9 seconds are stretched over the clip's 4: after one second Y is 8 / 4 = 2. After
  // two it is 4, and there it stays once the player has stopped.
  EXPECT_EQ(At(card).Y, 2);
  // Time 2 is the end of the rename clip and no longer belongs to it, so Leave has run.
  Loop::Step(1);
  EXPECT_EQ(card->GetName(), "after Ace");
  player->Stop();
  Loop::Step(1);
  EXPECT_EQ(At(card).Y, 4);
}

TEST_F(TimelineTest, AnUnknownKindCostsOnlyItsTrack) {
  // The length is that of the track that is left: its clip ends at 1 + 2 = 3.
  EXPECT_EQ(Show(std::string(R"({ "kind": "Smoke" }, )") + MOVE)->GetLength(), 3);
  EXPECT_THAT(mistakes, ElementsAre(HasSubstr("'Smoke' is no kind of track")));
}
}  // namespace
}  // namespace Engine
