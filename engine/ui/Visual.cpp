/*
 * Keeps what a visual paints and its colour fades. Setters clear isDrawn through Redraw(), and
 * GetDrawing() paints again when next asked. Running fades stand in one shared list, which
 * StepFades() moves on in the loop's Animators stage.
 */
#include "engine/ui/Visual.h"

#include "engine/base/Changes.h"
#include "engine/draw/Material.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Shown.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/Loop.h"
#include "engine/ui/layout/Rectangle.h"

namespace Engine {
COMPONENT(Visual, PROPERTY(Color), PROPERTY(Shade), PROPERTY(Material), FIELD(TakesTouches, "takesTouches"))

namespace {
struct Fade {
  Ref<Visual> Who;
  Color From, To;
  double Start, Seconds;
  Engine::Clock Clock;
};
std::vector<Fade> fades;
}  // namespace

void Visual::SetColor(const Color& value) {
  // Ends a running fade, which would otherwise overwrite this colour at its next step. StepFades()
  // uses ShowColor() for that reason.
  std::erase_if(fades, [this](const Fade& fade) { return fade.Who == this; });
  ShowColor(value);
}

void Visual::ShowColor(const Color& value) {
  if (color == value) return;
  color = value;
  Redraw();
}

void Visual::SetShade(const Color& value) {
  SetShown(shade, value);
}

void Visual::SetMaterial(std::shared_ptr<Engine::Material> value) {
  SetShown(material, std::move(value));
}

void Visual::FadeTo(const Color& target, double seconds, Clock clock) {
  const Color from = color;
  // Setting the present colour only ends an older fade. Without a duration the target is set at
  // once, so StepFades() never divides by zero.
  SetColor(seconds > 0 ? from : target);
  if (seconds > 0 && from != target) fades.push_back({this, from, target, Now(clock), seconds, clock});
}

void Visual::StepFades() {
  std::erase_if(fades, [](const Fade& fade) {
    if (!fade.Who) return true;
    const double share = std::min(1., (Now(fade.Clock) - fade.Start) / fade.Seconds);
    // A quarter second into a fade of one second mixes at 0.25; the end takes the target itself,
    // free of rounding.
    fade.Who->ShowColor(share < 1 ? Mix(fade.From, fade.To, float(share)) : fade.To);
    return share >= 1;
  });
}
static const bool visualJoined = Loop::Join(Loop::Stage::Animators, Visual::StepFades);

void Visual::Redraw() {
  isDrawn = false;
  NoteChange();
}

void Visual::ContentChanged() {
  if (IsGone()) return;
  const Rectangle* rectangle = Rectangle::Of(*GetObject());
  // A layout pass is only worth it if the rectangle's size was asked of its content.
  if (rectangle && rectangle->WasAsked()) AskForLayout();
  Redraw();
}

Box Visual::GetArea() const {
  const Rectangle* rectangle = Rectangle::Of(*GetObject());
  return rectangle ? rectangle->GetLocal() : Box{};
}

void Visual::Join(Parts& parts) {
  next = nullptr;
  Visual** last = &parts.FirstVisual;
  while (*last) last = &(*last)->next;
  *last = this;
}

const Drawing& Visual::GetDrawing(const Box& area) {
  if (!isDrawn || drawnArea != area || IsStale()) {
    // Set before painting, so that a Redraw() from within Draw() isn't lost.
    isDrawn = true;
    drawnArea = area;
    Guard([this] {
      Painter painter(drawing);
      Draw(painter);
    });
  }
  return drawing;
}
}  // namespace Engine
