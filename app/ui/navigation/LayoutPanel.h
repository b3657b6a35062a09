// Windows and panels: how content of one scene keeps to an area of another. All canvases share one space.
#pragma once
#include "app/Corvid.h"
#include "app/ui/navigation/LayoutModes.h"
#include "engine/scene/Component.h"

namespace Corvid {
// Marks an area, and tells when it has moved or has another size.
class LayoutWindow final : public Component {
 public:
  Engine::Event<Ref<Rectangle>> WindowResized;

  Ref<Rectangle> GetRectTransform() const;

 private:
  void OnLateFrame() override;
  void OnResized() override { rectTransformHasChanged = true; }

  std::uint64_t moves = 0;
  bool rectTransformHasChanged = true;
};

// A panel lies exactly over the rectangle that it was last given.
// Every tab's canvas has one, on itself or below.
class LayoutPanel : public Component {
 public:
  void RefreshPanelSize(Ref<Rectangle> rect);
  Ref<Rectangle> GetRectTransform() const;

 protected:
  virtual void RefreshPanelTransform(const Rectangle& rect);
  void FollowBand(PanelType band);
  void OnLateFrame() override;

 private:
  Ref<Rectangle> cachedPanel;
};

// A panel that follows one of the app's bands.
class LayoutTemplatePanel : public LayoutPanel {
 protected:
  void OnStarted() override { FollowBand(panelType); }

 private:
  PanelType panelType = PanelType::Bottom;
};

// A panel that follows its target, or else the middle band, but reaches down to its parent's lower edge.
class FloatingLayoutTemplatePanel final : public LayoutPanel {
  void OnStarted() override;
  void RefreshPanelTransform(const Rectangle& rect) override;

  Ref<Rectangle> target;
};
}  // namespace Corvid
