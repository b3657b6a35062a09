// Triggers and small widgets that only content sets up, beside the app's own.
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/rewards/RedemptionEvents.h"
#include "app/rewards/free/box/ClaimItemView.h"
#include "app/store/Store.h"
#include "app/store/views/StoreItemList.h"
#include "app/ui/tooltips/TooltipBlueprint.h"
#include "app/ui/tooltips/TooltipManager.h"
#include "app/ui/widgets/figures/TextBlock.h"
#include "engine/base/Time.h"
#include "engine/base/records/Record.h"
#include "engine/device/Files.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "tests/TestFolder.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
// Lets tests write content files of their own that can use the app's real templates. The
// constructor links the app's content into a temporary folder and makes that the content folder;
// Place then writes a node there, loads it as a template and clones it onto a new canvas. Tests
// act on the clone by taps, events or time and read what it shows. The destructor points content
// back to the real folder.
class AuthoredPartsTest : public AppTest {
 protected:
  AuthoredPartsTest() {
    // Only the top level is linked, and folders come along whole. Names found there are taken, so
    // Write needs new ones.
    for (const auto& entry : std::filesystem::directory_iterator(content))
      std::filesystem::create_symlink(entry.path(), folder.Path / entry.path().filename());
    Files::SetContentFolder(folder.Path);
  }
  // This runs before the members are destroyed, so the content folder is no longer in use when the
  // temporary one goes.
  ~AuthoredPartsTest() override { Files::SetContentFolder(content); }

  void Write(std::string_view file, std::string_view node) const { folder.Write(file, node); }
  // Each call overwrites the same Authored.json, but what an earlier call returned is a clone with
  // a parent of its own.
  Ref<SceneObject> Place(std::string_view node) const {
    Write("Authored.json", node);
    const Ref<SceneObject> screen = SceneObject::Make("Screen");
    screen->Add<Canvas>();
    return Clone(Content::Template("Authored"), screen);
  }

 private:
  // Initialised before the constructor's body changes the content folder, so it keeps the real
  // one. It is absolute because a relative link target would be resolved from the folder that
  // holds the link.
  const std::filesystem::path content = std::filesystem::absolute(Files::GetContentFolder());
  const TestFolder folder;
};
}  // namespace

TEST_F(AuthoredPartsTest, TriggersShowWhatTheirBlueprintHoldsJustThen) {
  // The tooltips scene is loaded before any trigger is used, since the tooltips are shown by what
  // it contains.
  Await(Scenes::Load("Tooltips"));
  const Ref<SceneObject> button = Place(R"json({
    "template": "kit/RoundButton",
    "TooltipBlueprintToggler": {
      "activeBlueprintData": [{ "type": "Title", "title": { "term": "Common/All" } }],
      "inactiveBlueprintData": [{ "type": 7 }, { "type": "ButtonGroup", "buttonGroup": { "buttons": [
        { "term": "Common/Save", "type": "Muted", "clicked": ".:TooltipBlueprintToggler.SetActiveBlueprint(true)" }] } }] },
    "TrackerTooltipTrigger": { "button": ".", "defaultBlueprint": ".", "defaultData": { "rectTransform": "." } },
    "children": {
      "Guide": { "active": false, "TooltipToggle": { "tooltipType": "Guide", "blueprint": "..", "titleText": "Step" } } } })json");
  // The button starts with the inactive blueprint, the one that has "Save". Tapping "Save" calls
  // back into the toggler and makes the other blueprint active.
  button->Get<TooltipBlueprintToggler>()->SetActiveBlueprint(false);
  Tap(button);
  Tap("Save");
  // Guide takes its blueprint from its parent only when it is shown, so it has "All" from the
  // newly active data. Showing the object opens the tooltip and hiding it closes it.
  button->Child("Guide").Show();
  EXPECT_TRUE(FindText("Step") && FindText("All"));
  button->Child("Guide").Show(false);
  EXPECT_EQ(TooltipManager::Instance()->GetMode(), TooltipManager::Mode::None);
}

