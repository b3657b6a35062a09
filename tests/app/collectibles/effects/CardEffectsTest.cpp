// Effects on cards: those that a record names, those that a timeline generates, and what they are made of.
#include "app/collectibles/cards/CollectibleFactory.h"
#include "app/collectibles/cards/views/CardLean.h"
#include "app/collectibles/cards/views/CollectibleRenderTextureController.h"
#include "app/collectibles/cards/views/MainCollectibleView.h"
#include "app/collectibles/effects/CollectibleVfxFactory.h"
#include "app/collectibles/effects/CollectibleVfxGeneratorTrack.h"
#include "app/ui/presentation/AdjustableVisualManager.h"
#include "engine/base/Changes.h"
#include "engine/draw/pictures/TargetTexture.h"
#include "engine/draw/space/Camera.h"
#include "engine/draw/space/Mesh.h"
#include "engine/draw/space/Particles.h"
#include "engine/motion/TimelinePlayer.h"
#include "engine/ui/Capture.h"
#include "engine/ui/Text.h"
#include "engine/ui/Visual.h"
#include "tests/app/collectibles/CardStage.h"

namespace Corvid {
namespace {
// Puts effects on cards and checks the materials, sparks and parts that result, both on flat cards
// and on cards in space. Effects come in two ways: a card's record lists them by channel and they
// load with the card, or a generator track adds them to a loaded card and a timeline then drives
// their values. Create, Load and GiveBack all go through the card factory, and effects given back
// with a card are used again for the next one. What a test reads it finds by searching below the
// card or the generator's stage, so the checks see the live objects.
class CardEffectsTest : public CardStage {
 protected:
  using Handle = Ref<CollectibleController>;
  static inline const CollectibleCreationData IN_SPACE{
      .Type = TemplateType::MeshTemplate, .Size = TemplateSize::Normal, .AllowRotation = true};

  static std::shared_ptr<CollectibleModel> Wearing(const std::vector<VfxChannelDTO>& channels) {
    return Card("card-23", [&](Record& record) { record.Options->VfxChannels = channels; });
  }
  Handle Create(const std::shared_ptr<CollectibleModel>& model, const CollectibleCreationData& data = {}) {
    // The whole of the data is compared, so only data equal to IN_SPACE puts the card in space. A
    // variant with one field changed would land on the flat place.
    return CollectibleFactory::Instance()->Create(model, data, {}, data == IN_SPACE ? space : place);
  }
  Handle Load(const std::shared_ptr<CollectibleModel>& model, const CollectibleCreationData& data = {}) {
    const Handle card = Create(model, data);
    // An expectation and not an assertion, so the card is still returned after a failed load and
    // the caller can give it back.
    EXPECT_EQ(Await(card->GetLoadingTask()), CardLoadResult());
    return card;
  }
  // Replaces the sheen as an edition does, by a template of its own.
  static void ReplaceSheen(const std::string& pairingKey, const std::string& path) {
    // The pairing key says which kind of view the template is for: the tests use "face" with flat
    // cards and "mesh" with cards in space.
    CollectibleVfxPairing pairing{pairingKey};
    pairing.vfx.Path = path;
    const auto group = std::make_shared<CollectibleVfxTemplateGroup>();
    group->ObjectVfxTemplates.push_back({"sheen", {pairing}});
    // The group is added first and the templates are initialized afterwards. Tests do both before
    // a generator asks for the sheen.
    CollectibleVfxFactory::Instance()->ConfigAddAppTemplate(GameConfig::GetApp(), group);
    CollectibleVfxFactory::Instance()->InitializeTemplates();
  }
  static void GiveBack(const Handle& card) { CollectibleFactory::Instance()->Destroy(card); }

