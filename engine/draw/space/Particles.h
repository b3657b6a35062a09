// Particles: a source of sparks. They fly in its own space and face whoever looks: a camera in space, or with
// a ParticleVisual beside it the canvas.
//
//   "Particles": { "length": 0.4, "loop": false, "startColor": "accent", "material": { "look": "spark" },
//                  "sparks": { "burst": 40, "life": [0.6, 1.2], "speed": [1, 3], "size": [0.03, 0.08],
//                  "drag": 2 } }
//
// Sparks.h lists what `sparks` takes. In a look, `uv` runs across each spark; without a material they are
// squares.
#pragma once
#include "engine/base/math/Box.h"
#include "engine/draw/space/Sparks.h"
#include "engine/scene/Component.h"

namespace Engine {
class Camera;
class Material;
class Mesh;
class Renderer;
struct Lens;

class Particles final : public Component {
 public:
  // The value of the material that tints all sparks, also those that fly already.
  static constexpr const char* MAIN_COLOR = "_Color";

  // The sources in space that the camera sees.
  static std::vector<Ref<Particles>> SeenBy(const Camera& camera);

  // These five also reach the sources below this one.
  void Play();   // goes on after a pause, else begins its length anew
  void Stop();   // no more sparks; those that fly burn out
  void Pause();  // they stand still
  void Clear();  // they are gone
  // Begins anew, and pauses so many seconds later. The same time always gives the same picture.
  void Simulate(double seconds);

  // True until the source is stopped or paused, or its length is over and its last spark gone.
  bool IsPlaying() const { return state == State::Playing; }
  bool IsPaused() const { return state == State::Paused; }
  int CountSparks() const { return int(swarm.GetSparks().size()); }
  // Seconds since the source began.
  double GetTime() const { return time; }

  SparkSettings Sparks;
  bool PlayAtStart = true;  // anew, whenever it becomes active
  bool Loop = true;
  // While this is off, the source's time runs, but no sparks are born.
  bool IsEmitting() const { return emitting; }
  void SetEmitting(bool value) { emitting = value; }
  // For how many seconds sparks are born.
  double GetLength() const { return length; }
  void SetLength(double value) { length = value; }
  Color GetStartColor() const { return startColor; }
  void SetStartColor(const Color& value) { startColor = value; }
  // Sparks are born on the face of this mesh.
  const Ref<Mesh>& GetShape() const { return shape; }
  void SetShape(const Ref<Mesh>& value) { shape = value; }
  const std::shared_ptr<Engine::Material>& GetMaterial() const { return material; }
  void SetMaterial(std::shared_ptr<Engine::Material> value);

  // For whoever draws the source.
  // A canvas takes it out of space, and says how long a unit of its sparks is there.
  void PutOnCanvas(double unitLength);
  // The sparks, in the source's own space. Frames are drawn for them as long as somebody calls this.
  std::vector<SparkView> See();
  // A point of the world by which all the sparks lie before or behind a mesh. For a source that trails it is
  // the parent's place.
  Vector3 GetMiddle() const;
  void Draw(Renderer& renderer, const Lens& lens, const Box& area);

  void OnEnabled() override;
  void OnLateFrame() override;

 private:
  enum class State { Stopped, Playing, Paused };

  void Enlist() override;
  std::vector<Ref<Particles>> WithChildren() const;
  void Begin();
  void Restart();
  void Advance(double seconds);
  void Step(double seconds);
  void Emit(int count);
  void LeaveBehind();

  double length = 1;
  double prewarm = 0;   // it begins as if it had been playing for so many seconds
  bool trails = false;  // sparks stay where they are when the source moves within its parent
  bool emitting = true;
  Color startColor;
  Ref<Mesh> shape;
  std::shared_ptr<Engine::Material> material;

  Swarm swarm;
  State state = State::Stopped;
  double time = 0, owed = 0, unit = 1;
  int bursts = 0;
  std::optional<Vector3> lastPosition;
  bool isOnCanvas = false, wasSeen = false;
};
}  // namespace Engine
