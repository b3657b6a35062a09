// Laying out 5,000 nodes after one of them changed.
#include <benchmark/benchmark.h>

#include "engine/scene/Loop.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Picture.h"
#include "engine/ui/layout/Row.h"
#include "engine/ui/layout/Space.h"

using namespace Engine;

static void ChangeOne(benchmark::State& state) {
  // 500 rows and 500 × 9 = 4,500 cells make the 5,000 nodes, with the screen and the column on
  // top.
  static constexpr int ROWS = 500, CELLS = 9;
  const Ref<SceneObject> screen = SceneObject::Make("Screen");
  screen->Add<Canvas>();
  const Ref<SceneObject> column = SceneObject::Make("Column", screen);
  column->Add<Column>();
  Ref<SceneObject> cell;
  for (int i = 0; i < ROWS; ++i) {
    const Ref<SceneObject> row = SceneObject::Make("Row", column);
    row->Add<Row>();
    for (int j = 0; j < CELLS; ++j) {
      cell = SceneObject::Make("Cell", row);
      cell->Add<Picture>();
    }
  }
  Loop::Step();
  double width = 10;
  for (auto _ : state) {
    // Flips between 20 and 10 (30 - 10, then 30 - 20), so the width differs in each round. `cell`
    // is the last one made, in the last row.
    Rectangle::Of(*cell)->SetWidth(width = 30 - width);
    LayOutNow();
  }
  Loop::End();
}
BENCHMARK(ChangeOne)->Name("layout/one_change")->Unit(benchmark::kMillisecond);
