// Pointer: the finger or the mouse. Places are in pixels of the screen, y upward.
#pragma once
#include <functional>
#include <string>

#include "engine/scene/SceneObject.h"
#include "engine/ui/input/PointerEvent.h"

namespace Engine {
class Canvas;
}

namespace Engine::Pointer {
Vector2 GetPosition();
bool IsDown();
bool WentDown();  // in this frame
bool IsOverUi();
// What lies on one canvas under an event that code has made, the uppermost first. The event's position is in
// pixels of the canvas's camera, and handlers need that camera as its `PressCamera`.
std::vector<Ref<SceneObject>> Hit(const Ref<Canvas>& canvas, const PointerEvent& event);

// How many pixels the pointer goes before a press becomes a drag.
double GetDragThreshold();
void SetDragThreshold(double pixels);

// For tests. These are played in the coming frames, on the same road as what a user does. A tap takes one
// frame. A drag ends with the finger in motion, unless the finger rests before it is lifted.
void Tap(Vector2 at);
void Drag(Vector2 from, Vector2 to, double seconds = 0.2, double rest = 0);
void Type(const std::string& text);  // a line break is the enter key
bool IsPlaying();

template <class Handler>
std::vector<Ref<Handler>> HandlersOf(const Ref<SceneObject>& object) {
  std::vector<Ref<Handler>> all;
  if (!object) return all;
  object->EachComponent([&all](Component& component) {
    if (auto* handler = dynamic_cast<Handler*>(&component); handler && component.IsActive())
      all.push_back(handler);
  });
  return all;
}

// The nearest object that handles such events: this one, or one above it.
template <class Handler>
Ref<SceneObject> FindUp(Ref<SceneObject> from) {
  while (from && HandlersOf<Handler>(from).empty()) from = from->GetParent();
  return from;
}

// Calls a handler method of all components of the object that have it: Send(card, &ClickHandler::OnClick,
// event). Any interface will do. Tells whether there was such a component.
template <class Handler, class... Parameters, class... A>
bool Send(const Ref<SceneObject>& object, void (Handler::*method)(Parameters...), A&&... arguments) {
  const std::vector<Ref<Handler>> handlers = HandlersOf<Handler>(object);
  for (const Ref<Handler>& handler : handlers)
    if (const Ref<Component> component = handler.template As<Component>())
      component->Guard([&] { ((*handler).*method)(arguments...); });
  return !handlers.empty();
}

// Calls a handler method on the nearest object upwards that has it, and answers that object.
template <class Handler, class... Parameters, class... A>
Ref<SceneObject> SendUp(const Ref<SceneObject>& from, void (Handler::*method)(Parameters...),
                        A&&... arguments) {
  Ref<SceneObject> object = FindUp<Handler>(from);
  Send(object, method, arguments...);
  return object;
}
}  // namespace Engine::Pointer
