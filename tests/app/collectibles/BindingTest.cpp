// Binding: what each binder makes of a value, and how a group makes one answer of theirs.
#include "app/collectibles/effects/CollectibleVfxGeneratorTrack.h"
#include "app/collectibles/fields/CollectibleModelEvaluatorGroup.h"
#include "app/collectibles/fields/KeyMap.h"
#include "app/collectibles/fields/ScoreWindow.h"
#include "app/collectibles/fields/SequenceActionPropertyFieldEvaluator.h"
#include "app/collectibles/models/EvaluatedStats.h"
#include "app/collectibles/sets/SetVariantsList.h"
#include "app/core/config/URLs.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/draw/space/Mesh.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "tests/app/collectibles/CardStage.h"

namespace Corvid {
namespace {
using testing::HasSubstr;
// Builds small objects from JSON templates, gives their binders a value, and checks both the
// answer and what the object shows. A group takes a card, hands each of its binders the value for
// that binder's key, and joins their answers into one TaskResult. Filling may take time, as
// pictures are fetched, so tests look at the state during loading as well as after it. Cleanup
// ends such a use: it cancels what is running, returns pictures and restores what was authored.
// Key maps are driven more directly, by applying a card to them.
constexpr Color RED{1, 0, 0, 1}, BLUE{0, 0, 1, 1};

class BindingTest : public CardStage {
 protected:
  // Asks for the common base PropertyField, so one helper serves every kind of binder. An object
  // given to it should carry a single one, or it is unclear which is meant.
  static TaskResult Give(const Ref<SceneObject>& object, PropertyValue value) {
    return Await(object->Get<PropertyField>()->SetValue(std::move(value)));
  }
  static std::string TextOf(const Ref<SceneObject>& root, std::string_view name) {
    return root->Named(name)->Get<Text>()->GetText();
  }

  // Three binders, one of each sort: the name is there at once, the picture has to be fetched, and
  // "Edge" wants a number that card-7 does not have. "Edge" is authored disabled, so the group
  // succeeds until a test enables it. In these templates "." means the object itself and ".." its
  // parent.
  static constexpr const char* NAME_AND_PICTURE = R"({
    "CollectibleModelEvaluatorGroup": { "evaluators": [
      { "Key": "Name_Full", "PropertyField": "Name" }, { "Key": "Image_FrontSmall", "PropertyField": "Face" },
      { "Key": "Heat_Boost", "PropertyField": "Edge" } ] },
    "children": {
      "Name": { "Text": {}, "TextPropertyField": { "textField": "." } },
      "Face": { "Picture": {}, "TextureFetchPropertyField": { "textureSetters": [{ "RawImage": "." }] } },
      "Edge": { "NumericComparisonObjectTogglePropertyField": { "enabled": false } } } })";
};

// The smallest wrapper around a card. EvaluatorGroupWrapperPropertyField takes a model only in
// such a wrapper and answers "Invalid data" to a bare one.
struct Wrapper : IPropertyFieldWrapper {
  explicit Wrapper(std::shared_ptr<BoxedModel> model) : Model(std::move(model)) {}
  std::string GetKey() const override { return "default"; }
  std::shared_ptr<BoxedModel> GetWrapped() override { return Model; }
  std::shared_ptr<BoxedModel> Model;
};

TEST_F(BindingTest, AGroupFillsItsViewAndGivesThePictureBack) {
  const Ref<SceneObject> view = Author(NAME_AND_PICTURE);
  const auto group = view->Get<EvaluatorGroup>();
  // Not awaited, so the next lines see the group half filled: the text is written within the call
  // and the picture is still on its way.
  const Task<TaskResult> first = group->Evaluate(Card("card-7"));
  EXPECT_EQ(TextOf(view, "Name"), "Ilo Marrin");
  EXPECT_FALSE(group->IsFinishedLoading());

  group->Cleanup();
  // A cancelled evaluation still answers, so whoever waits for it is not left hanging. It does not
  // count as finished loading.
  EXPECT_EQ(Await(first), (TaskResult{false, "Cancelled"}));
  EXPECT_FALSE(group->IsFinishedLoading());

  // The same group has to work again after being cancelled, here with another card.
  EXPECT_EQ(Await(group->Evaluate(Card("card-10"))), TaskResult());
  EXPECT_TRUE(view->Child("Face")->Get<Picture>()->GetTexture());
  group->Cleanup();
  EXPECT_FALSE(view->Child("Face")->Get<Picture>()->GetTexture());
}

