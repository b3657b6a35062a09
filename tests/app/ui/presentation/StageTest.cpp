// The stages of celebrations: layered scenes, and sequences that are put together from group templates.
#include "app/shelf/celebration/DirectorSetSequence.h"
#include "app/ui/director/DirectorSet.h"
#include "app/ui/director/DirectorSetMap.h"
#include "app/ui/layers/LayeredScene.h"
#include "app/ui/layers/SceneLayer.h"
#include "engine/draw/space/Camera.h"
#include "engine/motion/TimelinePlayer.h"
#include "engine/scene/ComponentTable.h"
#include "tests/app/ui/presentation/PresentationTest.h"

namespace Corvid {
namespace {
using StageTest = PresentationTest;

// Follows two layers through attach, update, hide and removal. Front has a camera of its own,
// which the scene places above its main camera; Flash has none, so it is hung under the overlay
// object of the canvas instead. Front's camera must be off before it is attached and off again
// once it is removed.
TEST_F(StageTest, LayersFollowTheMainCameraAndGoBackAsTheyCame) {
  Author(R"({ "children": {
    "Scene": { "LayeredScene": { "mainCamera": ".", "depthOffset": 1, "overlayAttach": "../Canvas/Overlays" },
               "Camera": { "order": 10 } },
    "Canvas": { "Canvas": {}, "children": { "Overlays": {} } },
    "Front": { "SceneLayer": { "layerCamera": ".", "offset": 2, "objectLayer": "Foreground" }, "Camera": {} },
    "Flash": { "rect": { "width": 5, "height": 5 }, "SceneLayer": {} } } })");
  const auto scene = At<LayeredScene>("Scene");
  const auto front = At<SceneLayer>("Front"), flash = At<SceneLayer>("Flash");
  const auto camera = At<Camera>("Front");
  EXPECT_FALSE(camera->IsEnabled());

  // Front comes twice on purpose: the second attach must be refused with a log entry and leave the
  // first in force.
  for (const auto& layer : {front, flash, front}) scene->AttachLayer(layer);
  EXPECT_EQ(CountLogged("Layer already attached!"), 1);
  EXPECT_TRUE(camera->IsActive());
  // The main camera's order 10 plus depthOffset 1 gives 11, and the layer lies a hundredth above
  // that.
  EXPECT_DOUBLE_EQ(camera->GetOrder(), 11.01);
  EXPECT_THAT(camera->GetLayers(), testing::ElementsAre("RC_Foreground"));
  EXPECT_EQ(front->GetObject()->GetPlacement().GetPosition(), (Vector3{1000, 1000, 0}));
  // Flash was authored as 5 by 5, so equal sizes show that it was stretched to the canvas when it
  // moved under Overlays.
  EXPECT_EQ(At<Rectangle>("Canvas/Overlays/Flash")->GetSize(), At<Rectangle>("Canvas")->GetSize());

  // A change of the main camera's order is read back after some frames have run; 20 then gives
  // 21.01 by the same sum as before.
  At<Camera>("Scene")->SetOrder(20);
  Run(0.125);
  EXPECT_DOUBLE_EQ(camera->GetOrder(), 21.01);
  scene->SetVisible(false);
  EXPECT_FALSE(front->IsActive() || flash->IsActive());

  // Both layers are removed while the scene is hidden. Front must return to the parent it was
  // authored under, and its camera must give up the drawing layer it was lent.
  for (const auto& layer : {front, flash}) scene->RemoveLayer(layer);
  EXPECT_EQ(front->GetObject()->GetParent(), stage);
  EXPECT_FALSE(camera->IsEnabled());
  EXPECT_THAT(camera->GetLayers(), testing::IsEmpty());

  // Flash was switched off along with the scene before it left, so attaching it to a visible scene
  // has to switch it on again.
  scene->SetVisible(true);
  scene->AttachLayer(flash);
  EXPECT_TRUE(flash->IsActive());
}

TEST_F(StageTest, AMapPlaysItsSetsByKeyOrIndex) {
  Author(R"({ "DirectorSetMap": { "directorSets": [{ "key": "Open", "directorSet": "." }] },
    "DirectorSet": { "director": "." }, "TimelinePlayer": {} })");
  const auto map = At<DirectorSetMap>(".");
  // The variant lets one loop reach both overloads of Play; "Open" and 0 name the same single
  // entry.
  for (const auto& key : std::vector<std::variant<std::string, int>>{"Open", 0}) {
    std::visit([&](const auto& which) { map->Play(which); }, key);
    EXPECT_TRUE(At<TimelinePlayer>(".")->IsPlaying());
    map->StopAll();
    EXPECT_FALSE(At<TimelinePlayer>(".")->IsPlaying());
  }
  // An unknown key and index 1, just past the only entry, are each logged and otherwise ignored.
  map->Play("Close");
  map->Play(1);
  EXPECT_EQ(CountLogged("Could not find director set"), 2);
}

