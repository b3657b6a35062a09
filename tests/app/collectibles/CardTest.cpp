// Cards as screens get them from the factory: loading, overlays, touches and flips, flat and in space.
#include <set>

#include "app/collectibles/cards/CollectibleFactory.h"
#include "app/collectibles/cards/TemplateFactory.h"
#include "app/collectibles/cards/overlays/CollectibleLayerController.h"
#include "app/collectibles/cards/views/CardLean.h"
#include "app/collectibles/cards/views/CollectibleRenderTextureController.h"
#include "app/collectibles/cards/views/MainCollectibleView.h"
#include "app/collectibles/media/VideoPanel.h"
#include "app/collectibles/models/ParallelModel.h"
#include "app/collectibles/slots/CollectibleSelectionController.h"
#include "app/ui/input/GyroscopeManager.h"
#include "app/ui/kit/CardLook.h"
#include "engine/device/Recording.h"
#include "engine/draw/Material.h"
#include "engine/draw/pictures/TargetTexture.h"
#include "engine/draw/space/Camera.h"
#include "engine/draw/space/Light.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Capture.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/ScrollArea.h"
#include "engine/ui/input/TouchRay.h"
#include "tests/app/collectibles/CardStage.h"

namespace Corvid {
namespace {
using enum CollectibleLayerType;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsSupersetOf;
using Handle = Ref<CollectibleController>;

// Gets cards from the factory as the screens do, loads them, touches and flips them, and gives
// them back. The factory reuses cards from a pool, so much of what is checked here is that nothing
// of one use reaches the next: listeners, running flips, pictures, light. Flat cards are placed on
// the canvas and cards in space under an object of their own, where a test needs a camera to see
// or touch them. Loading and flipping answer through tasks that also complete when a card is given
// back or destroyed on the way.
const CollectibleCreationData SOLID{
    .Type = TemplateType::MeshTemplate, .Size = TemplateSize::Normal, .AllowRotation = true};
// A point on the screen that hits a flat card as well as one seen through its own camera.
constexpr Vector2 MIDDLE{270, 585};

class CardTest : public CardStage {
 protected:
  // Returns the cards a test still holds. The list can contain empty handles, destroyed cards and,
  // as the pool reuses them, the same card more than once. A card without a model has already gone
  // back, so the check keeps it from being returned twice.
  ~CardTest() override {
    for (const Handle& card : cards)
      if (card && card->GetModel()) GiveBack(card);
  }

  // The type alone decides the parent: cards in space go under "Space", the others on the canvas.
  // The result may be empty when no template is found, and is kept in the list even then.
  Handle Create(const std::shared_ptr<CollectibleModel>& model, const CollectibleCreationData& data = {},
                const std::shared_ptr<CollectibleSelectionController>& selection = {}) {
    return cards.emplace_back(CollectibleFactory::Instance()->Create(
        model, data, selection, data.Type == SOLID.Type ? space : place));
  }
  // Waits for the card and expects success. A test of a load that may fail or be cancelled has to
  // use Create and look at the task itself.
  Handle Load(const std::shared_ptr<CollectibleModel>& model, const CollectibleCreationData& data = {}) {
    const Handle card = Create(model, data);
    EXPECT_EQ(Await(card->GetLoadingTask()), CardLoadResult()) << model->GetPrimaryTemplateId();
    return card;
  }
  static void GiveBack(const Handle& card) { CollectibleFactory::Instance()->Destroy(card); }

