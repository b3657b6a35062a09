// Pictures: through memory and disk, so many at a time, and given back by themselves.
#include "app/net/pictures/DiskCacheManager.h"
#include "app/net/pictures/MemoryCacheManager.h"
#include "app/net/pictures/TextureFetchAsync.h"
#include "app/net/pictures/TextureManager.h"
#include "app/ui/widgets/pictures/ImageView.h"
#include "engine/device/Files.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/scene/Content.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Picture.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
// Loads pictures from a pretend host through the memory and disk caches and into views. Serve
// routes the host to a handler that counts downloads and answers with a freshly drawn PNG, or with
// the failure listed for that width. The width thus tells which picture has arrived, and the
// counter whether the network was needed for it. Ask hands out the running task, for tests that
// care about timing, while Fetch waits for the texture. After a Restart the route is set anew by
// calling Serve again.
class PicturesTest : public AppTest {
 protected:
  PicturesTest() { Serve(); }

  // A picture's address tells its width: "/5/a.png" is five pixels wide.
  static int WidthOf(const Http::Request& request) {
    // For "/5/a.png" the cut leaves "5/a.png", and stoi stops at the slash with 5.
    return std::stoi(Http::ReadAddress(request.Address)->Target.substr(1));
  }
  Http::Answer Draw(int width) const {
    // One row with four bytes to the pixel, so a width of 5 needs 20 bytes.
    SavePng({width, 1, std::vector<std::uint8_t>(width * 4, 255)}, data.Path / "served.png");
    return Http::Answer::Of(200, *Files::Read("served.png"));
  }
  void Serve() {
    Http::Route("pictures.example", [this](const Http::Request& request) {
      ++downloads;
      const auto failure = failures.find(WidthOf(request));
      return failure == failures.end() ? Draw(WidthOf(request)) : failure->second;
    });
  }
  static std::string Address(int width) {
    return "https://pictures.example/" + std::to_string(width) + "/a.png";
  }
  static Task<FetchedTexture> Ask(int width, std::stop_token token = {}) {
    return TextureManager::Create()->FetchTextureAsync(Address(width), std::move(token));
  }
  static TextureHandle Fetch(int width) { return Await(Ask(width)).Texture; }
  static Ref<MemoryCacheManager> Memory() { return MemoryCacheManager::Create(); }
  static auto Disk() { return DiskCacheManager::Create()->GetTextureDiskCache(); }

  int downloads = 0;
  std::map<int, Http::Answer> failures;  // by the picture's width
};

TEST_F(PicturesTest, ComeFromMemoryThenDiskAndAnewWhenTheFileIsDamaged) {
  EXPECT_EQ(Fetch(3)->GetWidth(), 3);
  EXPECT_EQ(Fetch(4)->GetWidth(), 4);  // the same file name
  EXPECT_TRUE(Ask(3).IsDone());
  // The file is written in the background. Damaging it before it is there would let the late write
  // repair it.
  ASSERT_TRUE(Reach([] { return Files::Has(Disk()->GetPath(Address(4))); }));
  Files::Write(Disk()->GetPath(Address(4)), "damaged");

  Restart();
  Serve();
  EXPECT_EQ(Fetch(3)->GetWidth(), 3);
  // Still the two from before the restart: picture 3 came from disk. Picture 4 can't be read from
  // its damaged file and costs the third.
  EXPECT_EQ(downloads, 2);
  EXPECT_EQ(Fetch(4)->GetWidth(), 4);
  EXPECT_EQ(downloads, 3);
  EXPECT_TRUE(Reach([] { return Files::Has(Disk()->GetPath(Address(4))); }));
}

TEST_F(PicturesTest, OnlySoManyRunAndTheCancelledPassOnTheirTurn) {
  std::stop_source scrolledPast;
  const auto first = Ask(1), second = Ask(2);
  // All of these wait ahead of the last one, and one stop source cancels them together.
  for (int i = 0; i < 5000; ++i) Forget(Ask(3, scrolledPast.get_token()));
  const auto last = Ask(4);
  scrolledPast.request_stop();
  EXPECT_TRUE(Await(last).Texture);
  // The three are the first, the second and the last; none of the 5000 reached the host.
  EXPECT_EQ(downloads, 3);
}

// Something of the answer comes every second.
static Task<Http::Answer> Trickle(Http::Request request, Http::Answer answer, int seconds) {
  // Each round renews the time at which the request was last heard of, which sets a slow answer
  // apart from a silent one. With 0 seconds the answer comes at once.
  for (; seconds > 0; --seconds) {
    *request.Heard = RealTime();
    co_await Delay(1, Clock::Real);
  }
  co_return answer;
}

