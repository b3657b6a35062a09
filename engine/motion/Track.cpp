/*
 * Turns a name and the values written behind it into a track that changes one value of a node or
 * component. Track::Make finds the target, gives each written value its share of the state, and
 * picks a BlendTrack for types that can be blended or a SwitchTrack for the rest. Begin must come
 * before the first Show of each run, since it takes the starting value or forgets what was shown
 * last. Values reach the target through plain function pointers, which know its type.
 */
#include "engine/motion/Track.h"

#include <fmt/format.h>

#include "engine/base/Changes.h"
#include "engine/base/math/Color.h"
#include "engine/base/math/Vector.h"
#include "engine/scene/ComponentTable.h"

namespace Engine {
namespace {
// The value that a track changes, and how to get and set it.
struct Target {
  // Whoever uses the place tests this first, since the place lies within the owner.
  Ref<Object> owner;
  void* place = nullptr;
  const std::type_info* type = nullptr;
  void (*get)(void* value, const void* place) = nullptr;
  void (*set)(void* place, const void* value) = nullptr;
  const ValueKind* kind = nullptr;  // none for what every node has

  template <class T>
  T Get() const {
    // T must be the very type that the target names: the pointers below cast to it without a
    // check.
    T value{};
    get(&value, place);
    return value;
  }
  template <class T>
  void Set(const T& value) const {
    // An equal value is not set again, so a track that stands still neither calls the setter nor
    // notes a change.
    if (Get<T>() == value) return;
    set(place, &value);
    NoteChange();  // a plain field doesn't tell of it
  }
};

template <class T, auto GET, auto SET>
Target OfNode(SceneObject& node) {
  // The place is the node itself, as a SceneObject pointer, because both functions cast it back to
  // exactly that. GET and SET are template arguments, so the lambdas capture nothing and can be
  // plain pointers.
  return {&node, &node, &typeid(T),
          [](void* value, const void* place) {
            *static_cast<T*>(value) = GET(*static_cast<const SceneObject*>(place));
          },
          [](void* place, const void* value) {
            SET(*static_cast<SceneObject*>(place), *static_cast<const T*>(value));
          }};
}

// The values of a node itself that a track can change, named as content names them.
struct NodeValue {
  std::string_view name;
  Target (*find)(SceneObject& node);
};
constexpr NodeValue NODE_VALUES[] = {
    {"active", OfNode<bool, [](const SceneObject& node) { return node.IsActive(); },
                      [](SceneObject& node, bool value) { node.SetActive(value); }>},
    {"position",
     OfNode<Vector3, [](const SceneObject& node) { return node.GetPlacement().GetLocalPosition(); },
            [](SceneObject& node, Vector3 value) { node.GetPlacement().SetLocalPosition(value); }>},
    {"rotation",
     OfNode<Vector3, [](const SceneObject& node) { return node.GetPlacement().GetLocalRotation().Euler(); },
            [](SceneObject& node, Vector3 value) {
              // Tracks blend the three angles each by itself; a quaternion is made only here, from
              // the result.
              node.GetPlacement().SetLocalRotation(Quaternion::FromEuler(value));
            }>},
    {"scale", OfNode<Vector3, [](const SceneObject& node) { return node.GetPlacement().GetLocalScale(); },
                     [](SceneObject& node, Vector3 value) { node.GetPlacement().SetLocalScale(value); }>},
};

template <class T>
bool IsA(Object& object) {
  return dynamic_cast<T*>(&object) != nullptr;
}

Target FindInNode(std::string_view path, std::string_view name, Reading& reading) {
  const auto known = std::ranges::find(NODE_VALUES, name, &NodeValue::name);
  if (known == std::end(NODE_VALUES)) {
    reading.Report(fmt::format("a node has no '{}', but active, position, rotation and scale", name));
    return {};
  }
  Object* const node = reading.FindObject(path.empty() ? "." : path, &IsA<SceneObject>, "node");
  return node ? known->find(dynamic_cast<SceneObject&>(*node)) : Target();
}

Target FindInComponent(std::string_view path, std::string_view name, Reading& reading) {
  Object* const found = reading.FindObject(path, &IsA<Component>, "component");
  if (!found) return {};
  auto& component = dynamic_cast<Component&>(*found);
  const Field* field = ComponentType::Of(component)->fields().Find(name);
  if (!field) {
    reading.Report(fmt::format("{} has no field '{}'", TypeName(component), name));
    return {};
  }
  const ValueKind& kind = *field->kind;
  // Offsets are counted from the start of the whole component, which the cast to void gives; the
  // address of a base could be another one. A kind without its own get or set is copied both ways.
  return {found,
          static_cast<char*>(dynamic_cast<void*>(found)) + field->offset,
          kind.type,
          kind.get ? kind.get : kind.copy,
          kind.set ? kind.set : kind.copy,
          &kind};
}

Target FindTarget(std::string_view name, Reading& reading) {
  const size_t dot = name.rfind('.');
  const std::string_view path = dot == name.npos ? "" : name.substr(0, dot);
  // "Panel:Group.opacity" gives the path "Panel:Group" and the value "opacity", and its colon
  // leads to a component. "Panel.scale" leads to a node. Without a dot, npos + 1 wraps to 0, so
  // the whole name is the value and the path is empty.
  const std::string_view value = name.substr(dot + 1);
  return path.find(':') != path.npos ? FindInComponent(path, value, reading)
                                     : FindInNode(path, value, reading);
}

// A value as it is written, and the share of the state at which it is reached.
struct Key {
  double at;
  // Points into the values given to Make. A SwitchTrack keeps its keys, so those values must
  // outlive it.
  const Json* json;
};

// The first key decides for all: if it begins with a digit, the object holds times; otherwise it
// is itself one value. The cast is needed since isdigit takes no negative characters.
bool HasTimes(const Json& values) {
  return values.is_object() && !values.get_object().empty() &&
         std::isdigit(static_cast<unsigned char>(values.get_object().begin()->key()[0]));
}

// Reads one value, a list of values in even steps, or values that each have a time.
std::vector<Key> ReadKeys(const Json& values, const Animation::State& state, Reading& reading) {
  std::vector<Key> keys;
  if (values.is_array()) {
    // Three values come at 0, 0.5 and 1; a single one comes at 1. An array is taken as a list, so
    // one value that is itself an array has to stand inside another.
    const double last = double(values.get_array().size()) - 1;
    for (const Json& value : values.get_array())
      keys.push_back({last > 0 ? double(keys.size()) / last : 1, &value});
  } else if (HasTimes(values)) {
    for (const auto& [time, value] : values.get_object()) {
      if (const auto at = state.ShareAt(time))
        keys.push_back({*at, &value});
      else
        reading.Report(fmt::format("'{}' is no time within the state", std::string_view(time)));
    }
    // Both tracks search their keys by halves, which needs them in order of time.
    std::ranges::sort(keys, {}, &Key::at);
  } else {
    // A lone value is reached at the end of the state. Make moves it to 0 if it can't be blended.
    keys.push_back({1, &values});
  }
  return keys;
}

double Blend(double from, double to, double share) {
  return from + (to - from) * share;
}
float Blend(float from, float to, double share) {
  return float(Blend(double(from), double(to), share));
}
int Blend(int from, int to, double share) {
  // Rounds to the nearest: from 0 to 3, a share of 0.5 gives 1.5 and so 2.
  return int(std::lround(Blend(double(from), double(to), share)));
}
Vector2 Blend(Vector2 from, Vector2 to, double share) {
  return from + (to - from) * share;
}
Vector3 Blend(Vector3 from, Vector3 to, double share) {
  return from + (to - from) * share;
}
Color Blend(const Color& from, const Color& to, double share) {
  return Mix(from, to, float(share));
}

template <class T>
class BlendTrack final : public Track {
 public:
  // The pace is kept by reference, so the state it comes from must outlive the track. A value that
  // can't be read is left out, which may leave no stops at all.
  BlendTrack(Target target, const Pace& pace, const std::vector<Key>& keys, Reading& reading)
      : target(std::move(target)), pace(pace) {
    for (const Key& key : keys)
      if (Stop stop{key.at, {}}; ReadOne(stop.value, *key.json, reading)) stops.push_back(stop);
    isFromPresent = stops.size() == 1;
    // With one stop there is nothing to start from, so another is put at 0. Its value is only a
    // filler until Begin replaces it with the present one.
    if (isFromPresent) stops.insert(stops.begin(), {0, stops[0].value});
  }

