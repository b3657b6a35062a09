// The collectors' timeline as a user meets it: looking around, liking, reporting and muting, and posting.
#include <gmock/gmock.h>

#include "app/account/AuthorizationManager.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/cards/CollectibleController.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/picker/CollectiblesSelectionController.h"
#include "app/core/text/CensorshipManager.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/panel/RedeemableItemPanel.h"
#include "app/rewards/picker/ItemsSelectionPopupController.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/social/timeline/CollectorTimelinePostEditorData.h"
#include "app/social/timeline/CollectorTimelineService.h"
#include "app/social/timeline/editor/CollectorTimelinePostEditorController.h"
#include "app/social/timeline/editor/PostEntryPopup.h"
#include "app/social/timeline/posts/CollectorTimelinePostView.h"
#include "app/social/timeline/posts/CollectorTimelinePostsController.h"
#include "app/ui/lists/scroll/RecycleScrollView.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/draw/text/Markup.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/TextInput.h"
#include "tests/app/AppTest.h"
#include "tests/app/RequestLog.h"

namespace Corvid {
namespace {
// Walks through the timeline as a signed-in user and checks the screen, the requests sent, or the
// posts that Stored asks back from the server. List picks the tab in sight, Views and Find read
// its cells, and TapPart presses something inside a post. Cells are reused while the list scrolls,
// so a View may come to show another post: keep the post's id and find it again after a scroll or
// reload.
class CollectorTimelineTest : public AppTest {
 protected:
  using Screens = LayoutDefinitions;
  using Post = std::shared_ptr<ITimelinePostInfo>;
  using View = Ref<CollectorTimelinePostView>;

  void SetUp() override {
    StartSignedIn();
    // The rules count as agreed to, so writing a post does not stop at Agree. The scenario that
    // wants this question turns the flag off again.
    AuthorizationManager::Instance()->SetHasWarnedCommentRules(true);
  }

