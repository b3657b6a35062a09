// Lifetimes: components that stop, destroy, clone and answer each other at random, from hooks and exits too.
// Afterwards nothing may be left, and the sanitizers find nothing.
#include <gmock/gmock.h>

#include "engine/base/OnExit.h"
#include "engine/base/Random.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/Loop.h"
#include "engine/scene/SceneObject.h"

using namespace Engine;

namespace {
class Imp;
// Every random choice comes from here, and each round seeds it with the number that a failure
// prints.
std::mt19937 chance;
std::vector<Ref<Imp>> imps;
std::vector<AnyTask> tasks;
// Shared by Work and Mischief, which set each other off: depth bounds how far Mischief nests,
// budget how much happens within a frame.
int depth = 0, budget = 0;

// The count must not be 0, as the remainder would be undefined; callers make sure that their list
// isn't empty.
int Pick(size_t count) {
  return int(chance() % count);
}
void Mischief();

class Imp : public Component {
 public:
  std::string Mine = "text on the heap, so that a stale object shows";
  Completion<std::string> Choice{this};
  // Brings an answer of its own, so Work awaits it as it is, while it awaits Choice with
  // Or("none").
  Completion<std::string> Bound{this, "dismissed"};
  Event<> Happened;
  std::vector<Ref<Imp>> Friends;

  // Does one to four random things, most of which can wait, and may await itself or others one or
  // two levels deeper. The text is taken by value, since the coroutine can outlive its caller.
  Task<std::string> Work(int level, std::string text) {
    // Runs at the end of every Work, whether it returned, threw or was stopped, and touches the
    // component, so one that was freed too early would show here. The text is cut to 60 beyond 90
    // letters, so it can't grow without end.
    OnExit exit([this, text] {
      Mine += text.substr(0, 1);
      if (Mine.size() > 90) Mine.resize(60);
      if (Pick(6) == 0) Mischief();
    });
    for (int i = 1 + Pick(4); i > 0; --i) {
      // Once the budget is used up each round waits first, which carries the work over to later
      // frames instead of going on within this one.
      if (--budget < 0) co_await Delay(0.02);
      // Picked anew each round, because the list may have changed during a wait. It may be a
      // component that is gone, hence the checks below.
      const Ref<Imp> other = imps.empty() ? Ref<Imp>(this) : imps[size_t(Pick(imps.size()))];
      switch (Pick(12)) {
        case 0:
          co_await NextFrame();
          break;
        case 1:
          co_await Delay(Pick(3) * 0.02);
          break;
        case 2:
          if (level < 4) text = co_await Work(level + 1, text);
          break;
        case 3:
          if (level < 4 && other) text = co_await other->Work(level + 1, text);
          break;
        case 4:
          if (level < 3) {
            std::vector<AnyTask> all{Delay(0.01)};
            // Three at once multiply quickly, so they go two levels down: from level 2 they run at
            // 4, where nothing nests further.
            for (int k = 0; k < 3; ++k) all.push_back(Work(level + 2, text));
            co_await AllOf(all);
          }
          break;
        case 5:
          if (level < 3) {
            std::vector<AnyTask> all{Work(level + 2, text), Delay(0.03)};
            co_await FirstOf(all);
          }
          break;
        case 6:
          if (other) text = co_await other->Choice.Answer().Or("none");
          break;
        case 7:
          if (other) text = co_await other->Bound.Answer();
          break;
        case 8:
          Mischief();
          break;
        case 9:
          Happened.Raise();
          break;
        case 10:
          // Lets an error pass through whoever awaits this, which must leave as little behind as a
          // return.
          if (Pick(8) == 0) throw std::runtime_error("planned");
          break;
        case 11:
          if (!tasks.empty()) {
            // The task may be one that waits for this very coroutine; the delay makes sure that
            // the wait ends.
            std::vector<AnyTask> all{tasks[size_t(Pick(tasks.size()))], Delay(0.05)};
            co_await FirstOf(all);
          }
          break;
      }
    }
    co_return text + Mine.substr(0, 4);
  }

  void Hear() {
    if (Pick(4) == 0) Mischief();
  }
  void Toggle() {
    // A running routine is stopped half the time and otherwise started over, so Start also meets
    // one that is still running.
    if (blink.IsRunning() && Pick(2) == 0)
      blink.Stop();
    else
      blink.Start(&Imp::Work, 3, "blink");
  }

