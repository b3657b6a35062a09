// Cards, drawn: 18 in foil turning in space; a screen of 12 flat ones from pool and memory cache; and what a
// thousand leave behind, twelve at a time. Reveals: the frames of one, and what forty leave behind.
#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/cards/CollectibleFactory.h"
#include "bench/BytesInUse.h"
#include "bench/SignedInApp.h"
#include "engine/draw/Display.h"
#include "engine/draw/space/Camera.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/layout/Rectangle.h"

using namespace Corvid;

namespace {
constexpr size_t SCREENFUL = 12;

// The app with nothing on its screen but cards, a screenful of them or a single one.
class Table {
 public:
  // Fetches the models first, then turns off the canvases of the scenes that are loaded. The
  // grid's own canvas is made later, by the first DealScreenful, and so stays on. The query has to
  // succeed, since its value is taken unchecked.
  Table(const char* parallel, int count) {
    CollectibleFindRequest request;
    request.AddFilter("parallel_id", parallel);
    request.PageCount = count;
    Models = app.Await(CollectibleManager::Instance()->GetCollectiblesAsync(request)).value();
    for (const Ref<Scene>& scene : Scenes::GetAll())
      for (const Ref<SceneObject>& root : scene->GetRoots())
        for (const Ref<Canvas>& canvas : root->GetAllBelow<Canvas>()) canvas->SetEnabled(false);
  }
  // The body runs before the members go, so the cards are given back while the app still stands.
  // It also runs when a benchmark returns early.
  ~Table() {
    Clear();
    Display::Close();
  }

  void Deal(size_t model, const CollectibleCreationData& data, const Ref<SceneObject>& place) {
    // The index wraps round, so callers may count on past the last model: with 48 models, 50 deals
    // model 2. There must be at least one model.
    cards.push_back(CollectibleFactory::Instance()->Create(Models[model % Models.size()], data, place));
  }
  void DealScreenful(size_t first) {
    using enum CollectibleLayerType;
    // The places are made once and serve every later screenful, so dealing again adds no objects
    // for the grid.
    if (grid.empty()) MakeGrid();
    for (size_t i = 0; i < SCREENFUL; ++i)
      Deal(first + i, {.ShowNotOwned = true, .LayerTypes = {Count, Type, Need, Boost}}, grid[i]);
  }
  void AwaitAll() {
    for (const Ref<CollectibleController>& card : cards) app.Await(card->GetLoadingTask());
  }
  // Shows one card as large as a celebration does, with all its effects.
  void Reveal(size_t model, const Ref<SceneObject>& place) {
    // The card before goes first, so that one card at a time stands at the place.
    Clear();
    Deal(model,
         {.Type = TemplateType::MeshTemplate, .Size = TemplateSize::Normal, .GenerateCelebrationFx = true},
         place);
    // The effects start only once the card has loaded. Their end is not awaited, so that the
    // caller can step through the frames while they play.
    AwaitAll();
    Forget(cards.back()->ExecuteAction(CollectibleAction::CELEBRATION_FX_PLAY));
  }
  void Clear() {
    // The list is emptied before the first card is destroyed, so a second Clear finds nothing to
    // destroy.
    for (const Ref<CollectibleController>& card : std::exchange(cards, {}))
      CollectibleFactory::Instance()->Destroy(card);
  }

  CollectibleModels Models;

 private:
  void MakeGrid() {
    const Ref<SceneObject> screen = SceneObject::Make("Grid");
    screen->Add<Canvas>();
    for (int i = 0; i < int(SCREENFUL); ++i) {
      const Ref<Rectangle> place = grid.emplace_back(SceneObject::Make("Place", screen))->Get<Rectangle>();
      place->SetAnchorMax({0, 0});
      place->SetSize({156, 217});
      // Three columns 168 apart and four rows 231 apart leave gaps of 12 and 14 between places of
      // 156 by 217. Place 5 is in column 2 of row 1, at 438, 461.
      place->SetPosition({102. + 168 * (i % 3), 230. + 231 * (i / 3)});
    }
  }