  void Begin() override {
    if (isFromPresent && target.owner) stops[0].value = target.Get<T>();
  }
  void Show(double share) override {
    if (!target.owner || stops.empty()) return;
    // Finds the first stop later than the share. The one before it is at or before the share, so
    // the two times differ and the division below is sound. With stops at 0, 0.5 and 1, a share of
    // 0.75 lies halfway from the second to the third, and the pace is applied to that 0.5, not to
    // the whole state.
    const auto next = std::ranges::upper_bound(stops, share, {}, &Stop::at);
    if (next == stops.begin()) return target.Set(next->value);
    const Stop& last = *std::prev(next);
    if (next == stops.end()) return target.Set(last.value);
    target.Set(Blend(last.value, next->value, pace.At((share - last.at) / (next->at - last.at))));
  }

 private:
  struct Stop {
    double at;
    T value;
  };
  Target target;
  const Pace& pace;
  std::vector<Stop> stops;
  bool isFromPresent;
};

// A value that can't be blended changes when its time has come, or at once when it is the only one.
class SwitchTrack final : public Track {
 public:
  using Put = std::function<void(const Json& value)>;
  SwitchTrack(std::vector<Key> keys, Put put) : keys(std::move(keys)), put(std::move(put)) {}

  // Forgets the last key, so a new run puts its value again even if it ended on the same one.
  void Begin() override { shown = nullptr; }
  void Show(double share) override {
    const auto next = std::ranges::upper_bound(keys, share, {}, &Key::at);
    // Before the first key the target is left alone. Keys are compared by address, so each is put
    // once when its time comes, not every frame.
    if (next == keys.begin() || std::prev(next)->json == shown) return;
    shown = std::prev(next)->json;
    put(*shown);
  }