  template <class T>
  static std::vector<Ref<T>> AllOn(const Handle& card) {
    // Inactive parts are included, so callers that want only what is drawn have to check IsActive
    // themselves.
    return card->GetObject()->GetAllBelow<T>(Inactive::Too);
  }
  static Ref<MainCollectibleView> ViewOf(const Handle& card) {
    return AllOn<MainCollectibleView>(card).at(0);
  }
  // The material with this look that is being drawn.
  static std::shared_ptr<Material> Shown(const Handle& card, const std::string& look) {
    // Collects the materials of active visuals first, then the first material of each active mesh,
    // and returns the first whose look matches. Null means that nothing with this look is drawn,
    // which is why tests also use the result as a yes or no.
    std::vector<std::shared_ptr<Material>> all;
    for (const Ref<Visual>& visual : AllOn<Visual>(card))
      if (visual->IsActive()) all.push_back(visual->GetMaterial());
    for (const Ref<Mesh>& mesh : AllOn<Mesh>(card))
      if (mesh->IsActive() && !mesh->GetMaterials().empty()) all.push_back(mesh->GetMaterials()[0]);
    for (const auto& material : all)
      if (material && material->GetLookName() == look) return material;
    return nullptr;
  }
  static int CountSparks(const Handle& card) {
    int count = 0;
    for (const Ref<Particles>& source : AllOn<Particles>(card))
      if (source->IsActive()) count += source->CountSparks();
    return count;
  }

