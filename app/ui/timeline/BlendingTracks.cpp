// The kinds of track that blend a property: of a camera, a light, a picture, a material. Content names them,
// code needn't. What the clips' weights leave over is as it was found, and so is everything at the end.
#include <fmt/format.h>

#include "app/ui/timeline/ControlTrack.h"
#include "app/ui/timeline/ValueTracks.h"
#include "engine/draw/space/Camera.h"
#include "engine/draw/space/Light.h"
#include "engine/draw/space/Mesh.h"
#include "engine/motion/Ease.h"
#include "engine/motion/TrackKind.h"
#include "engine/ui/Picture.h"

namespace Corvid {

// A clip whose flag denies it a say stands for the value that was found.
template <class Clip>
static double BlendNumber(const TimelineFrame& frame, double Clip::* value, double found,
                          bool Clip::* hasSay = nullptr) {
  // Summing the differences from the found value gives that value whatever weight is left over.
  // With 60 found and a clip of 40 at weight 0.25, the sum is 60 - 20 * 0.25 = 55. Without inputs
  // the found value comes back unchanged, which the mixers use to restore it.
  double sum = found;
  for (const TimelineFrame::Input& input : frame.Inputs) {
    const Clip& clip = input.As<Clip>();
    // Without a flag to ask, each clip has its say.
    if (!hasSay || clip.*hasSay) sum += (clip.*value - found) * input.Weight;
  }
  return sum;
}

template <class Clip>
static Color BlendColor(const TimelineFrame& frame, Color Clip::* value, const Color& found,
                        Ease::Type easing = Ease::Type::Linear) {
  Color sum = CLEAR;
  double left = 1;
  for (const TimelineFrame::Input& input : frame.Inputs) {
    sum = AddWeighted(sum, input.As<Clip>().*value, input.Weight);
    left -= input.Weight;
  }
  // Overlapping clips can weigh more than 1 together: two at 0.75 leave -0.5. The clamp keeps the
  // share of the found colour between 0 and 1, whatever the easing returns.
  return Engine::Mix(sum, found, float(std::clamp(Ease::Get(left, easing), 0., 1.)));
}

// ---- CameraControlTrack

struct CameraControlBehavior : TimelineClip {
  // Each flag lets its value take part in the blend. UpdateClippingPlane covers both farPlane and
  // nearPlane.
  bool UpdateFieldOfView = false, UpdateDepth = false, UpdateSize = false, UpdateClippingPlane = false;
  double fieldOfView = 60, depth = -1, size = 5, farPlane = 1000, nearPlane = 0.3;
};

// Remembers the camera's values when it is made, blends from them on each frame, and puts them
// back at the end. The constructor reads the camera unchecked, so it needs one that exists;
// ControlTrack makes no mixer without it.
class CameraControlMixer final : public Mixer {
 public:
  explicit CameraControlMixer(const Ref<Camera>& bound)
      : camera(bound),
        defaultFieldOfView(bound->GetFieldOfView()),
        defaultDepth(bound->GetOrder()),
        defaultSize(bound->GetFlatSize()),
        defaultFarPlane(bound->GetFar()),
        defaultNearPlane(bound->GetNear()) {}

  void Mix(const Ref<Object>&, const TimelineFrame& frame) override {
    // The first call only raises the flag, and the camera changes from the second on. The exchange
    // comes first in the condition so that a first frame without inputs counts too. Later frames
    // without inputs leave the camera as the last blend set it.
    if (std::exchange(isInitiated, true) && !frame.Inputs.empty()) Show(frame);
  }
  // An empty frame has no weights, so each number falls back to the one remembered.
  void Ended() override { Show({}); }

 private:
  // Writes all five properties each time, even those no clip has a say in. These get their
  // remembered value again, so a change made elsewhere during a clip doesn't last.
  void Show(const TimelineFrame& frame) const {
    using Clip = CameraControlBehavior;
    if (!camera) return;
    camera->SetFieldOfView(
        BlendNumber(frame, &Clip::fieldOfView, defaultFieldOfView, &Clip::UpdateFieldOfView));
    camera->SetOrder(BlendNumber(frame, &Clip::depth, defaultDepth, &Clip::UpdateDepth));
    camera->SetFlatSize(BlendNumber(frame, &Clip::size, defaultSize, &Clip::UpdateSize));
    camera->SetFar(BlendNumber(frame, &Clip::farPlane, defaultFarPlane, &Clip::UpdateClippingPlane));
    camera->SetNear(BlendNumber(frame, &Clip::nearPlane, defaultNearPlane, &Clip::UpdateClippingPlane));
  }

