// Tasks: how they wait, answer, stop and end.
#include <gmock/gmock.h>

#include "engine/base/Errand.h"
#include "engine/base/Latest.h"
#include "engine/base/Logged.h"
#include "engine/base/OnExit.h"
#include "engine/base/Queue.h"
#include "engine/scene/Loop.h"
#include "engine/scene/SceneObject.h"

using namespace Engine;
using testing::ElementsAre;
using namespace std::chrono_literals;

namespace {
// Its notes record how far each task came, so a test can see where one was ended.
class Desk : public Component {
 public:
  std::vector<std::string> Notes;
  // The second argument is the answer that waiting tasks get if the desk goes before anyone has
  // chosen.
  Completion<std::string> Choice{this, "dismissed"};
  Completion<int> Number{this};

  Task<> Ask() {
    // Notes "exit" when the coroutine's frame is cleaned up, whether it ran to its end or was
    // ended early.
    const OnExit exit([this] { Notes.push_back("exit"); });
    Notes.push_back(co_await Choice.Answer());
    Notes.push_back("global work");  // the desk may be gone by now, its memory isn't
    // Once the desk is destroyed this call ends the task, so the note below is written only while
    // the desk lives.
    GetObject()->SetName("touched");
    Notes.push_back("never");
  }
  Task<> AskNumber() {
    // Number has no answer of its own for the end of the desk, so Or supplies -1 and the task goes
    // on. The second wait has no Or and ends the task there.
    const int number = co_await Number.Answer().Or(-1);
    Notes.push_back(std::to_string(number));
    co_await Number.Answer();
    Notes.push_back("never");
  }
  // Goes down to depth 3, where the deepest call waits far longer than a test runs. Nested(1) is
  // thus three tasks, each awaiting the next.
  Task<> Nested(int depth) {
    const OnExit exit([this, depth] { Notes.push_back("end " + std::to_string(depth)); });
    if (depth == 3)
      co_await Delay(100);
    else
      co_await Nested(depth + 1);
  }
  using Component::Run;
};

class TaskTest : public testing::Test {
 protected:
  // Ends what a test has left running. A count above zero would mean that a task outlived the
  // loop.
  void TearDown() override {
    Loop::End();
    EXPECT_EQ(TaskCore::Count(), 0);
  }
  Ref<Desk> desk = SceneObject::Make("Desk")->Add<Desk>();
};

// With 0 frames it ends inside the call without waiting. A negative value makes it fail after its
// frames.
Task<int> Later(int frames, int value) {
  for (int i = 0; i < frames; ++i) co_await NextFrame();
  if (value < 0) throw std::runtime_error("negative");
  co_return value;
}
}  // namespace

TEST_F(TaskTest, GoesOnInsideTheCallThatAnswers) {
  Forget(desk->Ask());
  // The task resumes inside Complete, so all its notes are there without a step of the loop.
  EXPECT_TRUE(desk->Choice.Complete("yes"));
  // The first answer counts; a second one is refused and changes nothing.
  EXPECT_FALSE(desk->Choice.Complete("no"));
  EXPECT_THAT(desk->Notes, ElementsAre("yes", "global work", "never", "exit"));
}

TEST_F(TaskTest, OutlivesItsObjectUntilItTouchesWhatIsGone) {
  const AnyTask ask = desk->Ask(), number = desk->AskNumber();
  Desk& memory = *desk;
  // Keeps the memory after Destroy, so that the notes can still be read. The Unpin at the end
  // gives it back.
  memory.Pin();
  desk.Destroy();
  // The reference is empty at once, but the waiting tasks hear of it in the next step.
  EXPECT_FALSE(desk);
  EXPECT_FALSE(ask.IsDone());
  Loop::Step();
  EXPECT_TRUE(ask.IsDone() && number.IsDone());
  EXPECT_THAT(memory.Notes, testing::UnorderedElementsAre("dismissed", "global work", "exit", "-1"));
  memory.Unpin();
}

TEST_F(TaskTest, StopsWhatItAwaitsFirst) {
  const Task<> nested = desk->Nested(1);
  // Stopping goes to the innermost task first, so each guard runs while its caller's frame still
  // exists.
  nested.Stop();
  EXPECT_TRUE(nested.IsDone());
  EXPECT_THAT(desk->Notes, ElementsAre("end 3", "end 2", "end 1"));

  desk->Notes.clear();
  desk->Run(&Desk::Nested, 2);
  // A task started with Run belongs to the component and is stopped when its object is switched
  // off.
  desk->GetObject()->SetActive(false);
  EXPECT_THAT(desk->Notes, ElementsAre("end 3", "end 2"));
}

