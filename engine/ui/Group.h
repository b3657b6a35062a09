// Group: fades, switches off or takes out of reach all that lies below it.
#pragma once
#include "engine/ui/Part.h"

namespace Engine {
class Group final : public Part {
 public:
  // The opacity is multiplied into the colours, so things that overlap show through each other.
  double GetOpacity() const { return opacity; }
  void SetOpacity(double value);
  // Whether the controls below can be used.
  bool IsInteractable() const { return interactable; }
  void SetInteractable(bool value);
  // When this is off, touches go through to what lies behind.
  bool TakesTouches = true;

  // Whether all groups on this object and above it are interactable.
  static bool AllowUse(const SceneObject& object);
  // Grows whenever a group begins or ceases to be interactable.
  static std::uint64_t Switches() { return switches; }

 private:
  void Join(Parts& parts) override { parts.OfGroup = this; }
  void OnSwitched() override;

  double opacity = 1;
  bool interactable = true;
  static inline std::uint64_t switches = 0;
};
}  // namespace Engine
