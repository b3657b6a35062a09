// Animators: what a user sees of their states, frame by frame, and what those who wait hear.
#include "engine/base/math/Color.h"
#include "engine/base/math/Vector.h"
#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/Rectangle.h"
#include "tests/engine/scene/AuthoredTest.h"

namespace Engine {
namespace {
using testing::ElementsAre, testing::HasSubstr;

// Has a member for each kind of value that an animation can change: glow through its getter and
// setter, the others as plain fields. Hear is what events call.
class Sign : public Component {
 public:
  double GetGlow() const { return glow; }
  void SetGlow(double value) { glow = value; }
  Color Paint = BLACK;
  Vector2 Size;
  int Count = 0;
  std::string Wording;
  std::vector<std::string> Heard;
  std::function<void()> OnHear;
  void Hear(std::string what) {
    Heard.push_back(std::move(what));
    // Runs after the word is noted, so a test can start another play from within an event and
    // still see which event it was.
    if (OnHear) OnHear();
  }

 private:
  double glow = 0;
};
COMPONENT(Sign, PROPERTY(Glow), FIELD(Paint, "paint"), FIELD(Size, "size"), FIELD(Count, "count"),
          FIELD(Wording, "wording"), METHOD(Hear))

class AnimatorTest : public AuthoredTest {
 protected:
  AnimatorTest() {
    // The base class has set the content folder by now, so the theme lands there. The curve is a
    // straight line: with "popup", a quarter of the 0.4 seconds is a quarter of the way.
    Write("theme", R"({ "motion": { "popup": { "seconds": 0.4, "curve": [0, 0, 1, 1] } } })");
  }

  // A board with a sign, as this file moves it.
  Ref<Animator> Show(const std::string& animation) {
    // Both files must be written before the template is read, as the board names the animation.
    // Show also sets the sign, which Heard and the tests use, so it has to come first in a test.
    Write("Moves", animation);
    Write("Board", R"({ "Animator": { "animation": "Moves" }, "children": { "Sign": { "Sign": {} } } })");
    const auto parent = SceneObject::Make("Parent");
    const Ref<Animator> shown = Clone(Content::Template("Board"), parent)->Get<Animator>();
    sign = shown->GetObject()->Child("Sign")->Get<Sign>();
    return shown;
  }
  static void Run(int frames, double seconds = 0.1) {
    while (frames-- > 0) Loop::Step(seconds);
  }
  // Takes the words out, so each check sees just what was heard since the one before.
  std::vector<std::string> Heard() { return std::exchange(sign->Heard, {}); }

  Ref<Sign> sign;
};

// The answer of a play that nobody awaits: "…", "true" or "false".
std::string Said(const Task<bool>& play) {
  // Peek has nothing to point to until the play has answered, so that is asked before its value is
  // read.
  return !play.Peek() ? "…" : *play.Peek() ? "true" : "false";
}

TEST_F(AnimatorTest, ChangesValuesOfEveryKindInTime) {
  // Lists spread over the whole state: at a quarter, count [0, 10, 0] is halfway to its middle
  // value, so 5. Keys such as "0.2" are times at which a value is set. A list with a single value
  // starts from wherever the thing is.
  const auto animator = Show(R"({ "In": { "seconds": 0.4, "change": {
      "Sign:Sign.glow": [0, 1], "Sign:Sign.paint": ["#000", "#FFF"], "Sign:Sign.size": [[0, 0], [4, 8]],
      "Sign:Sign.count": [0, 10, 0], "Sign:Sign.wording": ["soon", "now"], "Sign.active": { "0.2": false },
      "position": [[8, 4]], "Sign.rotation": [[0, 0, 0], [0, 0, 40]] } } })");
  // Must come before the first frame, since "position" has no start of its own: from (0, 4) to (8,
  // 4), a quarter of the way is (2, 4).
  animator->GetObject()->GetPlacement().SetLocalPosition({0, 4});
  // The first frame shows the state at its beginning, whatever the frame's length; each one after
  // it adds 0.1 of 0.4 seconds.
  Run(1);
  EXPECT_EQ(animator->GetState(), "In");
  EXPECT_EQ(animator->GetProgress(), 0);
  EXPECT_EQ(sign->Wording, "soon");
  Run(1);
  EXPECT_DOUBLE_EQ(sign->GetGlow(), 0.25);
  EXPECT_EQ(sign->Paint, (Color{.25f, .25f, .25f, 1}));
  EXPECT_EQ(sign->Size, (Vector2{1, 2}));
  EXPECT_EQ(sign->Count, 5);
  EXPECT_EQ(animator->GetObject()->GetPlacement().GetLocalPosition(), (Vector3{2, 4, 0}));
  EXPECT_NEAR(sign->GetObject()->GetPlacement().GetLocalRotation().Euler().Z, 10, 1e-6);
  EXPECT_TRUE(sign->GetObject()->IsActive());
  // Time 0.2 is reached and hides the sign. The checks further down show that its other values
  // still run to their ends while it is hidden.
  Run(1);
  EXPECT_FALSE(sign->GetObject()->IsActive());
  Run(9);
  EXPECT_EQ(animator->GetProgress(), 1);
  EXPECT_EQ(sign->GetGlow(), 1);
  EXPECT_EQ(sign->Wording, "now");
  sign->SetGlow(0.5);
  Run(1);
  EXPECT_EQ(sign->GetGlow(), 0.5) << "what has ended leaves things alone";
  EXPECT_THAT(mistakes, ElementsAre());
}

