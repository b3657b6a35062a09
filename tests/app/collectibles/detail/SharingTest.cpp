// A card goes out as a picture: the panel, the drawing, and the share sheet.
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/profile/customization/CustomizationDefinition.h"
#include "app/profile/customization/CustomizationManager.h"
#include "app/rewards/trophies/TrophyModel.h"
#include "app/rewards/trophies/TrophyService.h"
#include "app/social/sharing/RenderingController.h"
#include "app/ui/popups/GeneratingImagePopup.h"
#include "engine/device/Clipboard.h"
#include "engine/device/Recording.h"
#include "engine/draw/pictures/Bitmap.h"
#include "tests/app/collectibles/detail/DetailScreen.h"

namespace Corvid {
namespace {
// Shares cards, avatars and trophies as pictures and checks what is drawn, what reaches the share
// sheet and what is reported. A share begins either in the panel of the detail screen, through
// OpenPanel, or by an event that Ask dispatches without that screen. The first test uses the sheet
// that is there by default, while the others put a recording one in its place before they share. A
// share is over when IsAtRest holds: the popup is gone and no card is left under the rendering
// object.
class SharingTest : public DetailScreen {
 protected:
  void SetUp() override {
    DetailScreen::SetUp();
    // Needs the session that the base SetUp has just started, since the card is looked up among
    // the user's own.
    card = PlainCards(1)[0];
  }

  void OpenPanel() {
    Open({.CollectibleList = {card}});
    Choose({"Share", "Share outside"});
  }
  void Ask(SocialSharePlatform platform, const std::string& owner) const {
    GlobalEventDispatcher::Dispatch(
        SocialShareStartedEvent{{.Platform = platform, .CollectibleModel = card, .OwnerID = owner}});
  }
  static Ref<SceneObject> Drawn() { return Scenes::Find<RenderingController>()->GetObject(); }
  static bool IsAtRest() {
    // Inactive cards count too, so a card that was merely hidden after the drawing is noticed.
    return !Scenes::Find<GeneratingImagePopup>() && !Drawn()->GetBelow<CollectibleController>(Inactive::Too);
  }

