// FixedSample: a list of removable cards that are all at hand: a few of the user's.
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/binder/CollectionMode.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/profile/ProfileManager.h"
#include "app/shelf/cards/RemovableCollectiblesView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
// Fetches the first page of the user's cards once, keeps them in cards and hands the whole list to
// the view again after each removal.
class FixedSample final : public Component {
 public:
  void OnStarted() override {
    list = GetObject()->Get<RemovableCollectiblesView>();
    Listen(list->RemoveSelected, &FixedSample::Remove);
    Forget(Load());
  }

 private:
  Task<> Load() {
    list->ShowLoading();
    const auto found = co_await CollectibleManager::Instance()->GetCollectiblesAsync(
        {}, {}, CollectionMode::MY_CARDS, "", ProfileManager::GetCurrentId(), 1, count);
    // Without a result cards stays empty and editing is not switched on.
    if (!found) co_return;
    cards = *found;
    list->Show(cards, {});
    list->SetEditing(true, {});
  }
  // The index counts within the list that was last given to Show. Erasing from cards first and
  // showing it afterwards keeps both in the same order, so that the next index fits again.
  void Remove(const std::shared_ptr<CollectibleModel>&, int index) {
    cards.erase(cards.begin() + index);
    list->Show(cards, {});
  }

  int count = 12;
  CollectibleModels cards;
  Ref<RemovableCollectiblesView> list;
};
COMPONENT(FixedSample, FIELD(count))
}  // namespace Corvid
