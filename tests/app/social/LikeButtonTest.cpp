// Like buttons: who is said to like a thing, and what a tap tells.
#include <gmock/gmock.h>

#include "app/profile/ProfileManager.h"
#include "app/social/likes/ExtendedLikeButton.h"
#include "engine/scene/Content.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
// Shows one like button with a row of different likes and looks for the sentence each should give,
// then taps it to see what its listeners are told. The same button is used throughout, so each
// call to Show must fully replace what the one before left.
TEST_F(AppTest, LikesAreToldInASentence) {
  using enum ExtendedLikeButtonState;
  StartSignedIn();
  const Ref<SceneObject> screen = SceneObject::Make("Screen");
  screen->Add<Canvas>()->SetOrder(1000);
  const auto likes = Clone(Content::Template("likes/ExtendedButton"), screen)->Get<ExtendedLikeButton>();
  const std::string me = ProfileManager::GetCurrentId();
  struct Case {
    bool Liked;
    int Count;
    std::string LikerId, Liker, Sentence;
  };
  // The count includes the user and the named liker. With three likes, the user's and ada's among
  // them, 3 - 2 leaves "1 other". If the liker is the user, the name is not used, and a liker
  // without a name gives way to the plain count.
  for (const auto& [liked, count, likerId, liker, sentence] :
       {Case{true, 1, me, "Marlow", "You like this"},
        Case{true, 2, me, "Marlow", "You and 1 other like this"},
        Case{true, 4, me, "", "You and 3 others like this"}, Case{false, 1, "a", "ada", "ada likes this"},
        Case{true, 2, "a", "ada", "You and ada like this"},
        Case{true, 3, "a", "ada", "You, ada and 1 other like this"},
        Case{false, 2, "a", "ada", "ada and 1 other like this"},
        Case{false, 5, "a", "ada", "ada and 4 others like this"},
        Case{false, 1, "", "", "1 collector likes this"}, Case{true, 6, "a", "", "6 collectors like this"}}) {
    likes->Show(liked, count, REGULAR, likerId, liker, "avatar-1");
    EXPECT_TRUE(FindText(sentence)) << sentence;
  }
  // With no likes the sentence of the last case must go.
  likes->Show(false, 0, REGULAR, "", "", "");
  EXPECT_FALSE(FindText("6 collectors like this"));

  std::vector<bool> told;
  likes->Clicked.Add(&*screen, [&told](const Ref<ILikeButton>&, bool liked) { told.push_back(liked); });
  Tap("@Like");
  likes->Show(true, 1, NOT_INTERACTABLE, me, "", "");
  Tap(Rectangle::Of(*likes->GetObject()->Child("Like"))->GetOnScreen().Center());
  // The first tap tells false, the state before it and not the one it leads to. The second tells
  // nothing, because the button can't be used then.
  EXPECT_THAT(told, testing::ElementsAre(false));
}
}  // namespace
}  // namespace Corvid
