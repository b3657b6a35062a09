// Components: the order of their hooks, and what ends with them.
#include <gmock/gmock.h>

#include "engine/base/OnExit.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/Loop.h"
#include "engine/scene/SceneObject.h"

using namespace Engine;
using testing::ElementsAre;

namespace {
// Shared by all tellers and tests of this file; Calls() empties it, and the fixture's end clears
// the rest.
std::vector<std::string> calls;

class Teller : public Component {
 public:
  void OnCreated() override { Tell("created"); }
  void OnEnabled() override { Tell("enabled"); }
  void OnStarted() override { Tell("started"); }
  void OnFrame() override { Tell("frame"); }
  void OnDisabled() override { Tell("disabled"); }
  void OnDestroyed() override { Tell("destroyed"); }

  Task<> Blink(std::string name) {
    // Speaks up however the coroutine ends, whether it runs out or is stopped while it waits.
    const OnExit exit([name] { calls.push_back("no more " + name); });
    calls.push_back(name);
    // Emptied before it is called: the function starts Blink again, and that one would otherwise
    // call it once more, without end.
    if (const auto next = std::exchange(AtOnce, nullptr)) next();
    co_await Delay(9);
  }

  Routine Blinking{this};
  std::function<void()> AtOnce;
  static inline std::string HidesAt;

 private:
  void Tell(const std::string& what) {
    calls.push_back(GetObject()->GetName() + " " + what);
    // Hides the object from inside the hook just told, in the middle of a walk through the tree.
    if (calls.back() == HidesAt) GetObject()->SetActive(false);
  }
};
COMPONENT(Teller)
class Unlisted : public Component {};

class ComponentTest : public testing::Test {
 protected:
  ~ComponentTest() override {
    // Comes before Loop::End, whose hooks would otherwise still hide things; the calls are cleared
    // after it, since those hooks tell too.
    Teller::HidesAt.clear();
    Loop::End();
    calls.clear();
  }
  static std::vector<std::string> Calls() { return std::exchange(calls, {}); }
};
}  // namespace

TEST_F(ComponentTest, HooksRunParentsFirstForWholeTrees) {
  const Ref<SceneObject> original = SceneObject::Make("A");
  // Components added to an inactive object hear nothing yet, so the whole tree can be built before
  // its first hook.
  original->SetActive(false);
  original->Add<Teller>();
  SceneObject::Make("B", original)->Add<Teller>();
  SceneObject::Make("C", original)->Add<Teller>();
  EXPECT_THAT(Calls(), ElementsAre());

  // B hides itself while the tree is being created. C is created nonetheless, but B is neither
  // enabled nor started and gets no frames.
  Teller::HidesAt = "B created";
  original->SetActive(true);
  EXPECT_THAT(Calls(), ElementsAre("A created", "B created", "C created", "A enabled", "C enabled"));
  Loop::Step();
  EXPECT_THAT(Calls(), ElementsAre("A started", "C started", "A frame", "C frame"));
  // OnDisabled comes at once, OnDestroyed with the next frame. B was never enabled, so it hears
  // only the latter.
  original.Destroy();
  EXPECT_THAT(Calls(), ElementsAre("A disabled", "C disabled"));
  Loop::Step();
  EXPECT_THAT(Calls(), ElementsAre("A destroyed", "B destroyed", "C destroyed"));
}

TEST_F(ComponentTest, HoldsOneRoutineAtATime) {
  const auto teller = SceneObject::Make("A")->Add<Teller>();
  Calls();
  teller->Blinking.Start(&Teller::Blink, "one");
  teller->Blinking.Start(&Teller::Blink, "two");
  EXPECT_THAT(Calls(), ElementsAre("one", "no more one", "two"));

  // "four" is started from inside "three", while that is still running its first lines. "three"
  // must be over before "four" says a word, just as when it waits.
  teller->AtOnce = [&] { teller->Blinking.Start(&Teller::Blink, "four"); };
  teller->Blinking.Start(&Teller::Blink, "three");
  EXPECT_THAT(Calls(), ElementsAre("no more two", "three", "no more three", "four"));
  // Disabling ends the routine before OnDisabled is told, and a disabled component starts no new
  // one: "five" isn't heard.
  teller->SetEnabled(false);
  EXPECT_FALSE(teller->Blinking.IsRunning());
  teller->Blinking.Start(&Teller::Blink, "five");
  EXPECT_THAT(Calls(), ElementsAre("no more four", "A disabled"));
}

TEST_F(ComponentTest, NothingIsMadeBelowWhatIsGone) {
  const Ref<SceneObject> holder = SceneObject::Make("Holder"), other = SceneObject::Make("Other");
  other->Add<Unlisted>();
  const auto teller = other->Add<Teller>();
  // Cloning a component clones the object it sits on, here also with a component that has no
  // COMPONENT entry.
  EXPECT_EQ(Clone(teller, holder)->GetObject()->GetParent(), holder);
  holder.Destroy();
  // No frame has passed since the destruction, yet the holder already counts as absent.
  EXPECT_THROW(Clone(teller, holder), AbsentReference);
  EXPECT_THROW(SceneObject::Make("Lost", holder), AbsentReference);
}
