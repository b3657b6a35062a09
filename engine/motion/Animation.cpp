/*
 * Turns a content file of JSON into a shared, constant Animation and reports mistakes on the way.
 * Animation::Load gives the new object its file and runs a Reader over it, which takes the
 * parameters first, then the names of the states, then what each state says. That order is needed
 * because conditions hold parameters, and ways hold states, by index. A way with an unreadable
 * condition is dropped, and the rest still loads.
 */
#include "engine/motion/Animation.h"

#include <fmt/format.h>

#include "engine/base/records/FieldList.h"
#include "engine/scene/ContentReading.h"
#include "engine/scene/Loop.h"

namespace Engine {
static constexpr std::string_view PARAMETERS = "parameters";

double Pace::At(double share) const {
  if (const auto* motion = std::get_if<Motion>(&Curve)) return motion->At(share);
  return Ease::Get(share, std::get<Ease::Type>(Curve));
}

// Reads the name of a curve, built in or from the theme, or the two control points of one.
static void ReadPace(Pace& value, const Json& json, Reading& reading) {
  // Pace::At uses the curve alone, so seconds that are read into this motion don't change the
  // state's length.
  Motion motion;
  if (json.is_array()) {
    Codec<std::array<double, 4>>::Read(motion.Curve, json, reading);
    value.Curve = motion;
    return;
  }
  // Json of another kind gives an empty name here and so ends in the report below.
  const std::string_view name = json.is_string() ? std::string_view(json.get_string()) : "";
  if (const auto ease = ParseEnum<Ease::Type>(name)) {
    value.Curve = *ease;
  } else if (!name.empty() && reading.FindInTheme("motion", name)) {
    ReadValue(motion, json, reading);
    value.Curve = motion;
  } else {
    reading.ExpectedName("motion", json, "one of " + NamesOf(ENUM_ENTRIES<Ease::Type>));
  }
}

namespace {
// One state as written, before its names become indices.
struct AnimationState {
  std::optional<Motion> motion;
  std::optional<double> seconds;
  std::string follow;
  Json ease, change, events, next, leave;
};
RECORD(AnimationState, FIELD(motion), FIELD(seconds), FIELD(ease), FIELD(follow), FIELD(change),
       FIELD(events), FIELD(next), FIELD(leave))

std::string JoinedNames(const auto& items) {
  std::string names;
  for (const auto& item : items) names += (names.empty() ? "" : ", ") + item.Name;
  return names.empty() ? "none" : names;
}
}  // namespace

// Fills one animation while Load makes it. The file must be set before, as the constructor already
// reads from it.
class Animation::Reader {
 public:
  explicit Reader(Animation& made) : made(made), reading(*made.file, {}, nullptr) {}

  void Read() {
    const boost::json::object& keys = made.file->GetJson().get_object();
    if (const Json* parameters = keys.if_contains(PARAMETERS))
      Within(PARAMETERS, [&] { ReadParameters(*parameters); });
    for (const auto& [name, json] : keys)
      if (name != PARAMETERS) made.states.push_back({.Name = name});
    // Every name must be in the list before the first state is read, since "In" may lead to an
    // "Idle" that stands further down.
    for (State& state : made.states) Within(state.Name, [&] { ReadState(state, keys.at(state.Name)); });
    if (made.states.empty()) reading.Report("an animation needs a state, for example \"In\": {}");
  }

 private:
  // `read` may return early, as ReadParameters does, and Leave still follows Enter.
  void Within(std::string_view key, const auto& read) {
    reading.Enter(key);
    read();
    reading.WasOfAnotherKind();  // that has been told
    reading.Leave();
  }

  void ReadParameters(const Json& json) {
    if (!json.is_object()) return reading.Expected("parameters by name, in braces", json);
    using Type = AnimationParameter::Type;
    for (const auto& [name, value] : json.get_object()) {
      AnimationParameter parameter{name, Type::Trigger, 0};
      // Whole numbers and fractions are told apart by how they are written: 1 is an Int and 1.0 a
      // Float. A double is a number too, so it has to be asked for first.
      if (value.is_bool())
        parameter = {name, Type::Bool, double(value.get_bool())};
      else if (value.is_double())
        parameter = {name, Type::Float, value.get_double()};
      else if (value.is_number())
        parameter = {name, Type::Int, value.to_number<double>()};
      else if (value != "trigger")
        Within(name, [&] { reading.Expected("false, a number like 1 or 1.0, or \"trigger\"", value); });
      // A value of a wrong kind is still added, as a trigger at 0, so that conditions naming it
      // find their parameter.
      made.parameters.push_back(std::move(parameter));
    }
  }

  void ReadState(State& state, const Json& json) {
    AnimationState data;
    Codec<AnimationState>::Read(data, json, reading);
    const Motion motion = data.motion.value_or(Motion());
    // The state's own seconds go before those of its motion: 0.5 beside a motion of 0.3 gives 0.5.
    // Below 0 becomes 0.
    state.Seconds = std::max(0.0, data.seconds.value_or(motion.Seconds));
    // The motion's curve comes first so that `ease` can replace it. An unknown name in `ease`
    // leaves it in place.
    if (data.motion) state.Curve.Curve = motion;
    if (!data.ease.is_null()) Within("ease", [&] { ReadPace(state.Curve, data.ease, reading); });
    // An unknown parameter gives -1, which is also the mark for following none, so the state then
    // goes by its time.
    if (!data.follow.empty()) Within("follow", [&] { state.Follow = Parameter(data.follow); });
    Within("next", [&] { state.Next = ReadWays(data.next); });
    Within("leave", [&] { state.Leave = ReadWays(data.leave); });
    if (!json.is_object()) return;
    // The state keeps bare pointers, so they must lead into the json of the file that the
    // animation owns. The copies in `data` end with this function.
    state.Change = FindEntries(json.get_object(), "change", "values by what they change");
    state.Events = FindEntries(json.get_object(), "events", "listeners by their time");
  }

