// What content wires up and code only drives: sequences, director sets, enhanceables and attach panels.
#include "app/collectibles/cards/views/TemplateAction.h"
#include "app/shelf/layout/RectFollowers.h"
#include "app/ui/director/DirectorSet.h"
#include "app/ui/enhanceables/EnhanceablePanel.h"
#include "app/ui/enhanceables/EnhanceableSwitch.h"
#include "app/ui/sequences/InstantActions.h"
#include "app/ui/sequences/SequenceActionMeterProgress.h"
#include "app/ui/sequences/SequenceActionToggle.h"
#include "app/ui/widgets/panels/ConfigurableAttachPanel.h"
#include "app/ui/widgets/panels/OrderedAttachPanel.h"
#include "engine/draw/Material.h"
#include "engine/draw/space/Mesh.h"
#include "engine/motion/Animator.h"
#include "engine/motion/TimelinePlayer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Control.h"
#include "engine/ui/controls/ScrollArea.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/layout/Grid.h"
#include "tests/engine/scene/AuthoredTest.h"

namespace Corvid {
namespace {
// Authors small scenes as JSON text, drives them by hand-stepped time and checks what their
// sequences, panels and followers did. Show writes a template, clones it below a screen with a
// canvas and keeps the result in stage; At and Says reach into that stage by path, so Show has to
// come first. Pass moves time in fixed steps, which lets the tests expect exact numbers. The
// fixtures further down add scenes that several tests share, such as counters, players or an
// enhanceable panel. When a test ends, the list of mistakes must be empty.
class StagedTest : public AuthoredTest {
 protected:
  void TearDown() override {
    // Checked before the base tears down, so that its own clearing up can't change the list first.
    EXPECT_THAT(mistakes, testing::IsEmpty());
    AuthoredTest::TearDown();
  }
  void Show(const std::string& json) {
    // Each call writes under a new name, Stage1, then Stage2, so a test can show several scenes
    // without writing over an earlier template.
    const std::string name = "Stage" + std::to_string(++stages);
    Write(name, json);
    const Ref<SceneObject> screen = SceneObject::Make("Screen");
    screen->Add<Canvas>();
    stage = Clone(Content::Template(name), screen);
  }
  // Without a type this gives the SequenceAction at the path, whichever derived action the JSON
  // named; "." is the root of the stage.
  template <class T = SequenceAction>
  Ref<T> At(std::string_view path) const {
    return stage->Child(path)->Get<T>();
  }
  std::string Says(std::string_view path) const { return At<Text>(path)->GetText(); }
  static void Pass(double seconds) {
    // Steps are an eighth of a second, which binary numbers hold exactly, so sums of them can be
    // compared with EXPECT_EQ. A time that is no multiple is rounded up: 0.7 would give 6 steps,
    // 0.75 seconds.
    for (int i = 0; i < seconds * 8; ++i) Loop::Step(0.125);
  }

  Ref<SceneObject> stage;
  int stages = 0;
};

// ---- Sequences

class SequenceTest : public StagedTest {
 protected:
  // Two numbers that count up for a second, then a word.
  void ShowCounters(const std::string& root) {
    // At an even pace a counter gains 150 with each step of 0.125 seconds, so the text tells how
    // long it has run. The target also shows that thousands are grouped, as "1,200".
    const std::string counter = R"({ "Text": {}, "SequenceActionIncrementCountTransition": {
      "textField": ".", "duration": 1, "targetValue": 1200 } })";
    // The root text is pasted in as the first members of the object, so it must come without outer
    // braces and without a comma at its end.
    Show("{" + root + R"(, "children": { "A": )" + counter + R"(, "B": )" + counter + R"(,
      "C": { "Text": {}, "SequenceActionTextSetter": { "textField": ".", "targetText": "done" } } } })");
  }
  // Joins the three texts with bars; a step that hasn't begun leaves its part empty, as in
  // "600||".
  std::string Shown() const { return Says("A") + "|" + Says("B") + "|" + Says("C"); }
};

