// Animation: the states an animator can be in, from a file of content.
//
//   { "parameters": { "open": false, "level": 1, "way": 0.5, "hurry": "trigger" },
//     "In":   { "seconds": 0.3, "ease": "QuadraticOut",         // or both by the theme: "motion": "popup"
//               "change": { "Panel:Group.opacity": [0, 1],      // a value alone: there, from where it is
//                           "Panel.scale": { "0.1": [0.9, 0.9], "0.3": [1, 1] },
//                           "Panel.active": true },             // of the node: position, rotation, scale too
//               "events": { "0.3": ".:Panel.Shown" },
//               "next": "Idle" },
//     "Idle": { "leave": { "In": "hurry", "Out": ["!open", "level > 2"] } },  // at once, `next` at its end
//     "Out":  { "follow": "way", … } }                           // a float parameter, in place of the time
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "engine/base/records/Json.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Motion.h"

namespace Engine {
class ContentFile;
class Reading;

struct AnimationParameter {
  enum class Type { Bool, Int, Float, Trigger };

  std::string Name;
  Type Kind = Type::Bool;
  double Value = 0;  // at first
};

// How a state's values follow its time.
struct Pace {
  std::variant<Ease::Type, Motion> Curve;

  double At(double share) const;
};

class Animation {
 public:
  struct Condition {
    size_t Parameter = 0;
    char Sign = '>';  // or '<' or '='
    double Than = 0;
    bool IsDenied = false;
  };
  struct Way {
    size_t State = 0;
    std::vector<Condition> Conditions;  // all of them
  };
  struct State {
    std::string Name;
    double Seconds = 0;
    Pace Curve;
    int Follow = -1;  // the parameter that it goes by
    std::vector<Way> Next, Leave;
    const Json *Change = nullptr, *Events = nullptr;  // read by each animator, for the objects it finds

    // How far along the state is at a time, written in seconds. A state that follows a parameter and has no
    // length goes to 1.
    std::optional<double> ShareAt(std::string_view time) const;
  };

  // Reads a file once, and shares the result. Null when there is no such file, and the mistake is then told.
  static std::shared_ptr<const Animation> Load(const std::string& path);

  const std::vector<AnimationParameter>& GetParameters() const { return parameters; }
  const std::vector<State>& GetStates() const { return states; }
  int FindState(std::string_view name) const;
  int FindParameter(std::string_view name) const;
  const ContentFile& GetFile() const { return *file; }

 private:
  class Reader;

  std::shared_ptr<const ContentFile> file;
  std::vector<AnimationParameter> parameters;
  std::vector<State> states;
};
void ReadValue(std::shared_ptr<const Animation>& value, const Json& json, Reading& reading);  // by its file
void WriteValue(const std::shared_ptr<const Animation>& value, Json& json);
}  // namespace Engine