  // Only starts the flip. The caller awaits the task, lets time pass, or drops it with Forget.
  static Task<bool> Flip(const Handle& card, bool toFront, bool atOnce = false) {
    CollectibleActionParams parameters(atOnce);
    parameters.SetParam(CollectibleActionParams::ROTATE_FRONT, toFront);
    return card->ExecuteAction(CollectibleAction::ROTATE_180, parameters);
  }
  static Ref<SceneObject> Part(const Handle& card, std::string_view name) {
    return card->GetObject()->Named(name);
  }
  // Also expects exactly one side to be active, so each call checks that the two are never shown
  // or hidden together.
  static bool ShowsFront(const Handle& card) {
    EXPECT_NE(Part(card, "Front")->IsActive(), Part(card, "Back")->IsActive());
    return Part(card, "Front")->IsActive();
  }
  // Lists the overlays in the order of the scene, which need not be the order they were asked for
  // in. The sign for a sale is recognised by its name and entered as "@ForSale".
  static std::vector<std::string> Pills(const Handle& card) {
    std::vector<std::string> texts;
    for (const Ref<Rectangle>& each : card->GetLayerController()->GetObject()->GetAllBelow<Rectangle>()) {
      if (const Ref<Text> text = each->GetObject()->Get<Text>()) texts.push_back(text->GetText());
      if (each->GetObject()->GetName() == "ForSale") texts.push_back("@ForSale");
    }
    return texts;
  }
  // The listener holds its own share of the counter, so it stays valid for as long as the card
  // keeps the listener.
  void CountTaps(const Handle& card) {
    card->OnTap.Add(card, [count = taps](const Handle&) { ++*count; });
  }

  // Shows the card through its own camera, as a screen would.
  static Ref<Camera> LookAt(const Handle& card) {
    const Ref<ISceneDisplay> display = card->GetSceneDisplay();
    const Ref<Camera> camera = display->GetSceneCamera(SceneCameraType::Cdv);
    camera->SetOrder(200);
    camera->SetEnabled(true);
    camera->GetObject()->GetOrAdd<TouchRay>();
    for (const auto& face : display->GetRT_Controllers())
      face->SetRaycastCamera(display->GetSceneCamera(SceneCameraType::Redemption));
    Forget(card->ExecuteAction(CollectibleAction::DEACTIVATE));
    return camera;
  }
  // Answers where a part of a face is seen. A camera is needed only for a card in space.
  static Vector2 Seen(const Handle& card, const Ref<Camera>& camera, std::string_view name) {
    // A flat card's rectangle already knows its place on the screen, so no camera is needed.
    if (!camera) return Part(card, name)->Get<Rectangle>()->GetOnScreen().Center();
    const std::string side = ShowsFront(card) ? "Front" : "Back";
    // A face in space is drawn on a canvas of its own. The part's place on that canvas is divided
    // by 368 to get the units of the card's side, so 184 to the right of the centre becomes 0.5.
    // From there it goes into the world and through the camera to the screen.
    const Vector3 on =
        Part(card, side + "Canvas")->GetPlacement().ToLocal(Part(card, name)->GetPlacement().GetPosition());
    return camera->ToScreen(Part(card, side)->GetPlacement().ToWorld(on / 368)).Flat();
  }