  // Flat cards need a parent with a size of its own, while the one for space is a bare object.
  const Ref<SceneObject> place = Author(R"({ "rect": { "width": 156, "height": 217 } })");
  const Ref<SceneObject> space = SceneObject::Make("Space");
};

TEST_F(CardEffectsTest, AnEffectShinesOnItsChannelAndServesTheNextCardWithNothingOfTheFirst) {
  AllowErrors("vfx id=lost");
  AllowErrors("invalid data!");
  const std::string mask = Card("card-23")->GetDto().Image;
  // Three entries, but only vfx-1 on channel 0 comes to anything: "lost" has no definition and
  // channel 7 yields no effect. Hence the single effect expected below.
  const auto masked = Wearing({{0, {{"lost", {}}, {"vfx-1", {mask}}}}, {7, {{"vfx-1", {}}}}});
  const auto spoilt = Wearing({{0, {{"vfx-1", {"nobody"}}}}});
  for (const CollectibleCreationData& data : {CollectibleCreationData(), IN_SPACE}) {
    const Handle card = Load(masked, data);
    const auto effects = AllOn<CollectibleVfx>(card);
    ASSERT_EQ(effects.size(), 1);
    // Held weakly, so that the test itself doesn't keep the material alive and can see it go once
    // the card is given back.
    const std::weak_ptr material = Shown(card, "masked");
    ASSERT_FALSE(material.expired());
    // 368 is the width of the card's own image, which the record passes as the mask. The next card
    // is checked against the same number.
    EXPECT_EQ(material.lock()->GetTexture("_Mask")->GetWidth(), 368);
    EXPECT_NEAR(material.lock()->GetColor("_Color").B, 1.2, 1e-6);
    EXPECT_NEAR(material.lock()->GetNumber("_Intensity"), 0.7, 1e-6);

    // The first number is the channel. Switching channel 1 must leave the effect on channel 0
    // alone.
    ViewOf(card)->VfxSetActive.Raise(1, false);
    EXPECT_TRUE(Shown(card, "masked"));
    ViewOf(card)->VfxSetActive.Raise(0, false);
    EXPECT_FALSE(Shown(card, "masked"));
    GiveBack(card);
    // Given back while still loading: the load that is under way must not keep the material or
    // bring the effect back.
    GiveBack(Create(masked, data));  // before it has loaded
    Pass(0.2);
    EXPECT_TRUE(material.expired());

    AllowErrors("nobody");
    const Handle next = Load(spoilt, data);
    // The very same effect objects serve the second card, so anything not reset on them would show
    // here.
    EXPECT_EQ(AllOn<CollectibleVfx>(next), effects);
    // This card's mask can't be found, and the first card's mask must not be left in its place.
    EXPECT_NE(Shown(next, "masked")->GetTexture("_Mask")->GetWidth(), 368);
    GiveBack(next);
    // Clearing the cache destroys the effects waiting in it, so the reference turns false and the
    // next round starts with new ones.
    CollectibleVfxFactory::Instance()->ClearCache();
    EXPECT_FALSE(effects[0]);
  }
}

TEST_F(CardEffectsTest, EveryDefinitionIsDrawnFlatAndInSpaceAndTheUserCanSwitchOffItsSparks) {
  const auto model = Wearing({{0, {{"vfx-1"}, {"vfx-2"}, {"vfx-3"}, {"vfx-4"}, {"vfx-5"}, {"vfx-6"}}}});
  const Ref<Camera> camera = space->Add<Camera>();
  camera->SetFlatSize(2);
  // The camera sits on the same object that the card in space is put under, so the near plane is
  // moved behind it to keep the card in view.
  camera->SetNear(-1);
  const auto switchAmbient = [](bool on) {
    AdjustableVisualManager::Instance()->SetValue(AdjustableVisualManager::KeyType::Ambient, on);
  };
  // IN_SPACE comes twice, so that the effects are also drawn after a card in space has been given
  // back once.
  for (const CollectibleCreationData& data : {CollectibleCreationData(), IN_SPACE, IN_SPACE}) {
    const Handle card = Load(model, data);
    Pass(0.3);
    Capture();  // a look that doesn't compile logs an error
    for (const char* look : {"masked", "foil", "aura", "sheen"}) ASSERT_TRUE(Shown(card, look)) << look;
    EXPECT_TRUE(Shown(card, "foil")->GetTexture("_Sampler"));
    EXPECT_NE(Shown(card, "sheen")->GetNumber("_NormalOffset"), 0) << "it swings by itself";
    EXPECT_GT(CountSparks(card), 20);
    switchAmbient(false);
    // No time passes between the switch and the count, so the sparks have to go at once and not
    // fade out.
    EXPECT_EQ(CountSparks(card), 0);
    switchAmbient(true);
    GiveBack(card);
  }
  switchAmbient(false);
  // The switch is left off across a restart to prove that the user's setting is stored and read
  // again.
  Restart();
  Start();
  EXPECT_FALSE(AdjustableVisualManager::Instance()->GetValue(AdjustableVisualManager::KeyType::Ambient));
}

TEST_F(CardEffectsTest, NoFramesAreDrawnForEffectsThatCantBeSeen) {
  // Lets things settle first, then watches the count of changes for a longer stretch. One change
  // in that time is enough to say that it isn't at rest.
  const auto isAtRest = [] {
    Pass(0.5);
    const auto before = changeCount;
    Pass(4);
    return changeCount == before;
  };
  Pass(40);  // a message that waited for the user comes, and goes
  const Ref<Camera> camera = space->Add<Camera>();
  camera->SetFlatSize(2);
  camera->SetRoot(space);
  for (const char* id : {"vfx-2", "vfx-3", "vfx-6"})
    for (const CollectibleCreationData& data : {CollectibleCreationData(), IN_SPACE}) {
      const Handle card = Load(Wearing({{0, {{id}}}}), data);
      for (const Ref<CardLean>& lean : AllOn<CardLean>(card)) lean->SetEnabled(false);  // it sways by itself
      for (const bool isSeen : {false, true}) {
        // The canvas shows the flat card and the camera the one in space, so switching both lets
        // one loop serve either kind.
        screen->Get<Canvas>()->SetEnabled(isSeen);
        camera->SetEnabled(isSeen);
        // Checks both ways: unseen effects must be at rest, and seen ones must keep moving, or the
        // first half would prove nothing.
        EXPECT_NE(isAtRest(), isSeen) << id;
      }
      GiveBack(card);
    }
}

TEST_F(CardEffectsTest, ACardSwaysUntilNobodyHasTouchedTheScreenForAWhile) {
  const Handle card = Load(Wearing({}), IN_SPACE);
  // Compares the rotation before and after a short wait. The comparison is exact, so the slightest
  // movement counts as swaying.
  const auto sways = [lean = AllOn<CardLean>(card).at(0)] {
    const Quaternion before = lean->GetObject()->GetPlacement().GetLocalRotation();
    Pass(0.5);
    return !(lean->GetObject()->GetPlacement().GetLocalRotation() == before);
  };
  EXPECT_TRUE(sways());
  // With the 0.5 spent in the check above, 14.5 have passed without a touch when the next check
  // begins.
  Pass(14);
  EXPECT_FALSE(sways());
  Tap(Vector2{5, 5});
  Pass(0.5);
  EXPECT_TRUE(sways());
}

TEST_F(CardEffectsTest, AttributesAndTracksReachTheEffectsOwnParts) {
  // An effect whose attributes work on named groups of its own parts: Plate is the renderer,
  // Tinted the first graphic, Faded the second and the root the particles. Each attribute or track
  // below leaves a trace on one of them. Plate starts inactive and Badge starts beside it, so that
  // switching the one on and attaching the other can be seen.
  content.Write("test/Made.json", R"({
    "CollectibleVfx": {
      "RendererGroupAssignments": [{ "assignment": "LocalRenderers", "assigned": "Plate" }],
      "GraphicGroupAssignments": [{ "assignment": "LocalGraphics", "assigned": "Tinted" },
                                  { "assignment": "LocalSecondaryGraphics", "assigned": "Faded" }],
      "ParticleAssignments": [{ "assignment": "LocalParticle", "assigned": "." }],
      "MaterialAssignments": [{ "assigned": { "look": "masked" } }],
      "AttributesSequence": [".:VfxAttributeAttachToRenderers", ".:VfxAttributeRendererSetActive", ".:VfxAttributeGraphicColor",
                             ".:VfxAttributePlayParticleGroup", ".:VfxAttributeAssignMaterial",
                             ".:VfxAttributeTransferGraphicImage", ".:VfxAttributePropertyFieldEvaluator"] },
    "VfxAttributeAttachToRenderers": { "templateTransform": "Badge", "selectedRenderGroups": "LocalRenderers" },
    "VfxAttributeRendererSetActive": { "selectedRenderGroups": "LocalRenderers", "isActive": true },
    "VfxAttributeGraphicColor": { "selectedGraphicGroup": "LocalSecondaryGraphics", "color": "#00FF00" },
    "VfxAttributePlayParticleGroup": { "selectedParticleGroups": "LocalParticle" },
    "VfxAttributeAssignMaterial": { "selectedGraphicGroups": "TransferedGraphics" },
    "VfxAttributeTransferGraphicImage": { "fromGroup": "LocalGraphics", "toGroup": "LocalSecondaryGraphics" },
    "VfxAttributePropertyFieldEvaluator": { "propertyEvaluator": "Caption" },
    "ParticleVfxBinding": { "particle": "Stars" },
    "children": { "Caption": { "rect": "fill", "Text": {}, "TextPropertyField": { "textField": "." },
                    "CollectibleModelEvaluatorGroup": { "evaluators": [{ "Key": "Name_Full", "PropertyField": "." }] } },
                  "Plate": { "active": false, "Mesh": {} }, "Badge": {}, "Stars": { "Particles": {} },
                  "Tinted": { "rect": "fill", "Picture": {} }, "Faded": { "rect": "fill", "Picture": {} } } })");
  ReplaceSheen("face", "test/Made");
  const Handle card = Load(Wearing({}));
  // Every track is bound to the stage itself, which also carries the generator. The tracks pick
  // their targets by group name, not by object.
  const Ref<SceneObject> stage = Author(R"({
    "CollectibleVfxGeneratorTrack": { "vfxData": { "channels": [0], "pairingKeys": "face", "templateIds": "sheen" } },
    "TimelinePlayer": { "bindings": { "It": "." }, "timeline": { "tracks": [
      { "kind": "VfxMaterialColorTrack", "name": "It", "TrackData": { "Property": "_Color" },
        "clips": [{ "length": 1, "color": "#FF0000" }] },
      { "kind": "VfxGraphicColorTrack", "name": "It", "TrackData": { "graphicType": "LocalGraphics" },
        "clips": [{ "length": 1, "color": "#0000FF" }] },
      { "kind": "VfxGraphicFloatTrack", "name": "It", "TrackData": { "graphicType": "LocalSecondaryGraphics" },
        "clips": [{ "length": 1, "value": 0.5 }] },
      { "kind": "VfxParticleColorTrack", "name": "It", "TrackData": { "particleType": "LocalParticle" },
        "clips": [{ "length": 1, "color": "#FFFF00" }] } ] } } })");
  const Ref<CollectibleVfxGeneratorTrack> generator = stage->Get<CollectibleVfxGeneratorTrack>();
  // The second round initializes the same generator again without a cleanup between, and has to
  // give the same results.
  for (int uses = 0; uses < 2; ++uses) {
    EXPECT_EQ(Await(generator->Initialize(card->GetModel(), ViewOf(card)->GetVfxViewData())), TaskResult());
    // Halfway through clips of length 1. Apply writes the values for that time without playing the
    // timeline.
    stage->Get<TimelinePlayer>()->SetTime(.5);
    stage->Get<TimelinePlayer>()->Apply();
    EXPECT_TRUE(stage->Named("Plate")->IsActive());
    // The one child is Badge. A second one would mean that the repeated use had attached it twice.
    EXPECT_EQ(stage->Named("Plate")->CountChildren(), 1);
    EXPECT_EQ(Shown(card, "masked")->GetColor("_Color"), (Color{1, 0, 0, 1}));
    EXPECT_EQ(stage->Named("Tinted")->Get<Visual>()->GetColor(), (Color{0, 0, 1, 1}));
    // Two sources meet here: the attribute gives the green, and the float track replaces only the
    // alpha with 0.5.
    EXPECT_EQ(stage->Named("Faded")->Get<Visual>()->GetColor(), (Color{0, 1, 0, .5}));
    EXPECT_EQ(stage->GetBelow<Particles>()->GetMaterial()->GetColor("_Color"), (Color{1, 1, 0, 1}));
    EXPECT_EQ(stage->Named("Caption")->Get<Text>()->GetText(), card->GetModel()->GetFullName());
  }
  // The generator takes its effects off the card before the card goes back to the factory.
  generator->Cleanup();
  GiveBack(card);
}

