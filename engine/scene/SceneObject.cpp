/*
 * Keeps the scene tree whole while hooks that may change it are running. A move unlinks the
 * object, links it last in its new place and counts the change, and only then are components told.
 * They are told from a list of references gathered beforehand, so a hook can destroy some of them
 * without breaking the walk. An object stands below a parent or among the roots of a scene; with
 * neither it has no place.
 */
#include "engine/scene/SceneObject.h"

#include "engine/base/Changes.h"
#include "engine/scene/Graveyard.h"
#include "engine/scene/Scenes.h"

namespace Engine {
static std::uint64_t treeChanges = 1;

std::uint64_t SceneObject::TreeChanges() {
  return treeChanges;
}

static void NoteTreeChange() {
  ++treeChanges;
  NoteChange();
}

Ref<SceneObject> SceneObject::Make(std::string name, const Ref<SceneObject>& parent) {
  // An unset reference asks for a root in the lasting scene. One that was set is dereferenced even
  // if its object is gone, so it is not quietly taken for no parent.
  SceneObject* const under = parent.WasSet() ? &*parent : nullptr;
  auto* object = new SceneObject(std::move(name));
  object->Enter(under, &Scene::Lasting());
  return object;
}

bool SceneObject::IsActiveInTree() const {
  if (WasDestroyed()) return false;
  for (const SceneObject* at = this; at->active && !at->leaving; at = at->parent)
    if (!at->parent) return at->scene;  // a tree that is being built, or a template, stands in no scene
  return false;
}

void SceneObject::SetActive(bool value) {
  if (active == value || WasDestroyed()) return;
  // Read before the flag changes, to compare with the state after it. Below a hidden parent both
  // are false, so only the flag and the count change and no hook runs.
  const bool was = IsActiveInTree();
  active = value;
  NoteTreeChange();
  if (was)
    Deactivate();
  else if (IsActiveInTree())
    Activate();
}

void SceneObject::Repurpose() {
  static std::uint64_t purposes = 0;
  // The counter is shared by all objects, so no two calls give the same number.
  purpose = ++purposes;
  hasItem = false;
}

void SceneObject::StandFor(const std::string& itemId) {
  if (itemId.empty()) return Repurpose();  // nobody can tell whether it is the same
  purpose = std::hash<std::string>()(itemId);
  hasItem = true;
}

std::uint64_t SceneObject::GetPurpose() const {
  std::uint64_t sum = 0;
  // Adds up the purposes from here to the nearest object with an item, that one included. With 2
  // here, 50 on a row with an item and 7 on the list above it, the sum is 52, so a change to the
  // list does not show.
  for (const SceneObject* at = this; at; at = at->hasItem ? nullptr : at->parent) sum += at->purpose;
  return sum;
}

bool SceneObject::HasItem() const {
  return hasItem || (parent && parent->HasItem());
}

Ref<SceneObject> SceneObject::GetParent() const {
  return parent;
}

std::vector<Ref<SceneObject>> SceneObject::GetChildren() const {
  return {children.begin(), children.end()};
}

std::vector<SceneObject*>& SceneObject::RootsOf(Scene& scene) {
  return scene.roots;
}

int SceneObject::GetIndex() const {
  if (!HasPlace()) return 0;
  const auto& siblings = Siblings();
  return int(std::ranges::find(siblings, this) - siblings.begin());
}

void SceneObject::SetIndex(int value) {
  if (!HasPlace()) return;
  auto& siblings = Siblings();
  // Having a place means being in the list, so the upper bound is at least 0. Among three
  // siblings, 5 becomes 2 and -1 becomes 0.
  const int index = GetIndex(), wanted = std::clamp(value, 0, int(siblings.size()) - 1);
  if (index == wanted) return;
  // Erasing first makes the wanted index the final one: A moved to 2 in A B C leaves B C, then
  // gives B C A.
  siblings.erase(siblings.begin() + index);
  siblings.insert(siblings.begin() + wanted, this);
  NoteTreeChange();
}

void SceneObject::MoveLast() {
  SetIndex(std::numeric_limits<int>::max());
}

bool SceneObject::IsBelow(const SceneObject& other) const {
  for (const SceneObject* at = this; at; at = at->parent)
    if (at == &other) return true;
  return false;
}

void SceneObject::SetParent(const Ref<SceneObject>& value, Keep keep) {
  // Read first, since that may destroy either object.
  const auto stand = keep == Keep::World ? std::optional(placement.GetStand()) : std::nullopt;
  if (WasDestroyed() || (value.WasSet() && (!value || value->WasDestroyed()))) throw AbsentReference{};
  SceneObject* const under = value ? &*value : nullptr;
  if (under == parent) return;
  // IsBelow counts the object itself, so it cannot become its own parent either. A ring would make
  // every walk up the tree endless.
  if (under && under->IsBelow(*this)) throw std::logic_error(name + " cannot stand below itself");

  MoveTo(under, &Scene::Lasting());
  // Comes after the move, which invalidates the placement, and before the hooks, so that they find
  // the object where it stood.
  if (stand) placement.SetStand(*stand);
  // The components are told even if the object was as active before: a hook may move it before their turn to
  // hear of the last change has come.
  if (IsActiveInTree())
    Activate();
  else
    Deactivate();
}

void SceneObject::LeaveTree() {
  if (!HasPlace()) return;
  auto& siblings = Siblings();
  siblings.erase(std::ranges::find(siblings, this));
  parent = nullptr;
  scene = nullptr;
}

void SceneObject::MoveTo(SceneObject* under, Scene* root) {
  // Must come first: the old list of siblings is found through the parent and scene that the next
  // lines overwrite.
  LeaveTree();
  parent = under;
  scene = under ? nullptr : root;
  Siblings().push_back(this);
  placement.Invalidate();
  NoteTreeChange();
  if (Joined) Joined(*this);
}

void SceneObject::Enter(SceneObject* under, Scene* root) {
  MoveTo(under, root);
  if (IsActiveInTree()) Activate();
}

std::vector<Ref<Component>> SceneObject::AllComponents() const {
  std::vector<Ref<Component>> all;
  EachBelow(Inactive::Too, [&all](const SceneObject& object) {
    for (Component* component : object.components) all.push_back(component);
  });
  return all;
}

void SceneObject::AddAllBelow(std::vector<SceneObject*>& all) {
  all.push_back(this);
  for (SceneObject* child : children) child->AddAllBelow(all);
}

// Hooks may show, hide, clone and destroy, so each component is asked anew whether it is still its turn.
void SceneObject::EnterAll(const std::vector<Ref<Component>>& all) {
  for (const Ref<Component>& component : all)
    if (component && component->object->IsActiveInTree()) component->EnsureCreated();
  // A second pass, so that Enter starts only after the first has gone through the whole list. The
  // first asks only about the object, this one asks the component itself.
  for (const Ref<Component>& component : all)
    if (component && component->IsActive()) component->Enter();
}

// Reaches components in inactive objects too, so Leave is also called on some that had not
// entered.
void SceneObject::Deactivate() {
  for (const Ref<Component>& component : AllComponents())
    if (component) component->Leave();
}

void SceneObject::Hold(Component* component) {
  component->object = this;
  Pin();  // a component whose task still runs can ask for its object
  components.push_back(component);
  ++makeup;
  component->OnHeld();
}

void SceneObject::Attach(Component* component) {
  Hold(component);
  NoteTreeChange();
  if (Joined) Joined(*this);
  if (IsActiveInTree()) component->Enter();
}

void SceneObject::Destroy() {
  if (WasDestroyed() || leaving) return;
  // Set before the hooks run: the whole tree below then counts as inactive, and a second Destroy
  // from a hook returns at once. The object leaves its parent only after them, so they can still
  // look upwards.
  leaving = true;
  Deactivate();
  LeaveTree();
  NoteTreeChange();
  Graveyard::Take(*this);
}

void SceneObject::DestroyChildren() {
  // Walks a copy, since each child takes itself out of the list.
  for (const Ref<SceneObject>& child : GetChildren()) child.Destroy();
}

void SceneObject::Remove(const Ref<Component>& component) {
  if (!component || component->WasDestroyed() || component->object != this) return;
  component->SetEnabled(false);
  // Switching it off may have run hooks that destroyed it, so it is asked again before it is taken
  // out.
  if (!component || component->WasDestroyed()) return;
  std::erase(components, &*component);
  ++makeup;
  NoteTreeChange();
  Graveyard::Take(*component);
}

Ref<SceneObject> SceneObject::Child(std::string_view path) const {
  // For "A/../B" this goes to child A, back up, then to child B. Empty steps are skipped, so
  // "A//B" equals "A/B" and an empty path gives the object itself. A missing child or a step above
  // the root gives an absent reference.
  const SceneObject* at = this;
  while (at && !path.empty()) {
    const size_t end = path.find('/');
    const std::string_view step = path.substr(0, end);
    path = end == path.npos ? "" : path.substr(end + 1);
    if (step == "." || step.empty()) continue;
    if (step == "..") {
      at = at->parent;
      continue;
    }
    const auto next = std::ranges::find(at->children, step, &SceneObject::name);
    at = next == at->children.end() ? nullptr : *next;
  }
  return const_cast<SceneObject*>(at);
}

Ref<SceneObject> SceneObject::Named(std::string_view wanted) const {
  for (SceneObject* child : children) {
    if (child->name == wanted) return child;
    if (Ref<SceneObject> found = child->Named(wanted)) return found;
  }
  return {};
}
}  // namespace Engine