TEST_F(AuthoredPartsTest, ATemplateInATooltipShowsTheTitlesOfItsBlock) {
  Await(Scenes::Load("Tooltips"));
  Write("Heading.json", R"({
    "Column": {}, "TooltipHeaderBlockTemplateView": {
      "titleRoot": "Title", "title": "Title", "subtitleRoot": "Subtitle", "subtitle": "Subtitle" },
    "children": { "Title": { "Text": {} }, "Subtitle": { "Text": {} } } })");
  const Ref<SceneObject> help = Place(R"({ "children": {
    "Long": { "TooltipBlueprint": { "blueprintData": [{ "type": "Template",
      "template": { "template": "template:Heading", "title": "Common/All", "subtitle": "Common/Save" } }] } },
    "Short": { "TooltipBlueprint": { "blueprintData": [{ "type": "Template",
      "template": { "template": "template:Heading", "title": "Common/All" } }] } } } })");
  // "Long" comes first so that its subtitle would be noticed if it stayed behind in "Short", which
  // has none.
  for (const char* name : {"Long", "Short"}) {
    TooltipManager::Instance()->ShowFullScreenTooltip(help->Child(name)->Get<TooltipBlueprint>()->GetData(),
                                                      nullptr, "");
    EXPECT_TRUE(Sees("All"));
    EXPECT_EQ(bool(FindText("Save")), name == std::string_view("Long"));
  }
}

TEST_F(AuthoredPartsTest, APopupWithLinkButtonsStepsAsideForACelebration) {
  const Ref<SceneObject> popup = Place(R"({ "template": "popups/WithLinks" })");
  // The popup is hidden for the time between the two events and not closed, so the same object is
  // active again afterwards.
  GlobalEventDispatcher::Dispatch(RedemptionCelebrationStartedEvent{});
  EXPECT_FALSE(popup->IsActive());
  GlobalEventDispatcher::Dispatch(RedemptionCelebrationCompletedEvent{});
  EXPECT_TRUE(popup->IsActive());
}