// Without the taps the chain would need two seconds for A and B, and because of waitOnComplete it
// would then stay open after its last step.
TEST_F(SequenceTest, ATapSkipsOneStepOfAChainAndTheLastReleasesIt) {
  ShowCounters(R"("SequenceActionChain": { "actions": ["A", "B", "C"], "waitOnComplete": true })");
  const Task<bool> run = At(".")->Execute();
  Pass(0.5);
  EXPECT_EQ(Shown(), "600||");
  EXPECT_TRUE(At(".")->Iterate());
  Pass(0.375);
  // The tap puts A at its target at once. Of the 0.375 seconds since then B has counted only two
  // steps, 2 * 150 = 300; the first step goes by before it starts.
  EXPECT_EQ(Shown(), "1,200|300|");
  Pass(2);
  EXPECT_EQ(Shown(), "1,200|1,200|done");
  // The word is already there, yet the run stays open until one more tap releases it. After that
  // Iterate returns false, as nothing is left to end.
  EXPECT_FALSE(run.IsDone());
  EXPECT_TRUE(At(".")->Iterate());
  EXPECT_TRUE(run.Peek() && *run.Peek());
  EXPECT_FALSE(At(".")->Iterate());
}

// A chain that skips all and a group must look the same from outside. The tap comes before any
// step of time, so in the chain B and C reach their end without having had their turn.
TEST_F(SequenceTest, OneTapBringsAllToTheirEndAndTheyCanRunAgain) {
  for (const char* root :
       {R"("SequenceActionChain": { "actions": ["A", "B", "C"], "skipAllOnIterate": true })",
        R"("SequenceActionGroup": { "actions": ["A", "B", "C"] })"}) {
    ShowCounters(root);
    const Task<bool> run = At(".")->Execute();
    EXPECT_TRUE(At(".")->Iterate());
    EXPECT_EQ(Shown(), "1,200|1,200|done") << root;
    Pass(0.125);
    EXPECT_TRUE(run.IsDone() && At(".")->IsFinishedExecuting()) << root;

    // A second run has to count from zero again: 600 after half a second, not the 1,200 left by
    // the first.
    Forget(At(".")->Execute());
    Pass(0.5);
    EXPECT_EQ(Says("A"), "600") << root;
  }
}

// The order inside Cancel matters: the steps must be at their end before the run completes,
// because whoever awaits it goes on at once and reads their results.
TEST_F(SequenceTest, WhoAwaitsACancelledChainFindsAllStepsAtTheirEnd) {
  Show(R"({ "SequenceActionChain": { "actions": ["Wait", "Word"] }, "children": {
    "Wait": { "SequenceAction": { "waitOnComplete": true } },
    "Word": { "Text": {}, "SequenceActionTextSetter": { "textField": ".", "targetText": "done" } } } })");
  // Takes its arguments by value, so the coroutine keeps the run and the label itself while it is
  // suspended.
  const auto readAfter = [](Task<bool> run, Ref<Text> label) -> Task<std::string> {
    co_await run;
    co_return label->GetText();
  };
  const Task<std::string> read = readAfter(At(".")->Execute(), At<Text>("Word"));
  At(".")->Cancel();
  // No step of time lies between Cancel and this line, so the awaiting code must have gone on
  // within Cancel. Pointee also fails on null, which is what an unfinished task would give.
  EXPECT_THAT(read.Peek(), testing::Pointee(std::string("done")));
}

