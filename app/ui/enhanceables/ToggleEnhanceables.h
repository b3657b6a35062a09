// Enhanceables that know two positions: one for level 0, and one for every level above it.
#pragma once
#include "app/Corvid.h"
#include "app/ui/enhanceables/Enhanceable.h"

namespace Corvid {
class ActiveToggleEnhanceable : public Enhanceable {
 public:
  void RefreshLevel() override;

 private:
  Ref<SceneObject> toggleObject;  // its own, if unset
  bool activeAtMin = false;
};

class EnableToggleEnhanceable : public Enhanceable {
 public:
  void RefreshLevel() override;

 private:
  Ref<Component> component;
  bool enabledAtMin = false;
};

// While one of several panels is open, the others make room for it.
class OneOpenPanel final : public Component {
 public:
  void OnCreated() override;

 private:
  void MakeRoom();

  std::vector<Ref<Enhanceable>> panels;
};

class TextEnhanceable : public Enhanceable {
 public:
  void RefreshLevel() override;

 private:
  Ref<Text> text;
  std::string minTerm, maxTerm;
  std::optional<bool> displayingMax;
};

// Locks a scroll view above level 0; inverted, at level 0.
class ScrollRectEnhanceable : public Enhanceable {
 public:
  void RefreshLevel() override;

 private:
  bool ShouldLock() const { return (GetLevel() > 0) != invert; }
  void SetLocked(bool locked);
  Task<> LockDelay();

  Ref<ScrollArea> scrollRect;
  bool lockScroll = true, invert = false;
};
}  // namespace Corvid
