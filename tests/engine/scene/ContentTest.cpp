// Content: trees from files, and what people hear of their mistakes.
#include "engine/scene/Assets.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/Scenes.h"
#include "tests/engine/scene/AuthoredTest.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {
struct Badge {
  std::string title;
  std::vector<int> levels;
  // Not listed in the RECORD, so content can't set it; it counts how often OnLoaded ran for this
  // one object.
  int loads = 0;
  void OnLoaded() { ++loads; }
};
RECORD(Badge, FIELD(title), FIELD(levels))

struct Album {
  std::shared_ptr<Badge> cover;
  // Names a badge without loading it, whereas the cover is loaded along with its album.
  AssetRef<Badge> back;
};
RECORD(Album, FIELD(cover), FIELD(back))

class Lamp : public Component {
 public:
  Event<bool> Switched;
  std::string Color;
  void Light(std::string color) { Color = std::move(color); }
  void Switch(bool on) { Switched.Raise(on); }
};
COMPONENT(Lamp, FIELD(Switched), FIELD(Color), METHOD(Light), METHOD(Switch))

struct Slot {
  Ref<Lamp> lamp;
};
RECORD(Slot, FIELD(lamp))

class Wall : public Component {
 public:
  Ref<Lamp> lamp;
  Ref<SceneObject> frame;
  std::vector<Slot> slots;
  Ref<SceneObject> row;
  std::shared_ptr<Badge> badge;
  std::vector<std::string> calls;
  void OnCreated() override { calls.push_back("created"); }
  // Notes the lamp's colour at this moment, which shows that references and fields were filled in
  // before the hook ran.
  void OnEnabled() override { calls.push_back(lamp ? lamp->Color : "dark"); }
};
COMPONENT(Wall, FIELD(lamp), FIELD(frame), FIELD(slots), FIELD(row), FIELD(badge))

class ContentTest : public AuthoredTest {
 protected:
  Ref<Scene> Load(const std::string& name) {
    const auto load = Scenes::Load(name);
    // Three frames are enough for the scenes here. A load that fails is done by then as well, and
    // Get finds no scene.
    for (int i = 0; i < 3; ++i) Loop::Step();
    EXPECT_TRUE(load.IsDone());
    return Scenes::Get(name);
  }
};
}  // namespace

TEST_F(ContentTest, BuildsAndClonesTrees) {
  Write("kit/Lamp",
        R"({ "Lamp": { "Color": "white" }, "placement": { "scale": [2, 2] }, "children": { "Bulb": {} } })");
  // The "2" in quotes is taken as a number; the test expects no mistake for it.
  Write("badges/Gold", R"({ "Badge": { "title": "Gold", "levels": [1, "2"] } })");
  // Comments and commas before a closing brace are allowed. Lamp A changes its template in parts:
  // its own colour replaces white, "set" reaches down to the bulb, and its position joins the
  // template's scale.
  Write("scenes/Hall", R"json({ "children": {
    // a wall whose lamps it knows
    "Wall": {
      "Wall": { "lamp": "Lamps/A", "frame": ".", "slots": [{ "lamp": "Lamps/B" }], "row": "template:kit/Lamp",
                "badge": "badges/Gold" },
      "children": { "Lamps": { "children": {
        "A": { "template": "kit/Lamp", "Lamp": { "Color": "red", "Switched": "../B:Lamp.Light(green)" },
               "set": { "Bulb": { "active": false } }, "placement": { "position": [1, 2] } },
        "B": { "template": "kit/Lamp", },
      } } } } } })json");
  // The file is scenes/Hall: what stands before the dash is no part of its path.
  ASSERT_TRUE(Load("Tide-Hall"));
  EXPECT_THAT(mistakes, ElementsAre());

  const Ref<Wall> wall = Scenes::Find<Wall>();
  EXPECT_THAT(wall->calls, ElementsAre("created", "red"));
  EXPECT_FALSE(wall->lamp->GetObject()->Child("Bulb")->IsActive());
  EXPECT_EQ(wall->lamp->GetObject()->GetPlacement().GetLocalPosition(), (Vector3{1, 2, 0}));
  // Two numbers are enough for a placement: a missing third is 1 for the scale and 0 for the
  // position.
  EXPECT_EQ(wall->lamp->GetObject()->GetPlacement().GetLocalScale(), (Vector3{2, 2, 1}));
  EXPECT_EQ(wall->badge->title, "Gold");
  // The same object, not an equal one: the wall and this call share one badge, loaded once.
  EXPECT_EQ(wall->badge, Asset<Badge>("badges/Gold"));
  EXPECT_EQ(wall->badge->loads, 1);

  const Ref<Wall> copy = Clone(wall);
  // References to things within the cloned tree lead to their copies, while assets stay shared.
  EXPECT_EQ(copy->frame, copy->GetObject());
  EXPECT_EQ(copy->badge, wall->badge);
  // The copied event must lead to the lamp B beside it in the copy. If it still led to the
  // original, the white one would turn green.
  copy->lamp->Switch(true);
  EXPECT_EQ(copy->slots[0].lamp->Color, "green");
  EXPECT_EQ(wall->slots[0].lamp->Color, "white");
  EXPECT_EQ(Clone(wall->row, wall->GetObject())->Get<Lamp>()->Color, "white");
  // A template has no place in a scene, so its clone needs to be told a parent.
  EXPECT_THROW(Clone(wall->row), std::logic_error);
}

