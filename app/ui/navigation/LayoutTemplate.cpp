/*
 * Moves the bands by animating the minimum height of their size hints. OnCreated notes the height
 * each band starts with; SetPanelDisplayMode and SetPanelVisible choose a target, and both hand it
 * to Resize, which has a routine for each band. Listeners hear of the change through the band's
 * LayoutWindow. Apart from that, OnResized turns the screen's safe area into padding.
 */
#include "app/ui/navigation/LayoutTemplate.h"

#include "app/ui/navigation/LayoutPanel.h"
#include "engine/motion/Animate.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Screen.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/layout/Row.h"
#include "engine/ui/layout/SizeHint.h"

namespace Corvid {
RECORD(LayoutTemplate::DisplayModeSize, FIELD(Size))
COMPONENT(LayoutTemplate, FIELD(templateWindows), FIELD(windowLayouts), FIELD(displayModeSizes))

// The bands keep this much free at the screen's edges by themselves.
static constexpr double SAFE_TOP = 44, SAFE_BOTTOM = 28;

static Task<> PerformResize(Ref<SizeHint> band, double target) {
  co_await Animate(
      LayoutTemplate::RESIZE_TIME, Ease::Type::Linear,
      [band, start = band->GetMinimumHeight(), target](double progress) {
        // Starts and ends gently: progress 0.25 becomes about 0.16, 0.5 stays 0.5, and 0.75
        // becomes about 0.84.
        band->SetMinimumHeight(std::lerp(start, target, progress * progress * (3 - 2 * progress)));
      });
}

void LayoutTemplate::OnCreated() {
  // Gives each band an entry, if only an empty one, so that Resize can index without a check of
  // the size. A band without a hint keeps the height 0.
  windowLayouts.resize(layoutSizes.size());
  for (size_t band = 0; band < layoutSizes.size(); ++band)
    if (windowLayouts[band]) layoutSizes[band] = windowLayouts[band]->GetMinimumHeight();
}

// A device that covers more of its edges pushes the bands inward.
void LayoutTemplate::OnResized() {
  const Box safe = Screen::GetSafeArea();
  const auto beyond = [](double pixels, double usual) {
    // At 2 pixels per unit, 120 covered pixels at the top are 60 units, 16 more than the usual 44.
    // With 80 pixels, or 40 units, the result is 0, never negative.
    return int(std::ceil(std::max(0.0, pixels / Screen::GetPixelsPerUnit() - usual)));
  };
  Padding padding;
  padding.Top = beyond(Screen::GetPixels().Y - safe.Y - safe.Height, SAFE_TOP);
  padding.Bottom = beyond(safe.Y, SAFE_BOTTOM);
  GetObject()->Get<Column>().Try(&Column::SetPadding, padding);
}

Engine::Event<Ref<Rectangle>>& LayoutTemplate::GetResized(PanelType type) const {
  return templateWindows.at(size_t(type))->WindowResized;
}

Ref<Rectangle> LayoutTemplate::GetBand(PanelType type) const {
  return templateWindows.at(size_t(type))->GetRectTransform();
}

void LayoutTemplate::SetPanelDisplayMode(PanelType type, DisplayMode mode) {
  const auto band = size_t(type);
  // A band or mode without a configured size leaves the height as it is.
  if (band < displayModeSizes.size() && size_t(mode) < displayModeSizes[band].Size.size())
    Resize(band, displayModeSizes[band].Size[size_t(mode)]);
}

void LayoutTemplate::SetPanelVisible(PanelType type, bool visible) {
  Resize(size_t(type), visible ? layoutSizes[size_t(type)] : 0);
}

void LayoutTemplate::Resize(size_t band, double height) {
  if (const Ref<SizeHint> layout = windowLayouts[band])
    sizeRoutines[band].Start([layout, height] { return PerformResize(layout, height); });
}
}  // namespace Corvid