TEST_F(CardEffectsTest, SwitchesReachComponentsAndSparks) {
  const Ref<SceneObject> stage = Author(R"({
    "AdjustableVisualController": { "type": "Ambient", "activationGroups": [".:AdjustableComponentToggle", ".:AdjustableParticleSystem"] },
    "AdjustableComponentToggle": { "OnActivate": [{ "Action": "Enable", "Targets": ".:Picture" }],
                                   "OnDeactivate": [{ "Action": "Disable", "Targets": ".:Picture" }] },
    "AdjustableParticleSystem": { "OnActivate": [{ "Action": "Play", "Targets": "." }],
                                  "OnDeactivate": [{ "Action": "Pause", "Targets": ".", "time": 0.5 }] },
    "Picture": {}, "Particles": { "playAtStart": false } })");
  // Begins with on, because the particles don't play by themselves at the start, so it is the
  // switch that must set them going.
  for (const bool on : {true, false, true}) {
    AdjustableVisualManager::Instance()->SetValue(AdjustableVisualManager::KeyType::Ambient, on);
    EXPECT_EQ(stage->Get<Visual>()->IsEnabled(), on);
    EXPECT_EQ(stage->Get<Particles>()->IsPlaying(), on);
    // Switching off pauses at the 0.5 given in the action. Switching on starts again from 0 and
    // doesn't carry on from there.
    EXPECT_NEAR(stage->Get<Particles>()->GetTime(), on ? 0 : .5, 1e-6);
  }
}

