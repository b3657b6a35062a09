// ObjectCycler: shows the items of a list one after another in one view, for as long as it is shown.
#pragma once
#include "app/Corvid.h"
#include "engine/base/Random.h"
#include "engine/scene/Component.h"

namespace Corvid {
struct ObjectCyclerData {};

template <class TData>
class ObjectCyclerView : public Component {
 public:
  virtual void Init(const TData& /*data*/) {}
};

// Goes round, whatever the items are. Both animators have the states "In" and "Out".
class ObjectCyclerBase : public Component {
 public:
  static constexpr const char *ANIM_IN = "In", *ANIM_OUT = "Out";

  // The display time counts from the end of "In", and includes the delay before the user may skip.
  void Init(double seconds, bool maySkip, double secondsBeforeSkip);

  void OnCreated() override;
  void OnEnabled() override;

 protected:
  // Begins with the first of this many items.
  void Reset(int itemCount);
  virtual void ShowItem(int index) = 0;

 private:
  Task<> Cycle();
  Task<> Display();
  void OfferSkip(bool offered, double from = 0);
  void OnSkip() { isSkipped = true; }

  Ref<Animator> objectAnimator, skipAnimator;
  Ref<SceneObject> skipRoot;
  Ref<Button> skipButton;
  double displayTime = 5, skipDelay = 1;
  bool allowSkip = true;

  int count = 0, currentIndex = -1;
  bool isSkipped = false;
  Routine cycle{this};
};

// A derived component lists the field `view`.
template <class TView, class TData>
class ObjectCycler : public ObjectCyclerBase {
 public:
  // Does nothing without items: the former ones go on.
  void StartSequence(std::vector<TData> cyclerData, bool randomize) {
    if (cyclerData.empty()) return;
    data = std::move(cyclerData);
    if (randomize) Random::Shuffle(data);
    Reset(int(data.size()));
  }

 protected:
  Ref<TView> view;

 private:
  void ShowItem(int index) final { view->Init(data[index]); }

  std::vector<TData> data;
};
}  // namespace Corvid
