// The browser within the app, on the sandbox's help pages and on a site of the test's own.
#include <gmock/gmock.h>

#include "app/core/text/TermLookup.h"
#include "app/services/browser/WebBrowserView.h"
#include "app/services/browser/WebViewGUI.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/device/Clipboard.h"
#include "engine/device/Recording.h"
#include "engine/draw/pictures/Bitmap.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/web/WebPage.h"
#include "sandbox/help/HelpPages.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
// Opens pages in the app's own browser and follows their links, history, styles and pictures, with
// answers from the sandbox's help site or from a route that the test sets up itself. Links are
// found by asking the page what lies at a point, and are then tapped there like a user would.
// Addresses that leave the app land in a recording browser, where the tests read them.
class WebBrowserTest : public AppTest {
 protected:
  void StartBrowsing() {
    Start();
    Browser::Use(outside);
  }
  static bool IsOpen() { return Scenes::Find<WebViewGUI>()->IsOpen(); }
  // Tries one column of the screen, 60 units in from the side, every 8 pixels. A link is found
  // only if it crosses this column and is in view now, so finding one also shows where the page is
  // scrolled to.
  static void TapLink(const std::string& link) {
    Settle();
    const double x = 60 * Screen::GetPixelsPerUnit();
    for (double y = 4; y < Screen::GetPixels().Y; y += 8)
      if (Scenes::Find<WebPage>()->LinkAt({x, y}) == link) return Tap(Vector2{x, y});
    ADD_FAILURE() << "no link leads to " << link;
  }

  const std::shared_ptr<RecordingBrowser> outside = std::make_shared<RecordingBrowser>();
};

TEST_F(WebBrowserTest, FollowsLinksAboveAPopupAndTheBackKeyGoesThroughItsHistory) {
  StartBrowsing();
  // The capital scheme and the space put before it at launch are there to be coped with. The space
  // is gone from what is copied, while the capitals stay.
  const std::string terms = "HTTPS://help.corvid.example/en/terms";
  WebBrowserView::LaunchURL(" " + terms);
  // Made after the browser has opened, and still it must lie below it. The end of the test finds
  // it once the browser is closed.
  PopupManager::Instance()->Instantiate("Beneath");
  ASSERT_TRUE(Sees("Terms of use"));
  TapLink("https://help.corvid.example/en/faq");
  ASSERT_TRUE(Sees("Questions and answers"));

  Tap("@Extras");
  Tap("Copy link");
  Tap("In browser");
  // Another page is in view by now, but copying and opening outside both use the address that was
  // launched.
  EXPECT_EQ(Clipboard::GetText(), terms);
  EXPECT_THAT(outside->Opened, testing::ElementsAre(terms));

  PressBack();
  ASSERT_TRUE(Sees("Terms of use"));
  Tap("@Bar/Forward");
  ASSERT_TRUE(Sees("Questions and answers"));
  // Refresh loads the launched address again too and leaves no history, so a single back key
  // afterwards closes the browser.
  Tap("Refresh");
  ASSERT_TRUE(Sees("Terms of use"));
  PressBack();
  Settle();
  EXPECT_FALSE(IsOpen());
  EXPECT_TRUE(FindText("Beneath"));
}

