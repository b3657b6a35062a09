// Gesture: decides who gets what of a pointer's way from press to release.
#pragma once
#include "engine/base/Time.h"
#include "engine/ui/input/Pointer.h"

namespace Engine {
// What takes touches under a pixel, on canvases and in space, the uppermost first.
std::vector<Ref<SceneObject>> ObjectsAt(Vector2 pixel);

class Gesture {
 public:
  enum class Device { Finger, Mouse };

  void BeginFrame() { wentDown = false; }
  void Move(Vector2 to, Device by);
  void Press(PointerButton button);
  void Release(PointerButton button);
  void Turn(Vector2 wheel);
  void Leave();  // the mouse left the window
  // Finds anew what lies under the pointer: things may have come, gone or moved while it rested.
  void Look();

  // For so many seconds no press counts.
  void Rest(double seconds) { restsUntil = std::max(restsUntil, RealTime() + seconds); }
  bool Heeds(Vector2 at) const;  // see Heed.h

  const PointerEvent& GetEvent() const { return event; }
  bool IsDown() const { return isDown; }
  bool WentDown() const { return wentDown; }
  bool IsByMouse() const { return device == Device::Mouse; }

 private:
  Ref<SceneObject> Top() const { return event.Hits.empty() ? nullptr : event.Hits.front(); }
  bool IsAtLastTap(Vector2 place) const;
  Ref<SceneObject> FindWhereTapped() const;
  bool IsTappedStillThere() const;
  bool IsOnClickable() const;
  bool IsAsPressed() const;
  Ref<SceneObject> FindInOtherRow() const;
  void NoteTap(double time);
  void NoteScreen();
  void LiftVeils();
  void FindHits();
  void FindHovered();
  void FindDragged();
  void Drag();

  // The last one that counted.
  struct Tap {
    Ref<SceneObject> On;  // what it was to click, as long as that is there
    std::uint64_t Purpose = 0;
    bool IsOnFixture = false;
    Vector2 Place;
    double Time = -1e9;
    double LastTry = -1e9;  // of any tap there since, whether it counted or not
    // What has had something to click there, and since when the latest of them has.
    std::vector<Ref<Canvas>> Canvases;
    double ScreenCameAt = -1e9;
  };

  PointerEvent event;
  Ref<Camera> topCamera;       // through which the uppermost hit is seen
  Ref<SceneObject> pressedOn;  // the uppermost thing under the press
  Ref<SceneObject> clickable, dragged, hovered;
  Vector2 clickableMiddle;              // at the press
  std::uint64_t purpose = 0;            // of the clickable, then
  bool isOnItem = false;                // whether it stood for a row's item
  std::vector<Ref<SceneObject>> veils;  // that the press was beside
  Tap lastTap;
  double restsUntil = -1e9;
  std::uint64_t seenChanges = 0;
  bool isDown = false, wentDown = false;
  bool counts = false;     // the press
  bool isPresent = false;  // a lifted finger is nowhere
  Device device = Device::Finger;
};
}  // namespace Engine
