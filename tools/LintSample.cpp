// LintSample: every mistake that lint.query looks for, so that no rule can fall silent unnoticed. It is never
// compiled.
#include "engine/base/Object.h"
#include "engine/base/OnExit.h"
#include "engine/base/Task.h"

namespace Corvid {
class Card : public Engine::Object {
 public:
  Card* Stored = nullptr;
  std::vector<Card*> StoredInAList;
  Engine::Ref<Card> Reference;
  std::function<void()> Later;

  Engine::Task<> HoldsOverAWait() {
    Card* held = Stored;
    co_await Engine::NextFrame();
    held->KeepsClosures(held);
  }

  void KeepsClosures(Card* card) {
    int count = 0;
    Later = [card] { card->Later(); };
    Later = [&count] { ++count; };
  }

  ~Card() { Reference->Later(); }
};
}  // namespace Corvid