TEST_F(TaskTest, GathersManyTasks) {
  // Captures nothing and takes its tasks by value: parameters live in the coroutine's frame,
  // whereas captures would vanish with the lambda object. Errors become text so that the test can
  // compare them.
  const auto gather = [](std::vector<AnyTask> tasks) -> Task<std::string> {
    try {
      co_await AllOf(tasks);
      co_return "all";
    } catch (const std::exception& error) {
      co_return error.what();
    }
  };
  const Task<int> slow = Later(3, 7);
  const auto all = gather({Later(1, 1), slow}), failed = gather({Later(2, -1), Later(1, 1)});
  const auto stopped = Later(9, 1);
  const auto cancelled = gather({stopped});
  // Gives the position of the winner: the task of two frames, at index 1, ends before the one of
  // five and the delay.
  const auto first = FirstOf({Later(5, 1), Later(2, 1), Delay(9)});
  // Whoever awaits a task that was stopped gets an exception that says "cancelled".
  stopped.Stop();
  for (int i = 0; i < 4; ++i) Loop::Step();
  EXPECT_EQ(*all.Peek(), "all");
  EXPECT_EQ(*failed.Peek(), "negative");
  EXPECT_EQ(*cancelled.Peek(), "cancelled");
  EXPECT_EQ(*first.Peek(), 1);
}

TEST_F(TaskTest, StopsWhatNobodyElseAwaits) {
  const Task<int> alone = Later(9, 1), shared = Later(9, 1);
  const auto gather = [](AnyTask a, AnyTask b) -> Task<> { co_await AllOf({a, b}); };
  const auto race = [](AnyTask a, AnyTask b) -> Task<> { co_await FirstOf({a, b}); };
  // Here alone is awaited by the race, but shared by the race, the outer gather and other. An
  // empty task in the list does no harm.
  const AnyTask other = gather(shared, {}), stopped = gather(race(alone, shared), shared);
  stopped.Stop();
  // The handle held by this test doesn't count as awaiting, so alone is stopped with its last
  // waiter. The shared task goes on until other is stopped too.
  EXPECT_TRUE(alone.IsDone());
  EXPECT_FALSE(shared.IsDone());
  other.Stop();
  EXPECT_TRUE(shared.IsDone());
}

TEST_F(TaskTest, WhatAFrameHookBeginsWaitsForTheNextFrame) {
  class Starter : public Component {
   public:
    std::vector<AnyTask> Waits;
    // These waits begin in the middle of a frame. FrameEnd is over in that same frame, while even
    // a delay of 0 needs the next one.
    void OnStarted() override { Waits = {NextFrame(), Delay(0), Delay(0.001), FrameEnd(), Delay(0.03)}; }
    int CountDone() const { return int(std::ranges::count_if(Waits, &AnyTask::IsDone)); }
  };
  const auto starter = desk->GetObject()->Add<Starter>();
  // After one step only FrameEnd is done. The second step ends NextFrame and the two shortest
  // delays, the third the delay of 0.03.
  for (const int done : {1, 4, 5}) {
    Loop::Step();
    EXPECT_EQ(starter->CountDone(), done);
  }
}

TEST_F(TaskTest, TellsOnceOfAnErrorThatNobodyHears) {
  std::vector<std::string> errors;
  const Subscription listening = Logged().Add(&*desk, [&](const LogEntry& entry) {
    if (entry.Level == LogLevel::Exception) errors.push_back(entry.Text);
  });
  // FirstOf reports which task ended, not its error, so a failure inside the race still has to be
  // logged.
  const auto race = [](AnyTask task) -> Task<> { co_await FirstOf({task, Delay(9)}); };
  // Catches the error itself, so nothing may be logged for it.
  const auto hear = [](Task<int> task) -> Task<> {
    try {
      co_await task;
    } catch (const std::runtime_error&) {
    }
  };
  const auto touch = [](Ref<Desk> what) -> Task<> {
    what->Notes.clear();
    co_return;
  };
  const auto gone = SceneObject::Make("Gone")->Add<Desk>();
  // A task that touches a destroyed object ends without a word. A reference that was empty from
  // the start is a mistake and is logged with the type's name.
  gone.Destroy();
  Forget(touch(gone));  // its purpose is gone too
  Forget(touch({}));
  EXPECT_THAT(errors, ElementsAre(testing::HasSubstr("Desk")));
  errors.clear();
  Forget(Later(0, -1));
  Forget(race(Later(1, -1)));
  Forget(hear(Later(1, -1)));
  for (int i = 0; i < 3; ++i) Loop::Step();
  // One from the forgotten task and one from the race; the one that was caught is missing. Each
  // names the task that failed, not the one that awaited it.
  EXPECT_THAT(errors, testing::SizeIs(2));
  EXPECT_THAT(errors, testing::Each(testing::HasSubstr("Later(int, int) failed: negative")));
}

TEST_F(TaskTest, WorksOnThePoolInLanes) {
  // Written from pool threads without a lock. That works because jobs of one lane run one after
  // another, in the order they were given.
  auto order = std::make_shared<std::vector<int>>();
  std::vector<Task<int>> jobs;
  for (int i = 0; i < 20; ++i)
    jobs.push_back(Background(
        [order, i] {
          order->push_back(i);
          return i;
        },
        "lane"));
  const Task<> failing = Background([] { throw std::runtime_error("broken"); });
  const AnyTask all = AllOf(Each(jobs));
  // Results from the pool arrive in the loop's steps, so the test must keep stepping. The limit
  // keeps a lost job from hanging it.
  for (int i = 0; i < 2000 && !(all.IsDone() && failing.IsDone()); ++i) {
    std::this_thread::sleep_for(1ms);
    Loop::Step();
  }
  EXPECT_TRUE(std::ranges::is_sorted(*order));
  EXPECT_EQ(order->size(), 20u);
  EXPECT_EQ(failing.Core()->GetState(), TaskCore::State::Failed);
}

