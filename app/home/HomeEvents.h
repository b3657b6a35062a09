// What the home screen tells the whole app, through GlobalEventDispatcher.
#pragma once

namespace Corvid {
// Each time it stands, with what it shows.
struct HomeScreenLoadedEvent {};
}  // namespace Corvid