TEST_F(AnimatorTest, ControlsFollowAsIfTheyWereSet) {
  // With value 1 and a handle size of 0.5, the handle's lower anchor should end at 1 - 0.5 = 0.5.
  // "changed" names a method without an argument, so SetInteractable receives the toggle's own new
  // value.
  Write("Moves", R"({ "In": { "seconds": 0.2, "change": {
      "Slider:Slider.value": [0, 1], "Slider:Slider.handleSize": 0.5, "Toggle:Toggle.on": { "0.2": true } } } })");
  Write("Board", R"({ "Canvas": {}, "Animator": { "animation": "Moves" }, "children": {
      "Slider": { "Slider": { "handle": "Handle" }, "children": { "Handle": {} } },
      "Toggle": { "Toggle": { "whenOn": "On", "changed": "../Go:Button.SetInteractable" },
                  "children": { "On": {} } },
      "Go": { "Button": { "interactable": false } } } })");
  const Ref<SceneObject> board = Clone(Content::Template("Board"), SceneObject::Make("Parent"));
  Run(1);
  EXPECT_FALSE(board->Child("Toggle/On")->IsActive());
  EXPECT_FALSE(board->Child("Go")->Get<Button>()->IsUsable());
  // These frames stand at 0.1, 0.2 and 0.3 seconds, so the toggle switches on the way and the
  // slider gets to its end.
  Run(3);
  EXPECT_THAT(mistakes, ElementsAre());
  EXPECT_EQ(board->Child("Slider/Handle")->Get<Rectangle>()->GetAnchorMin().X, 0.5);
  EXPECT_TRUE(board->Child("Toggle/On")->IsActive());
  EXPECT_TRUE(board->Child("Go")->Get<Button>()->IsUsable());
}

