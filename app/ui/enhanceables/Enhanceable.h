// Enhanceable: shows a level from 0 (minimized) to 1 (maximized) as something that is seen, and passes it on
// to those that follow it. So one that moves its level by and by animates a whole panel.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
// The values that stand for level 0 and for level 1. Levels outside that range lead on in a straight line.
struct EnhanceableValue {
  double minValue = 0, maxValue = 0;

  void SetBaseMin(double value) { minValue = value; }
  void SetBaseMax(double value) { maxValue = value; }
  double GetValueAtLevel(double level) const { return (maxValue - minValue) * level + minValue; }
};

class Enhanceable : public Component {
 public:
  double GetLevel() const { return level; }
  // Shows the level at once. Enhance goes there in the enhanceable's own way.
  void SetLevel(double value);
  // Leads to a level in the enhanceable's own way: a transition takes its time.
  virtual void Enhance(double value) { SetLevel(value); }
  // The callback comes when the end is reached, unless Minimize or Maximize was called again meanwhile.
  virtual void Minimize(Handler<void()> onComplete = {}) { EnhanceTo(0, std::move(onComplete)); }
  virtual void Maximize(Handler<void()> onComplete = {}) { EnhanceTo(1, std::move(onComplete)); }
  virtual void Reset() { SetLevel(0); }
  Engine::Event<double> OnEnhance;

  // Also switches the followers.
  // An inactive enhanceable keeps its level, but neither shows it nor passes it on.
  void SetActive(bool isActive);
  // Overrides show the present level here.
  virtual void RefreshLevel() {}

  void AddSynchrony(const Ref<Enhanceable>& follower);
  void RemoveSynchrony(const Ref<Enhanceable>& follower);

  void OnCreated() override;

 private:
  void EnhanceTo(double target, Handler<void()> onComplete);
  void Sync();
  Task<> SyncAtFrameEnd();

  double level = 0;
  Ref<Enhanceable> synchronizer;  // the one that it follows
  bool active = true;

  std::vector<Ref<Enhanceable>> synchronies;
  double targetLevel = -1;
  Handler<void()> onEnhanceTargetComplete;
};
}  // namespace Corvid
