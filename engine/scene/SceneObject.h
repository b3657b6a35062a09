// SceneObject: a node of the scene tree, made of components. Later children are drawn on top.
#pragma once
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Placement.h"

namespace Engine {
class Scene;
enum class Keep { Local, World };
enum class Inactive { Skip, Too };

class SceneObject final : public Object {
 public:
  // An object that is made without a parent stands in a scene that never goes.
  static Ref<SceneObject> Make(std::string name, const Ref<SceneObject>& parent = {});

  const std::string& GetName() const { return name; }
  void SetName(std::string value) { name = std::move(value); }
  bool IsActive() const { return active; }
  void SetActive(bool value);
  bool IsActiveInTree() const;
  void Show(bool on) override { SetActive(on); }
  // Hides the object at once. Its destroyed hooks run, and its memory goes, at the end of the frame.
  void Destroy() override;
  void DestroyChildren();
  // A list whose items have moved to other rows says so: from now on this object, and all below it, stands
  // for something else. GetPurpose changes then, for whoever remembers what the object stood for.
  void Repurpose();
  // A row that knows its item says so each time it is filled: only another item changes what it stands for.
  void StandFor(const std::string& itemId);
  std::uint64_t GetPurpose() const;
  bool HasItem() const;  // so it is in such a row
  void Remove(const Ref<Component>& component);

  Ref<SceneObject> GetParent() const;
  void SetParent(const Ref<SceneObject>& value, Keep keep);
  std::vector<Ref<SceneObject>> GetChildren() const;
  int CountChildren() const { return int(children.size()); }
  int GetIndex() const;
  void SetIndex(int value);
  void MoveFirst() { SetIndex(0); }
  void MoveLast();
  bool IsBelow(const SceneObject& other) const;  // or that one itself

  Placement& GetPlacement() { return placement; }
  const Placement& GetPlacement() const { return placement; }

  template <class T>
  Ref<T> Add() {
    auto* component = new T;
    Attach(component);
    return component;
  }

  template <class T>
  Ref<T> GetOrAdd() {
    const Ref<T> present = Get<T>();
    return present ? present : Add<T>();
  }

  // Find a component of this object, of this object or the nearest above it, and of this object or the first
  // below it, depth first. T may be an interface.
  template <class T>
  Ref<T> Get() const {
    for (Component* component : components)
      if (auto* found = dynamic_cast<T*>(component); found && !component->IsGone()) return found;
    return {};
  }
  template <class T>
  Ref<T> GetAbove(Inactive inactive = Inactive::Skip) const {
    for (const SceneObject* at = this; at; at = at->parent)
      if (at->Counts(inactive))
        if (Ref<T> found = at->Get<T>()) return found;
    return {};
  }
  template <class T>
  Ref<T> GetBelow(Inactive inactive = Inactive::Skip) const {
    if (!Counts(inactive)) return {};
    if (Ref<T> found = Get<T>()) return found;
    for (const SceneObject* child : children)
      if (Ref<T> found = child->GetBelow<T>(inactive)) return found;
    return {};
  }
  template <class T>
  std::vector<Ref<T>> GetAllBelow(Inactive inactive = Inactive::Skip) const {
    std::vector<Ref<T>> all;
    EachBelow(inactive, [&all](const SceneObject& object) {
      for (Component* component : object.components)
        if (auto* found = dynamic_cast<T*>(component); found && !component->IsGone()) all.push_back(found);
    });
    return all;
  }
  Ref<SceneObject> Child(std::string_view path) const;  // "A/B", "." itself, ".." up
  Ref<SceneObject> Named(std::string_view name) const;  // the first below with this name, active or not

  // These are for walks that change nothing, since they count no references.
  template <class Visit>
  void EachChild(Visit visit) const {
    for (SceneObject* child : children) visit(*child);
  }
  template <class Visit>
  void EachComponent(Visit visit) const {
    for (Component* component : components) visit(*component);
  }
  template <class Visit>
  void EachBelow(Inactive inactive, Visit visit) const {
    if (!Counts(inactive)) return;
    visit(*this);
    for (const SceneObject* child : children) child->EachBelow(inactive, visit);
  }

  // Grows with every change of a tree: of parents, of order, and of what is active.
  static std::uint64_t TreeChanges();
  // Changes whenever the object gets or loses a component.
  int GetMakeup() const { return makeup; }
  // Called for each tree that takes its place in a scene or below another object, and for an object that gets
  // a component, before hooks run.
  static inline void (*Joined)(SceneObject& object) = nullptr;

 private:
  friend class Component;
  friend class FrameHooks;
  friend class Graveyard;
  friend class Placement;
  friend class Scene;
  friend class Scenes;
  friend class TreeBuilder;

  explicit SceneObject(std::string name) : name(std::move(name)), placement(*this) {}

  bool Counts(Inactive inactive) const { return inactive == Inactive::Too || IsActiveInTree(); }
  // The root of a template has no place in a scene, and neither has an object that was destroyed.
  bool HasPlace() const { return parent || scene; }
  std::vector<SceneObject*>& Siblings() const { return parent ? parent->children : RootsOf(*scene); }
  static std::vector<SceneObject*>& RootsOf(Scene& scene);
  void Attach(Component* component);
  void Hold(Component* component);               // without its hooks
  void MoveTo(SceneObject* under, Scene* root);  // a root of that scene when under nobody
  void Enter(SceneObject* under, Scene* root);
  void LeaveTree();
  void Activate() { EnterAll(AllComponents()); }
  void Deactivate();
  static void EnterAll(const std::vector<Ref<Component>>& components);
  std::vector<Ref<Component>> AllComponents() const;
  void AddAllBelow(std::vector<SceneObject*>& all);

  std::string name;
  bool active = true;
  bool leaving = false;  // being destroyed: nothing in it becomes active again
  SceneObject* parent = nullptr;
  Scene* scene = nullptr;  // of a root
  std::vector<SceneObject*> children;
  std::vector<Component*> components;
  int makeup = 0;
  std::uint64_t purpose = 0;
  bool hasItem = false;  // and so what stands above makes no difference
  Placement placement;
};

// Copies the whole tree: fields are taken as they are now, and references inside the tree lead into the copy.
// The copy becomes the last child of `parent`, or else of the original's parent, and has run its hooks when
// the call returns.
Ref<SceneObject> CloneObject(const Ref<SceneObject>& original, const Ref<SceneObject>& parent);
Ref<Component> CloneComponent(const Ref<Component>& original, const Ref<SceneObject>& parent);
template <class T>
Ref<T> Clone(const Ref<T>& original, const Ref<SceneObject>& parent = {}) {
  if constexpr (std::is_same_v<T, SceneObject>)
    return CloneObject(original, parent);
  else
    return CloneComponent(original, parent).template As<T>();
}
}  // namespace Engine