TEST_F(AnimatorTest, APlayAnswersOnceAndEventsStayOnItsWay) {
  const auto animator = Show(R"json({
    "Idle": {},
    "In": { "motion": "popup", "change": { "Sign:Sign.glow": [0, 1] }, "next": "Idle",
            "events": { "0": "Sign:Sign.Hear(begin)", "0.2": ["Sign:Sign.Hear(half)"], "0.4": "Sign:Sign.Hear(end)" } },
    "Out": { "seconds": 0.2, "change": { "Sign:Sign.glow": 0, "active": [true, false] },
             "events": { "0.2": "Sign:Sign.Hear(out)" } } })json");
  // Neither play takes effect before a frame runs, which is why the state is still empty. "Off" is
  // no state of this animation and answers false.
  const auto off = animator->Play("Off"), in = animator->Play("In");
  EXPECT_EQ(animator->GetState(), "");
  // Four frames stand at 0, 0.1, 0.2 and 0.3 seconds: past "begin" and "half", short of "end". The
  // fifth reaches 0.4, answers the play and goes on to "Idle" at once.
  Run(4);
  EXPECT_THAT(Heard(), ElementsAre("begin", "half"));
  EXPECT_EQ(Said(off), "false");
  EXPECT_EQ(Said(in), "…");
  Run(1);
  EXPECT_THAT(Heard(), ElementsAre("end"));
  EXPECT_EQ(Said(in), "true");
  EXPECT_EQ(animator->GetState(), "Idle");

  // Another comes between: what lay ahead is never heard.
  const auto replaced = animator->Play("In");
  // Stops at 0.1 seconds with a glow of 0.25, before "half" is due.
  Run(2);
  const auto out = animator->Play("Out");
  EXPECT_EQ(Said(replaced), "false");
  // "Out" stands at 0.1 of its 0.2 seconds, and its glow has no start of its own: halfway from
  // 0.25 to 0 is 0.125.
  Run(2);
  EXPECT_NEAR(sign->GetGlow(), 0.125, 1e-6) << "on its way from where it was";
  EXPECT_EQ(Said(out), "…");
  Run(1);
  EXPECT_EQ(Said(out), "true") << "though it has hidden itself";
  EXPECT_FALSE(animator->GetObject()->IsActive());
  EXPECT_THAT(Heard(), ElementsAre("begin", "out"));

  // Played while hidden it is there when it is shown, at once at its end.
  const auto hidden = animator->Play("In", 1);
  // A hidden animator gets no frames, so the play waits unanswered until the object is shown.
  Run(1);
  EXPECT_THAT(Heard(), ElementsAre());
  EXPECT_EQ(Said(hidden), "false");
  animator.Show();
  Run(1);
  // A play begun at progress 1 leaves out the events that lie before it and tells the one at its
  // end.
  EXPECT_THAT(Heard(), ElementsAre("end"));
  EXPECT_EQ(sign->GetGlow(), 1);

  // A listener that comes between, one long frame, and the end of all.
  sign->OnHear = [&] { Forget(animator->Play("Idle")); };
  const auto cut = animator->Play("In");
  // Two frames of a second each. The first stands at 0 and tells "begin", whose listener plays
  // "Idle"; the second would be long enough for "half" and "end", but they went with the play that
  // was cut.
  Run(2, 1);
  EXPECT_THAT(Heard(), ElementsAre("begin"));
  EXPECT_EQ(Said(cut), "false");
  const auto last = animator->Play("In");
  // The answer has to come with the destruction itself, as no frame follows in which it could.
  animator.Destroy();
  EXPECT_EQ(Said(last), "false");
}