  Ref<Camera> camera;
  double defaultFieldOfView, defaultDepth, defaultSize, defaultFarPlane, defaultNearPlane;
  // Stays true for the mixer's lifetime; a new run with the same mixer doesn't skip its first
  // frame.
  bool isInitiated = false;
};

class CameraControlTrack final : public ControlTrack<CameraControlBehavior, Camera, CameraControlMixer> {};

RECORD(CameraControlBehavior, FIELD(UpdateFieldOfView, "updateFieldOfView"), FIELD(fieldOfView),
       FIELD(UpdateDepth, "updateDepth"), FIELD(depth), FIELD(UpdateSize, "updateSize"), FIELD(size),
       FIELD(UpdateClippingPlane, "updateClippingPlane"), FIELD(farPlane), FIELD(nearPlane),
       BASE(TimelineClip))
TRACK_KIND(CameraControlTrack)

// ---- LightControlTrack

struct LightControlBehavior : TimelineClip {
  Color color;
  double intensity = 1, range = 10;
};

// Unlike the camera's mixer, this one writes from the first frame on, and on frames without inputs
// too, so between clips the light is back at its remembered values. Its clips have no flags: each
// one blends colour, intensity and range together.
class LightControlMixer final : public Mixer {
 public:
  explicit LightControlMixer(const Ref<Light>& bound)
      : light(bound),
        defaultColor(bound->GetColor()),
        defaultIntensity(bound->GetIntensity()),
        defaultRange(bound->GetRange()) {}

  void Mix(const Ref<Object>&, const TimelineFrame& frame) override {
    if (!light) return;
    light->SetColor(BlendColor(frame, &LightControlBehavior::color, defaultColor));
    light->SetIntensity(BlendNumber(frame, &LightControlBehavior::intensity, defaultIntensity));
    light->SetRange(BlendNumber(frame, &LightControlBehavior::range, defaultRange));
  }
  // Restores the light by blending a frame that has no clips.
  void Ended() override { Mix({}, {}); }

 private:
  Ref<Light> light;
  Color defaultColor;
  double defaultIntensity, defaultRange;
};

class LightControlTrack final : public ControlTrack<LightControlBehavior, Light, LightControlMixer> {};

RECORD(LightControlBehavior, FIELD(color), FIELD(intensity), FIELD(range), BASE(TimelineClip))
TRACK_KIND(LightControlTrack)

// ---- ImageControlTrack: the colour of a picture, or of whatever else draws on a canvas.

struct ImageControlBehavior : TimelineClip {
  Color colorValue;
};

// Blends one colour over the one read when the mixer was made. As with the camera, the first call
// changes nothing, and a frame without inputs leaves the last blend in place until the end.
class ImageControlMixer final : public Mixer {
 public:
  explicit ImageControlMixer(const Ref<Visual>& bound) : image(bound), defaultColor(bound->GetColor()) {}

  void Mix(const Ref<Object>&, const TimelineFrame& frame) override {
    if (std::exchange(isInitiated, true) && !frame.Inputs.empty())
      image.Try(&Visual::SetColor, BlendColor(frame, &ImageControlBehavior::colorValue, defaultColor));
  }
  void Ended() override { image.Try(&Visual::SetColor, defaultColor); }

 private:
  Ref<Visual> image;
  Color defaultColor;
  bool isInitiated = false;
};

class ImageControlTrack final : public ControlTrack<ImageControlBehavior, Visual, ImageControlMixer> {};

RECORD(ImageControlBehavior, FIELD(colorValue), BASE(TimelineClip))
TRACK_KIND(ImageControlTrack)

// ---- ImageMaterialControlTrack, RendererMaterialControlTrack: one value of a material. That of a picture is
// shared with whoever has it too; a mesh gets its own.

struct MaterialControlBehavior : TimelineClip {
  double floatValue = 0;
  Color colorValue;
};

// Holds the settings that are common to both kinds; a derived track only decides which material is
// meant. The mixer reads the settings from the track while it runs instead of copying them.
class MaterialControlTrack : public TrackOf<MaterialControlBehavior> {
 public:
  enum class PropertyType { Float, Color };
  BOOST_DESCRIBE_NESTED_ENUM(PropertyType, Float, Color)

