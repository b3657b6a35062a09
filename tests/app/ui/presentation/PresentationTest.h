// PresentationTest: the app's foundation with content of the test's own, and a phone that notes what it would
// sound and buzz. Every clip lasts a second; frames last an eighth of one.
#pragma once
#include <gmock/gmock.h>

#include "engine/device/Files.h"
#include "engine/device/Recording.h"
#include "engine/scene/Content.h"
#include "tests/TestFolder.h"
#include "tests/app/AppTest.h"

namespace Corvid {
class PresentationTest : public AppTest {
 protected:
  PresentationTest() {
    std::filesystem::copy(Files::GetContentFolder(), content.Path, std::filesystem::copy_options::recursive);
    Files::SetContentFolder(content.Path);
    Sound::Use(speaker);
    Phone::Use(phone);
  }

  void Write(const std::string& name, std::string_view text) const { content.Write(name + ".json", text); }
  // A copy of this template becomes the stage.
  void Author(std::string_view text) {
    const std::string name = "test/" + std::to_string(++authored);
    Write(name, text);
    stage = Clone(Content::Template(name), SceneObject::Make("Parent"));
  }
  template <class T>
  Ref<T> At(std::string_view path) const {
    return stage->Child(path)->Get<T>();
  }
  static void Run(double seconds) {
    for (int i = 0; i < seconds * 8; ++i) Loop::Step(0.125);
  }

  const TestFolder content;
  const std::shared_ptr<RecordingLoudspeaker> speaker = std::make_shared<RecordingLoudspeaker>();
  const std::shared_ptr<RecordingPhone> phone = std::make_shared<RecordingPhone>();
  Ref<SceneObject> stage;

 private:
  int authored = 0;
};
}  // namespace Corvid