  // Can be authored this early because CardStage's constructor, which sets up the content folder
  // and the canvas, has run before this member is made.
  const Ref<SceneObject> place = Author(R"({ "rect": { "width": 156, "height": 217 } })");
  const Ref<SceneObject> space = SceneObject::Make("Space");
  const std::shared_ptr<int> taps = std::make_shared<int>();
  std::vector<Handle> cards;
};

TEST(CardDataTest, RecordsAreEqualByTheirSettingsAndParametersKeepTheirTypes) {
  const CollectibleCreationData gated{.TaskCompletionSource =
                                          std::make_shared<Completion<TaskResult>>(nullptr)};
  // The completion source is left out of the comparison; otherwise a request with one could never
  // equal the default.
  EXPECT_EQ(gated, CollectibleCreationData::Default());
  EXPECT_NE(CollectibleCreationData{.SelectionInstanceLimit = 0}, CollectibleCreationData::Default());
  // The order of the layers counts, so the same two layers the other way round make a different
  // record.
  EXPECT_NE((CollectibleCreationData{.LayerTypes = {Count, Need}}),
            (CollectibleCreationData{.LayerTypes = {Need, Count}}));

  CollectibleActionParams parameters;
  parameters.SetParam("value", true);
  EXPECT_EQ(parameters.GetParam<bool>("value"), true);
  // A value comes back only as the type it was stored with. A flag asked for as a number gives
  // nothing and is not converted.
  EXPECT_FALSE(parameters.GetParam<float>("value"));
}

TEST_F(CardTest, EveryDesignOfTheSampleCardsLoads) {
  CollectibleFindRequest request;
  request.AddFilter("set_id", std::vector<std::string>{"set-1", "set-20"});
  request.PageCount = 0;
  std::set<std::string> fronts, backs;
  const CollectibleModels all = Await(CollectibleManager::Instance()->GetCollectiblesAsync(request)).value();
  for (const auto& model : all) {
    const bool isNewFront = fronts.insert(model->GetPrimaryTemplateId()).second;
    // Skips a card only if both its front and its back have been seen. The insertion stands first
    // so that it runs for every card; after the && it would miss the backs of cards with a new
    // front.
    if (!backs.insert(model->GetSecondaryTemplateId()).second && !isNewFront) continue;
    GiveBack(Load(model, {.AllowRotation = true}));
    const Handle card = Load(model, SOLID);
    LookAt(card);
    // A look that failed to compile would leave the middle of the picture black.
    EXPECT_NE(Capture().At(270, 585), BLACK) << "its looks compile";
    GiveBack(card);
  }
  EXPECT_THAT(fronts,
              IsSupersetOf({"1", "5", "35", "36", "38", "53", "54", "56", "57", "202", "203", "204", "205"}));
  EXPECT_THAT(backs, ElementsAre("1", "2", "3"));
}

TEST_F(CardTest, ACardGivenBackWhileItLoadsAnswersCancelledAndTheNextOneIsItself) {
  const auto voss = Card("card-10");
  const Handle first = Create(Card("card-7"));
  const Task<CardLoadResult> loading = first->GetLoadingTask();
  // This listener belongs to the first use. The same object is loaded again below, and must not
  // call it then.
  first->OnLoadComplete({&*first, [](bool, const Handle&) { ADD_FAILURE() << "it never loaded"; }});
  GiveBack(first);
  EXPECT_EQ(Await(loading), CardLoadResult::Cancelled());

  // The pool hands out the same object again, so the picture has to be checked to be that of the
  // new card.
  const Handle second = Load(voss);
  EXPECT_EQ(second, first) << "from the pool";
  EXPECT_THAT(second->GetObject()->GetBelow<CardFace>()->GetTexture()->Name, HasSubstr("voss"));
  // Asked after loading is done, the card answers within the call, as the count is checked without
  // any wait.
  second->OnLoadComplete({&*second, [count = taps](bool success, const Handle&) { *count += success; }});
  EXPECT_EQ(*taps, 1);

  GiveBack(second);
  EXPECT_TRUE(Create(voss)->IsLoadedSuccessfully()) << "a picture in memory is there within the call";
}

TEST_F(CardTest, AMissingPictureIsReplacedByASignAndADestroyedCardStillAnswers) {
  AllowErrors("nobody");
  const Handle card = Create(Card("card-7", [](Record& record) { record.Image = "nobody"; }));
  EXPECT_TRUE(Part(card, "Waiting")->IsActive());
  Await(card->GetLoadingTask());
  EXPECT_EQ(card->GetObject()->GetBelow<CardFace>()->GetTexture()->Name, "pictures/NoPicture.png");
  EXPECT_FALSE(Part(card, "Waiting")->IsActive());

  const auto model = Card("card-10"), filmed = Card("card-4");
  // Both loads are still running when their parents are emptied. The cards are not given back
  // first, and yet the tasks have to complete.
  const Task<CardLoadResult> flat = Create(model, {.LayerTypes = {Boost}})->GetLoadingTask();
  const Task<CardLoadResult> solid = Create(filmed, SOLID)->GetLoadingTask();
  place->DestroyChildren();
  space->DestroyChildren();
  EXPECT_EQ(Await(flat), CardLoadResult::Cancelled());
  EXPECT_EQ(Await(solid), CardLoadResult::Cancelled());
  Step();
  // Three cards: the one with the missing picture, which still lay on the canvas, and the two that
  // were loading.
  EXPECT_EQ(CountLogged("Destroyed before running Cleanup()"), 3);
  EXPECT_THAT(Pills(Load(model, {.LayerTypes = {Boost}})), ElementsAre("2.2x"));
}

TEST_F(CardTest, EveryBackLoadsWithoutScoresParallelOrTeam) {
  // Takes away the score, the parallel and the team on each of the three backs. Load does the
  // checking, as it expects success.
  for (const char* back : {"back-1", "back-2", "back-3"})
    Load(Card("card-7",
              [back](Record& record) {
                record.SecondaryTemplateId = back;
                record.ScoreDto.reset();
                record.ParallelId = record.AffiliationId = "";
              }),
         {.AllowRotation = true});
}

TEST_F(CardTest, AMissingTemplateFallsBackAndWithoutAFallbackThereIsNoCard) {
  AllowErrors();
  const auto sealed = Card("card-7", [](Record& record) { record.PrimaryTemplateId = "front-2022"; });
  GiveBack(Load(sealed));
  EXPECT_EQ(CountLogged("fallback used instead! type=UIFrontTemplate, templateId='2022'"), 1)
      << "it is Summit's";

  const Ref<TemplateFactory> templates = TemplateFactory::Instance();
  // Takes the fallback for fronts out of the list. The change counts only once InitializeTemplates
  // has run again.
  std::erase_if(templates->GetCommonTemplates()->frontTemplates,
                [](const auto& entry) { return entry.id == "998"; });
  templates->InitializeTemplates();
  EXPECT_FALSE(Create(sealed));
  EXPECT_FALSE(Create(sealed, {.Type = TemplateType::UIFrontTemplate}));
  EXPECT_FALSE(Create(nullptr));
  // The first card has gone back to the pool, and the three refused ones left no half-built object
  // behind.
  EXPECT_EQ(place->CountChildren(), 0);

  GameConfig::SetApp(GameConfig::AppName::Summit);
  // With the app switched, front 2022 has a template of its own, so the card can be made although
  // the fallback is gone.
  templates->InitializeTemplates();
  EXPECT_TRUE(Create(sealed, CollectibleCreationData::Normal()));
}

TEST_F(CardTest, OverlaysAppearWhereTheyHaveSomethingToSay) {
  const struct {
    const char* Id;
    CollectibleCreationData Data;
    // The expected overlays in scene order. A Count is dropped when only one copy can be selected,
    // shown when three can, and appears once even if asked for twice.
    std::vector<std::string> Texts;
  } cases[] = {
      {"card-10", {.LayerTypes = {Count, Need}}, {}},
      {"card-23", {.LayerTypes = {Boost, Count, Status}}, {"@ForSale", "12", "1.2x"}},
      {"card-23", {.LayerTypes = {Count}, .SelectionInstanceLimit = 1}, {}},
      {"card-23", {.LayerTypes = {Count, Count}, .SelectionInstanceLimit = 3}, {"12"}},
      {"card-61", {.LayerTypes = {Status, Need}}, {"Need", "@ForSale"}},
  };
  for (const auto& [id, data, texts] : cases) {
    const Handle card = Create(Card(id), data);
    EXPECT_EQ(Pills(card), texts) << data.ToString();
    card->GetLayerController()->HideAll();
    EXPECT_THAT(Pills(card), ElementsAre());
    card->GetLayerController()->ShowAll();
    card->GetLayerController()->SetEnabledLayers({Boost});
    // One pill for a request that included Boost and none for the others: enabling a layer does
    // not add one that was not asked for.
    EXPECT_EQ(Pills(card).size(), std::ranges::count(data.LayerTypes, Boost));
    GiveBack(card);
  }
}

TEST_F(CardTest, SomeFrontsMoveOnlyWithCertainBordersOrAFilm) {
  using enum TemplateEffectType;
  const struct {
    const char *Front, *Border, *Film;
    // Front 56 moves with the orange border but not the gold, 53 only with a film, and 204 is a
    // video even if the record names none.
    TemplateEffectType Shown;
  } cases[] = {{"56", "orange", "", Motion}, {"56", "gold", "", None},   {"57", "", "", None},
               {"53", "", "", None},         {"53", "", "film", Motion}, {"204", "", "", Video},
               {"1", "", "", None}};
  for (const auto& each : cases) {
    const auto model = Card("card-7", [&](Record& record) {
      record.PrimaryTemplateId = std::string("front-") + each.Front;
      record.Video = each.Film;
      record.Options->Customizations = {{CollectibleModel::BORDER_TEMPLATE_KEY, each.Border}};
    });
    EXPECT_EQ(GetShownEffect(*model), each.Shown) << each.Front << ' ' << each.Border;
    const Handle card = Create(model, CollectibleCreationData::DefaultTypeLayer());
    // The layer with the type exists exactly when there is an effect to announce.
    EXPECT_EQ(bool(card->GetLayerController()->GetLayer(CollectibleLayerType::Type)), each.Shown != None);
  }
}

TEST_F(CardTest, ASelectionKeepsItsCountsWhileCardsComeAndGo) {
  // The maximum is 2, so of the three taps below the last must change nothing.
  const auto selection = std::make_shared<CollectibleSelectionController>(2);
  const auto model = Card("card-23");
  Handle card = Create(model, {.LayerTypes = {Selection}}, selection);
  Tap(Part(card, "Add"));
  Tap(Part(card, "More"));
  Tap(Part(card, "More"));
  EXPECT_EQ(selection->GetSelectedCount("card-23"), 2) << "no more than its maximum";

  GiveBack(card);
  card = Create(model, {.LayerTypes = {Selection}}, selection);
  // The new card shows 2 because the count lives in the selection and not in the card.
  EXPECT_THAT(Pills(card), ElementsAre("2"));
  Tap(Part(card, "Tick"));
  EXPECT_EQ(selection->GetSelectedCount(), 0);

  GiveBack(card);
  selection->SetCount("card-23", 2);
  card = Create(model, {.LayerTypes = {Selection}, .SelectionMode = CollectibleSelectionMode::Single},
                selection);
  // In Single mode the card shows no number, though the selection holds two copies.
  EXPECT_THAT(Pills(card), ElementsAre());
  Tap(Part(card, "Tick"));
  // The tick takes the total from 2 to 1, where in the mode before it cleared it to 0.
  EXPECT_EQ(selection->GetSelectedCount(), 1);
}

TEST_F(CardTest, TapsReachOnlyTheListenersOfThisUseAndOnlyWhileItMayBeTouched) {
  const auto model = Card("card-7");
  Handle card = Create(model, {.LayerTypes = {Remove}});
  CountTaps(card);
  card->OnRemove.Add(card, [count = taps](const Handle&) { *count += 10; });
  Tap(MIDDLE);
  Tap(Part(card, "Thumb"));
  // One for the tap on the card and ten for the removal. 12 would mean that the tap on the thumb
  // had also reached the card.
  EXPECT_EQ(*taps, 11);

  GiveBack(card);
  // Probably the same object as before, so listeners of the first use would show up in the count,
  // as would touches that should be off.
  card = Create(model, {.CanInteract = false, .LayerTypes = {Remove}});
  CountTaps(card);
  Tap(MIDDLE);
  Tap(Part(card, "Thumb"));
  EXPECT_EQ(*taps, 11);
  card->EnableInteraction(true);
  Tap(MIDDLE);
  // Only the new listener answers. Had the first one survived, this tap would have counted twice.
  EXPECT_EQ(*taps, 12);
}

TEST_F(CardTest, CardsThatAreNotOwnedShareOneVeil) {
  const auto veilOf = [this](const char* id) {
    const Ref<SceneObject> veil = Part(Create(Card(id), {.ShowNotOwned = true}), "Veil");
    return veil->IsActive() ? veil->Get<Visual>()->GetMaterial() : nullptr;
  };
  ASSERT_TRUE(veilOf("card-61"));
  // Compares the materials themselves, not their colours: two different cards have to share one
  // object.
  EXPECT_EQ(veilOf("card-61"), veilOf("card-18"));
  EXPECT_NEAR(veilOf("card-61")->GetColor("_ColorTint").A, 0.58, 0.01);
  EXPECT_FALSE(veilOf("card-7"));
  SetSetting(ConfigSection::UI, "MarkNotOwnedCollectibles", "false");
  EXPECT_FALSE(veilOf("card-61"));
}

TEST_F(CardTest, AFlipSwapsTheSidesOnTheWayAndEndsWithItsCard) {
  const auto model = Card("card-7");
  // Without AllowRotation a flip is refused and answers false.
  EXPECT_FALSE(Await(Flip(Create(model), false))) << "it wasn't made to";
  for (const CollectibleCreationData& data : {CollectibleCreationData{.AllowRotation = true}, SOLID}) {
    space->GetPlacement().Turn({0, 1, 0}, 70);  // as on an arc
    Handle card = Load(model, data);
    const Task<bool> flip = Flip(card, false);
    EXPECT_TRUE(ShowsFront(card));
    Pass(0.3);
    // At 0.3 seconds the back is already showing while the flip still runs. It is over by 0.52.
    EXPECT_FALSE(ShowsFront(card) || flip.IsDone());
    Pass(0.22);
    EXPECT_TRUE(flip.IsDone() && Await(flip));

    // The second flip replaces the first, which still answers true. Only the one that is running
    // when it is cancelled answers false.
    const Task<bool> overtaken = Flip(card, true), cancelled = Flip(card, true);
    card->CancelAction(CollectibleAction::ROTATE_180);
    EXPECT_TRUE(Await(overtaken));
    EXPECT_FALSE(Await(cancelled));

    Forget(Flip(card, true, true));
    // This flip is still on its way when the card goes back. If it went on in the pool, it would
    // turn the card's next use to its back, so 0.6 seconds pass before the check, longer than a
    // flip takes.
    Forget(Flip(card, false));
    GiveBack(card);
    card = Load(model, data);
    Pass(0.6);
    EXPECT_TRUE(ShowsFront(card));
  }
}

TEST_F(CardTest, ControlsOnTheBackOfACardInSpaceTakeTheirTouchesAndTheCardTheRest) {
  const Handle card = Load(Card("card-27"), SOLID);
  const Ref<Camera> camera = LookAt(card);
  CountTaps(card);
  Tap(MIDDLE);
  // Beside the card at the same height, to show that only the card itself takes the tap.
  Tap(Vector2{20, 585});
  EXPECT_EQ(*taps, 1);

  Forget(Flip(card, false, true));
  Pass(1);
  Tap(Seen(card, camera, "Earlier"));
  EXPECT_EQ(Part(card, "Points")->Get<Text>()->GetText(), "+33.3");
  Tap(Seen(card, camera, "Points"));
  EXPECT_EQ(*taps, 1) << "a button and a blocker";

  // Twelve lines are more than the list has room for, so there is something to scroll.
  Part(card, "List")->Get<Text>()->SetText("1\n2\n3\n4\n5\n6\n7\n8\n9\n10\n11\n12");
  const Vector2 list = Seen(card, camera, "All");
  Pointer::Drag(list - Vector2{0, 20}, list + Vector2{0, 25}, 0.3, 0.2);
  Pass(1);
  EXPECT_LT(Part(card, "All")->Get<ScrollArea>()->GetAt().Y, 0.9);
  Tap(Seen(card, camera, "Title"));
  // The tap on the title is the second one, as the title takes none for itself. A drag that ended
  // as a tap would have made it three.
  EXPECT_EQ(*taps, 2) << "the drag took no tap with it";
}

TEST_F(CardTest, ControlsOnAFlatCardFitItsSizeKeepTheirTapsAndRestWithIt) {
  const Handle card = Load(Card("card-27"), {.Size = TemplateSize::Normal, .AllowRotation = true});
  CountTaps(card);
  Forget(Flip(card, false, true));
  Pass(0.2);
  EXPECT_GT(Part(card, "All")->Get<Rectangle>()->GetHeight(), 50) << "the last of its rows has room";
  Tap(Part(card, "Points"));
  EXPECT_EQ(*taps, 0);

  card->EnableInteraction(false);
  Tap(Part(card, "Earlier"));
  // The first game's points are still there, so the button did not step while the card was not to
  // be touched.
  EXPECT_EQ(Part(card, "Points")->Get<Text>()->GetText(), "+13.1");
}

TEST_F(CardTest, AFilmIsSteeredAlikeOnAFlatCardAndInSpace) {
  place->Get<Rectangle>()->SetSize({368, 512});
  const auto model = Card("card-4", [](Record& record) { record.PrimaryTemplateId = "front-203"; });
  for (const CollectibleCreationData& data : {SOLID, CollectibleCreationData::Normal()}) {
    SCOPED_TRACE(data.ToString());
    const Handle card = Load(model, data);
    // Stays empty for a flat card, which tells Seen to use the rectangle on the screen instead.
    const Ref<Camera> camera = data == SOLID ? LookAt(card) : nullptr;
    if (camera) {
      Forget(card->ExecuteAction(CollectibleAction::ACTIVATE));
      // Stills the lean, because a point worked out with Seen is used again some moments later and
      // the card must not have moved by then.
      card->GetObject()->GetBelow<CardLean>()->Rest();
    }
    const Ref<VideoPanel> panel = card->GetObject()->GetBelow<VideoPanel>();
    CountTaps(card);
    Pass(1);

    const Vector2 bar = Seen(card, camera, "Bar");
    // Draws the bar from left of its centre to the right of it, so the film ends up past 0.6.
    Pointer::Drag(bar - Vector2{60, 0}, bar + Vector2{60, 0}, 0.1);
    Pass(0.3);
    EXPECT_GT(panel->GetProgress(), 0.6);

    panel->SetProgress(0.1);
    Tap(Seen(card, camera, "Play"));
    Tap(Seen(card, camera, "Bar"));  // brings the controls back, and no more
    Pass(0.1);
    const Vector2 pause = Seen(card, camera, "Pause");
    panel->Play();
    // A drag that goes nowhere is a press of 0.1 seconds. It comes while the controls are hidden,
    // so it may only bring them up and must not pause the film.
    Pointer::Drag(pause, pause, 0.1);
    Pass(0.3);
    EXPECT_TRUE(panel->IsPlaying());
    // The tap on the bar only brought back the controls. Had it also moved the film, it would
    // stand near the middle by now.
    EXPECT_LT(panel->GetProgress(), 0.45);
    Pass(0.4);  // the controls came up under the last press
    Tap(pause);
    EXPECT_FALSE(panel->IsPlaying());
    EXPECT_EQ(*taps, 0);

    Forget(card->ExecuteAction(CollectibleAction::DEACTIVATE));  // the next card gets this face
    GiveBack(card);
  }
}

TEST_F(CardTest, AnAnimationIsPlayedByItsTriggerAlone) {
  content.Write("test/Card.json", R"({ "template": "cards/Flat", "Animator": { "animation": "test/Motion" },
    "TwoSidedUICollectibleView": { "viewAnimator": "." } })");
  // "go" is the only trigger. "open" is a parameter as well but a flag, so playing it is refused
  // just like an unknown or an empty name.
  content.Write("test/Motion.json", R"({ "parameters": { "go": "trigger", "open": false },
    "Rest": { "leave": { "Gone": "go" } }, "Gone": {} })");
  const Ref<MainCollectibleView> view =
      Clone(Content::Template("test/Card"), place)->Get<MainCollectibleView>();
  // Built by hand and not by the factory, which is why the test has to call Cleanup itself at the
  // end.
  view->Build(Card("card-7"), {});
  for (const std::string trigger : {"", "open", "unknown", "go"}) {
    CollectibleActionParams parameters;
    parameters.SetParam(CollectibleActionParams::TRIGGER, trigger);
    EXPECT_EQ(Await(view->ExecuteAction(CollectibleAction::ANIMATION_PLAY, parameters)), trigger == "go");
  }
  Pass(0.2);
  EXPECT_EQ(view->GetViewAnimator()->GetState(), "Gone");
  view->Cleanup();
}