  PropertyType propertyType = PropertyType::Float;
  std::string propertyName;
  Ease::Type easing = Ease::Type::Linear;

  // The mixer asks on every frame, so this may return null for a while, and the frame is then
  // skipped.
  virtual std::shared_ptr<Material> GetMaterial(const Ref<Object>& bound) const = 0;
  std::unique_ptr<Mixer> MakeMixer(TimelinePlayer&, const Ref<Object>&) const final;
};

// Finds its material while playing instead of when it is made, so the binding may gain one later.
// It goes through two stages: Capture remembers the property's value, then Show blends from it on
// the frames that follow.
class MaterialControlMixer final : public Mixer {
 public:
  explicit MaterialControlMixer(const MaterialControlTrack& track) : track(track) {}

  void Mix(const Ref<Object>& bound, const TimelineFrame& frame) override {
    const std::shared_ptr<Material> material = track.GetMaterial(bound);
    // The frame that captures doesn't blend as well, so the first change shows one frame later.
    if (material) adjustedMaterial ? Show(*material, frame) : Capture(material);
  }
  void Ended() override {
    // Goes to the captured material without asking the track again. If nothing was captured, there
    // is nothing to put back.
    if (adjustedMaterial) adjustedMaterial->SetVector(track.propertyName, found);
  }

 private:
  // A material that lacks the property isn't kept, so the next frame tries again, but the error is
  // logged just once for each mixer.
  void Capture(const std::shared_ptr<Material>& material) {
    if (material->Has(track.propertyName)) {
      adjustedMaterial = material;
      // Read as a vector whatever the type is, so that one field and one call can restore both. A
      // Float uses only the first number, a Color all four.
      found = material->GetVector(track.propertyName);
    } else if (!std::exchange(hasComplained, true)) {
      Log(LogLevel::Error, fmt::format("Cant find property ({0}) of type ({1}) on material",
                                       track.propertyName, EnumName(track.propertyType)));
    }
  }

  void Show(Material& material, const TimelineFrame& frame) const {
    using Clip = MaterialControlBehavior;
    // The easing works differently for the two types. For a Float it is applied to the blended
    // number itself, for a Color to the share that is left to the found colour.
    if (track.propertyType == MaterialControlTrack::PropertyType::Float)
      return material.SetNumber(track.propertyName,
                                Ease::Get(BlendNumber(frame, &Clip::floatValue, found[0]), track.easing));
    const Color defaultColor{found[0], found[1], found[2], found[3]};
    material.SetColor(track.propertyName, BlendColor(frame, &Clip::colorValue, defaultColor, track.easing));
  }

  const MaterialControlTrack& track;  // the player holds the track for longer than the mixer
  // Null until a material with the property turns up, which is how Mix tells its two stages apart.
  // Sharing ownership keeps it alive until Ended has restored it.
  std::shared_ptr<Material> adjustedMaterial;
  Numbers found{};
  bool hasComplained = false;
};

// The binding is ignored here because Mix receives it on every frame. The body stands below the
// mixer because it needs the complete class.
std::unique_ptr<Mixer> MaterialControlTrack::MakeMixer(TimelinePlayer&, const Ref<Object>&) const {
  return std::make_unique<MaterialControlMixer>(*this);
}

class ImageMaterialControlTrack final : public MaterialControlTrack {
  std::shared_ptr<Material> GetMaterial(const Ref<Object>& bound) const override {
    const Ref<Visual> image = ComponentOfBinding<Visual>(bound);
    return image ? image->GetMaterial() : nullptr;
  }
};

class RendererMaterialControlTrack final : public MaterialControlTrack {
  // Runs on each frame, while Ended restores only the material captured first. OwnMaterial
  // therefore has to keep returning the same one.
  std::shared_ptr<Material> GetMaterial(const Ref<Object>& bound) const override {
    const Ref<Mesh> mesh = ComponentOfBinding<Mesh>(bound);
    return mesh ? mesh->OwnMaterial() : nullptr;
  }
};

RECORD(MaterialControlBehavior, FIELD(floatValue), FIELD(colorValue), BASE(TimelineClip))
TRACK_KIND(ImageMaterialControlTrack, FIELD(propertyType), FIELD(propertyName), FIELD(easing))
TRACK_KIND(RendererMaterialControlTrack, FIELD(propertyType), FIELD(propertyName), FIELD(easing))
}  // namespace Corvid
