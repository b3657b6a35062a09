// SetWavesList: the waves of a set, and one more row for all of them together.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/sets/SetLevelView.h"
#include "app/collectibles/sets/SetModel.h"

namespace Corvid {
class ScrollCell;
class ScrollViewController;

class SetWaveView final : public SetCompletionView {
 public:
  void Init(const WaveModel& wave, Handler<void()> callback);
};

class SetWavesList final : public Component {
 public:
  Engine::Event<WaveModel> WaveSelectedEvent, AllWavesSelectedEvent;

  void Init(std::vector<WaveModel> waves);

  void OnCreated() override;

 private:
  void OnCellAdded(const Ref<ScrollCell>& cell, int index);

  Ref<ScrollViewController> scrollView;
  std::vector<WaveModel> waveModels;  // the last entry stands for all waves
};
}  // namespace Corvid
