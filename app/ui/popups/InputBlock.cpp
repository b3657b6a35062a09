/*
 * Counts the holders of one shared sheet that catches touches. Each InputBlock adds itself when
 * constructed and keeps a Subscription that takes it off again, so blocks that overlap may end in
 * any order.
 */
#include "app/ui/popups/InputBlock.h"

#include "engine/base/Singleton.h"
#include "engine/draw/space/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/input/TouchArea.h"

namespace Corvid {
namespace {
// A clear sheet just beneath the popups, shown while anybody holds it.
class InputBlocker : public Singleton<InputBlocker> {
 public:
  InputBlocker() {
    static constexpr double BENEATH_POPUPS = 89;
    const Ref<Camera> camera = sheet->Add<Camera>();
    camera->SetOrder(BENEATH_POPUPS);
    sheet->Add<Canvas>()->SetCamera(camera);
    sheet->Add<TouchArea>();
    sheet.Show(false);
  }

  // With two holders the first GiveBack leaves 1 and the sheet stays up; the second leaves 0 and
  // hides it.
  void Take() { sheet.Show(++holders > 0); }
  void GiveBack() { sheet.Show(--holders > 0); }
  bool IsHeld() const { return holders > 0; }

 private:
  Ref<SceneObject> sheet = SceneObject::Make("Input Blocker");
  int holders = 0;
};
}  // namespace

InputBlock::InputBlock() {
  const Ref<InputBlocker> blocker = InputBlocker::Instance();
  blocker.Try(&InputBlocker::Take);
  hold = Subscription([blocker] { blocker.Try(&InputBlocker::GiveBack); });
}

bool InputBlock::IsBlocking() {
  const Ref<InputBlocker> blocker = InputBlocker::Instance();
  return blocker && blocker->IsHeld();
}
}  // namespace Corvid
