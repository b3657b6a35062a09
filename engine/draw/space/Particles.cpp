/*
 * Runs sources of sparks and draws them. Each late frame Advance() cuts the time into short steps,
 * in which Step() works out how many sparks are due, Emit() adds them to the swarm and the swarm
 * moves on. Whoever draws calls See(), which also notes that the sparks were looked at; only then
 * does the next frame ask for a new picture.
 */
#include "engine/draw/space/Particles.h"

#include "engine/draw/Renderer.h"
#include "engine/draw/Shown.h"
#include "engine/draw/space/Camera.h"
#include "engine/draw/space/Lens.h"
#include "engine/draw/space/Mesh.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/Roster.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
COMPONENT(Particles, FIELD(Sparks, "sparks"), PROPERTY(Length), FIELD(Loop, "loop"),
          FIELD(PlayAtStart, "playAtStart"), FIELD(prewarm), FIELD(trails), FLAG(Emitting),
          PROPERTY(StartColor), FIELD(shape), PROPERTY(Material), METHOD(Play), METHOD(Stop), METHOD(Pause),
          METHOD(Clear))

static Roster<Particles> sparkSources;

void Particles::Enlist() {
  sparkSources.Add(*this);
}

std::vector<Ref<Particles>> Particles::SeenBy(const Camera& camera) {
  std::vector<Ref<Particles>> seen;
  sparkSources.Each([&](Particles& source) {
    // A source on a canvas is drawn there, and would otherwise show up twice.
    if (!source.isOnCanvas && source.IsActive() && camera.Reaches(*source.GetObject()))
      seen.push_back(&source);
  });
  return seen;
}

std::vector<Ref<Particles>> Particles::WithChildren() const {
  return GetObject()->GetAllBelow<Particles>(Inactive::Too);
}

void Particles::SetMaterial(std::shared_ptr<Engine::Material> value) {
  SetShown(material, std::move(value));
}

// ---- Playing

void Particles::Play() {
  for (const Ref<Particles>& source : WithChildren()) {
    // Only a stopped source begins anew; a paused one keeps its time and sparks.
    if (source->state == State::Stopped) source->Begin();
    source->state = State::Playing;
  }
}

void Particles::Stop() {
  // The swarm is left alone, and OnLateFrame() goes on moving it, since only a pause halts that.
  for (const Ref<Particles>& source : WithChildren()) source->state = State::Stopped;
}

void Particles::Pause() {
  for (const Ref<Particles>& source : WithChildren()) source->state = State::Paused;
}

void Particles::Clear() {
  for (const Ref<Particles>& source : WithChildren()) source->swarm.Clear();
  NoteChange();
}

void Particles::Simulate(double seconds) {
  Clear();
  for (const Ref<Particles>& source : WithChildren()) {
    // Rewind() must come before Restart(), which may already emit sparks for the prewarm. Begin()
    // isn't used, as it shuffles the swarm.
    source->swarm.Rewind();
    source->Restart();
    source->Advance(seconds);
    source->state = State::Paused;
  }
}

void Particles::OnEnabled() {
  // Otherwise a move made while the source was off would drag its sparks along.
  lastPosition.reset();
  if (!PlayAtStart) return;
  swarm.Clear();
  Begin();
}

void Particles::OnLateFrame() {
  // This comes before the check for a pause, so that paused sparks stay behind too.
  if (trails) LeaveBehind();
  if (state == State::Paused) return;
  // Counted before the step, so that the frame in which the last spark dies is still redrawn.
  const bool hadSparks = CountSparks() > 0;
  Advance(FrameTime());
  if ((hadSparks || CountSparks() > 0) && std::exchange(wasSeen, false)) NoteChange();
}

void Particles::Begin() {
  swarm.Shuffle();
  Restart();
}

void Particles::Restart() {
  state = State::Playing;
  time = owed = 0;
  bursts = 0;
  // Last, since it runs on the counters that were just reset. The prewarm counts towards the time.
  Advance(prewarm);
}