// Covers four cases: Cancel and Cleanup, each with a first step that ends by time and one that
// ends only when told to.
TEST_F(SequenceTest, ARunThatWasEndedDoesNotGoOnWithTheNext) {
  for (const auto end : {&SequenceAction::Cancel, &SequenceAction::Cleanup})
    for (const char* first : {R"("SequenceActionTransition": { "duration": 1 })",
                              R"("SequenceAction": { "waitOnComplete": true })"}) {
      Show(std::string(R"({ "SequenceActionChain": { "actions": ["First", "Call"] }, "children": {
        "Call": { "SequenceActionTrigger": {} }, "First": { )") +
           first + " } } }");
      int calls = 0;
      At<SequenceActionTrigger>("Call")->Callback.Add(&*stage, [&calls] { ++calls; });
      const Task<bool> ended = At(".")->Execute();
      (*At(".").*end)();
      // Starts again at once, while anything left over from the ended run would still have a
      // chance to wake and carry on in the new one.
      const Task<bool> next = At(".")->Execute();
      Pass(0.75);
      // 0.75 seconds is less than the transition's one second, so the new run must still be in its
      // first step. If the ended run went on, it could finish this one early.
      EXPECT_TRUE(ended.Peek() && !next.IsDone()) << first;
      EXPECT_TRUE(At(".")->Iterate());
      Pass(0.25);
      EXPECT_TRUE(next.IsDone()) << first;
      // One call for both runs together: the ended run must not have reached Call, and the new one
      // reaches it once after First is skipped.
      EXPECT_EQ(calls, 1) << first;
    }
}

TEST_F(SequenceTest, AChainGoesOnWithoutAStepThatIsDestroyed) {
  ShowCounters(R"("SequenceActionChain": { "actions": ["A", "C"] })");
  const Task<bool> run = At(".")->Execute();
  // A is destroyed in the middle of its count. The chain must neither hang on it nor stop there,
  // but go on to C.
  stage->Child("A")->Destroy();
  Pass(0.25);
  EXPECT_EQ(Says("C"), "done");
  // The run does complete, but with false, which tells the caller that not every step was played.
  EXPECT_TRUE(run.Peek() && !*run.Peek());
}

TEST_F(SequenceTest, AToggleLeavesItsStepOut) {
  Show(R"({ "SequenceActionToggle": { "action": "Step", "isActive": false }, "children": {
    "Step": { "SequenceActionObjectVisibility": { "objects": ["../Thing"] } }, "Thing": {} } })");
  Forget(At(".")->Execute());
  EXPECT_FALSE(stage->Child("Thing")->IsActive());
  At<SequenceActionToggle>(".")->IsActive = true;
  // Execute isn't called again here: with the toggle on, Cancel alone passes through to the step
  // and brings it to its end, where the thing is shown.
  At(".")->Cancel();
  EXPECT_TRUE(stage->Child("Thing")->IsActive());
}

TEST_F(SequenceTest, AMeterStepCountsInWholeSteps) {
  const auto show = [this](const char* time) {
    Show(std::string(R"({ "Text": {}, "ComplexMeter": { "count": "." },
      "SequenceActionMeterProgress": { "meter": ".", "time": )") +
         time + " } }");
    // Init gives the step its numbers and therefore comes before Execute. The count goes from
    // Previous to Current; Total is only the second number of the text.
    At<SequenceActionMeterProgress>(".")->Init({.Total = 10, .Current = 7, .Previous = 3});
    return At(".")->Execute();
  };
  const Task<bool> slow = show("2");
  Pass(0.75);
  // 0.75 of 2 seconds is a share of 0.375, so an even count from 3 to 7 stands at 3 + 4 * 0.375 =
  // 4.5, and the text shows the whole 4.
  EXPECT_EQ(Says("."), "4 / 10");
  Pass(1.25);
  EXPECT_TRUE(slow.IsDone());
  // With a time of zero the run must be done on return from Execute, before any step, and the text
  // must already show the final 7.
  EXPECT_TRUE(show("0").IsDone());
  EXPECT_EQ(Says("."), "7 / 10");
}

// An animator and a director set, each of one second, on something that is hidden at first.
class PlayingTest : public StagedTest {
 protected:
  // The first text becomes the root's component. The second is pasted in before "director", so
  // unless empty it must end with a comma. The timeline scales X from 0 to 1 in a second, which
  // makes the scale a clock for the tests. Its events are listed latest first, so that calls in
  // the right order can't come from the order of the list.
  void ShowPlayers(const std::string& step = R"("SequenceAction": {})", const std::string& setFields = "") {
    Write("Fade", R"({ "Rest": {}, "In": { "seconds": 1, "change": { ".:Group.opacity": [0, 1] } } })");
    Write("Move", R"({ "Timeline": { "tracks": [{ "kind": "PlacementTrack", "name": "Thing", "clips": [
      { "length": 1, "from": { "scale": [0, 1, 1] } }] }] } })");
    Show("{" + step +
         R"(, "children": { "Thing": { "active": false, "Group": {}, "Animator": { "animation": "Fade" },
      "TimelinePlayer": { "timeline": "Move", "bindings": { "Thing": "." } },
      "DirectorSet": { )" +
         setFields + R"( "director": ".", "timelineEvents": [
        { "key": "late", "time": 1 }, { "key": "half", "time": 0.5 }, { "key": "start", "time": 0 }] } } } })");
    thing = stage->Child("Thing");
    set = thing->Get<DirectorSet>();
  }
  // The handler is bound to the stage of the moment, so Show must have run before. It adds a word
  // and a space to what was heard.
  Handler<void()> Note(const std::string& what) {
    return {&*stage, [this, what] { heard += what + " "; }};
  }

  Ref<SceneObject> thing;
  Ref<DirectorSet> set;
  std::string heard;
};

