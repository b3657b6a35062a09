// Mesh: a shape in space, drawn with its materials for the cameras that see it. There is no depth buffer:
// whole meshes lie on top of each other, the nearest uppermost, and only what faces the camera is drawn.
#pragma once
#include "engine/base/math/Box.h"
#include "engine/draw/Material.h"
#include "engine/draw/space/Geometry.h"
#include "engine/scene/Component.h"

namespace Engine {
class Camera;
class Renderer;
struct Lens;

class Mesh final : public Component {
 public:
  // Draws all that the camera sees, particles too, into this part of the renderer's plane.
  static void DrawAll(Renderer& renderer, const Camera& camera, const Box& area);

  const std::shared_ptr<Geometry>& GetShape() const { return shape; }
  void SetShape(std::shared_ptr<Geometry> value);
  Color GetColor() const { return color; }
  void SetColor(const Color& value);

  // One material for each slot of the shape, shared with whoever has them too.
  // A slot without a material isn't drawn.
  const std::vector<std::shared_ptr<Material>>& GetMaterials() const { return materials; }
  void SetMaterials(std::vector<std::shared_ptr<Material>> value);
  void SetMaterial(int slot, std::shared_ptr<Material> value);
  // A copy of the slot's material that may be changed for this mesh alone. It is made when it is first asked
  // for. Null for a slot without a material.
  std::shared_ptr<Material> OwnMaterial(int slot = 0);

  // These values are laid over those of all the mesh's materials.
  const std::shared_ptr<ValueBlock>& GetValues() const { return values; }
  void SetValues(std::shared_ptr<ValueBlock> value);

 private:
  void Enlist() override;
  void OnSwitched() override;
  void Draw(Renderer& renderer, const Lens& lens, const Box& area) const;

  std::shared_ptr<Geometry> shape;
  std::vector<std::shared_ptr<Material>> materials, copies;
  std::shared_ptr<ValueBlock> values;
  Color color;
};
}  // namespace Engine
