// The named actions of a card, and what they are told.
//
//   CollectibleActionParams toBack;
//   toBack.SetParam(CollectibleActionParams::ROTATE_FRONT, false);
//   co_await card->ExecuteAction(CollectibleAction::ROTATE_180, toBack);
#pragma once
#include <map>
#include <variant>

#include "app/Corvid.h"

namespace Corvid {

class CollectibleActionParams {
 public:
  static constexpr const char* FORCE = "force";                              // bool
  static constexpr const char* ROTATE_FRONT = "rotate_front";                // bool: the side to end on
  static constexpr const char* ROTATE_RANDOM_SPEED = "rotate_random_speed";  // float: seconds more or less
  static constexpr const char* FOCUS_VALUE = "focus_value";                  // float: 0 to 1
  static constexpr const char* FOCUS_UPDATE = "focus_update";  // bool: look for new content first
  static constexpr const char* TRIGGER = "trigger";            // text
  static constexpr const char* SHOW = "show";                  // bool
  using Value = std::variant<bool, float, std::string>;

  CollectibleActionParams() = default;
  explicit CollectibleActionParams(bool isImmediate) : immediate(isImmediate) {}

  // An immediate action is done without animation.
  bool IsImmediate() const { return immediate; }
  void SetParam(const std::string& key, Value value) { parameters[key] = std::move(value); }

  // None for a key that isn't there. Also none, with a warning, for a value of another type.
  template <class T>
  std::optional<T> GetParam(std::string_view key) const {
    const Value* value = Find(key, T{});
    return value ? std::optional(std::get<T>(*value)) : std::nullopt;
  }

 private:
  const Value* Find(std::string_view key, const Value& like) const;

  bool immediate = false;
  std::map<std::string, Value, std::less<>> parameters;
};

class ICollectibleAction {
 public:
  virtual std::string GetActionId() const = 0;
  // True when the action did its work.
  virtual Task<bool> ExecuteAction(CollectibleActionParams parameters, std::stop_token token) = 0;

 protected:
  ~ICollectibleAction() = default;
};

// An action as a value: what a card view keeps of its own operations and of those on its template.
struct CollectibleAction {
  static constexpr const char* INTERACTION_NORMAL = "normal";
  static constexpr const char* INTERACTION_PRESSED = "pressed";
  static constexpr const char* ACTIVATE = "activate";
  static constexpr const char* DEACTIVATE = "deactivate";
  static constexpr const char* FOCUS = "focus";
  static constexpr const char* ROTATE_180 = "rotate_180";
  static constexpr const char* ANIMATION_PLAY = "animation_play";
  static constexpr const char* VFX_PLAY = "vfx_play";
  static constexpr const char* VFX_STOP = "vfx_stop";
  static constexpr const char* CELEBRATION_FX_PLAY = "cfx_play";
  static constexpr const char* CELEBRATION_FX_STOP = "cfx_stop";
  using ExecuteDelegate = Handler<Task<bool>(CollectibleActionParams, std::stop_token)>;

  std::string Id;
  ExecuteDelegate OnExecute;
};
}  // namespace Corvid
