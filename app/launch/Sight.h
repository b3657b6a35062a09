// Sight: what a user sees on the screen, and what a finger can reach. For pictures and tests.
#pragma once
#include <functional>

#include "app/Corvid.h"
#include "engine/ui/Text.h"

namespace Corvid {
// Finds what shows these words, in view or not. Of several texts it is the one that lies on top.
Ref<Text> FindText(const std::string& words);

// A text in view, or a control without one, and where to tap it.
struct Sighting {
  Vector2 Pixel;
  std::string What;
};
std::vector<Sighting> LookAtScreen();
// Describes all sightings from the top down, a line for each, with the places as --tap takes them.
std::string DescribeScreen();

// Where to tap, in pixels, or why a tap would miss.
struct Aim {
  std::optional<Vector2> Pixel;
  std::string Miss;
};

// Aims at a text, or with "@Close" and "@Header/Close" at an object by its name. A target out of view is
// scrolled to. `settle` lets the app come to rest after that, and before a miss counts.
Aim AimAt(const std::string& target, const std::function<void()>& settle);
// The controls in view whose middle lies under something else, where scrolling doesn't help. Each comes with
// what covers it.
std::vector<std::string> FindBuried(const std::function<void()>& settle);
// A place misses off the screen, and where nothing takes a tap.
Aim AimAt(Vector2 pixel);
}  // namespace Corvid
