// LayoutTemplate: the app's three bands, one above the other: profile header, screen, tab bar. It moves them
// to the heights that a screen asks for.
#pragma once
#include <array>

#include "app/Corvid.h"
#include "app/ui/navigation/LayoutModes.h"
#include "engine/scene/Component.h"

namespace Engine {
class SizeHint;
}

namespace Corvid {
class LayoutWindow;

class LayoutTemplate final : public SceneSingleton<LayoutTemplate> {
 public:
  using PanelType = Corvid::PanelType;
  using HeaderMode = Corvid::HeaderMode;
  using DisplayMode = Corvid::DisplayMode;
  static constexpr double RESIZE_TIME = 0.2;

  struct DisplayModeSize {
    std::vector<double> Size;  // by DisplayMode
  };

  // Answers the band's present rectangle, so that the listener needn't wait for the first change.
  template <class T, class Method>
  Ref<Rectangle> RegisterForPanelResize(PanelType type, T* listener, Method method) {
    GetResized(type).Add(listener, method);
    return GetBand(type);
  }
  template <class T, class Method>
  void DeregisterForPanelResize(PanelType type, T* listener, Method method) {
    GetResized(type).Remove(listener, method);
  }

  void SetPanelDisplayMode(PanelType type, DisplayMode mode);
  // A band that is shown again has the height it began with.
  void SetPanelVisible(PanelType type, bool visible);

 private:
  void OnCreated() override;
  void OnResized() override;
  Engine::Event<Ref<Rectangle>>& GetResized(PanelType type) const;
  Ref<Rectangle> GetBand(PanelType type) const;
  void Resize(size_t band, double height);

  // These four have an entry for each PanelType.
  std::vector<Ref<LayoutWindow>> templateWindows;
  std::vector<Ref<SizeHint>> windowLayouts;  // their minimum height is the band's
  std::vector<DisplayModeSize> displayModeSizes;
  std::array<double, 3> layoutSizes{};
  std::array<Routine, 3> sizeRoutines{Routine(this), Routine(this), Routine(this)};
};
}  // namespace Corvid
