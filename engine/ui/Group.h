// Group: fades, switches off or takes out of reach all that lies below it.
#pragma once
#include "engine/ui/Part.h"

namespace Engine {
class Group final : public Part {
 public:
  // Multiplies into the colours: things that overlap show through each other.
  double GetOpacity() const { return opacity; }
  void SetOpacity(double value);
  // Whether controls can be used.
  bool IsInteractable() const { return interactable; }
  void SetInteractable(bool value);
  // Otherwise touches go through to what lies behind.
  bool TakesTouches = true;

  // All groups here and above are interactable.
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
