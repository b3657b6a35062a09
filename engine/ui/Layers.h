// Layers: all that is seen, from the lowest to the uppermost. By camera order, canvas order and place in the
// tree.
#pragma once
#include "engine/draw/Region.h"
#include "engine/ui/Space.h"

namespace Engine {
class Renderer;
class Visual;

class Layers {
 public:
  static void Draw(Renderer& renderer);
  // One canvas alone, as if it were switched on.
  static void DrawAlone(Renderer& renderer, const Rectangle& canvas);
  // Those that take touches at a point of the space, the uppermost first.
  static std::vector<Ref<Visual>> Find(Vector2 point);

 private:
  // What a node has from those around it.
  struct Standing {
    double Opacity = 1;
    int Clip = 0, ClipBelow = 0;
    int Layer;
    bool TakesTouches = true;
  };
  struct Layer {
    double CameraOrder;
    int Order;
    bool operator==(const Layer&) const = default;
  };
  // Nodes of one layer that follow each other.
  struct Stretch {
    int Layer, From, To;
  };
  static constexpr int NONE = -1, HIDDEN = -2;

  static void Collect(int from, int to, const Canvas* alone = nullptr);
  static Standing Stand(const Rectangle& rectangle, const Standing& above);
  static int FindLayer(const Canvas& canvas, int above);
  static void DrawAll(Renderer& renderer);
  static void DrawNode(Renderer& renderer, const Rectangle& rectangle, const Standing& standing);

  static inline std::vector<Standing> standings;
  static inline std::vector<Region> clips;
  static inline std::vector<Box> windows;  // what of the view each clip leaves
  static inline std::vector<Layer> layers;
  static inline std::vector<Stretch> stretches;
};
}  // namespace Engine
