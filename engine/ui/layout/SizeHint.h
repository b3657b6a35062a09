// SizeHint: how much room a node asks its layout for, in place of what its content needs. A size below 0 is
// not told.
#pragma once
#include "engine/ui/Part.h"
#include "engine/ui/layout/Needs.h"

namespace Engine {
class SizeHint final : public Part {
 public:
  Vector2 GetMinimum() const { return minimum; }
  void SetMinimum(Vector2 value) { Set(minimum, value); }
  double GetMinimumWidth() const { return minimum.X; }
  void SetMinimumWidth(double value) { Set(minimum.X, value); }
  double GetMinimumHeight() const { return minimum.Y; }
  void SetMinimumHeight(double value) { Set(minimum.Y, value); }

  Vector2 GetPreferred() const { return preferred; }
  void SetPreferred(Vector2 value) { Set(preferred, value); }
  double GetPreferredWidth() const { return preferred.X; }
  void SetPreferredWidth(double value) { Set(preferred.X, value); }
  double GetPreferredHeight() const { return preferred.Y; }
  void SetPreferredHeight(double value) { Set(preferred.Y, value); }

  // The node's share of the room that is left when all have what they prefer.
  Vector2 GetFlexible() const { return flexible; }
  void SetFlexible(Vector2 value) { Set(flexible, value); }
  double GetFlexibleWidth() const { return flexible.X; }
  void SetFlexibleWidth(double value) { Set(flexible.X, value); }
  double GetFlexibleHeight() const { return flexible.Y; }
  void SetFlexibleHeight(double value) { Set(flexible.Y, value); }

  // A layout passes over an ignored node, which lies where its own rectangle says.
  bool IsIgnored() const { return ignored; }
  void SetIgnored(bool value) { Set(ignored, value); }

 private:
  void Join(Parts& parts) override { parts.Hint = this; }

  Vector2 minimum{-1, -1}, preferred{-1, -1}, flexible{-1, -1};
  bool ignored = false;
};
}  // namespace Engine
