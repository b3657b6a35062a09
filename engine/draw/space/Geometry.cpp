/*
 * Builds plates out of triangles and answers how much room they take and where a ray meets them.
 * Plate() lets a PlateBuilder trace one outline and use it for both faces and the edge; the
 * constructor then links each triangle to its neighbours. After that the shape stays as it is, and
 * GetBounds() and Meet() are told with each call where it stands. Content comes in through
 * ReadValue().
 */
#include "engine/draw/space/Geometry.h"

#include <numbers>

#include "engine/base/records/FieldList.h"

namespace Engine {
namespace {
struct PlateData {
  Vector2 Size{1, 1};
  double Radius = 0, Depth = 0;
};

struct OutlinePoint {
  Vector2 At, Outward;
};

// The outline runs counter-clockwise from the right end of the lower side. Its second half mirrors the first.
std::vector<OutlinePoint> OutlineOf(Vector2 size, double radius) {
  static constexpr int CORNER_STEPS = 8, ROUND_STEPS = 32;  // a coin's edge is seen as a circle
  // A plate of 1 by 1.39 with radius 0.065 isn't round, as 0.13 < 1, so its 4 corners get 9 points
  // each. Without a radius a corner still gives two points in one place. Their outward directions
  // differ, which keeps the edge's creases sharp.
  const bool isRound = radius * 2 >= std::min(size.X, size.Y);
  const int steps = radius <= 0 ? 1 : isRound ? ROUND_STEPS : CORNER_STEPS;
  const Vector2 inner = size / 2 - Vector2{radius, radius};
  std::vector<OutlinePoint> outline;
  int quarter = -1;
  for (const Vector2 corner : {Vector2{1, -1}, {1, 1}, {-1, 1}, {-1, -1}}) {
    for (int step = 0; step <= steps; ++step) {
      const double angle = (quarter + double(step) / steps) * std::numbers::pi / 2;
      const Vector2 outward{std::cos(angle), std::sin(angle)};
      outline.push_back({inner * corner + outward * radius, outward});
    }
    ++quarter;
  }
  return outline;
}

class PlateBuilder {
 public:
  PlateBuilder(Vector2 size, double radius) : size(size), outline(OutlineOf(size, radius)) {}

  // A face is cut into bands from side to side: a fan's thin triangles take a software renderer much longer.
  void AddFace(double z, double facing, int slot) {
    const int first = int(Points.size()), last = first + int(outline.size()) - 1;
    for (const OutlinePoint& point : outline) AddPoint(point.At, z, {0, 0, facing});
    // Point i on the right is paired with point last - i on the left. A plain rectangle has 8
    // points and so 3 bands; the outer two have no height and are dropped by AddTriangle(), which
    // leaves 2 triangles.
    for (int i = 0; i + 1 < int(outline.size()) / 2; ++i) {
      std::array quad{first + i, first + i + 1, last - i - 1, last - i};
      // Seen from behind, the same corners run clockwise.
      if (facing > 0) std::ranges::reverse(quad);
      AddQuad(quad, slot);
    }
  }
  void AddEdge(double depth, int slot) {
    const int first = int(Points.size()), count = int(outline.size());
    for (const OutlinePoint& point : outline)
      for (const double z : {-depth / 2, depth / 2})
        AddPoint(point.At, z, {point.Outward.X, point.Outward.Y, 0});
    for (int i = 0; i < count; ++i) {
      // Each outline point gave two points in a row, front then back. The remainder joins the last
      // pair to the first.
      const int here = first + 2 * i, next = first + 2 * ((i + 1) % count);
      AddQuad({here, here + 1, next + 1, next}, slot);
    }
  }

  std::vector<Geometry::Point> Points;
  std::vector<Geometry::Triangle> Triangles;

 private:
  void AddPoint(Vector2 at, double z, Vector3 normal) {
    Points.push_back({{at.X, at.Y, z}, normal, {at.X / size.X + .5, at.Y / size.Y + .5}});
  }
  void AddQuad(std::array<int, 4> corners, int slot) {
    AddTriangle(corners[0], corners[1], corners[2], slot);
    AddTriangle(corners[0], corners[2], corners[3], slot);
  }
  void AddTriangle(int a, int b, int c, int slot) {
    if (Cross(Points[b].At - Points[a].At, Points[c].At - Points[a].At) != Vector3{})
      Triangles.push_back({{a, b, c}, slot});
  }