TEST_F(TaskTest, AChainOfAnswersNeedsNoFrame) {
  const auto chain = []() -> Task<> {
    for (int i = 0; i < 5; ++i) co_await Background([] {});
  };
  const Task<> all = chain();
  const auto frame = FrameNumber();
  // Rest takes in answers from the pool without beginning a frame, so five jobs in a row cost no
  // frame.
  for (int i = 0; i < 2000 && !all.IsDone(); ++i) Loop::Rest(std::chrono::steady_clock::now() + 5ms);
  EXPECT_TRUE(all.IsDone());
  EXPECT_EQ(FrameNumber(), frame);
}

TEST_F(TaskTest, ABurstOfAnswersIsSpreadOverFramesInItsOrder) {
  std::vector<int> order;
  // Together these need at least 20 ms. One step may run some of them but has to leave the rest
  // for later frames.
  for (int i = 0; i < 20; ++i)
    Deliver([&order, i] {
      std::this_thread::sleep_for(1ms);
      order.push_back(i);
    });
  Loop::Step();
  EXPECT_GT(order.size(), 0u);
  EXPECT_LT(order.size(), 10u);
  // Comes while others still wait, and must queue up behind them instead of overtaking.
  Deliver([&order] { order.push_back(20); });
  for (int i = 0; i < 20; ++i) Loop::Step();
  EXPECT_EQ(order.size(), 21u);
  EXPECT_TRUE(std::ranges::is_sorted(order));
}

TEST_F(TaskTest, OnlyTheLatestRunCounts) {
  Latest slot;
  std::stop_source parent;
  // The second Begin takes the slot from the first. A run also stops being current when the token
  // it was given is stopped.
  const auto first = slot.Begin(parent.get_token()), second = slot.Begin(parent.get_token());
  EXPECT_FALSE(first.IsCurrent());
  EXPECT_TRUE(second.IsCurrent());
  parent.request_stop();
  EXPECT_FALSE(second.IsCurrent());
}

static Task<> NoteTwice(std::function<void()> note) {
  note();
  co_await NextFrame();
  note();
}
// Posts a note, then starts another task a frame later, which shows whether an errand is passed on
// through both.
static Task<> Set(std::function<void()> note) {
  Post(note);
  co_await NextFrame();
  Forget(NoteTwice(note));
}

TEST_F(TaskTest, WhatATaskStartsIsOnItsErrandUntilThatEnds) {
  std::vector<std::string> notes;
  const std::function<void()> note = [&] {
    // Current gives a weak pointer, so lock is null when there is no errand or it has ended. The
    // cast is right only because this test's errands are strings.
    const auto errand = std::static_pointer_cast<std::string>(Errand::Current().lock());
    notes.push_back(errand ? *errand : "none");
  };
  const auto frame = [&] {
    notes.clear();
    Loop::Step();
    return notes;
  };
  Event<> event;
  event.Add(&*desk, note);
  auto errand = std::make_shared<std::string>("errand");
  // Raise calls the listener during the errand, yet it notes "none": a listener works for itself,
  // not for whoever raised the event.
  Errand::Run(errand, [&] {
    Forget(Set(note));
    event.Raise();
  });
  note();
  EXPECT_THAT(notes, ElementsAre("none", "none")) << "a listener, and whoever goes on afterwards";
  EXPECT_THAT(frame(), ElementsAre("errand", "errand")) << "what was started later, and what was posted";
  // The tasks themselves don't keep the errand alive. The last note of NoteTwice still comes, but
  // finds no errand.
  errand.reset();
  EXPECT_THAT(frame(), ElementsAre("none"));
}

TEST_F(TaskTest, TheAppStartsAgainWhileAHundredTasksWait) {
  for (int start = 0; start < 3; ++start) {
    // Depths 0 to 3 give chains of one to four tasks, so the end of the loop meets waits at
    // different levels.
    for (int i = 0; i < 100; ++i) Forget(SceneObject::Make("Desk")->Add<Desk>()->Nested(i % 4));
    Post([] { Forget(Later(5, 1)); });
    // Or turns being stopped into a 0, and the loop then asks again. Loop::End has to finish even
    // with tasks that start new work each time they are stopped.
    const auto insist = []() -> Task<> {
      while (true) co_await Background([] { return 1; }, "lane").Or(0);
    };
    for (int i = 0; i < 9; ++i) Forget(insist());
    Loop::Step();
    EXPECT_GE(WhoWaits().size(), 100u);
    Loop::End();
    EXPECT_EQ(TaskCore::Count(), 0);
    // Neither tasks nor objects may be left, since the next round starts in the same process.
    EXPECT_EQ(Object::Count(), 0);
  }
}
