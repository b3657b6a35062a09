// InputFrame: what stands around a text field: its name, which makes room for the text, a border that tells
// its state, and a sentence when something is wrong.
#pragma once
#include "app/Corvid.h"
#include "engine/ui/Picture.h"
#include "engine/ui/controls/Glide.h"
#include "engine/ui/controls/TextInput.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
class InputFrame : public Component {
 public:
  // The sentence tells the user what to do. Empty means that nothing is wrong.
  void SetProblem(std::string sentence) { SetWording({std::move(sentence), "", {}}); }
  void SetWording(const Wording& value);
  const Wording& GetWording() const { return sentence->GetWording(); }

  void OnCreated() override;
  void OnEnabled() override;
  void OnLateFrame() override;

 private:
  bool IsFilled() const { return !input->GetText().empty(); }
  void ShowBorder();
  void PlaceName();

  Ref<TextInput> input;
  Ref<Picture> box;
  Ref<Text> name, sentence;
  Ref<Rectangle> text;    // where it stands
  Ref<SceneObject> sign;  // shown while something is wrong
  Glide way{"move"};      // of the name: 0 is where the text will stand, 1 is above it
};
}  // namespace Corvid
