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
  // Goes on while hidden, and gives way to the next colour that is set.
  void FadeTo(const Color& target, double seconds, Clock clock = Clock::Game);

  // A second tint, for whoever dims many widgets without knowing their colours.
  Color GetShade() const { return shade; }
  void SetShade(const Color& value);
  // Draws it through a look, at the price of a draw call of its own. Shared with whoever has it too.
  const std::shared_ptr<Engine::Material>& GetMaterial() const { return material; }
  void SetMaterial(std::shared_ptr<Engine::Material> value);

  // Whether it can be touched, even where it is transparent. A control switches that on for itself, so only
  // what shields others, or has a handler that is no control, says so.
  bool TakesTouches = false;

  // Paints anew in the next frame. Setters of what is seen call it; a new size does so by itself.
  void Redraw();

  static void StepFades();

 protected:
  // In its own units, from its pivot: what it fills is GetArea(). The colour is its own business.
  virtual void Draw(Painter& painter) = 0;
  // The room it needs by itself, if any. Heights are asked for once the width is settled.
  virtual std::optional<Needs> Measure(Axis /*axis*/) { return std::nullopt; }
  Box GetArea() const;
  // Asked in every drawn frame: whether what it painted is out of date, though nobody called Redraw().
  virtual bool IsStale() const { return false; }
  // It may need other room now.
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

// Those that take touches and lie under this pixel, uppermost first: nothing that is clipped off, and nothing
// of a canvas that is off.
std::vector<Ref<Visual>> VisualsAt(Vector2 pixel);
}  // namespace Engine