// Makes the inherited group methods callable from the test and supplies the two overrides it
// needs. Play runs one set and reports the whole sequence complete when that set ends.
class OpenSequence : public DirectorSetSequence {
 public:
  using DirectorSetSequence::ChangeGroupKey, DirectorSetSequence::FindSet;
  using DirectorSetSequence::GenerateDirectorSetGroup;
  // One "group/set" entry for each view, in the order in which they were added.
  std::vector<std::string> Views;

  void Play() override {
    FindSet("Coins", "Play")->Play(0, {this, [this] { Complete(); }});
  }
  void ViewAdded(const Ref<SceneObject>&, const std::string& groupKey, const std::string& setKey) override {
    Views.push_back(groupKey + "/" + setKey);
  }
};
COMPONENT(OpenSequence, BASE(DirectorSetSequence))

TEST_F(StageTest, ASequenceTakesWhatItWantsFromItsTemplatesAndLeavesNothingBehind) {
  // The "Own" set of both templates plays this timeline, whose one clip lasts one second.
  Write("test/Second",
        R"({ "Timeline": { "tracks": [{ "kind": "PlacementTrack", "clips": [{ "length": 1 }] }] } })");
  // The two templates differ only in the key of their second set. Both offer "Open", and each
  // brings a view and a Front layer with one Coin.
  for (const std::string key : {"Play", "Close"})
    Write("test/" + key, R"({
      "DirectorSetSequenceGroup": { "directorSetMap": ".", "layerMap": ".", "viewMap": "." },
      "DirectorSetMap": { "directorSets": [{ "key": "Open", "directorSet": "Open" },
                                           { "key": ")" +
                             key + R"(", "directorSet": "Own" }] },
      "DirectorSetLayerMap": { "layers": ["Front"] }, "DirectorSetViewMap": { "viewObjects": ["View"] },
      "children": {
        "Open": { "DirectorSet": { "director": "." }, "TimelinePlayer": {} },
        "Own": { "DirectorSet": { "director": "." }, "TimelinePlayer": { "timeline": "test/Second" } },
        "Front": { "children": { "Coin": {} } }, "View": {} } })");
  Author(R"({ "DirectorSetScene": { "worldRoot": "World", "layerMap": "." },
    "DirectorSetLayerMap": { "layers": ["Front"] },
    "DirectorSetSequenceGroupMap": { "directorSetGroups": [
      { "key": "Coins_gold", "groups": ["template:test/Play", "template:test/Close"] }] },
    "children": { "World": {}, "Front": {}, "Run": { "OpenSequence": { "scene": "..", "groupMap": ".." } } } })");
  const auto sequence = At<OpenSequence>("Run");
  const auto count = [&](const char* path) { return stage->Child(path)->CountChildren(); };
  const auto data = std::make_shared<DirectorSetSequenceData>();
  // The group "Coins" with the variant "gold" is looked up as "Coins_gold". "Lost" is in neither
  // template, so it is logged and the remaining sets are still made.
  data->DirectorySetGroups["Coins"] = {"gold", {"Play", "Open", "Close", "Lost"}};
  int completions = 0;
  sequence->Init(data, {&*stage, [&] { ++completions; }});

  // Three sets were found but only two views are added, one for each template: "Open" brings no
  // second view.
  EXPECT_THAT(sequence->Views, testing::ElementsAre("Coins/Play", "Coins/Close"));
  EXPECT_EQ(CountLogged("Could not find and create director set [Lost] in [Coins_gold]"), 1);
  // Front holds one addition from each template, and the 5 under Run agree with three sets plus
  // two views.
  EXPECT_EQ(std::tuple(count("World"), count("Front"), count("Run")), std::tuple(0, 2, 5));

  // A second group is made under a key of its own and then takes over "Coins". It holds only
  // "Play", so "Close" can no longer be found there.
  sequence->GenerateDirectorSetGroup("Coins_gold", {"Play"}, "More");
  sequence->ChangeGroupKey("More", "Coins");
  EXPECT_FALSE(sequence->FindSet("Coins", "Close"));
  sequence->Play();
  // The run outlasts the one-second timeline. By then the sequence must have completed once and
  // cleared away the objects of both groups, the replaced one included.
  Run(1.25);
  EXPECT_EQ(completions, 1);
  EXPECT_EQ(count("World") + count("Front") + count("Run"), 0);
}
}  // namespace
}  // namespace Corvid
