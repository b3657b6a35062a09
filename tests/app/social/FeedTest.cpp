// Comment feeds as a collector meets them: a thread and the inbox, writing, liking, flagging and searching.
#include <gmock/gmock.h>

#include "app/account/AuthorizationManager.h"
#include "app/core/config/SceneNames.h"
#include "app/core/time/DateTimeUtility.h"
#include "app/home/ActivityManager.h"
#include "app/net/OldAnswers.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/shelf/comments/CommentEntryView.h"
#include "app/social/feed/FeedService.h"
#include "app/social/feed/list/FeedList.h"
#include "app/social/feed/screens/RegularFeedController.h"
#include "app/social/feed/screens/ThreadsController.h"
#include "app/social/feed/screens/ThreadsInboxController.h"
#include "app/ui/lists/scroll/RecycleScrollView.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/base/Time.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Picture.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/TextInput.h"
#include "tests/app/AppTest.h"
#include "tests/app/RequestLog.h"

namespace Corvid {
namespace {
// Works comment feeds through the screen against a sandbox server: a test opens the inbox or
// places a feed on a page, taps and types, then reads back what the list's cells show. A fault is
// set before the request it is to spoil, and the errors that follow from it are allowed
// beforehand. Since comments are read from visible cells alone, a long thread has to be scrolled
// to be seen whole.
class FeedTest : public AppTest {
 protected:
  static void OpenInbox() { Open(LayoutDefinitions::GetMailScreen(0)); }
  // Places a feed as the screens of articles, contests and campaigns do.
  static Ref<RegularFeedController> OpenFeed(const std::string& kind) {
    const Ref<SceneObject> page = SceneObject::Make("Page");
    // The high order puts the page in front of the app's own screens, and the picture takes the
    // touches that would otherwise reach them.
    page->Add<Canvas>()->SetOrder(1000);
    page->Add<Picture>()->TakesTouches = true;
    const auto feed = Clone(Content::Template("../tests/app/social/Feeds")->Child(kind), page)
                          ->Get<RegularFeedController>();
    // The feed has to know its source before it is asked to load. Any kind but "Article" gets the
    // contest.
    feed->InitializeWithSourceId(kind == "Article" ? "article-1" : "contest-1");
    feed->RequestFeed();
    Settle();
    return feed;
  }
  // Climbs from the screen's controller to its canvas and searches down from there. This keeps the
  // lists of other open screens out, as when a thread lies over the inbox.
  template <class Screen>
  static Ref<RecycleScrollView> ListOf() {
    return Scenes::Find<Screen>()
        ->GetObject()
        ->template GetAbove<Canvas>()
        ->GetObject()
        ->template GetBelow<RecycleScrollView>();
  }
  static std::vector<std::string> ReadComments(const Ref<RecycleScrollView>& list) {
    std::vector<std::string> comments;
    for (const auto& cell : list->GetVisibleCells())
      comments.push_back(cell->GetObject()->Child("Post/Comment/Lines/Text/Label")->Get<Text>()->GetText());
    return comments;
  }
  // A count that doesn't come is given as -1, which can't be mistaken for a real one.
  static int CountNews() {
    return Await(ActivityManager::Instance()->GetRoosterCount(ActivityType::Threads)).value_or(-1);
  }
};

TEST_F(FeedTest, AThreadOf320RepliesShowsEachOnceInOrder) {
  StartSignedIn();
  OpenInbox();
  Tap("Let's count to a thousand, one number each.");
  Settle();
  const Ref<RecycleScrollView> thread = ListOf<ThreadsController>();
  // Keeps the texts met at each index over the whole scroll. A cell that shows a wrong number even
  // for one step leaves a second text in its set, and the check for exactly one element fails.
  std::map<int, std::set<std::string>> seen;
  const auto reachesEnd = [&] {
    // The first visible index belongs to the first comment read, and the ones after it count up
    // from there. Index 0 is the comment that opens the thread, so reply 320 has index 320 and
    // there are 321 entries in all.
    int index = thread->GetVisibleItemIndices()->First;
    for (const std::string& comment : ReadComments(thread)) seen[index++].insert(comment);
    return seen.contains(320);
  };
  // The limit of 1000 steps ends the loop if the last reply never comes, and the size check below
  // then fails.
  for (int i = 0; i < 1000 && !reachesEnd(); ++i) {
    thread->Content->SetPosition(thread->Content->GetPosition() + Vector2{0, 200});
    Step();
  }
  ASSERT_EQ(seen.size(), 321u);
  for (int reply = 1; reply <= 320; ++reply)
    EXPECT_THAT(seen[reply], testing::ElementsAre(std::to_string(reply)));

  Settle();
  // Kept to show later that loading a new reply doesn't throw the list back towards its beginning.
  const double place = thread->Content->GetPosition().Y;
  const std::string root = thread->GetObject()->GetAbove<FeedList>()->GetRootComment()->GetPrimaryId();
  // The reply reaches the server but its answer does not come back. The call must still report
  // success, and the open list learns of the reply when it is pulled.
  Fault("feed://feed_posts/reply", "answer lost");
  AllowErrors("Failed to post comment!");
  EXPECT_TRUE(Await(FeedService::Instance()->ReplyToCommentAsync(root, "321"))) << "it is there all the same";
  Pointer::Drag({270, 300}, {270, 900}, 0.3, 0.2);
  Settle();
  EXPECT_EQ(ReadComments(thread).back(), "321") << "a pull at the end brings what was written meanwhile";
  EXPECT_GE(thread->Content->GetPosition().Y, place);
}

TEST_F(FeedTest, AnAvatarLeadsToItsCollector) {
  StartSignedIn();
  OpenInbox();
  Tap("Let's count to a thousand, one number each.");
  Settle();
  Tap("@Avatar/Author");
  EXPECT_TRUE(Reach([] {
    return NavigationManager::Instance()->GetMostRecentlyViewedSceneName() ==
           SceneNames::GetAppSceneName("ProfileDetail");
  }));
}

TEST_F(FeedTest, WhatTheServerRefusesIsNotLost) {
  StartSignedIn();
  const Ref<RecycleScrollView> list = OpenFeed("Contest")->GetObject()->GetBelow<RecycleScrollView>();
  // The first tap brings up the rules for comments, so it takes a second one after "Agree" to open
  // the entry.
  Tap("Add a comment");
  Tap("Agree");
  Tap("Add a comment");
  Type("Off we go");
  // This code is told to the user as having commented too soon. What was typed must outlast both
  // the refusal and its "OK", and the next "Post" goes through.
  Fault("feed://feed_posts/post", "code 14001");
  AllowErrors("Failed to post comment!");
  Tap("Post");
  EXPECT_TRUE(Sees("You have just commented. Wait a moment, then post this one."));
  Tap("OK");
  Tap("Add a comment");
  EXPECT_TRUE(Sees("Off we go"));
  Tap("Post");
  Settle();
  EXPECT_EQ(ReadComments(list)[0], "Off we go");

  Tap("@Reply");
  EXPECT_TRUE(Reach([] {
    // The popup may not have its input yet while it opens, so a missing one means to keep waiting.
    const Ref<TextInput> entry = PopupManager::Instance()->GetObject()->GetBelow<TextInput>();
    return entry && entry->GetText().starts_with('@');
  }));
}

TEST_F(FeedTest, AClockThatIsPutBackLocksNoComments) {
  StartSignedIn();
  // Marks the rules as shown already, so that the first tap on "Add a comment" opens the entry at
  // once.
  AuthorizationManager::Instance()->SetHasWarnedCommentRules(true);
  const Ref<RecycleScrollView> list = OpenFeed("Contest")->GetObject()->GetBelow<RecycleScrollView>();
  for (const char* comment : {"Off we go", "Still going"}) {
    Choose({"Add a comment"});
    Type(comment);
    Choose({"Post"});
    EXPECT_THAT(ReadComments(list), testing::Contains(comment));
    // After this the last comment seems to lie five minutes ahead. A wait reckoned from its time
    // alone would hold back the second comment.
    SetUtcNow(UtcNow() - TimeSpan::FromMinutes(5));
  }
}

TEST_F(FeedTest, WhatWentThroughUnheardIsDoneOnce) {
  StartSignedIn();
  AuthorizationManager::Instance()->SetHasWarnedCommentRules(true);
  AllowErrors("Failed to ");
  const Ref<RecycleScrollView> list = OpenFeed("Contest")->GetObject()->GetBelow<RecycleScrollView>();
  Choose({"Add a comment"});
  Type("Off we go");
  Fault("feed://feed_posts/post", "answer lost");
  Choose({"Post"});
  // None would mean that the lost answer was taken for a failure, and two that the comment was
  // sent again.
  EXPECT_THAT(ReadComments(list), testing::Contains("Off we go").Times(1));
  // With the answer to the deletion lost and the lookup lost too, the app can't tell what happened
  // and has to say so.
  Fault("feed://feed_posts/delete", "answer lost");
  Fault("feed://feed_posts/show_thread", "answer lost");  // by which it is looked for
  Choose({"@Delete", "OK"});
  EXPECT_TRUE(Shows("No answer")) << DescribeScreen();
  // The first attempt did delete the comment on the server, so this one finds it gone and must
  // still report success.
  Choose({"OK", "@Delete", "OK"});
  EXPECT_TRUE(Shows("Comment deleted")) << DescribeScreen();
  Choose({"OK"});
  EXPECT_THAT(ReadComments(list), testing::Not(testing::Contains("Off we go")));
}

TEST_F(FeedTest, TheInboxLeadsToThreadsAndKeepsUpWithThem) {
  StartSignedIn();
  const int news = CountNews();
  OpenInbox();
  // The thread can't be loaded, but its first comment is shown all the same, alone, until "Try
  // again" brings the replies.
  Fault("feed://feed_posts/show_thread", "status 500");
  AllowErrors("Failed to show thread!");
  AllowErrors("Null result received");
  Tap("Two tiers done, three to go.");
  Settle();
  EXPECT_THAT(ReadComments(ListOf<ThreadsController>()),
              testing::ElementsAre("Two tiers done, three to go."));
  Tap("Try again");
  Settle();
  EXPECT_GT(ReadComments(ListOf<ThreadsController>()).size(), 1u);
  // The failed opening and the repeated one together take one off the news, not two.
  EXPECT_EQ(CountNews(), news - 1);

  // The thread is the user's own.
  const Ref<RecycleScrollView> inbox = ListOf<ThreadsInboxController>();
  const size_t threads = ReadComments(inbox).size();
  Tap("@Delete");
  // The first "OK" confirms the deletion, the second closes the notice that it is done.
  Tap("OK");
  Tap("OK");
  Settle();
  EXPECT_TRUE(Sees("Will the new set get a second wave?"));
  EXPECT_FALSE(FindText("Two tiers done, three to go."));
  // Not strictly fewer, because these are the visible cells and another thread may move up into
  // the free place.
  EXPECT_LE(ReadComments(inbox).size(), threads);

  Tap("Which parallel do you like best?");
  Settle();
  EXPECT_FALSE(FindText("Reply") || FindText("Add a comment")) << "its article takes no comments any more";
  PressBack();
  Settle();
  Tap("Opening night");
  EXPECT_TRUE(Sees("This campaign is over."));
}

TEST_F(FeedTest, OfSeveralTapsOnAHeartTheLastCountsAndARefusalIsTakenBack) {
  StartSignedIn();
  const Ref<RegularFeedController> feed = OpenFeed("Contest");
  const Ref<Text> count = feed->GetObject()
                              ->GetBelow<PostView>()
                              ->GetObject()
                              ->Child("Comment/Lines/Actions/Like/Label")
                              ->Get<Text>();
  const std::string before = count->GetText();
  const Ref<Button> heart = count->GetObject()->GetParent()->Get<Button>();
  RequestLog log(GetSandbox());
  // The count rises at once in both rounds, before the server has answered. From 5 it shows 6,
  // then falls back to 5 when the like is refused and stays at 6 when it is accepted.
  for (const bool fails : {true, false}) {
    if (fails) Fault("feed://feed_posts/like", "status 500");
    AllowErrors("Failed to like post!");
    heart->Clicked.Raise();
    EXPECT_EQ(count->GetText(), std::to_string(std::stoi(before) + 1));
    Settle();
    EXPECT_EQ(log.Take("feed_posts/like").size(), 1u);
    EXPECT_EQ(count->GetText(), std::to_string(std::stoi(before) + !fails));
    if (fails) Tap("OK");
  }
  // The heart is liked by now, so the two taps take the like away and give it again. The last
  // request has to say true, and the count ends where it was.
  for (int tap = 0; tap < 2; ++tap) heart->Clicked.Raise();
  Settle();
  EXPECT_EQ(log.Take("feed_posts/like").back().at("like"), true);
  EXPECT_EQ(count->GetText(), std::to_string(std::stoi(before) + 1));
}

TEST_F(FeedTest, ASearchLooksThroughWhatHasComeAndGivesTheListBack) {
  StartSignedIn();
  const Ref<RegularFeedController> feed = OpenFeed("Article");
  const Ref<RecycleScrollView> list = feed->GetObject()->GetBelow<RecycleScrollView>();
  const std::vector<std::string> all = ReadComments(list);
  RequestLog log(GetSandbox());
  Tap("@Find/Search");
  // The capitals differ from the comment's on purpose: the search must find it regardless of case.
  Type("COUNT to a");
  Settle();
  EXPECT_THAT(ReadComments(list), testing::ElementsAre("Let's count to a thousand, one number each."));
  // The search goes through the comments already loaded and asks the server for nothing.
  EXPECT_TRUE(log.Take("feed_posts/find_feed").empty());
  // The refresh is still under way when old answers begin to count, so the feed has to ask again
  // by itself. The requests made up to the end of the refresh are taken out of the log first, so
  // that whatever is found after the wait was sent during it.
  const Task<> refreshing = feed->GetObject()->GetBelow<FeedList>()->RefreshFeedAsync();
  OldAnswers::Count();
  Await(refreshing);
  log.Take("feed_posts/find_feed");
  Pass(4);
  EXPECT_FALSE(log.Take("feed_posts/find_feed").empty()) << "what came was old";
  Type("x");
  EXPECT_TRUE(Sees("Nothing found"));
  Tap("@Search/Clear");
  Settle();
  EXPECT_EQ(ReadComments(list), all);
  EXPECT_TRUE(log.Take("feed_posts/find_feed").empty());

  // A load that failed must not pass for an empty feed: it offers another try instead of saying
  // that there are no comments.
  Fault("feed://feed_posts/find_feed", "status 500");
  AllowErrors("Null result received");
  feed->InitializeWithSourceId("article-2");
  feed->RequestFeed();
  Settle();
  EXPECT_FALSE(FindText("No comments yet"));
  Tap("Try again");
  Settle();
  // The list must now hold the second article's comments and not those left from the first.
  EXPECT_NE(ReadComments(list), all);
}

TEST_F(FeedTest, AnEntryPanelCountsDownUntilTheUserMayPost) {
  const Ref<SceneObject> screen = SceneObject::Make("Screen");
  screen->Add<Canvas>();
  const Ref<CommentEntryView> entry = Clone(Content::Template("feed/Entry"), screen)->Get<CommentEntryView>();
  int submitted = 0;
  entry->SubmitFeedButtonClicked.Add(entry, [&] { ++submitted; });
  entry->SetCommentText("Hello");
  // The half second gives the countdown room. With 90.5 seconds left it reads 1:30, and still does
  // if a few tenths pass before the check.
  entry->SetNextAvailableSubmitDate(DateTimeUtility::UtcNow() + TimeSpan::FromSeconds(90.5));
  EXPECT_TRUE(Sees("1:30"));
  // This tap falls within the wait and must not submit. The empty date then ends the wait, so the
  // single submission counted comes from "Post".
  Tap("@Submit");
  entry->SetNextAvailableSubmitDate({});
  Tap("Post");
  EXPECT_EQ(submitted, 1);
  Tap("Cancel");
  EXPECT_EQ(entry->GetCommentText(), "");
}
}  // namespace
}  // namespace Corvid