// Tries each ending on both kinds of step. The thing is hidden for two seconds, longer than the
// one second it plays, which shows that the step waits instead of running out unseen.
TEST_F(PlayingTest, AStepWaitsUntilItIsSeenAndEndsWhateverBecomesOfWhatItPlays) {
  const std::vector<std::pair<std::string, std::function<void()>>> endings{
      {"played", [] { Pass(1); }},
      {"skipped", [this] { EXPECT_TRUE(At(".")->Iterate()); }},
      {"cancelled", [this] { At(".")->Cancel(); }},
      {"cleaned up", [this] { At(".")->Cleanup(); }},
      {"hidden", [this] { thing.Show(false); }},
      {"destroyed", [this] { thing.Destroy(); }},
      {"replaced", [this] { set->Play(), Forget(thing->Get<Animator>()->Play("In")); }}};
  for (const char* step : {R"("SequenceActionAnimator": { "animator": "Thing", "animationName": "In" })",
                           R"("SequenceActionDirectorSet": { "directorSet": "Thing" })"})
    for (const auto& [name, end] : endings) {
      ShowPlayers(step);
      const Task<bool> run = At(".")->Execute();
      Pass(2);
      thing.Show();
      Pass(0.5);
      // Half a second has passed since the thing was shown. With the 0.25 after the ending that
      // makes 0.75, still less than a full second, so except for "played" it is the ending that
      // completes the run and not the clock.
      EXPECT_FALSE(run.IsDone()) << step;
      end();
      Pass(0.25);
      EXPECT_TRUE(run.Peek() && *run.Peek()) << name << step;
    }
}

TEST_F(PlayingTest, SkippingToAnEventLetsTheTimelinePlayOn) {
  // The step waits for the event at 0.5 and not for the end of the timeline.
  ShowPlayers(R"("SequenceActionDirectorSet": { "directorSet": "Thing", "timelineEventKey": "half" })");
  thing.Show();
  const Task<bool> run = At(".")->Execute();
  EXPECT_TRUE(At(".")->Iterate());
  Pass(0.25);
  EXPECT_TRUE(run.IsDone());
  // The tap jumps to 0.5 and the timeline runs on for 0.25, so the scale is 0.75. The later event
  // at 1 is still to come and must stay active.
  EXPECT_EQ(thing->GetPlacement().GetLocalScale().X, 0.75);
  EXPECT_TRUE(set->GetActiveEvent("late"));
}

TEST_F(PlayingTest, ADirectorSetCallsBackOnceAndInTheOrderOfTime) {
  ShowPlayers(R"("SequenceAction": {})", R"("loop": true,)");
  thing.Show();
  // The next Play takes the place of this one before time moves, and none of these handlers may be
  // heard, not even the one for the end.
  set->Play(0, Note("replaced"), {{"half", Note("replaced")}});
  set->Play(0, Note("end"), {{"late", Note("late")}, {"half", Note("half")}, {"start", Note("start")}});
  // The event at time 0 is told within Play itself, before the first step.
  EXPECT_EQ(heard, "start ");
  Pass(2.25);
  // In 2.25 seconds the looping timeline passes its events more than once, yet each is told only
  // in the first round. Where the last event and the end fall together at 1, the event comes
  // first.
  EXPECT_EQ(heard, "start half late end ");
  EXPECT_EQ(set->GetDirector()->GetTime(), 0.25);

  heard.clear();
  // Jumps to the end from within a callback. Neither the later event nor the end is told after
  // that, and the timeline stays complete although it loops.
  set->Play(0, Note("end"), {{"half", {set, &DirectorSet::JumpToEnd}}, {"late", Note("late")}});
  Pass(2);
  EXPECT_EQ(heard, "");
  EXPECT_TRUE(set->IsComplete());
}

// ---- Enhanceables

