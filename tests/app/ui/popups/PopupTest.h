// PopupTest: the popup service alone, and a note of every callback.
#pragma once
#include "app/ui/navigation/BackButtonManager.h"
#include "app/ui/popups/Popup.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/scene/Scenes.h"
#include "tests/app/AppTest.h"

namespace Corvid {
class PopupTest : public AppTest {
 protected:
  using Notes = std::vector<std::string>;

  PopupTest() {
    SceneObject::Make("Back Key")->Add<BackButtonManager>();
    Await(Scenes::Load("Popup"));
    popups = PopupManager::Instance();
  }

  PopupCallback Note(std::string what) {
    return [this, what] { notes.push_back(what); };
  }
  PopupIndexCallback NoteIndex() {
    return [this](int index) { notes.push_back(std::to_string(index)); };
  }
  // Since it was last asked.
  Notes TakeNotes() { return std::exchange(notes, {}); }
  size_t CountOpen() const { return popups->GetObject()->GetAllBelow<Popup>().size(); }
  static void TapBeside() {
    Pass(0.4);  // nobody taps sooner on what has just come up
    Tap(Vector2{10, 10});
  }

  Ref<PopupManager> popups;
  Notes notes;
};
}  // namespace Corvid
