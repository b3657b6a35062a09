// Visual: base of all that draws on a canvas. What it paints is kept until Redraw(); place, clips and the
// opacity of groups are added in each drawn frame.
#pragma once
#include "engine/base/Time.h"
#include "engine/base/math/Box.h"
#include "engine/base/math/Color.h"
#include "engine/draw/Drawing.h"
#include "engine/ui/Part.h"
#include "engine/ui/layout/Needs.h"

namespace Engine {
class Material;
class Painter;

class Visual : public Part {
 public:
  Color GetColor() const { return color; }
  void SetColor(const Color& value);
  // A fade goes on while the visual is hidden, and gives way to the next colour that is set.
  void FadeTo(const Color& target, double seconds, Clock clock = Clock::Game);

  // The shade is a second tint, for whoever dims many widgets without knowing their colours.
  Color GetShade() const { return shade; }
  void SetShade(const Color& value);
  // Draws the visual through a look, at the price of a draw call of its own. The material is shared with
  // whoever has it too.
  const std::shared_ptr<Engine::Material>& GetMaterial() const { return material; }
  void SetMaterial(std::shared_ptr<Engine::Material> value);

  // Whether the visual can be touched, even where it is transparent. A control switches that on for itself,
  // so only what shields others, or has a handler that is no control, says so.
  bool TakesTouches = false;

  // Has the visual painted anew in the next frame.
  // Setters of what is seen call this, and a new size does so by itself.
  void Redraw();

  static void StepFades();

 protected:
  // Paints in the visual's own units, from its pivot, and fills GetArea().
  // The colour is the override's own business.
  virtual void Draw(Painter& painter) = 0;
  // The room that the content needs by itself, if any. Heights are asked for once the width is settled.
  virtual std::optional<Needs> Measure(Axis /*axis*/) { return std::nullopt; }
  Box GetArea() const;
  // Whether what was painted is out of date, though nobody called Redraw(). Asked in every drawn frame.
  virtual bool IsStale() const { return false; }
  // To be called when the content may need other room than before.
  void ContentChanged();

 private:
  friend class Layers;
  friend class Rectangle;
  void Join(Parts& parts) final;
  void ShowColor(const Color& value);
  const Drawing& GetDrawing(const Box& area);

  Color color, shade;
  std::shared_ptr<Engine::Material> material;
  Drawing drawing;
  Box drawnArea;
  bool isDrawn = false;
  Visual* next = nullptr;  // another one of the same node, drawn on top
};

// The visuals that take touches and lie under this pixel, the uppermost first. What is clipped off doesn't
// count, nor does a canvas that is off.
std::vector<Ref<Visual>> VisualsAt(Vector2 pixel);
}  // namespace Engine