TEST_F(BindingTest, APictureThatFailedReplacesItsStandInWhenItComesAfterAll) {
  const Ref<SceneObject> view = Author(R"({ "Picture": {}, "TextureFetchPropertyField": {
    "defaultTexture": "pictures/NoPicture.png", "textureSetters": [{ "RawImage": "." }] } })");
  const std::string address = URLs::GetEntityImageUrl("card-7_head.jpg");
  Fault("assets://*card-7_head*", "status 500", 2);
  EXPECT_THAT(Give(view, address).Error, HasSubstr("using default texture"));
  EXPECT_TRUE(Reach([&] { return view->Get<Picture>()->GetTexture()->Name == address; }));
}

TEST_F(BindingTest, ABinderThatCannotTakeItsValueFailsAlone) {
  AllowErrors("needs a float");
  const Ref<SceneObject> view = Author(NAME_AND_PICTURE);
  view->Child("Edge")->Get<PropertyField>()->SetEnabled(true);
  const auto group = view->Get<EvaluatorGroup>();
  // One failure makes the group's answer a failure, and the message names the object, the binder,
  // the key and the card. The other binders still do their work: the group finishes loading and
  // the face has its picture.
  EXPECT_EQ(Await(group->Evaluate(Card("card-7"))),
            (TaskResult{false,
                        "'Edge' NumericComparisonObjectTogglePropertyField needs a float but got none for "
                        "Heat_Boost[card-7: Ilo Marrin]"}));
  EXPECT_TRUE(group->IsFinishedLoading());
  EXPECT_TRUE(view->Child("Face")->Get<Picture>()->GetTexture());

  EXPECT_THAT(Await(group->Evaluate(nullptr)).Error, HasSubstr("because model is null, Face "));
}

TEST_F(BindingTest, EachBinderAnswersWhatItMadeOfAValue) {
  AllowErrors();
  const std::string elsewhere = "https://assets.elsewhere.example/a.png";
  // Drops the five letters of "https" and puts "http" before the rest. Host and path stay as they
  // were, so what is refused is the scheme alone.
  const std::string plain = "http" + URLs::GetEntityImageUrl("card-7_head.jpg").substr(5);
  const struct {
    const char* Binder;
    // An empty value {} and an empty text "" are different: the sprite map takes "" without a
    // word, but complains of {} that it found no key.
    PropertyValue Value;
    // Success and words are independent. A colour that can't be parsed or a key that isn't found
    // is worth a message and still counts as a success, so it does not fail the whole group.
    bool Success;
    std::string Words;
  } cases[] = {
      {R"("GraphicColorPropertyField": {})", "1F6FEB", true, "could not parse color [1F6FEB]"},
      {R"("GraphicColorMapPropertyField": {})", 7, true, "could not find key [7]"},
      {R"("TextMaterialMapPropertyField": {})", "", true, ""},
      {R"("SplitLineTextPropertyField": {})", {}, false, "needs a text but got none"},
      {R"("ImageSpriteMapPropertyField": {})", "", true, ""},
      {R"("ImageSpriteMapPropertyField": {})", {}, true, "could not find key [] and no default found!"},
      {R"("VideoClipMapPropertyField": {})", "film", true, "could not find key [film]"},
      {R"("TextureFetchPropertyField": {})", {}, false, "Invalid texture URL [] and no default specified"},
      {R"("TextureFetchPropertyField": {})", elsewhere, false, "Invalid texture URL"},
      {R"("TextureFetchPropertyField": {})", plain, false, "Invalid texture URL"},
      {R"("TextureFetchAsyncPropertyField": {})", "file:///etc/passwd", false, "on the asset host"},
      {R"("TextureFetchAsyncPropertyField": { "textureFetchAsync": "." }, "TextureFetchAsync": {})",
       URLs::GetEntityImageUrl("nobody_head.jpg"), false, "TextureFetchAsyncPropertyField error - "},
      {R"("RendererMaterialMapPropertyField": { "defaultKey": "a" })", "b", false, "no default found"},
      {R"("Mesh": { "materials": [{}] }, "RendererMaterialMapPropertyField": { "objectRenderer": ".",
          "materialIndex": -1, "defaultKey": "a", "keyPairs": [{ "Key": "a", "Value": {} }] })",
       "b", false, "Invalid material index"},
      {R"("ObjectTogglePropertyField": {})", "true", false, "needs a flag but got text"},
      {R"("NumericObjectTogglePropertyField": {})", 1.0, false, "Invalid data type"},
      {R"("NumericComparisonObjectTogglePropertyField": {})", 1, false, "needs a float"},
      {R"("StringObjectTogglePropertyField": {})", 1, false, "needs a text"},
      {R"("EvaluatorGroupWrapperPropertyField": {})", Card("card-7"), false, "Invalid data"},
      {R"("SequenceActionIncrementCountPropertyField": {})", "3", true, ""},
      {R"("MeterProgressPropertyField": {})", 3, false, "Value is not a ProgressValue!"},
      {R"("HeatPropertyField": {})", "", true, ""},
      {R"("HeatPropertyField": {})", "cold", true, "No Heat Index Tier found with ID cold"},
      {R"("GameScorePanelPropertyField": {})", 3, false, "needs a list of games"},
  };
  for (const auto& [binder, value, success, words] : cases) {
    SCOPED_TRACE(binder);
    // Each row gets an object of its own, so nothing is left over from the binder before.
    const TaskResult result = Give(Author(std::string("{") + binder + "}"), value);
    EXPECT_EQ(result.Success, success);
    EXPECT_THAT(result.Error, HasSubstr(words));
    // HasSubstr finds an empty text in anything, so rows without words need this second check that
    // there was no error at all.
    EXPECT_EQ(result.Error.empty(), words.empty());
  }
}

