// HomeScreenController: what happens each time the user comes home: badges are renewed, and whatever the app
// has to give, to ask or to explain comes up, one after the other. Its object is the page's canvas.
#pragma once
#include "app/Corvid.h"
#include "app/home/HomeEvents.h"
#include "engine/scene/Component.h"

namespace Corvid {
class UrlBuilder;

class HomeScreenController final : public Component {
 public:
  using HomeScreenLoadedEvent = Corvid::HomeScreenLoadedEvent;

 private:
  void OnCreated() override;
  void OnDisabled() override { EndVisit(); }
  void OnTabSelected(const UrlBuilder& url);
  void OnCanvasSwitched(bool isVisible);
  void OnPopupsCleared();
  void EndVisit();
  Task<> Visit();
  void TakeBackKey();
  void OnScrolled();
  bool OnQuit();

  Ref<ScrollArea> page;
  Ref<Rectangle> pageContent;

  Routine visit{this};
  Subscription backKey;  // quits the app while nothing else takes it
  double cameHome = 0;   // when
};
}  // namespace Corvid
