/*
 * Brings sizes and places up to date in the loop's layout stage, or sooner when Settle is called.
 * News is a request, a changed tree or a changed picture size. Settle arranges the listed
 * rectangles until no news is left, and only then tells hooks of new sizes; what they change
 * starts another pass.
 */
#include "engine/ui/layout/Space.h"

#include "engine/base/Changes.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/layout/Layout.h"

namespace Engine {
namespace {
constexpr int MOST_PASSES = 8;

bool isAsked = false;
bool owesHooks = false;  // somebody wasn't created yet when the new size came
std::uint64_t seenTree = 0, seenPictures = 0;
std::vector<Ref<Rectangle>> resized;
Ref<Rectangle> restless;  // whose hook last asked for another pass
Ref<Rectangle> warnedOf;

const bool spaceJoined = Loop::Join(Loop::Stage::Layout, LayOutNow);
}  // namespace

void Space::Ask() {
  isAsked = true;
  NoteChange();
}

bool Space::HasNews() {
  return isAsked || seenTree != SceneObject::TreeChanges() || seenPictures != Texture::SizeChanges();
}

bool Space::IsSettled() {
  return isPaused || !HasNews();
}

void Space::Settle() {
  if (IsSettled()) return;
  const Pause pause;
  restless = nullptr;
  // Rounds 0 to 8 arrange nine times at most, but tell hooks eight times at most: the last gives
  // up first.
  for (int round = 0; HasNews(); ++round) {
    ArrangeAll();
    if (round == MOST_PASSES) return WarnOf(restless);
    if (!HasNews()) TellResized();
  }
}

void LayOutNow() {
  // Within a hook Settle returns at once, so the request waits for the loop around it. Owed hooks
  // aren't news by themselves.
  if (Space::isPaused || owesHooks) isAsked = true;
  Space::Settle();
}

void Space::WarnOf(const Ref<Rectangle>& rectangle) {
  isAsked = false;
  if (std::exchange(warnedOf, rectangle) == rectangle) return;
  const std::string name = rectangle ? rectangle->GetObject()->GetName() : "An object";
  Log(LogLevel::Warning,
      name + " changes the layout whenever it hears of its new size: it was left as it is after " +
          std::to_string(MOST_PASSES) + " passes",
      rectangle ? &*rectangle : nullptr);
}

void Space::Collect() {
  if (seenTree == SceneObject::TreeChanges()) return;
  seenTree = SceneObject::TreeChanges();
  nodes.clear();
  for (const Ref<Scene>& scene : Scenes::GetAll())
    for (const Ref<SceneObject>& root : scene->GetRoots()) Collect(*root, -1);
}

void Space::Collect(SceneObject& object, int parent) {
  if (!object.IsActive()) return;
  Rectangle* const rectangle = Rectangle::Of(object);
  const int slot = rectangle ? int(nodes.size()) : -1;
  if (rectangle) {
    rectangle->slot = slot;
    rectangle->FindParts();
    nodes.push_back({rectangle, parent, 0});
  }
  object.EachChild([slot](SceneObject& child) { Collect(child, slot); });
  // By index, since the children's nodes may have moved the list in memory. A root with two leaves
  // has slots 0, 1, 2 and ends 3, 2, 3.
  if (rectangle) nodes[slot].End = int(nodes.size());
}

void Space::ArrangeAll() {
  ++pass;
  // Cleared before the work, so that a request made during the pass leads to another.
  isAsked = owesHooks = false;
  seenPictures = Texture::SizeChanges();
  Collect();
  for (const Axis axis : {Axis::X, Axis::Y}) {
    for (const Node& node : nodes) {
      node.Rect->SetAround(axis, node.Parent < 0 ? nullptr : nodes[node.Parent].Rect);
      if (node.Rect->lengths[int(axis)].Arranged != pass) node.Rect->ArrangeAlone(axis);
      if (const Layout* layout = node.Rect->parts.OfLayout; layout && layout->IsEnabled())
        node.Rect->parts.OfLayout->Arrange(axis);
    }
  }
  for (const Node& node : nodes) node.Rect->Place();
}

void Space::TellResized() {
  for (const Node& node : nodes)
    if (node.Rect->size != node.Rect->toldSize) resized.push_back(node.Rect);
  for (const Ref<Rectangle>& rectangle : std::exchange(resized, {})) {
    if (!rectangle || !rectangle->IsActive()) continue;
    const bool hadNews = HasNews();
    if (!rectangle->TellSize()) owesHooks = true;
    // Only a hook that turns no news into news is noted, and a later one replaces it.
    if (!hadNews && HasNews()) restless = rectangle;
  }
}
}  // namespace Engine
