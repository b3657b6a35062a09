/*
 * Lists the waves of a set and adds a last row for all of them. Init builds the entries before it
 * sets the row count, and OnCellAdded then ties each cell to its entry by index and picks the
 * event to raise.
 */
#include "app/collectibles/sets/SetWavesList.h"

#include "app/core/text/TermLookup.h"
#include "app/ui/lists/scroll/ScrollViewController.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(SetWaveView, BASE(SetCompletionView))
COMPONENT(SetWavesList, FIELD(scrollView))

void SetWaveView::Init(const WaveModel& wave, Handler<void()> callback) {
  ShowLevel(wave, wave.name);
  InitCallback(std::move(callback));
}

void SetWavesList::OnCreated() {
  Listen(scrollView->CellAdded, &SetWavesList::OnCellAdded);
}

void SetWavesList::Init(std::vector<WaveModel> waves) {
  EnsureCreated();
  scrollView->Clear();
  waveModels = std::move(waves);
  // This entry has just a name, and has to stay last: OnCellAdded knows it by its place.
  waveModels.emplace_back().name = TermLookup::Get("Sets/ALL_WAVES");
  scrollView->Init(int(waveModels.size()));
}

void SetWavesList::OnCellAdded(const Ref<ScrollCell>& cell, int index) {
  const auto view = cell->Find<SetWaveView>();
  if (!view) return;
  const WaveModel& wave = waveModels.at(size_t(index));
  // Comparing addresses instead of names keeps a wave that happens to bear the same name apart
  // from this row.
  const bool isAll = &wave == &waveModels.back();
  view->Init(
      wave, {this, [this, wave, isAll] { (isAll ? AllWavesSelectedEvent : WaveSelectedEvent).Raise(wave); }});
}
}  // namespace Corvid