TEST_F(PicturesTest, TheSilentMakeRoomForOthersAndTheSlowAreWaitedFor) {
  static constexpr int SLOW = 1, SILENT = 2, QUICK = 3;
  // Nobody completes this, so a request given its answer stays open until the app gives it up.
  const Completion<Http::Answer> never(nullptr);
  Http::Route("pictures.example", [&](const Http::Request& request) {
    const int width = WidthOf(request);
    return width == SILENT ? never.Answer() : Trickle(request, Draw(width), width == SLOW ? 60 : 0);
  });
  const auto slow = Ask(SLOW);
  std::vector<Task<FetchedTexture>> silent;
  // Six silent ones are asked for before the quick one, so it gets its turn only as they are
  // dropped.
  for (int i = 0; i < 6; ++i) silent.push_back(Ask(SILENT));
  const auto quick = Ask(QUICK);
  Pass(17);
  EXPECT_LE(Http::CountOpen(), 4) << "only so many silent ones go on";
  Pass(3);
  EXPECT_TRUE(quick.IsDone() && Await(quick).Texture);
  EXPECT_FALSE(slow.IsDone());
  // That makes 65 seconds, enough for the 60 of the slow one, which was never cut off for its
  // length.
  Pass(45);
  EXPECT_TRUE(slow.IsDone() && Await(slow).Texture);
  // Giving up on a silent one leaves MayCome set: the picture may still be had later.
  for (const auto& each : silent) EXPECT_TRUE(each.IsDone() && Await(each).MayCome);
  EXPECT_EQ(Http::CountOpen(), 0);
}

TEST_F(PicturesTest, WhatFailedComesByItselfWhereItIsStillWanted) {
  static constexpr int FAILED = 1, REPLACED = 2, HIDDEN = 3, LACKING = 4, REPLACEMENT = 5;
  failures = {{FAILED, Http::Answer::Failed(Http::Result::NoConnection, "away")},
              {REPLACED, Http::Answer::Of(503, "")},
              {HIDDEN, Http::Answer::Of(500, "")},
              {LACKING, Http::Answer::Of(404, "")}};
  std::map<int, Ref<TextureFetchAsync>> views;
  for (const auto& [width, failure] : failures) {
    const Ref<SceneObject> object = SceneObject::Make("View");
    object->Add<Canvas>();
    object->Add<Picture>();
    views[width] = object->Add<TextureFetchAsync>();
    views[width]->Init(Address(width));
    EXPECT_FALSE(Await(views[width]->Fetch()));
  }
  const auto widthShownIn = [&](int view) {
    return views[view]->IsTextureValid() ? views[view]->GetObject()->Get<Picture>()->GetTexture()->GetWidth()
                                         : 0;
  };
  // This view now wants another address, so nothing may be fetched for its former one, although
  // that is mended below.
  views[REPLACED]->Init(Address(REPLACEMENT));
  Await(views[REPLACED]->Fetch());
  const Ref<Canvas> screen = views[HIDDEN]->GetObject()->Get<Canvas>();
  screen->SetEnabled(false);  // as when another covers it
  downloads = 0;
  // The 404 stays in the list; it is never asked for again, as the counts below show.
  for (const int mended : {FAILED, REPLACED, HIDDEN}) failures.erase(mended);

  Pass(10);
  EXPECT_EQ(widthShownIn(FAILED), FAILED);
  EXPECT_EQ(widthShownIn(REPLACED), REPLACEMENT);
  // The one download is for FAILED. REPLACED has its picture already, and HIDDEN waits while its
  // canvas is off.
  EXPECT_EQ(downloads, 1);
  screen->SetEnabled(true);
  Pass(60);
  EXPECT_EQ(widthShownIn(HIDDEN), HIDDEN);
  EXPECT_EQ(downloads, 2);
}

TEST_F(PicturesTest, AMarkStandsInUntilThePictureHasCome) {
  const Ref<SceneObject> screen = SceneObject::Make("Screen");
  screen->Add<Canvas>();
  const Ref<SceneObject> view = Clone(Content::Template("kit/ImageView"), screen);
  failures[3] = Http::Answer::Of(500, "");
  EXPECT_FALSE(Await(view->Get<ImageView>()->SetImageAsync(Address(3))));
  EXPECT_TRUE(view->Child("Invalid")->IsActive());
  failures.clear();
  // Nothing here asks again; the view fetches by itself once the host answers.
  EXPECT_TRUE(Reach([&] { return !view->Child("Invalid")->IsActive(); }));
  EXPECT_EQ(view->Child("Image")->Get<Picture>()->GetTexture()->GetWidth(), 3);
}

TEST_F(PicturesTest, WhatSomebodyHoldsStaysWhenMemoryIsShort) {
  const TextureHandle held = Fetch(1);
  // Only a weak pointer is kept, so the cache alone keeps this texture alive.
  const std::weak_ptr oldest = Fetch(2)->weak_from_this();
  Fetch(3);
  Fetch(4);
  EXPECT_EQ(Fetch(1).get(), held.get());
  Memory()->Clear(0.5);
  // Pictures 2, 3 and 4 are unused, and half of three is rounded up to two. The oldest go, so 4
  // stays, and 1 stays because it is held.
  EXPECT_EQ(CountLogged("removed 2/3 unused textures"), 1);
  EXPECT_TRUE(oldest.expired());
  EXPECT_TRUE(Ask(1).IsDone() && Ask(4).IsDone());
  EXPECT_EQ(Memory()->GetActiveCount(), 1);

  TextureHandle once = Fetch(5);
  TextureManager::FreeTexture(once, false);
  // Pictures 1 and 4 are left; the freed 5 is gone from the cache at once.
  EXPECT_EQ(Memory()->GetCurrentCount(), 2);
}