 private:
  std::vector<Key> keys;
  Put put;
  const Json* shown = nullptr;
};

template <class... T>
std::unique_ptr<Track> MakeBlend(const Target& target, const Pace& pace, const std::vector<Key>& keys,
                                 Reading& reading) {
  // Tries the types in turn and stops at the first that matches. The result stays null when none
  // does, which sends Make on to a SwitchTrack.
  std::unique_ptr<Track> made;
  (void)((*target.type == typeid(T) &&
          (made = std::make_unique<BlendTrack<T>>(target, pace, keys, reading), true)) ||
         ...);
  return made;
}
}  // namespace

std::unique_ptr<Track> Track::Make(const StatePlace& place, std::string_view name, const Json& values) {
  ContentReading reading = place.Open("change", name);
  const Target target = FindTarget(name, reading);
  if (!target.owner) return nullptr;
  std::vector<Key> keys = ReadKeys(values, place.State, reading);
  if (keys.empty()) return nullptr;
  auto blend =
      MakeBlend<double, float, int, Vector2, Vector3, Color>(target, place.State.Curve, keys, reading);
  if (blend) return blend;
  // A lone value without a time was placed at 1, which would switch it at the very end; at 0 it is
  // put by the first Show. One with a written time keeps it.
  if (keys.size() == 1 && !HasTimes(values)) keys[0].at = 0;
  // This runs long after Make has returned, so it holds its own copies of the place and the name,
  // and opens a new reading each time.
  return std::make_unique<SwitchTrack>(keys, [place, target, name = std::string(name)](const Json& value) {
    if (!target.owner) return;
    ContentReading reading = place.Open("change", name);
    if (*target.type == typeid(bool)) {
      bool flag = false;
      if (ReadBool(flag, value, reading)) target.Set(flag);
    } else {
      // A node's values are bool or Vector3 and are dealt with before this, so the target is a
      // component's field and has a kind. A node value of another type would need its own branch.
      // Set is not used here, so the change is noted by hand.
      target.kind->read(target.place, value, reading);
      NoteChange();
    }
  });
}
}  // namespace Engine