TEST_F(CardEffectsTest, TracksDriveWhatAGeneratorPutsOnACardUntilItsCleanUp) {
  const Handle card = Load(Wearing({}));
  // Asks for more than there is: a flat card has no "mesh" view, and no template is called
  // "unknown". Each is logged once below, and initializing still succeeds with the rest.
  const Ref<SceneObject> stage = Author(R"({
    "CollectibleVfxGeneratorTrack": { "vfxData": {
      "channels": [0], "pairingKeys": ["face", "mesh"], "templateIds": ["sheen", "sparkles", "unknown"] } },
    "TimelinePlayer": { "bindings": { "Effects": "." }, "timeline": { "tracks": [
      { "kind": "VfxMaterialFloatTrack", "name": "Effects", "TrackData": { "Property": "_Intensity" },
        "clips": [{ "start": 0, "length": 1, "value": 2 }] },
      { "kind": "VfxParticleFloatTrack", "name": "Effects", "TrackData": { "particleType": "LocalParticle" },
        "clips": [{ "start": 0, "length": 3, "value": 0.25 }] } ] } } })");
  const Ref<CollectibleVfxGeneratorTrack> generator = stage->Get<CollectibleVfxGeneratorTrack>();
  EXPECT_EQ(Await(generator->Initialize(card->GetModel(), ViewOf(card)->GetVfxViewData())), TaskResult());
  EXPECT_EQ(CountLogged("Could not find VFX view"), 1);
  EXPECT_EQ(CountLogged("Could not find template"), 1);
  EXPECT_EQ(Shown(card, "sheen")->GetNumber("_DepthOffset"), -2);

  // The intensity clip covers 0 to 1 and the particle clip 0 to 3. At 0.5 both apply, so the
  // intensity is 2; at 2 the first is over and the intensity falls to 0, while the alpha stays
  // 0.25.
  for (const auto& [time, intensity] : {std::pair(.5, 2), {2., 0}}) {
    stage->Get<TimelinePlayer>()->SetTime(time);
    stage->Get<TimelinePlayer>()->Apply();
    EXPECT_EQ(Shown(card, "sheen")->GetNumber("_Intensity"), intensity);
    EXPECT_EQ(stage->GetBelow<Particles>()->GetMaterial()->GetColor("_Color").A, .25);
  }
  generator->SetEnabled(false);
  EXPECT_FALSE(Shown(card, "sheen"));
  // Enabled again first, so that the sheen missing after the cleanup is due to the cleanup and not
  // to the generator being off.
  generator->SetEnabled(true);
  generator->Cleanup();
  EXPECT_FALSE(Shown(card, "sheen"));
  // The sparks were made under the stage and not under the card, so the stage has to be empty
  // again too.
  EXPECT_EQ(stage->CountChildren(), 0);
  GiveBack(card);
}

