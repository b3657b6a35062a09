// The inbox: packs first, reading, claiming and deleting, and the badge.
#include <gmock/gmock.h>

#include "app/home/ActivityManager.h"
#include "app/mail/MailManager.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/ProfileModel.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/navigation/Navigator.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
// Opens the inbox for a signed-in user and checks the list, the badge and the purse after reading,
// claiming and deleting. Faults make the server refuse, answer late or lose its answer, so that
// what the app shows can be compared with what the server did. OpenInbox has to come first in each
// test, since the managers need the user's session.
class MailTest : public AppTest {
 protected:
  void OpenInbox() {
    StartSignedIn();
    Open(LayoutDefinitions::GetMailScreen(1));
  }
  // A count that could not be fetched becomes -1, so a failure is not mistaken for an empty inbox.
  static int Badge() {
    return Await(ActivityManager::Instance()->GetRoosterCount(ActivityType::Mail)).value_or(-1);
  }
};

TEST_F(MailTest, AMailIsReadOnceAndItsRewardTakesItAway) {
  OpenInbox();
  const int coins = ProfileManager::GetCurrent()->GetCoins();
  EXPECT_EQ(Badge(), 3) << "two mails, and the packs";
  Tap("A pack on the house");
  Tap("Close");
  Settle();
  // Reading takes the mail off the badge, though it stays in the list with its reward.
  EXPECT_EQ(Badge(), 2);
  Tap("A pack on the house");

  // A refused claim has to leave the mail where it was, ready for another try.
  Fault("mail://mail_instances/claim", "status 500");
  AllowErrors();
  Tap("@Main");
  EXPECT_TRUE(Sees("OK"));
  PressBack();
  Settle();
  EXPECT_TRUE(FindText("A pack on the house"));

  Tap("A pack on the house");
  Tap("@Main");
  Tap("Skip");
  EXPECT_TRUE(Reach([] { return !FindText("A pack on the house"); }));
  // Still two, because the mail was already read before it was claimed.
  EXPECT_EQ(Badge(), 2);
  EXPECT_EQ(ProfileManager::GetCurrent()->GetCoins(), coins + 300);
}

TEST_F(MailTest, ARewardThatWasGivenUnseenIsInThePurse) {
  OpenInbox();
  const int coins = ProfileManager::GetCurrent()->GetCoins();
  // The server gives the reward but its answer cannot be read, so the app has to find the coins
  // and the missing mail by looking again.
  Fault("mail://mail_instances/claim", "no json");
  AllowErrors();
  Tap("A pack on the house");
  Tap("@Main");
  EXPECT_TRUE(Reach([&] { return ProfileManager::GetCurrent()->GetCoins() == coins + 300; }));
  EXPECT_TRUE(Reach([] { return !FindText("A pack on the house"); }));
}

TEST_F(MailTest, NothingCoversTheWordThatARewardWasClaimedAlready) {
  OpenInbox();
  AllowErrors();
  Tap("A pack on the house");
  Fault("mail://mail_instances/claim", "code 10005");
  // The requests that follow the claim lose their answers as well; their messages must not cover
  // the one about the reward.
  for (const char* service : {"mail://*", "packs://*", "binder://*"}) Fault(service, "answer lost", 9);
  Tap("@Main");
  EXPECT_TRUE(Sees("You've already claimed this reward."));
  Pass(2);
  EXPECT_FALSE(Shows("No connection"));
}

TEST_F(MailTest, DeletingAsksFirstAndComesBackWhenTheServerCannot) {
  OpenInbox();
  Tap("Your showcase was seen 100 times");
  Tap("Delete");
  Tap("Cancel");
  EXPECT_TRUE(Sees("People seem to like it. Keep it up."));
  Tap("Delete");
  Fault("mail://mail_instances/remove", "status 500");
  AllowErrors();
  Tap("Delete");
  Settle();
  PressBack();
  EXPECT_TRUE(Sees("Your showcase was seen 100 times"));

  // The mail is removed on the server and just the answer gets lost, so this counts as deleted,
  // unlike the refusal above.
  Fault("mail://mail_instances/remove", "answer lost");
  Await(MailManager::Instance()->DeleteItem("mail-5"));
  EXPECT_FALSE(Shows("No answer")) << "it is done";
  EXPECT_TRUE(Reach([] { return !FindText("Your showcase was seen 100 times"); }));
  EXPECT_EQ(MailManager::Instance()->GetTotalCount(), 5);
}

TEST_F(MailTest, AListThatWasOnItsWayBringsBackNoneThatWasDeletedMeanwhile) {
  OpenInbox();
  Fault("mail://mail_instances/find_available", "late 1");
  const Task<bool> refresh = MailManager::Instance()->GetMailItemsFromServer();
  // The list comes after one second, so the deletion at 0.3 falls within its way.
  Pass(0.3);
  Await(MailManager::Instance()->DeleteItem("mail-5"));
  // Proves that the two did overlap; otherwise the count below would say nothing.
  EXPECT_FALSE(refresh.IsDone());
  EXPECT_TRUE(Await(refresh));
  EXPECT_EQ(MailManager::Instance()->GetTotalCount(), 5);
}

TEST_F(MailTest, PacksAreOpenedTogetherAndLeaveTheList) {
  OpenInbox();
  Tap("3 packs wait to be opened");
  Tap("Skip");
  EXPECT_TRUE(Reach([] { return !FindText("3 packs wait to be opened"); }));
  EXPECT_FALSE(MailManager::Instance()->HasLimboPacks());
}
}  // namespace
}  // namespace Corvid