TEST_F(CardTest, ACardInSpaceLeansWithThePhoneFromHowItWasHeldWhenActivated) {
  const auto sensor = std::make_shared<RecordingSensor>();
  sensor->Now = {.Gravity = {0, -1, 0}, .RotationRate = {0, 1, 0}};
  Tilt::Use(sensor);
  GyroscopeManager::Instance()->EnableGyro(true);
  const Handle card = Load(Card("card-7"), SOLID);
  // How far a point half a unit to the right of the centre stands out of the card's plane: 0 when
  // the card is not leaning. A full turn by 30 degrees would give 0.5 x sin 30 = 0.25.
  const auto depth = [&] { return Part(card, "Lean")->GetPlacement().ToWorld({0.5, 0, 0}).Z; };
  Pass(0.2);
  sensor->Now.Attitude = Quaternion::Around({0, 1, 0}, 30);
  Pass(1);
  EXPECT_GT(depth(), 0.15);
  Forget(card->ExecuteAction(CollectibleAction::ACTIVATE));
  Pass(1);
  // The phone is still held at 30 degrees. Activating takes that as the new rest, so the card lies
  // flat again.
  EXPECT_NEAR(depth(), 0, 0.01);
}

TEST_F(CardTest, ACardInSpaceLeansTowardsTheFingerAndComesOutOfThePoolAsNew) {
  const auto model = Card("card-7");
  Handle card = Load(model, SOLID);
  LookAt(card);
  Pointer::Drag(MIDDLE + Vector2{140, 0}, MIDDLE + Vector2{141, 0}, 0.1, 1);
  Pass(0.8);
  EXPECT_GT(Part(card, "Lean")->GetPlacement().ToWorld({0.5, 0, 0}).Z, 0.1) << "its right side gives way";
  Pass(1);

  const Ref<Light> light = card->GetObject()->GetBelow<Light>();
  card->SetFocus(0.5f);
  EXPECT_NEAR(light->GetIntensity(), 0.7, 1e-6);
  // A weak pointer, because a strong one would itself keep the texture alive and hide whether
  // giving the card back releases it.
  const std::weak_ptr<Texture> texture = card->GetSceneDisplay()->GetRT_Controllers()[0]->GetTexture();
  EXPECT_EQ(texture.lock()->GetWidth(), 736);
  GiveBack(card);
  EXPECT_TRUE(texture.expired());

  card = Load(model, SOLID);
  // The light is the one from before, as the card came out of the pool. Its intensity must be
  // reset from 0.7, and the texture that was released has to be made anew.
  EXPECT_EQ(light->GetIntensity(), 1);
  EXPECT_TRUE(card->GetSceneDisplay()->GetRT_Controllers()[0]->GetTexture());
}
}  // namespace
}  // namespace Corvid