class EnhanceableTest : public StagedTest {
 protected:
  // One level, which takes a second from 0 to 1, drives every follower through its synchronizer
  // "..". The window's greatest height isn't a number but is taken from Content, so it changes
  // along with that.
  void ShowPanel() {
    // This state has no length of its own: it is sampled by the parameter, so a progress of 0.5
    // gives an opacity of 0.5.
    Write("Follow", R"({ "parameters": { "progress": 0.0 },
      "Still": { "follow": "progress", "change": { ".:Group.opacity": [0, 1] } } })");
    Show(
        R"({ "TransitionEnhanceable": { "transitionTime": 1 }, "EnhanceablePanel": { "controller": "." }, "children": {
      "Content": { "rect": { "height": 300 } },
      "Window": { "rect": { "height": 1 }, "Group": {}, "Column": {}, "ScrollArea": {},
        "RectTransformEnhanceable": { "synchronizer": "..", "rectTransform": ".", "inputs": [{ "property": "Height",
          "value": { "minValue": 100, "maxData": [{ "property": "Height", "rectTransform": "../Content" }] } }] },
        "AlphaEnhanceable": { "synchronizer": "..", "canvasGroup": ".",
          "inputs": [{ "value": { "minValue": 0.2, "maxValue": 1 } }] },
        "LayoutGroupEnhanceable": { "synchronizer": "..", "layoutElement": ".",
          "inputs": [{ "property": "PaddingTop", "value": { "maxValue": 15 } }] },
        "ScrollRectEnhanceable": { "synchronizer": "..", "scrollRect": "." } },
      "Cells": { "Grid": {},
        "GridLayoutEnhanceable": { "synchronizer": "..", "layoutElement": ".",
          "inputs": [{ "property": "CellSizeY", "value": { "minValue": 20, "maxValue": 60 } }] },
        "EnableToggleEnhanceable": { "synchronizer": "..", "component": ".:Grid" } },
      "Glow": { "Group": {}, "Animator": { "animation": "Follow" },
        "AnimationEnhanceable": { "synchronizer": "..", "animator": "." } },
      "Hint": { "ActiveToggleEnhanceable": { "synchronizer": "..", "activeAtMin": true } } } })");
    panel = At<EnhanceablePanel>(".");
    panel->OnMaximizeComplete.Add(&*stage, [this] { ++opened; });
  }
  double GetHeight() const { return At<Rectangle>("Window")->GetHeight(); }

  Ref<EnhanceablePanel> panel;
  int opened = 0;
};

TEST_F(EnhanceableTest, FollowersShowTheLevelOfAPanel) {
  ShowPanel();
  // The template says a height of 1; the follower has already set its minimum for level 0 before
  // any step.
  EXPECT_EQ(GetHeight(), 100);
  panel->Toggle();
  Pass(0.5);
  // At level 0.5 the values are midway: height 100 + 200 / 2 = 200, opacity 0.2 + 0.8 / 2 = 0.6,
  // cells 20 + 40 / 2 = 40. The padding of 7.5 is cut to a whole 7.
  EXPECT_EQ(GetHeight(), 200);
  EXPECT_DOUBLE_EQ(At<Group>("Window")->GetOpacity(), 0.6);
  EXPECT_EQ(At<Layout>("Window")->GetPadding().Top, 7);
  EXPECT_EQ(At<Grid>("Cells")->GetCellSize().Y, 40);
  EXPECT_TRUE(At<Grid>("Cells")->IsEnabled());
  EXPECT_DOUBLE_EQ(At<Group>("Glow")->GetOpacity(), 0.5);
  // Scrolling and the hint belong to the ends of the way, so both must be off in between.
  EXPECT_FALSE(At<ScrollArea>("Window")->IsEnabled() || stage->Child("Hint")->IsActive());

  panel->Toggle();  // half the way takes half the time
  Pass(0.5);
  EXPECT_TRUE(At<ScrollArea>("Window")->IsEnabled() && stage->Child("Hint")->IsActive());
  EXPECT_FALSE(At<Grid>("Cells")->IsEnabled());
  // Turning back halfway must not count as having opened.
  EXPECT_EQ(opened, 0);

  // The content grows while the panel is closed; the next opening has to use the new 400 and not
  // the 300 it began with.
  At<Rectangle>("Content")->SetHeight(400);
  panel->Maximize();
  Pass(2);
  EXPECT_EQ(GetHeight(), 400);
  EXPECT_EQ(opened, 1);
}