TEST_F(CardEffectsTest, SettersWriteWhatTheDefinitionSaysAlsoTheSecondTimeAndFollowTheCardsTexture) {
  // The material starts with _Way 1, 2, 3, 4 and the keyword OLD, and each setter changes one
  // thing. The attributes run through a sequence inside a sequence, and Block reaches its texture
  // setter through a group, so the nesting is tried as well. Unowned names a group to which
  // nothing is assigned, so it fails whenever it runs.
  content.Write("test/Made.json", R"({
    "MeshCollectibleVfx": {
      "MaterialAssignments": [{ "assigned": { "values": { "_Way": [1, 2, 3, 4] }, "keywords": ["OLD"] } }],
      "AttributesSequence": [".:SequenceCollectibleVfxAttribute", "Block"] },
    "SequenceCollectibleVfxAttribute": {
      "attributes": [".:VfxAttributeMaterialShaderControl", ".:VfxAttributeAssignMaterial", "Unowned"] },
    "VfxAttributeAssignMaterial": { "selectedRenderGroups": "TransferedRenderers" },
    "VfxAttributeMaterialShaderControl": { "selectedMaterials": "LocalMaterial",
      "setters": [".:ShaderFloatSetter", ".:ShaderVectorSetter", ".:ShaderDefineSetter", ".:ShaderBlendModeSetter"] },
    "ShaderVectorSetter": { "property": "_Side", "value": [5, 6, 7, 8] },
    "ShaderFloatSetter": { "property": "_Way", "swizzleOption": ["X", "W"], "floatOption": "DataFloatAttribute", "attributeKey": "far" },
    "ShaderDefineSetter": { "boolOption": "DataBoolAttribute", "attributeKey": "bold", "EnableKeywords": "NEW", "DisableKeywords": ["OLD", "NEW"] },
    "ShaderBlendModeSetter": { "value": true, "blendMode": "Multiply2X" },
    "children": {
      "Unowned": { "VfxAttributeGraphicColor": { "ownershipTrigger": "UnownedOnly", "selectedGraphicGroup": "LocalGraphics" } },
      "Block": {
        "VfxAttributeRendererShaderControl": { "selectedRenderers": "TransferedRenderers", "setters": ".:ShaderGroupSetter" },
        "ShaderGroupSetter": { "setters": ".:ShaderTextureSetter" },
        "ShaderTextureSetter": { "property": "_Face", "textureOption": "RenderTexture" } } } })");
  ReplaceSheen("mesh", "test/Made");
  const auto generator = space->Add<CollectibleVfxGeneratorTrack>();
  // The setters look up "bold" and "far" by key in these pairs, so the names must match those in
  // the definition.
  generator->vfxData = {.Channels = {0},
                        .PairingKeys = {"mesh"},
                        .TemplateIds = {"sheen"},
                        .BoolAttributePairs = {{"bold", true}},
                        .FloatAttributePairs = {{"far", 9}}};
  const auto owning = [](int count) {
    return Card("card-23", [=](Record& record) { record.MyOwnedCount = count; });
  };
  const Handle card = Load(owning(1), IN_SPACE);
  const VfxViewData& views = ViewOf(card)->GetVfxViewData();
  const Ref<VfxView> view = views.GetView(0, "mesh");

  // The second round initializes again over the first one's result, and the other scale makes the
  // card's texture change once more.
  for (const double scale : {.5, .25}) {
    EXPECT_EQ(Await(generator->Initialize(card->GetModel(), views)), TaskResult());
    const Ref<Mesh> surface = view->GetObject()->GetBelow<Mesh>();
    const Material& material = *surface->GetMaterials().at(0);
    // The swizzle names X and W, so the 9 stored under "far" replaces the first and last numbers
    // and leaves 2 and 3.
    EXPECT_EQ(material.GetVector("_Way"), (Numbers{9, 2, 3, 9}));
    EXPECT_EQ(material.GetVector("_Side"), (Numbers{5, 6, 7, 8}));
    // NEW is listed both to enable and to disable and still ends up on, while OLD is gone. The
    // other keyword comes from the blend mode.
    EXPECT_THAT(material.GetKeywords(), testing::ElementsAre("NEW", "_FADEBLEND_2XMULTIPLY"));
    EXPECT_EQ(material.GetNumber("_DstBlend"), 3);
    view->GetRenderTextureController()->SetScale(scale);
    // The scale is changed after initializing, so the setter has to follow the texture and not
    // keep the one it first found.
    EXPECT_EQ(surface->GetValues()->GetTexture("_Face"), view->GetRenderTextureController()->GetTexture());
  }

  AllowErrors("Nothing is assigned to LocalGraphics");
  // With no copy owned the UnownedOnly attribute runs, finds nothing in its group and makes the
  // whole initialization fail. With one copy it was skipped.
  EXPECT_FALSE(Await(generator->Initialize(owning(0), views)).Success);
  EXPECT_FALSE(Shown(card, "plain"));
  generator->Cleanup();
  GiveBack(card);
}
}  // namespace
}  // namespace Corvid
