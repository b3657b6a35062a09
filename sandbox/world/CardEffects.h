// The effects of sample cards. Most have none: a card that has one can't be shared as a picture.
#pragma once
#include <boost/json/array.hpp>

namespace Sandbox::World {
struct Card;

// The effects as the binder context lists them.
boost::json::array EffectDefinitions();
// Channel 0 is the card's front, 1 its back. Empty for a card without effects.
boost::json::array EffectChannelsOf(const Card& card);
}  // namespace Sandbox::World
