// FontIcon: a sign of the icon font as artwork, centred around its origin.
#pragma once
#include <memory>

namespace Engine {
class Artwork;

// `size` units wide and high, white; equal ones are shared. Signs that the font lacks are told in the log and
// stay empty.
std::shared_ptr<Artwork> FontIcon(char32_t codePoint, double size);
}  // namespace Engine