TEST_F(EnhanceableTest, APanelNeverStaysHalfOpen) {
  ShowPanel();
  panel->Maximize();
  Pass(0.5);
  panel->Reset();
  Pass(1);
  EXPECT_EQ(GetHeight(), 100);

  panel->Maximize();
  Pass(0.5);
  // Hiding the panel in mid-motion takes it straight to the end it was heading for. No time
  // passes, and this still counts as opened, while the opening broken off by Reset did not.
  stage.Show(false);
  stage.Show();
  EXPECT_EQ(GetHeight(), 300);
  EXPECT_EQ(opened, 1);
}

TEST_F(EnhanceableTest, AJunctionLeadsItsLevelToOneState) {
  Show(
      R"({ "EnhanceableJunction": { "stateEnhanceables": ["A", "B"] }, "EnhanceableSwitch": { "junctions": ["."] },
    "children": { "A": { "Enhanceable": {} }, "B": { "Enhanceable": {} } } })");
  const auto levels = [this] {
    return std::pair(At<Enhanceable>("A")->GetLevel(), At<Enhanceable>("B")->GetLevel());
  };
  // Only the chosen state gets the level; the other keeps what it had. So A stays at 0.5 while B
  // goes to 1.
  At<Enhanceable>(".")->Enhance(0.5);
  EXPECT_EQ(levels(), std::pair(0.5, 0.));
  At<EnhanceableSwitch>(".")->SetState(1);
  At<Enhanceable>(".")->Enhance(1);
  EXPECT_EQ(levels(), std::pair(0.5, 1.));
  // There are just two states, so index 5 fits none and the 0 that follows reaches neither. Had
  // the switch stayed at 1, B would have dropped to 0.
  At<EnhanceableSwitch>(".")->SetState(5);
  At<Enhanceable>(".")->Enhance(0);
  EXPECT_EQ(levels(), std::pair(0.5, 1.));
}

// ---- What follows others

using FollowerTest = StagedTest;

// Same copies both sizes of the window. Sheet takes its top and width from the window but reaches
// down to the bottom of the stage.
TEST_F(FollowerTest, RectanglesTakeSizeAndPlaceFromOthers) {
  Show(R"({ "children": {
    "Window": { "rect": { "width": 300, "height": 40 } },
    "Same": { "rect": { "width": 10, "height": 10 }, "RectSizeFilter": { "withTarget": "../Window", "heightTarget": "../Window" },
              "RectTransformChangeTrigger": {} },
    "Sheet": { "rect": { "width": 10, "height": 10 }, "FloatingLayoutTemplatePanel": { "target": "../Window" } } } })");
  int changes = 0;
  At<RectTransformChangeTrigger>("Same")->OnDimensionsChanged.Add(&*stage, [&](const auto&) { ++changes; });
  Pass(0.25);
  const auto boxOf = [this](const char* name) { return At<Rectangle>(name)->GetOnScreen(); };
  EXPECT_EQ(At<Rectangle>("Same")->GetSize(), (Vector2{300, 40}));
  // How many changes are told depends on how the layout settles, so only that there are some is
  // checked.
  EXPECT_GT(changes, 0);
  EXPECT_NEAR(boxOf("Sheet").Top(), boxOf("Window").Top(), 0.1);
  EXPECT_NEAR(boxOf("Sheet").Width, boxOf("Window").Width, 0.1);
  EXPECT_NEAR(boxOf("Sheet").Bottom(), Rectangle::Of(*stage)->GetOnScreen().Bottom(), 0.1);
}

TEST_F(FollowerTest, AnimationsAndActionsReachWhatContentNames) {
  Write("Blink",
        R"({ "Rest": { "seconds": 1, "events": { "0.5": ".:AnimationEventTrigger.TriggerAnimation" } } })");
  // The raw string needs its own delimiter here: the text holds a parenthesis followed by a quote,
  // after SetOn(true, which would end a plain one.
  Show(
      R"json({ "Animator": { "animation": "Blink" }, "AnimationEventTrigger": { "triggerFunction": "Lamp:Toggle.SetOn(true)" },
    "children": { "Lamp": { "Toggle": { "on": false },
      "TemplateActionEventBool": { "id": "lamp", "paramName": "lit", "boolEvent": ".:Toggle.SetOn" } } } })json");
  // The event lies at 0.5, so the lamp is looked at before it, at 0.25, and after it, at 0.75.
  Pass(0.25);
  EXPECT_FALSE(At<Toggle>("Lamp")->IsOn());
  Pass(0.5);
  EXPECT_TRUE(At<Toggle>("Lamp")->IsOn());
  Forget(At<TemplateAction>("Lamp")->ExecuteAction({}, {}));
  EXPECT_FALSE(At<Toggle>("Lamp")->IsOn()) << "an action without the parameter means no";
}

