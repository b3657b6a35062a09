// Events: who hears what, while listeners come, go and fail.
#include <gmock/gmock.h>

#include "engine/base/Logged.h"

using namespace Engine;
using testing::ElementsAre;

namespace {
// Shared by all ears. Raised empties it before each round, and the fixture does so at its end, so
// nothing carries over.
std::vector<std::string> heard;

class Ear : public Listener {
 public:
  explicit Ear(std::string name) : name(std::move(name)) {}
  void Hear() {
    heard.push_back(name);
    if (OnHear) OnHear();
  }
  void HearNumber(int number) { heard.push_back(name + std::to_string(number)); }
  int Double(int number) { return 2 * number; }

  std::function<void()> OnHear;

 private:
  std::string name;
};

class EventTest : public testing::Test {
 protected:
  // Some tests have destroyed an ear already, so Destroy must bear being called again.
  ~EventTest() override {
    heard.clear();
    for (const Ref<Ear>& ear : {a, b, c}) ear.Destroy();
  }
  std::vector<std::string> Raised(int number = 0) {
    heard.clear();
    happened.Raise(number);
    return heard;
  }

  const Ref<Ear> a = new Ear("a"), b = new Ear("b"), c = new Ear("c");
  Event<int> happened;
};
}  // namespace

TEST_F(EventTest, TellsEachOnceInOrder) {
  Subscriptions cell;
  Subscription ending;
  // The second pass adds the same again. An object with one of its methods counts as one listener,
  // whether added directly or through the cell, but two closures can't be compared, so c hears
  // twice.
  for (int i = 0; i < 2; ++i) {
    ending = happened.Add(a, &Ear::HearNumber);
    cell.Listen(happened, &*b, &Ear::HearNumber);
    happened.Add(&*c, [this](int number) { c->HearNumber(number); });
  }
  EXPECT_THAT(Raised(7), ElementsAre("a7", "b7", "c7", "c7"));
  cell.Clear();
  ending.Drop();
  EXPECT_THAT(Raised(7), ElementsAre("c7", "c7"));
  c.Destroy();
  EXPECT_FALSE(happened.HasListeners());
}

TEST_F(EventTest, GoesThroughThoseThatWereThere) {
  for (const Ref<Ear>& ear : {a, b, c}) happened.Add(ear, &Ear::Hear);
  // Runs in the middle of a round. Removing b comes too late for that round and "late" is added
  // too late for it, while the destroyed c is skipped at once. In the second round a adds another
  // "late", which again has to wait.
  a->OnHear = [this] {
    happened.Remove(&*b, &Ear::Hear);
    happened.Add(&*a, [](int) { heard.emplace_back("late"); });
    c.Destroy();
  };
  EXPECT_THAT(Raised(), ElementsAre("a", "b"));
  EXPECT_THAT(Raised(), ElementsAre("a", "late"));
}

TEST_F(EventTest, AnAbsentReferenceCostsOneListenerAnErrorTheRest) {
  for (const Ref<Ear>& ear : {a, b, c}) happened.Add(ear, &Ear::Hear);
  // Calling through an empty reference ends this handler alone, so b still hears.
  a->OnHear = [] { Ref<Ear>()->Hear(); };
  // An ordinary exception leaves Raise and ends the round, so c is not reached.
  b->OnHear = [] { throw std::runtime_error("no"); };
  // A failing listener of the log must not disturb the round either.
  Logged().Add(&*c, [](const LogEntry&) { throw std::runtime_error("a log must not fail"); });
  EXPECT_THROW(Raised(), std::runtime_error);
  EXPECT_THAT(heard, ElementsAre("a", "b"));
}

TEST_F(EventTest, AHandlerIsAValue) {
  using Doubling = Handler<int(int)>;
  const Doubling handler(a, &Ear::Double), closure(&*b, [](int number) { return number; });
  EXPECT_EQ(handler, Doubling(a, &Ear::Double));
  EXPECT_NE(handler, Doubling(b, &Ear::Double));
  // A closure has no identity to compare, so its handler isn't even equal to itself.
  EXPECT_NE(closure, closure);
  EXPECT_EQ(handler(4) + closure(1), 9);
  a.Destroy();
  EXPECT_FALSE(handler);
  // With its object gone, the handler answers with the default value of its return type instead of
  // calling.
  EXPECT_EQ(handler(4), 0);
}
