// The list of curated collections in all its modes, and how a new collection comes to be.
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/social/curated/CuratedCollectionView.h"
#include "app/social/curated/CuratedCollectionsController.h"
#include "tests/app/social/ShowcasesTest.h"

namespace Corvid {
namespace {
// Takes the signed-in user, profile-1, through the list of collections and checks what is shown,
// what was asked of the server and what it stores. A scenario opens the list, taps through it with
// Choose, then reads the screen, the request log or Stored, which asks the server again. A fault
// is set shortly before the tap or call that is to meet it.
class ShowcaseListTest : public ShowcasesTest {
 protected:
  // Climbs from the text to the CuratedCollectionView around it, then looks down for the part, so
  // that other entries' parts of the same name are not taken. The text must be on screen.
  static Ref<SceneObject> PartOf(const std::string& collection, const char* part) {
    return FindText(collection)->GetObject()->GetAbove<CuratedCollectionView>()->GetObject()->Named(part);
  }
};

TEST_F(ShowcaseListTest, WhoIsFollowedCountsMoreThanNotMineAndTheChoiceOutlivesARestart) {
  RequestLog requests(GetSandbox());
  OpenList(Screens::CuratedCollectionsType::PERSONAL);
  EXPECT_TRUE(Shows("My favourites") && Shows("New showcase") && !Shows("All in gold"));
  EXPECT_EQ(requests.Take("curated_collections/find").at(0).at("filter_fields"),
            boost::json::parse(R"({"owner_profile_id": "profile-1"})"));

  Choose({"My showcases", "All showcases"});
  EXPECT_FALSE(Shows("New showcase"));
  // Empties the log of what the change of list asked for, so that the first request read below is
  // the one sent after Apply.
  requests.Take("find");
  Choose({"Oldest", "Most liked", "By others", "By collectors I follow", "Apply"});
  const Json asked = requests.Take("curated_collections/find").at(0);
  EXPECT_EQ(asked.at("sorts"), boost::json::parse(R"([{"num_likers": false}])"));
  // With both filters chosen the owners go out as a list of 100 entries, where the user's own list
  // above sent a single id.
  EXPECT_EQ(asked.at("filter_fields").at("owner_profile_id").as_array().size(), 100u);

  Restart();
  Start();
  OpenList(Screens::CuratedCollectionsType::PUBLIC);
  EXPECT_TRUE(Shows("Most liked") && Shows("By others, By collectors I follow"));
  // The choices made for the public list are not carried over to another user's list, which still
  // starts with Oldest.
  Open(Screens::GetUserCuratedCollectionsScreen("profile-2"));
  EXPECT_TRUE(Shows("Oldest") && Shows("All in gold"));
}

TEST_F(ShowcaseListTest, ARefusedLikeIsTakenBackAlsoAfterAReload) {
  AllowErrors();
  Open(Screens::GetUserCuratedCollectionsScreen("profile-2"));
  const auto likes = [] { return PartOf("All in gold", "Like")->GetBelow<Text>()->GetText(); };
  const std::string before(likes());
  Fault("collections://curated_collections/like", "never");
  Tap(PartOf("All in gold", "Like")->Child("Like"));
  Step();
  // The collection is liked already, so the tap takes a like away before any answer: from 12 to
  // 11, say. The text must be plain digits, as stoi would read 1,200 as 1.
  EXPECT_EQ(likes(), std::to_string(std::stoi(before) - 1));
  // Opens the collection and comes back while the like is still unsettled, so the old count has to
  // return in views loaded meanwhile, too.
  Choose({"All in gold"});
  PressBack();
  Pass(20);
  EXPECT_EQ(likes(), before);
  EXPECT_EQ(std::to_string(Stored("collection-2")->GetLikeCount()), before);
}

TEST_F(ShowcaseListTest, ThePromptStaysUntilTheNameIsAcceptedAndANewOneOpens) {
  OpenList(Screens::CuratedCollectionsType::PERSONAL);
  Choose({"New showcase"});
  const struct {
    const char *Name, *Says;
  } refused[] = {{" ", "Use a name with letters or digits, up to 50 of them."},
                 {"<SIZE=9>Big", "A name can't contain '<size='"},
                 {"<b></b>", "Use a name with letters or digits, up to 50 of them."},
                 {"My favourites", "You already have a showcase with this name. Choose another one."}};
  // The blank name and the one of bare tags have no letter or digit left, the size tag is caught
  // in capitals too, and the last name is taken. Each round finds the popup again, which works
  // only while a refusal leaves it open.
  for (const auto& [name, says] : refused) {
    Scenes::Find<InputFieldPopup>()->SetText(name);
    Choose({"Create"});
    EXPECT_TRUE(Shows(says)) << name;
  }
  Scenes::Find<InputFieldPopup>()->SetText("  Sunday best ");
  Choose({"Create"});
  EXPECT_EQ(CurrentScene(), "CuratedCollection");
  EXPECT_TRUE(Shows("Sunday best") && Shows("Add cards, yours or ones that you dream of."));
}

TEST_F(ShowcaseListTest, WhatWentThroughUnheardIsDoneOnce) {
  AllowErrors();
  OpenList(Screens::CuratedCollectionsType::PERSONAL);
  Choose({"New showcase"});
  Scenes::Find<InputFieldPopup>()->SetText("Sunday best");
  Fault("collections://curated_collections", "answer lost");
  Choose({"Create"});
  EXPECT_EQ(CurrentScene(), "CuratedCollection");
  EXPECT_TRUE(Shows("Sunday best"));

  const auto service = CuratedCollectionsService::Instance();
  // From here on each change loses its answer: the server carries it out, the reply does not
  // arrive, and the service must still report a value.
  Fault("collections://curated_collections/copy", "answer lost");
  const auto copy = Await(service->DuplicateCollection("collection-2", "Borrowed"));
  ASSERT_TRUE(copy.Value);
  Fault("collections://curated_collections/update_curated_collection", "answer lost");
  EXPECT_TRUE(Await(service->UpdateCollection(copy.Value->GetId(), {}, {}, {"card-1"}, {})).Value);
  Fault("collections://curated_collections", "answer lost");
  EXPECT_TRUE(Await(service->DeleteCollections({copy.Value->GetId()})).Value);
  EXPECT_FALSE(Stored(copy.Value->GetId()));
}

TEST_F(ShowcaseListTest, ANewOneStaysInTheListWhenTheCardIsNotPutIntoIt) {
  const auto cards =
      Await(CollectibleManager::Instance()->GetCollectiblesByIdAndProfileAsync({"card-1"}, {}));
  Open(Screens::AddCollectibleToExistingCuratedCollectionScreen(cards->at(0), {}, {}));
  const auto list = Scenes::Find<CuratedCollectionsController>()->GetObject()->GetBelow<PagedList>();
  const int before = list->GetCount();
  Choose({"New showcase"});
  Scenes::Find<InputFieldPopup>()->SetText("Sunday best");
  // Create makes the collection and Cancel then declines to put the card into it, yet the list
  // must have grown by one.
  Choose({"Create", "Cancel"});
  EXPECT_EQ(list->GetCount(), before + 1);
}

TEST_F(ShowcaseListTest, TheLimitIsToldBeforeTheNameIsAskedFor) {
  // Five more bring the user to the limit of 10, so the tap below tells of it instead of asking
  // for a name.
  for (int i = 0; i < 5; ++i)
    Await(CuratedCollectionsService::Instance()->CreateCollection("Shelf " + std::to_string(i), {}, {}));
  OpenList(Screens::CuratedCollectionsType::PERSONAL);
  Choose({"New showcase"});
  EXPECT_TRUE(Shows("You can have 10. Delete one to make room for another."));
}

TEST_F(ShowcaseListTest, OneIsChosenForAPostAmongThoseWithAFeaturedCard) {
  std::string chosen;
  Navigator::Open(Screens::SelectExistingCuratedCollectionScreen(
      [&](const std::shared_ptr<ICollectionInfo>& collection) { chosen = collection->GetId(); }, {}));
  Settle();
  EXPECT_FALSE(Shows("Still looking"));
  Choose({"Night games"});
  EXPECT_EQ(chosen, "collection-4");
}

TEST_F(ShowcaseListTest, AFailedListCanBeTriedAgain) {
  AllowErrors();
  Fault("collections://curated_collections/find", "status 500");
  OpenList(Screens::CuratedCollectionsType::PERSONAL);
  // A failure must not pass for an empty list.
  EXPECT_FALSE(Shows("No showcases yet"));
  if (Shows("OK")) Choose({"OK"});  // a screen that is still entering tells it only in place
  Choose({"Try again"});
  EXPECT_TRUE(Shows("My favourites"));
}
}  // namespace
}  // namespace Corvid