TEST_F(BindingTest, TogglesShowTheirObjectsByTheValue) {
  const struct {
    const char* Binder;
    // The rows mark the limits. 1.019 still equals 1 and .979 does not, so the tolerance lies
    // between .019 and .021. "LessThan" is strict, as 2025 is not less than 2025. Texts are
    // compared by case, and no value counts as false for a flag and as unequal to an empty list.
    PropertyValue Value;
    bool IsShown;
  } cases[] = {
      {R"("ObjectTogglePropertyField": { "showIfFalse": "It" })", {}, true},
      {R"("ObjectTogglePropertyField": { "showIfFalse": "It" })", true, false},
      {R"("NumericObjectTogglePropertyField": { "toggleObjects": "It", "evaluation": { "Value": 1 } })",
       1.019f, true},
      {R"("NumericObjectTogglePropertyField": { "toggleObjects": "It", "evaluation": { "Value": 1 } })",
       .979f, false},
      {R"("NumericObjectTogglePropertyField": { "toggleObjects": "It",
          "evaluation": { "Comparison": "LessThan", "Value": 2025 } })",
       2025, false},
      {R"("StringObjectTogglePropertyField": { "toggleObjects": "It", "evaluation": { "Values": ["a"] } })",
       "A", false},
      {R"("StringObjectTogglePropertyField": { "toggleObjects": "It",
          "evaluation": { "IsEqual": false, "Values": [] } })",
       {},
       true},
  };
  for (const auto& [binder, value, isShown] : cases) {
    const Ref<SceneObject> view = Author(std::string("{") + binder + R"(, "children": { "It": {} } })");
    // Starts from the opposite state, so a binder that does nothing cannot pass.
    view->Child("It").Show(!isShown);
    EXPECT_EQ(Give(view, value), TaskResult()) << binder;
    EXPECT_EQ(view->Child("It")->IsActive(), isShown) << binder;
  }
}

TEST_F(BindingTest, ColoursReachTheirTargetsAndTheFirstPairOfAKeyCounts) {
  const Ref<SceneObject> view = Author(R"({ "Picture": {}, "CollectibleVfxGeneratorTrack": {}, "children": {
    "Setter": { "ColorSetterPropertyField": { "colorSetters": [{ "overrideAlpha": true, "alpha": 0.5, "graphics": ".." }] } },
    "Effect": { "CollectibleVfxGeneratorColorField": { "generator": ".." } },
    "Map": { "GraphicColorMapPropertyField": { "graphics": "..",
             "keyPairs": [{ "Key": "a", "Value": "#00F" }, { "Key": "a", "Value": "#F00" }] } } } })");
  // The colour brings an alpha of its own, 11 in hex, which overrideAlpha replaces by 0.5.
  Give(view->Child("Setter"), "#FF000011");
  EXPECT_EQ(view->Get<Picture>()->GetColor(), RED.WithOpacity(.5f));
  // Key "a" is there twice. The first pair wins, so the picture turns blue and not red, and the
  // second is only logged.
  Give(view->Child("Map"), "a");
  EXPECT_EQ(view->Get<Picture>()->GetColor(), BLUE);
  // The setter puts back the white it found before its own first change, although the map has
  // coloured the same picture since.
  view->Child("Setter")->Get<PropertyField>()->Cleanup();
  EXPECT_EQ(view->Get<Picture>()->GetColor(), WHITE) << "as it was authored";

  Give(view->Child("Effect"), "red");
  // A second colour replaces the first in the effect's list; the two do not pile up.
  Give(view->Child("Effect"), "blue");
  EXPECT_THAT(view->Get<CollectibleVfxGeneratorTrack>()->vfxData.Colors,
              testing::ElementsAre(testing::Field(&VfxDataColorPair::Color, BLUE)));
  Step();
  EXPECT_EQ(CountLogged("Multiple keys found: a"), 1);
}

