/*
 * Fills a slot with at most one card, made by the factory from a model at hand or from one fetched
 * by id. Both ways end in ShowCard, which keeps the present card if it has the same id and is
 * still marked as cached. DropCard gives up the card, its creation data and the running fetch
 * together, so whatever must outlast it is copied before or set after.
 */
#include "app/collectibles/removable/CollectibleSlotView.h"

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/cards/CollectibleFactory.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/ui/widgets/pictures/ImageView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(CollectibleSlotView, FIELD(collectibleContainer), FIELD(imageView))

void CollectibleSlotView::OnCreated() {
  Check(collectibleContainer, "collectibleContainer");
  Check(imageView, "imageView");
}

void CollectibleSlotView::Show(const Model& model, const CollectibleCreationData& data) {
  Component::Show(true);
  if (!model) {
    imageView.Try(&ImageView::ShowInvalid);
    return DropCard();
  }
  StopLoading();
  // ShowCard compares only ids, so a card made with other creation data has to go here, or it
  // would stay as it was.
  if (data != collectibleCreationData) DropCard();
  imageView.Try(&ImageView::Hide);
  collectibleCreationData = data;
  ShowCard(model);
}

void CollectibleSlotView::Show(const std::string& id, const CacheTag& cacheTag,
                               const CollectibleCreationData& data) {
  Component::Show(true);
  if (id.empty()) {
    imageView.Try(&ImageView::ShowInvalid);
    return DropCard();
  }
  // The model's pointer is copied, so that the model outlives the card if Show drops it because of
  // new creation data.
  if (collectibleController && collectibleControllerCached &&
      collectibleController->GetModel()->GetId() == id)
    return Show(Model(collectibleController->GetModel()), data);
  // A card that is on its way already isn't asked for again.
  if (loadingAssignedCollectibleId == id && data == collectibleCreationData) return;
  imageView.Try(&ImageView::ShowLoading);
  // Comes before the next two assignments, since it clears both fields.
  DropCard();
  collectibleCreationData = data;
  loadingAssignedCollectibleId = id;
  Forget(loading.Fetch([=, this](Latest::Run run) { return LoadAsync(id, cacheTag, run); }));
}

// The id and tag are taken by value, because the caller's references may be gone when the answer
// comes. Answers true when the request succeeded, even if this card wasn't in it.
Task<bool> CollectibleSlotView::LoadAsync(std::string id, CacheTag cacheTag, Latest::Run run) {
  const auto found = co_await CollectibleManager::Instance()
                         ->GetGroupedCollectiblesByIdAsync({id}, std::move(cacheTag), run.Token())
                         .Or(std::nullopt);
  // Another Show, Hide or the slot's end has taken over; the fields now belong to that, so nothing
  // is touched.
  if (!run.IsCurrent()) co_return false;
  // Cleared on failure too; otherwise the next Show with this id would take the card to be still
  // on its way.
  loadingAssignedCollectibleId.clear();
  if (!found) {
    if (imageView) imageView->Show("");
    co_return false;
  }
  if (const auto card = found->find(id); card != found->end()) {
    imageView.Try(&ImageView::Hide);
    ShowCard(card->second);
  } else {
    if (imageView) imageView->Show("");
    DropCard();
  }
  co_return true;
}

void CollectibleSlotView::ShowCard(const Model& model) {
  if (collectibleController && collectibleControllerCached &&
      collectibleController->GetModel()->GetId() == model->GetId())
    return;
  // Saved because DropCard clears the field.
  const CollectibleCreationData data = collectibleCreationData;
  DropCard();
  collectibleCreationData = data;
  collectibleController = CollectibleFactory::Instance()->Create(
      model, data, collectibleContainer ? collectibleContainer->GetObject() : GetObject());
  // The cached mark stays false, so the next Show tries again.
  if (!collectibleController) return;
  Listen(collectibleController->OnTap, &CollectibleSlotView::OnTap);
  Listen(collectibleController->OnRemove, &CollectibleSlotView::OnRemove);
  collectibleControllerCached = true;
}

void CollectibleSlotView::DropCard() {
  StopLoading();
  collectibleCreationData = {};
  collectibleControllerCached = false;
  // The field is emptied first, so nothing that Destroy sets off can still find the card here.
  const Ref<CollectibleController> card = std::exchange(collectibleController, nullptr);
  if (const auto factory = CollectibleFactory::Instance(); factory && card) factory->Destroy(card);
}

void CollectibleSlotView::StopLoading() {
  loading.Forget();
  loadingAssignedCollectibleId.clear();
}

void CollectibleSlotView::ShowLoading() {
  Component::Show(true);
  DropCard();
  imageView.Try(&ImageView::ShowLoading);
}

void CollectibleSlotView::Hide() {
  imageView.Try(&ImageView::Hide);
  DropCard();
  Component::Show(false);
}

void CollectibleSlotView::OnTap(Ref<CollectibleController> card) {
  CollectibleClicked.Raise(this, card->GetModel());
}

void CollectibleSlotView::OnRemove(Ref<CollectibleController> card) {
  RemoveClicked.Raise(this, card->GetModel());
}
}  // namespace Corvid