  SignedInApp app;
  std::vector<Ref<SceneObject>> grid;
  std::vector<Ref<CollectibleController>> cards;
};

void DrawFrame() {
  Loop::Step();
  // Waits until the drawing commands are carried out, so that the measured time holds the drawing
  // itself and not just the issuing of commands.
  glFinish();
}

void LookFrom(double distance) {
  const Ref<Camera> camera = SceneObject::Make("Eye")->Add<Camera>();
  camera->SetFieldOfView(40);
  camera->GetObject()->GetPlacement().SetPosition({0, 0, -distance});
}

void TurnInSpace(benchmark::State& state) {
  Table table("parallel-8", 18);
  if (!Display::Open("Cards", 540, 1170)) return state.SkipWithError("there is no display");
  LookFrom(12.8);
  for (int i = 0; i < 18; ++i) {
    const Ref<SceneObject> place = SceneObject::Make("Place");
    // Three columns and six rows around the middle: card 0 is at -1.3, -3.8 and card 17 at 1.3,
    // 3.8.
    place->GetPlacement().SetPosition({1.3 * (i % 3 - 1), 1.52 * (i / 3 - 2.5), 0});
    table.Deal(i, {.Type = TemplateType::MeshTemplate}, place);
  }
  table.AwaitAll();
  // A second of frames goes by unmeasured, which keeps the work of the first ones out of the
  // result.
  for (const double until = RealTime() + 1; RealTime() < until;) DrawFrame();
  for (auto _ : state) DrawFrame();
}

void FillScreen(benchmark::State& state) {
  Table table("parallel-3", 2 * SCREENFUL);
  if (!Display::Open("Cards", 540, 1170)) return state.SkipWithError("there is no display");
  size_t first = 0;
  const auto turnPage = [&] {
    table.Clear();
    // The step comes before the deal, so the first page starts at model 12 and the second at 24,
    // which wraps to 0. From then on the two halves of the 24 models take turns.
    table.DealScreenful(first += SCREENFUL);
    table.AwaitAll();
    DrawFrame();
  };
  // Two pages show each model once before the timing starts, so the measured pages bring no new
  // ones.
  turnPage();
  turnPage();
  for (auto _ : state) turnPage();
}

// Deals the same 48 cards over and over, so that memory which grows is no cache of pictures.
void DealThousand(benchmark::State& state) {
  Table table("parallel-3", 4 * SCREENFUL);
  if (!Display::Open("Cards", 540, 1170)) return state.SkipWithError("there is no display");
  const auto deal = [&](size_t count) {
    // Whole screenfuls are dealt, so a count of 1000 takes 84 rounds, which is 1008 cards.
    for (size_t first = 0; first < count; first += SCREENFUL) {
      table.DealScreenful(first);
      table.AwaitAll();
      DrawFrame();
      // Clearing in each round also means that no card is on the table when memory and objects are
      // counted.
      table.Clear();
    }
  };
  // The first thousand fills the pools and caches, so that the counters show only what grows after
  // that.
  deal(1000);
  const double bytes = BytesInUse();
  const int objects = Object::Count();
  for (auto _ : state) deal(1000);
  state.counters["more_kB"] = (BytesInUse() - bytes) / 1024;
  state.counters["more_objects"] = Object::Count() - objects;
}

// Draws a celebrated card from the first spark on, while the card turns.
void DrawReveal(benchmark::State& state) {
  Table table("parallel-8", 1);
  if (!Display::Open("Cards", 540, 1170)) return state.SkipWithError("there is no display");
  LookFrom(4.9);
  const Ref<SceneObject> place = SceneObject::Make("Place");
  table.Reveal(0, place);
  for (int frame = 0; frame < 90; ++frame) DrawFrame();  // compiles the looks
  // Starts the effects afresh, since the 90 frames before have used up part of the first run.
  table.Reveal(0, place);
  for (auto _ : state) {
    // Steps of 2 add up to 360 over the 180 iterations set below.
    place->GetPlacement().Turn({0, 1, 0}, 2);
    DrawFrame();
  }
}

void RevealForty(benchmark::State& state) {
  Table table("parallel-8", 4);
  if (!Display::Open("Cards", 540, 1170)) return state.SkipWithError("there is no display");
  LookFrom(4.9);
  const Ref<SceneObject> place = SceneObject::Make("Place");
  const auto reveal = [&](size_t count) {
    for (size_t card = 0; card < count; ++card) {
      table.Reveal(card, place);
      // Passes 1.2 seconds of the app's time for each card, in 12 steps, so that its effects get
      // to play before the next card replaces it.
      for (int frame = 0; frame < 12; ++frame) Loop::Step(0.1);
    }
  };
  // Shows each of the four models three times before the count. The last card stays at the place
  // here and after the measured forty alike, so it doesn't count as growth.
  reveal(12);
  const double bytes = BytesInUse();
  const int objects = Object::Count();
  for (auto _ : state) reveal(40);
  state.counters["more_kB"] = (BytesInUse() - bytes) / 1024;
  state.counters["more_objects"] = Object::Count() - objects;
}
}  // namespace

// Real time is reported because waiting for the drawing to finish may take little processor time.
BENCHMARK(TurnInSpace)
    ->Name("cards/18 in space")
    ->Unit(benchmark::kMillisecond)
    ->UseRealTime()
    ->Iterations(600);
BENCHMARK(FillScreen)->Name("cards/12 flat")->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(200);
// One iteration, because the counters hold the growth over the whole loop: with two they would
// cover two thousand cards.
BENCHMARK(DealThousand)->Name("cards/1000")->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(1);
BENCHMARK(DrawReveal)->Name("reveal/frame")->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(180);
BENCHMARK(RevealForty)->Name("reveal/40")->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(1);