TEST_F(BindingTest, TwoCardsWithOneMaterialShowTheirOwnPictures) {
  const Ref<SceneObject> first = Author(R"({
    "Mesh": { "materials": ["settings/cards/Veil"] }, "TextureFetchAsync": {},
    "MaterialTextureFetchPropertyField": {
      "material": "settings/cards/Veil", "shaderPropertyName": "_Mask", "textureFetchAsync": "." } })");
  // Cloned before any picture is set, so both start from the same authored material.
  const Ref<SceneObject> second = Clone(first);
  const auto maskOf = [](const Ref<SceneObject>& view) {
    return view->Get<Mesh>()->GetMaterials()[0]->GetTexture("_Mask");
  };
  EXPECT_TRUE(Give(first, URLs::GetEntityImageUrl("card-7_head.jpg")).Success);
  // The first card's mask must not show on the second. Each therefore needs its own copy of the
  // material from the moment a picture is set.
  EXPECT_FALSE(maskOf(second));
  // The binder takes an address paired with a flag as well as a bare address.
  EXPECT_TRUE(Give(second, std::pair(URLs::GetEntityImageUrl("card-10_head.jpg"), false)).Success);
  EXPECT_TRUE(maskOf(first) && maskOf(second) && maskOf(first) != maskOf(second));
  first->Get<PropertyField>()->Cleanup();
  EXPECT_FALSE(maskOf(first));
}

TEST_F(BindingTest, AStepWaitsForItsViewAndCannotBeSkippedMeanwhile) {
  // The outer object passes its value on to its own step. The step fills "View" and then runs
  // "Reveal", which shows "Prize". "Nested" leads to the same view by way of a wrapper.
  const Ref<SceneObject> view = Author(std::string(R"({
    "SequenceActionEvaluatorPropertyField": { "evaluatorAction": "." },
    "SequenceActionPropertyFieldEvaluator": { "propertyEvaluator": "View", "action": "Reveal" },
    "children": {
      "Prize": {},
      "Reveal": { "SequenceActionObjectVisibility": { "objects": "../Prize" } },
      "Nested": { "EvaluatorGroupWrapperPropertyField": { "propertyEvaluator": "../View" } },
      "View": )") + NAME_AND_PICTURE + "} }");
  const auto step = view->Get<SequenceActionPropertyFieldEvaluator>();
  // Neither the filling nor the step is awaited yet, so the step starts while the picture is still
  // being fetched.
  const Task<TaskResult> filled = view->Get<PropertyField>()->SetValue(Card("card-7"));
  const Task<bool> run = step->Execute();
  // Iterate is what would skip ahead. It answers true but must not bring the prize out before the
  // view is filled.
  EXPECT_TRUE(step->Iterate());
  EXPECT_FALSE(view->Child("Prize")->IsActive());
  EXPECT_TRUE(Await(run));
  EXPECT_TRUE(Await(filled).Success);
  EXPECT_TRUE(view->Child("Prize")->IsActive());

  EXPECT_TRUE(Give(view->Child("Nested"), std::make_shared<Wrapper>(Card("card-10"))).Success);
  EXPECT_EQ(TextOf(view, "Name"), "Nadia Voss");
  // Cleaning up the wrapper's binder has to reach the group behind it, or the picture of the
  // second card would be kept.
  view->Child("Nested")->Get<PropertyField>()->Cleanup();
  EXPECT_FALSE(view->Named("Face")->Get<Picture>()->GetTexture());
}