TEST_F(WebBrowserTest, FollowsWhereAPageLeadsAndGoesBackWithinIt) {
  StartBrowsing();
  // The first page only leads on to the second. There the body is hidden until the innermost style
  // sheet shows it, and the two sheets import each other, so links can be found only if both are
  // read and the circle ends. The tall paragraphs keep the two anchors from being in view
  // together.
  const std::map<std::string, std::string> files = {
      {"/", R"(<meta http-equiv=Refresh content="0; URL='terms'">)"},
      {"/terms", R"(<meta name=history><link rel=stylesheet href=a.css><body hidden>
                    <a id=top href="#history">History</a><p style="height: 3000px"></p>
                    <a id=history href="#top">Contents</a><p style="height: 3000px">)"},
      {"/a.css", "@import 'b.css';"},
      {"/b.css", "@import url(a.css); body { display: block }"}};
  std::vector<std::string> asked;
  // The answer's address carries an anchor, so the page opens at its lower part, where the link to
  // the top is the one in view.
  Http::Route("site.example", [&](const Http::Request& request) {
    asked.push_back(Http::ReadAddress(request.Address)->Target);
    return Http::Answer{
        .Status = 200, .Bytes = files.at(asked.back()), .Address = request.Address + "#history"};
  });
  const std::string top = "https://site.example/terms#top", history = "https://site.example/terms#history";
  WebBrowserView::LaunchURL("https://site.example/");
  TapLink(top);
  TapLink(history);
  PressBack();
  TapLink(history);
  PressBack();
  PressBack();
  // Two steps back led to the first position, and this goes forward to the top again. A new link
  // then adds one step, so two back keys return to the first position and the third closes the
  // browser.
  Tap("@Bar/Forward");
  TapLink(history);
  PressBack();
  PressBack();
  EXPECT_TRUE(IsOpen());
  PressBack();
  EXPECT_FALSE(IsOpen());
  // Moving between anchors and through the history asks for nothing again, and the page and each
  // sheet are fetched once.
  EXPECT_THAT(asked, testing::ElementsAre("/", "/terms", "/a.css", "/b.css"));
}

TEST_F(WebBrowserTest, SaysWhatItRefusesOrMissesAndGivesAPageNothing) {
  StartBrowsing();
  // Refused are a scheme without encryption, a path that climbs out of its folder, and a file of
  // the device. A plain name such as the offline page below is opened from the app's content.
  for (const char* refused : {"http://help.corvid.example/en/terms", "../theme.json", "file:///etc/passwd"}) {
    WebBrowserView::LaunchURL(refused);
    EXPECT_TRUE(FindText(TermLookup::Get("Services/PAGE_REFUSED"))) << refused;
  }
  WebBrowserView::LaunchURL("offline.html");
  EXPECT_TRUE(FindText("Without a connection"));
  WebBrowserView::LaunchURL("https://help.corvid.example/nothing");
  EXPECT_TRUE(Sees(TermLookup::Get("Services/PAGE_FAILED")));

  std::vector<std::string> asked;
  Http::Route("site.example", [&](const Http::Request& request) {
    asked.push_back(request.Address + (request.Headers.empty() ? "" : " with headers"));
    return Http::Answer::Of(200, R"(<title>Site</title><p><a href="http://old.example/">an older site</a></p>
                                    <img src="file:///etc/passwd"><img src="../a.png">)");
  });
  WebBrowserView::LaunchURL("https://site.example/b/c d");
  TapLink("http://old.example/");
  // The space in the address is escaped, and the picture's path is resolved against the folder of
  // the page, which leads from /b/ up to /a.png. The picture named by a file address is never
  // asked for, and no request carries headers.
  EXPECT_THAT(asked, testing::ElementsAre("https://site.example/b/c%20d", "https://site.example/a.png"));
  EXPECT_THAT(outside->Opened, testing::ElementsAre("http://old.example/"));
  Tap("@Bar/Close");
  EXPECT_FALSE(IsOpen());
}

