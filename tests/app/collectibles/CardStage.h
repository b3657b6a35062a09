// CardStage: the signed-in app with a canvas on top for cards, models to order, and room for templates of a
// test's own.
#pragma once
#include <gmock/gmock.h>

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/net/pictures/MemoryCacheManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/device/Files.h"
#include "engine/scene/Content.h"
#include "engine/ui/Canvas.h"
#include "tests/TestFolder.h"
#include "tests/app/AppTest.h"

namespace Corvid {
class CardStage : public AppTest {
 protected:
  using Record = UnopenableCollectibleDefinitionDTO;

  CardStage() {
    std::filesystem::copy(Files::GetContentFolder(), content.Path, std::filesystem::copy_options::recursive);
    Files::SetContentFolder(content.Path);
    StartSignedIn();
    LeaveHome();
    screen = SceneObject::Make("Stage");
    screen->Add<Canvas>()->SetOrder(1000);
  }

  // One of the sample cards, changed as the test needs it.
  static std::shared_ptr<CollectibleModel> Card(const std::string& id,
                                                const std::function<void(Record&)>& change = {}) {
    const auto models = Await(CollectibleManager::Instance()->GetGroupedCollectiblesByIdAsync({id}, "test"));
    const std::shared_ptr<CollectibleModel> model = models.value().at(id);
    auto record = std::make_shared<Record>(model->GetDto());
    if (change) change(*record);
    return std::make_shared<CollectibleModel>(record, model->GetOwnerProfileID());
  }

  // Writes a template, and answers a copy of it on the canvas.
  Ref<SceneObject> Author(std::string_view text) {
    const std::string name = "test/" + std::to_string(++authored);
    content.Write(name + ".json", text);
    return Clone(Content::Template(name), screen);
  }

  const TestFolder content;
  Ref<SceneObject> screen;

 private:
  // Home keeps pictures of cards in memory, and counts down to the next reward.
  static void LeaveHome() {
    Navigator::Open(LayoutDefinitions::GetSettingsScreen(), {.clearStack = true});
    Settle();
    MemoryCacheManager::Instance()->Clear(1);
  }

  int authored = 0;
};
}  // namespace Corvid
