// Geometry: the triangles of something in space. Content gives a plate with round corners, which faces -z, as
// a camera that isn't turned sees it:
//
//   "shape": { "size": [1, 1.39], "radius": 0.065, "depth": 0.03 }
//
// Its face takes a mesh's first material. With a depth it is a slab, whose edge and back take the second.
#pragma once
#include <array>
#include <memory>
#include <optional>
#include <vector>

#include "engine/base/math/Ray.h"
#include "engine/base/math/Transform.h"
#include "engine/base/records/Json.h"

namespace Engine {
class Reading;

class Geometry {
 public:
  struct Point {
    Vector3 At, Normal;
    Vector2 Texel;  // 0 to 1 across its picture, from the lower left corner
  };
  struct Triangle {
    std::array<int, 3> Corners;  // counter-clockwise where it is seen
    int Slot = 0;                // which material it takes
    // The triangle of the same slot beyond the side that begins at each corner. -1 means none.
    std::array<int, 3> Neighbours{-1, -1, -1};
  };
  struct Crossing {
    double Distance;
    Vector2 Texel;
  };

  Geometry(std::vector<Point> points, std::vector<Triangle> triangles);
  static std::shared_ptr<Geometry> Plate(Vector2 size, double radius = 0, double depth = 0);

  const std::vector<Point>& GetPoints() const { return points; }
  const std::vector<Triangle>& GetTriangles() const { return triangles; }

  // Both answer for a shape that stands at `world`. A ray meets only triangles that face it.
  Bounds GetBounds(const Transform& world) const;
  std::optional<Crossing> Meet(const Ray& ray, const Transform& world) const;

 private:
  void FindNeighbours();

  std::vector<Point> points;
  std::vector<Triangle> triangles;
};

void ReadValue(std::shared_ptr<Geometry>& value, const Json& json, Reading& reading);
void WriteValue(const std::shared_ptr<Geometry>& value, Json& json);
}  // namespace Engine