TEST_F(PicturesTest, ABoundedCacheDropsTheOldestThatItMay) {
  struct Weight {
    std::int64_t Bytes;
    bool IsHeld = false;
    std::int64_t Size() const { return Bytes; }
  };
  const auto isIdle = [](const Weight& weight) { return !weight.IsHeld; };
  Caching::LRUCache<char, Weight> cache(10);
  cache.TryPut('a', {3, true});
  cache.TryPut('b', {3});
  cache.TryPut('c', {3});
  // Being found makes 'b' more recent than 'c', so 'c' is now the oldest that may go.
  cache.Find('b');
  // 11 exceeds the whole bound of 10, so it is refused without dropping anything for it.
  EXPECT_FALSE(cache.TryPut('d', {11}, isIdle));
  // 9 bytes are in and 4 more make 13. 'a' is older but held, so 'c' goes, and 6 + 4 just fits.
  EXPECT_TRUE(cache.TryPut('d', {4}, isIdle));
  EXPECT_TRUE(cache.Find('a') && cache.Find('b') && !cache.Find('c'));
  // Even with all idle entries gone, the 3 of 'a' and these 8 would make 11.
  EXPECT_FALSE(cache.TryPut('e', {8}, isIdle));

  // Here the second limit, two entries, is what counts; the bytes stay far below 10.
  Caching::LRUCache<char, Weight> ofTwo(10, 2);
  std::string evicted;
  ofTwo.OnEvictCallback.Add(SceneObject::Make("Listener"), [&](char key, const Weight&) { evicted += key; });
  for (const char key : {'a', 'b', 'c'}) ofTwo.TryPut(key, {1});
  ofTwo.Purge('c');
  ofTwo.Purge();
  // 'a' made room for 'c', and 'c' was purged by its key. Purging everything does not report 'b'.
  EXPECT_EQ(evicted, "ac");
}

TEST_F(PicturesTest, AViewShowsTheLatestAndGivesAllBack) {
  const Ref<Picture> picture = SceneObject::Make("View")->Add<Picture>();
  const Ref<TextureFetchAsync> view = picture->GetObject()->Add<TextureFetchAsync>();
  {
    view->Init(Address(1));
    const auto overtaken = view->FetchAsync();
    // A new address cancels the fetch for the old one, which ends with an error and never shows
    // its picture.
    view->Init(Address(2));
    EXPECT_FALSE(view->IsTextureValid());
    Await(view->Fetch());
    EXPECT_TRUE(Await(overtaken).Error.ends_with("because the request was cancelled"));
  }
  EXPECT_EQ(picture->GetTexture()->GetWidth(), 2);
  // Setting the same address again keeps the texture and needs no new fetch.
  view->Init(Address(2));
  EXPECT_TRUE(view->IsTextureValid());
  EXPECT_EQ(Memory()->GetActiveCount(), 1);

  view->Init(Address(3));
  Forget(view->Fetch());
  // The fetch is still under way here. It must neither touch the destroyed view nor leave a
  // texture in use, and the picture on the object gives up its own too.
  view.Destroy();
  Settle();
  EXPECT_EQ(Memory()->GetActiveCount(), 0);
}

TEST_F(PicturesTest, TheDiskKeepsItsBoundAndCanBeEmptied) {
  SetSetting(ConfigSection::Cache, "MediumCacheModeSize", "1");
  const std::string third(360'000, 'x');
  for (const char* key : {"old", "used", "new"}) {
    Await(Disk()->Add(key, third));
    // Keeps the times of the files apart, since the order of age decides which goes first.
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
  }
  Await(Disk()->Add("old", third));  // over the bound: room is made instead
  // Two of 360'000 are left: "old" was dropped to make room and not written again.
  EXPECT_EQ(Disk()->GetTotalSize(), 720'000);
  EXPECT_FALSE(Await(Disk()->Read("old")));

  // Reading counts as use, so "new" is now the one unused for longest and goes when the bound is
  // next applied.
  Await(Disk()->Read("used"));
  Await(Disk()->Add("used", third));
  Await(Disk()->Add("newest", third));
  Disk()->ChangeMode(CacheMode::Medium);
  // The clearing runs in the background, hence the wait before the entries are looked at.
  ASSERT_TRUE(Reach([] { return Disk()->GetTotalSize() == 720'000; }));
  EXPECT_TRUE(Await(Disk()->Read("used")));
  EXPECT_FALSE(Await(Disk()->Read("new")));

  Await(Disk()->Empty());
  EXPECT_EQ(Disk()->GetTotalSize(), 0);
  EXPECT_TRUE(Files::List(DiskCacheManager::ImageCacheFolder).empty());
}
}  // namespace
}  // namespace Corvid