// The numbers are read back from the mesh, which shows that the components reach the material it
// holds and don't just keep values of their own.
TEST_F(FollowerTest, AMeshAppearsByItsOwnMaterial) {
  Show(R"({ "children": {
    "Ghost": { "Mesh": { "materials": [{}] }, "AlphaControl": {} },
    "Cut": { "Mesh": { "materials": [{}] }, "SetStencilRenderer": { "render": ".", "Ref": 3 } } } })");
  Pass(1);
  EXPECT_NEAR(At<Mesh>("Ghost")->GetMaterials()[0]->GetNumber("_p"), 0.5, 0.1);
  EXPECT_EQ(At<Mesh>("Cut")->GetMaterials()[0]->GetNumber("_Stencil"), 3);
}

// ---- Buttons

using ExtendedButtonTest = StagedTest;

TEST_F(ExtendedButtonTest, FurtherVisualsAreTintedWithIt) {
  Show(R"({ "Text": {}, "ExtendedButton": { "colorTintGraphicTargets": ["Label"],
    "colorTintWithAnyTransition": true, "tintColors": { "disabled": "#FF0000" } },
    "children": { "Label": { "Text": {} } } })");
  // Going through the control's own state, not a color set by hand, makes the button tint itself
  // and its further target. The second that follows leaves time for a fade.
  At<Control>(".")->SetInteractable(false);
  Pass(1);
  for (const char* path : {".", "Label"}) EXPECT_EQ(At<Text>(path)->GetColor(), (Color{1, 0, 0, 1})) << path;
}

// ---- Attach panels

using AttachPanelTest = StagedTest;

// Lower priorities come first, and equal ones keep the order in which they were attached: b1 c3 d3
// a5. An inverted point turns the priorities round but not the ties: a5 c3 d3 b1.
TEST_F(AttachPanelTest, WidgetsStandByPriority) {
  Show(R"({ "OrderedAttachPanel": { "attachPoints": [
      { "key": "Up", "attach": "Up" }, { "key": "Down", "attach": "Down", "invertOrder": true }] },
    "children": { "Up": { "rect": "fill" }, "Down": { "rect": "fill" } } })");
  for (const auto& [key, expected] : {std::pair{"Up", "bcda"}, {"Down", "acdb"}}) {
    for (const auto& [name, priority] : {std::pair{"a", 5}, {"b", 1}, {"gone", 3}, {"c", 3}, {"d", 3}}) {
      const auto widget = SceneObject::Make(name, stage)->Add<OrderedAttachPanelWidget>();
      widget->Key = key;
      widget->Priority = priority;
      At<OrderedAttachPanel>(".")->Attach({widget, widget});
      // Runs in every pass, though "gone" exists only in the third. The panel then has to place c
      // and d, of the same priority, beside a widget that was destroyed after it was attached.
      stage->Named("gone").Destroy();
    }
    std::string order;
    for (const auto& child : stage->Child(key)->GetChildren()) order += child->GetName();
    EXPECT_EQ(order, expected);
  }
}

TEST_F(AttachPanelTest, AnUnknownArrangementFallsBackToTheFirst) {
  Show(
      R"({ "ConfigurableAttachPanel": { "attachGroups": [{ "key": "1", "group": "One" }, { "key": "2", "group": "Two" }] },
    "children": { "One": { "rect": "fill", "ConfigurableAttachGroup": { "attachPoints": ["."] } },
                  "Two": { "rect": "fill", "ConfigurableAttachGroup": { "attachPoints": [".", "."] } } } })");
  const auto panel = At<ConfigurableAttachPanel>(".");
  panel->Configure("2");
  // Points are counted from zero. Group Two names itself twice, so it has a point 1, while group
  // One has only point 0.
  EXPECT_EQ(panel->GetAttachPoint(1), At<Rectangle>("Two"));
  // The unknown key selects group One, so asking for point 1 gives an empty reference, and the
  // group that was active before is hidden.
  panel->Configure("9");
  EXPECT_FALSE(panel->GetAttachPoint(1));
  EXPECT_TRUE(stage->Child("One")->IsActive() && !stage->Child("Two")->IsActive());
}
}  // namespace
}  // namespace Corvid
