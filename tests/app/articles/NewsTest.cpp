// The news as a reader meets them: the list, an article with all its widgets, likes and comments.
#include <gmock/gmock.h>

#include "app/articles/ArticleManager.h"
#include "app/articles/detail/ArticleDeepLinkTextLookup.h"
#include "app/articles/detail/ArticleDetailController.h"
#include "app/articles/list/ArticleFilterType.h"
#include "app/articles/list/ArticleListController.h"
#include "app/articles/widgets/WidgetFactory.h"
#include "app/collectibles/media/VideoPanel.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/ProfileModel.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/lists/PagedList.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/controls/ScrollArea.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
// Opens the list of news or a single article in the running app, then taps, searches and scrolls
// as a reader would and checks what the screen shows. The helpers reach the live list and the
// video panels by way of their controllers, so the screen in question has to be open before they
// are used. Fetch gets an article from the manager without a screen, both to open it and to check
// its state afterwards. The link texts are checked without starting the app.
class NewsTest : public AppTest {
 protected:
  static void OpenNews(std::vector<ArticleFilterType> filters = {}) {
    Open(LayoutDefinitions::GetArticlesScreen(std::move(filters)));
  }
  static Ref<PagedList> News() {
    return Scenes::Find<ArticleListController>()->GetObject()->GetParent()->GetBelow<PagedList>();
  }
  static std::shared_ptr<ArticleModel> Fetch(const std::string& id) {
    return Await(ArticleManager::Instance()->FetchArticlesByIdAsync({id})).value().front();
  }
  static void OpenArticle(const std::string& id, bool withComments = false) {
    Open(LayoutDefinitions::GetArticleDetailScreen(
        ArticleInitializationData{.ArticleModel = Fetch(id), .CommentButtonClicked = withComments}));
  }
  static std::vector<Ref<VideoPanel>> Films() {
    return Scenes::Find<ArticleDetailController>()->GetObject()->GetParent()->GetAllBelow<VideoPanel>();
  }
};

TEST_F(NewsTest, AreSearchedAndLimitedToTheirKinds) {
  StartSignedIn();
  OpenNews();
  EXPECT_TRUE(Sees("All news") && Sees("The new season is here"));
  SortFilterData chosen;
  // Each kind goes in as a filter, but just two of them are ticked, as a reader's choice in the
  // filter panel would be.
  for (const ArticleFilterType type : EnumValues<ArticleFilterType>())
    chosen.AddFilter(int(type), 0, EnumName(type),
                     type == ArticleFilterType::HowToPlay || type == ArticleFilterType::VipInfo);
  News()->Choose(chosen);
  Settle();
  EXPECT_TRUE(FindText("For insiders/How to play"));
  EXPECT_EQ(News()->GetCount(), 5);
  // The capitals are deliberate: the title found has "lineup" in small letters, so the search must
  // not mind the case.
  News()->SetSearch("LINEUP");
  Settle();
  EXPECT_TRUE(FindText("Your first lineup, step by step"));
  EXPECT_EQ(News()->GetCount(), 1);

  OpenNews(std::vector{ArticleFilterType::HowToPlay});
  EXPECT_TRUE(Sees("How to play") && Sees("How parallels work"));
}

TEST_F(NewsTest, ARewardIsHadOnceAndTheListKnowsIt) {
  StartSignedIn();
  const int coins = ProfileManager::GetCurrent()->GetCoins();
  OpenNews();
  Tap("The new season is here");
  // Set once the article is open, so it is the widget's own request that fails. The claim has to
  // pay its 500 coins all the same.
  Fault("articles://articles/widget_info", "status 500");
  AllowErrors();
  Tap("Claim");
  Tap("Skip");
  EXPECT_TRUE(Sees("Claimed "));
  EXPECT_EQ(ProfileManager::GetCurrent()->GetCoins(), coins + 500);
  EXPECT_FALSE(Fetch("article-1")->HasUnclaimedReward());
}

