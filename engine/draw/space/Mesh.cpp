/*
 * Draws meshes and particles for a camera without a depth buffer, by sorting whole things and
 * painting the far ones first. DrawAll() ranks what the camera reaches; each mesh then projects
 * its points once and draws its slots from that Projection. The setters go through SetShown().
 */
#include "engine/draw/space/Mesh.h"

#include "engine/draw/Renderer.h"
#include "engine/draw/Shown.h"
#include "engine/draw/space/Camera.h"
#include "engine/draw/space/Lens.h"
#include "engine/draw/space/Light.h"
#include "engine/draw/space/Particles.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/Roster.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
COMPONENT(Mesh, PROPERTY(Shape), PROPERTY(Materials), PROPERTY(Color))

namespace {
Roster<Mesh> meshes;

// One mesh as a camera sees it.
class Projection {
 public:
  // Points and range flags share the shape's point indices, and isSeen shares its triangle
  // indices. The triangles are only referred to, so the shape must outlive the projection.
  Projection(const Geometry& shape, const Transform& world, const Lens& lens, const Box& area)
      : triangles(shape.GetTriangles()) {
    for (const Geometry::Point& point : shape.GetPoints()) {
      const Vector3 seen = lens.Project(world.Outward(point.At));
      // Inward() takes a point, so the normal is added to the eye's origin, which cancels out and
      // leaves a pure direction.
      const Vector3 normal = lens.Eye.Inward(lens.Eye.Origin + world.Turned(point.Normal).Normalised());
      points.push_back({area.Center() + seen.Flat() * area.Size() / 2,
                        lens.Shrink(seen.Z),
                        {point.Texel.X, 1 - point.Texel.Y},
                        {normal.X, normal.Y, -normal.Z}});
      isInRange.push_back(seen.Z >= lens.Near && seen.Z <= lens.Far);
    }
    for (const Geometry::Triangle& triangle : triangles) isSeen.push_back(Sees(triangle));
  }

  void Draw(Renderer& renderer, int slot, const Finish& finish, const Color& color) const {
    Renderer::Solid solid{points};
    for (size_t i = 0; i < triangles.size(); ++i) {
      const Geometry::Triangle& triangle = triangles[i];
      if (triangle.Slot != slot || !isSeen[i]) continue;
      solid.Triangles.push_back(triangle.Corners);
      // A side belongs to the silhouette when nothing adjoins it in this slot or what adjoins it
      // isn't seen. Sides between two seen triangles are left out.
      for (int side = 0; side < 3; ++side)
        if (const int beyond = triangle.Neighbours[side]; beyond < 0 || !isSeen[beyond])
          solid.Outline.push_back({triangle.Corners[side], triangle.Corners[(side + 1) % 3]});
    }
    renderer.Draw(solid, finish, color);
  }

 private:
  bool Sees(const Geometry::Triangle& triangle) const {
    const auto [a, b, c] = triangle.Corners;
    const Vector2 toB = points[b].At - points[a].At, toC = points[c].At - points[a].At;
    // One corner out of range drops the whole triangle; nothing is clipped. The product is
    // positive only for corners that run counter-clockwise in the picture, so triangles seen from
    // behind or edge-on go too.
    return isInRange[a] && isInRange[b] && isInRange[c] && toB.X * toC.Y > toB.Y * toC.X;
  }

  const std::vector<Geometry::Triangle>& triangles;
  std::vector<Renderer::SolidPoint> points;
  std::vector<bool> isInRange, isSeen;
};

// The farthest thing is drawn first. In one plane the higher offset comes first, then the older thing.
auto RankOf(const Component& seen, Vector3 at, const std::shared_ptr<Material>& material, const Lens& lens) {
  static constexpr double STEPS = 1e4;  // of depth in a unit, that still count as different planes
  const double depth = lens.Project(at).Z;
  // The map sorts upwards, so depth is negated: 5 gives -50000 and comes before 3 with -30000. A
  // depth of 5.00004 rounds to the same plane as 5. Without the id, emplace() would lose the
  // second of two things with equal depth and offset.
  return std::tuple(-std::round(depth * STEPS), material ? -material->GetNumber("_DepthOffset") : 0,
                    seen.GetId());
}
}  // namespace

void Mesh::DrawAll(Renderer& renderer, const Camera& camera, const Box& area) {
  const Lens lens = camera.GetLens();
  std::map<std::tuple<double, double, std::uint64_t>, std::variant<Ref<Mesh>, Ref<Particles>>> seen;
  meshes.Each([&](Mesh& mesh) {
    // The rank reads the first material, so the list may not be empty, though that material may be
    // null.
    if (mesh.IsActive() && mesh.shape && !mesh.materials.empty() && camera.Reaches(*mesh.GetObject()))
      seen.emplace(RankOf(mesh, mesh.GetObject()->GetPlacement().GetPosition(), mesh.materials.front(), lens),
                   Ref<Mesh>(&mesh));
  });
  for (const Ref<Particles>& particles : Particles::SeenBy(camera))
    seen.emplace(RankOf(*particles, particles->GetMiddle(), particles->GetMaterial(), lens), particles);
  for (const auto& [rank, thing] : seen)
    std::visit([&](const auto& one) { one->Draw(renderer, lens, area); }, thing);
}

void Mesh::Draw(Renderer& renderer, const Lens& lens, const Box& area) const {
  const SceneObject& object = *GetObject();
  const Projection projection(*shape, object.GetPlacement().GetWorld(), lens, area);
  const Color lit = color * Light::On(object);
  // The first slot is drawn last, since its smoothed outline lies over what adjoins it.
  for (int slot = int(materials.size()) - 1; slot >= 0; --slot)
    if (materials[slot]) projection.Draw(renderer, slot, {materials[slot], values, true}, lit);
}

void Mesh::Enlist() {
  meshes.Add(*this);
}

// Switching a mesh on or off alters the picture without any setter being called.
void Mesh::OnSwitched() {
  NoteChange();
}

void Mesh::SetShape(std::shared_ptr<Geometry> value) {
  SetShown(shape, std::move(value));
}
void Mesh::SetColor(const Color& value) {
  SetShown(color, value);
}
void Mesh::SetMaterials(std::vector<std::shared_ptr<Material>> value) {
  SetShown(materials, std::move(value));
}
void Mesh::SetValues(std::shared_ptr<ValueBlock> value) {
  SetShown(values, std::move(value));
}

void Mesh::SetMaterial(int slot, std::shared_ptr<Material> value) {
  if (slot < 0) return;
  // Slots that are skipped stay null: setting slot 2 of an empty list leaves 0 and 1 undrawn.
  if (slot >= int(materials.size())) materials.resize(slot + 1);
  SetShown(materials[slot], std::move(value));
}

std::shared_ptr<Material> Mesh::OwnMaterial(int slot) {
  if (slot < 0 || slot >= int(materials.size()) || !materials[slot]) return nullptr;
  copies.resize(materials.size());
  // `copies` remembers which materials were made here. While the slot still holds its copy, that
  // one is returned again; once another material has been set, a new copy is made of it.
  if (copies[slot] != materials[slot]) copies[slot] = materials[slot] = materials[slot]->Copy();
  return materials[slot];
}
}  // namespace Engine
