/*
 * Draws values as cloned bars, scaled so that the range from least to most fills the height of the
 * window. Generate removes the former bars, places the zero line, and then sizes the bars from it.
 * A value's index is also that of its bar, in OnBarClick and SelectBar.
 */
#include "app/ui/widgets/figures/DynamicGraph.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {

COMPONENT(DynamicGraphBar, FIELD(bar), FIELD(button), FIELD(defaultRoot), FIELD(selectedRoot))
COMPONENT(DynamicGraph, FIELD(graphWindow), FIELD(barTemplate), FIELD(xAxis), FIELD(OnBarClick, "onBarClick"),
          METHOD(SelectBar))

void DynamicGraphBar::OnCreated() {
  if (button) Listen(button->Clicked, &DynamicGraphBar::TellClick);
}

void DynamicGraphBar::Configure(double size, double position) {
  // The pivot is the end that stays at the position: the top for a negative size, so that the
  // positive height extends downwards.
  bar->SetPivot({bar->GetPivot().X, size < 0 ? 1. : 0.});
  bar->SetHeight(std::abs(size));
  bar->SetPosition({bar->GetPosition().X, position});
}

void DynamicGraphBar::SetSelected(bool selected) {
  defaultRoot.Show(!selected);
  selectedRoot.Show(selected);
}

void DynamicGraph::Generate(const std::vector<double>& values) {
  Reset();
  // Starting from 0 keeps the zero line inside the range even if all values have the same sign.
  double least = 0, most = 0;
  for (const double value : values) least = std::min(least, value), most = std::max(most, value);
  const double scale = most > least ? graphWindow->GetHeight() / (most - least) : 0;
  // Centres the range on position 0. Values of -10 and 30 in a height of 200 give a scale of 5 and
  // a zero line at -50, so the bars end at -100 and 100.
  const double zero = -(least + most) / 2 * scale, halfLine = xAxis->GetHeight() / 2;
  xAxis->SetPosition({xAxis->GetPosition().X, zero});

  bars.resize(values.size());
  for (int i = int(values.size()) - 1; i >= 0; --i) {
    bars[i] = Clone(barTemplate);
    bars[i].Show();
    bars[i]->OnClick.Add(this, [this, i] { OnBarClick.Raise(i); });
    // Each bar begins at the far edge of the zero line, and a bar of 0 just covers the line.
    const double overlap = values[i] < 0 ? -halfLine : halfLine;
    bars[i]->Configure(values[i] == 0 ? 2 * halfLine : overlap + scale * values[i], zero - overlap);
  }
}

void DynamicGraph::SelectBar(int index) {
  // An index that no bar has, such as -1, deselects them all.
  for (int i = 0; i < int(bars.size()); ++i) bars[i]->SetSelected(i == index);
}

void DynamicGraph::Reset() {
  for (const Ref<DynamicGraphBar>& bar : std::exchange(bars, {})) bar.Destroy();
}
}  // namespace Corvid