  // Null stands both for a missing key and for one of another kind, but only the second is
  // reported.
  const Json* FindEntries(const boost::json::object& keys, std::string_view name, std::string_view what) {
    const Json* found = keys.if_contains(name);
    if (!found || found->is_object()) return found;
    Within(name, [&] { reading.Expected(std::string(what) + ", in braces", *found); });
    return nullptr;
  }

  // Reads "Idle", or { "Out": "!open", "Idle": true }, of which the first state counts whose conditions hold.
  std::vector<Way> ReadWays(const Json& json) {
    std::vector<Way> ways;
    if (json.is_string()) {
      AddWay(ways, json.get_string(), true);
    } else if (json.is_object()) {
      // Ways keep the order of the keys, so a state with `true` hides those after it.
      for (const auto& [state, when] : json.get_object()) Within(state, [&] { AddWay(ways, state, when); });
    } else if (!json.is_null()) {
      reading.Expected("a state, or states with their conditions in braces", json);
    }
    return ways;
  }

  void AddWay(std::vector<Way>& ways, std::string_view name, const Json& when) {
    const int state = made.FindState(name);
    if (state < 0)
      return reading.Report(fmt::format("there is no state '{}', but {}", name, JoinedNames(made.states)));
    Way way{size_t(state), {}};
    std::vector<std::string> texts;
    if (when != true) Codec<std::vector<std::string>>::Read(texts, when, reading);
    // An empty list must not make a way: without conditions it would hold at all times, as `true`
    // does.
    if (when != true && texts.empty()) return;
    for (const std::string& text : texts) {
      const auto condition = ReadCondition(text);
      if (!condition) return;  // rather never than always
      way.Conditions.push_back(*condition);
    }
    ways.push_back(std::move(way));
  }

  // Reads "open", "!open", "level > 2" or "!level = 2".
  std::optional<Condition> ReadCondition(std::string_view text) {
    Condition condition{.IsDenied = text.starts_with('!')};
    if (condition.IsDenied) text.remove_prefix(1);
    // In "!level = 2" the "!" is gone by now, so the sign is at 6, with "level" before it and "2"
    // behind it. Without a sign, substr takes the whole text as the name.
    const size_t sign = text.find_first_of("<=>");
    const int parameter = Parameter(Trim(text.substr(0, sign)));
    if (parameter < 0) return std::nullopt;
    condition.Parameter = size_t(parameter);
    // The defaults stay, which means "> 0": "open" holds for a bool stored as 1, "!open" for one
    // stored as 0.
    if (sign == text.npos) return condition;
    condition.Sign = text[sign];
    const std::string number = Trim(text.substr(sign + 1));
    if (const auto than = ParseNumber(number)) {
      condition.Than = *than;
      return condition;
    }
    reading.Report(fmt::format("'{}' is no number: write \"level > 2\", with <, = or >", number));
    return std::nullopt;
  }

  int Parameter(std::string_view name) {
    const int found = made.FindParameter(name);
    if (found < 0)
      reading.Report(fmt::format("there is no parameter '{}', but {}. Name it in \"parameters\"", name,
                                 JoinedNames(made.parameters)));
    return found;
  }

  Animation& made;
  ContentReading reading;
};

static std::map<std::string, std::shared_ptr<const Animation>> known;
// Animations that are still held elsewhere outlive this, as the map only shares them.
static const bool animationJoined = Loop::AtEnd([] { known.clear(); });

std::shared_ptr<const Animation> Animation::Load(const std::string& path) {
  if (const auto found = known.find(path); found != known.end()) return found->second;
  const auto made = std::make_shared<Animation>();
  made->file = ContentFile::Load(path);
  if (!made->file) return nullptr;
  Reader(*made).Read();
  // Only a found file gets here, so a missing one is looked for again at the next call. An
  // animation with reported mistakes is kept as it is.
  return known[path] = made;
}

void ReadValue(std::shared_ptr<const Animation>& value, const Json& json, Reading& reading) {
  std::string path;
  if (!ReadText(path, json, reading)) return;
  value = Animation::Load(path);
  if (!value) reading.Report(fmt::format("there is no animation '{}'", path));
}
void WriteValue(const std::shared_ptr<const Animation>& value, Json& json) {
  if (value) json = value->GetFile().GetPath();
}

std::optional<double> Animation::State::ShareAt(std::string_view time) const {
  // With 0.3 seconds, "0.15" gives 0.5 and "0.4" gives nothing. A following state without seconds
  // has length 1, so "0.4" stays 0.4. At length 0 just the time 0 is accepted, and the division is
  // left out.
  const double length = Seconds > 0 || Follow < 0 ? Seconds : 1;
  const auto seconds = ParseNumber(time);
  if (!seconds || *seconds < 0 || *seconds > length) return std::nullopt;
  return length > 0 ? *seconds / length : 0;
}

// Of equal names the first one counts, and -1 means none.
static int IndexOf(const auto& items, std::string_view name) {
  for (size_t i = 0; i < items.size(); ++i)
    if (items[i].Name == name) return int(i);
  return -1;
}

int Animation::FindState(std::string_view name) const {
  return IndexOf(states, name);
}

int Animation::FindParameter(std::string_view name) const {
  return IndexOf(parameters, name);
}
}  // namespace Engine
