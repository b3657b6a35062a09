/*
 * Builds a label when enabled and rewrites it about once a second with frame rate and heap size.
 * The label must exist before Count starts, since Count writes into it.
 */
#include "app/shelf/diagnostics/FpsCounter.h"

#include "app/core/device/MemoryManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(FpsCounter, FIELD(pattern, "template"), FIELD(fontSize), FIELD(shift_x), FIELD(shift_y))

void FpsCounter::OnEnabled() {
  label = SceneObject::Make("Label", GetObject());
  const Ref<Rectangle> area = label->GetOrAdd<Rectangle>();
  area->SetAnchorMin({0, 0});
  area->SetAnchorMax({1, 1});
  area->SetOffsetMin({shift_x, 0});
  // Offsets count upwards from the top anchor, so moving down needs the minus.
  area->SetOffsetMax({0, -shift_y});
  const Ref<Text> text = label->Add<Text>();
  text->SetSize(fontSize);
  text->SetAlign(Align::UpperLeft);
  Run(&FpsCounter::Count);
}

Task<> FpsCounter::Count() {
  for (;;) {
    const std::int64_t firstFrame = FrameNumber();
    const double begun = RealTime();
    co_await Delay(1, Clock::Real);
    // Divides by the time really passed, as the delay may overrun: 61 frames in 1.02 seconds give
    // 60.
    const long rate = std::lround(double(FrameNumber() - firstFrame) / (RealTime() - begun));
    label->Get<Text>()->SetText(Format(pattern, rate, MemoryManager::GetHeapMegabytes()));
  }
}
}  // namespace Corvid
