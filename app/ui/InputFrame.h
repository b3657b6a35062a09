// InputFrame: what stands around a text field: its name, which makes room for the text, a border that tells
// its state, and a sentence when something is wrong.
#pragma once
#include "engine/ui/Glide.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/TextInput.h"

namespace Corvid {
class InputFrame : public Engine::Component {
 public:
  // What the user has to do. Empty: nothing is wrong.
  void SetProblem(std::string sentence) { SetWording({std::move(sentence), "", {}}); }
  void SetWording(const Engine::Wording& value);
  const Engine::Wording& GetWording() const { return sentence->GetWording(); }

  void OnCreated() override;
  void OnEnabled() override;
  void OnLateFrame() override;

 private:
  bool IsFilled() const { return !input->GetText().empty(); }
  void ShowBorder();
  void PlaceName();

  Engine::Ref<Engine::TextInput> input;
  Engine::Ref<Engine::Picture> box;
  Engine::Ref<Engine::Text> name, sentence;
  Engine::Ref<Engine::Rectangle> text;    // where it stands
  Engine::Ref<Engine::SceneObject> sign;  // shown while something is wrong
  Engine::Glide way{"move"};              // of the name: 0 is where the text will stand, 1 is above it
};
}  // namespace Corvid