TEST_F(AuthoredPartsTest, AFadeGoesRoundAndBeginsAnewWhenShownAgain) {
  const Ref<SceneObject> light =
      Place(R"({ "Picture": {}, "FadeAnimation": { "tints": ["#FF0000", "#0000FF"] } })");
  // Red minus blue puts the colour into one number: 1 is the first tint and -1 the second. The
  // comma lets the time pass before the colour is read.
  const auto redAfter = [&](double seconds) {
    return Pass(seconds), light->Get<Visual>()->GetColor().R - light->Get<Visual>()->GetColor().B;
  };
  EXPECT_NEAR(redAfter(1), 1, 0.15);
  EXPECT_NEAR(redAfter(1), -1, 0.15);
  EXPECT_NEAR(redAfter(1), 1, 0.15);
  // Half a second more leaves the fade between two tints. Hidden and shown again, it must be red
  // after one second, as at the start; had it gone on from where it was, it would be halfway
  // between blue and red.
  Pass(0.5);
  light.Show(false);
  light.Show(true);
  EXPECT_NEAR(redAfter(1), 1, 0.15);
}

TEST_F(AuthoredPartsTest, LabelsShowTheYearAndCounts) {
  SetUtcNow(DateTime::Of(2031, 6, 1));
  const Ref<SceneObject> label = Place(
      R"({ "Text": {}, "TextBlock": { "textField": "." }, "CopyrightComponent": { "copyrightText": "." } })");
  Step();
  EXPECT_TRUE(label->Get<Text>()->GetText().starts_with("© 2031"));
  // A count of 0 gets its text but hides the label, 1 leaves the label active without text, and 5
  // is written out with the prefix.
  for (const auto& [value, text] : {std::pair(0, "x0"), {1, ""}, {5, "x5"}}) {
    label->Get<TextBlock>()->SetValue(value, "x", true, true);
    EXPECT_EQ(label->Get<Text>()->GetText(), text);
    EXPECT_EQ(label->IsActive(), value != 0);
  }
}

TEST_F(AuthoredPartsTest, ItemsOfAProductAreDividedAndOneThatEndsCanNoLongerBeBought) {
  // The clock stands one hour before the "brief" pack expires, which gives the countdown of
  // 1:00:00 checked below. Item "b" holds a pack without an end, for comparison.
  SetUtcNow(DateTime::Of(2026, 3, 1, 12, 0, 0, TimeKind::Utc));
  const Store store(*ReadJson<StoreData>(R"({
    "pack_definitions": { "brief": { "expires_at": "2026-03-01T13:00:00Z" }, "lasting": {} },
    "categories": [{ "id": "all", "products": [{ "id": "box", "store_items": [
      { "id": "a", "redeemable": { "packs": { "brief": 1 } } },
      { "id": "b", "redeemable": { "packs": { "lasting": 1 } } } ] }] }] })"));
  const Ref<SceneObject> lists = Place(R"({ "children": {
    "Rows": { "StoreItemList": { "storeItemTemplate": "Item", "dividerTemplates": "Line", "dividerType": "List" },
      "children": { "Line": {}, "Item": { "Text": {}, "Button": {}, "StoreItemView": {
        "purchaseButton": ".", "costText": ".", "storeItemInfo": "Info", "storeItemInfoRoot": "Info" },
        "children": { "Info": { "Text": {} } } } } },
    "Cells": { "StoreItemList": { "storeItemTemplate": "Item", "dividerTemplates": ["Left", "Right"], "dividerType": "Grid" },
      "children": { "Left": {}, "Right": {}, "Item": { "Text": {}, "StoreItemView": { "costText": "." } } } } } })");
  // The templates are children of the list too but are inactive, so only the items and dividers
  // made from them remain.
  const auto show = [&](const char* list) {
    lists->Child(list)->Get<StoreItemList>()->Initialize(store.GetAllProducts()[0].StoreItems, {}, true);
    std::vector<Ref<SceneObject>> shown = lists->Child(list)->GetChildren();
    std::erase_if(shown, [](const Ref<SceneObject>& child) { return !child->IsActive(); });
    return shown;
  };
  const auto cells = show("Cells");
  // In a grid the dividers are placed inside the cells, and the two templates take turns: Left for
  // the first cell, Right for the second.
  EXPECT_TRUE(cells.at(0)->Child("Left") && cells.at(1)->Child("Right"));

  const auto rows = show("Rows");
  // In a list the divider is a row of its own between the two items, so item "b" has index 2.
  ASSERT_EQ(rows.size(), 3);
  EXPECT_EQ(rows[1]->GetName(), "Line");
  EXPECT_TRUE(FindText("Ends in 1:00:00"));
  // The clock is set to the exact moment of expiry, which already counts as ended. The time that
  // passes next lets the countdown notice it and switch off only the item that has ended.
  SetUtcNow(DateTime::Of(2026, 3, 1, 13, 0, 0, TimeKind::Utc));
  Pass(1.5);
  EXPECT_FALSE(rows[0]->Get<Button>()->IsInteractable());
  EXPECT_TRUE(rows[2]->Get<Button>()->IsInteractable());
}

TEST_F(AuthoredPartsTest, AFreeRewardCountsDownInPlaceOfItsButton) {
  const Ref<ClaimItemView> reward = Place(R"({ "template": "rewards/ClaimItem" })")->Get<ClaimItemView>();
  const Ref<SceneObject> button = reward->GetObject()->Child("Claim");
  // 90 seconds are shown as 1:30 in place of the button; at 0 the time is hidden and the button
  // comes back.
  reward->SetCountDownForMysteryBox(90);
  EXPECT_TRUE(Sees("Ready in 1:30") && !button->IsActive());
  reward->SetCountDownForMysteryBox(0);
  EXPECT_TRUE(!reward->GetObject()->Child("Time")->IsActive() && button->IsActive());
  // This other countdown tells when the reward ends and not when it is ready, so the button stays
  // usable beside it.
  reward->SetCountDown(5);
  EXPECT_TRUE(Sees("Ends in 0:05") && button->IsActive());
}
}  // namespace Corvid