TEST_F(WebBrowserTest, NamesTheHostThatAnsweredAndGivesUpPagesWithoutEnd) {
  StartBrowsing();
  std::string page;
  Http::Route("site.example", [&](const Http::Request&) {
    return Http::Answer{.Status = 200, .Bytes = page, .Address = "https://elsewhere.example/"};
  });
  // Builds a page from one piece repeated, opens it and says whether it came up without the
  // failure text.
  const auto open = [&](std::string_view piece, int times) {
    for (page.clear(); times > 0; --times) page += piece;
    WebBrowserView::LaunchURL("https://site.example/");
    Settle();
    return !FindText(TermLookup::Get("Services/PAGE_FAILED"));
  };
  const std::pair<const char*, int> endless[] = {{"<table><tr><td>a ", 40},
                                                 {"<span>", 1'000},
                                                 {"<span>", 300'000},
                                                 {"<meta http-equiv=refresh content='0; url=on'>", 1}};
  for (const auto& [piece, times] : endless) EXPECT_FALSE(open(piece, times)) << piece;
  // These extremes must still open: a selector of 20,000 parts, and then sizes so near to the
  // limit of 32 bits, 2,147,483,647, that adding two of them would pass it.
  EXPECT_TRUE(open("<style>" + ReplaceAll(std::string(20'000, 'p'), "p", "p ") + "{}</style><p>a", 1));
  EXPECT_TRUE(open("<table><tr><td colspan=2000000000>a</table><p style='height: 2000000000px'>", 1));
  // A refresh to an address without encryption isn't followed, and the page itself stays. The host
  // shown is the one that answered, not the one that was asked.
  EXPECT_TRUE(open("<meta http-equiv=refresh content='0; url=http://open.example/'><p>a", 1));
  EXPECT_TRUE(FindText("elsewhere.example"));
  // The bytes aren't valid UTF-8 and no encoding is named, so they have to be read as Latin-1. The
  // literal is split because the b and e after \xDC would otherwise be taken as part of the
  // escape.
  EXPECT_TRUE(
      open("<title>\xDC"
           "ber M\xFCnzen</title><p>a",
           1));
  EXPECT_TRUE(FindText("Über Münzen"));
}

TEST_F(WebBrowserTest, APictureFindsTheRoomThatADamagedOneClaimed) {
  StartBrowsing();
  SavePng({1200, 1200, std::vector<std::uint8_t>(4 * 1200 * 1200, 99)}, data.Path / "sound.png");
  const std::string sound = Files::Read(data.Path / "sound.png").value();
  // In a PNG, bytes 16 to 23 hold the width and the height. Here both become 0x1324, which is
  // 4900, so these 30 bytes claim 4900 * 4900 * 4 = 96,040,000 bytes of pixels, where the sound
  // picture needs 5,760,000.
  const std::string damaged = std::string(sound.substr(0, 30)).replace(16, 8, "\0\0\x13\x24\0\0\x13\x24", 8);
  Http::Route("site.example", [&](const Http::Request& request) {
    if (request.Address.ends_with("/"))
      return Http::Answer::Of(200, "<img src=a><img src=b><br><a href=c>Below</a>");
    return Http::Answer::Of(200, request.Address.ends_with("a") ? damaged : sound);
  });
  WebBrowserView::LaunchURL("https://site.example/");
  // Searches from the largest y down to 0 and returns 0 or less if the link isn't there.
  const auto findLink = [] {
    double y = Screen::GetPixels().Y;
    while (y > 0 && Scenes::Find<WebPage>()->LinkAt({60 * Screen::GetPixelsPerUnit(), y}).empty()) y -= 8;
    return y;
  };
  ASSERT_TRUE(Reach([&] { return findLink() > 0; }));
  // The starting height is taken once, when the lambda is made. The y of the link has to fall by
  // more than 100 pixels as the sound picture pushes it down.
  EXPECT_TRUE(Reach([&, before = findLink()] { return findLink() < before - 100; }))
      << "a picture stands above it";
}

TEST_F(WebBrowserTest, EveryAddressOfTheHelpSiteInTheContentHasItsPage) {
  static constexpr std::string_view SITE = "https://help.corvid.example/";
  for (const char* folder : {"texts", "settings", "pages"})
    for (const Files::Entry& file : Files::List(Files::GetContentFolder() / folder)) {
      const std::string text = Files::Read(Files::GetContentFolder() / folder / file.Name).value();
      // Steps through each mention of the site and takes what follows up to a quote, a space or a
      // line end, such as en/faq. At the end of a text the length is larger than what is left,
      // which substr cuts to fit.
      for (size_t at = text.find(SITE); at != text.npos; at = text.find(SITE, at)) {
        at += SITE.size();
        const std::string path = text.substr(at, text.find_first_of("\" \n", at) - at);
        EXPECT_TRUE(Sandbox::FindHelpFile(path)) << path << " in " << file.Name;
      }
    }
}
}  // namespace
}  // namespace Corvid