  Card card;
};

TEST_F(SharingTest, TheLocalSheetSavesACopyOfTheDrawnCardUnlessItIsCancelled) {
  OpenPanel();
  Tap("Twitter");
  ASSERT_TRUE(Sees("For Twitter"));
  Pass(0.5);
  EXPECT_TRUE(Shows("Got it. #cardcollector"));
  EXPECT_TRUE(Files::Has("file.png"));
  PressBack();
  Pass(0.5);
  // Cancelling has to leave none of the three: the working picture, the saved copy, or a report
  // that the share was confirmed.
  EXPECT_FALSE(Files::Has("file.png") || Files::Has("Shared") ||
               reports->Last.contains("collectible.share.confirmed"));

  Tap("Instagram");
  ASSERT_TRUE(Sees("Save a copy"));
  Pass(0.5);
  Choose({"Save a copy", "OK"});
  const Bitmap picture = ReadPicture(Files::Read("Shared/Image.png").value()).value();
  EXPECT_EQ(picture.Width, 1080);
  // Compares a point halfway across the 1080 pixels with one near the corner, so a picture in one
  // flat colour fails.
  EXPECT_NE(picture.At(540, 700), picture.At(10, 10));
  EXPECT_EQ(reports->Last["collectible.share.confirmed"],
            "{'collectible.definition.id':'" + card->GetId() + "','share_platform':'instagram'}");

  Choose({"Copy"});
  ASSERT_TRUE(Reach([] { return !Clipboard::GetText().empty(); }));
  // The clipboard holds the path of a picture, not the picture itself, so its text is read as a
  // file name.
  EXPECT_TRUE(ReadPicture(Files::Read(Clipboard::GetText()).value()));
  Pass(2);
  PressBack();
  Pass(0.5);
  EXPECT_FALSE(Shows("Twitter"));
  // The reference turns false when its controller is destroyed, so this also proves that going
  // back closed the panel and not the card's screen.
  EXPECT_TRUE(screen && IsAtRest());
}

TEST_F(SharingTest, CaptionTargetAndTextGoByOwnerAndPlatform) {
  using enum SocialSharePlatform;
  const auto sheet = std::make_shared<RecordingShareSheet>();
  Share::Use(sheet);
  // A film goes out as a still picture too.
  CollectibleFindRequest query = Query("all");
  query.AddFilter("id", "card-4");
  // Works on a copy of the record, so the card that Find returned keeps its own template and
  // counts.
  const auto film = std::make_shared<UnopenableCollectibleDefinitionDTO>(Find(query).at(0)->GetDto());
  film->PrimaryTemplateId = "front-205";
  film->OwnedCount = film->MyOwnedCount = 1;
  card = std::make_shared<CollectibleModel>(film, "profile-1");
  struct Case {
    SocialSharePlatform Platform;
    const char *Owner, *Target, *Words, *Background;
    bool HasCaption;
  };
  // The film belongs to profile-1. Sharing it with that owner gives the Lit background, and the
  // other two shares give Plain. Only the share to OTHER is drawn without a caption.
  for (const Case& each :
       {Case{FACEBOOK, "profile-1", "com.facebook.katana", "", "Lit", true},
        Case{TWITTER, "profile-2", "com.twitter.android", "Need it. Who trades? #cardcollector", "Plain",
             true},
        Case{OTHER, "", "", "This one is still missing from my collection.", "Plain", false}}) {
    // Emptied each time, so that the wait below ends with this case's sheet and Shown[0] belongs
    // to it.
    sheet->Shown.clear();
    Ask(each.Platform, each.Owner);
    ASSERT_TRUE(Reach([&] { return !sheet->Shown.empty(); }));
    EXPECT_EQ(sheet->Shown[0].Files.at(0).Name, "Image.png");
    EXPECT_EQ(sheet->Shown[0].Target, each.Target);
    EXPECT_EQ(sheet->Shown[0].Text, each.Words);
    EXPECT_TRUE(Drawn()->Named(each.Background)->IsActive());
    EXPECT_EQ(Drawn()->Named("Caption")->IsActive(), each.HasCaption);
  }
}

TEST_F(SharingTest, AvatarsAndTrophiesAreNamedAsTheUsersOnlyWhenTheyHaveThem) {
  const auto sheet = std::make_shared<RecordingShareSheet>();
  // The app named in this answer is the one that the report at the end gives as the platform.
  sheet->Answer = {true, "org.example.Mail"};
  Share::Use(sheet);
  const auto avatar = [](const char* id) {
    return SocialShareData{
        .Type = SocialShareType::AVATAR,
        .AvatarData =
            Await(CustomizationManager::Instance()->FetchDefinition<AvatarCustomizationDefinition>(id))};
  };
  const auto earned =
      Await(TrophyService::Instance()->FindTrophyInstances({"profile-1", false, ""})).Value.value();
  const SocialShareData trophy{.Type = SocialShareType::TROPHY,
                               .TrophyModel = std::make_shared<TrophyModel>(earned.at(0))};

  // Each pair is taken by value because the owner is still to be set on it. avatar-20 is the one
  // that the user doesn't have, so its caption stays hidden.
  for (auto [thing, isNamed] :
       {std::pair{avatar("avatar-1"), true}, {avatar("avatar-20"), false}, {trophy, true}}) {
    sheet->Shown.clear();
    thing.OwnerID = "profile-1";
    GlobalEventDispatcher::Dispatch(SocialShareStartedEvent{thing});
    ASSERT_TRUE(Reach([&] { return !sheet->Shown.empty(); }));
    EXPECT_EQ(Drawn()->Named("Caption")->IsActive(), isNamed);
  }
  // Holds the last share, the trophy. It has no card id, unlike the report of a shared card.
  EXPECT_EQ(reports->Last["collectible.share.confirmed"], "{'share_platform':'org.example.Mail'}");
}

TEST_F(SharingTest, ASecondShareReplacesTheFirstACancelledOneEndsAndOneThatCantBeWrittenSaysSo) {
  const auto sheet = std::make_shared<RecordingShareSheet>();
  Share::Use(sheet);
  Ask(SocialSharePlatform::FACEBOOK, "profile-1");
  // A single step leaves the first share begun but unfinished when the second arrives.
  Step();
  Ask(SocialSharePlatform::TWITTER, "profile-1");
  ASSERT_TRUE(Reach([&] { return !sheet->Shown.empty(); }));
  // Gives the replaced share time to show a sheet of its own, which the count below would reveal.
  Pass(1);
  ASSERT_EQ(sheet->Shown.size(), 1u);
  EXPECT_EQ(sheet->Shown[0].Target, "com.twitter.android");
  EXPECT_TRUE(IsAtRest());

  Ask(SocialSharePlatform::FACEBOOK, "profile-1");
  Step();
  Tap("Cancel");
  Pass(3);
  EXPECT_EQ(sheet->Shown.size(), 1u);
  EXPECT_TRUE(IsAtRest());

  AllowErrors("can't be written");
  Ask(SocialSharePlatform::OTHER, "profile-1");
  // A folder now has the name that the picture is written under, so the writing fails.
  Files::MakeFolder("file.png");
  EXPECT_TRUE(Sees("The picture couldn't be made. Free some space and try again."));
  EXPECT_TRUE(IsAtRest());
  // Still the one sheet from the Twitter share: neither the cancelled share nor the failed one got
  // that far.
  EXPECT_EQ(sheet->Shown.size(), 1u);
}
}  // namespace
}  // namespace Corvid
