// NotchedScrollbar: a pip for each item of a carousel. The adaptive one becomes a handle when they are many.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/TemplateList.h"

namespace Corvid {
class ReleaseScrollbar;

class NotchedScrollbarPip : public Component {
 public:
  void Init(Handler<void()> onClick) { clickEvent = std::move(onClick); }
  void SetSelected(bool selected) { selectedRoot.Show(selected); }

  void OnCreated() override;

 private:
  Ref<SceneObject> selectedRoot;
  Ref<Button> button;
  Handler<void()> clickEvent;
};

class NotchedScrollbar : public Component {
 public:
  // A tap on a pip selects nothing by itself: the listener moves its carousel, and that sets the index.
  virtual void Init(int count, int startIndex, Handler<void(int)> onSelect);
  virtual void SetIndex(int index);

  void OnCreated() override;

 protected:
  void OnPip(int index) { onSelectIndex(index); }

 private:
  Ref<NotchedScrollbarPip> pipTemplate;
  Handler<void(int)> onSelectIndex;
  TemplateList<NotchedScrollbarPip> pips;
};

class AdaptiveNotchedScrollbar : public NotchedScrollbar {
 public:
  void Init(int count, int startIndex, Handler<void(int)> onSelect) override;
  void SetIndex(int index) override;

  void OnCreated() override;

 private:
  bool UsesPips() const { return maxPipCount >= totalCount || !scrollbar; }
  void PlaceHandle(int index);
  void OnScrollbarReleased(double position);

  int maxPipCount = 20;
  Ref<ReleaseScrollbar> scrollbar;
  int totalCount = 0, currentIndex = 0;
};
}  // namespace Corvid
