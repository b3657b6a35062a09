// Layers: all that is seen, from the lowest to the uppermost. By camera order, canvas order and place in the
// tree.
#pragma once
#include "engine/draw/Place.h"
#include "engine/draw/Region.h"
#include "engine/ui/layout/Space.h"

namespace Engine {
class Renderer;
class Visual;

class Layers {
 public:
  // Targets that the picture shows are to be drawn before the renderer finishes: see Targets.
  static void Draw(Renderer& renderer);
  // Draws one canvas alone, as if it were switched on.
  static void DrawAlone(Renderer& renderer, const Rectangle& canvas);
  // Draws one canvas alone in its own units, however it stands in space.
  static void DrawForTarget(Renderer& renderer, const Rectangle& canvas);
  // The visuals that take touches at a point of the space, the uppermost first.
  static std::vector<Ref<Visual>> Find(Vector2 point);
  // The visuals of one canvas that take touches at a point in its own units, the uppermost first.
  static std::vector<Ref<Visual>> FindOn(const Rectangle& canvas, Vector2 point);

  static void SettleAll();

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

  static void CollectAll();
  static void CollectAlone(const Rectangle& canvas, std::optional<Transform> ownFrame);
  static void Collect(int from, int to, const Canvas* alone);
  static Engine::Place PlaceOf(const Rectangle& rectangle);
  static Standing Stand(const Rectangle& rectangle, const Standing& above, const Canvas* alone);
  static int FindLayer(const Canvas& canvas, int above);
  static void DrawAll(Renderer& renderer, std::vector<Ref<Camera>> inSpace = {});
  static std::vector<Ref<Visual>> FindCollected(Vector2 point);
  static void DrawNode(Renderer& renderer, const Rectangle& rectangle, const Standing& standing);

  static inline std::optional<Transform> frame;  // in which places are told, if not in the world
  static inline std::vector<Standing> standings;
  static inline std::vector<Region> clips;
  static inline std::vector<Box> windows;  // what of the view each clip leaves
  static inline std::vector<Layer> layers;
  static inline std::vector<Stretch> stretches;
};

// The objects of these visuals, each once and in the same order.
std::vector<Ref<SceneObject>> ObjectsOf(const std::vector<Ref<Visual>>& visuals);
}  // namespace Engine
