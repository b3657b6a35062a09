// How a screen is opened: what becomes of the back stack, how it enters, and who hears of its arrival.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
// Gets the view of a screen once that view is in place.
using ArrivalCallback = std::function<void(const Ref<SceneObject>& view)>;

struct NavigationOptions {
  ArrivalCallback callback;
  bool clearStack = false;
  std::string transitionInName;         // of the new screen; empty: what fits the way
  std::string transitionOutName;        // of the one that is left
  bool removeCurrentFromStack = false;  // the new screen takes the place of the current one
};

// The states of a container's animation, by the way in which its screen comes or goes.
inline constexpr char TRANSITION_IN_CLEAR[] = "In_Clear";
inline constexpr char TRANSITION_OUT_CLEAR[] = "Out_Clear";
inline constexpr char TRANSITION_IN_FORWARD[] = "In_Forward";
inline constexpr char TRANSITION_OUT_FORWARD[] = "Out_Forward";
inline constexpr char TRANSITION_IN_BACK[] = "In_Back";
inline constexpr char TRANSITION_OUT_BACK[] = "Out_Back";
inline constexpr char TRANSITION_IN_SCALE[] = "In_Scale";
inline constexpr char TRANSITION_OUT_SCALE[] = "Out_Scale";
inline constexpr char TRANSITION_FORWARD[] = "Forward";
inline constexpr char TRANSITION_BACK[] = "Back";
// These name no states: the screen is there, or gone, at once.
inline constexpr char TRANSITION_IN_NO_ANIMATION[] = "In_No_Animation";
inline constexpr char TRANSITION_OUT_NO_ANIMATION[] = "Out_No_Animation";
}  // namespace Corvid