TEST_F(ContentTest, AssetsStayWhileSomebodyHoldsThem) {
  Write("Gold", R"({ "Badge": { "title": "Gold" } })");
  Write("Best", R"({ "Album": { "cover": "Gold", "back": "Gold" } })");
  auto album = Asset<Album>("Best");
  EXPECT_TRUE(album->back.IsValid() && !album->back.IsLoaded());
  // The cover already holds this badge, so loading the back finds it instead of making a second.
  EXPECT_EQ(album->back.Load(), album->cover);
  EXPECT_THAT(mistakes, ElementsAre());
  // An asset of another type gives nothing and tells a mistake, even though the file itself is in
  // order.
  EXPECT_FALSE(Asset<Album>("Gold"));
  EXPECT_THAT(mistakes, ElementsAre(HasSubstr("Gold.json:1: expected one Album")));

  Write("Gold", R"({ "Badge": { "title": "Pure gold" } })");
  // The album still holds the badge, so it stays, and the changed file isn't read.
  ReleaseUnused();
  EXPECT_EQ(Asset<Badge>("Gold")->title, "Gold");
  // Drops the last holder; without this the next release would keep the old title again.
  album = nullptr;
  ReleaseUnused();
  EXPECT_EQ(Asset<Badge>("Gold")->title, "Pure gold");
}

TEST_F(ContentTest, TemplatesNameWhatTheirUsersSet) {
  // One setting can reach several places. "Spare" has no lamp in the template, so it gets one from
  // the colour set on it.
  Write(
      "kit/Lamp",
      R"({ "settings": { "color": ["Glass/Bulb:Lamp.Color", "Spare:Lamp.Color"], "switched": ".:Lamp.Switched" },
    "Lamp": {}, "children": { "Glass": { "active": false, "children": { "Bulb": { "Lamp": { "Color": "white" } } } },
                                "Spare": {} } })");
  // Passes a value on to the setting of its own template. A scene that uses RedLamp can set the
  // colour again, and the outer value wins: green for A, red for B.
  Write("kit/RedLamp", R"({ "template": "kit/Lamp", "with": { "color": "red" } })");
  Write("scenes/Hall", R"json({ "children": {
    "A": { "template": "kit/RedLamp", "with": { "color": "green", "switched": "../B:Lamp.Light(blue)" } },
    "B": { "template": "kit/RedLamp", "with": {
      "size": 3 } } } })json");
  const Ref<Scene> hall = Load("Hall");
  EXPECT_THAT(mistakes, ElementsAre(HasSubstr("Hall.json:4: B/with/size: the template has no such setting")));
  const Ref<SceneObject> a = hall->GetRoots()[0], b = hall->GetRoots()[1];
  // The search starts at the object itself: its own lamp has no colour, while those further down
  // are green.
  EXPECT_EQ(a->GetBelow<Lamp>()->Color, "");
  EXPECT_EQ(a->Child("Glass/Bulb")->Get<Lamp>()->Color, "green");
  EXPECT_EQ(b->Child("Glass/Bulb")->Get<Lamp>()->Color, "red");
  EXPECT_EQ(a->Child("Spare")->Get<Lamp>()->Color, "green");
  // "Glass" is inactive in the template and nothing here sets it active by name: setting something
  // below it has shown it.
  EXPECT_TRUE(a->Child("Glass/Bulb")->IsActiveInTree());
  a->Get<Lamp>()->Switch(true);
  EXPECT_EQ(b->Get<Lamp>()->Color, "blue");
}

