#include "engine/base/Object.h"

namespace Engine {
static int objects = 0;

Object::Object() {
  static uint64_t last = 0;
  identity = new Identity{.object = this, .number = ++last};
  ++objects;
}

Object::~Object() {
  --objects;
  while (endings) endings->Detach();
  identity->object = nullptr;
  identity->gone = identity->buried = true;
  if (--identity->references == 0) delete identity;
}

int Object::Count() {
  return objects;
}

void Object::Show(bool) {}

void Object::Destroy() {
  if (identity->gone) return;
  MarkGone();
  Bury();
  Unpin();
}

void Object::Unpin() {
  if (--pins > 0) return;
  pins = 1;  // its destructor may begin a last task, though not one that waits
  delete this;
}

void Object::Bury() {
  identity->gone = identity->buried = true;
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