TEST_F(BindingTest, AKeyMapTakesTheNearestBoostAndForgetsTheCardBefore) {
  const Ref<SceneObject> view = Author(R"({ "Picture": { "color": "#FFF" }, "children": {
    "Plain": {}, "Magma": { "active": false },
    "Boost": { "KeyColorMap": { "keyMapped": "Boost", "targetGraphics": "..",
               "keyPairs": [{ "Key": "1.50", "Value": "#F00" }, { "Key": "2", "Value": "#00F" }] } },
    "Team": { "KeySceneObjectMap": { "keyMapped": "Affiliation", "defaultObjects": "../Plain",
              "keyPairs": [{ "Key": "Harbour Gulls", "Value": "../Magma" }] } },
    "Sign": { "Picture": { "sprite": "cards" }, "KeySpriteMap": { "keyMapped": "Affiliation", "targetImages": ".",
              "keyPairs": [{ "Key": "Harbour Gulls", "Value": "award" }] } } } })");
  // Keys are read as numbers and the nearest wins. 1.75 is .25 away from both 1.50 and 2, and the
  // tie goes to the first pair, red. 1.8 is .3 from one and .2 from the other, so it is blue.
  for (const auto& [boost, color] : {std::pair{1.75, RED}, {1.8, BLUE}}) {
    view->Child("Boost")->Get<KeyMap>()->Apply(
        *Card("card-7", [&](Record& card) { card.CalculatedBoost = boost; }));
    EXPECT_EQ(view->Get<Picture>()->GetColor(), color);
  }
  // Keeps the authored sprite first, then the one after each card. A card without a matching key
  // has to bring back the first, not keep that of the card before.
  std::vector<Sprite> signs{view->Child("Sign")->Get<Picture>()->GetSprite()};
  for (const auto& [id, isGull] : {std::pair{"card-7", true}, {"card-10", false}}) {
    view->Child("Team")->Get<KeyMap>()->Apply(*Card(id));
    EXPECT_EQ(view->Child("Magma")->IsActive(), isGull);
    EXPECT_EQ(view->Child("Plain")->IsActive(), !isGull);
    view->Child("Sign")->Get<KeyMap>()->Apply(*Card(id));
    signs.push_back(view->Child("Sign")->Get<Picture>()->GetSprite());
  }
  EXPECT_FALSE(signs[1] == signs[0]);
  EXPECT_TRUE(signs[2] == signs[0]);
}

TEST_F(BindingTest, AVariantsRowWithoutAComplexMeterWritesItsProgressItself) {
  const Ref<SceneObject> row = Author(R"({
    "SetVariantView": { "completeCount": "Count", "completePercent": "Percent" },
    "children": { "Count": { "Text": {} }, "Percent": { "Text": {} } } })");
  // A total of 0 must not be divided by: it gives 0.0% while the count is still written as it is.
  for (const auto& [total, shown] : {std::pair(3, "1 / 3, 33.3% complete"), {0, "1 / 0, 0.0% complete"}}) {
    row->Get<SetVariantView>()->SetComplete(1, total);
    EXPECT_EQ(TextOf(row, "Count") + ", " + TextOf(row, "Percent"), shown);
  }
}

TEST_F(BindingTest, TheBackOfAScoringCardStepsThroughItsGames) {
  const Ref<SceneObject> back = Clone(Content::Template("cards/backs/Games"), screen);
  EXPECT_TRUE(Await(back->Get<EvaluatorGroup>()->Evaluate(Card("card-27"))).Success);
  const auto earlier = back->Named("Earlier")->Get<Button>(), later = back->Named("Later")->Get<Button>();
  EXPECT_EQ(TextOf(back, "Title"), "Last 5 games");
  // The back opens on the latest of its five games, so there is nothing later to go to.
  EXPECT_FALSE(later->IsInteractable());
  earlier->Press();
  // The sum of the list below: 21 + 10.5 + 5.25 - 3.5 = 33.25, shown with one decimal.
  EXPECT_EQ(TextOf(back, "Points"), "+33.3");
  EXPECT_EQ(TextOf(back, "Status"), "Final");
  EXPECT_EQ(TextOf(back, "List"), "Goal x2 (+21)\nAssist x2 (+10.5)\nBlock x3 (+5.25)\nFoul (-3.5)");
  // With the press above that makes four steps, from the last of five games to the first, where
  // the button has to stop.
  for (int i = 0; i < 3; ++i) earlier->Press();
  EXPECT_FALSE(earlier->IsInteractable());

  // Each entry is worth count times points times factor: 2 for the goal, 3 x -1.5 x 1.65 = -7.425
  // for the foul and +7.425 for the block. The largest amount counts whatever its sign, and of two
  // equal ones the first in the list is named.
  back->GetBelow<ScoreWindow>()->Init(
      {{"goal", 1, 2, 1}, {"foul", 3, -1.5, 1.65f}, {"block", 3, 1.5, 1.65f}});
  EXPECT_EQ(TextOf(back, "Top"), "Counted most: Foul x3 (-7.425)");

  // No value at all is a card without games and gets a text of its own, unlike a value of the
  // wrong type, which is refused.
  Give(back->Child("Panel"), {});
  EXPECT_TRUE(FindText("No games yet"));
}
}  // namespace
}  // namespace Corvid
