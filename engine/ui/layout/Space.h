// Space: lays out all rectangles of all canvases at once, and only when something has changed since. Whoever
// reads a size or a place asks it to settle first.
#pragma once
#include <vector>

#include "engine/ui/layout/Rectangle.h"

namespace Engine {
// Settles everything now, size hooks included.
// When it is called within such a hook, it only asks for another pass.
void LayOutNow();

class Space {
 public:
  // An active rectangle. Everything below it follows it in the list, up to `End`.
  struct Node {
    Rectangle* Rect;
    int Parent;  // -1: it stands under none
    int End;
  };

  static int GetPass() { return pass; }
  static void Settle();
  // While a Pause lives, whoever reads gets the present sizes and places.
  struct Pause {
    Pause() : before(std::exchange(isPaused, true)) {}
    ~Pause() { isPaused = before; }
    Pause(const Pause&) = delete;

   private:
    const bool before;
  };
  // To be called when something has changed that sizes or places depend on.
  static void Ask();
  // True when nothing has changed, or what is read now is the present.
  static bool IsSettled();

  // The nodes as of the last pass: parents first, in the order of the tree.
  static const std::vector<Node>& GetNodes() { return nodes; }
  static bool Has(const Rectangle& rectangle) {
    return std::size_t(rectangle.slot) < nodes.size() && nodes[rectangle.slot].Rect == &rectangle;
  }
  static int SlotOf(const Rectangle& rectangle) { return rectangle.slot; }
  template <class Visit>
  static void EachChild(const Rectangle& parent, Visit visit) {
    if (!Has(parent)) return;
    for (int i = parent.slot + 1; i < nodes[parent.slot].End; i = nodes[i].End) visit(*nodes[i].Rect);
  }

 private:
  friend void LayOutNow();
  static bool HasNews();
  static void Collect();
  static void Collect(SceneObject& object, int parent);
  static void ArrangeAll();
  static void TellResized();
  static void WarnOf(const Ref<Rectangle>& rectangle);

  static inline std::vector<Node> nodes;
  static inline int pass = 0;
  static inline bool isPaused = false;
};
}  // namespace Engine