void Particles::Advance(double seconds) {
  static constexpr double LONGEST_STEP = 1. / 30;
  // A time of 0.05 becomes a step of 1/30 and one of 1/60, so a long frame spreads its births
  // instead of bunching them.
  for (; seconds > 0; seconds -= LONGEST_STEP) Step(std::min(seconds, LONGEST_STEP));
}

void Particles::Step(double seconds) {
  if (IsPlaying()) {
    // `bursts` counts the rounds begun. With length 0.4 the second begins once the time reaches
    // 0.4.
    const bool beginsRound = bursts == 0 || (Loop && length > 0 && time >= bursts * length);
    if (beginsRound) ++bursts;
    // Fractions are carried over: at rate 48, a step of 1/32 owes 1.5, so one spark is born now
    // and two in the next step. Without a loop, only the part of the step within the length
    // counts.
    owed += Sparks.Rate * (Loop ? seconds : std::clamp(length - time, 0., seconds));
    const int due = int(owed);
    owed -= due;
    Emit(due + (beginsRound ? Sparks.Burst : 0));
    time += seconds;
  }
  swarm.Step(Sparks, seconds);
  if (!Loop && time >= length && CountSparks() == 0) state = State::Stopped;
}

void Particles::Emit(int count) {
  // The caller has already taken these sparks off `owed`, so none pile up while emitting is off.
  if (!emitting) return;
  const auto origin = [this]() -> Vector3 {
    if (!shape || !shape->GetShape()) return {};
    const Vector3 world = shape->GetObject()->GetPlacement().ToWorld(swarm.PickPoint(*shape->GetShape()));
    return GetObject()->GetPlacement().ToLocal(world) / unit;
  };
  for (int i = 0; i < count; ++i) swarm.Add(Sparks, origin(), startColor);
}

void Particles::LeaveBehind() {
  const Placement& placement = GetObject()->GetPlacement();
  const Transform within =
      Transform::From(placement.GetLocalPosition(), placement.GetLocalRotation(), placement.GetLocalScale());
  // The old place, seen from the new one, is how far the sparks must shift to stay put. Moving
  // from x = 2 to x = 5 without turn or scale shifts them by -3.
  if (lastPosition) swarm.Move(within.Inward(*lastPosition) / unit);
  lastPosition = within.Origin;
}

// ---- Drawing

void Particles::PutOnCanvas(double unitLength) {
  isOnCanvas = true;
  if (unitLength > 0) unit = unitLength;
}

std::vector<SparkView> Particles::See() {
  wasSeen = true;
  // The tint is read at each call, not at birth, so it also colours sparks in flight.
  return swarm.See(Sparks, unit,
                   material && material->Has(MAIN_COLOR) ? material->GetColor(MAIN_COLOR) : WHITE);
}

Vector3 Particles::GetMiddle() const {
  const Ref<SceneObject> parent = GetObject()->GetParent();
  return (trails && parent ? parent : GetObject())->GetPlacement().GetPosition();
}

void Particles::Draw(Renderer& renderer, const Lens& lens, const Box& area) {
  static const auto plain = std::make_shared<Engine::Material>();
  const Transform& world = GetObject()->GetPlacement().GetWorld();
  // How long a unit is in the area at depth 1. With a height of 1080, Half.Y 0.5 and no scale it
  // is 1080, and at depth 4 the division by Shrink() makes it 270.
  const Vector2 toArea = area.Size() / 2 * Vector2{1 / lens.Half.X, 1 / lens.Half.Y} * world.Y.Length();
  std::vector<Renderer::Speck> specks;
  for (const SparkView& spark : See()) {
    const Vector3 seen = lens.Project(world.Outward(spark.At));
    if (seen.Z < lens.Near || seen.Z > lens.Far) continue;
    const Vector2 middle = area.Center() + seen.Flat() * area.Size() / 2;
    specks.push_back({spark.GetCorners(), spark.Shade});
    // Corners are offset in the picture's plane, so each spark faces the camera however its source
    // is turned.
    for (Vector2& corner : specks.back().Corners) corner = middle + corner * toArea / lens.Shrink(seen.Z);
  }
  renderer.Draw(specks, {material ? material : plain, nullptr, true});
}
}  // namespace Engine
