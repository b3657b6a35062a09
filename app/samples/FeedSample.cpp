/*
 * Steps through a list of places, one per call and round again after the last, showing the feed of
 * the current place alone and asking it for its comments.
 */
#include "app/samples/FeedSample.h"

#include "app/social/feed/screens/RegularFeedController.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
RECORD(FeedSample::Place, FIELD(feed), FIELD(source))
COMPONENT(FeedSample, FIELD(places), METHOD(ShowNext))

void FeedSample::ShowNext() {
  // shown starts at -1, so the first call gives 0; with three places, 2 is followed by (2 + 1) % 3
  // = 0.
  shown = (shown + 1) % int(places.size());
  for (const Place& place : places) place.feed.Show(&place == &places[size_t(shown)]);
  const auto& [feed, source] = places[size_t(shown)];
  feed->InitializeWithSourceId(source);
  feed->RequestFeed();
}
}  // namespace Corvid