TEST_F(AnimatorTest, GoesOnByItsParameters) {
  // The kind of a parameter follows from how its first value is written: 1 is a whole number, 0.0
  // a fraction, false a switch. "leave" can end a state on its way, while "next" is for when it
  // has ended.
  const auto animator = Show(R"({
    "parameters": { "open": false, "level": 1, "way": 0.0, "hurry": "trigger" },
    "Closed": { "change": { "Sign:Sign.glow": 0 }, "leave": { "Way": "level > 2", "Open": "open" } },
    "Open": { "seconds": 0.3, "change": { "Sign:Sign.glow": 1 }, "next": { "Blink": ["hurry", "!level = 2"] },
              "leave": { "Closed": "!open" } },
    "Blink": { "seconds": 0.2, "next": { "Open": "!hurry" } },
    "Way": { "follow": "way", "change": { "Sign:Sign.glow": [0, 10] }, "next": "Closed" } })");
  std::string kinds;
  for (const AnimationParameter& parameter : animator->GetParameters())
    kinds += parameter.Name + std::to_string(int(parameter.Kind)) + " ";
  EXPECT_EQ(kinds, "open0 level1 way2 hurry3 ");

  Run(1);
  animator->Set("open", true);
  // The frame that leaves "Closed" already counts for "Open": two frames make 0.2 of 0.3 seconds,
  // so two thirds.
  Run(2);
  EXPECT_NEAR(sign->GetGlow(), 2 / 3., 1e-9);
  animator->GetObject()->SetActive(false);
  // Frames that pass while the object is hidden change neither state nor progress; both are found
  // again as they were.
  Run(3);
  animator.Show();
  EXPECT_EQ(animator->GetState(), "Open");
  EXPECT_NEAR(animator->GetProgress(), 2 / 3., 1e-9);
  // "Open" needs one more frame to end. Then both conditions for "Blink" hold, as level is 1 and
  // not 2. "Blink" goes back only when "hurry" is unset, so returning proves that the first change
  // used it up.
  animator->Trigger("hurry");
  Run(2);
  EXPECT_EQ(animator->GetState(), "Blink");
  Run(2);
  EXPECT_EQ(animator->GetState(), "Open") << "the trigger was used up";

  // Every frame is now worth 1000 seconds, far more than any state lasts. "Closed" still holds,
  // since neither of its conditions to leave is met.
  animator->SetSpeed(10000);
  animator->Set("open", false);
  Run(1);
  EXPECT_EQ(animator->GetState(), "Closed");
  EXPECT_EQ(sign->GetGlow(), 0);

  animator->Set("level", 3);
  // "Way" takes its progress from this parameter instead of from time: 0.4 of 10 is 4. It can also
  // run backwards, as 0.2 shows, and the high speed doesn't matter.
  animator->Set("way", 0.4);
  Run(1);
  EXPECT_DOUBLE_EQ(sign->GetGlow(), 4);
  animator->Set("way", 0.2);
  Run(1);
  EXPECT_DOUBLE_EQ(sign->GetGlow(), 2);
  // The level goes down along with the last step: "way" at 1 ends the state and leads to "Closed",
  // where a level above 2 would lead straight back.
  animator->Set("level", 1);
  animator->Set("way", 1);
  Run(1);
  EXPECT_EQ(animator->GetState(), "Closed");
  EXPECT_THAT(mistakes, ElementsAre());
}

TEST_F(AnimatorTest, TellsEachMistakeWithItsLineOnce) {
  // Each mistake has a line to itself, so that the line numbers expected below tell them apart.
  // Adding or joining lines here shifts those numbers.
  const auto animator = Show(R"({
    "In": { "secnds": 1,
            "ease": "Quick",
            "next": "Idel",
            "leave": { "Out": "shut" },
            "change": { "Sing:Sign.glow": 1,
                        "Sign:Sign.glwo": 1,
                        "Sign.size": 1,
                        "Sign:Sign.paint": ["#000", "blakc"] },
            "events": { "2": "Sign:Sign.Hear",
                        "0": "Sign:Sign.Haer" } },
    "Out": 3 })");
  // A second animator with the same animation finds the same mistakes, which must not be told
  // again.
  Clone(animator);
  Run(2);
  const std::vector<std::string> expected = {
      "Moves.json:2: In/secnds: AnimationState has no such field",
      "Moves.json:3: In/ease: expected one of Linear, QuadraticIn",
      "Moves.json:4: In/next: there is no state 'Idel', but In, Out",
      "Moves.json:5: In/leave/Out: there is no parameter 'shut'",
      "Moves.json:12: Out",
      "Moves.json:6: In/change/Sing:Sign.glow: 'Sing' leads nowhere: Board has Sign",
      "Moves.json:7: In/change/Sign:Sign.glwo: Sign has no field 'glwo'",
      "Moves.json:8: In/change/Sign.size: a node has no 'size'",
      "Moves.json:9: In/change/Sign:Sign.paint: expected a colour",
      "Moves.json:10: In/events/2: '2' is no time within the state",
      "Moves.json:11: In/events/0: Sign lets content call no 'Haer'"};
  // Stops the test when the counts differ, since the loop below reads mistakes by the index of
  // expected.
  ASSERT_EQ(mistakes.size(), expected.size()) << testing::PrintToString(mistakes);
  for (size_t i = 0; i < expected.size(); ++i) EXPECT_THAT(mistakes[i], HasSubstr(expected[i]));
}
}  // namespace
}  // namespace Engine