TEST_F(ContentTest, TellsEachMistakeWithItsLineAndBuildsTheRest) {
  Write("scenes/Bad", R"({ "children": {
    "Wall": {
      "Wall": {
        "lamp": "Lamps/C",
        "height": 3 },
      "Door": {},
      "colour": 1,
      "children": {
        "A": { "Lamp": { "Switched": ["B:Lamp.Lihgt", "..:Lamp.Light"] } },
        "A": { "Lamp": { "Color": {} }, "template": "kit/None" }
      } } } })");
  // The colon is missing in the third line, the one that is expected to be named.
  Write("scenes/Broken", "{\n  \"children\": {\n    \"A\" {}\n}");
  ASSERT_TRUE(Load("Bad"));
  EXPECT_FALSE(Load("Broken"));
  EXPECT_FALSE(Load("None"));
  EXPECT_TRUE(Scenes::Find<Wall>());
  // In the order of telling: doubled keys while the text is read, then unknown keys and templates,
  // then references and fields once the tree stands. "Lihgt" is not among them, because the second
  // "A" takes the place of the first.
  const std::vector<std::string> expected = {
      "Bad.json:10: 'A' stands here twice",
      "Bad.json:6: Wall/Door: there is no such component",
      "Bad.json:7: Wall/colour: nodes have no such key",
      "There is no content/kit/None.json",
      "names no template",
      "Bad.json:4: Wall/Wall/lamp: 'Lamps/C' leads nowhere: Wall has A",
      "Bad.json:5: Wall/Wall/height: Wall has no such field",
      "Wall/A/Lamp/Color: expected a text, found {}",
      "Broken.json:3",
      "There is no content/scenes/None.json"};
  ASSERT_EQ(mistakes.size(), expected.size()) << testing::PrintToString(mistakes);
  for (size_t i = 0; i < expected.size(); ++i) EXPECT_THAT(mistakes[i], HasSubstr(expected[i]));
}

TEST_F(ContentTest, ScenesComeAndGo) {
  Write("scenes/Hall", R"({ "children": { "A": { "Lamp": {} }, "B": {} } })");
  Write("scenes/Porch", R"({ "children": { "C": {}, "D": {} } })");
  // Two loads and an unload, all before the first frame: the last one asked for decides, yet each
  // of the tasks must come to an end.
  const auto load = Scenes::Load("Hall"), again = Scenes::Load("Hall");
  const auto unload = Scenes::Unload("Hall");
  EXPECT_FALSE(Scenes::IsLoaded("Hall"));
  for (int i = 0; i < 3; ++i) Loop::Step();
  EXPECT_TRUE(load.IsDone() && again.IsDone() && unload.IsDone());
  EXPECT_FALSE(Scenes::IsLoaded("Hall") || Scenes::Find<Lamp>());

  const Ref<Scene> hall = Load("Hall"), porch = Load("Porch");
  // The roots of the first scene go behind those of the second, and the emptied scene is gone.
  Scenes::Merge(hall, porch);
  std::string names;
  for (const Ref<SceneObject>& root : porch->GetRoots()) names += root->GetName();
  EXPECT_EQ(names, "CDAB");
  EXPECT_FALSE(hall || Scenes::IsLoaded("Hall"));

  class Leaver : public Component {
   public:
    void OnDisabled() override { Forget(Scenes::Unload("Porch")); }
  };
  // The last root is B, which came from the other scene. Destroying it unloads the porch from
  // within a hook, while one of its own roots is on its way out.
  porch->GetRoots().back()->Add<Leaver>();
  porch->GetRoots().back().Destroy();
  Loop::Step();
  EXPECT_FALSE(porch || Scenes::Find<Lamp>());
}

TEST_F(ContentTest, ASceneThatIsAskedForWhileTheAppEndsLoadsAtTheNextStart) {
  Write("scenes/Hall", R"({ "children": { "A": {} } })");
  class Asker : public Component {
   public:
    void OnDestroyed() override { Forget(Scenes::Load("Hall")); }
  };
  SceneObject::Make("Asker")->Add<Asker>();
  // The hook asks for the scene while everything is ending, with no frame left to load it in. The
  // request must not stand in the way of the same name later.
  Loop::End();
  EXPECT_TRUE(Load("Hall"));
}

TEST_F(ContentTest, ALargeSceneTakesAFrameMoreAndIsNotThereMeanwhile) {
  std::string lamps;
  // Every lamp ends with a comma, the last one too, which the reader accepts.
  for (int i = 0; i < 100; ++i) lamps += '"' + std::to_string(i) + R"(": { "Lamp": {} },)";
  Write("scenes/Hall", R"({ "children": { )" + lamps + " } }");
  Forget(Scenes::Load("Hall"));
  // After two frames nothing may be found yet, neither the scene nor single lamps out of a tree
  // that is half built.
  for (int frame = 0; frame < 2; ++frame) Loop::Step();
  EXPECT_FALSE(Scenes::IsLoaded("Hall") || Scenes::Find<Lamp>());
  Loop::Step();
  EXPECT_TRUE(Scenes::IsLoaded("Hall"));

  Forget(Scenes::Load("Tide-Hall"));
  for (int frame = 0; frame < 2; ++frame) Loop::Step();  // the app ends before it is opened
}