  static void OpenTimeline(const std::string& profile = {}) {
    Open(Screens::GetCollectorTimelinePostsScreen(profile));
  }
  // The list of the tab that is shown.
  static Ref<RecycleScrollView> List() {
    // Each tab is a root among the children of the controller's parent, and the one whose canvas
    // is shown holds the list in use. With none shown the result is empty, so open the timeline
    // before calling Views or Find.
    for (const Ref<SceneObject>& root :
         Scenes::Find<CollectorTimelinePostsController>()->GetObject()->GetParent()->GetChildren())
      if (const auto canvas = root->Get<Canvas>(); canvas && canvas->IsShown())
        return root->GetBelow<RecycleScrollView>();
    return {};
  }
  static std::vector<View> Views() {
    std::vector<View> views;
    for (const auto& cell : List()->GetVisibleCells())
      views.push_back(cell->Find<CollectorTimelinePostView>());
    return views;
  }
  // Scrolls to the next post that fits.
  static View Find(const std::function<bool(const ITimelinePostInfo&)>& fits) {
    // Looks through the visible cells, moves 300 further down and looks again, up to 400 times,
    // which covers 120,000 units. It starts from where the list stands and never goes back up, so
    // a post above that place is not found.
    for (int i = 0; i < 400; ++i) {
      for (const auto& cell : List()->GetVisibleCells())
        if (const View view = cell->Find<CollectorTimelinePostView>();
            view->GetPost() && fits(*view->GetPost())) {
          List()->ScrollContentToCell(cell->GetRectTransform());
          Settle();
          return view;
        }
      List()->Content->SetPosition(List()->Content->GetPosition() + Vector2{0, 300});
      Step();
    }
    ADD_FAILURE() << "no such post";
    return {};
  }
  static bool IsMine(const ITimelinePostInfo& post) {
    return post.GetProfileId() == ProfileManager::GetCurrentId();
  }
  static void TapPart(const View& view, const char* path) {
    Tap(view->GetObject()->Child(path));
    Settle();
  }
  // The user's own posts as the server has them, the latest first.
  static std::vector<Post> Stored() {
    // Descending by created_at, so the newest 30 at most. The value true in the same place asks
    // for the oldest first.
    return Await(CollectorTimelineService::Instance()->GetPostsInfo(1, 30, ProfileManager::GetCurrentId(), {},
                                                                    {{{"created_at", false}}}, {}))
        .Value.Items;
  }
};

TEST_F(CollectorTimelineTest, EachTabLoadsWhenFirstShownAndKeepsItsSortOverARestart) {
  RequestLog requests(GetSandbox());
  OpenTimeline();
  // Take also removes what it returns from the log, so each call sees only the requests made since
  // the one before.
  const auto asked = [&] { return requests.Take("collector_timelines/find"); };
  const std::vector<Json> first = asked();
  // A single request means that the tab with the user's own posts, not shown so far, has not
  // loaded yet.
  ASSERT_EQ(first.size(), 1u);
  EXPECT_EQ(first[0].at("filter_fields"), boost::json::parse(R"({"personal": false})"));
  EXPECT_EQ(first[0].at("sorts"), boost::json::parse(R"([{"created_at": true}])"));

  Choose({"My posts"});
  EXPECT_EQ(asked().at(0).at("filter_fields"), boost::json::parse(R"({"personal": true})"));
  Choose({"Oldest", "Most liked", "Apply"});
  EXPECT_EQ(asked().at(0).at("sorts"), boost::json::parse(R"([{"num_likers": false}])"));
  Tap("@Find/Search");
  Type("no such words\n");
  EXPECT_TRUE(Sees("Nothing found"));
  EXPECT_EQ(asked().back().at("search"), "no such words");

  Restart();
  Start();
  OpenTimeline();
  // Each tab keeps its own sort: the general one was left at Oldest, and opening with the user's
  // own id leads to My posts, where Most liked was chosen.
  EXPECT_TRUE(Shows("Oldest"));
  OpenTimeline(ProfileManager::GetCurrentId());
  EXPECT_TRUE(Shows("Most liked"));
}

TEST_F(CollectorTimelineTest, APostWithManyItemsOpensInPlaceFromItsHeadOnAndStaysOpen) {
  OpenTimeline();
  View post = Find([](const ITimelinePostInfo& info) {
    return info.GetType() == TimelinePostInfoType::Regular && info.GetItems().size() == 20;
  });
  // Captures post by reference, so once post has been found anew below, the count is read from the
  // new view.
  const auto count = [&] { return post->GetObject()->GetBelow<RedeemableItemPanel>()->GetItemsCount(); };
  const Ref<SceneObject> expand = post->GetObject()->Child("Expand");
  EXPECT_EQ(count(), 7);
  EXPECT_TRUE(Shows("+13"));
  Tap(expand);
  Settle();
  EXPECT_EQ(count(), 20);
  EXPECT_TRUE(Shows("Show less"));
  EXPECT_GE(List()->Viewport->GetOnScreen().Top(), post->GetObject()->Get<Rectangle>()->GetOnScreen().Top());

  const std::string id = post->GetPost()->GetId();
  List()->Content->SetPosition(List()->Content->GetPosition() + Vector2{0, 4000});
  Settle();
  EXPECT_FALSE(Shows("Show less")) << "another one that the same cell shows is closed";
  // Back to the top first, since Find only goes down. The post must still be open there: being
  // open belongs to the post and not to the cell.
  List()->Content->SetPosition({});
  post = Find([&](const ITimelinePostInfo& info) { return info.GetId() == id; });
  EXPECT_EQ(count(), 20);
  Tap("Show less");
  Settle();
  EXPECT_EQ(count(), 7);
}

TEST_F(CollectorTimelineTest, ALikeThatFailsIsTakenBackAlsoAfterAReload) {
  OpenTimeline();
  AllowErrors();
  RequestLog requests(GetSandbox());
  const std::string id = Find([](const ITimelinePostInfo& info) { return !IsMine(info) && !info.IsLiked(); })
                             ->GetPost()
                             ->GetId();
  const auto find = [&] { return Find([&](const ITimelinePostInfo& info) { return info.GetId() == id; }); };
  const int likes = find()->GetPost()->GetLikeCount();
  // The second round reloads the list while the like is on its way, and the fresh posts must not
  // keep the extra like either. The fault is set again in each round because one request uses it
  // up.
  for (const bool reloads : {false, true}) {
    Fault("social://collector_timelines/like", "status 500");
    const View post = find();
    post->GetObject()->Child("Footer/Like/Like")->Get<Button>()->Clicked.Raise();
    // Nothing has waited for the server between the click and this check: a post with 5 likes
    // reads 6 here, and 5 again once the failure has been told.
    EXPECT_EQ(post->GetPost()->GetLikeCount(), likes + 1);
    if (reloads) Scenes::Find<CollectorTimelinePostsController>()->Initialize({});
    EXPECT_TRUE(Sees("Your like didn't get through. Try again in a moment."));
    Tap("OK");
    // A like that failed is not sent again by itself.
    EXPECT_EQ(requests.Take("collector_timelines/like").size(), 1u);
    EXPECT_EQ(find()->GetPost()->GetLikeCount(), likes);
  }
}

TEST_F(CollectorTimelineTest, PostsLeadToTheirListsLikersAndTrades) {
  OpenTimeline();
  const std::tuple<TimelinePostInfoType, const char*, const char*> ways[] = {
      {TimelinePostInfoType::Curated, "Kind", "CuratedCollection"},
      {TimelinePostInfoType::WishList, "Kind", "TradeWishList"},
      {TimelinePostInfoType::Regular, "Head/Trade", "TradeDetail"},
      {TimelinePostInfoType::Regular, "Footer/Like/Who", "ProfileFollowing"}};
  for (const auto& [type, part, scene] : ways) {
    // The init-capture gives the lambda its own copy, as C++17 does not let it capture a
    // structured binding by name. The search goes on from where the round before left the list, so
    // the order of the rows matters: a fitting post has to be in sight or further down.
    const View post = Find([type = type](const ITimelinePostInfo& info) {
      return info.GetType() == type && !IsMine(info) && info.GetLikeCount() > 0;
    });
    const double place = List()->Content->GetPosition().Y;
    TapPart(post, part);
    EXPECT_EQ(CurrentScene(), scene);
    PressBack();
    Settle();
    EXPECT_EQ(List()->Content->GetPosition().Y, place);
  }
}

TEST_F(CollectorTimelineTest, WhatIsReportedMutedOrDeletedGoes) {
  OpenTimeline();
  const auto others = [](const ITimelinePostInfo& info) { return !IsMine(info); };
  const std::string reported = Find(others)->GetPost()->GetId();
  TapPart(Find(others), "Head/Menu");
  Choose({"Report", "OK"});
  // The first post by somebody else that is left. Were the reported one still listed, Find would
  // come upon it again.
  const Post next = Find(others)->GetPost();
  EXPECT_NE(next->GetId(), reported);
  TapPart(Find(others), "Head/Menu");
  Choose({"Mute", "Yes"});
  // Muting works on the author, so the next post by somebody else must come from another profile,
  // not just be another post.
  EXPECT_NE(Find(others)->GetPost()->GetProfileId(), next->GetProfileId());

  TapPart(Find(IsMine), "Head/Menu");
  EXPECT_TRUE(Shows("Delete") && !Shows("Report") && !Shows("Mute"));
  PressBack();
  Choose({"My posts"});
  const std::string mine = Views().front()->GetPost()->GetId();
  TapPart(Views().front(), "Head/Menu");
  Choose({"Delete", "Yes"});
  EXPECT_NE(Views().front()->GetPost()->GetId(), mine);
}

TEST_F(CollectorTimelineTest, APostIsWrittenWithWhatIsPickedAndEndsOnOnesOwnTab) {
  AuthorizationManager::Instance()->SetHasWarnedCommentRules(false);
  OpenTimeline();
  Choose({"New post", "A post of your own", "Agree"});
  const Ref<PostEntryPopup> entry = Scenes::Find<PostEntryPopup>();
  // The picker is looked up before Add items has shown it, so inactive objects have to be
  // included.
  const auto picker = Scenes::Find<CollectorTimelinePostEditorController>()
                          ->GetObject()
                          ->GetBelow<ItemsSelectionPopupController>(Inactive::Too);
  const auto pick = [&](int index) {
    Tap(picker->GetObject()->GetAllBelow<CollectibleController>()[size_t(index)]->GetObject());
    Settle();
  };
  Choose({"Add items"});
  pick(0);
  pick(1);
  EXPECT_EQ(entry->GetData().size(), 2u);
  EXPECT_TRUE(Shows("Chosen: 2/20"));
  Choose({"Take these"});
  Choose({"Add items"});
  pick(2);
  // A pick reaches the entry at once. Leaving with Back undoes what was picked since the picker
  // was opened, from 3 to 2, while the two confirmed with Take these stay.
  EXPECT_EQ(entry->GetData().size(), 3u);
  PressBack();
  Settle();
  EXPECT_EQ(entry->GetData().size(), 2u);
  Tap(entry->GetObject()->Named("Remove"));
  Settle();
  EXPECT_EQ(entry->GetData().size(), 1u);

  const Ref<TextInput> field = entry->GetObject()->GetBelow<TextInput>();
  const std::string word = CensorshipManager::GetBadWords().front();
  // The bad word is split after its first letter by an empty pair of tags and must be recognised
  // all the same, since a reader would see it whole. The tag in the first message is expected
  // escaped, as plain text.
  const std::pair<std::string, std::string> refused[] = {
      {"<size=90>Look", "A post can't contain " + EscapeMarkup("'<size='")},
      {"Look, " + word.substr(0, 1) + "<b></b>" + word.substr(1), "Not allowed here: '" + word + "'"}};
  for (const auto& [text, says] : refused) {
    field->SetText(text);
    Choose({"Post"});
    EXPECT_TRUE(Shows(says)) << text;
    Choose({"OK"});
  }
  field->SetText(" My latest card ");
  AllowErrors();
  Fault("social://collector_timelines", "code 13302");
  Choose({"Post", "OK"});
  // A refusal by the server leaves the text as it was typed, outer spaces included. They are
  // missing only from the post that is stored in the end.
  EXPECT_EQ(field->GetText(), " My latest card ");
  Choose({"Post"});
  EXPECT_EQ(CurrentScene(), "CollectorTimelinePosts");
  EXPECT_TRUE(IsMine(*Views().front()->GetPost()));
  EXPECT_EQ(Stored().front()->GetText(), "My latest card");
  EXPECT_EQ(Stored().front()->GetItems().size(), 1u);
}

TEST_F(CollectorTimelineTest, WhatWentThroughUnheardIsDoneOnce) {
  AllowErrors();
  OpenTimeline();
  const std::string before = Stored().front()->GetId();
  Fault("social://collector_timelines", "answer lost");
  Choose({"New post", "Wish list", "Post"});
  // The post that was the latest is now second, so exactly one was added although its answer got
  // lost.
  EXPECT_EQ(Stored().at(1)->GetId(), before);
  const std::string mine = Views().front()->GetPost()->GetId();
  TapPart(Views().front(), "Head/Menu");
  Fault("social://collector_timelines", "answer lost");
  Choose({"Delete", "Yes"});
  EXPECT_NE(Views().front()->GetPost()->GetId(), mine) << DescribeScreen();
  // Asked by id and without a profile, so an empty page means that the post is gone from the
  // server and not just from the list.
  EXPECT_TRUE(
      Await(CollectorTimelineService::Instance()->GetPostsInfo(1, 1, {}, {}, {}, {{"id", Json(mine)}}))
          .Value.Items.empty());
}

TEST_F(CollectorTimelineTest, ACollectionIsPostedWithTwentyCardsAndItsTotal) {
  OpenTimeline();
  Choose({"New post", "Showcase", "My favourites", "Post"});
  EXPECT_EQ(CurrentScene(), "CollectorTimelinePosts");
  const Post post = Stored().front();
  EXPECT_EQ(post->GetType(), TimelinePostInfoType::Curated);
  EXPECT_EQ(post->GetCuratedCollectionId(), "collection-1");
  // The post carries 20 of the collection's cards and, beside them, the full number of 32.
  EXPECT_EQ(post->GetItems().size(), 20u);
  EXPECT_EQ(post->GetTotalNumber(), 32);
}

TEST_F(CollectorTimelineTest, WhoGivesUpAPostIsBackInTheTimelineWhateverItsKind) {
  OpenTimeline();
  for (const auto& kind : {std::vector{"Wish list"}, std::vector{"Showcase", "My favourites"}}) {
    Choose({"New post"});
    for (const char* choice : kind) Choose({choice});
    Choose({"Cancel"});
    EXPECT_EQ(CurrentScene(), "CollectorTimelinePosts") << kind.front();
  }
  // Back from the choice of a showcase goes up a single step, to the kinds of post, where Cancel
  // above left for the timeline.
  Choose({"New post", "Showcase"});
  PressBack();
  Settle();
  EXPECT_TRUE(Shows("A post of your own")) << "another kind may be chosen";
}

TEST_F(CollectorTimelineTest, AnEmptyListIsNotPosted) {
  // SetUp has signed in the usual user already, so the app is started afresh for the newcomer and
  // the rules are agreed to once more.
  Restart();
  StartSignedIn("new");
  AuthorizationManager::Instance()->SetHasWarnedCommentRules(true);
  Open(Screens::GetCollectorTimelinePostCreationScreen({.PostType = TimelinePostInfoType::TradeList}));
  // The log begins once the screen is open. That it stays empty of posts shows that the empty list
  // was refused before anything was sent.
  RequestLog requests(GetSandbox());
  // Newcomers are still being welcomed, by one popup after another.
  Scenes::Find<PostEntryPopup>()->GetObject()->Named("Submit")->Get<Button>()->Clicked.Raise();
  Settle();
  EXPECT_TRUE(Shows("Your trade list is empty. Add cards to it, then post it."));
  EXPECT_TRUE(requests.Take("collector_timelines").empty());
}

TEST_F(CollectorTimelineTest, ACardBringsItselfAndWithoutAPickerOthersComeFromTheSelectionScreen) {
  const auto cards =
      Await(CollectibleManager::Instance()->GetCollectiblesByIdAndProfileAsync({"card-1", "card-2"}, {}));
  Open(Screens::GetCollectorTimelinePostCreationScreen({.Collectibles = CardCounts::Of({cards->at(0)})}));
  const Ref<SceneObject> editor = Scenes::Find<CollectorTimelinePostEditorController>()->GetObject();
  // Without a picker of its own the editor has to open the selection screen. The step lets the
  // destruction take effect before Add items is tapped.
  editor->GetBelow<ItemsSelectionPopupController>(Inactive::Too)->GetObject()->Destroy();
  Step();
  EXPECT_TRUE(Shows("Chosen: 1/20"));
  Choose({"Add items"});
  ASSERT_EQ(CurrentScene(), "CollectiblesSelection");
  const auto picker = Scenes::Find<CollectiblesSelectionController>();
  CollectiblesSelectionController::ItemCounts chosen;
  // Both cards are handed over, though card-1 is in the post already. The count must go from 1 to
  // 2 and not to 3, so no card is counted twice.
  for (const auto& card : *cards) chosen[card] = 1;
  picker->SetSelectedItems(chosen);
  picker->AcceptSelection();
  Settle();
  EXPECT_EQ(CurrentScene(), "CollectorTimelinePostCreation");
  EXPECT_TRUE(Shows("Chosen: 2/20"));
  PressBack();
  Settle();
  EXPECT_NE(CurrentScene(), "CollectorTimelinePostCreation");
}
}  // namespace
}  // namespace Corvid
