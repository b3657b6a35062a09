/*
 * Registers each object and carries it through its end. Destroy marks it gone, Bury ends whatever
 * is attached to it, and the last Unpin deletes it. The Identity lives on until no Ref holds it.
 */
#include "engine/base/Object.h"

#include <atomic>
#include <boost/unordered/unordered_flat_set.hpp>

#include "engine/base/Census.h"

namespace Engine {
// The set of all objects is never destroyed, since objects may die while the program ends.
static boost::unordered_flat_set<Object*>& InMemory() {
  static auto* const OBJECTS = new boost::unordered_flat_set<Object*>;
  return *OBJECTS;
}

std::vector<Ref<Object>> AllObjects() {
  std::vector<Ref<Object>> all;
  for (Object* object : InMemory())
    if (!object->WasDestroyed()) all.emplace_back(object);
  return all;
}

std::uint64_t NextCensusId() {
  static std::atomic<std::uint64_t> last = std::uint64_t(1) << 62;
  return ++last;
}

Object::Object() {
  static uint64_t last = 0;
  identity = new Identity{.object = this, .number = ++last};
  InMemory().insert(this);
}

Object::~Object() {
  InMemory().erase(this);
  while (endings) endings->Detach();
  identity->object = nullptr;
  identity->gone = identity->buried = true;
  if (--identity->references == 0) delete identity;
}

int Object::Count() {
  return int(InMemory().size());
}

void Object::Show(bool) {}

void Object::Destroy() {
  if (identity->gone) return;
  MarkGone();
  Bury();
  Unpin();
}

// The first pin is the object's own. With one task running there are two: Destroy leaves one, and
// the task's Unpin deletes.
void Object::Unpin() {
  if (--pins > 0) return;
  pins = 1;  // its destructor may begin a last task, though not one that waits
  delete this;
}

void Object::Bury() {
  // Set before the loop, so that Attach refuses newcomers and the list can run empty.
  identity->gone = identity->buried = true;
  // End may release a task's pin; this one keeps the object in memory until the loop is over.
  Pin();
  while (endings) {
    Ending* first = endings;
    first->Detach();
    first->End();
  }
  Unpin();
}

bool Ending::Attach(Object* to) {
  if (to->identity->buried) return false;
  owner = to;
  next = to->endings;
  if (next) next->previous = this;
  to->endings = this;
  return true;
}

void Ending::Detach() {
  if (!owner) return;
  (previous ? previous->next : owner->endings) = next;
  if (next) next->previous = previous;
  owner = nullptr;
  previous = next = nullptr;
}
}  // namespace Engine
