// DetailScreen: the signed-in user on a card's own screen, and what they see and do there.
#pragma once
#include <gmock/gmock.h>

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/cards/CollectibleController.h"
#include "app/collectibles/detail/CollectibleDetailController.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Toggle.h"
#include "tests/app/AppTest.h"

namespace Corvid {
// Signs a user in, opens the screen of a card through the navigator, and gives tests the means to
// read and work its controls. SetUp starts the session, on which Query depends for the current
// profile, and so do Find and PlainCards when they ask for that user's cards. Open has to run
// before Part, IsUsable and IsMarked, because they start from the screen reference that it fills.
// Events reported on the way are kept by the analytics recorder.
class DetailScreen : public AppTest {
 protected:
  using Card = std::shared_ptr<CollectibleModel>;

  // The metadata of the last event of each name.
  struct Reports : IAnalyticsProvider {
    void TrackEvent(const std::string& name, const AnalyticsValues& values) override {
      // An event without metadata is still entered, so contains() tells whether it was reported at
      // all. A repeated event overwrites the earlier one.
      Last[name] = values.count("metadata") ? values.at("metadata") : "";
    }
    std::map<std::string, std::string> Last;
  };

  void SetUp() override { SignIn("Marlow"); }
  // Each call registers the same recorder, so what it noted under an earlier user is still there.
  void SignIn(const std::string& user) {
    StartSignedIn(user);
    AnalyticsManager::Instance()->RegisterAnalyticsProvider(reports);
  }

  static CollectibleFindRequest Query(std::string mode, int pageCount = 20, std::string profileId = {}) {
    CollectibleFindRequest query;
    query.Mode = std::move(mode);
    query.PageCount = pageCount;
    query.ProfileId = profileId.empty() ? ProfileManager::GetCurrentId() : profileId;
    return query;
  }
  // As the server has them now.
  static CollectibleModels Find(const CollectibleFindRequest& query) {
    return Await(CollectibleManager::Instance()->GetCollectiblesAsync(query)).value();
  }
  static Card Stored(const Card& card) {
    return Await(CollectibleManager::Instance()->GetCollectiblesByIdAndProfileAsync({card->GetId()}, {}))
        ->at(0);
  }
  // Owned, for sale, tradable, and without marks or effects.
  static CollectibleModels PlainCards(size_t count) {
    CollectibleModels cards = Find(Query("mine", 100));
    std::erase_if(cards, [](const Card& card) {
      return card->IsLocked() || card->IsFavorited() || card->IsWishListed() || card->IsTradeListed() ||
             card->IsFlagged() || card->GetVfx() || card->IsUntradable() ||
             card->GetAvailability() != "for_sale";
    });
    // The count must not exceed the plain cards left from the 100 asked for: resize would fill the
    // rest with null pointers.
    cards.resize(count);
    return cards;
  }

  void Open(CollectibleDetailInitializationData data) {
    Navigator::Open(LayoutDefinitions::GetLocalUserCollectibleDetailScreen(std::move(data)));
    Pass(1.5);
    Settle();
    // Looked up last, once the opening has had time to bring the controller into a scene.
    screen = Scenes::Find<CollectibleDetailController>();
  }
  Ref<SceneObject> Part(const std::string& name) const {
    // The search starts at the parent, so parts lying beside the controller's object are found as
    // well.
    return screen->GetObject()->GetParent()->Named(name);
  }
  bool IsUsable(const std::string& button) const { return Part(button)->Get<Control>()->IsUsable(); }
  bool IsMarked(const std::string& flag) const { return Part(flag)->Get<Toggle>()->IsOn(); }

  static Vector2 OnCard() { return Screen::GetPixels() * Vector2{0.5, 0.7}; }
  // Beginning on the card. 1: to the next one.
  static void Swipe(int way) {
    // With way 1 the drag runs from 0.5 + 0.2 = 0.7 of the width to 0.5 - 0.4 = 0.1, leftwards;
    // with -1 it runs from 0.3 to 0.9.
    const Vector2 across{way * 0.2 * Screen::GetPixels().X, 0};
    Pointer::Drag(OnCard() + across, OnCard() - across * 2, 0.2, 0.1);
    Reach([] { return !Pointer::IsPlaying(); });
    Pass(0.6);
  }
  static void Choose(std::initializer_list<const char*> texts) {
    for (const char* text : texts) {
      Tap(text);
      // What one tap opens needs time to appear before the next text can be tapped.
      Pass(0.4);
    }
  }

  Ref<CollectibleDetailController> screen;
  const std::shared_ptr<Reports> reports = std::make_shared<Reports>();
};
}  // namespace Corvid
