// FeedSample: binds a comment feed to each of several things in turn, as their screens do.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class RegularFeedController;

class FeedSample final : public Component {
 public:
  struct Place {
    Ref<RegularFeedController> feed;
    std::string source;
  };

  void OnStarted() override { ShowNext(); }
  void ShowNext();

 private:
  std::vector<Place> places;
  int shown = -1;
};
}  // namespace Corvid