TEST_F(NewsTest, OfTheFilmsInAnArticleOnePlaysAndOnlyInSight) {
  StartSignedIn();
  OpenArticle("article-3");
  const std::vector<Ref<VideoPanel>> films = Films();
  ASSERT_EQ(films.size(), 2u);
  const auto playing = [&] { return std::pair(films[0]->IsPlaying(), films[1]->IsPlaying()); };
  // Nobody has pressed anything yet. Either film may have begun by itself, so the condition is
  // only that their states differ.
  EXPECT_TRUE(Reach([&] { return films[0]->IsPlaying() != films[1]->IsPlaying(); }));
  films[0]->Play();
  // Starting the second film has to stop the first at once, with no wait before the check.
  films[1]->Play();
  EXPECT_EQ(playing(), std::pair(false, true));

  const Ref<ScrollArea> page = films[0]->GetObject()->GetAbove<ScrollArea>();
  // Pushes the page's content 3000 along, far enough to take both films out of sight.
  page->Content->SetPosition(page->Content->GetPosition() + Vector2{0, 3000});
  EXPECT_TRUE(Reach([&] { return playing() == std::pair(false, false); }));
}

TEST_F(NewsTest, WhatCannotBeReadIsLeftOut) {
  StartSignedIn();
  AllowErrors();
  // An article has to be open for the scene to hold a WidgetFactory.
  OpenArticle("article-2");
  const Ref<WidgetFactory> factory = Scenes::Find<WidgetFactory>();
  const auto make = [&](const char* type, const char* data) {
    const auto record = std::make_shared<WidgetData>();
    record->Type = type;
    // The data must be valid JSON, as the result is dereferenced unchecked. "7" passes here and
    // fails only later, in the widget, because it is not an object.
    record->Data = *ParseJson(data);
    return factory->CreateWidget(record, factory->GetObject(), {});
  };
  EXPECT_TRUE(make("text", R"({ "text": "Words" })"));
  // Types are matched by case: "Text" is unknown although "text" is not.
  EXPECT_FALSE(make("Text", R"({ "text": "Words" })"));
  EXPECT_EQ(CountLogged("Unrecognized Widget Type Text"), 1);
  EXPECT_FALSE(make("text", "7"));
  EXPECT_EQ(CountLogged("COULDN'T PARSE WIDGET JSON!"), 1);
}

TEST_F(NewsTest, CommentsTakeTheArticlesPlaceButNotForGuests) {
  StartSignedIn("guest");
  OpenArticle("article-1", true);
  EXPECT_TRUE(Sees("Comments"));
  EXPECT_FALSE(FindText("Article"));
  // The guest's session has to end before another user can sign in.
  Restart();
  StartSignedIn();
  OpenArticle("article-1", true);
  EXPECT_TRUE(Sees("Article") && Sees("Add a comment"));
  Tap("Article");
  EXPECT_TRUE(Sees("The new season is here"));
  // Leaves the article by a commenter's picture, so that going back shows whether the open
  // comments were remembered.
  Choose({"Comments", "@Avatar"});
  PressBack();
  Settle();
  EXPECT_TRUE(Shows("Add a comment")) << "who comes back finds the comments still open";
  OpenNews();
  Tap("The servers rest on Tuesday night");
  EXPECT_TRUE(Sees("Comments are off"));
}

TEST_F(NewsTest, ALinkWithoutTextNamesWhereItLeads) {
  // The last two rows, an empty link and an unknown one, share the general wording.
  const std::pair<const char*, const char*> cases[] = {{"store:pack-1", "Go to the store"},
                                                       {"Product:1", "Go to the store"},
                                                       {"claim", "Open your mail"},
                                                       {"", "Have a look"},
                                                       {"elsewhere", "Have a look"}};
  for (const auto& [link, text] : cases) EXPECT_EQ(ArticleDeepLinkTextLookup().GetText(link), text) << link;
}
}  // namespace
}  // namespace Corvid
