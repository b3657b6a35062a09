// PullRefreshPanel: a list that is pulled far enough beyond an end, and let go, asks for a refresh.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
class ScrollJumpButton;

class PullRefreshPanel : public Component {
 public:
  enum class RefreshType { Beginning, Ending, Both };
  BOOST_DESCRIBE_NESTED_ENUM(RefreshType, Beginning, Ending, Both)

  Engine::Event<> OnRefresh;
  Engine::Event<> OnRefreshEnding;  // it rests then, until Reset

  void Init(const Ref<ScrollArea>& area);
  void Reset();
  bool IsPulled() const;

  void OnCreated() override;
  void OnStarted() override;
  void OnFrame() override;

 private:
  enum class Activation { None, Beginning, Ending };

  void RefreshPullState();
  void Measure();
  void Fire();
  double GetPull(Axis axis);
  void SetActivation(Activation value);
  void SetMeter(double fraction);
  void Report(const std::exception& error) const;

  Ref<ScrollArea> scrollRect;
  Ref<ScrollJumpButton> scrollJumpButton;  // its tap refreshes too
  Ref<Rectangle> pullWindow;               // as long as a full pull
  Vector2 pullBuffer;                      // so far a pull doesn't count
  Ref<SceneObject> meterRoot, activatedRoot;
  Ref<Picture> meter;
  Ref<Animator> activatedAnimator;
  RefreshType refreshType = RefreshType::Beginning;
  bool notFullViewportEndingRefresh = true;

  Subscription scrolled;
  Activation activation = Activation::None;
  bool cleared = true, locked = false;
  Vector2 lastSize;  // of the content
};
}  // namespace Corvid