  void OnCreated() override {
    if (Pick(10) == 0) Mischief();
  }
  void OnEnabled() override { Run(&Imp::Work, 2, "enabled"); }
  void OnFrame() override {
    if (Pick(9) == 0) Toggle();
  }
  void OnDisabled() override {
    if (Pick(5) == 0) Mischief();
  }
  // Everything that is awkward at the end: touching friends that may be gone, starting work,
  // answering those who wait, and hanging a new child on an object that is just ending.
  void OnDestroyed() override {
    for (const Ref<Imp>& other : Friends)
      if (other) other->Mine += "!";
    if (Pick(4) == 0) Forget(Work(3, "late"));
    if (Pick(4) == 0) Choice.Complete("from the hook");
    if (Pick(9) == 0) SceneObject::Make("Ghost", GetObject())->Add<Imp>();
  }

 private:
  Routine blink{this};
};
COMPONENT(Imp, FIELD(Friends), FIELD(Happened))

void Disturb(const Ref<Imp>& imp) {
  // Needs a list that isn't empty, which Mischief sees to. The other may be gone, or the same as
  // imp.
  const Ref<Imp> other = imps[size_t(Pick(imps.size()))];
  switch (Pick(11)) {
    case 0:
      imp.Destroy();
      break;
    case 1:
      imp->GetObject()->SetActive(!imp->GetObject()->IsActive());
      break;
    case 2:
      imp->Choice.Complete("yes");
      break;
    case 3:
      imp->Bound.Complete("no");
      break;
    case 4:
      // Stops a copy of the handle: the exits that this runs may add to tasks or drop from it,
      // which would move or remove the entry itself.
      if (!tasks.empty()) AnyTask(tasks[size_t(Pick(tasks.size()))]).Stop();
      break;
    case 5:
      if (imps.size() < 60 && !imp->WasDestroyed()) {
        const Ref<Imp> copy = Clone(imp);
        // The copy's own OnCreated may make mischief and destroy it, so it can be gone by now.
        // Mischief sorts out empty entries later.
        if (copy) copy->Friends.push_back(imp);
        imps.push_back(copy);
      }
      break;
    case 6:
      tasks.push_back(imp->Work(0, "again"));
      if (tasks.size() > 30) tasks.erase(tasks.begin());
      break;
    case 7:
      imp->StopRoutines();
      break;
    case 8:
      imp->Toggle();
      break;
    case 9:
      imp->GetObject()->Remove(imp);
      break;
    case 10:
      if (!other) break;
      imp->Happened.Add(other, &Imp::Hear);
      // An object can't hang below its own child, so this is left out when imp already sits
      // somewhere under the other.
      if (Pick(3) == 0 && !imp->GetObject()->IsBelow(*other->GetObject()))
        other->GetObject()->SetParent(imp->GetObject(), Keep::Local);
      break;
  }
}

void Mischief() {
  if (--budget < 0 || depth > 6 || imps.empty()) return;
  ++depth;
  // Counts down even when Disturb throws, as a QuietEnd may pass through; otherwise depth would
  // stay too high for the rest of the test.
  OnExit exit([] { --depth; });
  std::erase_if(imps, [](const Ref<Imp>& imp) { return !imp; });
  // Hands over a copy of the reference, because Disturb can add to imps or set off another
  // Mischief that erases from it, and a reference into the list would then dangle.
  if (!imps.empty()) Disturb(Ref<Imp>(imps[size_t(Pick(imps.size()))]));
}
}  // namespace

TEST(Lifetime, NothingIsLeftWhateverHappens) {
  // What exists beforehand is the measure, so things from elsewhere don't count as left over.
  const int objects = Object::Count(), cores = TaskCore::Count();
  const int seeds = std::getenv("LIFETIME_SEEDS") ? std::atoi(std::getenv("LIFETIME_SEEDS")) : 60;
  for (int seed = 0; seed < seeds; ++seed) {
    chance.seed(unsigned(seed));
    for (int i = 0; i < 8; ++i) imps.push_back(SceneObject::Make("Imp")->Add<Imp>());
    for (int frame = 0; frame < 60; ++frame) {
      // Filled up for each frame; Work and Mischief both draw on it.
      budget = 40;
      // The try stands inside the loop, so a QuietEnd costs one piece of mischief and not the rest
      // of the frame.
      for (int i = 0; i < 4; ++i) try {
          Mischief();
        } catch (const QuietEnd&) {
        }
      Loop::Step();
    }
    // The lists hold references and tasks, so they are emptied before the loop ends and the counts
    // are taken.
    imps.clear();
    tasks.clear();
    Loop::End();
    ASSERT_EQ(Object::Count(), objects) << "seed " << seed;
    // Names those who still wait, which tells more than the bare count.
    ASSERT_EQ(TaskCore::Count(), cores) << "seed " << seed << "\n" << testing::PrintToString(WhoWaits());
  }
}