  Vector2 size;
  std::vector<OutlinePoint> outline;
};
}  // namespace

RECORD(PlateData, FIELD(Size, "size"), FIELD(Radius, "radius"), FIELD(Depth, "depth"))

Geometry::Geometry(std::vector<Point> points, std::vector<Triangle> triangles)
    : points(std::move(points)), triangles(std::move(triangles)) {
  FindNeighbours();
}

std::shared_ptr<Geometry> Geometry::Plate(Vector2 size, double radius, double depth) {
  // A radius beyond half the shorter side would turn the inner rectangle inside out.
  PlateBuilder plate(size, std::min({radius, size.X / 2, size.Y / 2}));
  plate.AddFace(-depth / 2, -1, 0);
  if (depth > 0) {
    plate.AddEdge(depth, 1);
    plate.AddFace(depth / 2, 1, 1);
  }
  return std::make_shared<Geometry>(std::move(plate.Points), std::move(plate.Triangles));
}

// Neighbours are found by where their points lie, since along a crease each side has points of its own.
void Geometry::FindNeighbours() {
  using Spot = std::array<double, 3>;
  std::map<std::tuple<int, Spot, Spot>, int> sides;
  const auto spot = [this](const Triangle& triangle, int corner) {
    const Vector3 at = points[triangle.Corners[corner % 3]].At;
    return Spot{at.X, at.Y, at.Z};
  };
  for (int i = 0; i < int(triangles.size()); ++i)
    for (int side = 0; side < 3; ++side)
      sides[{triangles[i].Slot, spot(triangles[i], side), spot(triangles[i], side + 1)}] = i;
  for (Triangle& triangle : triangles) {
    for (int side = 0; side < 3; ++side) {
      // Triangles that wind alike run along a shared side in opposite directions, so its ends are
      // swapped for the search. With the slot in the key, a slab's front and edge are never
      // neighbours.
      const auto other = sides.find({triangle.Slot, spot(triangle, side + 1), spot(triangle, side)});
      triangle.Neighbours[side] = other == sides.end() ? -1 : other->second;
    }
  }
}

Bounds Geometry::GetBounds(const Transform& world) const {
  // Starting at a point of the shape keeps the origin of `world` out of the box, as it may lie
  // outside.
  Bounds bounds = Bounds::At(points.empty() ? world.Origin : world.Outward(points[0].At));
  for (const Point& point : points) bounds = bounds.With(world.Outward(point.At));
  return bounds;
}

std::optional<Geometry::Crossing> Geometry::Meet(const Ray& ray, const Transform& world) const {
  static constexpr double SEAM = 1e-9;  // no ray slips between two triangles
  std::optional<Crossing> nearest;
  for (const Triangle& triangle : triangles) {
    const Point &a = points[triangle.Corners[0]], &b = points[triangle.Corners[1]],
                &c = points[triangle.Corners[2]];
    const Vector3 toB = world.Turned(b.At - a.At), toC = world.Turned(c.At - a.At);
    const double facing = Dot(Cross(toB, toC), ray.Direction);
    // This drops triangles seen from behind or edge-on, and keeps zero out of the divisions below.
    if (facing <= 0) continue;
    const Vector3 from = ray.Origin - world.Outward(a.At);
    // The shares say how far the hit lies along the sides to b and c. With a at 0, sides (1, 0, 0)
    // and (0, 1, 0) and a ray from (0.25, 0.25, -2) along z, both are 0.25 and the distance is 2.
    const double shareB = Dot(Cross(from, toC), ray.Direction) / facing;
    const double shareC = Dot(Cross(toB, from), ray.Direction) / facing;
    const double distance = -Dot(Cross(toB, toC), from) / facing;
    if (shareB < -SEAM || shareC < -SEAM || shareB + shareC > 1 + SEAM || distance < 0) continue;
    if (nearest && nearest->Distance <= distance) continue;
    nearest = {distance, a.Texel + (b.Texel - a.Texel) * shareB + (c.Texel - a.Texel) * shareC};
  }
  return nearest;
}

void ReadValue(std::shared_ptr<Geometry>& value, const Json& json, Reading& reading) {
  PlateData plate;
  Codec<PlateData>::Read(plate, json, reading);
  // A bad size leaves `value` as it was. The texels are divided by both lengths.
  if (plate.Size.X <= 0 || plate.Size.Y <= 0) return reading.Report("a shape needs a width and a height");
  value = Geometry::Plate(plate.Size, plate.Radius, plate.Depth);
}

void WriteValue(const std::shared_ptr<Geometry>&, Json& json) {
  // Points and triangles don't tell the size, radius and depth they were built from.
  json = nullptr;
}
}  // namespace Engine
