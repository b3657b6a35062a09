// What the home screen tells the whole app, through GlobalEventDispatcher.
#pragma once

namespace Corvid {
// Raised each time the home screen stands, with what it shows.
struct HomeScreenLoadedEvent {};
}  // namespace Corvid
