// The items picker: cards, avatars and trophies in one list, under one maximum.
#include "app/collectibles/picker/CollectiblesSelectionController.h"
#include "app/profile/customization/AvatarSelectionList.h"
#include "app/rewards/picker/ItemsSelectionPopupController.h"
#include "app/rewards/trophies/TrophyCollectionController.h"
#include "engine/base/Random.h"
#include "engine/scene/Content.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Button.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
// Walks at random through the items picker and checks after each step that the three tabs and the
// reported list hold the same counts. The fixture keeps its own account of the picker: `listed` is
// the selection as last reported, `accepted` is the last confirmed one and is handed to the next
// showing, and `showings` and `answers` prove that each showing is answered once. ShowPopup has to
// run before any deed, as it sets the callbacks that keep this account up to date.
class ItemsPickerTest : public AppTest {
 protected:
  static constexpr int MOST = 5;

  void SetUp() override {
    StartSignedIn();
    page = SceneObject::Make("Page");
    page->Add<Canvas>()->SetOrder(1000);
    popup = Clone(Content::Template("picker/Items"), page)->Get<ItemsSelectionPopupController>();
    ShowPopup();
    Settle();
    // Only one tab is open at a time, so the lists of the others are found only when inactive
    // objects are searched too.
    cards = page->GetBelow<CollectiblesSelectionController>(Inactive::Too);
    avatars = page->GetBelow<AvatarSelectionList>(Inactive::Too);
    trophies = page->GetBelow<TrophyCollectionController>(Inactive::Too);
  }

  void ShowPopup() {
    ++showings;
    // A showing starts from the accepted items, so whatever was picked but not accepted before is
    // dropped here as well.
    listed = accepted;
    const auto onComplete = [this](const RedeemableItems& items, GeneralResponseCode code,
                                   const std::string&) {
      ++answers;
      // Any other code, as after Cancel, still counts as an answer but leaves the earlier accepted
      // items in force.
      if (code == GeneralResponseCode::SUCCESS) accepted = items;
    };
    RedeemableItemsSelectionPopupData request{
        {.OnSelectionChanged = {&*page, [this](const RedeemableItems& items) { listed = items; }},
         .OnComplete = {&*page, onComplete},
         .SelectedItems = accepted,
         .SelectCount = MOST}};
    request.CollectiblesData = {
        .InitializationData = {.collectibleCreationData = {.LayerTypes = {CollectibleLayerType::Selection},
                                                           .SelectionMode =
                                                               CollectibleSelectionMode::Single}},
        .CollectionModes = {{ScreenTypes::MY_COLLECTION, "Cards/My Cards"}}};
    request.AvatarsData.emplace();
    request.TrophiesData.emplace();
    popup->Show(std::move(request));
  }

  // One of the buttons with these names that can be pressed just now.
  void PressAny(std::initializer_list<std::string_view> names) const {
    std::vector<Ref<Button>> usable;
    for (const Ref<Button>& button : popup->GetObject()->GetAllBelow<Button>())
      if (std::ranges::count(names, button->GetObject()->GetName()) > 0 && button->IsUsable())
        usable.push_back(button);
    // When none of the named buttons can be pressed the step passes without a deed, which is
    // common with an empty or a full list.
    if (!usable.empty()) usable[Random::Index(usable.size())]->Press();
  }
  void RemoveAny() {
    const size_t index = Random::Index(listed.size());
    popup->RemoveItem(int(index));
    // This relies on RemoveItem not reporting through OnSelectionChanged; if it did, `listed`
    // would lose a second entry here. On an empty list RemoveItem is still called, and only the
    // erase is skipped.
    if (!listed.empty()) listed.erase(listed.begin() + std::ptrdiff_t(index));
  }

  int CountListed(RedeemableItemType type) const {
    int count = 0;
    // Adds up copies, not entries: one entry with a Count of 3 uses three of the five places.
    for (const RedeemableItemData& item : listed) count += item.ItemType == type ? item.Count : 0;
    return count;
  }

  Ref<SceneObject> page;
  Ref<ItemsSelectionPopupController> popup;
  Ref<CollectiblesSelectionController> cards;
  Ref<AvatarSelectionList> avatars;
  Ref<TrophyCollectionController> trophies;
  RedeemableItems listed, accepted;
  int showings = 0, answers = 0;
};

TEST_F(ItemsPickerTest, WhateverIsPickedTabsAndListAgreeAndStayUnderTheMaximum) {
  // The fixed seed makes each run take the same walk, so a failure can be repeated.
  Random::Seed(23);
  int fullest = 0;
  bool wasMixed = false;
  for (int step = 0; step < 400 && !HasFailure(); ++step) {
    // Of 20 numbers, 9 add and 6 remove, so the list tends to grow up to MOST. Accept, Cancel and
    // a new showing over the open one have one number each.
    const size_t deed = Random::Index(20);
    if (deed < 9)
      PressAny({"Add"});
    else if (deed < 13)
      PressAny({"Chosen", "Remove"});
    else if (deed < 15)
      RemoveAny();
    else if (deed < 17)
      PressAny({"TabItem"});
    else if (deed == 17)
      PressAny({"Accept"});
    else if (deed == 18)
      PressAny({"Cancel"});
    else
      ShowPopup();
    Step();
    // Accept or Cancel has closed the popup, so by now no showing may be without its answer.
    if (!popup->GetObject()->IsActive()) {
      EXPECT_EQ(answers, showings);
      ShowPopup();
      Settle();
    }
    // Exactly one showing is open here. When ShowPopup ran over an open popup, the replaced
    // showing must have been answered too, or `answers` would be two behind.
    EXPECT_EQ(answers, showings - 1);
    const int cardCount = CountListed(RedeemableItemType::Collectible),
              avatarCount = CountListed(RedeemableItemType::Avatar),
              trophyCount = CountListed(RedeemableItemType::Trophy),
              count = cardCount + avatarCount + trophyCount;
    EXPECT_EQ(cards->GetSelectedCount(), cardCount);
    EXPECT_EQ(avatars->GetSelectedCount(), avatarCount);
    EXPECT_EQ(trophies->GetSelectedCount(), trophyCount);
    EXPECT_LE(count, MOST);
    fullest = std::max(fullest, count);
    wasMixed |= cardCount > 0 && avatarCount > 0 && trophyCount > 0;
  }
  // Guards against a walk that passes because little happened: the maximum must have been reached
  // and all three kinds held at the same time.
  EXPECT_TRUE(fullest == MOST && wasMixed && showings > 20) << "too little has happened";
}
}  // namespace
}  // namespace Corvid
